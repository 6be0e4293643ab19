#include "game/activities/weekly/VChallengeLogic.h"

#include "game/activities/VActivityHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VMainWeeklyChallengeDialog.h"
#include "game/activities/weekly/VMainWeeklyChallengeProgressDialog.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/level/VEraseManager.h"
#include "game/playerdata/CloudNotes.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/ui/VCommonMessageImageDialog.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VChallengeLogic, 700);

using Helper = VChallengeHelper;
using NodeType = VChallengeNode::NodeType;

namespace {
constexpr const char* PURCHASE_DIALOG = "Main_Weekly_Challenge_Move_Recover_Purchase_Dialog";

VUserChallengeData& challenge() { return Helper::Data(); }
int movesOfAWeek() { return VGameRuntime::GameConfig()->WeeklyChStartMoves; }
int movesThatComeBack() { return VGameRuntime::GameConfig()->WeeklyChMovesRcvNum; }
bool isNoticeShown() { return VUserData::Current()->IsFeaturePoped(Helper::activityTag); }
}  // namespace

void VChallengeLogic::registerEvents() {
    DefineProperty<ChallengeProps::Avaiable>([this] { return ChallengeProps::Avaiable::Create(IsAvaliable()); });
    DefineProperty<ChallengeProps::StepLeft>([] {
        const ServerTime began = challenge().recoveryStartTime();
        return ChallengeProps::StepLeft::Create(challenge().isNew ? 0 : *challenge().stepLeft, began > 0,
                                                began > 0 ? (began + Helper::GetCurrentRcvCd()).Number() : 0);
    });
    DefineProperty<ChallengeProps::State>([] {
        const int remain = challenge().IsOpen() ? VActivityHelper::GetActivityEndCountdown(Helper::activityTag)
                                                : VActivityHelper::GetActivityStartCountdown(Helper::activityTag);
        return ChallengeProps::State::Create(challenge().state, remain, CanChallengeContinue());
    });
    DefineProperty<ChallengeProps::RoomUnlocked>(
        [] { return ChallengeProps::RoomUnlocked::Create(Helper::isRoomUnlock()); });
    DefineProperty<ChallengeProps::NewEventRoomSequence>(
        [this] { return ChallengeProps::NewEventRoomSequence::Create(_eventRoomOpened); });
    FollowEvent(this, Helper::activityTag, [this](const EventNow& now) { Follow(now); });
    OfferPopDialog(this, VPopEvent::weekly_challenge, [this] { return OfferDetail(); });
    Repeat(1, [this] { UpdatePerSec(); });
}

// ---- rules ----

bool VChallengeLogic::IsAvaliable() const {
    auto player = VUserData::Current();
    auto feature = VTableManager::GetNewFeatureByID(Helper::activityTag);
    if (!VGameRuntime::HasLoggedIn() || !feature ||
        player->GetLevel() < VGameRuntime::GameConfig()->WeeklyChPlayStartLevel)
        return false;
    auto room = VTableManager::GetRoomByID(feature->RequestRoomId);
    return (!room || player->ownedHouses->isRoomUnlocked(room)) && isNoticeShown();
}

bool VChallengeLogic::CanChallengeContinue() {
    if (!challenge().IsOpen()) return false;
    return challenge().stepLeft > 0 || Helper::MovesComeBack();
}

void VChallengeLogic::UpdateRedMark() {
    const bool isUntouched = challenge().isNew && challenge().resetTimes == 0;
    const bool hasBox = Helper::GetCurrentNode().type == NodeType::GIFT_BOX;
    VMenuButtonManager::Instance().SetNotify(VMenuButtonId::WEEKLY_CHALLENGE, isUntouched || _stepRecovered || hasBox);
}

// ---- periods ----

void VChallengeLogic::Follow(const EventNow& now) {
    const bool hasTurned = CheckChallengeState(now);
    if (hasTurned) claimingChestId = claimingId = 0;  // also the box that is being celebrated is paid
    NotifyProperty<ChallengeProps::Avaiable>();
    NotifyProperty<ChallengeProps::State>();
    if (!hasTurned) return;
    NotifyProperty<ChallengeProps::StepLeft>();
    ShowTurnOnMap();
}

Ref<VMainWeeklyChallengeDialog> VChallengeLogic::MapOnScreen() {
    return VUIManager::FindDialogByName(MAP_DIALOG).as<VMainWeeklyChallengeDialog>();
}

// All dialogs above the map are about the week before, so they close.
void VChallengeLogic::ShowTurnOnMap() {
    const int map = VUIManager::FindDialogIndex(MapOnScreen());
    if (map < 0) return;
    VUIManager::ClearDialogsTillLevel(map + 1);
    if (challenge().isNew) Send(GameEvents::EnterChallenge::Create(Reason::INIT, false, {}));
}

