// Bundles and the list of them, as content servers have them. A bundle is an archive of files with their paths below
// content/.
//
//   PackedContent packed(431);
//   packed.Add("room4", {{"Rooms/room4/RoomDialog.yaml", "..."}});
//   packed.Files()["list"]
#pragma once
#include "engine/io/ZipFile.h"
#include "game/resources/records/VResourceRecord.h"

class PackedContent {
public:
    explicit PackedContent(int version) { _list.Version = static_cast<uint32_t>(version); }
    // Bundles that are not added stay as the older list has them.
    PackedContent(int version, const std::string& olderList);

    // The list does not name what is `alsoInTheApp`: nobody waits for that while the bundle is on its way.
    void Add(const std::string& bundle, std::vector<ZipFile::Entry> files,
             std::vector<ZipFile::Entry> alsoInTheApp = {});
    Dict<std::string, std::string> Files() const;  // by name: "list", and each bundle that was added

private:
    VResourceRecord _list;
    Dict<std::string, std::string> _bundles;
};

// All files below a folder of the content.
std::vector<ZipFile::Entry> FilesBelow(const std::string& folder);
