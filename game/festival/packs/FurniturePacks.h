// How the packs of furniture of a festival's room are offered, while it runs and when its house has come back.
#pragma once
#include "game/home/records/VRoomData.h"
#include "game/tables/defs/VTableFestival.h"

class VGameDialogBase;

namespace FurniturePacks {
using Festival = Row<VTableFestival::Entry>;
constexpr int NONE = -1;

// Offers the packs of the room, or only the one that holds this furniture. One that is sold out is left out beside
// another. Answers none when the dialog is open already, and for a room or a furniture without a pack.
Ref<VGameDialogBase> Show(Festival festival, int roomId, int furnitureId, Callback<> closeCallback,
                          const std::string& popSlot);

struct Offer {
    int shownId, soldId;   // when its house has come back, a festival's pack is sold as another product
    std::string shownKey;  // the preference that keeps whether the pack has been offered
};
// Offers the first of these packs that is due: the player has bought all groups after which it comes. Each opens once.
Ref<VGameDialogBase> ShowDue(Festival festival, const VRoomData& room, const List<Offer>& offers,
                             const std::string& popSlot);
}  // namespace FurniturePacks
