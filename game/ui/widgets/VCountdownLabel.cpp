#include "game/ui/widgets/VCountdownLabel.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RepeatAlsoHidden.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VCountdownLabel, "VCountdownLabel");

void VCountdownLabel::Init(Function<int()> counter, Callback<> endCallback, float tick) {
    _loopedCallback.Stop();
    _counter = std::move(counter);
    _stopper = std::move(endCallback);
    _loopedCallback = RepeatAlsoHidden(this, tick, [this] { return UpdateCountdown(); });
    UpdateCountdown();  // even at 0 it goes on: the counter may know its time by the first tick
}

bool VCountdownLabel::UpdateCountdown() {
    int left = _counter();
    VLocalizeLabel::SetText(CountdownLabel, GameUtils::DurationToHMSOrDayUnified(left));
    if (left < 1) _stopper();
    return left < 1;
}
