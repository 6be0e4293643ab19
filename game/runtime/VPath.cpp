#include "game/runtime/VPath.h"

#include <filesystem>

#include "game/runtime/VFileUtil.h"

namespace fs = std::filesystem;

std::string VPath::GetRegularPath(std::string path) {
    std::replace(path.begin(), path.end(), '\\', '/');
    return path;
}

std::string VPath::GetCombinePath(const List<std::string>& parts) {
    fs::path all;
    for (auto& part : parts)
        if (!part.empty()) all /= part;
    return GetRegularPath(all);
}

std::string VPath::GetRemotePath(const List<std::string>& parts) {
    std::string path = GetCombinePath(parts);
    if (path.find("://") != path.npos) return path;
    return (path.starts_with('/') ? "file://" : "file:///") + path;
}

// A dot in a folder's name begins no ending.
std::string VPath::WithoutEnding(const std::string& path) {
    const size_t dot = path.rfind('.');
    return dot != path.npos && path.find('/', dot) == path.npos ? path.substr(0, dot) : path;
}

std::string VPath::NameOf(const std::string& path) { return WithoutEnding(path.substr(path.rfind('/') + 1)); }

void VPath::CopyFolder(const std::string& srcPath, const std::string& tarPath) {
    VFileUtil::MakeDirs(srcPath);  // a missing one counts as empty
    VFileUtil::DirectoryCopy(srcPath, tarPath);
}

void VPath::CopyFile(const std::string& srcPath, const std::string& tarPath) {
    if (fs::is_regular_file(srcPath)) return VFileUtil::CopyFile(srcPath, tarPath);
    if (!fs::is_directory(srcPath)) return;
    for (auto& entry : fs::directory_iterator(srcPath))
        if (entry.is_regular_file()) CopyFile(entry.path(), GetCombinePath({tarPath, entry.path().filename()}));
}

bool VPath::RemoveEmptyDirectory(const std::string& directoryName) {
    if (directoryName.empty()) throw Error("Directory name is invalid.");
    std::error_code error;
    for (auto& entry : fs::directory_iterator(directoryName, error))
        if (entry.is_directory(error) && !entry.is_symlink(error)) RemoveEmptyDirectory(entry.path());
    return fs::is_directory(directoryName, error) && fs::remove(directoryName, error);
}
