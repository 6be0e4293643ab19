#include "game/activities/luckydraw/VMainPalaceLuckyDrawDialog.h"

#include "engine/data/Json.h"
#include "game/activities/luckydraw/LuckyDrawDialogs.h"
#include "game/activities/luckydraw/VLuckyDrawData.h"
#include "game/activities/luckydraw/VLuckyDrawLogic.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/dialogs/VMainPalaceChestRewardDialog.h"
#include "game/palace/dialogs/VMainPalaceFurnitureGotoDialog.h"
#include "game/palace/dialogs/VMainPalaceGetTicketDialog.h"
#include "game/palace/logic/VPalaceLogic.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/shop/VMainShopDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalaceLuckyDrawDialog, "Main_Palace_Lucky_Draw_Dialog");

using Dialog = VMainPalaceLuckyDrawDialog;
using Draw = VLuckyDrawHelper;

namespace {
constexpr const char* SLOT = "palace_lucky_draw";
// Nothing opens over new portraits and frames, which show themselves first.
void showWayTo(int furnitureItem) {
    constexpr double afterTheFlights = 1.8;
    auto lead = loose([furnitureItem] {
        if (!World::Find<VMainChangeNewAvatarDialog>()) VMainPalaceFurnitureGotoDialog::Show(furnitureItem);
    });
    if (furnitureItem > 0) RoutineExtensions::DoDelay(lead, afterTheFlights);
}
int tickets() { return SavedPalace::PalaceData().TicketData.TicketNum(); }
}  // namespace

Ref<Dialog> Dialog::Show() {
    return VUIManager::PushDialogIfNotExist<Dialog>("Main_Palace_Lucky_Draw_Dialog", {.bundleName = Draw::BundleName});
}

// ---- what it shows ----
void Dialog::Start() {
    InitView();
    Listen<UserDataProps::PalaceTicket>([this](auto&) { UpdateLotteryUI(); });
    ClosedEvent += loose([won = _wonFurniture] { showWayTo(*won); });
}

void Dialog::On(EventBase::UpdateState& e) {
    const bool isOther = openNode->ActiveItself() != Draw::IsEventRunning();
    if (e.activityTag == Draw::ActivityTag && isOther && !_isDrawing) InitView();
}

void Dialog::ShowNewPeriod() {
    if (!_isDrawing) InitView();
}

void Dialog::InitView() {
    const bool isOpen = Draw::IsEventRunning() && Draw::LuckyDrawCfg();
    openNode->SetActive(isOpen);
    btnHelp->SetActive(isOpen);  // it tells the chances of this draw
    closeNode->SetActive(!isOpen);
    endTimeNode->SetActive(isOpen);
    const bool isStartKnown = Draw::GetStartCountdown() != Draw::NoStart;
    startTimeNode->SetActive(isStartKnown);
    VLocalizeLabel::SetText(descLabel, isStartKnown ? "TID_CODE_PALACE_LUCKY_DRAW_DESC2" : "TID_UI_LUCKY_DRAW_CLOSED");
    if (!isOpen) return startCountdownLabel->Init(&Draw::GetStartCountdown);
    endCountdownLabel->Init(&Draw::GetEndCountdown);
    InitJackpot();
    const Rewards jackpot = Draw::GetCurrentJackpot();
    for (int i = 0; i < drawAnim->rewardsItem.Count(); ++i) {
        drawAnim->rewardsItem[i]->object->SetActive(jackpot.Has(i));
        if (jackpot.Has(i)) SetRewardItem(i, jackpot[i]);
    }
    TryPopGetAllRewardDialog();
}

void Dialog::InitJackpot() {
    auto chapter = VTableManager::GetPalaceChapterByID(Draw::EventData().JackpotId);
    VLocalizeLabel::SetText(jackpotTitle, "TID_CODE_PALACE_LUCKY_DRAW_CHAPTER",
                            chapter ? GameUtils::Localization(chapter->ChapterTitle) : "");
    _guaranteedTimes = Draw::EventData().GuaranteedTimes();
    SetGuaranteedProgress(false);
    InitDrawButton();
}

void Dialog::InitDrawButton() {
    auto draw = Draw::LuckyDrawCfg();
    const bool isFree = Draw::IsNextDrawFree();
    drawOnceNum->text = std::to_string(draw->DrawCostNum);
    drawFiveNum->text = std::to_string(draw->DrawContinuousCostNum);
    costOne->SetActive(!isFree);
    VLocalizeLabel::SetText(drawOnceDesc, isFree ? "TID_CODE_PALACE_FREE" : "TID_CODE_PALACE_DRAW");
    VLocalizeLabel::SetText(drawFiveDesc, "TID_CODE_PALACE_DRAW2", draw->DrawContinuousNum);
    UpdateLotteryUI();
}

