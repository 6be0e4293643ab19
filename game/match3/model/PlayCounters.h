// What the flow of a board hands out. Each board has its own, so that a bot can play beside a level.
#pragma once
#include <cstdint>

namespace VMatch3 {
struct PlayCounters {
    static constexpr uint32_t IdBeginNum = 10000;
    uint32_t GetUniqueId() { return ++G_id; }
    uint32_t GetCurrentId() const { return G_id; }

    uint32_t G_id = IdBeginNum;           // the last message group handed out
    uint32_t G_nextRocketTargetTick = 0;  // the earliest landing of the next rocket
};
}  // namespace VMatch3
