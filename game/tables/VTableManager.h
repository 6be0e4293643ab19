// Owns the configuration tables. Each has two accessors:
//
//   if (auto item = VTableManager::GetItemByID(7)) icon->sprite = item->Icon;
//   for (auto room : VTableManager::GetRoom().entries) ...
//
// Every test group has a folder, Tables/5/item_5. A table that is not in it is read from the folder that table_config
// names for it. A table without a file, or with a bad one, costs its own rows and a log line, never the load.
#pragma once
#include "engine/scene/Routine.h"
#include "game/tables/Tables.h"

class VTableManager {
public:
    using Names = List<std::string>;  // of tables, by their files
    static VTableManager& Instance();

    // First at start-up: where the other tables are.
    static void LoadTableConfig(const std::string& root);
    // Then all of them, one a frame. `progress` hears 1 at the end, unless the game cannot run with what is there: then
    // an error is raised.
    static Routine AddLoadTableTasksCo(std::string root, int group, Callback<float> progress, Names localized = {});
    static void AddLoadTableTasks(const std::string& root, int group, const Callback<float>& progress,
                                  const Names& localized = {});
    // For the level editor: `root` is the group's folder itself.
    static void LoadTables(const std::string& root, int group, const Names& localized = {});
    static void LoadTables(const Function<std::optional<std::string>(const std::string&)>& textOf);

    // Again, for another group or from new files. Without a filter all are read.
    static void ReloadTables(const std::string& root, int group, const std::optional<Names>& filter = {});
    static Routine ReloadTablesCo(std::string root, int group, Callback<> callback, std::optional<Names> filter,
                                  Names localized = {});
    static void ReloadLocalizationTable(const std::string& root, int group, const std::string& file);

    static void LoadOneTable(const std::string& file, const std::string& text);  // raises what is wrong with it
    // The folder that `row` names for a group; 0 for a group that table_config does not know.
    static int GetTableGroupByIndex(const Row<VTableTableConfig::Entry>& row, int group);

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
    bool take(const std::string& file, const std::optional<std::string>& text);  // false: it has no file
    void report(int taken, const Callback<float>& progress) const;

    Dict<std::string, Table*> _tableDict;  // by file name, in the order in which they are loaded
    bool _isReloadingAsync = false;
};
