// The counters of the palace. They follow the balance, and a tap on one leads to more of it.
#pragma once
#include "game/playerdata/PlayerTypes.h"
#include "game/ui/counters/VUserResLabel.h"

// The number is a text on the counter's own object, or one below it.
template <class Property> class VUserPalaceResLabel : public VUserResLabel {
public:
    OPTIONAL_NODE(Text, TxtNum);
    VItemType GetItemType() const override { return LabelItemType(); }

protected:
    virtual VItemType LabelItemType() const = 0;
    virtual int ResourceCount() const = 0;
    virtual std::string FormatString() const { return "{0}"; }
    virtual void UpdateUi() {}

private:
    void Start() override {
        const Ref<Text> number = TxtNum ? TxtNum : object->Get<Text>();
        Init();
        Listen<Property>([this, number](auto&) {
            Sync(number, ResourceCount(), FormatString());
            UpdateUi();
        });
        Sync(number, _initValue.value_or(ResourceCount()), FormatString());
        UpdateUi();
    }
};

class VUserPalaceEnergyLabel : public VUserPalaceResLabel<UserDataProps::PalaceEnergy> {
public:
    OPTIONAL_NODE(SceneObject, RestoreTip);  // while it is not full
    CLICK(OnClick);

private:
    VItemType LabelItemType() const override { return VItemType::PALACE_ENERGY; }
    int ResourceCount() const override;
    std::string FormatString() const override;
    void UpdateUi() override;
};

class VUserPalaceStarLabel : public VUserPalaceResLabel<UserDataProps::PalaceStar> {
public:
    CLICK(OnClick);

private:
    VItemType LabelItemType() const override { return VItemType::PALACE_STAR; }
    int ResourceCount() const override;
};

class VUserPalaceTicketLabel : public VUserPalaceResLabel<UserDataProps::PalaceTicket> {
public:
    CLICK(OnClick);

private:
    VItemType LabelItemType() const override { return VItemType::PALACE_TICKET; }
    int ResourceCount() const override;
};
