#include "game/shop/ui/VShopPackBattlePassItem.h"

#include "game/activities/pass/PassDialogs.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shop/ShopCells.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VShopPackBattlePassItem, "VShopPackBattlePassItem");

void VShopPackBattlePassItem::InitUI() {
    Pass pass = VBattlePassHelper::GetBattlePassEntry();
    if (!pass) return;
    ShopCells::Show(energyPlane,
                    VGameTableTools::IsEnergyPlaneSupport() && VBattlePassHelper::IsHaveExtraEnergyPlane(pass));
    ShowName(pass);
    PassDialogs::ShowLook(m_Avatar, avatarFrame);
    m_Number->text = std::to_string(VUserData::Current()->energyData->BattlePassMaxEnergy());
    PassDialogs::ShowFreeMoves(extraRewardObj, moreStepImg);
}

void VShopPackBattlePassItem::ShowName(Pass pass) {
    const bool isStandard = VBattlePassHelper::GetBattlePassType(pass->Id) == VBattlePassType::kecheng;
    const std::string& name = isStandard ? pass->PassName : entry->Title;
    VLocalizeLabel::SetText(m_Title, name);
    VLocalizeLabel::SetText(m_DesText, isStandard ? "TID_CODE_BATTLE_PASS_STORE_DESC" : entry->Description,
                            GameUtils::Localization(name));
    if (!isStandard) ShopCells::SetSprite(icon, entry->IconRes);
}

void VShopPackBattlePassItem::OnBuy() {
    MarkShop();
    PassDialogs::Open("Main_Battle_Pass_Buy_Dialog");
}
