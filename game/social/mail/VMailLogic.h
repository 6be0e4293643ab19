// The player's mail. NOT THERE YET: he gets none.
#pragma once
#include "game/runtime/VLogicBase.h"

struct VMailData {};

class VMailLogic : public VLogicBase {
public:
    int GetMailCount() const { return 0; }
    List<VMailData> Mails() const { return {}; }
};
