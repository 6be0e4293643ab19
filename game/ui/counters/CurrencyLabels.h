// The counters of plain currencies. Each stands on the object of its text; content/Widgets has them with their pills.
#pragma once
#include "game/playerdata/ItemKind.h"
#include "game/ui/counters/VUserResLabel.h"

// Binds a counter to one currency: type decides which flying rewards concern it, Property is the
// event that brings its new balance.
template <VItemType type, class Property> class CurrencyLabel : public VUserResLabel {
public:
    VItemType GetItemType() const override { return type; }

private:
    void Start() override {
        label = object->Get<Text>();
        if (!label) return;
        // Init forgets the number shown, so it has to come before the first Sync.
        Init();
        Listen<Property>([this](auto& e) { Sync(label, e.count); });
        // With a value given beforehand the balance is not asked for; the next Property event
        // brings it.
        if (_initValue) return Sync(label, *_initValue);
        Send(GameEvents::GetCurrencyCount::Create(ItemKind::Of(type).itemId, own([this](int64_t count) {
            // The counter may be gone by the time the answer comes.
            if (!gone()) Sync(label, count);
        })));
    }
    Ref<Text> label;
};

class VUserCoinLabel : public CurrencyLabel<VItemType::COIN, UserDataProps::Coin> {};
class VUserGemLabel : public CurrencyLabel<VItemType::GEM, UserDataProps::Gem> {};
class VUserTicketLabel : public CurrencyLabel<VItemType::TICKET, UserDataProps::Ticket> {};
class VUserPetCoinLabel : public CurrencyLabel<VItemType::PET_COIN, UserDataProps::PteCoin> {};
