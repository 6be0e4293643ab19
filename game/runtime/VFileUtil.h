// Searching, reading, writing and copying files. What is written is whole or not there: the old file stays until the
// new one is complete. A file that cannot be written is an error.
#pragma once

NAMED_ENUM(ENCODE_TYPE, UTF8, DEFAULT, UTF8BOM)  // DEFAULT, the system's own, is UTF-8 everywhere we run

class VFileUtil {
public:
    // All files in and below the folder, its own first. Leaves out folders whose path holds one of `exceptPaths`, and
    // files whose path ends with one of `exceptFiles`.
    static List<std::string> SearchFiles(const std::string& path, const std::string& searchPattern = "*",
                                         const List<std::string>& exceptPaths = {},
                                         const List<std::string>& exceptFiles = {});
    // Holds `similarityName` itself, once for each file right in the folder whose name contains it.
    static List<std::string> SearchSimilarityFiles(const std::string& path, const std::string& similarityName);
    static bool CheckFileExits(const std::string& path);

    static std::optional<std::string> LoadFile(const std::string& path, const std::string& fileName);
    // Leaves out a byte order mark, whatever encoding is asked for.
    static std::optional<std::string> ReadString(const std::string& filePath,
                                                 ENCODE_TYPE encodeType = ENCODE_TYPE::UTF8);
    static void SaveFile(const std::string& path, const std::string& fileName, std::string_view datas);
    static void SaveFile(const std::string& filePath, std::string_view datas);
    static void WriteString(const std::string& filePath, const std::string& content,
                            ENCODE_TYPE encodeType = ENCODE_TYPE::UTF8);

    static void MakeDirs(const std::string& path, bool pathIsFile = false);
    static void DelFile(const std::string& filePath);
    static void DelFile(const std::string& path, const std::string& fileName);
    static void CopyFile(const std::string& srcPath, const std::string& destPath, const std::string& fileName);
    static void CopyFile(const std::string& from, const std::string& to);
    static void DirectoryCopy(const std::string& sourceDirName, const std::string& destDirName,
                              const List<std::string>& exceptFiles = {}, bool overWrite = true);
};
