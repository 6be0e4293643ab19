// Counters of festivals' currencies: of one that is named, and of the room in which the player is; elsewhere of the
// festival that runs.
#pragma once
#include "game/ui/counters/VUserResLabel.h"

class VFestivalCurrencyLabel : public VUserResLabel {
public:
    VItemType GetItemType() const override { return VItemType::FESTIVAL_CURRENCY; }

protected:
    virtual std::optional<int64_t> balance() const = 0;  // none: there is nothing to count yet

private:
    void Start() override;
    void show();

    Ref<Text> label;
};

class VUserFestivalCurrencyLabel : public VFestivalCurrencyLabel {
public:
    PROP(std::string, currencyType);
    void SetCurrencyType(const std::string& type) { currencyType = type; }

private:
    std::optional<int64_t> balance() const override;
};

class VUserFestivalRoomCurrencyLabel : public VFestivalCurrencyLabel {
    std::optional<int64_t> balance() const override;
};

// Where its currency lands when no counter is in view.
class VFestivalCurrencyTarget : public VUserResourceTarget {};
