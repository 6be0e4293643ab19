// Paths with forward slashes, and whole folders.
#pragma once

class VPath {
public:
    static std::string GetRegularPath(std::string path);
    static std::string GetCombinePath(const List<std::string>& parts);  // an absolute part replaces those before it
    static std::string GetRemotePath(const List<std::string>& parts);   // as an address: "file:///data/a"

    static void CopyFolder(const std::string& srcPath, const std::string& tarPath);
    static void CopyFile(const std::string& srcPath,
                         const std::string& tarPath);  // a folder: only the files right in it
    static bool RemoveEmptyDirectory(
        const std::string& directoryName);  // with the empty ones in it; false when it stays
};
