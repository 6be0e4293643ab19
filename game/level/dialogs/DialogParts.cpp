#include "game/level/dialogs/DialogParts.h"

#include "engine/motion/ParticleSystem.h"
#include "engine/view/Screen.h"
#include "game/ads/VAdLogic.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/level/VEraseManager.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tournament/VEliteTournamentHelper.h"

namespace LevelDialogs {
using namespace VMatch3;

void ShowIf(const Node& node, bool shown) {
    if (node) node->SetActive(shown);
}

void Write(const Ref<Text>& label, const std::string& text) {
    if (label) VLocalizeLabel::SetPlainText(label, text);
}

void Replay(const Node& particles) {
    if (!particles) return;
    particles->SetActive(true);
    GameUtils::PlayParticalSystem(particles);
}

static Tween flyInArc(const Node& icon, Vector3 to, float seconds) {
    const float crest = Screen::world.Size().y / 4;  // three quarters up the screen
    Vector3 control = (icon->WorldPosition() + to) * 0.5f;
    control.y = control.y < crest ? crest : control.y + 20;
    return VEraseTweenExtension::DoBezier(icon, control, to, seconds, Space::World);
}

void CounterFlights::Fly(const Node& icon, Vector3 from, Vector3 to, float seconds, Function<void(Node)> landed) {
    if (_areSkipped) return;
    const Node flying = Clone(icon, icon->Parent());
    flying->SetActive(true);
    flying->SetWorldPosition(from);
    _icons.push_back(flying);
    flyInArc(flying, to, seconds).Then(flying, [this, flying, landed] {
        _icons.Remove(flying);
        landed(flying);
    });
}

void CounterFlights::Skip() {
    _areSkipped = true;
    for (const Node& icon : std::exchange(_icons, {})) Destroy(icon);
}

Node Place(const std::string& templatePath, const Node& parent) {
    Node placed = parent ? VResourceManager::CreateSync<SceneObject>(templatePath, parent) : nullptr;
    if (placed) GameUtils::MakeParentAndNormal(parent, placed);
    return placed;
}

List<M3Target> ShowTargets(const List<Node>& slots, const List<VLevelTargetData>& targets,
                           const List<VLvTarget>& specialPair) {
    List<M3Target> shown;
    for (int i = 0; i < slots.Count(); ++i) {
        slots[i]->SetActive(targets.Has(i));
        if (!targets.Has(i)) continue;
        shown.push_back(M3Target(slots[i]));
        shown.back().ShowIcon(targets[i].target, specialPair);
    }
    return shown;
}

std::optional<int> GradeOf(const Play& play) {
    if (play.gameMode == VGameMode::ELITE) {
        const auto& level = VEliteTournamentHelper::EventData()->CurrentLevelData;
        return level.LevelId > 0 ? std::optional(level.HardLevel) : std::nullopt;
    }
    auto level = VTableManager::GetM3LevelByID(play.levelId);
    return level ? std::optional(level->HardLevel) : std::nullopt;
}

Color ColorOf(int grade) {
    if (grade == HARD_GRADE) return {137 / 255.f, 64 / 255.f, 75 / 255.f};
    if (grade == SUPER_HARD_GRADE) return {138 / 255.f, 54 / 255.f, 137 / 255.f};
    return {110 / 255.f, 71 / 255.f, 52 / 255.f};
}

void ShowFrame(int grade, const Node& normal, const Node& hard, const Node& superHard) {
    ShowIf(normal, grade == NORMAL_GRADE);
    ShowIf(hard, grade == HARD_GRADE);
    ShowIf(superHard, grade == SUPER_HARD_GRADE);
}

bool IsOnUnlimitedEnergy() {
    bool isUnlimited = false;
    auto bus = VEventManager::Instance();
    bus->RemoveListener(bus->Listen<GameEvents::EraseGameEnergyStatus>([&](auto& e) { isUnlimited = e.isUnlimited; }));
    return isUnlimited;
}

bool MaySkipCelebration() {
    if (VEraseManager::isEditor) return false;
    const auto play = VEraseManager::CurrentPlay();  // of a main level, which he has passed by now
    const int level = play && play->gameMode == VGameMode::NORMAL ? play->levelId : VUserData::Current()->GetLevel();
    return level >= VGameRuntime::GameConfig()->M3AnimationSkipOpenLevel;
}

void ShowAdvertSoon() {
    Send(GameEvents::VGA_PrepareInterForInterType::Create(VAdLogic::INTERSTITIAL_SLOT_LEVEL_COMPLETE));
    RoutineExtensions::DoDelay(
        [] { Send(GameEvents::VGA_ShowInterstitial::Create(VAdLogic::INTERSTITIAL_SLOT_LEVEL_COMPLETE, {})); }, 4.5);
}

bool ClickGuard::Accepts() {
    if (lastClickTime && Clock::time - *lastClickTime < _seconds) return false;
    lastClickTime = Clock::time;
    return true;
}
}  // namespace LevelDialogs
