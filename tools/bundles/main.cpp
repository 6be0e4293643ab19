// Packs the content for the app:
//   bundles FOLDER
// Or a newer version of it for players who have the app whose content is in RELEASED:
//   bundles FOLDER VERSION TARGET RELEASED
#include <cstdio>

#include "engine/core/Number.h"
#include "game/resources/VOTAConfig.h"
#include "tools/bundles/Packing.h"

static int newVersion(const std::string& number) {
    int version = 0;
    if (!TryParse(number, version) || version <= VOTAConfig::OTAVersion)
        throw Error(Format("\"{0}\" is no version above {1}, which the app has", number, VOTAConfig::OTAVersion));
    return version;
}

int main(int argc, char** argv) {
    if (argc != 2 && argc != 5) {
        std::fputs("usage: bundles FOLDER [VERSION TARGET RELEASED]\n", stderr);
        return 2;
    }
    const auto run = [&] {
        if (argc == 2) return Packing::ForTheApp(argv[1]);
        Packing::Update(argv[1], newVersion(argv[2]), argv[3], argv[4]);
    };
    return engine::guard("packing", run) && Log::errors == 0 ? 0 : 1;
}
