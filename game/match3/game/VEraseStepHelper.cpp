#include "game/match3/game/VEraseStepHelper.h"

namespace VMatch3 {
std::vector<Own<IEraseStepCompHandler>>& VEraseStepHelper::StepCompHandlers() {
    static auto& all = *new std::vector<Own<IEraseStepCompHandler>>;  // as long as the game runs
    return all;
}

bool VEraseStepHelper::Register(Own<IEraseStepCompHandler> handler) {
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

Ref<IEraseStepComponent> VEraseStepHelper::LoadComponentTemplate(const std::string& name, Ref<SceneObject> parent,
                                                                 const std::string& path) {
    auto component = Instantiate<IEraseStepComponent>(name, parent->Find(path));
    SceneObject& o = *component->object;
    o.position = o.rotation = {}, o.scale = {1, 1, 1};
    return component;
}
}  // namespace VMatch3
