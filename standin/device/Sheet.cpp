#include "standin/device/Sheet.h"

#include "engine/host/Input.h"
#include "game/ui/ProtectScreen.h"

namespace standin {
void Sheet::Wake() { _alone = KeepTouchesOff("sheet"); }

void Sheet::Frame() {
    if (Input::back) Answer(false);
}

void Sheet::Answer(bool isYes) {
    Destroy(object);
    _alone.End();
    std::exchange(_answered, nullptr)(isYes);
}
}  // namespace standin
