#include "game/match3/engine/VPatternHelper.h"

namespace VMatch3::VPatternHelper {
MsgPtr HoldElementMsg(VCoordinate co, uint32_t segCount) {
    auto m = MsgPtr::Make();
    m->msg = MSG_EMPTY, m->elements = {co}, m->segCount = segCount;
    return m;
}
MsgPtr DoubleTapPattern(VCoordinate co) {
    auto m = MsgPtr::Make();
    m->msg = MSG_DOUBLE_TAP, m->elements = {co}, m->center = co;
    m->group_id = m->origin_group_id = GetUniqueId();
    return m;
}
}  // namespace VMatch3::VPatternHelper