void Dialog::SetRewardItem(int index, Reward reward) {
    auto& cell = drawAnim->rewardsItem[index];
    if (auto item = Draw::ItemOf(reward)) cell->Init(item->ItemEntry->Id, item->Count);
    cell->InitState(reward->IsSpecial == 1, Draw::EventData().HasObtainedSpecialReward(reward->Id),
                    reward->IsOnly == 1);
}

// The dearer draw that he can pay for beckons, once the free one is made.
void Dialog::UpdateLotteryUI() {
    auto draw = Draw::LuckyDrawCfg();
    if (_isDrawing || !draw) return;
    const bool hasBegun = !Draw::IsNextDrawFree(), canFive = tickets() >= draw->DrawContinuousCostNum;
    auto beckon = [this](const Ref<SceneObject>& button, bool does) {
        PlayObjectAnimation(button, does ? "A_scale_idle_1" : "A_scale_idle_2");
    };
    beckon(oneAnim, hasBegun && !canFive && tickets() >= draw->DrawCostNum);
    beckon(fiveAnim, hasBegun && canFive);
}

// ---- a draw ----
void Dialog::TryDraw(bool isContinuous) {
    auto draw = Draw::LuckyDrawCfg();
    if (_isDrawing || !draw || !Draw::IsEventRunning() || Draw::GetCurrentJackpot().empty()) return;
    const bool isFree = !isContinuous && Draw::IsNextDrawFree();
    if (isFree) return PayOut(false, 0);
    const int cost = isContinuous ? draw->DrawContinuousCostNum : draw->DrawCostNum;
    if (tickets() < cost) return OfferTickets(isContinuous);
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::PALACE_TICKET, cost, own([=, this](bool isPaid) {
        if (isPaid) PayOut(isContinuous, cost);
    })));
}

void Dialog::OfferTickets(bool isContinuous) {
    using Occasion = VMainPalaceGetTicketDialog::GetPalaceTicketDialogPoppedByType;
    VMainPalaceGetTicketDialog::Show(isContinuous ? Occasion::LuckyDrawSpinContinuous : Occasion::LuckyDrawSpinOnce);
}

static void report(const Draw::Rewards& drawn, bool isContinuous, int cost) {
    const VLuckyDrawData& data = Draw::EventData();
    Json counts = Json::object();
    for (auto reward : drawn) {
        const std::string chest = std::to_string(reward->RewardId);
        counts[chest] = IntOf(counts, chest.c_str()) + 1;
    }
    const char* kind = cost == 0 ? "palace_first" : isContinuous ? "palace_continue" : "palace_single";
    Send(BiEvents::VGB_Palace_Lucky_Draw::Create(std::to_string(data.EventId()), std::to_string(data.UniqueId()),
                                                 drawn.Count(), cost, tickets(), kind, counts, data.JackpotId));
}

void Dialog::PayOut(bool isContinuous, int cost) {
    const Rewards drawn = isContinuous ? Draw::SpinContinuously() : Draw::SpinOnce();
    List<int> chests;
    for (Reward reward : drawn) chests.push_back(reward->RewardId);
    const ChestRewards::Items items = ChestRewards::Draw(chests);
    ChestRewards::GrantAndFlyAfter(this, items, SLOT);
    for (const VChestRewardItem& item : items)
        if (VUserDataUtils::GetSubType(item.ItemEntry) == VItemType::FURNITURE) *_wonFurniture = item.ItemEntry->Id;
    report(drawn, isContinuous, cost);
    StartRoutine(ShowDraw(drawn, items, isContinuous, cost));
}

Hold Dialog::BlockClickEvent() {
    maskLayer->SetActive(true);
    _isDrawing = true;
    return Hold(loose([self = Ref(this)] {
        if (!self) return;
        self->maskLayer->SetActive(false);
        self->_isDrawing = false;
    }));
}

Routine Dialog::ShowDraw(Rewards drawn, ChestRewards::Items items, bool isContinuous, int cost) {
    Hold block = BlockClickEvent();
    for (const auto& button : {oneAnim, fiveAnim}) PlayObjectAnimation(button, "A_scale_idle_2");
    const int period = Draw::EventData().UniqueId(), jackpotId = Draw::EventData().JackpotId;
    List<int> cells;
    const Rewards jackpot = Draw::GetCurrentJackpot();  // another one may come while the tickets fly
    for (Reward reward : drawn) cells.push_back(jackpot.IndexOf(reward));
    if (cost > 0) co_await FlyTickets(isContinuous, cost);
    Send<LuckyDrawEvents::StartSpin>();
    co_await drawAnim->Run(cells);

    auto chest = VMainPalaceChestRewardDialog::ShowPalaceChestDialog(
        {.slot = SLOT, .drawn = items, .isGranted = true, .needSetTitle = true});
    co_await Until([chest] { return !chest; });
    for (int i = 0; i < drawn.Count(); ++i) {
        auto& cell = drawAnim->rewardsItem[cells[i]];
        if (cell->IsSpecial()) cell->SetObtainedTrue();
        cell->ResetMedalAnimation();
    }
    for (VItemType shown : {VItemType::PALACE_TICKET, VItemType::GEM}) FlyingReward::SyncCounters(shown);
    RefreshGuaranteedProgress();
    block.End();
    const bool isSame = Draw::EventData().UniqueId() == period && Draw::EventData().JackpotId == jackpotId;
    if (!Draw::IsEventRunning() || !isSame) co_return InitView();
    InitDrawButton();
    TryPopGetAllRewardDialog();
}

