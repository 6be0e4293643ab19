/*
 * Builds maps from page data and checks what the constructor makes of it: areas, bears, ropes,
 * chains, phones, holes, limited colours and event marks. A test usually starts from PageOf,
 * writes elements or lists into the page and then asks the finished map. Elements and lists have
 * to fit together, since ropes, chains and phones are laid in a layer and joined by a list of
 * cells. Decoration areas need PostInit as well before they take effect.
 */
#include "game/match3/engine/VPatternUtil.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/model/VEraseRandom.h"
#include "tests/game/match3/BoardText.h"

using namespace VMatch3;

struct Pages : Game {
    // Adds a layer that is EMPTY but for the given cells. Both vectors get one entry per cell, at
    // index x + y * width, so that elements and parameters stay in step.
    static void Layer(VEraseMapData& page, const char* name,
                      std::initializer_list<std::tuple<int, int, const char*, const char*>> elements) {
        auto& layer = page.layers.emplace_back();
        layer.layer = name;
        layer.elements.assign(static_cast<size_t>(page.width * page.height), "EMPTY");
        layer.eleParams.resize(layer.elements.size());
        for (auto& [x, y, element, param] : elements) {
            auto i = static_cast<size_t>(x + y * page.width);
            layer.elements[i] = element;
            layer.eleParams[i] = param;
        }
    }
};

TEST_F(Pages, VisitTheirAreasFromTheUpperLeft) {
    VEraseMapData page = PageOf(22, 18);
    page.subAreaWidth = 11;
    page.subAreaHeight = 9;
    // The area at the page's own base point is not added here, and the order given is not the
    // order of the visits.
    for (VCoordinate base : {VCoordinate{0, 9}, VCoordinate{11, 0}}) page.subAreas.emplace_back().basePoint = base;
    VEraseMap map(page, nullptr, true);
    EXPECT_TRUE(map.isBigMap() && map.isUpDown && !map.isLastArea());
    std::string order;
    // The visits go down the left side first, then to the right. The fourth entry repeats the
    // third because MoveToNextArea stays on the last area.
    for (int i = 0; i < 4; ++i, map.MoveToNextArea()) order += map.currentSubArea().leftBottom.ToString();
    EXPECT_EQ(order, "<0,9><0,0><11,0><11,0>");
    EXPECT_TRUE(map.isLastArea());
    // The ends are inclusive: 11 + 11 - 1 = 21 for x and 0 + 9 - 1 = 8 for y.
    EXPECT_EQ(std::tuple(map.areaXBegin(), map.areaXEnd(), map.areaYEnd()), std::tuple(11, 21, 8));
    EXPECT_FALSE(map.IsBigMapEdge(map.currentSubArea(), VDirection::LEFT));
    EXPECT_TRUE(map.IsBigMapEdge(map.currentSubArea(), VDirection::RIGHT));
}

TEST_F(Pages, KeepAsManyBearsAsTheySay) {
    constexpr int others = 1;                                      // of another size
    // Six bears are laid out. Five of them fall under the first number of page.bears, the sixth
    // under another number that is 0 and so is kept. The totals are therefore 2 + 1, 5 + 1 and 5 +
    // 1.
    for (auto [keep, left] : {std::pair(2, 2), {5, 5}, {0, 5}}) {  // 0 keeps them all
        VEraseMapData page = PageOf(9, 9);
        Layer(page, "BEAR",
              {{0, 0, "BEAR", "1"},
               {2, 0, "BEAR", "2"},
               {4, 4, "BEAR", "1"},
               {6, 2, "BEAR", ""},
               {7, 7, "BEAR", "1"},
               {0, 4, "BEAR", "3"}});
        page.bears = {keep, 0, 0, 0};
        VEraseMap map(page, nullptr, true);
        EXPECT_EQ(map.CountBearInMapArea(map.Area()), left + others) << keep;
    }
}

