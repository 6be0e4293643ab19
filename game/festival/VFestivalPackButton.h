// The buttons of a festival's packs on the home screen.
#pragma once
#include "game/shop/VTimedPackButton.h"

class VFestivalPackButton : public VTimedPackButton {
protected:
    void Start() override;
    using Festival = Row<VTableFestival::Entry>;

private:
    bool isOffered() const final;
    bool isLoaded() const override;
    bool isDownloaded() const override;
    void load() const override { Send(GameEvents::LoadFesivalResAndDo::Create()); }
    std::string icon() const final;
    int secondsLeft() const override;
    int reminderFrom() const override { return 0; }

    virtual Festival festival() const;  // the running one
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
