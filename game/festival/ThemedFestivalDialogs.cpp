// The main screens of single festivals. Each is the common one with something of its own; a festival's row names its
// template, and that the class.
#include "engine/ui/ScrollRect.h"
#include "game/activities/EventNow.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/festival/VMainFestivalDetailDialog.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/festival/packs/VFestivalIapPackageHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/festivalsale/VSalePackageHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

// ---- longer than the screen ----
class VMainFestivalDetailDialogEx : public VMainFestivalDetailDialog {
    void Frame() override {
        const float height = Scroller->NormalizedPosition(1);
        FadeTop->object->SetActive(height < 0.95f);
        FadeBottom->object->SetActive(height > 0.05f);
    }
    NODE(ScrollRect, Scroller);
    NODE(Image, FadeTop, FadeBottom);
};
TYPE_NAME(VMainFestivalDetailDialogEx, "VMainFestivalDetailDialogEx");

class VMainFestivalPeachblossom19Dialog : public VMainFestivalDetailDialogEx {};
TYPE_NAME(VMainFestivalPeachblossom19Dialog, "VMainFestivalPeachblossom19Dialog");
class VMainFestivalSummerNight19Dialog : public VMainFestivalDetailDialog {};
TYPE_NAME(VMainFestivalSummerNight19Dialog, "VMainFestivalSummerNight19Dialog");

// ---- with other packs ----
// Their button for packs leads to the festival's sale and closes the screen, even when no sale opens.
template <class Detail> class FestivalSaleDialog : public Detail {
    using Festival = Detail::Festival;
    bool HasPackToSell(Festival) const override { return !VSalePackageHelper::IsSalePackageSoldOut(); }
    void OnClickSalePackage() override {
        if (VSalePackageHelper::IsSalePackageSoldOut()) return GameUtils::Prompt("TID_CODE_FESTIVAL_PACK_IS_BUY");
        Send(GameEvents::SalePackShowDialog::Create(false));
        Detail::CloseDialog();
    }
};
class VMainFestivalChristmasDialog : public FestivalSaleDialog<VMainFestivalDetailDialogEx> {};
TYPE_NAME(VMainFestivalChristmasDialog, "VMainFestivalChristmasDialog");
class VMainFestivalHalloweenDialog : public FestivalSaleDialog<VMainFestivalDetailDialog> {};
TYPE_NAME(VMainFestivalHalloweenDialog, "VMainFestivalHalloweenDialog");
class VMainFestivalValentine19Dialog : public FestivalSaleDialog<VMainFestivalDetailDialog> {};
TYPE_NAME(VMainFestivalValentine19Dialog, "VMainFestivalValentine19Dialog");

class VMainFestivalThanksgivingDialog : public VMainFestivalDetailDialog {
    bool HasPackToSell(Festival) const override { return VFestivalIapPackageHelper::IsIapGroupPackageOffered(); }
    void OnClickSalePackage() override {
        if (!HasPackToSell(nullptr)) return GameUtils::Prompt("TID_CODE_FESTIVAL_PACK_IS_BUY");
        Send<GameEvents::ShowFestivalIapPackage>();
        CloseDialog();
    }
};
TYPE_NAME(VMainFestivalThanksgivingDialog, "VMainFestivalThanksgivingDialog");

class VMainFestivalQixi19Dialog : public VMainFestivalDetailDialog {
    void OnClickSalePackage() override {
        if (VFestivalCurrencyHelper::IsFestivalCurrencyPackageSoldOut())
            return GameUtils::Prompt("TID_IAP_QIXI_PACK_IS_BUY");
        Send(GameEvents::ShowFestivalCurrencyPackage::Create());
        CloseDialog();
    }
};
TYPE_NAME(VMainFestivalQixi19Dialog, "VMainFestivalQixi19Dialog");

// ---- with the timed events of its days ----
class VFestivalEventItem : public VComponentBase {
public:
    void SetItemData(int activityId, const char* beginsIn);
    bool IsOver() const { return end->ActiveItself(); }

private:
    NODE(SceneObject, unstart, start, end);
    NODE(Text, name, time);
};
TYPE_NAME(VFestivalEventItem, "VFestivalEventItem");

