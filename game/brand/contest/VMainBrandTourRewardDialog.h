// What the player's place in the contest has brought him. Opening it pays that.
#pragma once
#include "game/brand/contest/ContestPaid.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainBrandTourRewardDialog : public VGameDialogBase {
public:
    static void Open(int rank, int score);  // of his club, from 0; his own points
    void Init(int rank, int score);

protected:
    NODE(SceneObject, win, lose);
    NODE(VSimpleRewardItem, reward);
    NODE(Text, desc, btnLabel);

private:
    ON(VBrandTourEvent::ContestPaid, e) { _paid = e.items; }
    List<VChestRewardItem> _paid;
};
