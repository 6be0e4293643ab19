// What differs from one kind of item to the next: a row for each in ItemKind.cpp, and no switch anywhere else.
//
//   ItemKind::Of(VItemType::GEM).fly.sound
#pragma once
#include <array>
#include <cstdint>

#include "game/playerdata/PlayerTypes.h"
#include "game/ui/UiTypes.h"

class VUserData;

struct ItemGrant {
    int itemId;
    std::string param;  // which one of the kind: the TypeParam of its row
    int count;
    std::string slot;  // where it comes from, for analytics
    bool delayed;      // parked until a fly lands or the record is loaded
    int chestId;
};
struct ItemCost {
    std::string param;
    int count;
    std::string slot, result;  // what it is spent on, for analytics
};

// How its icon flies to the counter.
struct ItemFly {
    enum class Template { Item, Coin, Gem, Beauty, Ticket, FestivalCurrency };
    Template icon = Template::Item;
    float startScale = 1, targetScale = 0.5f;
    bool selfDisappearAnim = false;  // on landing the icon plays a clip of its own, and the counter none
    bool earlyHide = true;           // the icon does not linger on the counter
    bool playEndFx = true;
    const char* sound = "ui_booster";  // when it appears and when it lands
    const char* soundFly = "ui_item_fly";
};

struct ItemKind {
    static const ItemKind& Of(VItemType type);  // that of INVALID for a number that is no kind

    VItemType type{};
    int itemId = 0;  // the row that stands for the whole kind; 0: none does

    // ---- in the player's record; what a kind lacks is null ----
    void (*grant)(VUserData&, const ItemGrant&) = nullptr;
    void (VUserData::*mergeFromDelay)(bool notify) = nullptr;
    int64_t (*owned)(VUserData&, const std::string& param) = nullptr;
    void (*spend)(VUserData&, const ItemCost&) = nullptr;  // when there is enough
    bool isCurrency = false;                               // prices are asked in it
    void (*offer)() = nullptr;                             // opens the place where more can be had

    // ---- on the screen ----
    void (*announce)() = nullptr;  // tells its property anew
    bool countsUp = true;          // its counter runs to a new balance; else it jumps
    ItemFly fly{};
    std::array<const char*, 3> targets{};  // the classes that it flies to, in the order of trial
    FaceElementTypes counter{};            // the part of the home screen's bar that has its counter
};
