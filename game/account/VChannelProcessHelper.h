// What the channel asks for beside the game's own login.
#pragma once
#include "game/runtime/Singleton.h"

class VChannelBaseProcess;

class VChannelProcessHelper : public SingletonNew<VChannelProcessHelper> {
public:
    void Init() override;
    void UnInit() override;
    Ptr<VChannelBaseProcess> ActiveProcess() const { return _activeProcess.get(); }
    static void OnUserDataStableFromServer(bool success);

    // ---- some channels certify the player themselves ----
    static bool IsUseChannelRealName();
    static bool IsRealName();
    static bool IsAdult();

    // ---- the ways to log in that may be offered ----
    static bool IsHideMobileLogin();
    static bool IsShowLoginBtn();

private:
    static Own<VChannelBaseProcess> CreateChannelProcess();
    Own<VChannelBaseProcess> _activeProcess;
};
