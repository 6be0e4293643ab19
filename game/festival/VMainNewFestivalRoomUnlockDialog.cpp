// Presents a festival's room that has just opened, and leads there.
#include "game/festival/FestivalRoomFace.h"
#include "game/festival/GoToFestivalRoom.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/text/VLocalizeLabel.h"

class VMainNewFestivalRoomUnlockDialog : public VGameDialogBase {
public:
    void Initialize(int roomId);
    void InitForFTE(const std::string& storyId) override {  // the story of that room
        Initialize(ParseInt(VTableManager::GetStoryByID(storyId)->TriggerPara));
    }
    CLICK(OnGoto);

private:
    NODE(Image, iconImg);
    NODE(Text, textTitle);
    NODE(SceneObject, goFestivalDecoRoot);
    int _roomId = 0;
};
TYPE_NAME(VMainNewFestivalRoomUnlockDialog, "VMainNewFestivalRoomUnlockDialog");

void VMainNewFestivalRoomUnlockDialog::Initialize(int roomId) {
    _roomId = roomId;
    Send(GameEvents::VGH_UnlockANewRoom::Create(roomId));
    auto room = VTableManager::GetRoomByID(roomId);
    iconImg->sprite = FestivalRoomFace::PictureOf(room);
    VLocalizeLabel::SetText(textTitle, room->Title);
    FestivalRoomFace::PlayUnlockAnimation(roomId, goFestivalDecoRoot);
}

void VMainNewFestivalRoomUnlockDialog::OnGoto() {
    ClosedEvent += loose([roomId = _roomId] { GoToFestivalRoom(roomId, true); });
    OnClose();
}
