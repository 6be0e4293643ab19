// Offers the extra packs of one festival to players who have bought its sale package.
#include "game/festival/VFestivalHelper.h"
#include "game/festival/packs/FestivalOffers.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VLogicBase.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/festivalsale/VHalloweenExtraSale.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

using ExtraSaleButton = GameEvents::view::widget::VHalloWeenExtraSalePackButton;
static constexpr const char* KEY_HALLOWEEN_POP = "Halloween_2018_extra_sale_package_pop_date";

static Row<VTableIapStore::Entry> halloweenSaleProduct() {
    auto festival = VGameTableTools::GetFestivalByFestivalId(ExtraSaleButton::FestivalId);
    auto package = festival ? VTableManager::GetSalePackageByID(festival->SalePackageId) : nullptr;
    return package ? VTableManager::GetIapStoreByID(package->IapPckId) : nullptr;
}

class VHalloweenExtraSalePackLogic : public VLogicBase {
    ON(GameEvents::HalloweenExtraSalePackShowDialog) {
        Send(GameEvents::LoadFesivalResAndDo::Create(loose([](bool isLoaded) {
            if (isLoaded)
                ShowDialog();
            else
                GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
        })));
    }
    ON(GameEvents::IAP_PurchaseSuccessFinal, e) {
        auto product = halloweenSaleProduct();
        if (!product || e.id != product->Id || !ExtraSaleButton::IsItsFestival()) return;
        VUserData::Current()->halloWeenExtraSaleValid = true;
        Send<GameEvents::RefreshHalloweenButton>();
    }
    void registerEvents() override {
        OfferFestivalDialog(this, VPopEvent::halloween_currency_pack, [](VPopCondition) -> Ref<VGameDialogBase> {
            if (Preferences.GetInt(KEY_HALLOWEEN_POP) != 0 || !ExtraSaleButton::IsOffered() ||
                !VFestivalHelper::IsResourceLoaded())
                return nullptr;
            Preferences.SetInt(KEY_HALLOWEEN_POP, VTimeUtils::TimeToDateInt(LocalDate::Now()));
            return ShowDialog();
        });
        Repeat(60, [] {  // the button comes hours after the sale package
            if (ExtraSaleButton::IsItsFestival()) Send<GameEvents::RefreshHalloweenButton>();
        });
    }

    static Ref<VGameDialogBase> ShowDialog() {
        Send(BiEvents::VGB_SendPackPop::Create("halloween_currency_2018"));
        auto dialog = VUIManager::PushDialogIfNotExist<VMainHalloweenExtraSalePackageDialog>(
            "Main_Festival_Halloween_Cur_Pck_Dailog");
        if (dialog) dialog->Init();
        return dialog;
    }
};
LOGIC(VHalloweenExtraSalePackLogic, 520);
