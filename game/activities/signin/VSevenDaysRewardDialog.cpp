#include "game/activities/signin/VSevenDaysRewardDialog.h"

#include "game/activities/signin/VSevenDaysRewardData.h"
#include "game/playerdata/VUserData.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/WithoutColours.h"

TYPE_NAME(VSevenDaysItem, "VSevenDaysItem");
TYPE_NAME(VSevenDaysRewardDialog, "Main_7days_Dialog");

// ---- a day ----
void VSevenDaysItem::Init(Row<VTable7daysLogin::Entry> row) {
    _entry = row;
    VLocalizeLabel::SetText(title, "TID_CODE_7DAYS_DAY", row->Id);
    icon->sprite = row->RewardIconRes;
    num->text = "x" + std::to_string(row->ItemNum);
    UpdateRewardState();
}

void VSevenDaysItem::UpdateRewardState() {
    if (VSevenDaysRewardData::Current().lastGotDays() >= _entry->Id) return SetForGotState();
    const bool isDue = VSevenDaysRewardData::Current().lastUnlockDays() >= _entry->Id;
    normal->SetActive(!isDue);
    special->SetActive(isDue);
    ShowWhetherGot(false);
}

void VSevenDaysItem::SetForGotState() {
    normal->SetActive(true);
    special->SetActive(false);
    ShowWhetherGot(true);
}

void VSevenDaysItem::ShowWhetherGot(bool isGot) {
    got->SetActive(isGot);
    title->object->SetActive(!isGot);
    ShowWithoutColours(icon, isGot);
}

// ---- the dialog ----
void VSevenDaysRewardDialog::On(GameEvents::ShowNewDay&) {
    if (!_isClaiming) ShowDays();
}

void VSevenDaysRewardDialog::ShowDays() {
    const auto& rows = VTableManager::Get7daysLogin().entries;
    for (int i = 0; i < std::min(rows.Count(), items.Count()); ++i) items[i]->Init(rows[i]);
    VLocalizeLabel::SetText(buttonText,
                            VSevenDaysRewardData::Current().HasNewReward() ? "TID_CODE_RECEIVE" : "TID_CODE_CONFIRM");
}

void VSevenDaysRewardDialog::OnComfirm() {
    Send(GameEvents::CheckUserOffline::Create(own([this](bool isOnline) {
        if (gone() || _isClaiming) return;
        if (!isOnline) return CloseDialog();
        if (VSevenDaysRewardData::Current().HasNewReward())
            Claim();
        else
            Finish();
    })));
}

void VSevenDaysRewardDialog::Claim() {
    constexpr double between = 0.3;
    const int first = VSevenDaysRewardData::Current().lastGotDays(),
              end = std::min(VSevenDaysRewardData::Current().lastUnlockDays(), items.Count());
    _isClaiming = true;
    for (int day = first; day < end; ++day)
        Delay((day - first) * between, [view = items[day]] { view->SetForGotState(); });
    const double claimEnds = std::max(end - first, 1) * between;
    Listen<GameEvents::SevenRewardClaimed>([this, claimEnds](auto&) { Delay(claimEnds, [this] { Finish(); }); });
    Send(GameEvents::SevenRewardReceive::Create(
        [views = items](int day) { return views.Has(day) ? views[day]->object : Ref<SceneObject>(); }));
}

void VSevenDaysRewardDialog::Finish() {
    std::exchange(_closeCallback, nullptr)();
    CloseDialog();
}

void VSevenDaysRewardDialog::OnClose() {
    if (!_isClaiming) VGameDialogBase::OnClose();
}
