#include "game/room/dialogs/RoomProgress.h"

#include "game/home/records/VRoomData.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VMainFurnitureRateRewardChest, "VMainFurnitureRateRewardChest");

void VMainFurnitureRateRewardChest::SetStatus(bool isOpen) {
    _status = isOpen;
    goOpenChest->SetActive(isOpen);
    goClosedChest->SetActive(!isOpen);
    if (auto button = object->Get<Button>()) button->interactable = !isOpen;
}

RoomProgress::RoomProgress(const Ref<VRoomData>& room)
    : owned(room->FurnitureOwnedCount()), total(room->FurnitureNextRoom()) {
    for (auto [count, index] : VGameTableTools::GetRoomProgressList(room.get()))
        steps.push_back({count, index, room->entry()->GetProgressChestByIndex(index)});
}

bool RoomProgress::HasChests() const {
    return std::ranges::any_of(steps, [](const Step& step) { return step.count >= 1 && step.chestId >= 1; });
}

Ptr<const RoomProgress::Step> RoomProgress::Reached() const {
    auto step = std::ranges::find(steps, owned, &Step::count);
    return step == steps.end() ? nullptr : &*step;
}

void RoomProgress::PlaceMarkers(const Markers& markers, const Ref<Image>& bar, int openUpTo) const {
    for (int i = 0; i < markers.Count(); ++i) {
        int count = steps.Has(i) ? steps[i].count : -1;
        markers[i]->object->SetActive(count >= 1 && count < total);
        markers[i]->object->position.x = bar->object->position.x + bar->Rectangle().Size().x * (Part(count) - 0.5f);
        markers[i]->SetStatus(count <= openUpTo);
    }
}
