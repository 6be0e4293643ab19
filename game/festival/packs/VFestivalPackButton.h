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

// The pass that prolongs the last festival.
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

// Two packs of its currency.
class VFestivalCurrencyPackButton : public VFestivalPackButton {
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override { return festival->IapPckIcon; }
    int reminderFrom() const override;
    void showPack() const override { Send(GameEvents::ShowFestivalCurrencyPackage::Create()); }
};

// One or two larger packs.
class VFestivalIapGroupButton : public VFestivalPackButton {
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override { return festival->IapGroupIcon; }
    void showPack() const override { Send<GameEvents::ShowFestivalIapPackage>(); }
};

// Its group of packages, with a dot while a free one waits.
class VFestivalPackageGroupButton : public VFestivalPackButton {
    ON(GameEvents::ClaimFestivalPackageGroupChest) { InitEntry(); }
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override;
    int reminderFrom() const override;
    void showMarks() override;
    void showPack() const override { Send<GameEvents::ShowFestivalJigsawPackage>(); }
    NODE(SceneObject, redPoint);
};

// The furniture of the room where he is.
class VFestivalFurniturePackButton : public VFestivalPackButton {
    ON(GameEvents::ObtainFurniture) { InitEntry(); }
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override;
    int reminderFrom() const override;
    void showPack() const override { Send(GameEvents::ShowFestivalFurniturePackage::Create()); }
};

// The furniture of one room of the festival, while he is elsewhere.
class VFestivalFurniturePackSpecifiedRoomButton : public VFestivalPackButton {
    ON(GameEvents::ObtainFurniture) { InitEntry(); }
    ON(GameEvents::NewRoomUnlocked) { InitEntry(); }
    bool hasPack(Festival festival) const override;
    std::string iconOf(Festival festival) const override;
    void showPack() const override;
    PROP(int, roomIndex) = 0;  // of the festival's rooms
};
