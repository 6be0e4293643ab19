// A gear's chest, as its card and its award show it: furniture is the picture, a time a line, the rest are cells.
#pragma once
#include "game/shop/VRewardData.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

struct GearRewards {
    explicit GearRewards(const List<VRewardData>& rewards);
    void Show(const Ref<VSimpleRewardItem>& cellPattern, const Ref<Text>& minutes) const;
    int RoomOfFurniture() const { return furnitureId / 10000; }

    int furnitureId = 0;
    int unlimitedSeconds = 0;  // beside furniture it is a cell instead
    List<VRewardData> cells;
};

// One reward, in the words of this event.
class VMainTotalRechargeRewardItem : public VComponentBase {
public:
    void Init(int itemId, int count);

private:
    NODE(Text, txtCount);
    NODE(Image, imgIcon);
};
