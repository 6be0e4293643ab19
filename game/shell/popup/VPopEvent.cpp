#include "game/shell/popup/VPopEvent.h"

#include "engine/core/List.h"

VPopEvent PopEventNamed(const std::string& name) {
    if (auto listed = ParseEnum<VPopEvent>(name, AnyCase)) return *listed;
    constexpr int first = 1000;
    static List<std::string> others;
    if (!others.Contains(name)) others.push_back(name);
    return VPopEvent{first + others.IndexOf(name)};
}
