// A partner's campaign. Its button opens their page.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainCityActivityDialog : public VGameDialogBase {
public:
    void Init(std::string url);
    CLICK(OpenURL);

private:
    std::string _url;
    bool _isOpened = false;
};
