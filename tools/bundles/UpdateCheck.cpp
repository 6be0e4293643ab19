#include "tools/bundles/UpdateCheck.h"

#include <filesystem>

#include "engine/core/Number.h"
#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/io/ZipFile.h"
#include "engine/view/Pictures.h"
#include "engine/view/Theme.h"
#include "game/resources/VOTAConfig.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/tables/VTableManager.h"

static void refuseFor(const Set<std::string>& faults, const std::string& reason) {
    if (!faults.Empty()) throw Error(Format("{0}:\n{1}", reason, Join({faults.begin(), faults.end()}, "\n")));
}

// ---- what is named ----

namespace {
struct Named {
    std::string what, where;
};
}  // namespace

static bool isSkin(const std::string& name) { return name.starts_with("@"); }
static bool hasAFolder(const std::string& name) {
    constexpr const char* folders[] = {"Rooms/", "Story/", "Icon/", "Pet/", "Festival/", "Event/", "Widgets/"};
    return std::ranges::any_of(folders, [&](const char* folder) { return name.starts_with(folder); });
}

// Empty for what need not be there. Rooms may only be announced, and some events have no templates of their own.
static std::string namedIn(const std::string& cell, const std::string& column) {
    if (GameUtils::IsConfigStringNull(cell) || column == "ID_BG_RES") return "";
    if (column.find("_FILE") != column.npos) return "Levels/" + cell;
    if (column.ends_with("_OTA_BUNDLE")) {
        const std::vector<std::string> templates = Resources::Below("Event/" + cell);
        return templates.empty() ? "" : templates.front();
    }
    return hasAFolder(cell) || isSkin(cell) ? cell : "";
}

static void addNamedByTables(List<Named>& named) {
    for (auto& [name, table] : VTableManager::Instance()) {
        const auto& columns = table->Columns().members();
        for (const std::string& row : Split(Resources::Text(Format("Tables/0/{0}_0", name)).value_or(""), '\n')) {
            const List<std::string> cells = Split(row, '\t');
            for (size_t i = 0; i < std::min(cells.size(), columns.size()); ++i)
                for (const std::string& part : Split(cells[i], ';'))
                    if (std::string what = namedIn(part, columns[i].name); !what.empty())
                        named.push_back({std::move(what), Format("{0} {1}", name, cells[0])});
        }
    }
}

static bool isBetweenWords(char c) { return std::string_view(" \n\t\"',:{}[]").find(c) != std::string_view::npos; }

static void addNamedByFiles(const ZipFile& bundle, List<Named>& named) {
    for (const std::string& file : bundle.Names()) {
        if (!file.ends_with(".yaml") && !file.ends_with(".json")) continue;
        std::string text = bundle.Read(file).value_or("");
        std::ranges::replace_if(text, isBetweenWords, ' ');
        for (std::string& word : Split(text, ' '))
            if (hasAFolder(word) || isSkin(word)) named.push_back({std::move(word), file});
    }
}

static bool isThere(const std::string& name) {
    const size_t dot = name.find('.');
    if (isSkin(name) && dot != name.npos && !Theme::HasColors(name.substr(dot + 1))) return false;
    return Resources::Has(name) || Pictures::Has(name);
}

// Looks for them as a phone does: in the bundles, then in the app.
void UpdateCheck::ExpectWhatIsNamed(const Dict<std::string, std::string>& bundles, const std::string& released) {
    List<Named> named;
    addNamedByTables(named);
    const std::string ownFolder = Resources::Folder();
    Resources::SetFolder(released);
    if (Resources::Below("Tables").empty()) throw Error("there is no released content in " + released);
    List<Shared<ZipFile>> covers;
    for (const auto& [name, bundle] : bundles) {
        if (name == "list") continue;
        covers.push_back(ZipFile::FromBytes(bundle));
        addNamedByFiles(*covers.back(), named);
        Resources::Cover(covers.back());
    }
    Set<std::string> missing;
    for (const Named& one : named)
        if (!isThere(one.what)) missing.Add(Format("{0}: {1}", one.where, one.what));
    for (const auto& cover : covers) Resources::Uncover(cover);
    Resources::SetFolder(ownFolder);
    refuseFor(missing, "the update names what neither it nor the app in " + released + " has");
}

// ---- what the app can read ----

static int64_t columnsIn(const std::string& rows) {
    return std::count(rows.begin(), std::ranges::find(rows, '\n'), '\t');
}

// Of a table with other columns the app would keep its older rows, beside new ones of all others.
void UpdateCheck::ExpectReadableTables(const std::string& tables, const std::string& released) {
    const auto bundle = ZipFile::FromBytes(tables);
    Set<std::string> others;
    for (const std::string& file : bundle->Names()) {
        const std::string older = Files::Read(released + "/" + file).value_or(""), newer = bundle->Read(file).value();
        const bool isTable = file.starts_with("Tables/") && !older.empty() && !newer.empty();
        if (isTable && columnsIn(older) != columnsIn(newer)) others.Add(file);
    }
    refuseFor(others, "the app in " + released + " has other columns than the update");
}

// ---- what was sold ----

static Set<std::string> looksIn(const std::optional<std::string>& groupRows) {
    auto& groups = VTableManager::GetFurnitureGroup();
    groups.LoadTable(groupRows.value_or(""));
    Set<std::string> looks;
    for (auto group : groups.entries)
        for (size_t i = 0; i < group->SelectShow.size(); ++i)
            if (group->SelectShow[i] > 0) looks.Add(Format("furniture_group {0}: select_show_{1}", group->Id, i + 1));
    return looks;
}

// Who has bought a look would stand before the shabby furniture of the beginning again.
void UpdateCheck::ExpectWhatWasSold(const std::string& tables, const std::string& updates, int version,
                                    const std::string& released) {
    const std::string groupRows = "Tables/0/furniture_group_0.txt";
    Set<std::string> sold = looksIn(Files::Read(released + "/" + groupRows));
    std::error_code none;
    for (const auto& folder : std::filesystem::directory_iterator(updates, none)) {
        int older = 0;
        if (!TryParse(folder.path().filename().string(), older) || older >= version) continue;
        const auto bundle =
            ZipFile::Open(Format("{0}/{1}/{2}/table", updates, older, VOTAConfig::OTAServerUrlPlatform));
        if (bundle) GameUtils::AddRange(sold, looksIn(bundle->Read(groupRows)));
    }
    for (const std::string& kept : looksIn(ZipFile::FromBytes(tables)->Read(groupRows))) sold.Remove(kept);
    refuseFor(sold, "players may have bought what the update takes away");
}
