#include "tools/bundles/Packing.h"

#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "game/resources/VOTAConfig.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/tables/VTableManager.h"
#include "tools/bundles/PackedContent.h"

namespace {
struct Bundle {
    const char *name, *folder;
    bool ships;
};

constexpr Bundle bundles[] = {
    {"table", "Tables/0", true},    {"rooms_common", "Rooms/Common", true},
    {"room4", "Rooms/room4", true}, {"room5", "Rooms/room5", true},
    {"music", "Music", false},
};

// The app has these as they lie there. New rows name new files of them, which therefore come with the tables.
constexpr const char* lessons[] = {"Levels", "Intro"};
constexpr const char* rooms[] = {"Rooms/room1", "Rooms/room2", "Rooms/room3"};
}  // namespace

// Without the music of rooms, which is played from its own file.
static std::vector<ZipFile::Entry> filesOf(const std::string& folder) {
    auto files = FilesBelow(folder);
    std::erase_if(files, [](auto& file) { return file.name.find("/music/") != std::string::npos; });
    return files;
}

static void write(const std::string& path, const std::string& file) {
    if (!Files::Write(path, file)) throw Error("cannot write " + path);
}

void Packing::ForTheApp(const std::string& content) {
    Resources::SetFolder(content);
    PackedContent packed(VOTAConfig::OTAVersion);
    Set<std::string> onlyOnTheServer;
    for (const Bundle& bundle : bundles) {
        packed.Add(bundle.name, filesOf(bundle.folder));
        if (!bundle.ships) onlyOnTheServer.Add(bundle.name);
    }
    for (const auto& [name, file] : packed.Files())
        write(content + (onlyOnTheServer.Has(name) ? "/Server/ota/" : "/ota/") + name, file);
}

// ---- an update ----

namespace {
struct Named {
    std::string file, where;
};
}  // namespace

// Levels stand there without their folder. That of a room may be missing: some are only announced.
static std::string fileIn(const std::string& cell, const std::string& column) {
    if (GameUtils::IsConfigStringNull(cell) || column == "ID_BG_RES") return "";
    if (column.find("_FILE") != column.npos) return "Levels/" + cell;
    for (const char* folder : {"Rooms/", "Story/", "Icon/", "Pet/", "Festival/"})
        if (cell.starts_with(folder)) return cell;
    return "";
}

static List<Named> filesNamedByTables() {
    List<Named> named;
    for (auto& [name, table] : VTableManager::Instance()) {
        const auto& columns = table->Columns().members();
        for (const std::string& row : Split(Resources::Text(Format("Tables/0/{0}_0", name)).value_or(""), '\n')) {
            const List<std::string> cells = Split(row, '\t');
            for (size_t i = 0; i < std::min(cells.size(), columns.size()); ++i)
                for (const std::string& part : Split(cells[i], ';'))
                    if (std::string file = fileIn(part, columns[i].name); !file.empty())
                        named.push_back({std::move(file), Format("{0} {1}", name, cells[0])});
        }
    }
    return named;
}

// As a phone looks for them: in the bundles, then in the app.
static void expectToFind(const List<Named>& named, const Dict<std::string, std::string>& update,
                         const std::string& released) {
    Resources::SetFolder(released);
    List<Shared<ZipFile>> covers;
    for (const Bundle& bundle : bundles) covers.push_back(ZipFile::FromBytes(update.At(bundle.name)));
    for (auto& cover : covers) Resources::Cover(cover);
    std::string missing;
    for (const Named& one : named)
        if (!Resources::Has(one.file)) missing += Format("\n{0}: {1}", one.where, one.file);
    for (auto& cover : covers) Resources::Uncover(cover);
    if (!missing.empty())
        throw Error(Format("tables name files that neither the app in {0} nor the update has:{1}", released, missing));
}

// Levels are small. Of rooms, only what has changed: all players fetch the tables each time.
static std::vector<ZipFile::Entry> filesBesideTables(const std::string& released) {
    std::vector<ZipFile::Entry> files;
    for (const char* folder : lessons) std::ranges::move(filesOf(folder), std::back_inserter(files));
    for (const char* folder : rooms)
        for (ZipFile::Entry& file : filesOf(folder))
            if (Files::Read(released + "/" + file.name) != file.data) files.push_back(std::move(file));
    return files;
}

void Packing::Update(const std::string& content, int version, const std::string& target, const std::string& released) {
    Resources::SetFolder(content);
    PackedContent packed(version);
    for (const Bundle& bundle : bundles) {
        const bool holdsTables = std::string_view(bundle.name) == "table";
        packed.Add(bundle.name, filesOf(bundle.folder),
                   holdsTables ? filesBesideTables(released) : std::vector<ZipFile::Entry>());
    }
    const auto files = packed.Files();
    expectToFind(filesNamedByTables(), files, released);
    for (const auto& [name, file] : files)
        write(Format("{0}/{1}/{2}/{3}", target, version, VOTAConfig::OTAServerUrlPlatform, name), file);
}
