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
