// A friend. NOT THERE YET: all but what a visit needs.
#pragma once
#include <string>

class VSocialFriendInfo {
public:
    std::string Uid;
    int LikeNum = 0;
};
