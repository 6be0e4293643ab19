/*
 * Exercises searching, reading, writing, copying and deleting files, and the joining of paths, on
 * a small real folder tree. The fixture writes each file with its own relative name as content, so
 * a later read shows which source a copied file came from. Results are compared as paths relative
 * to the root.
 */
#include "game/runtime/VFileUtil.h"
#include "game/runtime/VPath.h"

namespace {
struct FilesAndPaths : Game {
    std::string root = dataFolder + "/files";
    FilesAndPaths() {
        for (const char* name : {"b.txt", "a.json", "sub/c.txt", "sub/deep/d.txt", "skip/e.txt"})
            VFileUtil::SaveFile(root, name, name);
    }
    std::string Found(const List<std::string>& files) {
        List<std::string> names;
        // Cuts off the root and the slash after it, hence the extra 1.
        for (auto& file : files) names.push_back(file.substr(root.size() + 1));
        return Join(names, " ");
    }
};
}  // namespace

TEST_F(FilesAndPaths, ASearchLeavesOutWhatIsExcepted) {
    EXPECT_EQ(Found(VFileUtil::SearchFiles(root)), "a.json b.txt skip/e.txt sub/c.txt sub/deep/d.txt");
    // The pattern drops a.json, the first list excludes a folder and the second a file name.
    EXPECT_EQ(Found(VFileUtil::SearchFiles(root, "*.txt", {"/skip"}, {"d.txt"})), "b.txt sub/c.txt");
    // The root's own folder is called files, so this exception matches above everything that could
    // be found.
    EXPECT_TRUE(VFileUtil::SearchFiles(root, "*", {"files"}).empty());
    EXPECT_ANY_THROW(VFileUtil::SearchFiles(root + "/none"));
    EXPECT_EQ(VFileUtil::SearchSimilarityFiles(root, "."), (List<std::string>{".", "."}));
}

TEST_F(FilesAndPaths, TextsMayHaveAByteOrderMark) {
    std::string file = root + "/new/text.txt";
    EXPECT_EQ(VFileUtil::ReadString(file), std::nullopt);
    for (auto encoding : AllOf<ENCODE_TYPE>()) {
        VFileUtil::WriteString(file, "中", encoding);
        EXPECT_EQ(VFileUtil::ReadString(file, encoding), "中");
        // The character takes three bytes in UTF-8, and the byte order mark adds three more,
        // giving 6.
        EXPECT_EQ(VFileUtil::LoadFile(root + "/new", "text.txt")->size(), encoding == ENCODE_TYPE::UTF8BOM ? 6u : 3u);
    }
    // A regular file stands where a folder would be needed, so the write must fail.
    EXPECT_THROW(VFileUtil::SaveFile(file + "/below", ""), Error);
    EXPECT_TRUE(Logged("cannot write"));
    VFileUtil::DelFile(file);
    // Deleting a file that is already gone must not throw.
    VFileUtil::DelFile(file);
    EXPECT_FALSE(VFileUtil::CheckFileExits(file));
}

TEST_F(FilesAndPaths, ACopyReplacesFilesUnlessItMayNot) {
    std::string to = root + "/copy";
    VFileUtil::DirectoryCopy(root + "/sub", to, {"d.txt"});
    EXPECT_EQ(Found(VFileUtil::SearchFiles(to)), "copy/c.txt");
    VFileUtil::WriteString(to + "/c.txt", "mine");
    // With false an existing c.txt keeps its text, while the missing deep/d.txt is still copied.
    VFileUtil::DirectoryCopy(root + "/sub", to, {}, false);
    EXPECT_EQ(VFileUtil::ReadString(to + "/c.txt"), "mine");
    EXPECT_EQ(VFileUtil::ReadString(to + "/deep/d.txt"), "sub/deep/d.txt");
    VPath::CopyFile(root + "/sub", to);
    EXPECT_EQ(VFileUtil::ReadString(to + "/c.txt"), "sub/c.txt");
    // This copy takes the files directly in the folder and does not descend into deep.
    VPath::CopyFile(root + "/sub", root + "/flat");
    EXPECT_EQ(Found(VFileUtil::SearchFiles(root + "/flat")), "flat/c.txt");
    EXPECT_THROW(VFileUtil::CopyFile(root, to, "none"), Error);
}

TEST_F(FilesAndPaths, EmptyFoldersGo) {
    VFileUtil::MakeDirs(root + "/empty/a/b");
    VFileUtil::MakeDirs(root + "/sub/empty/x.txt", true);
    EXPECT_TRUE(VPath::RemoveEmptyDirectory(root + "/empty"));
    // False means that the folder itself stays because it holds files; its empty subfolder is
    // removed all the same.
    EXPECT_FALSE(VPath::RemoveEmptyDirectory(root + "/sub"));
    EXPECT_FALSE(Resources::Has(root + "/sub/empty"));
    EXPECT_EQ(Found(VFileUtil::SearchFiles(root + "/sub")), "sub/c.txt sub/deep/d.txt");
    EXPECT_FALSE(VPath::RemoveEmptyDirectory(root + "/none"));
    EXPECT_THROW(VPath::RemoveEmptyDirectory(""), Error);
}

// A rooted part discards the parts before it, an empty part adds no slash, and an address that
// already has a scheme gets no file prefix.
TEST_F(Game, PathsAreJoinedWithForwardSlashes) {
    struct {
        List<std::string> parts;
        const char *joined, *address;
    } cases[] = {
        {{"a", "b\\c"}, "a/b/c", "file:///a/b/c"},
        {{"a/", "", "b"}, "a/b", "file:///a/b"},
        {{"a", "/data/a"}, "/data/a", "file:///data/a"},
        {{"http://x/", "y"}, "http://x/y", "http://x/y"},
    };
    for (auto& c : cases) {
        EXPECT_EQ(VPath::GetCombinePath(c.parts), c.joined);
        EXPECT_EQ(VPath::GetRemotePath(c.parts), c.address);
    }
}
