#include "engine/core/Dict.h"

#include <functional>
#include <string_view>

namespace engine {
size_t hashText(std::string_view text) { return std::hash<std::string_view>()(text); }

void HashIndex::restart(size_t entries) {
    size_t size = 32;
    while (size < entries * 4) size *= 2;
    slots_.assign(size, 0);
    known_ = 0;
}

void HashIndex::add(size_t hash) {
    size_t at = hash & (slots_.size() - 1);
    while (slots_[at]) at = (at + 1) & (slots_.size() - 1);
    slots_[at] = static_cast<uint32_t>(++known_);
}
}  // namespace engine
