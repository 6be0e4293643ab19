// The button that leads back to the app which sent the player here. It shows only when there is one.
#pragma once
#include "game/platform/PlatformTypes.h"
#include "game/runtime/VComponentBase.h"

class VBacksSchemeIcon : public VComponentBase {
public:
    static constexpr const char* TID_BACK_COMMON = "TID_UI_BACK_TO_ANYWHERE";
    static std::string GetBackText();  // an id; empty when there is no way back
    void UpdateUi();
    CLICK(OnClickBack);

private:
    void Start() override;
    void OnGameServiceCallBack(VPayResult code, const std::string& data);
    NODE(Text, descText);
};
