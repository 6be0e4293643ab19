// Bundles for a test, with the states that features ask for. A test begins without any, as if the start had compared
// them; a RealGame compares them itself, unless a test sets one.
#pragma once
#include "engine/io/ZipFile.h"
#include "game/resources/VResourceStatus.h"
#include "game/resources/loading/VTaskPool.h"
#include "game/resources/records/VResourceRecord.h"

class Bundles {
public:
    // With assets by their paths, "Rooms/room2/RoomDialog". None: there is no such bundle any more.
    static void Set(const std::string& name, VResourceStatus status, const List<std::string>& assets = {});
    static bool IsLoaded(const std::string& name);
    // What features hear while one is downloaded.
    static void Report(const std::string& name, VTaskStatus status, float progress = 0);

    // A bundle as a record lists it, with its archive.
    struct Packed {
        Shared<VAssetBundleInfo> info;
        std::string archive;
    };
    static Packed Pack(const std::string& name, std::vector<ZipFile::Entry> files = {}, int version = 430);
};
