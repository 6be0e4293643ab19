// Runs the downloads. NOT THERE YET.
#pragma once
#include "game/runtime/VComponentBase.h"

class VDownloadComponent : public VComponentBase {};
