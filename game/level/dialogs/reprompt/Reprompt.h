// The second confirmation: before the player gives up, a panel shows once what he would lose in a running event.
#pragma once
#include "game/runtime/VComponentBase.h"

class Reprompt : public VComponentBase {
public:
    virtual bool IsInvalid() const { return false; }  // there is nothing to show
    virtual int PopCount() const { return 0; }
    virtual bool DoReprompt() = 0;  // true when it has shown itself just now
};

// A dialog that asks a second time.
class IRepromptContainer {
public:
    virtual Ref<SceneObject> RepromptRoot() const = 0;
    virtual Ref<SceneObject> sceneObject() const = 0;
    Ref<Reprompt> ChangeReprompt(int id);  // for testers: the panel of this row, with made-up values

    // ---- nobody calls these yet ----
    void RepromptDebugTool() { ChangeReprompt(confirmId); }
    int confirmId = 0;

protected:
    ~IRepromptContainer() = default;
    virtual Shared<VMatch3::VEraseRuntimeData> RepromptPlay() const = 0;
    void InitReprompt(const Shared<VMatch3::VEraseRuntimeData>& runtime);
    // Shows the second confirmation in place of `normalPrompt`. False: the player may give up now.
    bool ShowReprompt(const Ref<SceneObject>& normalPrompt);
    Ref<Reprompt> _reprompt;
};
