// What the buttons of the home screen do.
#include "game/activities/gifts/VMainGiftCodeDialog.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/room/dialogs/VMainRoomModelDialog.h"
#include "game/room/panels/VDecorationPanelBase.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/shell/maindialog/VRedDotManager.h"
#include "game/shell/popup/VNewFeatureUtils.h"
#include "game/shell/profile/VMainManageDialog.h"
#include "game/shell/settings/VMainSettingDialog.h"
#include "game/shop/VMainShopDialog.h"
#include "game/social/friends/VFriendLogic.h"
#include "game/story/VIntroGroup.h"
#include "game/ui/VUIManager.h"

using namespace GameEvents;

void VMainDialog::OnQuit() {
    if (HasDecorationShowing()) {
        for (auto& panel : uiDecorationParent->GetBelow<VDecorationPanelBase>()) panel->onCancel();
    } else if (_roomModelDialog && _roomModelDialog->object->ActiveItself()) {
        _roomModelDialog->OnExit();
    } else if (_isPetToyMode) {
        if (!_isPetToyAnimationPlaying) OnExitPetToyModeAndReturnFunitures();
    } else {
        Send<CheckRightContainerButton>();
        Send<GameAskForQuit>();
    }
}

void VMainDialog::OnGem() { VMainShopDialog::ShowFromGemCounter(); }

void VMainDialog::OnDailyTask() {
    if (VNewFeatureUtils::IsFeatureUnlocked("daily_quest")) return Send<ShowDailyTaskDialog>();
    auto feature = VTableManager::GetNewFeatureByID("daily_quest");
    GameUtils::Prompt(GameUtils::Localization("TID_UI_FEATURE_NOT_OPEN",
                                              VNewFeatureUtils::GetNewFeatureDesc(feature->Id), feature->UnlockLevel));
}

void VMainDialog::OnPetCoin() { VPetHelper::ShowPetCoinGetDialog(); }

void VMainDialog::OnSetting() {
    Send<ShowSettingDialog>();
    if (VUIManager::GetTop().as<VMainSettingDialog>()) UpdateStoryChangeNameRedPoint(false);
}

static VManageTab tabThatWaits() {
    if (VGameRuntime::GetIntroRunningGroup() == static_cast<int>(VIntroGroup::IntroOpenStoryPhotoAlbum))
        return VManageTab::Album;
    if (VRedDotManager::ShouldNotifyQuest()) return VManageTab::Quest;
    if (VRedDotManager::ShouldNotifyAchievement()) return VManageTab::Achievement;
    if (VRedDotManager::ShouldNotifyAlbumNew() || VRedDotManager::ShouldNotifyAlbumGift()) {
        const auto megabytes = VPlatformUtils::Instance().GetTotalMemory();
        Log::Info("<ManageDialog> Total Memory: {0}", megabytes);
        return megabytes > 2048 ? VManageTab::Album : VManageTab::Invalid;  // its photos take much
    }
    return VRedDotManager::ShouldNotifyInbox() ? VManageTab::Inbox : VManageTab::Invalid;
}

void VMainDialog::OnManage() { VMainManageDialog::Open(tabThatWaits()); }

void VMainDialog::OnPlayerCard() {
    if (Preferences.GetInt(VRedDotManager::KeyNotifyAccount) == 0) {
        Preferences.SetInt(VRedDotManager::KeyNotifyAccount, 1);
        VMenuButtonManager::Instance().SetNotify(VMenuButtonId::PLAYER_CARD, false);
        Send<NotifyUpdateSettingRedDot>();
    }
    Send<ShowPlayerCardDialog>();
}

void VMainDialog::On7Days() { Send(SevenShowDialog::Create(nullptr)); }

void VMainDialog::OnChallenge() {
    Send(EnterChallenge::Create(VChallengeChangePositionReason::INIT, true, [](bool entered) {
        if (!entered) GameUtils::Prompt("TID_CODE_WEEKLY_NOT_DOWNLOAD");
    }));
}

// Only reported: the friends' dialog opens by OnClickFriend.
void VMainDialog::OnFriends() { Send(BiEvents::VGB_OpenFriendsDialog::Create("friends_btn")); }

void VMainDialog::OnClickFriend() {
    Send(FriendEvent::ShowFriendDialog::Create(VFriendLogic::IsShowNotifyRedPoint() ? VFriendTabType::Notify
                                                                                    : VFriendTabType::Friend));
}

void VMainDialog::OnStoryAlbum() {
    Send<ShowStoryAlbum>();
    VUserData::Current()->SetFTEPassed(VIntroGroup::IntroOpenStoryPhotoAlbum);
}

void VMainDialog::OnClickShowRedeem() {
    if (VMainSettingDialog::TryEnterRedeem()) VUIManager::PushDialog<VMainGiftCodeDialog>("Main_Gift_Code_Dialog");
}

void VMainDialog::OnClickRealName() { Send(CertificationShowRealNameDialog::Create(false, "manual")); }
