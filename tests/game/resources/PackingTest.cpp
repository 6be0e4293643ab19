#include "tools/bundles/Packing.h"

#include "engine/io/Files.h"
#include "engine/io/ZipFile.h"
#include "game/tables/defs/VTableM3Level.h"
#include "tests/game/home/Homes.h"

// A small content of its own, for an app that has only one drawn chair.
struct PackedUpdate : Game {
    const std::string content = dataFolder + "/content", released = dataFolder + "/released";

    PackedUpdate() {
        Add(released, "Rooms/winter/chair_1");
        for (const char* folder : {"Rooms/Common", "Rooms/room4", "Rooms/room5", "Music"})
            Add(content, std::string(folder) + "/something");
    }
    static void Add(const std::string& folder, const std::string& file) {
        Files::Write(folder + "/" + file + ".yaml", "");
    }
    void Name(const Table& table, const std::string& column, const std::string& file) const {
        List<std::string> row = table.EmptyRow();
        row[0] = "61";
        row.at(static_cast<size_t>(table.ColumnIndex(column))) = file;
        Files::Write(Format("{0}/Tables/0/{1}_0.txt", content, table.GetInstanceFile()), Join(row, "\t") + "\n");
    }
    void Pack() const { Packing::Update(content, 431, dataFolder + "/update", released); }
};

TEST_F(PackedUpdate, BringsWithItsTablesWhatTheyNameAnew) {
    Name(VTableManager::GetM3Level(), "ID_LEVEL_FILE", "level_61");
    Name(VTableManager::GetFurniture(), "ID_ART_RES", "Rooms/room1/sofa_4");
    Add(content, "Levels/level_61");
    Add(content, "Rooms/room1/sofa_4");
    Pack();
    const auto tables = ZipFile::Open(dataFolder + "/update/431/android/table");
    ASSERT_TRUE(tables);
    for (const char* file : {"Levels/level_61.yaml", "Rooms/room1/sofa_4.yaml", "Tables/0/m3_level_0.txt"})
        EXPECT_TRUE(tables->Read(file)) << file;
}

TEST_F(PackedUpdate, IsRefusedWhenItsTablesNameWhatNobodyWouldHave) {
    Add(content, "Rooms/winter/chair_1");
    Add(content, "Rooms/winter/chair_4");  // which no bundle brings
    Name(VTableManager::GetFurniture(), "ID_ART_RES", "Rooms/winter/chair_1");
    Pack();
    Name(VTableManager::GetFurniture(), "ID_ART_RES", "Rooms/winter/chair_4");
    Name(VTableManager::GetM3Level(), "ID_LEVEL_FILE", "level_61");
    std::string said;
    try {
        Pack();
    } catch (const Error& error) {
        said = error.what();
    }
    EXPECT_TRUE(said.ends_with("\nfurniture 61: Rooms/winter/chair_4\nm3_level 61: Levels/level_61")) << said;
}