Routine Dialog::FlyTickets(bool isContinuous, int cost) {
    constexpr double atMost = 2;
    auto hasLanded = std::make_shared<bool>(false);
    const Vector3 button = (isContinuous ? costFive : costOne)->WorldPosition();
    Send(GameEvents::FlyUserResourceAnim::Create(VGameTableTools::GetItemIdOfType(VItemType::PALACE_TICKET), button,
                                                 cost, loose([hasLanded] { *hasLanded = true; }), true, 0,
                                                 VPalaceLogic::CostPalaceTicketSoundName));
    const double begin = Clock::time;
    co_await Until([=] { return *hasLanded || Clock::time - begin > atMost; });
}

// The last draw counts only when the rewards have been shown.
void Dialog::On(LuckyDrawEvents::SpinEndOnce& e) {
    if (e.lastSpinCount > 0) RefreshGuaranteedProgress();
}

// ---- the way to the next special reward ----
void Dialog::RefreshGuaranteedProgress() {
    auto draw = Draw::LuckyDrawCfg();
    if (!draw || draw->DrawGuaranteed < 1) return;
    _guaranteedTimes = (_guaranteedTimes + 1) % draw->DrawGuaranteed;
    SetGuaranteedProgress(true);
}

// When all is won, the lanterns stay until the round is over.
void Dialog::SetGuaranteedProgress(bool needPlayAnimation) {
    const bool isRoundOver = _guaranteedTimes == 0 || !needPlayAnimation;
    const bool isAllWon = Draw::HasObtainedAllSpecialRewards(Draw::EventData().JackpotId);
    if (isRoundOver) progressRoot->SetActive(!isAllWon);
    const bool isNextSure = _guaranteedTimes == progressObj.Count();
    VLocalizeLabel::SetText(progressDesc, !progressRoot->ActiveItself() ? "TID_CODE_PALACE_LUCKY_DRAW_GUARANTEED3"
                                          : isNextSure                  ? "TID_CODE_PALACE_LUCKY_DRAW_GUARANTEED2"
                                                                        : "TID_CODE_PALACE_LUCKY_DRAW_GUARANTEED1");
    for (int i = 0; i < progressObj.Count(); ++i) {
        const bool isLit = i < _guaranteedTimes, wasLit = progressObj[i]->ActiveItself();
        if (wasLit && !isLit && needPlayAnimation) {
            PlayObjectAnimation(progressObj[i], "Palace_reward_progressdisappear", [lantern = progressObj[i]] {
                lantern->SetActive(false);
                lantern->scale = {1, 1, 1};
            });
            continue;
        }
        progressObj[i]->SetActive(isLit);
        if (isNextSure)
            PlayObjectAnimation(progressObj[i], "Palace_reward_progresstwinkle");
        else if (isLit && !wasLit && needPlayAnimation)
            PlayObjectAnimation(progressObj[i], "Palace_reward_progressappear");
        if (isLit && !wasLit && needPlayAnimation) PlaySound("palace_lucky_draw_light_lantern");
    }
}

// Once for each jackpot; when it has closed, the VLuckyDrawLogic looks for another one.
void Dialog::TryPopGetAllRewardDialog() {
    if (VLuckyDrawLogic::IsAllWonShown() || !Draw::HasObtainedAllSpecialRewards(Draw::EventData().JackpotId)) return;
    if (VMainPalaceLuckyDrawGetAllDialog::Show()) VLuckyDrawLogic::SetAllWonShown();
}

Routine Dialog::TurnOver() {
    constexpr double between = 0.04, last = 0.7;
    const Hold block = BlockClickEvent();
    const Rewards jackpot = Draw::GetCurrentJackpot();
    InitJackpot();
    PlaySound("palace_lucky_draw_refresh");
    for (int i = 0; i < drawAnim->rewardsItem.Count() && i < jackpot.Count(); ++i) {
        drawAnim->rewardsItem[i]->PlayRefreshAnim([=, this] { SetRewardItem(i, jackpot[i]); });
        co_await Seconds(between);
    }
    co_await Seconds(last);
    Send(GameEvents::IntroTrigger::LuckyDrawJackpotRefreshed());
}

// ---- its other buttons ----
void Dialog::OnBtnHelp() { VMainPalaceLuckyDrawHelpDialog::Show(); }

void Dialog::OnGem() { VUIManager::PopDialog(this, loose(&VMainShopDialog::ShowFromGemCounter)); }

void Dialog::OnBackKey() {
    if (!_isDrawing) VGameDialogBase::OnBackKey();
}
