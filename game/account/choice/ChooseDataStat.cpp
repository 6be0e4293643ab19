#include "game/account/choice/ChooseDataStat.h"

#include "game/playerdata/VUserData.h"

namespace GameEvents {
ChooseDataStat::Save::Save(const VUserData& save)
    : userId(save.GetUserId()),
      gems(static_cast<int>(save.GetGems())),
      coins(static_cast<int>(save.GetCoins())),
      level(save.GetLevel()) {}

Event<BiEvents::VGB_ChooseData> ChooseDataStat::CreateBIEvent() const {
    return BiEvents::VGB_ChooseData::Create(dataServer.userId, dataServer.gems, dataServer.coins, dataServer.level,
                                            dataLocal.userId, dataLocal.gems, dataLocal.coins, dataLocal.level,
                                            chooseResult, chooseSlot);
}
}  // namespace GameEvents
