#include "engine/io/ZipFile.h"

#include <future>

#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/motion/AnimationClip.h"
#include "engine/scene/Template.h"
#include "engine/view/Pictures.h"

struct ZipFiles : Game {
    Shared<ZipFile> Open(std::string bytes) {
        const std::string path = Format("{0}/{1}.zip", dataFolder, ++written);
        Files::Write(path, bytes);
        return ZipFile::Open(path);
    }
    // `by` has to be as long as `old`, so that all places in the archive stay right.
    static std::string With(std::string bytes, const std::string& old, const std::string& by) {
        return Replace(bytes, old, by);
    }
    int written = 0;
};

static const std::vector<ZipFile::Entry> FILES{{"Rooms/Sofa.yaml", std::string(5000, 's')}, {"a.txt", "first"}};

TEST_F(ZipFiles, EqualContentGivesEqualBytesAndComesBack) {
    const std::string packed = ZipFile::Pack(FILES);
    EXPECT_EQ(packed, ZipFile::Pack({FILES[1], FILES[0]}));
    auto archive = Open(packed);
    ASSERT_TRUE(archive);
    EXPECT_EQ(archive->Names().size(), 2);
    for (auto& file : FILES) EXPECT_EQ(archive->Read(file.name), file.data) << file.name;
    EXPECT_FALSE(archive->Read("b.txt"));
}

TEST_F(ZipFiles, DamagedOnesAreRefusedAndSoAreNamesThatLeadOut) {
    const std::string packed = ZipFile::Pack(FILES);
    EXPECT_FALSE(Open(""));
    EXPECT_FALSE(Open("<html>no such file</html>"));
    for (size_t part = 1; part < 8; ++part) EXPECT_FALSE(Open(packed.substr(0, packed.size() * part / 8))) << part;
    EXPECT_TRUE(Logged("cannot open the archive"));
    for (const char* name : {"../.t", "/etc/", "a/../"}) {
        EXPECT_FALSE(Open(With(packed, "a.txt", name))) << name;
        EXPECT_TRUE(Logged(Format("it has an entry named \"{0}\"", name)));
    }
}

TEST_F(ZipFiles, AnEntryIsAsLongAsItStatesOrRefused) {
    const std::string packed = ZipFile::Pack(FILES);
    const std::string stated = {'\x88', '\x13', 0, 0};  // 5000
    for (int length : {4999, 5001, 1, 100000000}) {
        std::string lie(4, '\0');
        for (size_t i = 0; i < 4; ++i) lie[i] = static_cast<char>(length >> (8 * i));
        auto archive = Open(With(packed, stated, lie));
        if (archive) EXPECT_FALSE(archive->Read("Rooms/Sofa.yaml")) << length;
    }
    EXPECT_TRUE(Logged("cannot unpack Rooms/Sofa.yaml"));
}

TEST_F(ZipFiles, LieOverTheFilesOfTheAppUntilTheyAreTakenAway) {
    Files::Write(dataFolder + "/app/Rooms/sofa.yaml", "old");
    Files::Write(dataFolder + "/app/Rooms/lamp.yaml", "lamp");
    Resources::SetFolder(dataFolder + "/app");
    auto newer = Open(ZipFile::Pack({{"Rooms/sofa.yaml", "new"}, {"Rooms/bed.yaml", "bed"}}));
    auto newest = Open(ZipFile::Pack({{"Rooms/sofa.yaml", "newest"}}));
    auto sofa = [] { return Resources::Text("Rooms/sofa").value_or(""); };
    for (int time = 0; time < 2; ++time) Resources::Cover(newer);
    EXPECT_EQ(sofa(), "new");
    EXPECT_EQ(Resources::Text("rooms/SOFA.yaml"), "new");
    EXPECT_EQ(Resources::Start("Rooms/sofa", 2), "ne");
    EXPECT_EQ(Resources::Start("Rooms/lamp", 2), "la");
    EXPECT_EQ(Files::Read(Resources::Path("Rooms/sofa")), "new");
    EXPECT_EQ(Resources::Below("Rooms").size(), 3);
    Resources::Cover(newest);
    EXPECT_EQ(sofa(), "newest");
    Resources::Uncover(newest);
    EXPECT_EQ(sofa(), "new");
    Resources::Uncover(newer);
    EXPECT_EQ(sofa(), "old");
    EXPECT_FALSE(Resources::Has("Rooms/bed"));
}

