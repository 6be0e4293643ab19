// The card that leads to the paid track of the battle pass.
#pragma once
#include "game/shop/ui/VShopItemBase.h"
#include "game/tables/defs/VTableBattlePass.h"

class VShopPackBattlePassItem : public VShopPackItemBase {
public:
    void OnBuy() override;

private:
    using Pass = Row<VTableBattlePass::Entry>;
    void InitUI() override;
    void ShowName(Pass pass);

    NODE(Text, m_DesText, m_Title, m_Number);
    NODE(Image, m_Avatar);
    OPTIONAL_NODE(Image, icon, avatarFrame, moreStepImg);
    OPTIONAL_NODE(SceneObject, energyPlane, extraRewardObj);
};
