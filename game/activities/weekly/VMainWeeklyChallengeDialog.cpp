#include "game/activities/weekly/VMainWeeklyChallengeDialog.h"

#include "engine/ui/CanvasGroup.h"
#include "game/account/VChannelInfo.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VChallengeLogic.h"
#include "game/activities/weekly/VMainWeeklyChallengeCelebrateDialog.h"
#include "game/activities/weekly/VMainWeeklyChallengeCompleteDialog.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/events/Ask.h"
#include "game/festival/VFestivalHelper.h"
#include "game/home/logic/VNewRoomHint.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shop/VMainShopDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/leaderboards/VMainRankDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainWeeklyChallengeDialog, "Main_Weekly_Challenge_Dialog");

using Helper = VChallengeHelper;
using NodeType = VChallengeNode::NodeType;

void VMainWeeklyChallengeDialog::Wake() {
    for (auto& proto : {levelProto, giftBoxProto, finalGiftBoxProto}) proto->object->SetActive(false);
    Listen(scrollRect->onValueChanged, [this](Vector2 position) {
        if (_challengeMap) _challengeMap->SetRatio(position.x);
    });
}

void VMainWeeklyChallengeDialog::Start() {
    shareButton->SetActive(VChannelInfo::IsOurOwn());  // other stores allow none
    Listen<ChallengeProps::StepLeft>([this](auto& e) {
        normalStep->SetActive(!e.isInRecovery);
        boughtStep->SetActive(e.isInRecovery);
        CheckStepRecoveryAnim();
    });
    Listen<ChallengeProps::State>([this](auto& e) { UpdateChallengeState(e.state, e.remainTime); });
    Listen<ChallengeProps::RoomUnlocked>([this](auto&) { RefreshRoom(); });
    Listen<ChallengeProps::NewEventRoomSequence>(
        [this](auto& e) { object->GetOrAdd<CanvasGroup>()->blocksRaycasts = !e.value; });
    Repeat(1, [this] { ShowCountdown(); });
    ShowRoomHint(Ask<GameEvents::VGH_CheckNewRoomHint, Ptr<VNewRoomHint>>());
    Send<GameEvents::UpdateChallengeRank>();
}

void VMainWeeklyChallengeDialog::Init(const List<VChallengeNode>& nodeList, Reason reason) {
    if (!_challengeMap)
        _challengeMap = VResourceManager::CreateSync<VChallengeMap>(Helper::BUNDLE_PATH, challengeMapRoot);
    InitMapNodes(nodeList);
    UpdateMapNode(reason);
    CheckClaimChest();
    CheckStepRecoveryAnim();
    RefreshFestival();
}

// ---- the nodes ----

void VMainWeeklyChallengeDialog::InitMapNodes(const List<VChallengeNode>& nodeList) {
    for (auto& node : std::exchange(_mapNodeList, {})) Destroy(node->object);
    const Ref<SceneObject> map = levelProto->object->Parent();
    const auto places = path->GetNodePositions(nodeList.Count(), map);
    for (auto& node : nodeList) {
        const bool isLast = node.position == nodeList.Count() - 1;
        const auto& box = isLast ? finalGiftBoxProto : giftBoxProto;
        auto widget = Clone(node.type == NodeType::LEVEL ? levelProto : box, map);
        widget->object->SetActive(true);
        widget->object->position = places[node.position];
        widget->Init(0, node);
        _mapNodeList.push_back(widget);
    }
}

void VMainWeeklyChallengeDialog::On(GameEvents::ChallengePositionChanged& e) {
    if (e.reason == Reason::RESET) InitMapNodes(Helper::GetNodeList());
    UpdateMapNode(e.reason);
    CheckClaimChest();
}

void VMainWeeklyChallengeDialog::UpdateMapNode(Reason reason) {
    const int position = Helper::Data().position();
    const bool lastBoxWaits = Helper::IsFinalChest() && !Helper::Data().IsRewardClaimed(Helper::FinalChestId());
    for (auto& node : _mapNodeList) {
        auto update = [=] {
            if (node) node->UpdatePosition(position, reason);  // who begins anew gets other nodes
        };
        if (lastBoxWaits && node == _mapNodeList.back())
            Delay(2, update);
        else
            update();
    }
    const VChallengeNode current = Helper::GetCurrentNode();
    const bool isPlayable = current.type == NodeType::LEVEL && VChallengeLogic::CanChallengeContinue();
    ShowPlayButton(isPlayable ? current.id : 0);
    challengeCompletedNode->SetActive(current.type == NodeType::END);
    if (reason != Reason::GIFT_OPEN) Focus();
    roomListNormal->SetActive(Helper::isRoomUnlock());
    eventRoom->SetActive(Helper::isRoomUnlock());
    roomListGrey->SetActive(!Helper::isRoomUnlock());
}

