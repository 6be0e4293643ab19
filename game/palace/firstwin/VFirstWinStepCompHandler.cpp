#include "game/palace/firstwin/VFirstWinStepCompHandler.h"

#include "game/activities/VEventHelper.h"
#include "game/level/dialogs/VGamePalaceCompleteDialog.h"
#include "game/level/dialogs/reprompt/StakePanel.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/dialogs/VMainPalaceGameStartDialog.h"
#include "game/palace/firstwin/VFirstWinData.h"
#include "game/palace/firstwin/VFirstWinHelper.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/playerdata/VM3LevelStatisticsData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/story/VIntroGroup.h"
#include "game/ui/widgets/ControlGroup.h"

TYPE_NAME(VFirstWinStartComp, "VFirstWinStartComp");
TYPE_NAME(VFirstWinCompleteComp, "VFirstWinCompleteComp");

using namespace VMatch3;
using FirstWins = VFirstWinHelper;

static bool isFirstTry(const Palace::NodeKey& node) { return VM3LevelStatisticsData::GetPalacePlayCount(node) == 0; }

// ---- before the level ----
void VFirstWinStartComp::Init(Ref<VGameDialogBase> dialog, Shared<VEraseRuntimeData>) {
    _isFirstTry = isFirstTry(dialog.as<VMainPalaceGameStartDialog>()->LevelParam());
    const auto prize = FirstWins::FirstItem();
    ActiveIcon->SetActive(_isFirstTry);
    InActiveIcon->SetActive(!_isFirstTry);
    ExtraIcon->sprite = prize.icon;
    ExtraTxt->text = GameUtils::FormatX(prize.count);
}

static std::string keySeen() { return Format("event_first_win_palace{0}", FirstWins::EventData().UniqueId()); }

// Out of sight until its tutorial has explained it.
void VFirstWinStartComp::PlayAppearAnimation() {
    if (std::exchange(_hasAppeared, true)) return;
    const bool isKnown = Preferences.GetInt(keySeen()) != 0;
    if (isKnown || VUserData::Current()->IsFTEPassed(VIntroGroup::IntroPalaceFirstWin)) return Appear();
    object->SetActive(false);
    Listen<GameEvents::FteEnd>([this](auto&) { Appear(); });
}

void VFirstWinStartComp::Appear() {
    Preferences.SetInt(keySeen(), 1);
    object->SetActive(true);
    PlayAnimation(
        _isFirstTry ? "palace_first_win_game_start_node_appear" : "palace_first_win_game_start_node_not_first_appear",
        [this] { PlayAnimation("palace_first_win_game_start_node_loop"); });
}

// ---- after the level ----
void VFirstWinCompleteComp::Init(Ref<VGameDialogBase> dialog, Shared<VEraseRuntimeData>) {
    _dialog = dialog.as<VGamePalaceCompleteDialog>();
}

// Tickets go to those that the level has paid, the rest where such things go.
Routine VFirstWinCompleteComp::TryPlayAnimation() {
    constexpr double appearing = 0.5, flying = 0.9;
    PlayAnimation("fx_add_coin_appear_fly_appear");
    co_await Seconds(appearing);
    const Vector3 from = FxGo->WorldPosition();
    for (auto& reward : _rewards) {
        if (reward.type != VItemType::PALACE_TICKET) {
            reward.Fly(from);
            continue;
        }
        Send(GameEvents::PlaySound::Create(VPalaceLogic::WinPalaceTicketSoundName));
        Send(GameEvents::FlyEffectAnim::Create(FxGo, from, _dialog->TicketImage()));
        co_await Seconds(flying);
        _dialog->IncreaseYuanBao(reward.count);
    }
    PlayAnimation("fx_add_coin_appear_fly_disappear");
}

// ---- in the second confirmation ----
class VM3GameContinueRepromptBinderFirstWin : public StakePanel {
    NODE(ControlGroup, Target);

    void Init(Ref<VGameDialogBase>, Shared<VEraseRuntimeData>) override {
        Target->txtContent->text = std::to_string(FirstWins::FirstItem().count);
    }
};
TYPE_NAME(VM3GameContinueRepromptBinderFirstWin, "VM3GameContinueRepromptBinderFirstWin");

// ---- which levels have the chest, and where it is shown ----
struct FirstTry {};  // noted in a play that the chest waits for

std::string VFirstWinStepCompHandler::ActivityTag() const { return FirstWins::ActivityTag; }

std::optional<LevelStake> VFirstWinStepCompHandler::AtStake(const VEraseRuntimeData& play) const {
    return play.Noted<FirstTry>() ? std::optional(LevelStake()) : std::nullopt;
}

Ref<IEraseStepComponent> VFirstWinStepCompHandler::TryLoadComponent(VEraseStep step, Ref<VGameDialogBase> dialog,
                                                                    Shared<VEraseRuntimeData>) {
    auto load = [&](const char* name) {
        return VEraseStepHelper::LoadComponentTemplate(VEventHelper::WidgetPath(FirstWins::BundleName(), name),
                                                       dialog->object->FindBelow("event_first_win_palace"), "");
    };
    if (step == VEraseStep::GameStart && FirstWins::IsEventRunning() && FirstWins::FirstWinCfg())
        return load("palace_first_win_game_start_node");
    if (step != VEraseStep::GameComplete || _won.empty()) return nullptr;
    auto shown = load("palace_first_win_game_complete_node");
    shown.as<VFirstWinCompleteComp>()->TakeOver(std::exchange(_won, {}));
    return shown;
}

void VFirstWinStepCompHandler::OnProcessPlayGame(int, VEraseMapExtraData& settings) {
    if (FirstWins::IsEventRunning() && settings.extraInfo && isFirstTry(*settings.extraInfo)) settings.Note(FirstTry());
}

void VFirstWinStepCompHandler::OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) {
    if (!runtime->Noted<FirstTry>()) return;
    _won = FirstWins::TakeChestReward();
    int tickets = 0;
    for (auto& reward : _won)
        if (reward.type == VItemType::PALACE_TICKET) tickets += reward.count;
    const VFirstWinData& event = FirstWins::EventData();
    Send(BiEvents::VGB_FirstWin::Create(std::to_string(event.EventId()), std::to_string(event.UniqueId()),
                                        runtime->UUID, tickets, SavedPalace::PalaceData().TicketData.TicketNum()));
}

static const VMatch3::LevelGuest<VFirstWinStepCompHandler> palaceGuest(0);
