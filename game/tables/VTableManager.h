// The configuration tables. Each has two accessors, which its own header declares:
//
//   if (auto item = VTableManager::GetItemByID(7)) icon->sprite = item->Icon;
//   for (auto room : VTableManager::GetRoom().entries) ...
//
// Every test group has a folder, Tables/5/item_5. A table that is not in it is read from the folder that table_config
// names for it. A missing or bad file costs a log line, never the load: the table keeps its rows. When it has none yet,
// the last good ones stand in for a bad file.
#pragma once
#include "engine/scene/Routine.h"
#include "game/tables/Tables.h"
#include "game/tables/defs/VTableTableConfig.h"

namespace VTableManager {
using Names = List<std::string>;  // of tables, by their files

// All of them by their files, in the order in which they are loaded.
const Dict<std::string, Table*>& Instance();

// First at start-up: where the other tables are.
void LoadTableConfig(const std::string& root);
// All tables, one a frame. `progress` hears 1 at the end, unless the game cannot run with what is there: then an
// error is raised.
Routine AddLoadTableTasksCo(std::string root, int group, Callback<float> progress, Names localized = {});
// All of them in one call, as tools and tests need it.
void AddLoadTableTasks(const std::string& root, int group, const Callback<float>& progress,
                       const Names& localized = {});
// For the level editor: `root` is the group's folder itself.
void LoadTables(const std::string& root, int group, const Names& localized = {});
// As from a bundle: `textOf` answers the text of a table's file. Nobody needs that yet.
void LoadTables(const Function<std::optional<std::string>(const std::string&)>& textOf);

// Reads tables again, for another group or from new files. Without a filter it reads all.
void ReloadTables(const std::string& root, int group, const std::optional<Names>& filter = {});
Routine ReloadTablesCo(std::string root, int group, Callback<> callback, std::optional<Names> filter,
                       Names localized = {});
// One table, in the player's language. Nobody needs that yet.
void ReloadLocalizationTable(const std::string& root, int group, const std::string& file);

void LoadOneTable(const std::string& file, const std::string& text);  // raises what is wrong with it
// The folder that `row` names for a group; 0 for a group that table_config does not know.
int GetTableGroupByIndex(const Row<VTableTableConfig::Entry>& row, int group);
}  // namespace VTableManager
