#include "game/activities/extralevel/VExtraLevelPreviewIcon.h"

#include "game/activities/extralevel/VExtraLevelHelper.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VExtraLevelPreviewIcon, "VExtraLevelPreviewIcon");

using Helper = VExtraLevelHelper;

std::string VExtraLevelPreviewIcon::PreviewRes() {
    auto edition = Helper::ExtraLevelEntry();
    const bool isOver = Helper::IsEventClose() || Helper::IsEventCompleted();
    return edition && !isOver && !GameUtils::IsConfigStringNull(edition->PreviewRes) ? edition->PreviewRes : "";
}

void VExtraLevelPreviewIcon::Start() { object->SetActive(!PreviewRes().empty()); }

void VExtraLevelPreviewIcon::OnClickPreview() {
    if (!VUserData::Current()->ownedHouses->isRoomUnlocked(VPetHelper::GetPetRoomEntry()))
        return GameUtils::Prompt("TID_UI_EXTRA_LEVEL_PET_PREVIEW_UNLOCK");
    if (!PreviewRes().empty()) Helper::PushDialog<VGameDialogBase>(PreviewRes());
}
