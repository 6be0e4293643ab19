// One row of a ranking, as it is shown. NOT THERE YET: all but its score.
#pragma once

class UIRankItemData {
public:
    int64_t score = 0;
};
