// All that a player has, so that what he was told can be compared with what he got.
#pragma once
#include <map>

class Belongings {
public:
    using Counts = std::map<int, int64_t>;    // by item
    static constexpr int GEM = 2, MOVES = 0;  // for those left in a level there is no item

    Belongings();                                      // as they are now
    Counts Change() const;                             // since then
    static void SpendAllButGems();                     // and a heart: then each shop has something for him
    static std::string NameOf(int item);               // for a test's complaint
    static std::string Told(int item, int64_t count);  // as cards write it
    static bool IsFilledUp(int item);                  // so that cards tell no number

private:
    Counts _counts;
};
