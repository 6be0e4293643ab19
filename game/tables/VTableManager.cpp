#include "game/tables/VTableManager.h"

#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "game/tables/defs/VTableChangeGroupConfig.h"
#include "game/tables/defs/VTableFeature.h"
#include "game/ui/VLocalizationManager.h"

using Names = VTableManager::Names;
static constexpr const char* tableConfigFileName = "table_config_0";

// The tables of one group. Some may be only for this platform, or in the player's language.
struct Folder {
    std::string path;
    int group;
    static Folder Of(const std::string& root, int group) { return {root + "/" + std::to_string(group), group}; }
};
static std::optional<std::string> search(const std::string& file, const Names& localized,
                                         std::initializer_list<Folder> folders) {
    std::string language = localized.Contains(file) ? "_" + Lower(VLocalizationManager::Instance()->CurrentLang()) : "";
    for (auto& folder : folders) {
        for (const char* platform : {"", "_android"}) {
            std::string name = file + platform + language + "_" + std::to_string(folder.group);
            if (auto text = Resources::Text(folder.path + "/" + name)) return text;
        }
    }
    return std::nullopt;
}

// ---- what comes with a fault ----
static std::optional<std::string> shippedText(const std::string& file) {
    return Files::Read(Format("{0}/Tables/0/{1}_0.txt", Resources::Folder(), file));
}

// Holds the rows that the game had when a download brought a fault. The next start reads that download again, and has
// no rows yet.
static std::string lastGoodPath(const std::string& file) {
    return Format("{0}/tables/{1}.txt", Files::DataFolder(), file);
}

static void keepForNextStart(const Table& table) {
    List<std::string> rows;
    for (auto row : table.AnyRows()) rows.push_back(Replace(Join(row->strCol, "\t"), "\n", "\\n"));
    Files::Write(lastGoodPath(table.GetInstanceFile()), Join(rows, "\n"));
}

static bool lacksRow1(const Table& table) {
    auto isWithout = [&table](auto& settings) { return &settings == &table && !settings.GetEntryByID(1); };
    return isWithout(VTableManager::GetGameConfig()) || isWithout(VTableManager::GetFeature()) ||
           isWithout(VTableManager::GetChangeGroupConfig());
}

// Everybody counts on row 1 of the settings, and an empty file is a slip unless the app ships such a one.
static bool loadWhole(Table& table, const std::string& text) {
    const std::string file = table.GetInstanceFile();
    if (!engine::guard("LoadTable", [&] { table.LoadTable(text); })) return false;
    const bool isWithoutRow1 = lacksRow1(table);
    const bool isEmptied = table.AnyRows().Count() == 0 && !shippedText(file).value_or("").empty();
    if (isWithoutRow1)
        Log::Error("{0} has no row 1", file);
    else if (isEmptied)
        Log::Error("{0} has no rows", file);
    return !isWithoutRow1 && !isEmptied;
}

// Reads the last rows without a fault. When there are none, the rows above the bad one are better than nothing.
static void fallBack(Table& table, const std::string& badText) {
    const std::string file = table.GetInstanceFile();
    for (const auto& older : {Files::Read(lastGoodPath(file)), shippedText(file)})
        if (older && older != badText && loadWhole(table, *older)) return;
}

// Answers whether the table has a file. One with a fault counts for nothing: the old rows stay, also at the next start.
static bool take(const std::string& file, const std::optional<std::string>& text) {
    if (!text) {
        Log::Error("Table not found: " + file);
        return false;
    }
    Table& table = *VTableManager::Instance().At(file);
    const bool hadRows = table.AnyRows().Count() > 0;
    if (loadWhole(table, *text)) {
        Files::Delete(lastGoodPath(file));
    } else if (hadRows) {
        table.TakeBack();
        keepForNextStart(table);
    } else {
        fallBack(table, *text);
    }
    return true;
}

void VTableManager::LoadOneTable(const std::string& file, const std::string& text) {
    if (Table* table = Instance().Get(file)) table->LoadTable(text);
}

int VTableManager::GetTableGroupByIndex(const Row<VTableTableConfig::Entry>& row, int group) {
    int column = GetTableConfig().ColumnIndex("ID_GROUP_" + std::to_string(group));
    return column < 0 ? 0 : row->GetGroupByIndex(column - VTableTableConfig::ID_GROUP_0);
}

