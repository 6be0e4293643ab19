#include "game/match3/game/VEraseStepHelper.h"

namespace VMatch3 {
std::vector<Shared<IEraseStepCompHandler>>& VEraseStepHelper::StepCompHandlers() {
    static auto& all = *new std::vector<Shared<IEraseStepCompHandler>>;  // as long as the game runs
    return all;
}

bool VEraseStepHelper::Register(Shared<IEraseStepCompHandler> handler) {
    std::string name = handler->ClassName();
    for (auto& other : StepCompHandlers())
        if (other->ClassName() == name) {
            Log::Error("[VEraseLevelHelper] comp:{0} already added !", name);
            return false;
        }
    StepCompHandlers().push_back(std::move(handler));
    return true;
}

List<Ref<IEraseStepComponent>> VEraseStepHelper::TryLoadEraseStepComps(VGameMode mode, VEraseStep step,
                                                                       Ref<VGameDialogBase> dialog,
                                                                       Shared<VEraseRuntimeData> runtime) {
    List<Ref<IEraseStepComponent>> loaded;
    for (auto& handler : StepCompHandlers()) {
        if (!handler->IsEnable(mode)) continue;
        auto component = handler->TryLoadComponent(step, dialog, runtime);
        if (!component) continue;
        component->Init(dialog, runtime);
        loaded.push_back(component);
    }
    return loaded;
}

void VEraseStepHelper::OnProcessPlayGame(const std::string& mainLevelFileName, int levelId,
                                         const IEraseStepCompHandler::Items& usedItems,
                                         const VEraseRuntimeData::Pages& pages, Shared<VEraseMapExtraData> settings) {
    for (auto& handler : StepCompHandlers())
        handler->OnProcessPlayGame(mainLevelFileName, levelId, usedItems, pages, settings);
}

void VEraseStepHelper::OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) {
    for (auto& handler : StepCompHandlers()) handler->OnProcessGameSuccess(runtime);
}

void VEraseStepHelper::OnProcessGameFail(Shared<VEraseRuntimeData> runtime, VEraseExitOption option) {
    for (auto& handler : StepCompHandlers()) handler->OnProcessGameFail(runtime, option);
}

Ref<IEraseStepComponent> VEraseStepHelper::LoadComponentTemplate(const std::string& name, Ref<SceneObject> parent,
                                                                 const std::string& path) {
    auto component = Instantiate<IEraseStepComponent>(name, parent->Find(path));
    SceneObject& o = *component->object;
    o.position = o.rotation = {};
    o.scale = {1, 1, 1};
    return component;
}
}  // namespace VMatch3
