// Builds erase messages.
#pragma once
#include "game/match3/engine/VEraseMsg.h"

namespace VMatch3::VPatternHelper {
constexpr uint32_t IdBeginNum = 10000;
inline uint32_t G_id = IdBeginNum;  // the last message group handed out
inline uint32_t GetUniqueId() { return ++G_id; }
inline uint32_t GetCurrentId() { return G_id; }

MsgPtr HoldElementMsg(VCoordinate co, uint32_t segCount);
MsgPtr DoubleTapPattern(VCoordinate co);
}  // namespace VMatch3::VPatternHelper