TEST_F(Pages, JoinThePartsOfARope) {
    VEraseMapData page = PageOf(5, 5);
    Layer(page, "ROPE", {{0, 0, "ROPE_HEAD1", ""}, {1, 0, "ROPE_BODY", ""}, {2, 0, "ROPE_HEAD1", ""}});
    auto& rope = page.ropeList.emplace_back();
    rope.color = 3;
    rope.ropeCells = {{0, 0}, {1, 0}, {2, 0}};
    VEraseMap map(page, nullptr, true);
    // A cast to a reference throws if another kind of element stands there, so no null check is
    // needed.
    auto& head = dynamic_cast<VEraseRopeElement&>(*map.GetElement({0, 0}, VElementLayer::ROPE));
    EXPECT_EQ(head.right, map.GetElement({1, 0}, VElementLayer::ROPE));
    // The rope answers only to a match of its own colour, 3, and not to 2.
    EXPECT_TRUE(head.InRope() && head.CanHandleMsgExt(MSG_THREE, 3) && !head.CanHandleMsgExt(MSG_THREE, 2));
    EXPECT_TRUE(head.GetRopeWithHead().empty());  // there is another head on it
    map.RemoveElement({2, 0}, VElementLayer::ROPE);
    EXPECT_EQ(head.GetRopeWithHead().Count(), 1);

    // The ROPE layer is EMPTY at {4, 4}. The map is built all the same and logs that the
    // configuration has this piece of rope but its element cannot be found.
    rope.ropeCells.push_back({4, 4});
    VEraseMap broken(page, nullptr, true);
    EXPECT_TRUE(Logged("配置中有该段绳子，却找不到该段绳子的元素！"));
}

TEST_F(Pages, JoinTheButtonsOfAChain) {
    VEraseMapData page = PageOf(5, 5);
    auto& elements = page.layers[0].elements;
    elements[0 + 4 * 5] = elements[1 + 4 * 5] = elements[2 + 4 * 5] = "BUTTON_CHAIN_1";
    auto& chain = page.buttonChainListDatas.emplace_back();
    chain.buttonChainCells = {{0, 4}, {1, 4}, {2, 4}};
    // Both connections start at the middle button, so 0 and 2 are joined only through 1. Making
    // button 0 ready must therefore pass through the whole chain to reach button 2.
    chain.connections = {{{1, 4}, {0, 4}}, {{1, 4}, {2, 4}}};
    VEraseMap map(page, nullptr, true);
    auto button = [&](int x) {
        return &dynamic_cast<VEraseButtonChainElement&>(*map.GetElement({x, 4}, VElementLayer::OBJECT));
    };
    button(0)->SetReadyToErase();
    EXPECT_TRUE(button(2)->readyToErase);
}

TEST_F(Pages, EnableTheFirstPhoneOfALine) {
    VEraseMapData page = PageOf(5, 5);
    page.layers[0].elements[4 + 2 * 5] = page.layers[0].elements[4 + 3 * 5] = "PHONE";
    // The order of this list decides, not the place on the board: {4, 3} comes first and is
    // enabled, {4, 2} waits.
    page.phoneList.emplace_back().phoneCells = {{4, 3}, {4, 2}};
    VEraseMap map(page, nullptr, true);
    auto phone = [&](int y) {
        return dynamic_cast<VErasePhoneElement&>(*map.GetElement({4, y}, VElementLayer::OBJECT)).state;
    };
    EXPECT_EQ(phone(3), VErasePhoneElement::PhoneState::Enable);
    EXPECT_EQ(phone(2), VErasePhoneElement::PhoneState::Disable);
}

TEST_F(Pages, GiveAHoleTheFirstOfItsEntrances) {
    VEraseMapData page = PageOf(5, 5);
    page.wormHole.resize(2);
    page.wormHole[0].from = {3, 0};
    // Two holes share one exit, and the one listed first is reported.
    page.wormHole[0].to = page.wormHole[1].to = {3, 4};
    VEraseMap map(page, nullptr, true);
    VCoordinate entrance;
    EXPECT_TRUE(map.GetHoleHead({3, 4}, entrance));
    EXPECT_EQ(entrance, VCoordinate(3, 0));
    EXPECT_FALSE(map.GetHoleHead({3, 0}, entrance));
    // {3, 0} is an entrance and not an exit. A failed search overwrites the result with invalid,
    // so the entrance found before does not survive it.
    EXPECT_EQ(entrance, VCoordinate::invalid);
}

