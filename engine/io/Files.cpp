#include "engine/io/Files.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include <fcntl.h>
#include <unistd.h>

#include "engine/core/Log.h"

namespace fs = std::filesystem;

static std::string dataFolder;

std::string Files::DataFolder() {
    if (dataFolder.empty()) {
        const char *data = std::getenv("XDG_DATA_HOME"), *home = std::getenv("HOME");
        dataFolder =
            data && *data ? std::string(data) + "/nookly" : std::string(home ? home : ".") + "/.local/share/nookly";
    }
    return dataFolder;
}
void Files::SetDataFolder(std::string folder) { dataFolder = std::move(folder); }

std::optional<std::string> Files::Read(const std::string& path) {
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return std::nullopt;
    std::string data;
    char part[65536];
    ssize_t n;
    while ((n = read(file, part, sizeof part)) > 0) data.append(part, static_cast<size_t>(n));
    close(file);
    if (n < 0) return std::nullopt;
    return data;
}

bool Files::Write(const std::string& path, std::string_view data, int mode) {
    std::error_code error;
    fs::create_directories(fs::path(path).parent_path(), error);
    std::string beside = path + ".new";
    unlink(beside.c_str());  // a leftover may have another mode
    int file = open(beside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, mode);
    bool good = file >= 0;
    while (good && !data.empty()) {
        ssize_t n = write(file, data.data(), data.size());
        good = n > 0;
        if (good) data.remove_prefix(static_cast<size_t>(n));
    }
    if (file >= 0) good = close(file) == 0 && good;
    good = good && rename(beside.c_str(), path.c_str()) == 0;
    if (!good) Log::Error("cannot write " + path);
    return good;
}

int64_t Files::FreeSpace(const std::string& folder) {
    std::error_code error;
    fs::path place = fs::absolute(folder, error);
    while (!fs::exists(place, error) && place.has_relative_path()) place = place.parent_path();
    fs::space_info space = fs::space(place, error);
    return error ? 0 : static_cast<int64_t>(space.available);
}

bool Files::Delete(const std::string& path) {
    std::error_code error;
    return fs::remove(path, error);
}
bool Files::Exists(const std::string& path) {
    std::error_code error;
    return fs::exists(path, error);
}
bool Files::Rename(const std::string& from, const std::string& to) { return rename(from.c_str(), to.c_str()) == 0; }
int64_t Files::Size(const std::string& path) {
    std::error_code error;
    auto size = fs::file_size(path, error);
    return error ? -1 : static_cast<int64_t>(size);
}
std::vector<std::string> Files::List(const std::string& folder) {
    std::vector<std::string> names;
    std::error_code error;
    for (auto& entry : fs::directory_iterator(folder, error)) names.push_back(entry.path().filename());
    std::sort(names.begin(), names.end());
    return names;
}

bool Files::StaysInside(std::string_view path) {
    if (path.empty() || path[0] == '/' || path[0] == '\\' || path.find('\0') != path.npos) return false;
    if (path.size() > 1 && path[1] == ':') return false;
    for (size_t at = 0; at <= path.size();) {
        size_t end = std::min(path.find_first_of("/\\", at), path.size());
        if (path.substr(at, end - at) == "..") return false;
        at = end + 1;
    }
    return true;
}
