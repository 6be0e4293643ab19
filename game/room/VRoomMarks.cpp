#include "game/room/VRoomMarks.h"

#include "engine/core/VectorMath.h"
#include "engine/host/Input.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VRoomMarks, "VRoomMarks");

void VRoomMarks::Watch(const Ref<VRoomView>& room) {
    auto marks = room->IconParentTransform()->GetOrAdd<VRoomMarks>();
    marks->_room = room;
    marks->_marks = marks->object->GetOrAdd<CanvasGroup>();
}

bool VRoomMarks::IsBusy() const {
    return !Input::touches.empty() || _room->IsDecorationMode() || VGameRuntime::IsIntroRunning();
}

void VRoomMarks::Frame() {
    constexpr float seconds = 0.6f;  // of fading
    if (!_room) return;
    if (IsBusy()) _lastBusy = Clock::realTime;
    const bool isCalm = Clock::realTime - _lastBusy > secondsUntilCalm;
    _marks->alpha = isCalm ? MoveTowards(_marks->alpha, faint, Clock::realDelta / seconds) : 1;
}
