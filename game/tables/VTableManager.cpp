#include "game/tables/VTableManager.h"

VTableManager& VTableManager::Instance() {
    static VTableManager manager;
    return manager;
}

VTableManager::VTableManager() {
#define REGISTER(Name) _tableDict[VTable##Name::TAB_FILE_DATA] = &_table##Name;
    TABLES(REGISTER)
}
VTableManager::~VTableManager() = default;

void VTableManager::LoadOneTable(const std::string& file, const std::string& text) {
    if (auto table = Instance()._tableDict.Get(file)) table->LoadTable(text);
}
