#include "game/activities/pass/VBattlePassItemChild.h"

#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/shop/ShopCells.h"
#include "game/story/tutorials/VIntroHighlight.h"
#include "game/story/tutorials/VIntroTargetButton.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VBattlePassItemChild, "VBattlePassItemChild");

using Helper = VBattlePassHelper;

void VBattlePassItemChild::Init(int currentRewardLevel, int rewardLevel, bool isFree) {
    _rewardLevel = rewardLevel;
    _isFree = isFree;
    _chestId = Helper::ChestOf(Helper::GetBattlePassLevelEntry(Helper::GetBattlePassEntry()->Id, rewardLevel), isFree);
    _chestRewardItemList = VChestUtils::AllThatMayCome(VTableManager::GetChestByID(_chestId));
    ShowState(currentRewardLevel);
    BindTutorial();
    ShowReward();
}

bool VBattlePassItemChild::IsPaidFor() const { return _isFree || Helper::EventData()->isBoughtCredit; }

bool VBattlePassItemChild::IsSingle(VItemType kind) const {
    return _chestRewardItemList.Count() == 1 && VUserDataUtils::GetSubType(_chestRewardItemList[0].ItemEntry) == kind;
}

void VBattlePassItemChild::ShowState(int currentRewardLevel) {
    const bool isClaimed = Helper::EventData()->IsRewardClaimed(_rewardLevel, _isFree);
    ShowClaimed(isClaimed);
    locked->SetActive(!IsPaidFor());
    btnClaim->SetActive(currentRewardLevel >= _rewardLevel && !isClaimed && IsPaidFor());
    const bool isBig = Helper::IsBigRewardLevel(_rewardLevel);
    ShopCells::Show(lizi, isBig);
    ShopCells::Show(specialBg, isBig);
}

void VBattlePassItemChild::ShowClaimed(bool isClaimed) {
    check->SetActive(isClaimed);
    object->Get<Button>()->interactable = !isClaimed;
}

void VBattlePassItemChild::BindTutorial() {
    if (!VGameRuntime::IsIntroRunning() || !_isFree || !btnClaim->ActiveItself() ||
        !Helper::IsFirstCanClaimReward(_rewardLevel))
        return;
    const List<std::string> steps{"intro_battlepass_basic_help_3_1"};
    btnClaim->GetOrAdd<VIntroTargetButton>()->bindIntroSteps = steps;
    object->GetOrAdd<VIntroTargetButton>()->bindIntroSteps = steps;
    object->GetOrAdd<VIntroHighlight>()->bindIntroSteps = steps;
}

// ---- what it is ----

void VBattlePassItemChild::ShowReward() {
    HideAll();
    avatarFrame->object->SetActive(false);
    ShopCells::Show(chestRewardIcon, false);
    if (_chestRewardItemList.Count() == 1) return ShowSingle(_chestRewardItemList[0]);
    if (_chestRewardItemList.empty() || !chestRewardIcon) return;
    chestRewardIcon->object->SetActive(true);
    VGameTableTools::ShowChestIcon(check->ActiveItself(), _chestId, chestRewardIcon, false);
}

void VBattlePassItemChild::ShowFrame(const std::string& path) {
    avatarFrame->object->SetActive(true);
    ShopCells::SetSprite(avatarFrame, path);
}

// ---- taps ----

std::string VBattlePassItemChild::GetBattlePassTip1() {
    auto pass = Helper::GetBattlePassEntry();
    return pass ? PassTheme::Of(Helper::GetBattlePassType(pass->Id)).tipText : "";
}

std::string VBattlePassItemChild::PassTip() {
    return GameUtils::Localization(GetBattlePassTip1(),
                                   GameUtils::Localization(Helper::GetBattlePassEntry()->PassName));
}

void VBattlePassItemChild::AskForBubble(const std::string& description, bool showDetail, int chestId) const {
    Send(GameEvents::ShowBattlePassBubble::Create(object, showDetail, description, chestId, _chestId));
}

void VBattlePassItemChild::OnBg() {
    const bool isReached = Helper::GetLevelByScore(Helper::EventData()->score) >= _rewardLevel;
    if (isReached && IsPaidFor()) return OnClaim();
    const bool isSeveral = _chestRewardItemList.Count() > 1;
    AskForBubble(IsPaidFor() ? GameUtils::Localization("TID_CODE_BATTLE_PASS_TIPS_2") : PassTip(),
                 !IsPaidFor() && !isSeveral, isSeveral ? _chestId : 0);
}

void VBattlePassItemChild::OnClaim() {
    if (!IsPaidFor()) return AskForBubble(PassTip(), true, 0);
    auto claimed = [this](bool success, int chestId) {
        if (!gone()) OnClaimed(success, chestId);
    };
    Send(GameEvents::ClaimBattlePassReward::Create(_rewardLevel, _isFree, !IsLook(), own(claimed)));
}

void VBattlePassItemChild::OnClaimed(bool success, int chestId) {
    if (!success) return;
    btnClaim->SetActive(false);
    ShowClaimed(true);
    if (_chestRewardItemList.Count() > 1 && chestRewardIcon)
        VGameTableTools::ShowChestIcon(true, _chestId, chestRewardIcon, false);
    if (IsLook()) ShowNewLook();
    // Portraits are left out, but not frames.
    if (!IsSingle(VItemType::HEAD_SCULPTURE)) Send(GameEvents::RecordClaimedChest::Create(chestId));
}

void VBattlePassItemChild::ShowNewLook() const {
    const char* name =
        IsSingle(VItemType::HEAD_SCULPTURE) ? "Main_Change_New_Avatar_Dialog" : "Main_Change_New_Frame_Dialog";
    VUIManager::PushDialog<VMainChangeNewAvatarDialog>(name)->Init({_chestRewardItemList[0].ItemEntry});
}

void VBattlePassItemChild::ShowClaimBtn() { PlayObjectAnimation(btnClaim, "Main_Battle_Pass_button_open"); }
