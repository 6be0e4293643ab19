#include "tools/bundles/Packing.h"

#include "engine/io/Files.h"
#include "engine/io/ZipFile.h"
#include "game/tables/defs/VTableM3Level.h"
#include "tests/game/home/Homes.h"

// A small content of its own, for an app that has only one drawn chair.
struct PackedUpdate : Game {
    const std::string content = dataFolder + "/content", released = dataFolder + "/released";

    PackedUpdate() {
        Add(released, "Rooms/winter/chair_1.yaml");
        Add(released, "Tables/0/item_0.txt");
        Add(released, "theme.json", R"({"colors": {"moss": ["#6B8E4E"]}})");
        for (const char* folder : {"Rooms/Common", "Rooms/room4", "Rooms/room5", "Music"})
            Add(content, std::string(folder) + "/something.yaml");
    }
    static void Add(const std::string& folder, const std::string& file, const std::string& text = "") {
        Files::Write(folder + "/" + file, text);
    }
    void Name(const Table& table, const std::string& column, const std::string& file) const {
        List<std::string> row = table.EmptyRow();
        row[0] = "61";
        Change(row, table, {{column.c_str(), file}});
        Add(content, Format("Tables/0/{0}_0.txt", table.GetInstanceFile()), Join(row, "\t") + "\n");
    }
    void Pack(int version = 431) const { Packing::Update(content, version, dataFolder + "/update", released); }
    std::string Refusal(int version = 431) const {
        try {
            Pack(version);
        } catch (const Error& error) {
            return error.what();
        }
        return "";
    }
};

TEST_F(PackedUpdate, BringsWithItsTablesWhatTheyNameAnew) {
    Name(VTableManager::GetM3Level(), "ID_LEVEL_FILE", "level_61");
    Name(VTableManager::GetFurniture(), "ID_ART_RES", "Rooms/room1/sofa_4");
    Add(content, "Levels/level_61.json");
    Add(content, "Rooms/room1/sofa_4.yaml", "{Part, sprite: cushion_of_stars}");
    Add(content, "Pictures/room.json", R"({"cushion_of_stars": "2b50"})");
    for (const std::string& folder : {content, released}) Add(folder, "Pictures/shop.json", R"({"bag": "1f45c"})");
    Pack();
    const auto tables = ZipFile::Open(dataFolder + "/update/431/android/table");
    ASSERT_TRUE(tables);
    for (const char* file :
         {"Levels/level_61.json", "Rooms/room1/sofa_4.yaml", "Pictures/room.json", "Tables/0/m3_level_0.txt"})
        EXPECT_TRUE(tables->Read(file)) << file;
    EXPECT_FALSE(tables->Read("Pictures/shop.json")) << "the app has it";
}

TEST_F(PackedUpdate, IsRefusedWhenItNamesWhatNobodyWouldHave) {
    Add(content, "Rooms/winter/chair_1.yaml");
    Add(content, "Rooms/room1/sofa_3.yaml", R"({Part, sprite: "@sofa.moss"})");
    Add(content, "Rooms/winter/chair_4.yaml");  // which no bundle brings
    Name(VTableManager::GetFurniture(), "ID_ART_RES", "Rooms/winter/chair_1");
    EXPECT_EQ(Refusal(), "");
    Name(VTableManager::GetFurniture(), "ID_ART_RES", "Rooms/winter/chair_4");
    Name(VTableManager::GetM3Level(), "ID_LEVEL_FILE", "level_61");
    Add(content, "Event/pass_of_stars/Dialogs/Pass.yaml");
    Name(VTableManager::GetEvent(), "ID_OTA_BUNDLE", "pass_of_stars");
    Add(content, "Rooms/room1/sofa_4.yaml", R"({Part, sprite: "@sofa.colour_of_stars"})");
    Add(content, "Pictures/room.json", R"({"star_chair": {"of": "Rooms/winter/chair_5"}})");
    const std::string said = Refusal();
    for (const char* line :
         {"furniture 61: Rooms/winter/chair_4", "m3_level 61: Levels/level_61",
          "event 61: Event/pass_of_stars/Dialogs/Pass.yaml", "Rooms/room1/sofa_4.yaml: @sofa.colour_of_stars",
          "Pictures/room.json: Rooms/winter/chair_5"})
        EXPECT_NE(said.find(std::string("\n") + line), said.npos) << line << " in " << said;
}

TEST_F(PackedUpdate, IsRefusedWhenItTakesAwayALookThatAnEarlierOneHasSold) {
    const Table& groups = VTableManager::GetFurnitureGroup();
    Name(groups, "ID_SELECT_SHOW_4", "1014");
    Pack(431);
    Name(groups, "ID_SELECT_SHOW_3", "1013");
    EXPECT_TRUE(Refusal(432).ends_with(":\nfurniture_group 61: select_show_4")) << Refusal(432);
    EXPECT_EQ(Refusal(431), "") << "it comes in place of that one";
}

TEST_F(PackedUpdate, IsRefusedForAnAppThatCannotReadItsTables) {
    Add(released, "Tables/0/head_frame_0.txt", "1\tgold\n");
    Add(content, "Tables/0/head_frame_0.txt", "1\tgold\tnew\n");
    EXPECT_TRUE(Refusal().ends_with(":\nTables/0/head_frame_0.txt")) << Refusal();
}

TEST_F(PackedUpdate, IsRefusedWithoutTheReleasedContent) {
    EXPECT_THROW(Packing::Update(content, 431, dataFolder + "/update", dataFolder + "/elsewhere"), Error);
}
