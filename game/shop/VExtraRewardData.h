// What comes beside the main thing of a purchase or a gift.
#pragma once

struct VExtraRewardData {
    int ItemId = 0, ItemCount = 0;
};
