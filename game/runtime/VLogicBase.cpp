#include "game/runtime/VLogicBase.h"

static List<std::pair<int, std::string>>& places() {  // they are added before main
    static List<std::pair<int, std::string>> all;
    return all;
}

LogicPlace::LogicPlace(const char* type, int place) { places().push_back({place, type}); }

List<std::string> LogicPlace::All() {
    List<std::pair<int, std::string>> sorted = places();
    std::ranges::sort(sorted);
    List<std::string> types;
    for (auto& [place, type] : sorted) types.push_back(type);
    return types;
}
