#include "game/tournament/elite/VMainEliteTournamentRankDialog.h"

#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/popup/VMainGetCoinDialog.h"
#include "game/shop/VMainShopDialog.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainEliteTournamentRankDialog, "Main_All_Pass_Elite_Tournament_Rank_Dialog");
TYPE_NAME(VGameDialogBase, "Main_All_Pass_Elite_Tournament_Help_Dialog");

// Misspelt, as phones keep it.
static constexpr const char* FirstTimeOpenKey = "VMainEliteTournamentRankDialog_Fist_Open";

static VEliteTourData& elite() { return *VEliteTournamentHelper::EventData(); }

void VMainEliteTournamentRankDialog::Init(Callback<Callback<>> playAction) {
    backdrop->SetActive(static_cast<bool>(playAction));  // a level has just ended, and the home is not there
    _playAction = std::move(playAction);
    _state = elite().State();
    SelfOfflineItem->Init();
    UpdateUI();
    Repeat(0.5, [this] { UpdateCountdown(); });
}

void VMainEliteTournamentRankDialog::Start() {
    Listen<EventBase::UpdateState>([this](auto& e) {
        const bool hasEnded = _state == EventState::Open && e.State == EventState::Close;
        if (e.activityTag != VEliteTournamentHelper::ActivityTag || !hasEnded) return;
        _state = e.State;
        _routine.Stop();
        _routine = StartRoutine(ShowRankAnimation());
        UpdateUI();
    });
    Listen<GameEvents::TournamentClickRankReward>([this](auto& e) {
        if (e.item) ShowRewardBubble(*e.item);
    });
    GameUtils::DoActionInFirstTime(FirstTimeOpenKey, [this] { OnHelp(); });
    _routine = StartRoutine(ShowRankAnimation());
}

// ---- what it says ----

void VMainEliteTournamentRankDialog::UpdateUI() {
    if (auto event = VEliteTournamentHelper::EventEntry()) VLocalizeLabel::SetText(TxtTitle, event->Title);
    if (VEliteTournamentHelper::IsEventRunning())
        VLocalizeLabel::SetText(TxtButton, "TID_CODE_ALL_PASS_ELITE_TOURNAMENT_LEVEL", elite().Level + 1);
    else
        VLocalizeLabel::SetText(TxtButton, "TID_CODE_EVENT_FINISHED");
    UpdateCountdown();
}

void VMainEliteTournamentRankDialog::UpdateCountdown() {
    const int seconds = VEliteTournamentHelper::GetCountDown();
    const bool isOver = _settlementComplete || seconds < 1 || !VEliteTournamentHelper::IsEventRunning();
    GoClock->SetActive(!isOver);
    if (isOver)
        VLocalizeLabel::SetText(TxtCountDown, "TID_CODE_EVENT_FINISHED");
    else
        VLocalizeLabel::SetPlainText(TxtCountDown, GameUtils::DurationToHMSOrDayUnified(seconds));
}

void VMainEliteTournamentRankDialog::ShowRewardBubble(const VTournamentRankItem& row) {
    constexpr float above = 36;
    const int rank = static_cast<int>(row.GetRank()), chest = VEliteTournamentHelper::GetChestOfRank(rank);
    if (chest >= 0) RewardBubble->ShowChest(rank, chest, row.GetRewardPosition() + Vector3{0, above});
}

// ---- the ranking ----

Routine VMainEliteTournamentRankDialog::ShowRankAnimation() {
    Mask->SetActive(true);
    RankListView->object->SetActive(false);
    WaitingObject->SetActive(true);

    auto isAnswered = std::make_shared<bool>(false);
    auto answered = std::make_shared<Shared<UIRankData>>();
    auto answer = loose([isAnswered, answered](bool ok, const Shared<UIRankData>& list) {
        if (ok) *answered = list;
        *isAnswered = true;
    });
    Send(VEliteTourEvent::RequestRankList::Create(answer, elite().RankSubId()));
    co_await Until(
        [isAnswered, end = Clock::time + UIRankData::PATIENCE] { return *isAnswered || Clock::time >= end; });

    const Shared<UIRankData> board = *answered;
    WaitingObject->SetActive(false);
    OffLineObject->SetActive(!board);
    if (!board) SelfOfflineItem->ShowSelfOffline();
    if (board) {
        const int rank = static_cast<int>(board->selfRank);
        RankListView->object->SetActive(true);
        if (VEliteTournamentHelper::IsEventSettling()) {
            elite().UpdateRank(rank);
            Send<VEliteTourEvent::TryToReceiveRankAward>();
            _settlementComplete = true;
            UpdateUI();
        }
        co_await PlayEnterAnimation(board);
        if (!_settlementComplete) elite().SyncRank(rank);
        Send<VEliteTourEvent::SelfRankChanged>();
    }
    Mask->SetActive(false);
}

Routine VMainEliteTournamentRankDialog::PlayEnterAnimation(Shared<UIRankData> board) {
    const int self = static_cast<int>(board->selfRank) - 1, count = board->rankList.Count();
    const int last = elite().LastSelfRank() >= 1 ? elite().LastSelfRank() - 1 : self;
    const int added = VEliteTournamentHelper::GetAndClearLastScore();
    constexpr int rowsAbove = 2;
    RankListView->Init(board->rankList, self);
    RankListView->ScrollTo(std::max(0, self - rowsAbove));
    const bool hasClimbed = self >= 0 && self < last && last < count;
    if (hasClimbed)
        co_await RankListView->Climb(last, std::clamp(static_cast<float>(last - self) * 0.1f, 0.4f, 1.f), added);
    else
        co_await RankListView->Appear(added);
}

// ---- buttons ----

void VMainEliteTournamentRankDialog::OnPlay() {
    if (!VEliteTournamentHelper::IsEventRunning() || _settlementComplete) return OnClose();
    Send(GameEvents::ErasePrepareLevel::Create(elite().Level + 1, VMatch3::VGameMode::ELITE, {}));
}

void VMainEliteTournamentRankDialog::OnHelp() {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_All_Pass_Elite_Tournament_Help_Dialog",
                                                      {.bundleName = VEliteTournamentHelper::BundleName()});
}

void VMainEliteTournamentRankDialog::OnClickCoin() {
    VUIManager::PushDialogIfNotExist<VMainGetCoinDialog>("Main_Get_Coin_Dialog");
}

void VMainEliteTournamentRankDialog::OnClickGem() { VMainShopDialog::Show(); }

void VMainEliteTournamentRankDialog::OnBackKey() {
    if (!Mask->Active()) VGameDialogBase::OnBackKey();
}

void VMainEliteTournamentRankDialog::OnClose() {
    if (isClosing) return;
    if (!_playAction) return VGameDialogBase::OnClose();
    std::exchange(_playAction, nullptr)(own([this] {
        if (!gone()) VGameDialogBase::OnClose();
    }));
}