bool VChallengeLogic::CheckChallengeState(const EventNow& now) {
    const PeriodStep step = now.StepFrom(challenge().IsOpen(), challenge().id);
    // A level that is being played still counts in its week.
    _turnWaits = step != PeriodStep::None && VMatch3::VEraseManager::isInChallengeM3();
    if (_turnWaits) return false;
    switch (step) {
        case PeriodStep::None: return false;
        case PeriodStep::OpenNew:
            if (!isNoticeShown()) return false;
            OpenNewChallenge(now.uniqueId);
            return true;
        case PeriodStep::Reopen:
            challenge().ReopenChallenge(Helper::PassedBoxes());
            TryStartStepRecovery();
            return true;
        case PeriodStep::Close:
            NotAsPlay([] { PayReachedBoxes(); });
            challenge().CloseChallenge();
            return true;
    }
    return false;
}

void VChallengeLogic::OpenNewChallenge(int id) {
    NotAsPlay([] { PayReachedBoxes(); });
    challenge().OpenNewChallenge(id, movesOfAWeek());
    Send<GameEvents::UpdateChallengeRank>();
    UpdateRedMark();
}

void VChallengeLogic::On(GameEvents::LoginFinished&) {
    Follow(EventNow::Of(Helper::activityTag));
    const int pending = Preferences.GetInt(Helper::PendingMovesKey());
    if (pending > 0 && !VMatch3::VEraseManager::isInChallengeM3())  // a level that goes on charges them itself
        Send(GameEvents::ChallengeCostStep::Create(pending));
    TryStartStepRecovery();
    UpdateRedMark();
}

void VChallengeLogic::On(GameEvents::PopNewFeature& e) {
    if (e.newFeatureId == Helper::activityTag) Follow(EventNow::Of(Helper::activityTag));
}

void VChallengeLogic::On(GameEvents::CheckChallengeActive& e) {
    const EventNow now = EventNow::Of(Helper::activityTag);
    e.callback(now.runs && now.isOnline);
}

// It opens by itself once a week.
Ref<VGameDialogBase> VChallengeLogic::OfferDetail() {
    if (!IsAvaliable() || !Helper::IsResourceReady() || VMatch3::VEraseManager::IsInM3()) return nullptr;
    const std::string shownKey = Format("chpop-{0}", *challenge().id);
    if (!challenge().IsOpen() || !challenge().isNew || Preferences.GetInt(shownKey) != 0) return nullptr;
    Preferences.SetInt(shownKey, 1);
    return VUIManager::PushDialog<VGameDialogBase>("Main_Weekly_Challenge_Detail_Dialog");
}

// ---- onto the map ----

void VChallengeLogic::On(VUIEvents::DialogPush& e) {
    if (e.dialogName == MAP_DIALOG) claimingChestId = claimingId = 0;
}

void VChallengeLogic::On(GameEvents::EnterChallenge& e) { StartRoutine(EnterMap(e.reason, e.showWaiting, e.onEnter)); }

// A level that has just ended covers the screen until onEnter is called.
Routine VChallengeLogic::EnterMap(Reason reason, bool showWaiting, Callback<bool> onEnter) {
    Owed<bool> answer(onEnter, false);
    if (!Helper::IsResourceReady()) co_return;
    {
        const Hold waiting = showWaiting ? VMainWaitingDialog::Wait() : Hold();
        co_await VResourceManagerEx::PreloadResourcesForAssetNames({Helper::BUNDLE_PATH}, {});
    }
    if (!HasTemplate(Helper::BUNDLE_PATH)) co_return;
    _bundleUnloadTime = 0;
    if (auto dialog = VUIManager::PushDialogIfNotExist<VMainWeeklyChallengeDialog>(MAP_DIALOG))
        dialog->AppearEvent += [] { OnCheckNew(); };
    else
        OnCheckNew();
    const bool startsAnew = challenge().isNew || !challenge().IsOpen();
    MapOnScreen()->Init(Helper::GetNodeList(), startsAnew ? Reason::INIT : reason);
    if (reason != Reason::LEVEL_FINISH)
        VMenuButtonManager::Instance().SetNotify(VMenuButtonId::WEEKLY_CHALLENGE, false);
    answer(true);
    Send<GameEvents::PlayChallengeMusic>();
    DebugM3Levels();
}

void VChallengeLogic::OnCheckNew() {
    if (challenge().isNew && !Ask<GameEvents::WeeklyOpenStoryNeeded>()) ShowStart();
}

