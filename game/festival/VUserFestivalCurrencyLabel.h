// Counters of festivals' currencies: of one that is named, and of the room in which the player is; elsewhere of the
// festival that runs.
#pragma once
#include "game/ui/counters/VUserResLabel.h"

class VFestivalCurrencyLabel : public VUserResLabel {
public:
    VItemType GetItemType() const override { return VItemType::FESTIVAL_CURRENCY; }

protected:
    virtual std::string currency() const = 0;  // empty: there is nothing to count yet

private:
    void Start() override;
    int64_t AmountOnTheWay() const override;
    void show();

    Ref<Text> label;
};

class VUserFestivalCurrencyLabel : public VFestivalCurrencyLabel {
public:
    PROP(std::string, currencyType);
    void SetCurrencyType(const std::string& type) { currencyType = type; }

private:
    std::string currency() const override { return currencyType; }
};

class VUserFestivalRoomCurrencyLabel : public VFestivalCurrencyLabel {
    std::string currency() const override;
};

// Where a festival's currency lands when no counter is in view.
class VFestivalCurrencyTarget : public VUserResourceTarget {};
