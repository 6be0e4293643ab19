// Edits change the page and its views together, whatever a designer does.
#include "game/board/views/VEraseElementView.h"
#include "game/editor/VEditorCheckUtils.h"
#include "game/editor/VEditorUIBuilder.h"
#include "tests/game/editor/EditedLevel.h"

using namespace VMatch3Editor;
using enum VElementName;

// Adds a check of elements against their views, and random edits, to a level in the editor. The
// tests edit through the controller and then compare views, saved text or both.
struct Editing : EditedLevel {
    // Elements without a view, and views without their element.
    std::string Misplaced() const {
        // Gathers the elements of the page in its cells, the pieces placed above the board and
        // those of the difficulty variants. A set is used because an element may be reached in
        // more than one way, for instance from several cells that it covers.
        std::set<const VEraseElement*> elements;
        for (VCoordinate co : map().Area().Columns())
            for (int layer = 1; layer < VEraseCell::LAYERS; ++layer)
                elements.insert(map().GetElement(co, static_cast<VElementLayer>(layer)));
        for (VEraseElement* e : map().GetAllPrePlacedElements()) elements.insert(e);
        for (auto& variant : map().difficultyCfgs) elements.insert(variant.elements.begin(), variant.elements.end());
        // Empty layers of a cell give null, which would otherwise be dereferenced below.
        elements.erase(nullptr);

        std::string found;
        // A view in the wrong place counts as none, so an element that moved without its view is
        // found too.
        for (auto* e : elements)
            if (!e->view || e->view->object->position != Vector3(e->coordinate.ToMapPosition()))
                found += "no view: " + NameOf(e->name) + e->coordinate.ToString() + "\n";
        // The other direction: a view that stayed behind after its element was removed or replaced
        // is still below this root, but its element is not in the set.
        const Ref<SceneObject> root = controller->eraseMapBoard()->currentMapGrid()->elementRoot();
        for (auto& view : root->GetBelow<VEraseElementView>(true))
            if (!elements.contains(view->element().get())) found += "no element: " + view->object->name + "\n";
        return found;
    }
    // The element has to be placed first, as its line and time are set on the object found in the
    // cell. UpdatePhone then lets the controller take in the new values.
    void PlacePhone(VCoordinate co, int line, float when) {
        controller->SetElement(co, PHONE);
        dynamic_cast<VErasePhoneElement&>(*map().GetElement(co, VElementLayer::OBJECT)).InitForEditor(line, when);
        controller->UpdatePhone();
    }
    // Also beside the board, and above it.
    VCoordinate AnyPlace() const { return {Random::Range(-1, map().width + 1), Random::Range(-1, map().height + 2)}; }
    void EditAtRandom();
};

// Does one edit, drawn from the seeded generator. The arguments are often unfit on purpose, such
// as cells outside the board or chains that do not exist, because the controller has to cope with
// them without parting elements from views.
void Editing::EditAtRandom() {
    const VCoordinate co = AnyPlace();
    const bool yes = Random::Range(0, 2) == 1;
    const int few = Random::Range(0, 3);
    // Numbers from 18 on have no case of their own and go to the default, so placing some element
    // is the most frequent edit.
    switch (Random::Range(0, 24)) {
        case 0: return controller->SetElement(co, few == 0 ? NULL_ : AIR);
        case 1: return controller->SetPackingBox(co, few == 0 ? EMPTY : PACKING_BOX_CENTER2, "0");
        case 2: return controller->SetPackingBoxColor(co, "3");
        case 3: return yes ? controller->SetBamboo(co, few == 0) : controller->RemoveBamboo(co, few == 0);
        case 4: controller->SetElement(co, BUTTON_CHAIN_2); return controller->SetButtonChain(co, 0, 2);
        case 5: return controller->SetButtonChainConnection(co, yes, 0);
        case 6: return controller->RemoveButtonChain(co, few - 1);
        case 7: return controller->RemoveAllConnectedButton(co, 0);
        case 8: return controller->SetDrop(co, few * 7, yes ? CreatorType::Default : CreatorType::Special, {BOMB});
        case 9: return controller->RemoveDrop(co);
        case 10: return controller->SetDropDirection(co, yes ? VDirection::NONE : VDirection::BOTTOM);
        case 11: return yes ? controller->SetCollectPoint(co) : controller->RemoveCollectPoint(co);
        case 12: return yes ? controller->SetCollectionDrop(co) : controller->RemoveCollectionDrop(co);
        case 13: return controller->SetPlaneTargetCell(co, yes);
        case 14: return controller->SetCellWeightType(co, few);
        case 15: return controller->RemoveElement(static_cast<VElementLayer>(Random::Range(1, 12)), co);
        case 16:
            // Variants are created before one is chosen, so that both indices exist.
            if (map().difficultyCfgs.empty()) map().difficultyCfgs.resize(2);
            return controller->ChangeDifficultyIndex(yes ? 1 : 0);
        case 17:
            if (few == 0) controller->SetMapSize(Random::Range(7, 13), Random::Range(6, 11));
            return;
        default: {
            const auto name = static_cast<VElementName>(
                Random::Range(static_cast<int>(EMPTY), static_cast<int>(LIMIT_RANDOM_NORMAL) + 1));
            // Names without a template are passed over.
            if (!VElementKind::Of(name).cfg->Template.empty()) controller->SetElement(co, name, "2");
        }
    }
}

