#include "game/room/panels/LookOffer.h"

#include "game/account/VChannelInfo.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/tables/defs/VTableLuckyWheel.h"

LookOffer::LookOffer(VFurnitureGroupData& data, int look)
    : group(data.entry()),
      index(look - 1),
      furniture(data.getDecoratedFurnitureEntry(look)),
      kind(PriceKindOf(group, index)),
      price(group->GetShowPriceNumByIndex(index)),
      currencyItem(group->GetShowPriceCurByIndex(index)),
      source(group->GetShowPriceDescByIndex(index)),
      owned(data.hasOwnedSelectShowId(look)),
      video(group->GetShowVideoGetByIndex(index) >= 1 && VChannelInfo::HaveAds()),
      wheel(VTableManager::GetLuckyWheelByID(group->GetShowWheelGetByIndex(index))),
      countDownStart(data.GetCountDownTimeForId(look)) {
    if (GameUtils::IsConfigStringNull(source)) source.clear();
}
