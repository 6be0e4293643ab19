/*
 * Gives the app its file calls, which share one FileWriter. Those that look at a file first wait
 * until nothing is on its way to it, so they see what was written behind. Delete and Rename also
 * drop what has failed for their paths, or a later retry would bring the old data back.
 */
#include "engine/io/Files.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/io/FileWriter.h"

namespace fs = std::filesystem;

static std::string dataFolder;

static FileWriter& writer() {
    // Made at the first use and destroyed when the program ends; its destructor then waits for the
    // queued writes.
    static FileWriter one;
    return one;
}

std::string Files::DataFolder() {
    if (dataFolder.empty()) {
        // A variable that is set but empty counts as none for XDG_DATA_HOME. The answer is kept,
        // so later changes to the environment do not matter.
        const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
        dataFolder =
            data && *data ? std::string(data) + "/nookly" : std::string(home ? home : ".") + "/.local/share/nookly";
    }
    return dataFolder;
}
void Files::SetDataFolder(std::string folder) { dataFolder = std::move(folder); }

bool Files::LockDataFolder() {
    std::error_code error;
    fs::create_directories(DataFolder(), error);
    // flock belongs to this one opening, so a second call would be refused even in the same
    // process. O_CLOEXEC keeps programs started from here from holding the lock on.
    int folder = open(DataFolder().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return true;  // whoever reads it will tell what is wrong
    // The lock lasts as long as the folder is open, so it stays open. Where there are no locks, nobody is kept out.
    if (flock(folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    close(folder);
    return false;
}

std::optional<std::string> Files::Read(const std::string& path) { return ReadStart(path, std::string::npos); }

std::optional<std::string> Files::ReadStart(const std::string& path, size_t most) {
    writer().Await(path);
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return std::nullopt;
    struct stat status;
    std::string data;
    if (fstat(file, &status) == 0) data.reserve(std::min(static_cast<size_t>(status.st_size), most));
    char part[65536];
    ssize_t n;
    // With most at 100000, a large file is read as 65536 bytes, then 34464, then 0, which ends the
    // loop just as the end of the file does. An error halfway gives nothing rather than a part.
    while ((n = read(file, part, std::min(sizeof part, most - data.size()))) > 0)
        data.append(part, static_cast<size_t>(n));
    close(file);
    if (n < 0) return std::nullopt;
    return data;
}

bool Files::Write(const std::string& path, std::string_view data, int mode) {
    return writer().WriteNow(path, data, mode);
}
bool Files::WriteBehind(const std::string& path, std::string_view data, int mode) {
    return writer().WriteBehind(path, data, mode);
}
void Files::UseThread(bool use) { writer().UseThread(use); }
bool Files::HasThread() { return writer().HasThread(); }
bool Files::Flush() { return writer().Flush(); }

int64_t Files::FreeSpace(const std::string& folder) {
    std::error_code error;
    // The folder may not have been made yet, so this climbs to the nearest one above it that
    // exists.
    fs::path place = fs::absolute(folder, error);
    while (!fs::exists(place, error) && place.has_relative_path()) place = place.parent_path();
    fs::space_info space = fs::space(place, error);
    return error ? 0 : static_cast<int64_t>(space.available);
}

bool Files::Delete(const std::string& path) {
    writer().Forget(path);
    std::error_code error;
    return fs::remove(path, error);
}
bool Files::Exists(const std::string& path) {
    writer().Await(path);
    return access(path.c_str(), F_OK) == 0;
}
bool Files::IsMissing(const std::string& path) {
    writer().Await(path);
    struct stat status;
    return lstat(path.c_str(), &status) != 0 && errno == ENOENT;
}
bool Files::KeepAside(const std::string& path, const std::string& why) {
    for (int number = 1;; ++number) {
        const std::string aside = path + "." + why + std::to_string(number);
        // Exists also says false for a link that leads nowhere, or where access is denied. Rename
        // would replace what is there, so IsMissing has to agree first.
        if (!Exists(aside)) return IsMissing(aside) && Rename(path, aside);
    }
}
bool Files::Rename(const std::string& from, const std::string& to) {
    writer().Forget(from);
    writer().Forget(to);
    return rename(from.c_str(), to.c_str()) == 0;
}
int64_t Files::Size(const std::string& path) {
    writer().Await(path);
    std::error_code error;
    auto size = fs::file_size(path, error);
    return error ? -1 : static_cast<int64_t>(size);
}
std::vector<std::string> Files::List(const std::string& folder) {
    // Waits for deeper folders, too. A write under way could otherwise show up in the list under
    // its passing name.
    writer().AwaitBelow(folder);
    std::vector<std::string> names;
    std::error_code error;
    for (auto& entry : fs::directory_iterator(folder, error)) names.push_back(entry.path().filename());
    std::sort(names.begin(), names.end());
    return names;
}

bool Files::StaysInside(std::string_view path) {
    // A zero byte would end the path early for the system, which would then open another name than
    // the one checked.
    if (path.empty() || path[0] == '/' || path[0] == '\\' || path.find('\0') != path.npos) return false;
    if (path.size() > 1 && path[1] == ':') return false;
    // Parts end at either kind of slash: "a/../b" is refused, "a..b" passes. Only the text is
    // judged; links on the disk are not looked at.
    for (size_t at = 0; at <= path.size();) {
        size_t end = std::min(path.find_first_of("/\\", at), path.size());
        if (path.substr(at, end - at) == "..") return false;
        at = end + 1;
    }
    return true;
}
