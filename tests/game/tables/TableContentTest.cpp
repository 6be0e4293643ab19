#include <filesystem>
#include <set>

#include "engine/io/Files.h"
#include "game/tables/VTableManager.h"

// The tables that ship with the game.
struct TableContent : Game {
    TableContent() {
        VTableManager::LoadTableConfig("Tables");
        VTableManager::AddLoadTableTasks("Tables", 0, loose([this](float f) { progress = f; }));
    }
    float progress = 0;
};

TEST_F(TableContent, IsThereForEveryTable) { EXPECT_EQ(progress, 1); }  // a missing or bad one would be logged

TEST_F(TableContent, NamesOnlyTextsThatExist) {
    auto look = [](auto& table) {
        for (auto row : table.entries)
            for (auto& cell : row->strCol)
                EXPECT_TRUE(!cell.starts_with("TID_") || VTableManager::GetStringByID(cell))
                    << table.GetInstanceFile() << ": " << cell;
    };
#define LOOK(Name) look(VTableManager::Get##Name());
    TABLES(LOOK)
}

TEST_F(TableContent, HasTheTextsThatTheCodeNames) {
    std::set<std::string> ids{"TID_LANGUAGE_AVAILABLE"};  // may be missing
    for (auto row : VTableManager::GetString().entries) ids.insert(row->Id);
    for (auto& file : std::filesystem::recursive_directory_iterator("game")) {
        std::string code = Files::Read(file.path()).value_or("");
        for (size_t at = 0; (at = code.find("\"TID_", at)) != code.npos;) {
            size_t end = code.find('"', ++at);
            std::string id = code.substr(at, end - at);
            id = id.substr(0, id.find('{'));  // the rest is filled in
            auto first = ids.lower_bound(id);  // the id itself, or one that begins with it
            EXPECT_TRUE(first != ids.end() && first->starts_with(id)) << file.path() << ": " << id;
            at = end;
        }
    }
}

TEST_F(TableContent, NamesOnlyRowsThatExist) {
    using T = VTableManager;
    auto check = [](auto& table, const std::string& group, auto find) {  // numbered columns; below 1 is none
        for (auto row : table.entries)
            for (int i = 1; i <= 10; ++i) {
                int column = table.ColumnIndex("ID_" + group + "_" + std::to_string(i));
                if (column < 0) continue;
                int id = ParseInt(row->strCol[static_cast<size_t>(column)]);
                EXPECT_TRUE(id < 1 || find(id))
                    << table.GetInstanceFile() << " " << row->Id << " " << group << ": " << id;
            }
    };
    check(T::GetChest(), "ITEM_ID", [](int id) { return T::GetItemByID(id); });
    check(T::GetHouse(), "ROOM", [](int id) { return T::GetRoomByID(id); });
    check(T::GetRoom(), "PROGRESS_CHEST", [](int id) { return T::GetChestByID(id); });
    check(T::GetFurnitureGroup(), "SELECT_SHOW", [](int id) { return T::GetFurnitureByID(id); });
    check(T::GetFurnitureGroup(), "PRE_FURN_GROUP", [](int id) { return T::GetFurnitureGroupByID(id); });
    for (auto group : T::GetFurnitureGroup().entries) {
        EXPECT_TRUE(T::GetRoomByID(group->RoomId)) << group->Id;
        EXPECT_TRUE(T::GetFurnitureTypeByID(group->Type)) << group->Id;
        EXPECT_TRUE(T::GetFurnitureByID(group->DefaultShow)) << group->Id;
    }
    for (auto item : T::GetItem().entries)
        EXPECT_TRUE(item->Type != "booster" || T::GetBoosterByID(item->TypeParam)) << item->Id;
}
