// How far a room is decorated, and the chests on the way.
#pragma once
#include "game/runtime/VComponentBase.h"

class VRoomData;

// A chest on a progress bar.
class VMainFurnitureRateRewardChest : public VComponentBase {
public:
    bool Status() const { return _status; }
    void SetStatus(bool isOpen);

private:
    NODE(SceneObject, goClosedChest, goOpenChest);
    bool _status = false;
};

struct RoomProgress {
    struct Step {
        int count;  // of groups; below 1: it is never reached
        int index;  // in the room's row
        int chestId;
    };
    using Markers = List<Ref<VMainFurnitureRateRewardChest>>;

    explicit RoomProgress(const Ref<VRoomData>& room);

    float Part(int count) const { return total > 0 ? static_cast<float>(count) / static_cast<float>(total) : 1; }
    bool IsComplete() const { return owned == total; }
    bool HasChests() const;
    Ptr<const Step> Reached() const;  // with the latest group
    // Those up to the count `openUpTo` are open. The chest at the end of the bar has no marker.
    void PlaceMarkers(const Markers& markers, const Ref<Image>& bar, int openUpTo) const;

    int owned, total;
    List<Step> steps;  // ascending
};
