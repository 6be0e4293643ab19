/*
 * Announces an opened room and decides which buttons it offers and how it can be left. Initialize,
 * called directly or through InitForFTE, and InitForPet set the kind, the room id and the buttons,
 * on which the later clicks depend. Entering goes through GoToRoom, which checks the download
 * again, plays the first half of the animation and names the second half for Disappear to handle.
 */
#include "game/room/dialogs/VMainNewRoomDialog.h"

#include "game/activities/pet/VMainPetRoomUnlockDialog.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/events/Ask.h"
#include "game/festival/FestivalHouse.h"
#include "game/festival/FestivalRoomFace.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/room/list/VMainRoomListRoomIcon.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/story/VStoryTriggerType.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainNewRoomDialog, "Main_New_Room_Dialog");

// Where the room id stands depends on the trigger. A festival story names its festival, whose
// first room is looked up and raised to at least FIRST_ROOM_ID; three triggers keep the id in
// TriggerPara and one in Trigger2para. Other triggers give the first room.
static int roomOfStory(Row<VTableStory::Entry> story) {
    constexpr int firstRoom = VOwnedHousesData::FIRST_ROOM_ID;
    switch (static_cast<VStoryTriggerType>(story->Trigger)) {
        case VStoryTriggerType::Festival:
            return std::max(firstRoom, FestivalHouse::GetFestivalFirstRoomId(story->TriggerPara));
        case VStoryTriggerType::NewRoomUnlocked:
        case VStoryTriggerType::FestivalDecorationDoneNotLast:
        case VStoryTriggerType::FestivalSecondRoomLocked: return GameUtils::TryToConvertStringToInt(story->TriggerPara);
        case VStoryTriggerType::AllDecorationPlayed: return GameUtils::TryToConvertStringToInt(story->Trigger2para);
        default: return firstRoom;
    }
}

void VMainNewRoomDialog::InitForFTE(const std::string& storyId) {
    Log::Info("Debug log for MainNewRoom: 010, storyId = {0}", storyId);
    Initialize(roomOfStory(VTableManager::GetStoryByID(storyId)));
}

void VMainNewRoomDialog::Initialize(int roomId) {
    m_roomId = roomId;
    Send(GameEvents::VGH_UnlockANewRoom::Create(roomId));
    auto room = VTableManager::GetRoomByID(roomId);
    const bool isFestival = room->Type == "festival";
    _kind = isFestival ? Kind::Festival : room->Type == "event" ? Kind::Event : Kind::Usual;
    FestivalRoomFace::PlayUnlockAnimation(roomId, goFestivalDecoRoot);

    constexpr int secondRoom = 2;
    const bool isTaught = roomId == secondRoom || roomId == VChallengeHelper::EVENT_ROOM_ID;
    // An ordinary room gets the common buttons. Room 2 and the event room get buttonForRoom2Go
    // with a close button, and a festival gets it without one.
    const bool showMain = !isTaught && !isFestival;
    commonButtonsGo->SetActive(showMain);
    closeButton->SetActive(!showMain && !isFestival);
    buttonForRoom2Go->SetActive(!showMain);
    // This also sets _mayEnter, which stays false for room 2, the event room and festivals even
    // when their files are ready.
    ShowMainButton(showMain && Ask<GameEvents::CheckRoomBundleIsReadyForId>(roomId));

    ShowRoom(room, FestivalRoomFace::PictureOf(room));
}

void VMainNewRoomDialog::InitForPet(int roomId) {
    _kind = Kind::Pet;
    m_roomId = roomId;
    commonButtonsGo->SetActive(true);
    for (auto& hidden : {closeButton, buttonForRoom2Go, backToRoomButton, sprKey}) hidden->SetActive(false);
    auto room = VTableManager::GetRoomByID(roomId);
    ShowRoom(room, VMainRoomListRoomIcon::GetRoomIcon(*VUserData::Current()->ownedHouses, room));
    ShowMainButton(true);
    // Has to follow ShowRoom, which writes the room's own description into the same label.
    VLocalizeLabel::SetText(desc, "TID_UI_GET_PET_DESC");
    VLocalizeLabel::SetText(txtGoToRoomButton, "TID_UI_ENERGY_MEMBERSHIP_JOIN");  // it only says "Join"
}

void VMainNewRoomDialog::ShowRoom(Row<VTableRoom::Entry> room, std::string picture) {
    icon->sprite = std::move(picture);
    VLocalizeLabel::SetText(title, room->Title);
    VLocalizeLabel::SetText(desc, room->Desc);
    background->sprite = backgroundDisappear->sprite = VResourceManager::CreateSync<Sprite>(room->BackgroundUnlock);
    PlaySound("ui_new_room");
}

void VMainNewRoomDialog::ShowMainButton(bool enters) {
    _mayEnter = enters;
    enterRoomObj->SetActive(enters);
    goRoomListObj->SetActive(!enters);
}

bool VMainNewRoomDialog::OffersPetRoom() const { return _kind == Kind::Pet && VPetHelper::ResourcesAllDownloaded(); }

void VMainNewRoomDialog::onGoRoomList() {
    // A festival is named here because Initialize leaves _mayEnter false for it.
    if (_mayEnter || _kind == Kind::Festival) return GoToRoom();
    // The id is copied, so that the callback does not need this dialog once it has been popped.
    VUIManager::PopDialog(this,
                          loose([room = m_roomId] { Send(GameEvents::VGH_EnterMainRoomChapterDialog::Create(room)); }));
}

void VMainNewRoomDialog::GoToRoom() {
    if (_isEntering) return;
    if (!Ask<GameEvents::CheckRoomBundleIsReadyForId>(m_roomId)) {
        if (OffersPetRoom()) {
            GameUtils::Prompt("TID_CODE_PET_ROOM_DOWNLOADING");
            VUIManager::PushDialog<VMainPetRoomUnlockDialog>("Main_Pet_Room_Unlock_Dialog");
        }
        // The base method is called on purpose: for a festival this class's OnClose leads back to
        // GoToRoom, and the two would call each other without end.
        return VGameDialogBase::OnClose();
    }
    // Set before the animation starts, so that clicks during it neither enter twice nor go back.
    _isEntering = true;
    PlayAnimation("Main_New_Room_into1", [this] {
        // The name must change before the stack is cleared, because Disappear compares it to
        // choose the variant with a pause.
        closeAnimName = Anim_Main_New_Room_into2;
        GoToRoomAndClearHint(m_roomId, false);  // which clears the stack
    });
}

void VMainNewRoomDialog::onGoBackToRoom() {
    if (_isEntering) return;
    VUIManager::PopDialog(this);
    if (OffersPetRoom()) VUIManager::PushDialog<VMainPetRoomUnlockDialog>("Main_Pet_Room_Unlock_Dialog");
}

void VMainNewRoomDialog::OnClose() {
    if (_kind == Kind::Festival) return GoToRoom();
    VGameDialogBase::OnClose();
}

float VMainNewRoomDialog::Disappear(Callback<> callback, bool needDestroy) {
    if (closeAnimName == Anim_Main_New_Room_into2) return DisappearAfterPause(std::move(callback), needDestroy);
    return VGameDialogBase::Disappear(std::move(callback), needDestroy);
}
