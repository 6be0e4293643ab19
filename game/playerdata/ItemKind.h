// What differs from one kind of item to the next: a row for each in ItemKind.cpp, and no switch anywhere else.
//
//   ItemKind::Of(VItemType::GEM).fly.sound
#pragma once
#include <array>

#include "game/playerdata/PlayerTypes.h"

// How its icon flies to the counter.
struct ItemFly {
    enum class Template { Item, Coin, Gem, Beauty, Ticket, FestivalCurrency };
    Template icon = Template::Item;
    float startScale = 1, targetScale = 0.5f;
    bool selfDisappearAnim = false;  // on landing the icon plays a clip of its own, and the counter none
    bool earlyHide = true;           // it does not linger
    bool playEndFx = true;
    const char* sound = "ui_booster";  // when it appears and when it lands
    const char* soundFly = "ui_item_fly";
};

struct ItemKind {
    static const ItemKind& Of(VItemType type);  // that of INVALID for a number that is no kind

    VItemType type{};
    int itemId = 0;        // the row that stands for the whole kind; 0: none does
    bool countsUp = true;  // its counter runs to a new balance; else it jumps
    ItemFly fly{};
    std::array<const char*, 3> targets{};  // the classes that it flies to, in the order of trial
};
