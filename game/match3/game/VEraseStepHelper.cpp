#include "game/match3/game/VEraseStepHelper.h"

#include "game/resources/VResourceManager.h"
#include "game/runtime/RoutineExtensions.h"

namespace VMatch3 {
// ---- the handlers ----
std::vector<VEraseStepHelper::Guest>& VEraseStepHelper::StepCompHandlers() {
    static auto& all = *new std::vector<Guest>;  // as long as the game runs
    return all;
}

bool VEraseStepHelper::Register(Shared<IEraseStepCompHandler> handler, int place) {
    auto& all = StepCompHandlers();
    const std::string name = handler->ClassName();
    for (auto& other : all)
        if (other.handler->ClassName() == name) {
            Log::Error("[VEraseLevelHelper] comp:{0} already added !", name);
            return false;
        }
    all.insert(std::ranges::upper_bound(all, place, {}, &Guest::place), {place, std::move(handler)});
    return true;
}

template <class F> void VEraseStepHelper::Ask(VGameMode mode, const char* call, F&& ask) {
    for (auto& guest : StepCompHandlers()) {
        const std::string name = guest.handler->ClassName();
        engine::guard(call, [&] {
            if (guest.handler->IsEnable(mode)) ask(*guest.handler);
        }, &name);
    }
}

template <class F> static bool Guarded(const Ref<IEraseStepComponent>& component, const char* call, F&& ask) {
    if (!component) return false;  // it has gone by itself
    const std::string name = component->ClassName();
    return engine::guard(call, [&] { ask(*component); }, &name);
}

auto VEraseStepHelper::TryLoadEraseStepComps(VGameMode mode, VEraseStep step, Ref<VGameDialogBase> dialog,
                                             Shared<VEraseRuntimeData> runtime) -> Components {
    Components loaded;
    Ask(mode, "TryLoadComponent", [&](IEraseStepCompHandler& handler) {
        auto component = handler.TryLoadComponent(step, dialog, runtime);
        if (!component) return;
        if (Guarded(component, "Init", [&](auto& shown) { shown.Init(dialog, runtime); }))
            loaded.push_back(component);
        else if (component->object != dialog->object)
            Destroy(component->object);  // half of it would be seen
    });
    return loaded;
}

void VEraseStepHelper::OnShowGoals(VGameMode mode, int levelId, VEraseMapData& lastPage) {
    Ask(mode, "OnShowGoals", [&](auto& handler) { handler.OnShowGoals(levelId, lastPage); });
}

auto VEraseStepHelper::PayMore(VGameMode mode, int hardness) -> List<LevelExtra> {
    List<LevelExtra> extras;
    Ask(mode, "PaysMore", [&](auto& handler) {
        if (auto extra = handler.PaysMore(mode, hardness)) extras.push_back(*extra);
    });
    return extras;
}

void VEraseStepHelper::OnProcessPlayGame(VGameMode mode, int levelId, VEraseMapExtraData& settings) {
    Ask(mode, "OnProcessPlayGame", [&](auto& handler) { handler.OnProcessPlayGame(levelId, settings); });
}

void VEraseStepHelper::OnPlayCancelled() {
    for (auto& guest : StepCompHandlers()) engine::guard("OnPlayCancelled", [&] { guest.handler->OnPlayCancelled(); });
}

void VEraseStepHelper::OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) {
    Ask(runtime->gameMode, "OnProcessGameSuccess", [&](auto& handler) { handler.OnProcessGameSuccess(runtime); });
}

void VEraseStepHelper::OnProcessBonus(Shared<VEraseRuntimeData> runtime) {
    Ask(runtime->gameMode, "OnProcessBonus", [&](auto& handler) { handler.OnProcessBonus(runtime); });
}

void VEraseStepHelper::OnProcessGameFail(Shared<VEraseRuntimeData> runtime, VEraseExitOption option) {
    Ask(runtime->gameMode, "OnProcessGameFail", [&](auto& handler) { handler.OnProcessGameFail(runtime, option); });
}

bool VEraseStepHelper::IsGuest(const std::string& activityTag) {
    return std::ranges::any_of(StepCompHandlers(),
                               [&](auto& guest) { return guest.handler->ActivityTag() == activityTag; });
}

std::optional<LevelStake> VEraseStepHelper::AtStake(const std::string& activityTag, const VEraseRuntimeData& play) {
    std::optional<LevelStake> stake;
    Ask(play.gameMode, "AtStake", [&](auto& handler) {
        if (handler.ActivityTag() == activityTag) stake = handler.AtStake(play);
    });
    return stake;
}

// ---- what they show ----
Ref<IEraseStepComponent> VEraseStepHelper::LoadComponentTemplate(const std::string& name, Ref<SceneObject> parent,
                                                                 const std::string& path) {
    auto component = Instantiate<IEraseStepComponent>(name, parent->Find(path));
    SceneObject& o = *component->object;
    o.position = o.rotation = {};
    o.scale = {1, 1, 1};
    return component;
}

Ref<SceneObject> VEraseStepHelper::PlaceIn(const Ref<VGameDialogBase>& dialog, const std::string& place) {
    auto node = dialog->object->FindBelow(place);
    if (!node) throw Error(Format("{0} has no node '{1}'", dialog->object->name, place));
    return node;
}

Ref<IEraseStepComponent> VEraseStepHelper::LoadBeside(const Ref<VGameDialogBase>& dialog, const std::string& name,
                                                      const std::string& place) {
    return VResourceManager::CreateSync<IEraseStepComponent>(name, PlaceIn(dialog, place));
}

void VEraseStepHelper::Tell(const Components& components, void (IEraseStepComponent::*call)()) {
    for (auto& component : components) Guarded(component, "Tell", [&](auto& shown) { (shown.*call)(); });
}

Routine VEraseStepHelper::PlayAnimations(Components components) {
    for (auto& component : components) {
        try {
            if (component) co_await component->TryPlayAnimation();
        } catch (...) {
            engine::caught("TryPlayAnimation");
        }
    }
}

bool VEraseStepHelper::GoOnByThemselves(const Components& components) {
    bool any = false;
    for (auto& component : components)
        Guarded(component, "GoesOnByItself", [&](auto& shown) { any |= shown.GoesOnByItself(); });
    return any;
}

List<Routine> VEraseStepHelper::TakeRewards(const Components& components, double& seconds) {
    List<Routine> rewards;
    for (auto& component : components)
        Guarded(component, "TakeReward", [&](auto& shown) {
            if (auto reward = shown.TakeReward(seconds, rewards.empty())) rewards.push_back(std::move(*reward));
        });
    return rewards;
}

static Routine toItsEnd(Routine reward) {
    try {
        co_await reward;
    } catch (...) {
        engine::caught("TakeReward");
    }
}

void VEraseStepHelper::ShowInTurn(List<Routine> rewards, Callback<> next) {
    List<Routine> shows;
    for (Routine& reward : rewards) shows.push_back(toItsEnd(std::move(reward)));
    RoutineExtensions::Execute(std::move(shows), std::move(next));
}
}  // namespace VMatch3
