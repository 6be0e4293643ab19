// What others ask about achievements. NOT THERE YET.
#pragma once

class VAchievementHelper {
public:
    static bool IsResourceLoadedAndLatest() { return true; }
};
