// The main screen of a festival that gives something on top of bought gems.
#include "game/festival/VFestivalHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/VMainShopDialog.h"
#include "game/ui/text/VLocalizeLabel.h"

class VMainFestivalLaunchSaleDialog : public VGameDialogBase {
public:
    CLICK(OnClickShop);

private:
    ON(GameEvents::FestivalEnd, e) {
        if (festivalEntry && e.festivalId == festivalEntry->PlatformId) OnClose();
    }
    void Start() override;
    void UpdateCountdown();
    void UpdateUi();

    NODE(Text, TextCountdown);
    OPTIONAL_NODE(Image, icon);
    OPTIONAL_NODE(Text, txtNum);
    Row<VTableFestival::Entry> festivalEntry;
};
TYPE_NAME(VMainFestivalLaunchSaleDialog, "VMainFestivalLaunchSaleDialog");

void VMainFestivalLaunchSaleDialog::Start() {
    VFestivalHelper::RecordDetailDialogOpen();
    festivalEntry = HouseQueries::GetFestivalByFestivalId(VFestivalHelper::CurrentRunningFestival());
    if (!festivalEntry) return OnClose();
    UpdateCountdown();
    Repeat(1, [this] { UpdateCountdown(); });
    UpdateUi();
}

void VMainFestivalLaunchSaleDialog::UpdateCountdown() {
    const int seconds = ToInt(VFestivalHelper::CurrentRunningFestivalLeftSecs());
    VLocalizeLabel::SetText(TextCountdown, "TID_CODE_WEEKLY_CH_LEFT_TIME_DESC",
                            GameUtils::DurationToHMSOrDayUnified(seconds));
}

void VMainFestivalLaunchSaleDialog::UpdateUi() {
    constexpr int UNLIMITED_ENERGY_ITEM = 5;  // its number is seconds
    auto item = VTableManager::GetItemByID(festivalEntry->IapGemGiveawayId);
    if (!item) return Log::Error("Table Item cant find:{0}", festivalEntry->IapGemGiveawayId);
    if (icon) icon->sprite = item->Icon;
    const int count = festivalEntry->IapGemGiveawayNum;
    if (txtNum && item->Id == UNLIMITED_ENERGY_ITEM)
        VLocalizeLabel::SetText(txtNum, "TID_CODE_HOUR", count / GameUtils::ONE_HOUR);
    else if (txtNum)
        txtNum->text = GameUtils::FormatX(count);
}

void VMainFestivalLaunchSaleDialog::OnClickShop() {
    VMainShopDialog::Show();
    OnClose();
}
