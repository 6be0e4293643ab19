// Files of the app. A file is always whole: it is written beside its place and then moved there.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Files {
public:
    static std::string DataFolder();  // what the app keeps: saves, preferences, caches
    static void SetDataFolder(std::string folder);

    static std::optional<std::string> Read(const std::string& path);
    static bool Write(const std::string& path, std::string_view data, int mode = 0644);  // makes missing folders
    static bool Delete(const std::string& path);
    static bool Exists(const std::string& path);
    static bool Rename(const std::string& from, const std::string& to);
    static int64_t Size(const std::string& path);                     // -1 when there is none
    static int64_t FreeSpace(const std::string& folder);  // bytes on its drive; 0 when that is not known
    static std::vector<std::string> List(const std::string& folder);  // names, sorted

    // False for what leads out of a folder: an absolute path, or ".." as a part. Names from outside pass through this.
    static bool StaysInside(std::string_view path);
};
