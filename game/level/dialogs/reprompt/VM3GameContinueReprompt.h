// The panel of the second confirmation, and the choice of what it tells.
#pragma once
#include "game/level/dialogs/reprompt/Reprompt.h"
#include "game/level/dialogs/reprompt/StakePanel.h"

namespace VM3GameContinueReprompt {
// Adds a confirmation to the container's object. After any fault that is one with nothing to show.
Ref<Reprompt> Factory(const Shared<VMatch3::VEraseRuntimeData>& runtime, IRepromptContainer& container);
// For testers: the panel of this row, with made-up values. Without such a row, the running events decide here too.
Ref<Reprompt> Factory(const Shared<VMatch3::VEraseRuntimeData>& runtime, IRepromptContainer& container, int confirmId);

class Panel : public Reprompt {
public:
    void Init(IRepromptContainer& container, Shared<VMatch3::VEraseRuntimeData> runtime,
              Row<VTableGameContinueConfirm::Entry> confirm);
    void Fill();  // with the player's progress, so only for events that run
    int PopCount() const override { return _promptCounter; }
    bool DoReprompt() override;

    // For testers: what they may type in place of the player's progress, until the panel has gone.
    const List<StakePanel::MadeUp>& MadeUp() const { return _madeUp; }
    void MakeUp();  // fills it with values for any event
    void DebugRefresh();

private:
    void Show();
    void Removed() override { Destroy(root); }

    Ref<SceneObject> root;
    Ref<StakePanel> _stake;
    Ref<VGameDialogBase> _dialog;
    Shared<VMatch3::VEraseRuntimeData> _runtimeData;
    List<StakePanel::MadeUp> _madeUp;
    int _promptCounter = 0;
};
}  // namespace VM3GameContinueReprompt
