// What features add to the dialogs around a level, and what they hear of palace levels.
#pragma once
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/ui/VGameDialogBase.h"

namespace VMatch3 {
NAMED_ENUM(VEraseStep, GameStart = 1, InGame, GameComplete = 4)  // before a level, in it, after it

class IEraseStepComponent : public VComponentBase {
public:
    virtual void Init(Ref<VGameDialogBase> /*dialog*/, Shared<VEraseRuntimeData> /*runtime*/) {}
    virtual void OnClick() {}
    virtual void PlayAppearAnimation() {}
    virtual void PlayDisappearAnimation() {}
    virtual Routine TryPlayAnimation() { co_return; }
};

class IEraseStepCompHandler : public Object {
public:
    using Items = List<ReplaceBooster>;
    virtual bool IsEnable(VGameMode mode) const = 0;
    virtual Ref<IEraseStepComponent> TryLoadComponent(VEraseStep step, Ref<VGameDialogBase> dialog,
                                                      Shared<VEraseRuntimeData> runtime) = 0;  // it may have none
    virtual void OnProcessGameFail(Shared<VEraseRuntimeData>, VEraseExitOption) {}
    virtual void OnProcessGameSuccess(Shared<VEraseRuntimeData>) {}
    virtual void OnProcessPlayGame(const std::string& /*mainLevelFileName*/, int /*levelId*/, const Items&,
                                   const VEraseRuntimeData::Pages&, Shared<VEraseMapExtraData>) {}
};

class VEraseStepHelper {
public:
    static bool Register(Shared<IEraseStepCompHandler> handler);  // false when there is one of its class
    static List<Ref<IEraseStepComponent>> TryLoadEraseStepComps(VGameMode mode, VEraseStep step,
                                                                Ref<VGameDialogBase> dialog,
                                                                Shared<VEraseRuntimeData> runtime = nullptr);
    static Ref<IEraseStepComponent> LoadComponentTemplate(const std::string& name, Ref<SceneObject> parent,
                                                          const std::string& path);

    // To every handler.
    static void OnProcessPlayGame(const std::string& mainLevelFileName, int levelId,
                                  const IEraseStepCompHandler::Items& usedItems, const VEraseRuntimeData::Pages& pages,
                                  Shared<VEraseMapExtraData> settings);
    static void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime);
    static void OnProcessGameFail(Shared<VEraseRuntimeData> runtime, VEraseExitOption option);

private:
    static std::vector<Shared<IEraseStepCompHandler>>& StepCompHandlers();
};
}  // namespace VMatch3