TEST_F(Pages, GiveLimitedRandomKindsDifferentColours) {
    VEraseMapData page = PageOf(5, 5);
    page.layers[0].eleParams.resize(25);
    for (size_t i = 0; i < 3; ++i) {
        page.layers[0].elements[i * 2] = "LIMIT_RANDOM_NORMAL";
        page.layers[0].eleParams[i * 2] = std::to_string(i + 1);
    }
    page.LimitRandomNormalUsed = {1, 2};
    // Both kinds may become NORMAL_C, and kind 2 may become NORMAL_F as well. Kind 1 takes C,
    // which leaves F for kind 2, as two kinds must not share a colour.
    for (int kind : {1, 2}) LetKindBecome(page, kind, VElementName::NORMAL_C);
    LetKindBecome(page, 2, VElementName::NORMAL_F);
    VEraseMap map(page, nullptr, true);
    EXPECT_EQ(map.LimitParaToNormal.Get("1"), VElementName::NORMAL_C);
    EXPECT_EQ(map.LimitParaToNormal.Get("2"), VElementName::NORMAL_F);
    // This cell has parameter 3, which is not among the used kinds, and still gets a piece.
    EXPECT_TRUE(map.GetElement({4, 0}, VElementLayer::OBJECT));
}

TEST_F(Pages, MarkPiecesForRunningEvents) {
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->isBakeCakeOpen = true;
    settings->currencyId = 1;
    // At 100 percent most of the 81 pieces must carry the currency; the check below asks for more
    // than 60.
    settings->currencyPercent = 100;
    auto count = [&](bool isMainPage) {
        VEraseMap map(PageOf(9, 9), settings, isMainPage);
        int forks = 0, currency = 0;
        for (VCoordinate co : map.Area().Columns()) {
            forks += map.GetElement(co, VElementLayer::OBJECT)->IsBakeCakeFork();
            currency += map.GetElement(co, VElementLayer::OBJECT)->IsFestivalCurrency();
        }
        EXPECT_EQ(map.bakeCakeImgNum, forks);
        return std::pair(forks, currency);
    };
    auto [forks, currency] = count(true);
    EXPECT_EQ(forks, 8);  // five more than are to be collected
    EXPECT_GT(currency, 60);
    // The same settings mark nothing on a page that is not the main one.
    EXPECT_EQ(count(false), std::pair(0, 0));
}

TEST_F(Pages, TakeAVariantsElements) {
    auto settings = Shared<VEraseMapExtraData>::Make();
    settings->difficultyCfg = Shared<VEraseMapData::ExtraConfig>::Make();
    for (const char* name : {"TIRE", "what"}) {
        auto& e = settings->difficultyCfg->elements.emplace_back();
        // Count already includes the new entry, so x is 1 for TIRE and 2 for the unknown name. The
        // unknown one is passed over, and {2, 2} keeps a normal piece.
        e.x = settings->difficultyCfg->elements.Count();
        e.y = 2;
        e.name = name;
    }
    VEraseMap map(PageOf(5, 5), settings, true);
    EXPECT_EQ(map.GetElement({1, 2}, VElementLayer::OBJECT)->name, VElementName::TIRE);
    EXPECT_TRUE(VEraseDefine::IsNormalElement(map.GetElement({2, 2}, VElementLayer::OBJECT)->name));
}

TEST_F(Pages, CountDecorationAreasAsOutsideUntilTheyAreDone) {
    VEraseMapData page = PageOf(4, 4);
    auto& area = page.decorationAreaList.emplace_back();
    area.leftBottom = {1, 1};
    area.targets[0].name = area.targets[1].name = VDecorationAreaTarget::BOMB;
    area.targets[0].needCount = 1;
    area.targets[1].needCount = 2;
    VEraseMap map(page, nullptr, true);
    EXPECT_TRUE(map.IsInside({1, 1}));
    // Before this call the area's cells still count as inside.
    map.PostInit(page);
    EXPECT_FALSE(map.IsInside({2, 2}));
    // With false as second argument GetCell returns the cell even though IsInside denies it.
    EXPECT_TRUE(map.GetCell({2, 2}, false));
    EXPECT_FALSE(VPatternUtil::HasEasyPattern(map, {1, 1}, true));
    std::string counts;
    for (int i = 0; i < 4; ++i) {
        // Both targets want bombs, one and two of them. Each bomb counts for a single target, the
        // first that still needs one: 1/0, 1/1, 1/2. The fourth finds both full and changes
        // nothing.
        map.CollectElementForDecorationArea(VElementName::BOMB);
        auto& t = map.decorationAreaList[0].targets;
        counts += Format("{0}{1} ", t[0].count, t[1].count);
    }
    EXPECT_EQ(counts, "10 11 12 12 ");
    EXPECT_TRUE(map.decorationAreaList[0].IsFinished());
    // The test raises this flag by hand; with it set, the cells belong to the board again.
    map.decorationAreaList[0].isFinishedByLogic = true;
    EXPECT_TRUE(map.IsInside({2, 2}));
}
