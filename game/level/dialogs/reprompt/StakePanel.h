// What the second confirmation shows of an event: the class of its panel's template, which fills itself. An event with
// a panel of its own has the class in its folder, and names the template in game_continue_confirm.
#pragma once
#include "game/debug/TypedText.h"
#include "game/match3/game/VEraseStepHelper.h"
#include "game/tables/defs/VTableGameContinueConfirm.h"

class StakePanel : public VMatch3::IEraseStepComponent {
public:
    void TellOf(Row<VTableGameContinueConfirm::Entry> row) { confirm = row; }  // before Init

    // For testers: what it asks for is shown from then on in place of the player's.
    struct MadeUp {
        std::string name, value;
        TextHandler typed;
        MadeUp(std::string what, int& number) : name(what), value(std::to_string(number)), typed(Typed(number)) {}
        MadeUp(std::string what, std::string& text) : name(what), value(text), typed(Typed(text)) {}
    };
    virtual List<MadeUp> MakeUp() { return {}; }

protected:
    Row<VTableEvent::Entry> EventRow() const;  // none for festivals and beginners' events
    Row<VTableBeginnerEvent::Entry> BeginnerEventRow() const;
    Row<VTableGameContinueConfirm::Entry> confirm;  // testers also see those of events that don't run
};
