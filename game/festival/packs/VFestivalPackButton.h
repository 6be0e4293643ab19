// The buttons of a festival's packs on the home screen.
#pragma once
#include "game/shop/VTimedPackButton.h"

class VFestivalPackButton : public VTimedPackButton {
protected:
    void Start() override;
    using Festival = Row<VTableFestival::Entry>;
    virtual Festival festival() const;  // the running one

private:
    bool isOffered() const final;
    bool isLoaded() const override;
    bool isDownloaded() const override;
    void load() const override { Send(GameEvents::LoadFesivalResAndDo::Create()); }
    std::string icon() const final;
    int secondsLeft() const override;
    int reminderFrom() const override { return 0; }

    virtual bool hasPack(Festival festival) const = 0;
    virtual std::string iconOf(Festival festival) const = 0;
};

// Sells the pass that prolongs the last festival, unless the house of an older one has come back.
class VFestivalOvertimePackButton : public VFestivalPackButton {
    ON(GameEvents::EventOpen, e) {
        if (e.evtTag == "house_return") InitEntry();
    }
    Festival festival() const override;
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override { return festival->OvertimePackIcon; }
    int secondsLeft() const override;
    void showPack() const override;
};

// Sells two packs of the festival's currency.
class VFestivalCurrencyPackButton : public VFestivalPackButton {
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override { return festival->IapPckIcon; }
    int reminderFrom() const override;
    void showPack() const override { Send(GameEvents::ShowFestivalCurrencyPackage::Create()); }
};

// Sells the one or two larger packs of the festival.
class VFestivalIapGroupButton : public VFestivalPackButton {
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override { return festival->IapGroupIcon; }
    void showPack() const override { Send<GameEvents::ShowFestivalIapPackage>(); }
};

// Leads to the festival's group of packages, with a dot while a free one waits.
class VFestivalPackageGroupButton : public VFestivalPackButton {
    ON(GameEvents::ClaimFestivalPackageGroupChest) { InitEntry(); }
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override;
    int reminderFrom() const override;
    void showMarks() override;
    void showPack() const override { Send<GameEvents::ShowFestivalJigsawPackage>(); }
    NODE(SceneObject, redPoint);
};

// Sells furniture of the room where the player is.
class VFestivalFurniturePackButton : public VFestivalPackButton {
    ON(GameEvents::ObtainFurniture) { InitEntry(); }
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override;
    int reminderFrom() const override;
    void showPack() const override { Send(GameEvents::ShowFestivalFurniturePackage::Create()); }
};

// Sells furniture of one of the festival's two rooms while the player is elsewhere.
class VFestivalFurniturePackSpecifiedRoomButton : public VFestivalPackButton {
    ON(GameEvents::ObtainFurniture) { InitEntry(); }
    ON(GameEvents::NewRoomUnlocked) { InitEntry(); }
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override;
    void showPack() const override;
    PROP(int, roomIndex) = 0;  // 0 or 1
};
