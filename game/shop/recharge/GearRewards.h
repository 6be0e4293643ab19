// A gear's chest as its card and its award show it: furniture has the large picture, unlimited energy or boosters a
// line of text, and all else a cell.
#pragma once
#include "game/shop/VRewardData.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

struct GearRewards {
    explicit GearRewards(const List<VRewardData>& rewards);
    void Show(const Ref<VSimpleRewardItem>& cellPattern, const Ref<Text>& minutes) const;
    // Furniture that a gear sells has an id that begins with its room's. The demo's gears sell none.
    int RoomOfFurniture() const { return furnitureId / 10000; }

    int furnitureId = 0;
    int unlimitedSeconds = 0;  // 0 beside furniture, where the time is a cell
    List<VRewardData> cells;
};

// One reward, in the words of this event. No template has it yet.
class VMainTotalRechargeRewardItem : public VComponentBase {
public:
    void Init(int itemId, int count);

private:
    NODE(Text, txtCount);
    NODE(Image, imgIcon);
};