// PLAYS=500 edits so many levels.
TEST_F(Editing, KeepsPageAndViewsTogether) {
    const int levels = std::getenv("PLAYS") ? ParseInt(std::getenv("PLAYS")) : 3;
    for (int seed = 0; seed < levels && !HasFailure(); ++seed) {
        SCOPED_TRACE(Format("seed {0}", seed));
        // Each round depends on its seed alone, and the trace names it, so a failure can be
        // repeated. The loop ends at the first seed that fails.
        Random::Seed(seed);
        // The round before may have changed the size, so each starts from 11 by 9 again.
        controller->InitMap(11, 9, 11, 9);
        controller->FillDefaultMap();
        for (int edit = 0; edit < 150; ++edit) EditAtRandom();
        EXPECT_EQ(Misplaced(), "");
        const auto saved = settings.Save(*controller);
        // Random edits can make a level that the check refuses. Just those that pass must also be
        // readable once printed.
        if (VEditorCheckUtils::SaveCheck(*saved, {})) EXPECT_TRUE(Save());
        // The answers are ignored, since it depends on the edits whether these lines were logged.
        Logged("shuffleRound");
        Logged("<");  // drop directions that lead nowhere
        // Loading replaces the page with what was saved. Views must match the new elements, and
        // saving once more must give the same text, or something is lost or changed on the way.
        settings.Load(*saved, *controller);
        EXPECT_EQ(Misplaced(), "");
        EXPECT_EQ(FirstDifference(*settings.Save(*controller), *saved), "");
    }
}

TEST_F(Editing, LeavesThePageAloneWhenSomethingDoesNotFit) {
    // Placed before the snapshot, so there is also a large piece near the edge that the edits
    // below must leave alone.
    controller->SetElement({9, 0}, ICEBERG);
    map().difficultyCfgs.resize(2);
    const auto before = settings.Save(*controller);
    // The page is 11 wide and 9 high, so columns 0 to 10 and rows 0 to 8 are on it. A piece of
    // several cells can begin on the board and still stick out, as the dish at {10, 4} does.
    const Action edits[] = {
        [&] { controller->SetElement({10, 4}, DISH); },
        [&] { controller->SetElement({4, 8}, ICEBERG); },
        [&] { controller->SetPackingBox({0, 4}, PACKING_BOX_CENTER2, "0"); },
        [&] { controller->SetPackingBox({4, 4}, EMPTY, "0"); },
        [&] { controller->SetElement({4, 9}, DISH); },  // does not fall
        [&] { controller->SetElement({4, 18}, BOMB); },
        [&] { controller->SetElement({-1, 9}, BOMB); },
        [&] { controller->SetBamboo({11, 2}, true); },
        [&] { controller->SetMapSize(65, 9); },
        [&] { controller->SetMapSize(11, 0); },
        [&] { controller->SetButtonChainConnection({4, 4}, true, 0); },
        [&] { controller->SetCollectPoint({11, 9}); },
        [&] { controller->SetDrop({4, -1}, 3, CreatorType::Default, {}); },
        [&] { controller->SetItemBoosterType({4, 9}, 1); },
        [&] {
            // Sand that is set while variant 1 is chosen must leave no trace. Going back to 0
            // makes the state comparable with the snapshot.
            controller->ChangeDifficultyIndex(1);
            controller->SetElement({4, 4}, SAND_L1);
            controller->ChangeDifficultyIndex(0);
        },
        [&] {
            // Painting the default element again must bring back the whole cell, including its
            // mark as a target.
            controller->SetElement({4, 4}, AIR);
            controller->SetPlaneTargetCell({4, 4}, true);
            controller->SetElement({4, 4}, RANDOM);
        },
    };
    // All edits share one page and one snapshot, so a change that one of them leaves behind also
    // shows in those after it. The trace gives the index of the edit.
    for (auto& edit : edits) {
        SCOPED_TRACE(&edit - edits);
        edit();
        EXPECT_EQ(FirstDifference(*settings.Save(*controller), *before), "");
        EXPECT_EQ(Misplaced(), "");
    }
}

