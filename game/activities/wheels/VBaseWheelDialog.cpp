#include "game/activities/wheels/VBaseWheelDialog.h"

#include "game/activities/chests/ChestRewards.h"
#include "game/activities/wheels/VMainLuckyWheelRewardDialog.h"
#include "game/runtime/GameUtils/Random.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/VUIManager.h"

constexpr int MAIN = VWheelUtils::MAIN;
constexpr int KNOTS_OF_SLOT = 3;

// ---- its slots ----

List<WheelRewardItem> VBaseWheelDialog::GetWheelRewardItems() const {
    const Ptr<VWheelData> wheel = Wheel();
    auto row = wheel->WheelCfg();
    const VWheelData::Status status = wheel->GetWheelStatus();
    List<WheelRewardItem> items;
    for (int i = 0; i < VWheelUtils::SLOTS; ++i) {
        const bool isMain = i == MAIN;
        items.push_back({
            .ItemEntry = VTableManager::GetItemByID(isMain ? status.mainRewardId : row->GetRewardByIndex(i)),
            .Count = isMain ? status.mainRewardCount : row->GetRewardNumByIndex(i),
            .IsGet = status.claimed[i] == 1,
            .IsMain = isMain,
            .IconCollect = isMain ? row->MainRewardCollect : row->GetRewardIconCollectByIndex(i),
            .RewardIndex = i,
        });
    }
    return items;
}

void VBaseWheelDialog::Build(FindWheel findWheel) {
    _findWheel = std::move(findWheel);
    IsIgnorePopMaskFade = true;
    List<WheelRewardItem> items = GetWheelRewardItems();
    GameUtils::ListShuffle(items);
    for (int i = 0; i < items.Count(); ++i) AddSlot(i, items[i]);
    for (const auto& pattern : {itemTemplate, separatorTemplate, knotTemplate}) pattern->SetActive(false);
    prizeWheel->ApplyLayout();
    prizeWheel->OnFinishSpinning = [this](int index) { OnFinishSpin(index); };
    prizeWheel->OnPlayKnotSound = [this](float volume) { PlayKnotSound(volume); };
    ShowMainSeparators();
    SetTurning(false);
    RefreshButtons();
}

void VBaseWheelDialog::AddSlot(int place, const WheelRewardItem& item) {
    const std::string name = Format("_{0}_{1}", place, item.RewardIndex);
    auto slot = Clone(itemTemplate, prizeWheel->RewardTransforms)->Get<VMainLuckyWheelItemReward>();
    slot->object->name = itemTemplate->name + name;
    slot->Init(place, item);
    for (int i = 0; i < KNOTS_OF_SLOT; ++i) Clone(knotTemplate, prizeWheel->KnotTransform);
    auto separator = Clone(separatorTemplate, prizeWheel->SeparatorTransform);
    separator->name = separatorTemplate->name + name;
    slot->prizeWheelReward->SetSeparator(separator);
    rewardObjs.push_back(slot);
}

// Only the main reward stands between two lines.
void VBaseWheelDialog::ShowMainSeparators() const {
    const int main = SlotOf(MAIN)->SpinIndex(), next = (main + 1) % rewardObjs.Count();
    for (const Slot& slot : rewardObjs) {
        const bool isBeside = slot->SpinIndex() == main || slot->SpinIndex() == next;
        slot->prizeWheelReward->Separator()->SetActive(isBeside);
    }
}

VBaseWheelDialog::Slot VBaseWheelDialog::SlotOf(int rewardIndex) const {
    return *std::ranges::find_if(
        rewardObjs, [rewardIndex](const Slot& slot) { return slot->WheelRewardItem().RewardIndex == rewardIndex; });
}

void VBaseWheelDialog::RefreshSlots(bool isAnimated) {
    constexpr double between = 0.2;
    for (const WheelRewardItem& item : GetWheelRewardItems()) {
        Slot slot = SlotOf(item.RewardIndex);
        auto show = loose([slot, item, isAnimated] {
            if (!slot) return;
            slot->UpdateUi(item);
            if (isAnimated) slot->PlayRefreshAnimation();
        });
        if (isAnimated)
            RoutineExtensions::DoDelay(show, slot->SpinIndex() * between);
        else
            show();
    }
}

