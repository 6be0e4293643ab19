// The short dialogs around a finished room, and around the last of them.
#include "game/events/Ask.h"
#include "game/home/logic/VRoomNewsLogic.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/dialogs/VBlueprintTransitionDialog.h"
#include "game/room/dialogs/VMainAllClearCelebrateDialog.h"
#include "game/room/dialogs/VMainAllCompleteDialog.h"
#include "game/room/dialogs/VMainAllUnlockingDialog.h"
#include "game/room/dialogs/VRoomEntranceDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/VRecycleTarget.h"

TYPE_NAME(VMainAllUnlockingDialog, "Main_Room_Completed_Dialog");
TYPE_NAME(VBlueprintTransitionDialog, "Scene_change6");
TYPE_NAME(VMainAllCompleteDialog, "Main_All_Complete_Dialog");
TYPE_NAME(VMainAllClearCelebrateDialog, "Main_All_Clear_Celebrate_Dialog");

// ---- the fanfare ----
// The show waits for these clips, so their ends are timed apart from the dialogs, which another may switch off.

Ref<VMainAllUnlockingDialog> VMainAllUnlockingDialog::Push() {
    return VUIManager::PushDialog<VMainAllUnlockingDialog>("Main_Room_Completed_Dialog");
}

void VMainAllUnlockingDialog::PlayStage(const std::string& clip, Callback<> then) {
    auto close = [this, then] {
        if (gone()) return;
        VUIManager::PopDialog(this);
        then();
    };
    RoutineExtensions::DoDelay(own(close), PlayAnimation(clip));
}

// The home can be used again only then: also when another has closed the dialog, and no photo comes.
void VMainAllUnlockingDialog::PlayAnimDone(Callback<> callback) {
    auto showPhoto = [show = Hold(callback)] {
        Send(GameEvents::VGTP_ShowMainRoomPhotoDialog::Create(true, loose([show] { show.End(); }), false));
    };
    PlayStage("Main_all_unlocking_2", loose(showPhoto));
}

// ---- the blueprint ----

void VBlueprintTransitionDialog::Play(const std::string& picture, Callback<> covered, Callback<> uncovered) {
    auto dialog = VUIManager::PushDialog<VBlueprintTransitionDialog>("Scene_change6");
    dialog->bg_0->sprite = picture;
    dialog->PlayClips(covered, uncovered);
}

void VBlueprintTransitionDialog::PlayClips(Callback<> covered, Callback<> uncovered) {
    Callback<> leave = own([this, uncovered] {
        VUIManager::PopDialog(this);
        uncovered();
    });
    auto uncover = [this, covered, leave] {
        covered();
        RoutineExtensions::DoDelay(leave, gone() ? 0 : PlayAnimation("Scene_change6_disappear"));
    };
    RoutineExtensions::DoDelay(own(uncover), PlayAnimation("Scene_change6_appear"));
}

// ---- all rooms ----

static int latestRoomOfLastVersion() { return Preferences.GetInt(VRoomNewsLogic::KEY_PRE_LATEST_ROOM, 1); }

void VMainAllCompleteDialog::ShowForRoomAllFinish() {
    VUIManager::PushDialog<VMainAllCompleteDialog>("Main_All_Complete_Dialog")->InitForRoomAllFinish();
}

bool VMainAllCompleteDialog::CanLeadToRoom(int roomId) {
    auto house = VGameTableTools::FindHouseForRoom(roomId);
    return house && Ask<GameEvents::CheckRoomBundleIsReadyForId>(VGameTableTools::GetLatestRoom()->Id) &&
           Ask<GameEvents::CheckRoomBundleIsReadyForId>(roomId) &&
           VResourceManagerEx::IsLatestReady(VAssetBundleName(Format("house_{0}", house->Id))) &&
           VResourceManagerEx::IsLatestReady(VAssetBundleName("character_common"));
}

Ref<VMainAllCompleteDialog> VMainAllCompleteDialog::ShowForRoomAllFinishAndGo() {
    if (!CanLeadToRoom(latestRoomOfLastVersion())) return nullptr;
    auto dialog = VUIManager::PushDialog<VMainAllCompleteDialog>("Main_All_Complete_Dialog");
    dialog->InitForRoomAllFinishAndGo();
    return dialog;
}

void VMainAllCompleteDialog::InitForRoomAllFinish() {
    goCloseBtn->SetActive(false);
    VLocalizeLabel::SetText(txtTitle, "TID_CODE_ALLCOMPLETE_TITLE");
    VLocalizeLabel::SetText(txtDesc, "TID_CODE_ALLCOMPLETE_DESC");
    VLocalizeLabel::SetText(txtBtn, "TID_UI_CONFIRM");
}

void VMainAllCompleteDialog::InitForRoomAllFinishAndGo() {
    goCloseBtn->SetActive(true);
    VLocalizeLabel::SetText(txtTitle, "TID_CODE_NEW_VERSION_ROOM_UNLOCKED");
    VLocalizeLabel::SetText(txtDesc, "TID_CODE_NEW_VERSION_ROOM_UNLOCKED_DESC");
    VLocalizeLabel::SetText(txtBtn, "TID_CODE_GO");
    _closeCallback = [] {
        int roomId = latestRoomOfLastVersion();
        if (VUserData::Current()->ownedHouses->getUnlockedRoom(roomId)) GoToRoomAndClearHint(roomId, true);
    };
}

void VMainAllCompleteDialog::OnClose() {
    VGameDialogBase::OnClose();
    std::exchange(_closeCallback, nullptr)();
}

// ---- all levels ----

void VMainAllClearCelebrateDialog::Start() {
    SetIgnoreMask(true);
    Delay(3, [this] { OnClose(); });
}

float VMainAllClearCelebrateDialog::OnPop(Callback<> callback) {
    Callback<> landed = [] { Send<GameEvents::AllClearAnimationFinished>(); };
    if (Ref<SceneObject> target = GetFlyTarget()) {
        auto effect =
            VResourceManager::CreateSync<SceneObject>("Main/FX/fx_fly_recycle", VUIManager::Instance()->topUITrans);
        Send(GameEvents::FlyEffectAnim::Create(effect, {0, 0, 1}, target, landed, false, 0.5f, true));
    } else {
        landed();
    }
    return VGameDialogBase::OnPop(std::move(callback));
}

Ref<SceneObject> VMainAllClearCelebrateDialog::GetFlyTarget() {
    Ref<SceneObject> last;
    for (auto& target : VUIManager::Instance()->object->GetBelow<VRecycleTarget>())
        if (target->Running() && target->isTarget) last = target->GetFlyTarget();
    return last;
}
