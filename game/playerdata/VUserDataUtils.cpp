/*
 * Places reward items around a centre, reads an item's kind from its table row and draws a random
 * player name. For a name, the current language picks a column of the name table, and a random row
 * then gives the text. The functions keep no state of their own between calls.
 */
#include "game/playerdata/VUserDataUtils.h"

#include <numbers>

#include "game/runtime/GameUtils/Geometry.h"
#include "game/tables/defs/VTablePlayerName.h"
#include "game/ui/VLocalizationManager.h"

Vector3 VUserDataUtils::GetAddItemPosOffset(int index) {
    constexpr float distance = 200, sixth = std::numbers::pi_v<float> / 6;
    constexpr std::array<int, 6> directions{9, 11, 7, 13, 5, 3};  // below, then right and left in turns, above
    if (index < 1 || index > static_cast<int>(directions.size())) return {};
    // The numbers count steps of 30 degrees: index 1 takes 9, so 270 degrees, and index 4 takes
    // 13, which is 30 degrees after a full turn.
    return GameUtils::RotationVecZ(static_cast<float>(directions[static_cast<size_t>(index - 1)]) * sixth) * distance;
}

VItemType VUserDataUtils::GetSubType(Row<VTableItem::Entry> item) {
    auto kind = ParseEnum<VItemType>(item->Type, AnyCase);
    // A number is read as the kind itself, whether or not there is one.
    bool known = kind && enumNames(*kind).name(static_cast<int>(*kind));
    return known ? *kind : VItemType::INVALID;
}

int VUserDataUtils::GetIndexInPlayerName(const std::string& lang) {
    int column = VTableManager::GetPlayerName().ColumnIndex("ID_" + lang + "_NAME");
    return column < 0 ? VTablePlayerName::ID_CHS_NAME : column;
}

std::string VUserDataUtils::GetRandomName() {
    int column = GetIndexInPlayerName(VLocalizationManager::Instance()->CurrentLang());
    auto& names = VTableManager::GetPlayerName().entries;
    if (names.Count() == 0) return {};
    Send(GameEvents::DebugSetValue::Create("name col", std::to_string(column)));
    std::string name = names[Random::Range(0, names.Count())]->strCol[static_cast<size_t>(column)];
    Log::Info("player name: {0}", name);
    return name;
}