void VMainWeeklyChallengeDialog::ShowPlayButton(int stage) {
    challengeNode->SetActive(stage > 0);
    VLocalizeLabel::SetText(challengeLevelLabel, "TID_CODE_STAGE_NUM", stage);
}

void VMainWeeklyChallengeDialog::Focus() {
    if (_mapNodeList.empty()) return;
    const int index = std::min(_mapNodeList.Count() - 1, Helper::Data().position());
    scrollRect->ScrollToCenter(_mapNodeList[index]->object->Get<Rect>(), 0, 0);
    if (_challengeMap) _challengeMap->SetRatio(scrollRect->NormalizedPosition(0));
}

// Opens the first box that he has reached. The next one follows when he has moved on.
void VMainWeeklyChallengeDialog::CheckClaimChest() {
    const auto boxes = Helper::BoxesToOpen();
    if (!Helper::Data().IsOpen() || boxes.empty()) return;
    const int first = boxes.front().id;
    if (VTableManager::GetWeeklyChChestByID(first)->HasChest())
        Send(GameEvents::ClaimBigChest::Create(first));
    else
        Send(GameEvents::ClaimNoChestReward::Create(first));
}

// ---- what stands around the map ----

void VMainWeeklyChallengeDialog::UpdateChallengeState(VPeriodState state, int remainTime) {
    _state = state;
    countdownStart = ServerTime::Now();
    countdownRemain = remainTime;
    for (auto& root : unlockedRoots) root->SetActive(state == VPeriodState::OPEN);
    const bool isStartKnown = remainTime < INT32_MAX;
    for (auto& root : lockedRoots) root->SetActive(state == VPeriodState::CLOSE && isStartKnown);
    ShowCountdown();
    RefreshRoom();
}

void VMainWeeklyChallengeDialog::ShowCountdown() {
    const int left = std::max(0, countdownStart + countdownRemain - ServerTime::Now());
    const std::string time =
        GameUtils::DurationToHMSOrDayHour(left, "TID_CODE_WEEKLY_CH_TIME_SHOW", "TID_CODE_TIME_MORE_THAN_ONE_DAY");
    if (_state == VPeriodState::OPEN)
        VLocalizeLabel::SetText(countdownOpen, "TID_CODE_WEEKLY_CH_LEFT_TIME_DESC", time);
    else
        countdownLock->text = time;
}

void VMainWeeklyChallengeDialog::RefreshRoom() {
    const bool hasRoom(VTableManager::GetRoomByID(Helper::EVENT_ROOM_ID));
    roomRoot->SetActive(hasRoom && (Helper::isRoomUnlock() || _state == VPeriodState::OPEN));
}

void VMainWeeklyChallengeDialog::On(GameEvents::VGH_NewRoomHintChanged& e) { ShowRoomHint(e.newRoomHint); }

void VMainWeeklyChallengeDialog::ShowRoomHint(Ptr<VNewRoomHint> hint) {
    const bool isNew = hint && hint->shouldShowHintInMainDialog();
    auto room = isNew ? VTableManager::GetRoomByID(hint->getNewRoomIdInRoomListDialog()) : nullptr;
    roomListRedMark->SetActive(room && room->Type == VGameTableTools::ROOM_TYPE_EVENT);
}

void VMainWeeklyChallengeDialog::CheckStepRecoveryAnim() {
    auto logic = VGameRuntime::GetLogic<VChallengeLogic>();
    if (!logic->stepRecovered()) return;
    logic->FinishStepRecoveredDisplay();
    Delay(0.2, [this] {
        stepNode->GetOrAdd<Animation>()->Play("weekly_step_tips");
        PlaySound("ui_weekly_step");
    });
}

