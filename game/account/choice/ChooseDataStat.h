// What analytics is told about a choice between two saves.
#pragma once

class VUserData;

namespace GameEvents {
struct ChooseDataStat {
    struct Save {  // as it was when the player was asked
        Save() = default;
        Save(const VUserData& save);
        std::string userId;
        int gems = 0, coins = 0, level = 0;
    };
    Save dataServer, dataLocal;
    std::string chooseSlot, chooseResult{};

    Event<BiEvents::VGB_ChooseData> CreateBIEvent() const;
};
}  // namespace GameEvents
