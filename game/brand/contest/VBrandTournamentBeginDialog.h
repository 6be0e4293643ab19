// The clubs' contest begins. Both kinds of it have this dialog, each with a face of its own.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VBrandTournamentBeginDialog : public VEventDialog {
public:
    CLICK(OnClickGo);

protected:
    NODE(Text, title, desc, btnDesc);
    NODE(VCountdownLabel, countdownMono);

private:
    std::string ActivityTag() const override;
    void Start() override;
    bool _hasClick = false;
};

class VMainBrandPkBeginDialog : public VBrandTournamentBeginDialog {};
