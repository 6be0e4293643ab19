#include "engine/core/Text.h"
#include "engine/io/Files.h"
#include "game/tables/QueryCaches.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTableChangeGroupConfig.h"
#include "game/tables/defs/VTableFeature.h"
#include "game/tables/defs/VTablePet.h"
#include "game/ui/VLocalizationManager.h"

// Tables in a folder of the test's own.
struct TableLoad : Game {
    void Write(const std::string& file, const std::string& text) {
        Files::Write(dataFolder + "/content/" + file, text);
        Resources::SetFolder(dataFolder + "/content");
    }
    static std::string Item(int id, const std::string& name) { return Format("{0}\t{1}\t\t\t\t", id, name); }
    template <class T> static std::string Row1() {
        List<std::string> cells = T().EmptyRow();
        cells[0] = "1";
        return Join(cells, "\t");
    }
    void WriteSettings() {
        Write("Tables/0/game_config_0", Row1<VTableGameConfig>());
        Write("Tables/0/feature_0", Row1<VTableFeature>());
        Write("Tables/0/change_group_config_0", Row1<VTableChangeGroupConfig>());
    }
    // The whole start-up load, with the progress that it reports.
    List<float> Load() {
        List<float> heard;
        VTableManager::LoadTableConfig("Tables");
        Ref<Runner> host = Add<Runner>();
        host->StartRoutine(
            VTableManager::AddLoadTableTasksCo("Tables", 0, loose([&](float f) { heard.push_back(f); })));
        World::Run(1);
        return heard;
    }
};

TEST_F(TableLoad, FindsATableInTheGroupsFolderOrWhereItIsSent) {
    Fill(VTableManager::GetTableConfig(), {{{"ID_ID", "item"}, {"ID_GROUP_7", "3"}, {"ID_GROUP_10001", "4"}}});
    struct {
        int group;
        const char *file, *ignored;
    } cases[] = {
        {7, "7/item_7", "7/item_android_7"}, {7, "7/item_android_7", "3/item_3"}, {7, "3/item_3", "3/item_android_3"},
        {7, "3/item_android_3", "0/item_0"}, {8, "0/item_0", "3/item_3"},         {10001, "4/item_4", "0/item_0"},
        {4711, "0/item_0", "3/item_3"},  // table_config knows no such group
    };
    for (int i = 0; auto& c : cases) {
        std::string root = "Set" + std::to_string(i++);
        Write(root + "/" + c.file, Item(1, c.file));
        Write(root + "/" + c.ignored, Item(1, "ignored"));
        VTableManager::ReloadTables(root, c.group, List<std::string>{"item"});
        EXPECT_EQ(VTableManager::GetItemByID(1)->Name, c.file) << c.group;
    }
}

TEST_F(TableLoad, AtTheStartABadOrMissingTableCostsOnlyItself) {
    WriteSettings();
    Write("Tables/0/item_0", Item(1, "coin") + "\n2\tgem");
    Write("Tables/0/pet_0", "5\tcat\t\t\t\t\t");
    int before = Log::errors;
    List<float> progress = Load();
    EXPECT_EQ(progress.Count(), VTableManager::Instance().Count());
    EXPECT_EQ(progress.back(), 1);
    EXPECT_EQ(VTableManager::GetItem().entries.Count(), 1);
    EXPECT_EQ(VTableManager::GetPetByID(5)->Name, "cat");
    EXPECT_TRUE(Logged("Load 2, item error as CodeSize"));
    EXPECT_TRUE(Logged("Table not found: table_config_0"));
    EXPECT_TRUE(Logged("Table not found: "));
    constexpr int written = 5;  // the settings, item and pet
    const int missing = VTableManager::Instance().Count() - written;
    EXPECT_EQ(Log::errors - before, 1 + 1 + missing);  // the bad row, table_config read ahead, and each missing table
}

TEST_F(TableLoad, TheGameDoesNotStartWithoutItsSettings) {
    WriteSettings();
    Write("Tables/0/feature_0", "");
    EXPECT_FALSE(Load().Contains(1));
    EXPECT_TRUE(Logged("cannot start without row 1 of game_config and feature"));
    EXPECT_TRUE(Logged("feature has no row 1"));
    EXPECT_TRUE(Logged("Table not found: "));
}

TEST_F(TableLoad, AReloadKeepsTheSettingsThatTheNewFilesLack) {
    Write("Tables/0/game_config_0", Row1<VTableGameConfig>());
    VTableManager::ReloadTables("Tables", 0, List<std::string>{"game_config"});
    auto old = VTableManager::GetGameConfigByID(1);
    for (const char* bad : {"", "2\tx", "x"}) {
        Write("Tables/0/game_config_0", bad);
        VTableManager::ReloadTables("Tables", 0, List<std::string>{"game_config"});
        EXPECT_EQ(VTableManager::GetGameConfigByID(1), old);
    }
    EXPECT_TRUE(Logged("game_config has no row 1"));
    EXPECT_TRUE(Logged("game_config error as CodeSize"));
}

