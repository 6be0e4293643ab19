#include "game/activities/signin/VSevenDaysRewardLogic.h"

#include "game/activities/signin/OneCalendarADay.h"
#include "game/activities/signin/VMonthlySignInLogic.h"
#include "game/activities/signin/VSevenDaysRewardData.h"
#include "game/activities/signin/VSevenDaysRewardDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shell/popup/OfferPopDialog.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/ui/VUIManager.h"

LOGIC(VSevenDaysRewardLogic, 610);

using Logic = VSevenDaysRewardLogic;

static constexpr const char* sevenDays = "seven_days_login";
static bool hasNewReward() { return Logic::IsUnlocked() && VSevenDaysRewardData::Current().HasNewReward(); }

bool Logic::IsUnlocked() { return VNewFeatureUtils::IsFeatureUnlocked(sevenDays); }
bool Logic::IsAllClaimed() { return VSevenDaysRewardData::Current().lastGotDays() >= VSevenDaysRewardData::MAX_DAYS; }
bool Logic::IsButtonVisible() { return VGameRuntime::HasLoggedIn() && IsUnlocked() && !IsAllClaimed(); }

bool Logic::ShouldShowDialog() {
    const bool isInCalendar = VMonthlySignInLogic::IsUnlocked();  // its dialog has a button that opens this one
    return hasNewReward() && !isInCalendar && !VGameRuntime::IsOffline();
}

Ref<VSevenDaysRewardDialog> Logic::ShowDialog() {
    return VUIManager::PushDialogIfNotExist<VSevenDaysRewardDialog>("Main_7days_Dialog");
}

void Logic::registerEvents() {
    DefineProperty<GameEvents::SevenRewardHasNew>([] { return GameEvents::SevenRewardHasNew::Create(hasNewReward()); });
    OfferPopDialog(this, VPopEvent::seven_days, []() -> Ref<VGameDialogBase> {
        if (!ShouldShowDialog()) return nullptr;
        return OneCalendarADay::Ask("seven_days", [] { return Ref<VGameDialogBase>(ShowDialog()); });
    });
}

void Logic::NotifyNewReward() {
    VMenuButtonManager::Instance().SetNotify(VMenuButtonId::SEVEN_DAYS, hasNewReward());
    NotifyProperty<GameEvents::SevenRewardHasNew>();
}

void Logic::NotifyButtonVisible() {
    VMenuButtonManager::Instance().SetVisible(VMenuButtonId::SEVEN_DAYS, IsButtonVisible());
}

// ---- days ----
void Logic::On(GameEvents::LoginFinished&) {
    NotifyNewReward();
    NotifyButtonVisible();
}

// The first reward comes with the feature, not with a new day.
void Logic::TryUnlockFeature() {
    NotifyButtonVisible();
    if (!VGameRuntime::HasLoggedIn() || VSevenDaysRewardData::Current().lastUnlockDays() > 0 || !IsUnlocked()) return;
    VSevenDaysRewardData::Current().UpdateReward();
    NotifyNewReward();
}

void Logic::UnlockNextDay() {
    NotifyButtonVisible();
    if (!IsUnlocked()) return;
    VSevenDaysRewardData::Current().UpdateReward();
    NotifyNewReward();
}

// ---- the dialog ----
void Logic::On(GameEvents::NewFeatureShown& e) {
    if (e.entry->Id == sevenDays && ShouldShowDialog()) ShowDialog();
}

void Logic::On(GameEvents::SevenShowDialog& e) {
    if (VGameRuntime::IsOffline()) return GameUtils::Prompt("TID_CODE_OFFLINE_WARNING_TEXT");
    if (auto dialog = ShowDialog()) dialog->SetCloseCallback(e.closeCallback);
}

// ---- the rewards ----
void Logic::On(GameEvents::SevenRewardReceive& e) {
    const int first = VSevenDaysRewardData::Current().lastGotDays(),
              end = VSevenDaysRewardData::Current().lastUnlockDays();
    if (first >= end) return NotifyNewReward();
    const auto& rows = VTableManager::Get7daysLogin().entries;
    VSevenDaysRewardData::Current().ClaimReward();
    int furnitureItem = 0;
    for (int day = first; day < end && day < rows.Count(); ++day) {
        auto row = rows[day];
        auto from = e.getTransCallback(day);
        Send(GameEvents::UserAddItemWithAnim::Create(row->ItemId, row->ItemNum, "seven_login",
                                                     from ? from->WorldPosition() : Vector3()));
        if (VUserDataUtils::GetSubType(VTableManager::GetItemByID(row->ItemId)) == VItemType::FURNITURE)
            furnitureItem = row->ItemId;
    }
    Send(GameEvents::PlaySound::Create("ui_7days"));
    NotifyNewReward();
    NotifyButtonVisible();
    if (furnitureItem != 0)
        ShowFurniture(furnitureItem);
    else
        Send<GameEvents::SevenRewardClaimed>();
}

void Logic::ShowFurniture(int itemId) {
    auto claimed = [] { Send<GameEvents::SevenRewardClaimed>(); };
    if (auto guide = VUIManager::PushDialog<VMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog"))
        guide->Init(itemId, {}, loose(claimed));
    else
        claimed();
}
