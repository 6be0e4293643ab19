// What a row of the table membership gives.
#pragma once
#include "game/shop/VRewardData.h"
#include "game/tables/defs/VTableMembership.h"

namespace MembershipRewards {
List<VRewardData> Daily(Row<VTableMembership::Entry> membership);
List<VRewardData> Once(Row<VTableMembership::Entry> membership);
}  // namespace MembershipRewards
