#include "game/room/VRoomMarks.h"

#include "engine/core/VectorMath.h"
#include "engine/host/Input.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/room/VFurnitureGroupView.h"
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

bool VRoomMarks::CanBuySomething() const {
    return std::ranges::any_of(_room->GetFurnitureList(), [](auto& group) {
        return group && group->GetData() && group->GetData()->iconVisible() && group->CheckMoneyEnoughFurnitureGroup();
    });
}

void VRoomMarks::Frame() {
    constexpr float seconds = 0.6f;  // of fading
    if (!_room) return;
    if (IsBusy()) _lastBusy = Clock::realTime;
    bool isCalm = Clock::realTime - _lastBusy > secondsUntilCalm;
    if (isCalm && _marks->alpha >= 1 && CanBuySomething()) {
        _lastBusy = Clock::realTime;
        isCalm = false;
    }
    _marks->alpha = isCalm ? MoveTowards(_marks->alpha, faint, Clock::realDelta / seconds) : 1;
}