void VMainWeeklyChallengeDialog::RefreshFestival() {
    auto festival = VGameTableTools::GetFestivalByFestivalId(VFestivalHelper::LatestFestival());
    const bool dropsHere = VFestivalHelper::FestivalActive() && festival && festival->M3CurWeeklyCh == 1;
    festivalPlayMarkGo->SetActive(dropsHere);
    auto icon = festivalPlayMarkGo->FindBelow<Image>("icon");
    if (dropsHere && icon) icon->sprite = VFestivalHelper::CurrentFestivalCurrencyIcon();
}

// ---- the celebration of the last box ----

void VMainWeeklyChallengeDialog::OpenCelebratePanel() {
    if (!celebrateDialog)
        celebrateDialog = VResourceManager::CreateSync<VMainWeeklyChallengeCelebrateDialog>(
            "Dialogs/Main_Weekly_Challenge_Celebrate_Dailog", object);
    if (celebrateDialog) celebrateDialog->PlayAppear();
}

void VMainWeeklyChallengeDialog::CloseCelebratePanel() {
    if (celebrateDialog) celebrateDialog->PlayDisAppear();
}

// ---- buttons ----

void VMainWeeklyChallengeDialog::OnPlay() {
    const VChallengeNode current = Helper::GetCurrentNode();
    if (current.type == NodeType::LEVEL) Send(GameEvents::ChallengeOpenNode::Create(current));
}

void VMainWeeklyChallengeDialog::OnReset() {
    if (Helper::Data().resetTimes > 0) return GameUtils::Prompt("TID_CODE_WEEKLY_CH_RESET_ONCE");
    const bool isAtItsBeginning =
        Helper::Data().position() == 0 && Helper::Data().stepLeft >= VGameRuntime::GameConfig()->WeeklyChStartMoves;
    if (isAtItsBeginning) return GameUtils::Prompt("TID_WEEKLY_RESTART_NOTHING");  // he would pay for nothing
    VUIManager::PushDialog<VGameDialogBase>("Main_Weekly_Challenge_Restart_Dialog");
}

void VMainWeeklyChallengeDialog::OnClickAllClear() { VMainWeeklyChallengeCompleteDialog::Show(); }
void VMainWeeklyChallengeDialog::OnHelp() {
    VUIManager::PushDialog<VGameDialogBase>("Main_Weekly_Challenge_Help_Dialog");
}
void VMainWeeklyChallengeDialog::OnGem() { VMainShopDialog::Show(); }
void VMainWeeklyChallengeDialog::OnStep() {
    VUIManager::PushDialog<VGameDialogBase>("Main_Weekly_Challenge_Moves_Detail_Dialog");
}
void VMainWeeklyChallengeDialog::OnTicket() {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Weekly_Challenge_Tickets_Detail_Dialog");
}
void VMainWeeklyChallengeDialog::OnBuyStep() {
    VUIManager::PushDialog<VGameDialogBase>("Main_Weekly_Challenge_Move_Recover_Purchase_Dialog");
}
void VMainWeeklyChallengeDialog::OnRank() {
    VUIManager::PushDialog<VMainRankDialog>("Main_Rank_Dialog")->SetCurrentRank(RankType::Challenge);
}
void VMainWeeklyChallengeDialog::OnHistory() { Send(GameEvents::ShowChallengeShare::Create(false)); }

void VMainWeeklyChallengeDialog::OnEventRoom() {
    const int room = VGameTableTools::GetNewestEventRoom();
    if (room > 0) VMainWeeklyChallengeCompleteDialog::EnterRoom(room);
}

void VMainWeeklyChallengeDialog::OnRoomList() {
    if (!Helper::isRoomUnlock()) return GameUtils::Prompt("TID_CODE_CHALLENGE_ROOMLIST_LOCKED");
    auto hint = Ask<GameEvents::VGH_CheckNewRoomHint, Ptr<VNewRoomHint>>();
    const bool isNew = hint && (hint->shouldShowHintInMainDialog() || hint->shouldShowHintInRoomListDialog());
    const int room =
        isNew ? hint->getNewRoomIdInRoomListDialog() : VUserData::Current()->ownedHouses->currentRoom()->id();
    Send(GameEvents::VGH_EnterMainRoomChapterDialog::Create(room, true));
}

// ---- the way home ----

void VMainWeeklyChallengeDialog::OnClose() {
    VGameDialogBase::OnClose();
    Send<GameEvents::GameToHome>();
}

void VMainWeeklyChallengeDialog::Removed() { Send<GameEvents::ChallengUnloadBundle>(); }
