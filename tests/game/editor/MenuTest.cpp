// Whatever the menus offer can be placed, and is seen.
#include "engine/view/Pictures.h"
#include "game/board/views/VEraseElementView.h"
#include "game/board/views/VEraseSpliceElementLayer.h"
#include "game/editor/VEditorUIBuilder.h"
#include "game/match3/model/VEraseDefine.h"
#include "tests/Looks.h"
#include "tests/game/editor/EditedLevel.h"

using namespace VMatch3Editor;
using enum VElementName;

struct EditorMenus : EditedLevel {
    struct Choice {
        VElementName name;
        std::string value;
    };
    static List<Choice> AllChoices() {
        using namespace VEditorUIBuilder;
        List<Choice> all;
        auto add = [&](const Elements& menu) {
            for (auto& item : menu.items)
                if (item.id != EMPTY && item.id != NULL_) all.push_back({item.id, item.value});
        };
        for (auto* menu :
             {BuildObjectCellMenu,       BuildObjectNormalMenu,  BuildObjectBoosterMenu,  BuildObjectEnergyBombMenu,
              BuildObjectCollectionMenu, BuildObjectStoneMenu,   BuildObjectStatueMenu,   BuildObjectBulbMenu,
              BuildObjectHanoiMenu,      BuildObjectGiftBoxMenu, BuildObjectJamBagMenu,   BuildObjectOtherMenu,
              BuildObjectJewelryBoxMenu, BuildObjectShellMenu,   BuildObjectColorBoxMenu, BuildObjectSpreadSandJarMenu,
              BuildObjectDishMenu,       BuildObjectCardBagMenu, BuildCirrusMenu,         BuildIceMenu,
              BuildBubbleMenu,           BuildSpiderNetMenu})
            add(menu());
        // The other menus are the VEditorToolMenu's own, or hold more than elements.
        for (VElementName name :
             {SAND_L1,        SAND_L2,        SAND_L3,       JAM,      SPREAD_SAND,    GLASS1,
              GLASS2,         GLASS3,         JELLY_L1,      JELLY_L2, JELLY_L3,       WOOD_1,
              WOOD_2,         WOOD_3,         WOOD_4,        PHONE,    BUTTON_CHAIN_1, BUTTON_CHAIN_2,
              BUTTON_CHAIN_3, BUTTON_CHAIN_4, BUTTON_CHAIN_5})
            all.push_back({name, ""});
        for (int size = 1; size <= 8; ++size) all.push_back({BEAR, std::to_string(size)});
        for (int kind = 1; kind <= 6; ++kind) all.push_back({LIMIT_RANDOM_NORMAL, std::to_string(kind)});
        all.push_back({RAINBOW_CAKE, "123456"});
        return all;
    }
    static bool HasPicture(const VEraseElementView& view) {
        if (view.elementViewLayer()) return true;  // which draws all of its kind at once
        return std::ranges::any_of(view.object->GetBelow<SpriteRenderer>(),
                                   [](auto& sprite) { return !sprite->sprite.empty(); });
    }
};

TEST_F(EditorMenus, OfferOnlyWhatCanBeSeen) {
    constexpr VCoordinate co{1, 1};
    for (auto& [name, value] : AllChoices()) {
        SCOPED_TRACE(Format("{0} {1}", NameOf(name), value));
        controller->SetElement(co, name, value);
        const VEraseElement* e = map().GetElement(co, VElementKind::Of(name).layer);
        ASSERT_TRUE(e);
        EXPECT_EQ(e->name, name);
        EXPECT_TRUE(e->view && HasPicture(*e->view));
        controller->RemoveAllElement(co);
    }
}

TEST_F(EditorMenus, SetWhatPlayersNeverSee) {
    controller->SetDrop({10, 8}, 13, CreatorType::Special, {BOMB, COIN});
    controller->SetCollectPoint({9, 7});
    controller->SetCollectionDrop({8, 7});
    controller->AddWormHole({7, 7}, true, 0);
    controller->AddWormHole({7, 6}, false, 0);
    constexpr std::array directions{VDirection::LEFT, VDirection::RIGHT, VDirection::TOP, VDirection::BOTTOM};
    for (int i = 0; i < 4; ++i) controller->SetDropDirection({7 + i, 5}, directions[static_cast<size_t>(i)]);
    controller->SetElement({0, 9}, STONE_L1);
    controller->SetElement({2, 0}, NULL_);
    controller->SetBamboo({5, 5}, true);
    controller->SetPlaneTargetCell({3, 3}, true);
    controller->SetPlaneTargetCell({5, 0}, true);
    World::Run(0.1);
    for (const char* text : {"drop0", "Special3", "掉落", "收集", "1", "2"}) EXPECT_TRUE(IsShown(text)) << text;
    Shot("editor_marks");

    controller->SetElement({10, 8}, NULL_);
    controller->RemoveCollectPoint({9, 7});
    controller->SetCellWeightType({0, 0}, 1);
    controller->SetCellWeightType({1, 1}, 2);
    map().subAreaCfgs.emplace_back().basePoint = {5, 0};
    controller->SetSubAreaSize(5, 9);
    map().difficultyCfgs.resize(2);
    controller->ChangeDifficultyIndex(1);
    controller->SetElement({6, 3}, STONE_L2);
    World::Run(0.1);
    for (const char* text : {"Special3", "收集", "2"}) EXPECT_FALSE(IsShown(text)) << text;
    Shot("editor_weights");
}
