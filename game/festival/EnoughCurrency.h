// Tells the player that he has enough of a festival's currency.
#pragma once
#include "engine/ui/Text.h"
#include "game/festival/VCurrencyEnoughState.h"

struct EnoughCurrency {
    // Writes the news on a label and notes that he knows it: it comes once for the first room and once for the house.
    static void Tell(const Ref<Text>& label, const std::string& festivalId, VCurrencyEnoughState scope);
    static const char* WhyNoMore(const std::string& festivalId);  // the id of a text; nullptr: he needs more
};
