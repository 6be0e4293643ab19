#include "game/activities/signin/VWeekendRewardDialog.h"

#include "game/activities/EventNow.h"
#include "game/activities/signin/VWeekendRewardData.h"
#include "game/activities/signin/VWeekendRewardHelper.h"
#include "game/ads/VRvType.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Device.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/WithoutColours.h"

TYPE_NAME(VWeekendRewardItem, "VWeekendRewardItem");
TYPE_NAME(VWeekendRewardDialog, "Main_Weekend_Reward_Dialog");

using Weekend = VWeekendRewardHelper;

static constexpr const char* SOURCE = "weekend_reward";

static int gemsInsteadOfVideo() { return VGameRuntime::GameConfig()->WeekendRewardVideo; }

// ---- a day ----
void VWeekendRewardItem::Init(int day, int chestId, const Ref<VWeekendRewardDialog>& dialog) {
    _day = day;
    _chest = VTableManager::GetChestByID(chestId);
    rootDialog = dialog;
    VLocalizeLabel::SetText(title, Format("TID_WEEKEND_REWARD_DAY_{0}", day + 1));
    price->text = std::to_string(gemsInsteadOfVideo());
    UpdateRewardItem();
    UpdateRewardState();
    Repeat(0.5, [this] { UpdateRewardState(); });
}

void VWeekendRewardItem::UpdateRewardItem() {
    for (int i = 0; i < rewards.Count(); ++i) {
        const bool isFilled = _chest && _chest->GetItemIdByIndex(i) > 0;
        rewards[i]->object->SetActive(isFilled);
        if (isFilled) rewards[i]->Init(_chest->GetItemIdByIndex(i), _chest->GetNumByIndex(i));
    }
}

VWeekendRewardItem::itemState VWeekendRewardItem::State() const {
    const int today = Weekend::Today();
    const bool isWeekend = today >= 0;  // before it every chest can already be bought
    if (isWeekend && today < _day) return itemState::waiting;
    if (Weekend::Data().IsCollected(_day)) return itemState::collected;
    if (today == _day && Weekend::SecondsLeft() > 0) return itemState::canCollect;
    return GameUtils::CheckRvAvailable(VRvType::weekendReward) ? itemState::video : itemState::pay;
}

void VWeekendRewardItem::UpdateRewardState() {
    const itemState state = State();
    today->SetActive(state == itemState::canCollect);
    timeRoot->SetActive(state == itemState::waiting);
    buttonCollect->SetActive(state == itemState::canCollect);
    buttonCollected->SetActive(state == itemState::collected);
    buttonVideo->SetActive(state == itemState::video);
    buttonPay->SetActive(state == itemState::pay);
    for (const auto& reward : rewards) ShowWithoutColours(reward->ImageIcon, state == itemState::collected);
    if (state != itemState::waiting) return;
    const int leftWhenItBegins = (VWeekendRewardData::DAYS - _day) * VTimeUtils::One_Day_Second;
    timeTillGetReward->text = GameUtils::DurationToHMS(std::max(0, Weekend::SecondsLeft() - leftWhenItBegins));
}

// Also called when the dialog is gone: he has watched the video, or paid.
void VWeekendRewardItem::CollectReward() {
    if (Weekend::Data().IsCollected(_day)) return;
    Weekend::Data().Collect(_day);
    for (int i = 0; i < rewards.Count(); ++i) {
        const int itemId = _chest->GetItemIdByIndex(i);
        const Vector3 from = gone() ? Vector3() : rewards[i]->object->WorldPosition();
        if (itemId > 0)
            Send(GameEvents::UserAddItemWithAnim::Create(itemId, _chest->GetNumByIndex(i), SOURCE, from, "",
                                                         _chest->Id));
    }
    Send(WeekendRewardProps::State::Create(Weekend::Data().state()));
    if (!gone()) rootDialog->CloseDialog();
}

void VWeekendRewardItem::OnButton() {
    if (State() == itemState::canCollect) CollectReward();
}

void VWeekendRewardItem::OnVideo() {
    VRvExtra extra;
    extra.rewarded = own([this](bool watched) {
        if (watched) CollectReward();
    });
    Send(GameEvents::VGA_TryShowRv::Create(VRvType::weekendReward, extra));
}

void VWeekendRewardItem::OnPay() {
    if (State() != itemState::pay) return;  // a second tap would pay for nothing
    auto collect = own([this](bool paid) {
        if (paid) CollectReward();
    });
    Send(GameEvents::UserCheckAndCostItem::Create(VItemType::GEM, gemsInsteadOfVideo(), collect, SOURCE));
}

// ---- the dialog ----
void VWeekendRewardDialog::Init() {
    const EventNow now = EventNow::Of(Weekend::ActivityTag);
    if (!now.runs) return Log::Error("weekend reward has no running activities!");
    Send(GameEvents::VGA_PrepareRvForRvType::Create(VRvType::weekendReward));
    const List<int> chests = GameUtils::SplitStringToIds(now.parameter, ';');
    for (int day = 0; day < std::min(rewardItems.Count(), chests.Count()); ++day)
        rewardItems[day]->Init(day, chests[day], Ref(this));
}
