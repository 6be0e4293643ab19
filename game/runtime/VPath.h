// Paths with forward slashes, and whole folders.
#pragma once

class VPath {
public:
    static std::string GetRegularPath(std::string path);
    static std::string GetCombinePath(const List<std::string>& parts);  // an absolute part replaces those before it
    static std::string GetRemotePath(const List<std::string>& parts);   // as an address: "file:///data/a"

    static std::string WithoutEnding(const std::string& path);
    static std::string NameOf(const std::string& path);  // of its file, without folder and ending

    static void CopyFolder(const std::string& srcPath, const std::string& tarPath);
    // Of a folder only the files right in it.
    static void CopyFile(const std::string& srcPath, const std::string& tarPath);
    // With the empty folders in it. False when it stays.
    static bool RemoveEmptyDirectory(const std::string& directoryName);
};
