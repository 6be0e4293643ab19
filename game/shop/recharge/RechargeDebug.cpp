#include "game/debug/DebugCommands.h"
#include "game/playerdata/VUserData.h"
#include "game/shop/recharge/VTotalRechargeData.h"

static const DebugCommands rechargeCommands(273, [](VCommonDebugDialog& dialog) {
    dialog.AddButton("[充赠]清空领取", [] { VUserData::Current()->TotalRechargeData->ClearGear(); }, ItemGroup::None);
});