// The page goes from 11 by 9 to 10 by 12: it loses a column and gains three rows at once.
TEST_F(Editing, ResizingKeepsWhatStaysAndNewCellsAreLikeAllOthers) {
    controller->SetBamboo({2, 2}, true);
    controller->SetIntroCell({2, 2}, true);
    controller->SetElement({3, 3}, NULL_);
    // The dish also covers column 10, which is cut off, so it has to go as a whole although {9, 2}
    // stays.
    controller->SetElement({9, 2}, DISH);
    // Row 9 is above the board now and becomes part of it after the resize. The bomb waiting there
    // must give way to an ordinary new cell.
    controller->SetElement({0, 9}, BOMB);
    controller->SetMapSize(10, 12);
    EXPECT_TRUE(map().bambooHList.Get(2, 2));
    EXPECT_FALSE(map().IsInside({3, 3}));
    EXPECT_EQ(At({9, 2}), NULL_) << "it stuck out";
    EXPECT_EQ(At({0, 9}), RANDOM);
    EXPECT_TRUE(map().GetAllPrePlacedElements().empty());

    controller->SetBamboo({9, 11}, false);
    controller->SetIntroCell({9, 11}, true);
    const auto saved = Save();
    // Walls are saved row by row: with 10 columns {9, 11} is entry 119, the last of 120. An index
    // that still used the old width would miss it.
    EXPECT_TRUE(saved->bambooVList[9 + 10 * 11]);
    EXPECT_EQ(saved->introCells, (List<VCoordinate>{{2, 2}, {9, 11}}));
    EXPECT_EQ(Misplaced(), "");

    controller->SetPlaneTargetCell({2, 2}, true);
    controller->SetPlaneTargetCell({9, 11}, true);
    // Cell {9, 11} is cut off and then made again, while {2, 2} stays throughout. A mark that was
    // kept by coordinate would come back with the new cell.
    controller->SetMapSize(9, 9);
    controller->SetMapSize(10, 12);
    EXPECT_EQ(Save()->presetPlaneTargets, (List<VCoordinate>{{2, 2}})) << "what comes anew is nobody's target";
}

TEST_F(Editing, PackingBoxesGoAsAWhole) {
    controller->SetPackingBox({3, 3}, PACKING_BOX_CENTER1, "4");
    // Changing the kind of a box passes "0" as the colour, which must not replace the "4" it has.
    controller->SetPackingBox({3, 3}, PACKING_BOX_CENTER2, "0");
    EXPECT_EQ(At({3, 3}), PACKING_BOX_CENTER2);
    EXPECT_EQ(map().GetElement({3, 3}, VElementLayer::OBJECT)->param, "4") << "it keeps its colour";
    // A box takes the cells around its centre, so this one spans columns 4 to 6 and the old one 2
    // to 4. They meet in column 4: the old box goes entirely, and {4, 3} becomes border of the new
    // one.
    controller->SetPackingBox({5, 3}, PACKING_BOX_CENTER2, "0");  // over the border at {4, 3}
    EXPECT_EQ(At({3, 3}), NULL_);
    EXPECT_EQ(At({4, 3}), PACKING_BOX_BORDER);
    controller->SetPackingBox({5, 3}, EMPTY, "0");
    EXPECT_EQ(At({4, 3}), NULL_);
    // At gives NULL_ for a cell that was dug out as well as for an empty one, so this tells that
    // the cell itself is still there.
    EXPECT_TRUE(map().IsInside({4, 3}));
}