static int redirectGroup(const std::string& file, int group) {
    auto row = VTableManager::GetTableConfigByID(file);
    return row ? VTableManager::GetTableGroupByIndex(row, group) : 0;
}

static std::optional<std::string> textOf(const std::string& file, const std::string& root, int group,
                                         const Names& localized) {
    return search(file, localized, {Folder::Of(root, group), Folder::Of(root, redirectGroup(file, group))});
}

void VTableManager::LoadTableConfig(const std::string& root) {
    auto text = Resources::Text(root + "/0/" + tableConfigFileName);
    if (!text) return Log::Error(std::string("Table not found: ") + tableConfigFileName);
    take(VTableTableConfig::TAB_FILE_DATA, text);
}

// Progress 1 says that the game can run. Without these rows it cannot, and an error says so instead.
static void reportProgress(int taken, const Callback<float>& progress) {
    int all = VTableManager::Instance().Count();
    if (taken == all && !(VTableManager::GetGameConfigByID(1) && VTableManager::GetFeatureByID(1)))
        throw Error("the game cannot start without row 1 of game_config and feature");
    progress(static_cast<float>(taken) / static_cast<float>(all));
}

Routine VTableManager::AddLoadTableTasksCo(std::string root, int group, Callback<float> progress, Names localized) {
    Log::Info("TableManager tableConfig entries count:{0}", GetTableConfig().entries.Count());
    int taken = 0;
    for (auto& [file, table] : Instance()) {
        if (auto row = GetTableConfigByID(file))
            Log::Info("TableManager AddLoadTableTasksCo {0} tableConfig groupId:{1} redirectGroupId:{2}", file, group,
                      GetTableGroupByIndex(row, group));
        else
            Log::Info("TableManager AddLoadTableTasksCo {0} tableConfig is null", file);
        bool found = take(file, textOf(file, root, group, localized));
        if (found) co_await NextFrame();
        reportProgress(++taken, progress);
    }
}

// Loading in one call takes a group's number for the position of its column, so it finds no folder for 10001 to 10010.
// Only tools, tests and the level editor do so, and those are of group 0.
static int redirectAt(const std::string& file, int group) {
    auto row = VTableManager::GetTableConfigByID(file);
    return row ? row->GetGroupByIndex(group) : 0;
}

void VTableManager::AddLoadTableTasks(const std::string& root, int group, const Callback<float>& progress,
                                      const Names& localized) {
    int taken = 0;
    for (auto& [file, table] : Instance()) {
        Folder own = Folder::Of(root, group), other = Folder::Of(root, redirectAt(file, group));
        take(file, search(file, localized, {own, other}));
        reportProgress(++taken, progress);
    }
}

void VTableManager::LoadTables(const std::string& root, int group, const Names& localized) {
    for (auto& [file, table] : Instance())
        take(file, search(file, localized, {{root, group}, Folder::Of("Tables", redirectAt(file, group))}));
}

void VTableManager::LoadTables(const Function<std::optional<std::string>(const std::string&)>& textOf) {
    for (auto& [file, table] : Instance()) take(file, textOf(file));
}

static bool passes(const std::optional<Names>& filter, const std::string& file) {
    return !filter || filter->Contains(file);
}

void VTableManager::ReloadTables(const std::string& root, int group, const std::optional<Names>& filter) {
    for (auto& [file, table] : Instance())
        if (passes(filter, file)) take(file, textOf(file, root, group, {}));
}

Routine VTableManager::ReloadTablesCo(std::string root, int group, Callback<> callback, std::optional<Names> filter,
                                      Names localized) {
    static bool isReloading = false;
    while (isReloading) co_await NextFrame();
    isReloading = true;
    const Hold reloading(loose([] { isReloading = false; }));  // also when it is stopped: others wait
    for (auto& [file, table] : Instance()) {
        if (!passes(filter, file)) continue;
        take(file, textOf(file, root, group, localized));
        co_await NextFrame();
    }
    reloading.End();
    callback();
}

void VTableManager::ReloadLocalizationTable(const std::string& root, int group, const std::string& file) {
    auto text = textOf(file, root, group, {file});
    if (text && Instance().Has(file)) take(file, text);
}
