// The kinds of the second confirmation, and the choice among them.
#pragma once
#include "game/level/dialogs/reprompt/Reprompt.h"

namespace VM3GameContinueReprompt {
// On the container's object. Without a row of that id, the running events decide. Every fault ends in one that is
// invalid.
Ref<Reprompt> Factory(const Shared<VMatch3::VEraseRuntimeData>& runtime, IRepromptContainer& container, int confirmId,
                      bool isDebugMode);

// What testers see in place of the player's progress.
struct DebugValues {
    bool isStatus1 = true, isPaid = false;
    int winCount = 1, score = 2, passId = 1, leftScore = 1, rightScore = 1, collectedCount = 1;
    std::string winType = "reduce_special";
};

class Panel : public Reprompt {
public:
    void Init(IRepromptContainer& container, Shared<VMatch3::VEraseRuntimeData> runtime,
              Row<VTableGameContinueConfirm::Entry> confirm, bool isDebugMode);
    int PopCount() const override { return _promptCounter; }
    bool DoReprompt() override;
    void DebugRefresh(const DebugValues& values);

protected:
    virtual void OnInit() = 0;  // fills the panel
    template <class Binder> Binder& ExtractBinder() const { return *root->Get<Binder>(); }

    Row<VTableGameContinueConfirm::Entry> _cfgConfirm;
    Row<VTableEvent::Entry> _cfgEvent;  // none for festivals and beginners' events
    Shared<VMatch3::VEraseRuntimeData> _runtimeData;
    std::optional<DebugValues> _debug;

private:
    void Show();
    void Removed() override { Destroy(root); }
    Ref<SceneObject> root;
    int _promptCounter = 0;
};
}  // namespace VM3GameContinueReprompt
