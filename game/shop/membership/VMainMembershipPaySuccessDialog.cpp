#include "game/shop/membership/VMainMembershipPaySuccessDialog.h"

#include "game/playerdata/VUserData.h"
#include "game/shop/ShopCells.h"
#include "game/shop/membership/MembershipRewards.h"
#include "game/shop/membership/VMemberShipLogic.h"
#include "game/shop/membership/VUserMemberShipData.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainMembershipPaySuccessDialog, "Main_Membership_Pay_Success_Dialog");

void VMainMembershipPaySuccessDialog::Start() {
    _hasFirstReward = !VUserData::Current()->memberShipData->isFirstRewardCollected();
    firstRoot->SetActive(_hasFirstReward);
    welcom->SetActive(!_hasFirstReward);
    if (_hasFirstReward) LayOutRewards();
    VLocalizeLabel::SetText(firstDesc, "TID_UI_MEMBERSHIP_FIRST_SUCCESS_WELCOM");
    VLocalizeLabel::SetText(welcomDesc, "TID_UI_MEMBERSHIP_SUCCESS_WELCOM");
    VLocalizeLabel::SetText(btnDesc, _hasFirstReward ? "TID_CODE_RECEIVE" : "TID_CODE_CONFIRM");
    reward->object->SetActive(false);
}

void VMainMembershipPaySuccessDialog::LayOutRewards() {
    auto terms = VMemberShipLogic::Terms();
    if (!terms) return;
    for (const VRewardData& given : MembershipRewards::Once(terms)) {
        auto cell = _rewards.emplace_back(ShopCells::Add(reward->object)->Get<VSimpleRewardItem>());
        cell->Init(given.Item->Id, given.Count, true);
    }
    if (!_rewards.empty()) _rewards.back()->SetPlus(false);
}

void VMainMembershipPaySuccessDialog::OnClose() {
    if (isClosing) return;
    List<Vector3> positions;
    for (const auto& cell : _rewards) positions.push_back(cell->object->WorldPosition());
    VGameDialogBase::OnClose();
    Send(GameEvents::CheckShowNotificationDialog::Create(RequestNotificationType::MembershipPaySuccess, {}));
    if (_hasFirstReward) Send(GameEvents::MemberCollectFirstReward::Create(positions));
}
