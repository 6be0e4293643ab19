// Packs folders of the content into bundles: those that ship with the app, and those that only the content server has.
//   bundles FOLDER
// Or a newer version of all of them for players who have the app, in a folder for the content servers.
//   bundles FOLDER VERSION TARGET
#include <cstdio>

#include "engine/core/Number.h"
#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "game/resources/VOTAConfig.h"
#include "tools/bundles/PackedContent.h"

namespace {
struct Bundle {
    const char *name, *folder;
    bool ships;
};
}  // namespace

static constexpr Bundle bundles[] = {
    {"table", "Tables/0", true},    {"rooms_common", "Rooms/Common", true},
    {"room4", "Rooms/room4", true}, {"room5", "Rooms/room5", true},
    {"music", "Music", false},
};

// Without the music of rooms, which is played from its own file.
static std::vector<ZipFile::Entry> filesOf(const Bundle& bundle) {
    auto files = FilesBelow(bundle.folder);
    std::erase_if(files, [](auto& file) { return file.name.find("/music/") != std::string::npos; });
    return files;
}

static Dict<std::string, std::string> pack(const std::string& content, int version) {
    Resources::SetFolder(content);
    PackedContent packed(version);
    for (const Bundle& bundle : bundles) packed.Add(bundle.name, filesOf(bundle));
    return packed.Files();
}

static void write(const std::string& path, const std::string& file) {
    if (!Files::Write(path, file)) throw Error("cannot write " + path);
}

static void packForTheApp(const std::string& content) {
    Set<std::string> onlyOnTheServer;
    for (const Bundle& bundle : bundles)
        if (!bundle.ships) onlyOnTheServer.Add(bundle.name);
    for (const auto& [name, file] : pack(content, VOTAConfig::OTAVersion))
        write(content + (onlyOnTheServer.Has(name) ? "/Server/ota/" : "/ota/") + name, file);
}

static void packUpdate(const std::string& content, const std::string& number, const std::string& target) {
    int version = 0;
    if (!TryParse(number, version) || version <= VOTAConfig::OTAVersion)
        throw Error(Format("\"{0}\" is no version above {1}, which the app has", number, VOTAConfig::OTAVersion));
    const std::string folder = Format("{0}/{1}/{2}/", target, version, VOTAConfig::OTAServerUrlPlatform);
    for (const auto& [name, file] : pack(content, version)) write(folder + name, file);
}

int main(int argc, char** argv) {
    if (argc != 2 && argc != 4) {
        std::fputs("usage: bundles FOLDER [VERSION TARGET]\n", stderr);
        return 2;
    }
    const bool isUpdate = argc == 4;
    const auto run = [&] { isUpdate ? packUpdate(argv[1], argv[2], argv[3]) : packForTheApp(argv[1]); };
    return engine::guard("packing", run) && Log::errors == 0 ? 0 : 1;
}
