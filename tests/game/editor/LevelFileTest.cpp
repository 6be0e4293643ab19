// What the editor loads it saves again: the game must not see a difference.
#include "game/editor/VEditorCheckUtils.h"
#include "game/match3/bots/VBotTask.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseRandom.h"
#include "tests/game/board/OnScreen.h"
#include "tests/game/editor/EditedLevel.h"
#include "tests/game/match3/engine/Playing.h"

using namespace VMatch3Editor;
using enum VElementName;

struct EditorFiles : EditedLevel {
    static void Seed() {
        VEraseRandom::generator.SetSeed(1);
        Random::Seed(1);
    }

    // The boards of the first moves, and what is left to do.
    static std::string Played(const VEraseMapData& page) {
        Seed();
        Playing play(page, Shared<VEraseMapExtraData>::Make());
        play.flow.Start(play.map, false);
        play.Settle();
        std::string story;
        for (int move = 0; move < 6 && !play.ended; ++move) {
            story += Drawn(play.map);
            std::map<VLvTarget, int> left;
            for (auto& target : play.runtime.goal.targets) left[target.target] = target.totalLeft();
            for (auto [target, count] : left) story += Format("{0} {1}\n", NameOf(target), count);
            auto hint = play.map.GetHintMove(nullptr);
            if (!hint) break;
            hint->from == hint->to ? play.Tap(hint->from) : play.Swap(hint->from, hint->to);
        }
        return story;
    }

    void ExpectKept(VEraseMapData page) {
        settings.Load(page, *controller);
        auto saved = Save();
        ASSERT_TRUE(saved);
        // The editor writes the table of the limited random pieces in any case, and the game draws from it.
        page.LimitRandomNormalConfig = saved->LimitRandomNormalConfig;
        page.LimitRandomNormalUsed = saved->LimitRandomNormalUsed;
        EXPECT_EQ(Played(*saved), Played(page));

        settings.Load(*saved, *controller);
        EXPECT_EQ(FirstDifference(*Save(), *saved), "");
    }
};

TEST_F(EditorFiles, OfTheDemoPlayTheSameWhenSavedAgain) {
    for (auto level : VTableManager::GetM3Level().entries) {
        SCOPED_TRACE(level->LevelFile);
        ExpectKept(*Read(level->LevelFile));
    }
}

TEST_F(EditorFiles, OfRarePiecesPlayTheSameWhenSavedAgain) {
    for (auto& page : RarePages()) ExpectKept(page);
}

TEST_F(EditorFiles, ArePlayedToAnEndByTheBot) {
    for (auto level : VTableManager::GetM3Level().entries) {
        settings.Load(*Read(level->LevelFile), *controller);
        Seed();
        VBotTask play(Save(), Shared<VEraseMapExtraData>::Make(), {}, 5, false);
        play.Run();
        EXPECT_TRUE(play.isEnded) << level->LevelFile;
    }
}

