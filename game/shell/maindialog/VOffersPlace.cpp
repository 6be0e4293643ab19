#include "game/shell/maindialog/VOffersPlace.h"

TYPE_NAME(VOffersPlace, "VOffersPlace");

List<Ref<SceneObject>> VOffersPlace::Offers() const {
    List<Ref<SceneObject>> offers;
    for (const Ref<SceneObject>& place : {offersList, inTheOpen})
        for (auto& offer : place->Children())
            if (offer->ActiveItself()) offers.push_back(offer);
    return offers;
}

// A frame after they have changed: a new one may still hide itself, which it could not do in the closed list.
void VOffersPlace::LateFrame() {
    const List<Ref<SceneObject>> offers = Offers();
    if (std::exchange(_seen, offers.Count()) != offers.Count()) return;
    const bool isList = offers.Count() > mostInTheOpen;
    const Ref<SceneObject>& place = isList ? offersList : inTheOpen;
    if (offersButton->ActiveItself() != isList) offersButton->SetActive(isList);
    for (auto& offer : offers)
        if (offer->Parent() != place) offer->SetParent(place);
}