// While it turns it still shows what he has won: its end shows the new rewards.
void VBaseWheelDialog::ShowNewPeriod() {
    if (!IsBuilt() || IsTurning()) return;
    RefreshSlots(true);
    RefreshButtons();
}

// ---- a spin ----

bool VBaseWheelDialog::CanWin() const {
    const Ptr<VWheelData> wheel = Wheel();
    return wheel && wheel->RandomReward();
}

bool VBaseWheelDialog::Win(int spins, const std::string& source, Price price) {
    const Ptr<VWheelData> wheel = Wheel();
    if (!wheel) return false;
    List<int> indexes;
    List<VWheelData::Draw> draws;
    for (int i = 0; i < spins; ++i) {
        const auto draw = wheel->RandomReward(indexes);
        if (!draw) return false;
        indexes.push_back(draw->rewardIdx);
        draws.push_back(*draw);
    }
    wheel->ClaimMultipleReward(indexes, price);
    _wheelRewardIndexs = indexes;
    _wonRewards.clear();
    for (const VWheelData::Draw& draw : draws)
        _wonRewards.push_back(FlyingReward::Grant(draw.rewardId, draw.rewardCount, source));
    return true;
}

bool VBaseWheelDialog::WinOne(Price price) {
    if (!Win(1, "video_spin", price)) return false;
    const char* paidWith = price == Price::Video ? "video" : "free";
    const char* result = _wheelRewardIndexs[0] == MAIN ? "bonus" : "normal";
    Send(BiEvents::VGB_VideoSpin::Create(Wheel()->WheelCfg()->Id, Wheel()->TotalSpinCount(), paidWith, result));
    return true;
}

void VBaseWheelDialog::TurnTo(int rewardIndex, bool isMultipleWheel) {
    const int place = SlotOf(rewardIndex)->SpinIndex();
    Log::Info("VMainLuckyWheelDialog OnClickSpin spinIndex:{0} wheelRewardIndex:{1}", place, rewardIndex);
    SetTurning(true);
    PlaySound("ui_wheel_spin");
    PlayAnimation("wheel_begin");
    prizeWheel->StartSpinning(place, isMultipleWheel);
}

void VBaseWheelDialog::SetTurning(bool isTurning) { goClickBlocker->SetActive(isTurning); }

// At full speed the pins follow each other faster than anybody can hear.
void VBaseWheelDialog::PlayKnotSound(float volume) {
    constexpr double between = 0.06;
    if (Clock::time < _lastKnotSound + between) return;
    _lastKnotSound = Clock::time;
    Send(GameEvents::PlaySound::Create("ui_wheel_tick", volume));
}

void VBaseWheelDialog::OnFinishSpin(int index) {
    const Slot slot = rewardObjs[index];
    Log::Info("VMainLuckyWheelDialog OnFinishSpin spinIndex:{0} wheelRewardIndex:{1}", index,
              slot->WheelRewardItem().RewardIndex);
    slot->PlayFinishAnim();
    const FlyingReward reward = _wonRewards[0];
    _wonRewards.clear();
    if (slot->WheelRewardItem().IsMain) return ShowMainReward(reward);
    PlaySound("ui_wheel_stop");
    PlayAnimation("wheel_stop");
    reward.Fly(slot->flyStart());
    EndOfShow();
}

void VBaseWheelDialog::ShowMainReward(const FlyingReward& reward) {
    PlaySound("ui_wheel_special");
    PlayAnimation(ClipOfMainReward());
    auto dialog = VUIManager::PushDialog<VMainLuckyWheelRewardDialog>("Main_Lucky_Wheel_Reward_Dialog");
    dialog->Init(reward);
    dialog->ClosedEvent += own([this] {
        if (!gone()) EndOfShow();
    });
}

void VBaseWheelDialog::OnClose() {
    prizeWheel->StopPlay();
    ChestRewards::FlyAfter(this, std::exchange(_wonRewards, {}));
    CloseDialog();
}