void VChallengeLogic::ShowStart() {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Weekly_Challenge_Start_Dialog");
}

void VChallengeLogic::On(GameEvents::ChallengePlayM3&) {
    if (!IsAvaliable()) return GameUtils::Prompt("TID_CODE_OFFLINE_WARNING_TEXT");
    Send(GameEvents::EnterChallenge::Create(Reason::INIT, true, own([this](bool hasEntered) {
        const VChallengeNode node = Helper::GetCurrentNode();
        const bool canPlay = !challenge().isNew && challenge().stepLeft > 0;
        if (hasEntered && canPlay && node.type == NodeType::LEVEL) TryOpenNode(node);
    })));
}

void VChallengeLogic::On(GameEvents::ChallengUnloadBundle&) {
    _bundleUnloadTime = StableTime::Now() + BUNDLE_UNLOAD_DELAY;
}

void VChallengeLogic::DebugM3Levels() {
    if (!challenge().IsOpen()) return;
    std::string variants = Format("{0}: ", *challenge().id);
    for (auto& node : Helper::GetNodeList())
        if (node.type == NodeType::LEVEL) variants += Format("{0},", RandomM3Index(node.id) + 1);
    Send(GameEvents::DebugSetValue::Create("challeng_m3", variants));
}

// ---- along the map ----

void VChallengeLogic::TryOpenNode(const VChallengeNode& node) {
    if (_eventRoomOpened) return;
    if (node.position > challenge().position()) return TellWhatLiesAhead(node);
    if (node.position < challenge().position()) return;
    if (node.type == NodeType::GIFT_BOX) OpenBox(node.id);
    if (node.type == NodeType::LEVEL) OpenLevel(node.id);
}

void VChallengeLogic::TellWhatLiesAhead(const VChallengeNode& node) {
    if (challenge().stepLeft < 1)
        return GameUtils::Prompt(CanChallengeContinue() ? "TID_UI_WEEKLY_CHALLENGE_MOVES_LOSE_DESC"
                                                        : "TID_CODE_WEEKLY_MOVES_GONE");
    const bool isBox = node.type == NodeType::GIFT_BOX;
    if (!isBox && node.type != NodeType::LEVEL) return;
    auto message = VCommonMessageImageDialog::Show();
    message->SetButtonText("TID_UI_GO")->SetImage("Icon/common/pic_weekly_3", true, 1.205f);
    message->SetTitle(isBox ? "TID_CODE_WEEKLY_CH_CHEST_TITLE" : "TID_CODE_WEEKLY_CH_LEVEL_TITLE");
    message->SetDesc(
        isBox ? GameUtils::Localization("TID_CODE_WEEKLY_CH_CHEST_DESC", Helper::GetNodeList()[node.position - 1].id)
              : "TID_CODE_WEEKLY_CH_LEVEL_DESC");
    message->SetDoneAction(own([this] { TryOpenNode(Helper::GetCurrentNode()); }));
}

void VChallengeLogic::OpenLevel(int id) {
    auto stage = VTableManager::GetM3StageWeeklyByID(id);
    if (VUserData::Current()->GetLevel() < stage->NeedM3MainLevel)
        return GameUtils::Prompt(GameUtils::Localization("TID_CODE_NEED_M3_MAIN_LEVEL", stage->NeedM3MainLevel));
    if (!CanChallengeContinue()) {
        if (MapOnScreen()) return VMainWeeklyChallengeProgressDialog::Show(false);
        return GameUtils::Prompt("TID_CODE_WEEKLY_MOVES_GONE");
    }
    if (challenge().stepLeft < 1) {
        VUIManager::PushDialogIfNotExist<VGameDialogBase>(PURCHASE_DIALOG);
        return;
    }
    Send(GameEvents::ChallengePrepare::Create(id, RandomM3Index(id)));
}

// Which of a level's files this week plays; another try of the week draws anew.
int VChallengeLogic::RandomM3Index(int level) {
    constexpr int VARIANTS = 10;
    constexpr int FIXED_TO_FIRST = 20180921, FIXED_TO_SECOND = 20180928;  // from when the id of a week was its date
    const int week = challenge().id, reset = challenge().resetTimes;
    if (reset == 0 && week == FIXED_TO_FIRST) return 0;
    if (reset == 0 && week == FIXED_TO_SECOND) return 1;
    const auto seed = static_cast<int>(static_cast<uint32_t>(week) * 1000u + static_cast<uint32_t>(level * 10 + reset));
    return VConsistentRandom(seed).Range(0, VARIANTS - 1);
}

