// The home screen's counter of a festival's currency, in the rooms of that festival.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainFestivalCurrencyUi : public VComponentBase {
public:
    void RefreshFestivalFestivalDataUi();

private:
    ON(GameEvents::LoginFinished) { RefreshFestivalFestivalDataUi(); }
    ON(GameEvents::FestivalDataChange) { RefreshFestivalFestivalDataUi(); }
    ON(GameEvents::NewRoomUnlocked) { RefreshFestivalFestivalDataUi(); }
    ON(HouseReturnEvents::UpdateHouseReturnCurrencyEnoughData) { RefreshFestivalFestivalDataUi(); }
    void Start() override { RefreshFestivalFestivalDataUi(); }

    NODE(Image, icon);
    NODE(SceneObject, plus);  // leads to more; not while he has enough
};

// The counter of a festival's currency above popups, wherever the player is.
class VFaceFestivalCurrencyUi : public VComponentBase {
    void Enabled() override;
    NODE(Image, icon);
};
