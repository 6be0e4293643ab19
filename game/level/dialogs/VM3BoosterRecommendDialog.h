// Recommends a booster after several losses. Answers with it when the player takes it, else with the empty text.
#pragma once
#include "game/ui/VUIManager.h"

class VM3BoosterRecommendDialog : public VGameDialogBase {
public:
    void Init(const std::string& id, Callback<std::string> answer);
    CLICK(OnClick);
    void OnClose() override;

private:
    NODE(Image, icon);
    std::string boosterId;
    bool useBooster = false;
    Callback<std::string> callBack;
};