bool VChallengeLogic::NextPosition() {
    const int nodes = Helper::GetNodeList().Count();
    if (challenge().position() >= nodes) return false;
    challenge().SetPosition(challenge().position() + 1);
    UpdateRedMark();
    NotifyProperty<ChallengeProps::State>();
    return challenge().position() >= nodes - 1;
}

void VChallengeLogic::On(GameEvents::ChallengeM3Success& e) {
    const VChallengeNode current = Helper::GetCurrentNode();
    if (current.type != NodeType::LEVEL || current.id != e.stageId) return;
    NextPosition();
    Send(GameEvents::ChallengePositionChanged::Create(Reason::LEVEL_FINISH));
}

void VChallengeLogic::On(GameEvents::ChallengDebugNextPosition&) {
    const bool isAtTheEnd = NextPosition();
    Send(GameEvents::ChallengePositionChanged::Create(isAtTheEnd ? Reason::GIFT_OPEN : Reason::RESET));
}

void VChallengeLogic::ResetChallenge() {
    if (challenge().resetTimes > 0) return;
    PayReachedBoxes();
    challenge().ResetChallenge(movesOfAWeek());
    claimingChestId = claimingId = 0;
    NotifyProperty<ChallengeProps::StepLeft>();
    Send(GameEvents::ChallengePositionChanged::Create(Reason::RESET));
    ShowStart();
}

// ---- moves ----

void VChallengeLogic::On(GameEvents::ChallengeCostStep& e) {
    if (!challenge().IsOpen() || challenge().isNew) return;
    const int before = challenge().stepLeft;
    challenge().RemoveInGameSteps(e.step);
    challenge().stepUsed += before - challenge().stepLeft;
    Preferences.Delete(Helper::PendingMovesKey());
    Preferences.Save();
    TryStartStepRecovery();
    NotifyProperty<ChallengeProps::StepLeft>();
    Send<GameEvents::UpdateChallengeRank>();
}

void VChallengeLogic::On(GameEvents::ChallengeBuyStep& e) {
    auto answered = [callback = e.callback, from = e.wordPos](bool paid) {
        if (paid) {
            challenge().RecoveryStep(movesThatComeBack());
            Send(GameEvents::ChallengeSyncStepWithAnim::Create(from));
        }
        callback(paid);
    };
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, e.costGem, loose(answered), "challenge_buy_step"));
}

void VChallengeLogic::On(GameEvents::ChallengeSyncStepWithAnim& e) {
    constexpr int MOVES_ITEM = 7;
    auto landed = own([this] {
        NotifyProperty<ChallengeProps::StepLeft>();
        Send(GameEvents::UserResSyncAnim::Create(VItemType::CHALLENGE_STEP, nullptr, true));
    });
    Send(GameEvents::FlyUserResourceAnim::Create(MOVES_ITEM, e.startPos, 0, landed));
}

// A video shortens the wait, even if the dialog that offered it has closed meanwhile. In a level no wait runs: there
// the video brings moves.
void VChallengeLogic::On(GameEvents::ResetWeeklyChAfterWatchinRV&) {
    if (challenge().recoveryStartTime() == 0) return;
    challenge().RecoverTime(VGameRuntime::GameConfig()->ExchangeRvSec);
    NotifyProperty<ChallengeProps::StepLeft>();
}

void VChallengeLogic::UpdatePerSec() {
    if (_turnWaits && !VMatch3::VEraseManager::isInChallengeM3()) Follow(EventNow::Of(Helper::activityTag));
    CheckStepRecovery();
    if (_bundleUnloadTime == 0 || StableTime::Now() < _bundleUnloadTime) return;
    _bundleUnloadTime = 0;
    VResourceManagerEx::UnloadAsset(VAssetBundleName(Helper::BUNDLE_NAME), true);
}

void VChallengeLogic::TryStartStepRecovery() {
    const bool isDue = VGameRuntime::HasLoggedIn() && CanChallengeContinue() && challenge().stepLeft < 1;
    if (!isDue || challenge().recoveryStartTime() > 0) return;
    challenge().BeginRecovery(ServerTime::Now());
    Send<BiEvents::VGB_SendWeeklyChallengeStepRecoveryBegin>();
}

void VChallengeLogic::CheckStepRecovery() {
    const bool isWaiting = VGameRuntime::HasLoggedIn() && challenge().IsOpen() && challenge().recoveryStartTime() > 0;
    if (!isWaiting || Helper::GetCurrentRcvLeftTime() > 0) return;
    challenge().RecoveryStep(movesThatComeBack());
    _stepRecovered = true;
    UpdateRedMark();
    NotifyProperty<ChallengeProps::StepLeft>();
}

void VChallengeLogic::FinishStepRecoveredDisplay() {
    if (std::exchange(_stepRecovered, false)) UpdateRedMark();
}
