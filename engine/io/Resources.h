// What ships with the app: files under content/, named without their extension: "Tables/0/item_0". A miss is cheap and
// silent; a name that leads out of the folder is a miss.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Pointers.h"

class ZipFile;

// Tells whether a file is another one now, without reading it.
struct ResourceMark {
    int64_t length = -1;                    // -1: there is no such file
    std::optional<uint32_t> checksum = {};  // only bundles know it
    bool IsOfTheSame(const ResourceMark& other) const {
        return length == other.length && (!checksum || !other.checksum || checksum == other.checksum);
    }
};

class Resources {
public:
    static std::optional<std::string> Text(const std::string& name);
    static std::optional<std::string> Start(const std::string& name, size_t most);  // its first bytes
    // For who needs a file again and again, but seldom: it reads it each time, also when the bundle has gone by then.
    // Empty: there is none, or it cannot be read.
    static std::function<std::string()> Reader(const std::string& name);
    static ResourceMark MarkOf(const std::string& name);
    static bool Has(const std::string& name);
    static std::string Path(const std::string& name);  // empty when there is none; "name.ext" finds just that file

    static std::vector<std::string> Below(const std::string& folder);  // "folder/name.ext", sorted

    // Files that lie over the app's own until they are taken away. Capitals in their names make no difference.
    static void Cover(const Shared<ZipFile>& files);
    static void Uncover(const Shared<ZipFile>& files);
    static inline Signal<const std::vector<std::string>&> changed;  // what was read of these files is old

    static const std::string& Folder();
    static void SetFolder(std::string folder);  // also reads again what is there
};
