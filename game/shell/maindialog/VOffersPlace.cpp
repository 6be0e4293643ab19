#include "game/shell/maindialog/VOffersPlace.h"

TYPE_NAME(VOffersPlace, "VOffersPlace");

static int CountShown(const SceneObject& place) {
    int shown = 0;
    for (int i = 0; i < place.ChildCount(); ++i) shown += place.Child(i)->ActiveItself();
    return shown;
}

// A frame after they have changed: a new one may still hide itself, which it could not do in the closed list.
void VOffersPlace::LateFrame() {
    const int inList = CountShown(*offersList), outside = CountShown(*inTheOpen);
    const int offers = inList + outside;
    if (std::exchange(_seen, offers) != offers) return;
    const bool isList = offers > mostInTheOpen;
    if (offersButton->ActiveItself() != isList) offersButton->SetActive(isList);
    if (isList && outside > 0) MoveOffers(inTheOpen, offersList);
    if (!isList && inList > 0) MoveOffers(offersList, inTheOpen);
}

void VOffersPlace::MoveOffers(const Ref<SceneObject>& from, const Ref<SceneObject>& to) {
    for (auto& offer : from->Children())
        if (offer->ActiveItself()) offer->SetParent(to);
}