// The order of placing is neither that of the coordinates nor that of the times. It has to survive
// saving and loading, and a phone added afterwards comes last.
TEST_F(Editing, PhonesRingInTheOrderInWhichTheyWerePlaced) {
    PlacePhone({5, 5}, 2, 1.2f);
    PlacePhone({1, 1}, 2, 3);
    controller->SetPrePhoneLine(2, 0);
    settings.Load(*Save(), *controller);
    PlacePhone({0, 0}, 2, 0.5f);
    const auto line = Save()->phoneList[0];
    EXPECT_EQ(line.phoneCells, (List<VCoordinate>{{5, 5}, {1, 1}, {0, 0}}));
    EXPECT_EQ(line.preIndex, 0);
}

TEST_F(Editing, AWholeChainOfButtonsIsRemovedAtOnce) {
    for (int x = 1; x <= 4; ++x) {
        controller->SetElement({x, 2}, BUTTON_CHAIN_1);
        controller->SetButtonChain({x, 2}, 0, 1);
    }
    // Links 1 to 2 and 2 to 3, but not 3 to 4. The removal starts in the middle, so it has to
    // follow links both ways.
    for (int x = 1; x < 3; ++x) controller->SetButtonChainConnection({x, 2}, false, 0);
    controller->RemoveAllConnectedButton({2, 2}, 0);
    EXPECT_EQ(At({1, 2}), NULL_);
    EXPECT_EQ(At({3, 2}), NULL_);
    EXPECT_EQ(At({4, 2}), BUTTON_CHAIN_1) << "no link leads there";
}

TEST_F(Editing, WhatALevelStillLacksIsNamed) {
    // Each call changes a fresh copy of the level, so one mistake does not carry over into the
    // next question. An empty answer means that nothing is lacking.
    auto lacking = [this](const std::function<void(VEraseMapData&)>& change) {
        const auto data = Save();
        change(*data);
        return Join(VEditorCheckUtils::Unfinished(*data), "; ");
    };
    auto aim = [](const char* target, int count = 3) {
        return [target, count](VEraseMapData& data) {
            data.targets.resize(1);
            data.targets[0].name = target;
            data.targets[0].count = count;
        };
    };
    EXPECT_EQ(lacking([](auto&) {}), "");
    EXPECT_EQ(lacking([](auto& data) { data.limit = 0; }), "步数是0");
    EXPECT_EQ(lacking([](auto& data) { data.targets.clear(); }), "没有选择游戏目标");
    EXPECT_EQ(lacking([](auto& data) { data.genPositions.clear(); }), "没有生成点，不会掉落新的元素");
    EXPECT_EQ(lacking([](auto& data) { std::ranges::fill(data.layers[0].elements, "NULL"); }), "盘面是空的");
    EXPECT_EQ(lacking(aim("NORMAL_C")), "");
    EXPECT_EQ(lacking(aim("NORMAL_C", 0)), "目标“橙子”的数量是0") << "it is won at once";
    EXPECT_EQ(lacking(aim("COIN", 0)), "") << "who plays for coins needs no number";
    EXPECT_NE(lacking(aim("STATUE")).find("要3个，盘面上只有0个"), std::string::npos);
    for (int x : {2, 4, 6}) controller->SetElement({x, 2}, STATUE_1);
    EXPECT_EQ(lacking(aim("STATUE")), "");

    for (int line : {0, 1, 2}) PlacePhone({line, 0}, line, 1);
    controller->SetPrePhoneLine(0, 1);
    controller->SetPrePhoneLine(1, 2);
    controller->SetPrePhoneLine(2, 5);  // which is nowhere
    EXPECT_EQ(lacking(aim("PHONE")), "");
    controller->SetPrePhoneLine(2, 1);
    EXPECT_EQ(lacking(aim("PHONE")), "有电话线在互相等待，永远不会响");
}
