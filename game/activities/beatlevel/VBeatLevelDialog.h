// What the dialogs that explain the event share: the time left, and a button that leads into the next level. Where
// none is to begin, as over a level's own dialog, it only closes this one.
#pragma once
#include "game/activities/VEventDialog.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VBeatLevelDialog : public VEventDialog {
public:
    virtual void Init(bool needPlayLevel, Callback<> closed = {});  // closed is dropped when a level begins
    CLICK(OnPlay);

protected:
    NODE(Text, desc);
    NODE(VCountdownLabel, timeRoot);
    bool _needPlayLevel = false;

private:
    std::string ActivityTag() const override;
    Shared<Callback<>> _nextAction;
};
