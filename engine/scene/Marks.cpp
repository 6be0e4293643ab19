#include "engine/scene/Marks.h"

#include <algorithm>
#include <utility>

#include "engine/core/Log.h"
#include "engine/core/Number.h"

namespace engine {
Making::Making(Marks& m) : into_(m), outer_(std::exchange(making, m.known ? nullptr : this)) {}
Making::~Making() { making = outer_; }

void Making::field(const char* names, const void* first, const Kind& kind) {  // "title, lines[3], price"
    const char* at = static_cast<const char*>(first);
    std::string_view rest = names;
    for (bool isFirst = true; !rest.empty(); isFirst = false) {
        size_t comma = std::min(rest.find(','), rest.size());
        std::string name(rest.substr(0, comma));
        rest.remove_prefix(std::min(comma + 1, rest.size()));
        name.erase(0, name.find_first_not_of(' '));
        size_t bracket = name.find('[');
        if (bracket == name.npos) {
            seen_.push_back({name, at, &kind, nullptr, nullptr});
            at += kind.size;
            continue;
        }
        // For `lines[3]` as the first name the address given is that of lines[3]: one past the end.
        auto n = static_cast<size_t>(ParseInt(name.substr(bracket + 1, name.find(']') - bracket - 1)));
        if (isFirst) at -= n * kind.size;
        for (size_t i = 0; i < n; ++i, at += kind.size)
            seen_.push_back({name.substr(0, bracket) + "[" + std::to_string(i) + "]", at, &kind, nullptr, nullptr});
    }
}
void Making::call(const char* name, const void* self, void (*run)(void*, const std::string&), bool isClick) {
    seen_.push_back({name, static_cast<const char*>(self), nullptr, run, nullptr, isClick});
}
void Making::hook(const void* self, void (*run)(Component&, void*)) {
    seen_.push_back({"", static_cast<const char*>(self), nullptr, nullptr, run});
}

void Making::done(const void* object, size_t size) {
    if (into_.known) return;
    auto* base = static_cast<const char*>(object);
    auto inGroup = [&](const Seen& s) {  // the marks of a group's members belong to the group's own type
        return std::any_of(seen_.begin(), seen_.end(), [&](const Seen& g) {
            bool group = &g != &s && g.kind && g.kind->what == Kind::Group && !g.kind->many && s.kind != g.kind;
            return group && s.address >= g.address && s.address < g.address + g.kind->size;
        });
    };
    for (const Seen& s : seen_) {
        if (s.address < base || s.address >= base + size || inGroup(s)) continue;
        auto offset = static_cast<uint32_t>(s.address - base);
        if (s.call) {
            into_.calls.push_back({s.name, offset, s.call, s.isClick});
        } else if (s.hook) {
            into_.hooks.push_back({offset, s.hook});
        } else {
            for (auto& f : into_.fields)
                if (f.name == s.name)
                    Log::Error("{0} is declared twice: {1}", s.name,
                               s.kind->what == Kind::Value ? "a derived class sets it in its constructor"
                                                           : "a struct with marks needs GROUP");
            into_.fields.push_back({s.name, offset, s.kind});
        }
    }
    into_.known = true;
}

const MarkedCall* Marks::call(std::string_view name) const {
    for (size_t i = calls.size(); i-- > 0;)  // a derived class's first
        if (calls[i].name == name) return &calls[i];
    return nullptr;
}
}  // namespace engine