TEST_F(EditorFiles, AskForWhatTheMenusSay) {
    struct Case {
        const char* what;
        Action set;
        const char* saved;
    };
    auto& menu = map().levelTargets;
    auto special = [&](VLvTarget id) {
        for (auto& item : menu.specialTarget.items) item.selected = item.id == id;
    };
    // Each case changes what the one before it has left.
    const Case cases[] = {
        {"typed", [&] { menu.normalTargets.GetItem(1).value = "7"; }, "NORMAL_A 10, NORMAL_B 7"},
        {"no number", [&] { menu.normalTargets.GetItem(1).value = "x"; }, "NORMAL_A 10, NORMAL_B 0"},
        {"none",
         [&] {
             for (auto& color : menu.normalTargets.items) color.selected = false;
         },
         ""},
        {"dishes hold several", [&] { special(VLvTarget::PLANT); }, "PLANT 3"},
        {"each digit is a towel", [&] { special(VLvTarget::TOWEL); }, "TOWEL 2"},
        {"what is left to cover", [&] { special(VLvTarget::JAM); }, "JAM 97"},
        {"of the board",
         [&] {
             special(VLvTarget::NULL_);
             menu.specificCountTarget.GetItem(0).selected = true;
         },
         "PAW 1"},
        {"or typed", [&] { menu.specificCountTarget.GetItem(0).value = "5"; }, "PAW 5"},
        {"bears by size",
         [&] {
             menu.specificCountTarget.GetItem(0).selected = false;
             menu.bearTargetGroup = true;
             menu.bearTarget.GetItem(1).value = "5";
         },
         "BEAR 6"},
        {"collectables",
         [&] {
             menu.bearTargetGroup = false;
             map().collectionTargets = {.total = "4", .min = "1", .collection2 = true, .selected = true};
         },
         "COLLECTION 4"},
    };
    controller->SetElement({0, 0}, DISH, "3");
    controller->SetElement({3, 0}, RAINBOW_CAKE, "100200");
    controller->SetElement({5, 0}, BEAR, "1");
    controller->SetElement({6, 0}, PAW);
    controller->SetElement({7, 0}, JAM);
    controller->SetElement({8, 0}, AIR);
    for (auto& c : cases) {
        c.set();
        const auto saved = Save();
        List<std::string> targets;
        for (auto& target : saved->targets) targets.push_back(Format("{0} {1}", target.name, target.count));
        EXPECT_EQ(Join(targets, ", "), c.saved) << c.what;
    }
}

TEST_F(EditorFiles, HaveGeneratorsAndLimitsAsTyped) {
    CreatorPoint& point = settings.dropConfigs[1];
    point.cfg[0].weight = "3";
    point.cfg[1].weight = "many";
    point.cfg[2].weight = "1";
    point.isRecycle = true;
    point.cycleCount = "2";
    point.cycleDrop = {"炸弹", CreatorPoint::UNCHOSEN, "横消"};
    auto& coins = settings.dropElementCountConfig[VElementGroup::COIN];
    coins.selected = true;
    coins.max = "4";
    settings.jamBagCountLimit = "none";
    settings.wormHoles[3] = {{{1, 5}, {1, 3}}};
    settings.wormHoles[4] = {{{1, 5}, {1, 50}}};
    const auto saved = Save();
    EXPECT_EQ(saved->creators.size(), 20u);
    const auto& creator = saved->creators[1];
    ASSERT_EQ(creator.elements.size(), 2u);
    EXPECT_EQ(creator.elements[0].v, 3);
    EXPECT_EQ(creator.cycleElements, (List<std::string>{"BOMB", "LINE_H"}));
    EXPECT_EQ(creator.cycleCount, 2);
    EXPECT_EQ(saved->dropElementCountConfig[0].max, 4);
    EXPECT_EQ(saved->jamBagCountLimit, -1);
    EXPECT_EQ(saved->wormHole.size(), 1u);

    settings.mapLimit = "";
    EXPECT_THROW(settings.Save(*controller), Error);
}

// What an older or another tool has put into a file.
TEST_F(EditorFiles, KeepWhatNoMenuHas) {
    auto page = *Read("level_11");
    page.creators[0].elements[0].k = "TIRE";
    page.specialSwapTarget.count = 3;
    page.difficultyConfig.emplace_back().creators.assign(11, page.creators[0]);
    settings.Load(page, *controller);
    auto& menu = map().levelTargets.specificCountTarget;
    EXPECT_EQ(menu.GetId(menu.count() - 1), VLvTarget::ROPE_HEAD);
    const auto saved = Save();
    EXPECT_EQ(saved->creators[0].elements.size(), page.creators[0].elements.size());
    EXPECT_EQ(saved->specialSwapTarget.count, 3);
    EXPECT_EQ(saved->difficultyConfig[0].creators.size(), 11u);
    EXPECT_EQ(saved->ropeList.size(), page.ropeList.size());

    menu.GetItem(menu.count() - 1).selected = false;
    controller->SetElement(page.ropeList[0].ropeCells[0], NULL_);
    EXPECT_EQ(settings.Save(*controller)->ropeList.size(), page.ropeList.size() - 1);
    controller->SetElement(page.ropeList[1].ropeCells[1], AIR);
    EXPECT_EQ(At(page.ropeList[1].ropeCells[0], VElementLayer::ROPE), NULL_) << "a rope goes as a whole";
    ASSERT_TRUE(Save());
    controller->SetMapSize(3, 9);
    ASSERT_TRUE(Save());
    EXPECT_TRUE(Save()->ropeList.empty());
    controller->InitMap(11, 9, 11, 9);
    EXPECT_EQ(settings.Save(*controller)->specialSwapTarget.count, 0);
}

