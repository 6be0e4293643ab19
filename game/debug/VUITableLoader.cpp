/*
 * Loads tables and texts once in Wake. Each frame then sets EN and after it CHS, so it ends in the
 * language it began with.
 */
#include "game/debug/VUITableLoader.h"

#include "game/ui/VLocalizationManager.h"

TYPE_NAME(VUITableLoader, "VUITableLoader");

void VUITableLoader::Wake() {
    VTableManager::ReloadTables("Tables", 0);
    VLocalizationManager::Instance()->Init();
    VLocalizationManager::Instance()->SetCurrentLang("CHS");
}

void VUITableLoader::Frame() {
    for (const char* language : {"EN", "CHS"}) VLocalizationManager::Instance()->SetCurrentLang(language);
}
