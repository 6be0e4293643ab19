// Tells the player that he has, or needs, no more of a festival's currency.
#pragma once
#include "engine/ui/Text.h"
#include "game/festival/VCurrencyEnoughState.h"

struct EnoughCurrency {
    // The news, which he is told once for the first room and once for the house.
    static void Tell(const Ref<Text>& label, const std::string& festivalId, VCurrencyEnoughState scope);
    static const char* WhyNoMore(const std::string& festivalId);  // the text's id; nullptr: he needs more
};
