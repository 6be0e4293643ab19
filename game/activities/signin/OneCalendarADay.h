// Several calendars have something for him each day. One of them asks for him, the others wait behind their buttons'
// dots.
#pragma once
#include "game/ui/VGameDialogBase.h"

namespace OneCalendarADay {
// Opens the named calendar, unless another one has opened by itself today.
Ref<VGameDialogBase> Ask(const std::string& calendar, const Function<Ref<VGameDialogBase>()>& open);
}  // namespace OneCalendarADay
