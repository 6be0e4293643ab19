// All that a player has, so that what he was told can be compared with what he got.
#pragma once
#include <map>

class Belongings {
public:
    using Counts = std::map<int, int64_t>;  // by the ids of item.txt
    static constexpr int GEM = 2;
    static constexpr int MOVES = 0;  // no item: the moves that are left in a level

    Belongings();                                      // as they are now
    Counts Change() const;                             // what has come and gone since this was made
    static void UseUpWhatIsSold();                     // but for one heart, with which he can still play a level
    static std::string NameOf(int item);               // for a test's complaint
    static std::string Told(int item, int64_t count);  // the count as cards write it
    static bool IsFilledUp(int item);                  // cards tell no number of what is only filled up

private:
    Counts _counts;
};
