/*
 * Puts a match board and its views on the screen for tests, plays it frame by frame, and compares
 * what is shown with what the map holds. A board drawn as text starts and settles in its
 * constructor, while one made from page data waits for Start. World::Frame moves time on: a
 * component on the board ticks the flow's timeline, and the flow calls back here when an area is
 * clear or erasing ends. Misplaced expects a board at rest, so Settle comes before it. The page
 * builders at the end supply maps with chosen elements.
 */
#include "tests/game/board/OnScreen.h"

#include "game/board/VEraseDropDriver.h"
#include "game/board/anim/VAnimationPlayer.h"
#include "game/board/views/VEraseDecorationAreaView.h"
#include "game/runtime/GameUtils/Random.h"
#include "tests/Looks.h"
#include "tests/game/match3/engine/Playing.h"

namespace VMatch3 {
namespace {
struct Ticker : VComponentBase {
    OnScreen* play = nullptr;
    ON(GameEvents::PlaySound, e) { play->sounds.push_back(e.audioName); }
    void Step() override {
        // Frames may pass before DisplayMap has called back and started the flow; its timeline is
        // left alone till then.
        if (play->flow.isRunning()) play->flow.timeline().Tick();
    }
};
}  // namespace

// The parameter hides the member of the same name, hence this->drawn. The text already gives the
// map, so the runtime data gets a page of a single cell as a filler.
OnScreen::OnScreen(std::string_view drawn, bool refills)
    : drawn(Own<TextBoard>::Make(drawn, refills)),
      map(this->drawn->map),
      runtime(Shared<VEraseRuntimeData>::Make(Shared<VEraseMapData>::Make(PageOf(1, 1)))) {
    map.mapLayers.clear();
    for (int layer = 1; layer < VEraseCell::LAYERS; ++layer) map.mapLayers.push_back(static_cast<VElementLayer>(layer));
    Show();
    Start();
    Settle();
}

// Here made owns the map and drawn stays empty. The reference map is bound to whichever of the two
// exists, so both must stay declared ahead of it.
OnScreen::OnScreen(const VEraseMapData& page)
    : made(Own<VEraseMap>::Make(page, Shared<VEraseMapExtraData>::Make(), true)),
      map(*made),
      runtime(Shared<VEraseRuntimeData>::Make(Shared<VEraseMapData>::Make(page), map.extraData)) {
    Show();
    map.PostInit(page);
    board->PostInit({&map});
}

OnScreen::~OnScreen() {
    // Ticker keeps a bare pointer to this object, so the board that carries it must not live on.
    if (board) Destroy(board->object);
}

void OnScreen::Show() {
    VTableManager::LoadOneTable("m3_goal", Resources::Text("Tables/0/m3_goal_0").value());
    board->object->Add<Ticker>()->play = this;
    board->InitMap({&map});
    board->FullFillMap({&map});
    board->FixBoardIntoRect(mapArea);
    board->dropDriver()->Init(map, board);
    anims.Init(nullptr, runtime);
    anims.SetCurrentMap(map);
}

void OnScreen::Start(bool hasBonus) {
    runtime->LoadPage(0, map);
    // Raised before the call because the callback lowers it: set afterwards, it would stay up if
    // the callback came at once, and Settle would wait in vain.
    isPanning = true;
    board->DisplayMap(loose([this, hasBonus] {
        isPanning = false;
        flow.Start(map, hasBonus);
    }));
}

void OnScreen::AreaClear(bool) {
    isPanning = true;
    auto arrived = loose([this] {
        isPanning = false;
        flow.NextArea();
    });
    board->MoveToArea(map.currentSubArea(), map.nextSubArea(), arrived);
}

void OnScreen::Run(double seconds, double frameSeconds) {
    // The small margin absorbs rounding: ten steps of 0.1 add up to just under 1, and without it
    // Run(1, 0.1) would take an eleventh frame. Only whole frames are run, so Run(0.3, 0.25)
    // passes 0.5 seconds.
    for (double passed = 0; passed < seconds - 1e-6; passed += frameSeconds) World::Frame(frameSeconds);
}

void OnScreen::Settle(double frameSeconds) {
    constexpr double longest = 300, lastWobble = 1;
    auto isBusy = [&] {
        // A flow that takes input may keep one segment on its timeline; with two or more it still
        // counts as busy.
        const bool waits = flow.isWaitingForInput() && flow.timeline().AllSegmentCount() < 2;
        return isPanning || !(waits || hasEnded) || board->animPlayer()->isRunning();
    };
    for (double passed = 0; isBusy(); passed += frameSeconds) {
        // The assertion leaves only Settle, with a failure noted; a caller that loops has to ask
        // HasFailure itself.
        ASSERT_LT(passed, longest) << "never settles:\n" << Drawn(map);
        World::Frame(frameSeconds);
    }
    while (!board->animPlayer()->isIdle()) World::Frame(0.25);
    // What ends may set off something new, so another second is run in two frames. If the board is
    // busy again, the whole wait starts over with a fresh limit.
    Run(lastWobble, 0.5);
    if (isBusy()) Settle(frameSeconds);
}

void OnScreen::MoveAtRandom() {
    const List<HintMove> moves = map.GetAllHintMoves();
    BeginMove(flow, GameUtils::RandomElement(moves));
}

void OnScreen::Film(const std::string& name, int pictures, double secondsApart) {
    for (int i = 0; i < pictures; ++i) {
        Run(secondsApart);
        Shot(Format("{0}_{1:D2}", name, i));
    }
}

Ref<VEraseElementView> OnScreen::ViewAt(VCoordinate co, VElementLayer layer) const {
    return Ptr(map.GetElement(co, layer))->view;
}

// Returns the first fault as words that follow the element's name, or an empty string. The missing
// view is tested first because the later tests go through it.
static std::string FaultOf(const VEraseElement& e, bool isInPlay) {
    if (!e.view) return "has no view";
    const SceneObject& body = *e.view->object;
    // A view points back to one element; if two elements hold the same view, at least one of them
    // fails here.
    if (e.view->element().get() != &e) return "shares its view";
    if (!body.Active()) return "is hidden";
    if ((Vector2(body.position) - e.coordinate.ToMapPosition()).Length() > 0.5f)
        return Format("is shown at {0}, {1}", body.position.x, body.position.y);
    if (isInPlay && e.view->Alpha() < 1) return "is faded";
    // Hints move the root inside a view, so the body's position alone does not prove rest. Taking
    // out the parent's matrix puts the root into the same space as body.position: a piece left
    // scaled to 1.1 has axes off by 0.1, over the 0.01 allowed.
    const Matrix picture = body.Parent()->World().Inverse() * e.view->root()->World();
    if ((picture.x - Vector3{1, 0}).Length() > 0.01f || (picture.y - Vector3{0, 1}).Length() > 0.01f)
        return "is turned or scaled";
    if ((picture.origin - body.position).Length() > 0.5f) return "is pushed aside";
    return "";
}

std::string Misplaced(const VEraseMapBoard& board) {
    const VEraseMap& map = *board.currentMapGrid()->eraseMap();
    std::string faults;
    Set<VEraseElementView*> used;
    for (VCoordinate co : map.Area().Columns()) {
        for (int layer = 1; layer < VEraseCell::LAYERS; ++layer) {
            const VEraseElement* e = map.GetElement(co, static_cast<VElementLayer>(layer), VCellShape::CENTER, false);
            // An element larger than a cell is found from the cells it covers; it is examined just
            // at its own coordinate, so it is reported once.
            if (!e || e->coordinate != co) continue;
            used.Add(e->view.get());
            if (std::string fault = FaultOf(*e, map.IsInArea(co)); !fault.empty())
                faults += Format("{0} at {1} {2}\n", NameOf(e->name), co.ToString(), fault);
        }
    }
    // The other direction: a view that no element has claimed is left over. Covers of decoration
    // areas belong to no element and are let through.
    for (auto& view : board.currentMapGrid()->elementRoot()->GetBelow<VEraseElementView>(true))
        if (!used.Has(view.get()) && !view.as<VEraseDecorationAreaView>())
            faults += view->object->name + " is a ghost\n";
    return faults;
}

List<std::string> EffectsOn(const VEraseMapBoard& board) {
    List<std::string> names;
    for (auto& effect : board.currentMapGrid()->effectRoot()->Children()) names.push_back(effect->name);
    return names;
}

VEraseMapData PageWith(int width, int height, const List<Placed>& placed) {
    VEraseMapData page = PageOf(width, height);
    const auto cells = static_cast<size_t>(width * height);
    for (const Placed& one : placed) {
        const Row<VTableM3Element::Entry> row = VTableManager::GetM3ElementByID(one.name);
        if (!page.GetLayerData(row->Layer)) {
            page.layers.emplace_back().layer = NameOf(row->Layer);
            page.layers.back().elements.assign(cells, "NULL");
        }
        VEraseMapData::LayerData& layer = *page.GetLayerData(row->Layer);
        layer.eleParams.resize(cells);
        auto indexOf = [&](VCoordinate co) { return static_cast<size_t>(co.x + co.y * width); };
        // First the whole footprint becomes EMPTY, then the name goes into the cell at one.co. The
        // reverse order would wipe the name, as that cell is part of the footprint.
        for (VCoordinate co : VMapArea(one.co.x, one.co.y, row->Width, row->Height).Columns())
            layer.elements[indexOf(co)] = "EMPTY";
        layer.elements[indexOf(one.co)] = NameOf(one.name);
        layer.eleParams[indexOf(one.co)] = one.param;
    }
    return page;
}

int Plays() {
    const char* wanted = std::getenv("PLAYS");
    return wanted ? ParseInt(wanted) : 1;
}

List<VEraseMapData> RarePages() {
    using enum VElementName;
    List<VEraseMapData> pages;
    // Entries that share a cell, such as the two at 4, 4, must belong to different layers, or the
    // later one would replace the earlier.
    pages.push_back(PageWith(9, 9,
                             {{{0, 0}, BREAD_MACHINE},
                              {{3, 0}, DISH, "5"},
                              {{7, 0}, RAINBOW_CAKE, "12345"},
                              {{0, 3}, BUBBLE_MACHINE},
                              {{7, 3}, ICEBERG},
                              {{5, 0}, MOUSE_HOLE, "1"},
                              {{6, 0}, MOUSE_HOLE},
                              {{2, 0}, JEWELRY_BOX2},
                              {{4, 4}, ENERGYBOMB_A},
                              {{4, 4}, CIRRUS_L2},
                              {{3, 3}, COLOR_BOX2, "5"},
                              {{5, 3}, FLAP, "true"},
                              {{2, 6}, GIFT_BOX2},
                              {{6, 6}, COLLECTION1_GEN2},
                              {{4, 7}, PAW},
                              {{3, 7}, BOMB},
                              {{5, 7}, COLOR_ERASE}}));
    pages.back().mouseRefreshCount = 1;
    pages.back().collectionTarget.collectPos = {{2, 1}, {5, 1}};
    pages.push_back(PageWith(9, 9,
                             {{{1, 0}, PACKING_BOX_BORDER},
                              {{0, 1}, PACKING_BOX_BORDER},
                              {{2, 1}, PACKING_BOX_BORDER},
                              {{1, 2}, PACKING_BOX_BORDER},
                              {{1, 1}, PACKING_BOX_CENTER2},
                              {{4, 0}, BUTTON_CHAIN_1},
                              {{5, 0}, BUTTON_CHAIN_3},
                              {{7, 0}, PHONE},
                              {{8, 0}, PHONE},
                              {{4, 2}, BEAR, "1"},
                              {{4, 2}, GLASS1},
                              {{4, 3}, GLASS2},
                              {{6, 2}, STATUE_2},
                              {{7, 2}, SHELL3},
                              {{8, 2}, BULB_2},
                              {{2, 4}, JAM_BAG2},
                              {{6, 4}, SPREAD_SAND_JAR2},
                              {{0, 4}, SPREAD_SAND},
                              {{0, 5}, SPREAD_SAND},
                              {{3, 5}, JAM},
                              {{4, 5}, JAM},
                              {{4, 6}, JAM},
                              {{2, 6}, MATCH_BOMB},
                              {{7, 6}, SQUARE_ERASE},
                              {{7, 7}, LINE_H},
                              {{1, 7}, DIAMOND}}));
    // The lists name cells by coordinate and must agree with the PHONE and BUTTON_CHAIN entries
    // above. Use this reference only until the next page is added, which may move the pages.
    VEraseMapData& linked = pages.back();
    linked.phoneList.emplace_back().phoneCells = {{7, 0}, {8, 0}};
    linked.buttonChainListDatas.emplace_back().buttonChainCells = {{4, 0}, {5, 0}};
    linked.buttonChainListDatas[0].connections = {{{4, 0}, {5, 0}}};

    VEraseMapData& features = pages.emplace_back(PageWith(9, 9, {{{0, 0}, BOMB}, {{3, 4}, AIR}, {{6, 1}, TIRE_L2}}));
    DecorationArea covered;
    covered.width = 3;
    covered.leftBottom = {5, 0};
    covered.targets = {{{VDecorationAreaTarget::NORMAL_E, 4}, {VDecorationAreaTarget::ANY_SPECIAL, 1}}};
    features.decorationAreaList.emplace_back(covered);
    // One flag for each of the 81 cells, row by row: 9 * 6 + 6 is the cell 6, 6 and 9 * 5 + 6 is
    // 6, 5.
    features.bambooHList.assign(81, false);
    features.bambooVList.assign(81, false);
    features.bambooHList[9 * 6 + 6] = features.bambooVList[9 * 6 + 6] = features.bambooVList[9 * 5 + 6] = true;
    features.wormHole.emplace_back().from = {1, 5};
    features.wormHole[0].to = {1, 3};
    // Copied from the first creator, so only its type and first two elements change; entry 4 of
    // genPositions is then switched to creator 1.
    auto& special = features.creators.emplace_back(VEraseMapData::CreatorData(features.creators[0]));
    special.creatorType = static_cast<int>(CreatorType::Special);
    special.elements[0].k = "BALLOON";
    special.elements[1].k = "JELLY_L2";
    features.genPositions[4].creator = 1;
    return pages;
}
}  // namespace VMatch3
