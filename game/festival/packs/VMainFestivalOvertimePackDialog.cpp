#include "game/festival/packs/VMainFestivalOvertimePackDialog.h"

#include "game/festival/FestivalCurrencyName.h"
#include "game/festival/VFestivalHelper.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/queries/ShopQueries.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalOvertimePackDialog, "VMainFestivalOvertimePackDialog");
TYPE_NAME(VMainFestivalOvertimePackSuccessDialog, "VMainFestivalOvertimePackSuccessDialog");

using Festival = Row<VTableFestival::Entry>;

void VMainFestivalOvertimePackDialog::Init(Festival festival, const std::string& popSlot) {
    if (festival) _pack = ProductOffer(VTableManager::GetIapStoreByID(festival->OvertimeIapId));
    if (!_pack) return OnClose();
    _slot = popSlot;
    Send(BiEvents::VGB_PackagePop::Create(_pack->Id, popSlot));
    showTexts(festival);
    RefreshCountdown();
    Repeat(1, [this] { RefreshCountdown(); });
}

void VMainFestivalOvertimePackDialog::showTexts(Festival festival) {
    const int factor = festival->OvertimeCurrencyMultiple;
    const std::string currency = FestivalCurrencyName(festival->PlatformId);
    VLocalizeLabel::SetText(txtTitle1, "TID_CODE_FESTIVAL_OVERTIME_TITLE1");
    VLocalizeLabel::SetText(txtDesc1, "TID_CODE_FESTIVAL_OVERTIME_DESC1", festival->OvertimeDays);
    VLocalizeLabel::SetText(txtTitle2, "TID_CODE_FESTIVAL_OVERTIME_TITLE2", factor, currency);
    VLocalizeLabel::SetText(txtDesc2, "TID_CODE_FESTIVAL_OVERTIME_DESC2", factor, currency);
    VLocalizeLabel::SetText(txtLongDesc, "TID_CODE_FESTIVAL_OVERTIME_DESC", GameUtils::Localization(festival->Title));
    txtCurrencyMul->text = GameUtils::FormatX(factor);
    txtPrice->text = _pack.Price();
}

void VMainFestivalOvertimePackDialog::RefreshCountdown() {
    const int seconds = VFestivalHelper::FestivalOverTimePackCountdown();
    if (seconds < 0) return OnClose();
    txtCountdown->text = GameUtils::DurationToHMSOrDayHourIfDayLessThan(seconds, 2, "TID_CODE_WEEKLY_CH_TIME_SHOW",
                                                                        "TID_CODE_TIME_MORE_THAN_ONE_DAY");
}

void VMainFestivalOvertimePackDialog::OnBuy() {
    if (ShopQueries::IsSoldOut(_pack)) return Log::Error("[IapPackage is sold out]{0}", _pack->Id);
    Send(GameEvents::IAP_BuyProduct::Create(_pack, _slot));
}

// ---- bought ----
void VMainFestivalOvertimePackSuccessDialog::Init(Row<VTableIapStore::Entry>, Callback<> callback) {
    ClosedEvent += std::move(callback);
    Festival festival = VTableManager::GetFestivalByID(VFestivalHelper::LatestFestivalId());
    if (!festival) {
        Log::Error("Can not find corresponding festival config for this iap id");
        return OnClose();
    }
    ClosedEvent += loose([] { Send<GameEvents::FestivalOTPackPurchasedDlgClosed>(); });
    txtMul->text = GameUtils::FormatX(festival->OvertimeCurrencyMultiple);
    VLocalizeLabel::SetText(txtSuccessDesc, "TID_CODE_FESTIVAL_OVERTIME_SUCCESS_DESC",
                            GameUtils::Localization(festival->Title));
}
