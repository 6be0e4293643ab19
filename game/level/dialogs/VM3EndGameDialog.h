// Asks before the player leaves a running level.
#pragma once
#include "game/level/dialogs/reprompt/Reprompt.h"
#include "game/ui/VUIManager.h"

class VM3EndGameDialog : public VGameDialogBase, public IRepromptContainer {
public:
    virtual void Init(Shared<VMatch3::VEraseRuntimeData> runtime);
    CLICK(OnEnd, virtual);
    CLICK(OnPlay, virtual);

    Ref<SceneObject> RepromptRoot() const override { return _repromptParent; }
    Ref<SceneObject> sceneObject() const override { return object; }

protected:
    void UpdateTarget();
    void UpdateFestival() {}  // the weekly challenge has nothing to show of one yet
    void DoOnEnd();
    Shared<VMatch3::VEraseRuntimeData> _runtime;

private:
    Shared<VMatch3::VEraseRuntimeData> RepromptPlay() const override { return _runtime; }
    void ShowDifficulty();

    NODES(SceneObject, targets);
    NODES(SceneObject, normalLevelGos);
    NODES(SceneObject, hardLevelGos);
    NODES(SceneObject, superHardLevelGos);
    NODE(SceneObject, _repromptParent, _normalPromptRoot);
    OPTIONAL_NODE(Text, _showMsg, _showUnlimitedMsg, _energy);
};

// Asks before he leaves an extra level, and tells once what that costs.
class VM3ExtraEndGameDialog : public VM3EndGameDialog {
public:
    void Init(Shared<VMatch3::VEraseRuntimeData> runtime) override;
    void OnEnd() override;

private:
    NODE(SceneObject, CloseTip);
    bool closeClicked = false;
};
