// Files of the app. A file is always whole: it is written beside its place and then moved there, so
// after a kill or a power cut it is the old one or the new.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class Files {
public:
    static std::string DataFolder();  // what the app keeps: saves, preferences, caches
    static void SetDataFolder(std::string folder);
    // Keeps other processes out until this one ends. False when another one is there.
    static bool LockDataFolder();

    static std::optional<std::string> Read(const std::string& path);
    static std::optional<std::string> ReadStart(const std::string& path, size_t most);  // its first bytes
    // Write and WriteBehind make missing folders. True from Write: the file is there for good; it waits for the disk.
    static bool Write(const std::string& path, std::string_view data, int mode = 0644);
    // Leaves the waiting to a thread, once there is one. Files are written in order, and are never seen older than
    // they were written. What fails is logged, and tried again with the next.
    static bool WriteBehind(const std::string& path, std::string_view data, int mode = 0644);
    static void UseThread(bool use);
    static bool HasThread();
    static bool Flush();  // waits for all that was written behind; false when some of it has failed

    static bool Delete(const std::string& path);
    static bool Exists(const std::string& path);
    static bool IsMissing(const std::string& path);  // false also when that cannot be told
    // Moves it to `path`.damaged1, or the next number that is free.
    static bool KeepAside(const std::string& path, const std::string& why = "damaged");
    static bool Rename(const std::string& from, const std::string& to);
    static int64_t Size(const std::string& path);                     // -1 when there is none
    static int64_t FreeSpace(const std::string& folder);              // bytes on its drive; 0 when that is not known
    static std::vector<std::string> List(const std::string& folder);  // names, sorted

    // False for what leads out of a folder: an absolute path, or ".." as a part. Names from outside pass through this.
    static bool StaysInside(std::string_view path);
};