TEST_F(TableLoad, ABadRowOfANewFileCostsNoneOfTheOld) {
    Write("Tables/0/item_0", Item(1, "coin") + "\n" + Item(2, "gem"));
    VTableManager::ReloadTables("Tables", 0, List<std::string>{"item"});
    Write("Tables/0/item_0", Item(1, "new coin") + "\n2\tgem");
    VTableManager::ReloadTables("Tables", 0, List<std::string>{"item"});
    EXPECT_EQ(VTableManager::GetItem().entries.Count(), 2);
    EXPECT_EQ(VTableManager::GetItemByID(1)->Name, "coin");
    EXPECT_TRUE(Logged("Load 2, item error as CodeSize"));
}

TEST_F(TableLoad, OneReloadAfterTheOtherATableAFrame) {
    WriteSettings();
    Write("Tables/1/item_1", "bad");
    Fill(VTableManager::GetTableConfig(),
         {{{"ID_ID", "item"}, {"ID_GROUP_5", "1"}, {"ID_GROUP_10004", "1"}}, {{"ID_ID", "pet"}}});
    for (int other : {5, 10004})
        EXPECT_EQ(VGameTableTools::GetReloadTableList(3, other),
                  (List<std::string>{"item", "game_config", "feature", "change_group_config"}));
    EXPECT_EQ(VGameTableTools::GetReloadTableList(10001, 10002).Count(), 3);
    for (int any : {5, 10004}) EXPECT_EQ(VGameTableTools::GetReloadTableList(-1, any).Count(), 5);

    std::string order;
    VGameTableTools::ReloadTablesAsync("Tables", 3, 5, loose([&] { order += "a"; }));
    VGameTableTools::ReloadTablesAsync("Tables", 3, 5, loose([&] { order += "b"; }));
    for (int frame = 0; frame < 4; ++frame) {
        EXPECT_EQ(order, "");
        World::Frame();
    }
    EXPECT_EQ(order, "a");
    World::Run(0.5);
    EXPECT_EQ(order, "ab");
    EXPECT_TRUE(Logged("Load bad, item error as CodeSize"));
}

TEST_F(TableLoad, AStoppedReloadKeepsNoOtherWaiting) {
    WriteSettings();
    bool isReloaded = false;
    auto reload = [&, host = Add<Runner>()] {
        return host->StartRoutine(VTableManager::ReloadTablesCo("Tables", 0, loose([&] { isReloaded = true; }),
                                                                List<std::string>{"feature"}));
    };
    reload().Stop();
    World::Run(0.1);
    EXPECT_FALSE(isReloaded);
    reload();
    World::Run(0.1);
    EXPECT_TRUE(isReloaded);
}

TEST_F(TableLoad, AReloadForgetsOnlyWhatMayHaveChanged) {
    WriteSettings();
    QueryCaches::fresh._itemTableCache["coin"] = 1;
    QueryCaches::kept._dailyTasks.emplace_back();
    Fill(VTableManager::GetItem(),
         {{{"ID_ID", "1"}, {"ID_TYPE", "booster"}, {"ID_TYPE_PARAM", "in_shuffle"}},
          {{"ID_ID", "2"}, {"ID_TYPE", "booster"}, {"ID_TYPE_PARAM", "in_shuffle"}},
          {{"ID_ID", "3"}, {"ID_TYPE", "unlimited_booster"}, {"ID_TYPE_PARAM", "in_shuffle"}}});
    VGameTableTools::ReloadTables("Tables", 0, 0);
    EXPECT_TRUE(QueryCaches::fresh._itemTableCache.Empty());
    EXPECT_EQ(QueryCaches::kept._dailyTasks.Count(), 1);
    EXPECT_EQ(QueryCaches::fresh._boosters->At("in_shuffle")->Id, 1);
    EXPECT_EQ(QueryCaches::fresh._unlimitedBoosters->At("in_shuffle")->Id, 3);
    EXPECT_TRUE(Logged("item 2 is the booster \"in_shuffle\" again"));
}

TEST_F(TableLoad, TextsOfTheLanguage) {
    auto& texts = VTableManager::GetString();
    Fill(texts,
         {{{"ID_ID", "TWO"}, {"ID_CHS", "A\\nB"}}, {{"ID_ID", "EMPTY"}}, {{"ID_ID", "COUNT"}, {"ID_CHS", "{0}!"}}});
    auto words = VLocalizationManager::Instance();
    words->Init();
    words->UpdateStringTable();
    EXPECT_EQ(words->Translate("TWO"), "A\nB");
    EXPECT_EQ(texts.GetEntryByID("TWO")->Chs, "A\\nB");
    EXPECT_EQ(words->Translate("EMPTY"), "EMPTY");
    EXPECT_EQ(words->Translate("NONE"), "NONE");
    EXPECT_EQ(words->Translate("COUNT", 3), "3!");
    EXPECT_TRUE(words->IsLanguageSupported("CHS"));
    EXPECT_FALSE(words->IsLanguageSupported("STATUS"));
}
