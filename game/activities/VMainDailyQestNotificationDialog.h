// Tells for a moment that a daily quest is done. NOT THERE YET.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainDailyQestNotificationDialog : public VGameDialogBase {};