TEST_F(ZipFiles, BringTemplatesClipsAndPictures) {
    auto files = Open(ZipFile::Pack({{"Dialogs/Later.yaml", "{node: later}"},
                                     {"Clips/later.json", R"({"later_open": {"length": 2}})"},
                                     {"Pictures/later.json", R"({"later_lamp": "coin"})"}}));
    auto seen = [] {
        return Format("{0} {1} {2}", HasTemplate("Dialogs/Later"), bool(AnimationClip::Find("later_open")),
                      Pictures::Has("later_lamp"));
    };
    EXPECT_EQ(seen(), "False False False");
    Resources::Cover(files);
    EXPECT_EQ(seen(), "True True True");
    Resources::Uncover(files);
    EXPECT_EQ(seen(), "False False False");
}

TEST_F(ZipFiles, RenewTemplatesThatWereCompiledAlready) {
    Files::Write(dataFolder + "/app/Widgets/Lamp.yaml", "{node: old}");
    Files::Write(dataFolder + "/app/Dialogs/Lamps.yaml", "{node: all}:\n- {like: Widgets/Lamp}");
    Resources::SetFolder(dataFolder + "/app");
    auto lamp = [] { return Instantiate("Dialogs/Lamps")->Child(0)->name; };
    auto newer = Open(ZipFile::Pack({{"Widgets/Lamp.yaml", "{node: new}"}}));
    EXPECT_EQ(lamp(), "old");
    Resources::Cover(newer);
    EXPECT_EQ(lamp(), "new");
    Resources::Uncover(newer);
    EXPECT_EQ(lamp(), "old");
}

TEST_F(ZipFiles, KeepTemplatesThatTheyBringAsTheyAre) {
    Files::Write(dataFolder + "/app/Widgets/Lamp.yaml", "{node: same}");
    Resources::SetFolder(dataFolder + "/app");
    auto compiled = [] { return Instantiate("Widgets/Lamp")->written; };
    const auto* before = compiled();
    Resources::Cover(Open(ZipFile::Pack({{"Widgets/Lamp.yaml", "{node: same}"}})));
    EXPECT_EQ(compiled(), before) << "older ones are never freed: a few more each time would add up";
}

TEST_F(ZipFiles, ACopyIsMadeOnceForThoseWhoNeedARealFile) {
    auto archive = Open(ZipFile::Pack(FILES));
    const std::string copy = archive->Unpack("a.txt");
    EXPECT_TRUE(copy.ends_with(".txt")) << copy;
    EXPECT_EQ(Files::Read(copy), "first");
    Files::Write(copy, "marked");
    EXPECT_EQ(Files::Read(archive->Unpack("a.txt")), "marked");
    EXPECT_EQ(archive->Unpack("b.txt"), "");

    EXPECT_EQ(Open(ZipFile::Pack(FILES))->Unpack("a.txt"), copy) << "the next start finds it";
    EXPECT_EQ(Files::Read(copy), "first") << "or makes it anew when it is not whole";
}

TEST_F(ZipFiles, TwoWithTheSameFilesCanBeUnpackedAtTheSameTime) {
    std::vector<ZipFile::Entry> files;
    for (int i = 0; i < 100; ++i) files.push_back({Format("{0}.txt", i), "the same"});
    const std::string bytes = ZipFile::Pack(files);
    auto copiesOf = [&files](const Shared<ZipFile>& archive) {
        return std::ranges::count_if(files, [&](auto& file) { return !archive->Unpack(file.name).empty(); });
    };
    auto others = std::async(std::launch::async, copiesOf, Open(bytes));
    EXPECT_EQ(copiesOf(Open(bytes)), 100);
    EXPECT_EQ(others.get(), 100);
}
