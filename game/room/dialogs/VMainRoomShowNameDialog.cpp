#include "game/room/dialogs/VMainRoomShowNameDialog.h"

#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainRoomShowNameDialog, "Main_Room_Show_Name_Dialog");

void VMainRoomShowNameDialog::Init() {
    if (Ref<VRoomData> room = VRoomChapterHelper::ShownRoom()) VLocalizeLabel::SetText(RoomTitle, room->entry()->Title);
    auto close = [this] {
        if (!gone()) OnClose();
    };
    RoutineExtensions::DoDelay(own(close), DelayTime);
}