static void showTime(const Ref<Text>& label, int seconds, const char* almost, const char* text) {
    if (seconds < 60)
        VLocalizeLabel::SetText(label, almost);
    else
        VLocalizeLabel::SetText(label, text, GameUtils::DurationToHMSOrDayUnified(seconds));
}

// Rows with the same tag take turns.
static Row<VTableEvent::Entry> presentRowOf(int activityId) {
    auto event = VTableManager::GetEventByID(activityId);
    auto present = event ? EventNow::Of(VActivityHelper::TagOf(event)).row : nullptr;
    return present ? present : event;
}

void VFestivalEventItem::SetItemData(int activityId, const char* beginsIn) {
    auto event = presentRowOf(activityId);
    if (event) activityId = event->Id;
    const VActivityState state = VActivityHelper::GetActivityStateForId(activityId);
    object->SetActive(event && state != VActivityState::NotExist);
    if (!object->ActiveItself()) return;
    const bool runs = IsRunningState(state);
    const bool isOver = state == VActivityState::Expired;
    start->SetActive(runs);
    end->SetActive(isOver);
    unstart->SetActive(!runs && !isOver);
    VLocalizeLabel::SetText(name, event->Title);
    if (isOver)
        VLocalizeLabel::SetText(time, "TID_CODE_EVENT_EXPIRED");
    else if (runs)
        showTime(time, VActivityHelper::GetActivityIdEndCountdown(activityId), "TID_CODE_TO_BE_ENDING",
                 "TID_CODE_EVENT_IN_PROGRESS");
    else
        showTime(time, VActivityHelper::GetActivityIdStartCountdown(activityId), "TID_CODE_TO_BE_STARTING", beginsIn);
}

class VFestivalEventsDialog : public VMainFestivalDetailDialogEx {
protected:
    void UpdateCountdown() override {
        VMainFestivalDetailDialogEx::UpdateCountdown();
        const bool hidesStreaks = areStreaksHidden();
        for (int i = 0; i < items.Count(); ++i) {
            const bool isHidden = i >= eventIds.Count() || (i >= firstStreak && hidesStreaks);
            items[i]->object->SetActive(!isHidden);
            if (isHidden) continue;
            items[i]->SetItemData(eventIds[i], _beginsIn);
            if (_hidesPast && items[i]->IsOver()) items[i]->object->SetActive(false);
        }
    }
    const char* _beginsIn = "TID_CODE_EVENT_NOTICE";
    bool _hidesPast = false;

private:
    // Whether streaks run, but not for this player: he still has the one of newcomers, or none at all.
    bool areStreaksHidden() const {
        const VUserConstantWinData& streak = *VUserData::Current()->constantWinData;
        if (streak.IsOpen()) return streak.winType() == VConstantWinType::NEWBIE;
        return std::ranges::any_of(eventIds.begin() + std::min(firstStreak, eventIds.Count()), eventIds.end(),
                                   [](int id) { return VActivityHelper::IsActivityRunning(presentRowOf(id)->Id); });
    }
    PROP(List<int>, eventIds);
    PROP(int, firstStreak) = 0;  // from here on they are streaks
    NODES(VFestivalEventItem, items);
};

class VMainFestivalHalloween19Dialog : public VFestivalEventsDialog {
public:
    VMainFestivalHalloween19Dialog() { _beginsIn = "TID_CODE_EVENT_NOTICE_1"; }
};
TYPE_NAME(VMainFestivalHalloween19Dialog, "VMainFestivalHalloween19Dialog");
class VMainFestivalMidAutumn19Dialog : public VFestivalEventsDialog {};
TYPE_NAME(VMainFestivalMidAutumn19Dialog, "VMainFestivalMidAutumn19Dialog");
class VMainFestivalDoubleEleven19Dialog : public VFestivalEventsDialog {
public:
    VMainFestivalDoubleEleven19Dialog() { _hidesPast = true; }
};
TYPE_NAME(VMainFestivalDoubleEleven19Dialog, "VMainFestivalDoubleEleven19Dialog");
class VMainFestivalDoubleNinth19Dialog : public VFestivalEventsDialog {};
TYPE_NAME(VMainFestivalDoubleNinth19Dialog, "VMainFestivalDoubleNinth19Dialog");
