// What applies to a player: words that names must not hold, rules for minors, tags.
#pragma once
#include "game/tables/defs/VTableTagCondition.h"
#include "game/tables/defs/VTableUnderAgeShopping.h"
#include "game/tables/queries/Search.h"

struct PlayerQueries {
    static bool _ContainsBadWord(const std::string& text);
    static bool IsNickNameBadWord(const std::string& name);  // looks at each word of it
    static bool IsTodayHoliday(int date);                    // yyyymmdd; a day that the table doesn't know is one
    static Row<VTableUnderAgeShopping::Entry> GetUnderageShoppingConfig(int age);
    static const Rows<VTableTagCondition>& FindCondsForTag(const std::string& tagId);
};
