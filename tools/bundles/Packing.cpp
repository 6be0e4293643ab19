#include "tools/bundles/Packing.h"

#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "game/resources/VOTAConfig.h"
#include "tools/bundles/PackedContent.h"
#include "tools/bundles/UpdateCheck.h"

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
constexpr const char* levelsAndTutorials[] = {"Levels", "Intro"};
constexpr const char* roomsAndPictures[] = {"Rooms/room1", "Rooms/room2", "Rooms/room3", "Pictures"};
constexpr const char* commonPictures = "pictures.json";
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

// Levels are small. Of rooms and pictures, only what has changed: all players fetch the tables each time.
static std::vector<ZipFile::Entry> filesBesideTables(const std::string& released) {
    std::vector<ZipFile::Entry> files;
    for (const char* folder : levelsAndTutorials) std::ranges::move(filesOf(folder), std::back_inserter(files));
    auto addIfChanged = [&](ZipFile::Entry file) {
        if (Files::Read(released + "/" + file.name) != file.data) files.push_back(std::move(file));
    };
    addIfChanged({commonPictures, Resources::Text(commonPictures).value_or("")});
    for (const char* folder : roomsAndPictures) std::ranges::for_each(filesOf(folder), addIfChanged);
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
    UpdateCheck::ExpectReadableTables(files.At("table"), released);
    UpdateCheck::ExpectWhatIsNamed(files, released);
    UpdateCheck::ExpectWhatWasSold(files.At("table"), target, version, released);
    for (const auto& [name, file] : files)
        write(Format("{0}/{1}/{2}/{3}", target, version, VOTAConfig::OTAServerUrlPlatform, name), file);
}
