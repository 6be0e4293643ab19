#include "game/festival/packs/VMainFestivalIapPackageDialog.h"

#include "game/festival/FestivalNow.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ProductFace.h"

TYPE_NAME(VMainFestivalIapPackageDialog, "Main_Festival_Iap_Group_Pck_Dailog");
TYPE_NAME(VMainFestivalIapSinglePackageDialog, "Main_Festival_Iap_Group_Pck_2_Dailog");

void VMainFestivalIapPackageBase::Init() {
    auto festival = ProductFace::RunningFestival();
    if (!festival) return Log::Error("can't find the current festival:" + FestivalNow::CurrentRunningFestival());
    const auto packs = items();
    for (int i = 0; i < packs.Count(); ++i)
        packs[i]->Init(VTableManager::GetIapStoreByID(festival->GetIapGroupIdByIndex(i)), "");
    RefreshLeftTime();
    Repeat(1, [this] { RefreshLeftTime(); });
}

void VMainFestivalIapPackageBase::RefreshLeftTime() {
    const int seconds = std::max(0, ToInt(FestivalNow::CurrentRunningFestivalLeftSecs()));
    txtLeftTime->text = GameUtils::DurationToHMSOrDayUnified(seconds);
}
