#include "game/shell/maindialog/VOffersPlace.h"

TYPE_NAME(VOffersPlace, "VOffersPlace");

static int CountShown(const SceneObject& place) {
    int shown = 0;
    for (int i = 0; i < place.ChildCount(); ++i) shown += place.Child(i)->ActiveItself();
    return shown;
}

// Offers move into the list a frame after they have come: a new one may still hide itself, which it could not do in the
// closed list.
void VOffersPlace::LateFrame() {
    const int offers = CountShown(*offersList) + CountShown(*arrivals);
    if (std::exchange(_seen, offers) != offers) return;
    if (offersButton->ActiveItself() != (offers > 0)) offersButton->SetActive(offers > 0);
    for (auto& offer : arrivals->Children())
        if (offer->ActiveItself()) offer->SetParent(offersList);
}
