#pragma once
#include <string>

// "雪花": what players call the currency of a festival.
std::string FestivalCurrencyName(const std::string& festivalId);
