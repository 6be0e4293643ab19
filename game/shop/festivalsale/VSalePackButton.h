// Opens the running festival's sale package from the home, while it is on offer.
#pragma once
#include "game/festival/packs/VFestivalPackButton.h"

namespace GameEvents::view::widget {
class VSalePackButton : public VFestivalPackButton {
    ON(SalePackageStateChanged) { InitEntry(); }
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override;
    int reminderFrom() const override;
    bool showsOffline() const override { return true; }  // a tap says that the network is missing
    void showPack() const override { Send(SalePackShowDialog::Create(false)); }
};
}  // namespace GameEvents::view::widget
