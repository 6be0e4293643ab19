// How the packs of furniture of a festival's room are offered, while it runs and when its house has come back.
#pragma once
#include "game/home/records/VRoomData.h"
#include "game/tables/defs/VTableFestival.h"

class VGameDialogBase;

namespace FurniturePacks {
using Festival = Row<VTableFestival::Entry>;
constexpr int NONE = -1;

// The packs of the room that are on sale, or the one that holds this furniture. None: an error, or it is open already.
Ref<VGameDialogBase> Show(Festival festival, int roomId, int furnitureId, Callback<> closeCallback,
                          const std::string& popSlot);

// By itself, and each pack once: when he has bought the groups that it has looks for. What is shown may be sold as
// another product; the key is of a preference.
struct Offer {
    int shownId, soldId;
    std::string shownKey;
};
Ref<VGameDialogBase> ShowDue(Festival festival, const VRoomData& room, const List<Offer>& offers,
                             const std::string& popSlot);
}  // namespace FurniturePacks
