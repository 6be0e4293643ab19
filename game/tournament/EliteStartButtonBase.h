// The home's play button leads to the next elite level while their tournament runs.
#pragma once
#include "game/runtime/VComponentBase.h"

class EliteStartButtonBase : public VComponentBase {
public:
    bool RefreshState();  // whether it covers the play button, which then starts nothing
    bool OnClick();       // whether it took the tap
    PROP(bool, AllowPlay) = true;

protected:
    // It covers the play button now. haveNewVersion: there are levels that this version of the game lacks.
    virtual void OnRefresh(bool /*haveNewVersion*/) {}
};
