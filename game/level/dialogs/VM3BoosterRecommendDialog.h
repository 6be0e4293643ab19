// Recommends a booster after several losses. NOT THERE YET: its contents.
#pragma once
#include "game/ui/VUIManager.h"

class VM3BoosterRecommendDialog : public VGameDialogBase {
public:
    void Init(const std::string& boosterId, Callback<std::string> callBack) {
        ClosedEvent += loose([=] { callBack(boosterId); });
    }
};
