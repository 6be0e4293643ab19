/*
 * Searches, reads, writes and copies files by path. Searching and copying of folders rest on look,
 * which lists one folder in sorted order, and both recurse into the folders it finds. Writing ends
 * in SaveFile with a full path, which throws on failure, while reading answers an empty optional.
 * Log and error texts made here go through folderOf, so they leave out the file's name.
 */
#include "game/runtime/VFileUtil.h"

#include <filesystem>
#include <set>

#include <fnmatch.h>

#include "engine/io/Files.h"
#include "game/runtime/VPath.h"

namespace fs = std::filesystem;

static constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";

static std::string join(const std::string& path, const std::string& fileName) {
    return VPath::GetCombinePath({path, fileName});
}

// For messages: a save is named after the device, and whoever knows that name gets into a guest's account.
static std::string folderOf(const std::string& filePath) { return fs::path(filePath).parent_path().string(); }

// Compares plain endings, not extensions: "a.meta" ends with "meta" as well as with ".meta". An
// empty list matches nothing, but an empty ending matches every path.
static bool endsWithOne(const std::string& path, const List<std::string>& endings) {
    return std::any_of(endings.begin(), endings.end(), [&](auto& ending) { return path.ends_with(ending); });
}

// Files and folders, each sorted by name.
static std::pair<std::set<std::string>, std::set<std::string>> look(const std::string& folder) {
    // The directory iterator promises no order; the sets give the same order on each run.
    std::pair<std::set<std::string>, std::set<std::string>> found;
    // A link to a folder counts as a folder, since is_directory follows links. A folder that is
    // missing or cannot be opened throws here.
    for (auto& entry : fs::directory_iterator(folder))
        (entry.is_directory() ? found.second : found.first).insert(entry.path().filename());
    return found;
}

// ---- searching ----

List<std::string> VFileUtil::SearchFiles(const std::string& path, const std::string& searchPattern,
                                         const List<std::string>& exceptPaths, const List<std::string>& exceptFiles) {
    List<std::string> all;
    // Looks anywhere in the path, including the part the caller passed in: "tmp" also excludes a
    // search that starts in "/data/tmpfiles".
    auto isExcept = [&](auto& part) { return path.find(part) != path.npos; };
    // Returns before the folder is listed, so nothing below an excluded folder is visited either.
    if (std::any_of(exceptPaths.begin(), exceptPaths.end(), isExcept)) return all;
    auto [files, folders] = look(path);
    for (auto& name : files) {
        std::string file = join(path, name);
        // The pattern is matched against the bare name, the exceptions against the joined path.
        // fnmatch answers 0 for a match, and without flags "*" also takes names that begin with a
        // dot.
        if (fnmatch(searchPattern.c_str(), name.c_str(), 0) == 0 && !endsWithOne(file, exceptFiles))
            all.push_back(file);
    }
    // The folder's own files are in the list by now; those of each subfolder follow as a block, so
    // the list as a whole is not sorted by path.
    for (auto& name : folders)
        for (auto& file : SearchFiles(join(path, name), searchPattern, exceptPaths, exceptFiles)) all.push_back(file);
    return all;
}

List<std::string> VFileUtil::SearchSimilarityFiles(const std::string& path, const std::string& similarityName) {
    auto files = look(path).first;
    auto similar = [&](auto& name) { return name.find(similarityName) != name.npos; };
    // This is the constructor with count and value: three matching names give three copies of
    // similarityName.
    return List<std::string>(std::count_if(files.begin(), files.end(), similar), similarityName);
}

bool VFileUtil::CheckFileExits(const std::string& path) {
    // With the error code a missing or unreachable path answers false instead of throwing. Folders
    // answer false too.
    std::error_code error;
    return fs::is_regular_file(path, error);
}

// ---- reading and writing ----

std::optional<std::string> VFileUtil::LoadFile(const std::string& path, const std::string& fileName) {
    // Gives the bytes as they are; unlike ReadString it keeps a byte order mark.
    return Files::Read(join(path, fileName));
}

std::optional<std::string> VFileUtil::ReadString(const std::string& filePath, ENCODE_TYPE) {
    auto text = Files::Read(filePath);
    // Removes the three bytes of the mark, which would otherwise stand before the first character
    // and upset parsers.
    if (text && text->starts_with(byteOrderMark)) text->erase(0, byteOrderMark.size());
    return text;
}

void VFileUtil::SaveFile(const std::string& path, const std::string& fileName, std::string_view datas) {
    SaveFile(join(path, fileName), datas);
}
void VFileUtil::SaveFile(const std::string& filePath, std::string_view datas) {
    if (!Files::Write(filePath, datas)) throw Error("not saved: a file in " + folderOf(filePath));
}
void VFileUtil::WriteString(const std::string& filePath, const std::string& content, ENCODE_TYPE encodeType) {
    // Only UTF8BOM adds the mark; the other encodings write the content unchanged. ReadString
    // takes the mark off again, so a round trip gives back the same text.
    SaveFile(filePath, encodeType == ENCODE_TYPE::UTF8BOM ? std::string(byteOrderMark) + content : content);
}

// ---- folders, copies ----

void VFileUtil::MakeDirs(const std::string& path, bool pathIsFile) {
    fs::path folder = pathIsFile ? fs::path(path).parent_path() : fs::path(path);
    // A bare file name such as "a.txt" has an empty parent, and there is nothing to create.
    // Folders that exist already are no error.
    if (!folder.empty()) fs::create_directories(folder);
}

void VFileUtil::DelFile(const std::string& filePath) {
    // A missing file is passed over silently, and a folder is left alone because it is no regular
    // file.
    if (CheckFileExits(filePath)) fs::remove(filePath);
}
void VFileUtil::DelFile(const std::string& path, const std::string& fileName) { DelFile(join(path, fileName)); }

void VFileUtil::CopyFile(const std::string& srcPath, const std::string& destPath, const std::string& fileName) {
    std::string from = join(srcPath, fileName), to = join(destPath, fileName);
    Log::Info("outPutFilePath===" + folderOf(to));
    Log::Info("inPutFilePath===" + folderOf(from));
    CopyFile(from, to);
}
void VFileUtil::CopyFile(const std::string& from, const std::string& to) {
    // The whole file is held in memory. It is read before anything is written, so a failed read
    // leaves the target as it was.
    auto data = Files::Read(from);
    if (!data) throw Error("cannot read a file in " + folderOf(from));
    SaveFile(to, *data);
}

void VFileUtil::DirectoryCopy(const std::string& sourceDirName, const std::string& destDirName,
                              const List<std::string>& exceptFiles, bool overWrite) {
    auto [files, folders] = look(sourceDirName);
    // Comes before the copying, and runs for empty source folders too, so the whole tree of
    // folders is reproduced.
    MakeDirs(destDirName);
    for (auto& name : files) {
        std::string to = join(destDirName, name);
        // The exceptions are tested against the target path, and apply to files only. Without
        // overWrite, a file that is already at the target stays. An error in one file ends the
        // copy, and those copied before it remain.
        if (!endsWithOne(to, exceptFiles) && (overWrite || !CheckFileExits(to)))
            CopyFile(join(sourceDirName, name), to);
    }
    // Files in the target that the source does not have are not removed, on any level.
    for (auto& name : folders)
        DirectoryCopy(join(sourceDirName, name), join(destDirName, name), exceptFiles, overWrite);
}
