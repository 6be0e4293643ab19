// The main screens of single festivals. Each is the common one with something of its own; a festival's row names its
// template, and that the class.
#include "engine/ui/ScrollRect.h"
#include "game/activities/VActivityHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/festival/VMainFestivalDetailDialog.h"
#include "game/festival/packs/VFestivalCurrencyHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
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
class VMainFestivalChristmasDialog : public VMainFestivalDetailDialogEx {
    void OnClickSalePackage() override {
        Send(GameEvents::SalePackShowDialog::Create(false));
        CloseDialog();
    }
};
TYPE_NAME(VMainFestivalChristmasDialog, "VMainFestivalChristmasDialog");

class VMainFestivalHalloweenDialog : public VMainFestivalDetailDialog {
    void OnClickSalePackage() override {
        Send(GameEvents::SalePackShowDialog::Create(false));
        CloseDialog();
    }
};
TYPE_NAME(VMainFestivalHalloweenDialog, "VMainFestivalHalloweenDialog");
class VMainFestivalValentine19Dialog : public VMainFestivalHalloweenDialog {};
TYPE_NAME(VMainFestivalValentine19Dialog, "VMainFestivalValentine19Dialog");

class VMainFestivalThanksgivingDialog : public VMainFestivalDetailDialog {
    void OnClickSalePackage() override {
        Send<GameEvents::ShowFestivalIapPackage>();
        CloseDialog();
    }
};
TYPE_NAME(VMainFestivalThanksgivingDialog, "VMainFestivalThanksgivingDialog");

class VMainFestivalQixi19Dialog : public VMainFestivalDetailDialog {
    void OnClickSalePackage() override {
        if (VFestivalCurrencyHelper::IsFestivalCurrencyPackageSoldOut())
            return GameUtils::Prompt("TID_IAP_QIXI_PACK_IS_BUY");
        Send(GameEvents::ShowFestivalCurrencyPackage::Create(-1));
        CloseDialog();
    }
};
TYPE_NAME(VMainFestivalQixi19Dialog, "VMainFestivalQixi19Dialog");

// ---- with the timed events of its days ----
class VFestivalEventItem : public VComponentBase {
public:
    void SetItemData(int activityId);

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

void VFestivalEventItem::SetItemData(int activityId) {
    auto event = VTableManager::GetEventByID(activityId);
    auto state = VActivityHelper::StateDict.Find(activityId);
    object->SetActive(event && state);
    if (!object->ActiveItself()) return;
    const bool runs = *state == VActivityState::Running || *state == VActivityState::LocalRunning;
    const bool isOver = *state == VActivityState::Expired;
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
        showTime(time, VActivityHelper::GetActivityIdStartCountdown(activityId), "TID_CODE_TO_BE_STARTING",
                 "TID_CODE_EVENT_NOTICE");
}

class VFestivalEventsDialog : public VMainFestivalDetailDialog {
protected:
    void UpdateCountdown() override {
        VMainFestivalDetailDialog::UpdateCountdown();
        const bool hidesStreaks = areStreaksHidden();
        for (int i = 0; i < items.Count(); ++i) {
            const bool isHidden = i >= eventIds.Count() || (i >= firstStreak && hidesStreaks);
            items[i]->object->SetActive(!isHidden);
            if (!isHidden) items[i]->SetItemData(eventIds[i]);
        }
    }

private:
    // They run, but not for him: he still has the streak of newcomers, or none at all.
    bool areStreaksHidden() const {
        const VUserConstantWinData& streak = *VUserData::Current()->constantWinData;
        if (streak.IsOpen()) return streak.winType() == VConstantWinType::NEWBIE;
        return std::ranges::any_of(eventIds.begin() + std::min(firstStreak, eventIds.Count()), eventIds.end(),
                                   &VActivityHelper::CheckActivityIdRunning);
    }
    PROP(List<int>, eventIds);
    PROP(int, firstStreak) = 0;  // from here on they are streaks
    NODES(VFestivalEventItem, items);
};

class VMainFestivalHalloween19Dialog : public VFestivalEventsDialog {};
TYPE_NAME(VMainFestivalHalloween19Dialog, "VMainFestivalHalloween19Dialog");
class VMainFestivalMidAutumn19Dialog : public VFestivalEventsDialog {};
TYPE_NAME(VMainFestivalMidAutumn19Dialog, "VMainFestivalMidAutumn19Dialog");
class VMainFestivalDoubleEleven19Dialog : public VFestivalEventsDialog {};
TYPE_NAME(VMainFestivalDoubleEleven19Dialog, "VMainFestivalDoubleEleven19Dialog");
class VMainFestivalDoubleNinth19Dialog : public VFestivalEventsDialog {};
TYPE_NAME(VMainFestivalDoubleNinth19Dialog, "VMainFestivalDoubleNinth19Dialog");
