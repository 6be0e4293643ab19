/*
 * Reads an enumeration's members from the text of its own declaration and then translates between
 * names and values. The constructor evaluates the initializers in order, since later ones may use
 * earlier members; name and parse search the finished list from its start.
 */
#include "engine/core/NamedEnum.h"

#include <algorithm>
#include <utility>

#include "engine/core/Number.h"
#include "engine/core/Text.h"

namespace engine {
EnumNames::EnumNames(const char* members) {
    // A value is a number in decimal or hex, an earlier member, or such terms joined by | or <<.
    auto term = [&](std::string_view t) -> int64_t {
        t = Trim(t);
        for (auto& m : members_)
            if (m.name == t) return m.value;
        // Base 0 reads 0x10 as 16 and 010 as 8, as C++ does. A term that is neither a member nor a
        // number throws.
        return std::stoll(std::string(t), nullptr, 0);
    };
    auto value = [&](std::string_view t) {
        int64_t all = 0;
        for (size_t at = 0; at <= t.size();) {
            size_t end = std::min(t.find('|', at), t.size());
            std::string_view one = t.substr(at, end - at);
            size_t shift = one.find("<<");
            // Shifts are worked out before the terms are joined: "1 << 3 | 1" gives 8 | 1 = 9.
            all |= shift == one.npos ? term(one) : term(one.substr(0, shift)) << term(one.substr(shift + 2));
            at = end + 1;
        }
        return all;
    };
    std::string_view all = members;
    // The step counts on from the last value, given or not: "A, B = 5, C" gives 0, 5, 6. A comma
    // at the end adds no member.
    for (int64_t next = 0; !Trim(all).empty(); ++next) {
        size_t comma = std::min(all.find(','), all.size());
        std::string_view one = all.substr(0, comma), name = one.substr(0, one.find('='));
        if (name.size() < one.size()) next = value(one.substr(name.size() + 1));
        members_.push_back({std::string(Trim(name)), next});
        all.remove_prefix(std::min(comma + 1, all.size()));
    }
    // Waits until all values are read, because initializers refer to NULL_ by its identifier.
    for (auto& m : members_)
        if (m.name == "NULL_") m.name = "NULL";
}

const std::string* EnumNames::name(int64_t value) const {
    // Of members that share a value, the first declared gives the name.
    for (auto& m : members_)
        if (m.value == value) return &m.name;
    return nullptr;
}

bool EnumNames::parse(std::string_view text, bool anyCase, int64_t& out) const {
    text = Trim(text);
    auto same = [&](const std::string& name) {
        return name.size() == text.size() && (name == text || (anyCase && Lower(name) == Lower(text)));
    };
    for (auto& m : members_)
        if (same(m.name)) {
            out = m.value;
            return true;
        }
    // Names go first. A number passes even if no member has it, as combined flags need, but must
    // fit an int: 3000000000 is refused.
    return TryParse(text, out) && std::in_range<int>(out);  // members are ints too
}
}  // namespace engine
