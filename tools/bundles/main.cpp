// Packs folders of the content into bundles: those that ship with the app, and those that only the content server has.
//   bundles FOLDER
#include <cstdio>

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

static void pack(const std::string& content) {
    Resources::SetFolder(content);
    PackedContent packed(VOTAConfig::OTAVersion);
    for (const Bundle& bundle : bundles) packed.Add(bundle.name, filesOf(bundle));
    Set<std::string> onlyOnTheServer;
    for (const Bundle& bundle : bundles)
        if (!bundle.ships) onlyOnTheServer.Add(bundle.name);
    for (const auto& [name, file] : packed.Files()) {
        const std::string path = content + (onlyOnTheServer.Has(name) ? "/Server/ota/" : "/ota/") + name;
        if (!Files::Write(path, file)) throw Error("cannot write " + path);
    }
}

int main(int argc, char** argv) {
    if (argc != 2) {
        std::fputs("usage: bundles FOLDER\n", stderr);
        return 2;
    }
    return engine::guard("packing", [&] { pack(argv[1]); }) && Log::errors == 0 ? 0 : 1;
}
