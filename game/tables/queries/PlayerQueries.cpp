#include "game/runtime/GameUtils.h"
#include "game/tables/QueryCaches.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableUnderAgeHoliday.h"

namespace Tables = VTableManager;

bool PlayerQueries::_ContainsBadWord(const std::string& text) {
    auto& words = QueryCaches::kept._samples;
    if (!words) words = Where(Tables::GetBadWords().entries);
    return bool(First(*words, [&](auto word) {
        bool mayMatch = word->Strict != 1 || Characters(text).size() == Characters(word->Value).size();
        return mayMatch && !GameUtils::KMPSearch(text, word->Value).empty();
    }));
}

bool PlayerQueries::IsNickNameBadWord(const std::string& name) {
    return std::ranges::any_of(Split(name, ' '),
                               [](auto& word) { return !Trim(word).empty() && _ContainsBadWord(word); });
}

bool PlayerQueries::IsTodayHoliday(int date) {
    auto day = Tables::GetUnderAgeHolidayByID(date);
    return !day || day->DateType != 0;
}

Row<VTableUnderAgeShopping::Entry> PlayerQueries::GetUnderageShoppingConfig(int age) {
    return First(Tables::GetUnderAgeShopping().entries,
                 [&](auto band) { return band->MinAge <= age && age < band->MaxAge; });
}

const Rows<VTableTagCondition>& PlayerQueries::FindCondsForTag(const std::string& tagId) {
    return Remember(QueryCaches::kept._tagCondsCache, tagId, [&] {
        return Where(Tables::GetTagCondition().entries, [&](auto condition) { return condition->TagId == tagId; });
    });
}