// Ropes, chains, boxes and large pieces lose some of their cells here.
TEST_F(EditorFiles, CanBeReadWhateverWasDugOutOrCutOff) {
    List<VEraseMapData> pages = RarePages();
    pages.push_back(*Read("level_11"));
    auto anySize = [] { return Random::Range(4, 13); };
    for (int play = 0; play < 60; ++play) {
        Random::Seed(play);
        settings.Load(pages[static_cast<size_t>(play % pages.Count())], *controller);
        for (int step = 1; step <= 10; ++step) {
            const VCoordinate co{Random::Range(0, map().width), Random::Range(0, map().height)};
            controller->SetElement(co, std::array{NULL_, AIR, EMPTY, STATUE_1}[static_cast<size_t>(step % 4)]);
            if (step % 5 == 0) controller->SetMapSize(anySize(), anySize());
            ASSERT_TRUE(Save()) << "play " << play << ", step " << step;
        }
    }
}

TEST_F(EditorFiles, AreCheckedBeforeTheyAreSaved) {
    struct Case {
        const char* error;
        std::function<void(VEraseMapData&)> spoil;
    };
    auto putInto = [](VEraseMapData& page, VElementLayer layer, const char* name) {
        page.GetLayerData(layer)->elements[0] = name;
    };
    const Case cases[] = {
        {"", [](auto&) {}},
        {"棋盘的宽或高不正确", [](auto& page) { page.width = 70; }},
        {"神秘礼盒掉落权重配置不正确,全是0",
         [&](auto& page) {
             putInto(page, VElementLayer::OBJECT, "GIFT_BOX1");
             page.magicBoxCreator->elements.clear();
         }},
        {"", [&](auto& page) { putInto(page, VElementLayer::OBJECT, "GIFT_BOX1"); }},
        {"某个特殊掉落点的掉落的特殊元素数量不在0到3之间", [](auto& page) { page.genPositions[0].creator = 10; }},
        {"制冰机下面有沙地或者地毯",
         [&](auto& page) {
             putInto(page, VElementLayer::OBJECT, "ICEBERG");
             page.layers.push_back(VEraseMapData::LayerData(page.layers[0]));
             page.layers[1].layer = "SAND";
             for (auto& name : page.layers[1].elements) name = "EMPTY";
             putInto(page, VElementLayer::SAND, "SAND_L1");
         }},
        {"目标中有地毯但是盘面上却没有地毯或者地毯包", [](auto& page) { page.targets[0].name = "JAM"; }},
        {"关卡目标不能大于2", [](auto& page) { page.targets.emplace_back().name = "BEAR"; }},
        {"", [](auto& page) { page.targets.emplace_back().name = "NORMAL_A"; }},
        {"", [](auto& page) { page.hintSort = "54621"; }},
        {"保存关卡失败，合成道具优先级配置错误", [](auto& page) { page.hintSort = "1246"; }},
        {"保存关卡失败，合成道具优先级配置错误", [](auto& page) { page.hintSort = "12346"; }},
        {"保存关卡失败，合成道具优先级配置错误", [](auto& page) { page.hintSort = "1126"; }},
    };
    for (auto& c : cases) {
        SCOPED_TRACE(&c - cases);
        auto page = settings.Save(*controller);
        c.spoil(*page);
        std::string error;
        EXPECT_EQ(VEditorCheckUtils::SaveCheck(*page, [&](auto& why) { error = why; }), *c.error == 0);
        EXPECT_EQ(error, c.error);
    }
}
