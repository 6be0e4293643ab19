// Shows a list of rewards that the player has been given.
#pragma once
#include "game/shop/VRewardData.h"
#include "game/ui/VGameDialogBase.h"

class VCommonPurchaseSuccessDialog : public VGameDialogBase {
public:
    using VRewardData = ::VRewardData;
    void Init(const List<VRewardData>& rewards, const std::string& title, Callback<> confirmed);
    void OnClose() override;

private:
    OPTIONAL_NODE(Text, txtTitle);
    NODE(SceneObject, currencyItem, boosterItem, furItem, dowloadObj);
    NODE(Button, btnConfirm);
    Callback<> _confirmed;
};
