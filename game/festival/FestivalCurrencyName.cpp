#include "game/festival/FestivalCurrencyName.h"

#include "game/runtime/GameUtils/Text.h"
#include "game/tables/queries/HouseQueries.h"

std::string FestivalCurrencyName(const std::string& festivalId) {
    auto festival = HouseQueries::GetFestivalByFestivalId(festivalId);
    auto currency = festival ? VTableManager::GetItemByID(festival->CurrencyId) : nullptr;
    return currency ? GameUtils::Localization(currency->Title) : "";
}
