// Owns the configuration tables. Each has two accessors:
//
//   if (auto item = VTableManager::GetItemByID(7)) icon->sprite = item->Icon;
//   for (auto room : VTableManager::GetRoom().entries) ...
#pragma once
#include "game/tables/Tables.h"

class VTableManager {
public:
    static VTableManager& Instance();

    static void LoadOneTable(const std::string& file, const std::string& text);

#define TABLE_ACCESS(Name)                                                             \
private:                                                                               \
    VTable##Name _table##Name;                                                         \
                                                                                       \
public:                                                                                \
    static VTable##Name& Get##Name() { return Instance()._table##Name; }               \
    static Row<VTable##Name::Entry> Get##Name##ByID(const VTable##Name::KeyType& id) { \
        return Get##Name().GetEntryByID(id);                                           \
    }
    TABLES(TABLE_ACCESS)
#undef TABLE_ACCESS

private:
    VTableManager();
    ~VTableManager();
    Dict<std::string, VTableInterface*> _tableDict;  // by file name, in the order in which they are loaded
};
