// The channel's login has failed: the player tries again, or quits.
#pragma once
#include "engine/ui/CanvasGroup.h"
#include "game/runtime/VComponentBase.h"

class VMainChannelAuditLoginFail : public VComponentBase {
public:
    static constexpr int Quit = 0, Retry = 1;
    void Init(Callback<int> callBack);
    void OnButton(int index);

private:
    CLICK(OnQuit) { OnButton(Quit); }
    CLICK(OnRetry) { OnButton(Retry); }
    void Close(Action continuation);

    NODE(CanvasGroup, canvasGroup);
    PROP(std::string, openAnim) = "dialog_open";
    PROP(std::string, closeAnim) = "dialog_close";
    Callback<int> _callBack;
};
