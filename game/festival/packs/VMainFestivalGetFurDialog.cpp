#include "game/festival/packs/VMainFestivalGetFurDialog.h"

#include "game/activities/wheels/VMainLuckyWheelDialog.h"
#include "game/festival/FestivalNow.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ShopCells.h"
#include "game/tables/queries/HouseQueries.h"
#include "game/ui/DialogColors.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFestivalGetFurDialog, "Main_Festival_Get_fur_Dialog");

static Row<VTableIapStore::Entry> limitedPackOf(Row<VTableFurnitureGroup::Entry> group) {
    auto festival = HouseQueries::GetFestivalByFestivalId(FestivalNow::CurrentRunningFestival());
    auto house = festival ? VTableManager::GetHouseByID(festival->FestivalHouseId) : nullptr;
    const int index = house ? IndexOf(house->Room, group->RoomId) : -1;
    return index < 0 ? nullptr : VTableManager::GetIapStoreByID(festival->GetFestivalRoomLimtFurIapByIndex(index));
}

static Ref<VFurnitureGroupData> ownGroup(int id) { return VUserData::Current()->ownedHouses->GetFurGroupDataById(id); }

void VMainFestivalGetFurDialog::Init(Group group, int look, Callback<> confirm, Callback<> cancel) {
    _group = group;
    _look = look;
    _confirm = std::move(confirm);
    _cancel = std::move(cancel);
    _pack = ProductOffer(limitedPackOf(group));
    WearColors(*object, FestivalNow::CurrentRunningFestival());
    ShopCells::SetWholeSprite(imgDisplay, VTableManager::GetFurnitureByID(group->GetSelectShowByIndex(look - 1))->Icon);
    txtPrice->text = std::to_string(group->GetShowPriceNumByIndex(look - 1));
    limitedPack->SetActive(bool(_pack));
    if (_pack) txtPackPrice->text = _pack.Price();
    UpdateCountdown();
}

void VMainFestivalGetFurDialog::UpdateCountdown() {
    const int seconds = std::max(0, ToInt(FestivalNow::CurrentRunningFestivalLeftSecs()));
    const int days = seconds / GameUtils::ONE_DAY;
    if (days >= 2)
        VLocalizeLabel::SetText(txtCountdown, "TID_CODE_SALE_TIME_SHOW", days,
                                seconds % GameUtils::ONE_DAY / GameUtils::ONE_HOUR);
    else
        VLocalizeLabel::SetPlainText(txtCountdown, GameUtils::DurationToHMSOrDayUnified(seconds));
}

void VMainFestivalGetFurDialog::OnClose() {
    if (isClosing) return;
    CloseDialog();
    std::exchange(_cancel, nullptr)();
}

void VMainFestivalGetFurDialog::OnCostGem() {
    CloseDialog();
    std::exchange(_confirm, nullptr)();
}

void VMainFestivalGetFurDialog::OnWheel() {
    auto findWheel = [id = _group->Id, look = _look]() -> Ptr<VWheelData> {
        auto group = ownGroup(id);
        return group ? group->GetWheelData(look) : nullptr;
    };
    if (!findWheel()) return;
    content->SetActive(false);
    VUIManager::PushDialog<VMainLuckyWheelDialog>("Main_Lucky_Wheel_Dialog")->Init(findWheel, own([this] {
        if (gone() || isClosing) return;
        auto group = ownGroup(_group->Id);
        if (group && group->hasOwnedSelectShowId(_look)) return OnClose();  // he has left the wheel before it stopped
        content->SetActive(true);
    }));
}
