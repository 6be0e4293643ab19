// The leaderboards. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainRankDialog : public VGameDialogBase {};
