#include "game/festival/FestivalRoomFace.h"

#include "game/festival/VFestivalHelper.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"

std::string FestivalRoomFace::PictureOf(Row<VTableRoom::Entry> room) {
    const std::string picture = VResourceManagerEx::LoadImageOrRaw(room->Icon[0]);
    return picture.empty() ? VResourceManagerEx::LoadImageOrRaw("Icon/room/" + room->IconUnlock) : picture;
}

void FestivalRoomFace::PlayUnlockAnimation(int roomId, const Ref<SceneObject>& root) {
    const std::string id = VFestivalHelper::GetFestivalIdForRoomId(roomId);
    if (id.empty() || id != VFestivalHelper::CurrentRunningFestival() || !VFestivalHelper::IsResourceLoaded()) return;
    const std::string animation = HouseQueries::GetFestivalByFestivalId(id)->RoomUnlockAnimation;
    if (GameUtils::IsConfigStringNull(animation)) return;
    VResourceManager::CreateSync<SceneObject>(VFestivalHelper::CurrentFestivalTemplatePath() + animation, root);
}
