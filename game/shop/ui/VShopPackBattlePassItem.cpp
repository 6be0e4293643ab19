#include "game/shop/ui/VShopPackBattlePassItem.h"

#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VShopPackBattlePassItem, "VShopPackBattlePassItem");

void VShopPackBattlePassItem::InitUI() {
    Pass pass = VBattlePassHelper::GetBattlePassEntry();
    if (!pass) return;
    ShopCells::Show(energyPlane,
                    VGameTableTools::IsEnergyPlaneSupport() && VBattlePassHelper::IsHaveExtraEnergyPlane(pass));
    ShowName(pass);
    ShowAvatar();
    m_Number->text = std::to_string(VUserData::Current()->energyData->BattlePassMaxEnergy());
    ShowExtraReward(pass);
}

void VShopPackBattlePassItem::ShowName(Pass pass) {
    const bool isStandard = VBattlePassHelper::GetBattlePassType(pass->Id) == VBattlePassType::kecheng;
    const std::string& name = isStandard ? pass->PassName : entry->Title;
    VLocalizeLabel::SetText(m_Title, name);
    VLocalizeLabel::SetText(m_DesText, isStandard ? "TID_CODE_BATTLE_PASS_STORE_DESC" : entry->Description,
                            GameUtils::Localization(name));
    if (!isStandard) ShopCells::SetSprite(icon, entry->IconRes);
}

void VShopPackBattlePassItem::ShowAvatar() {
    if (std::string avatar = VBattlePassHelper::GetAvatarIcon(); !avatar.empty()) {
        GameUtils::DeleteAvatarTemplate(m_Avatar->object);
        m_Avatar->SetEnabled(true);
        GameUtils::ShowAvatar(avatar, m_Avatar);
    }
    ShopCells::SetSprite(avatarFrame, VBattlePassHelper::GetAvatarFrameIcon());
}

void VShopPackBattlePassItem::ShowExtraReward(Pass pass) {
    auto extra = VBattlePassHelper::GetExtraChestRewardItem(pass->Id);
    const bool isMoreSteps = VBattlePassHelper::IsFreeSteps(extra);
    ShopCells::Show(extraRewardObj, isMoreSteps);
    if (isMoreSteps) ShopCells::SetSprite(moreStepImg, extra->ItemEntry->Icon);
}

void VShopPackBattlePassItem::OnBuy() {
    MarkShop();
    VUIManager::PushDialog<VGameDialogBase>("Main_Battle_Pass_Buy_Dialog",
                                            {.bundleName = VBattlePassHelper::GetCurBattlePassBundleName()});
}
