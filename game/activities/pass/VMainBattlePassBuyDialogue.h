// Sells the paid track of the battle pass, and from then on tells that it is the player's.
#pragma once
#include "game/activities/pass/PassDialogs.h"
#include "game/tables/defs/VTableBattlePass.h"

class VMainBattlePassBuyDialogue : public VGameDialogBase {
public:
    // Whether he has ever seen this dialog: a tutorial leads him here until then.
    static constexpr const char* BattlePassBuyHelpDialogOpenedKey = "BattlePassBuyHelpDialogOpened";

    void Init();
    CLICK(OnBuy);
    CLICK(OnHelp) { PassDialogs::Open("Main_Battle_Pass_Buy_Help_Dialog"); }

protected:
    using Pass = Row<VTableBattlePass::Entry>;
    virtual void InitExtraUi(Pass /*battlePassEntry*/) {}

private:
    ON(GameEvents::BattlePassBuy) { ShowBought(true); }
    ON(GameEvents::BattlePassEnd) { OnClose(); }
    void Start() override;
    void ShowBought(bool isBought);

    NODE(Text, m_BuyButtonText, m_Title, m_TitleTips, m_DesText, m_Tips2Text);
    NODE(SceneObject, m_BuyButtonObj, m_PassOnObj);
    OPTIONAL_NODE(Image, avatar, avatarFrame);
    OPTIONAL_NODE(SceneObject, energyPlane, energyPlaneTip);
    ProductOffer _pass;
};

// Sells the paid track too, and lists all that it gives.
class VMainNewBattlePassBuyDialog : public VMainBattlePassBuyDialogue {
public:
    CLICK(OnClickExtraHelp) { PassDialogs::Open("Main_Battle_Pass_More_Step_Help_Dialog"); }

private:
    void InitExtraUi(Pass battlePassEntry) override;

    NODE(Text, gemNumText, boosterNumText, unlimitedBoosterNumText, baseCoinNumText, petCoinNumText);
    NODE(SceneObject, coinDecorObj, petCoinDecorObj, extraRewardObj);
    NODE(Image, moreStepImg);
};
