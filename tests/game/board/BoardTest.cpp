// The board as a whole: its size, its pages, its ground, the finger on it, falls, and the pool.
#include "game/board/VElementConfig.h"
#include "game/board/VEraseElementPool.h"
#include "game/board/VEraseGroundMesh.h"
#include "game/board/VEraseGroundView.h"
#include "game/board/VEraseInputBoard.h"
#include "game/board/VEraseTweenExtension.h"
#include "game/board/views/FeatureViews.h"
#include "game/board/views/ObstacleViews.h"
#include "game/board/views/VEraseDecorationAreaView.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/Pass.h"
#include "tests/game/board/OnScreen.h"

using namespace VMatch3;
using enum VElementName;

namespace {
struct Actions : VComponentBase {
    std::string heard;
    ON(GameEvents::EraseAction, e) {
        heard += Format("{0} {1},{2} {3};", NameOf(e.eventType), e.coordinate.x, e.coordinate.y, NameOf(e.direction));
    }
    ON(GameEvents::InvalidAction) { heard += "beside;"; }
};
}  // namespace

struct BoardView : Game {
    BoardView() { LoadBoardTables(); }

    static VEraseMapData TallPage() {
        return *VEraseMapData::Read(Resources::Text("Levels/level_7").value(), "level_7");
    }
    Ref<Actions> ListenTo(OnScreen& play) {
        play.board->input()->RegisterGesture({VEraseInputBoard::GestureType::TAP, VEraseInputBoard::GestureType::DRAG},
                                             false);
        return Add<Actions>();
    }
};

TEST_F(BoardView, ShrinksOnlyWhenItIsLargerThanUsual) {
    struct Case {
        int width, height;
        float scale;
    };
    for (auto [width, height, scale] : {Case{9, 9, 1}, Case{12, 9, 0.9167f}, Case{12, 12, 0.75f}}) {
        OnScreen play(PageOf(width, height));
        play.board->FixBoardIntoRect(Box{-600, -500, 1408, 1152});
        EXPECT_NEAR(play.board->contentScale(), scale, 1e-3);
        EXPECT_FLOAT_EQ(play.board->defaultContentScale(), 1);
        const auto corners = play.board->GetMapBoardRect();
        EXPECT_NEAR(((corners[0] + corners[2]) * 0.5f - Vector3{104, 76}).Length(), 0, 0.01);
        EXPECT_TRUE(play.board->IsWorldPosOnBoard(corners[2] - Vector3{0.1f, 0.1f}));
        EXPECT_FALSE(play.board->IsWorldPosOnBoard(corners[2] + Vector3{1, 0}));
    }
    EXPECT_EQ(VEraseMapBoard::Coordinate2Pos({3, 4}, 2, 2), (Vector2{512, 640}));
}

TEST_F(BoardView, ToursItsPagesAndSlidesToTheNext) {
    VEraseMap first(PageOf(5, 5), nullptr, false), last(PageOf(7, 6), nullptr, true);
    const auto board = Instantiate<VEraseMapBoard>("Dialogs/Game_Map_Board");
    board->InitMap({&first, &last});
    board->FullFillMap({&first, &last});
    board->FixBoardIntoRect(OnScreen::mapArea);
    int calls = 0;
    board->DisplayMap(loose([&] { ++calls; }));
    World::Run(2.5);
    const Ref<VEraseElementView> ofLast = last.GetElement({3, 3}, VElementLayer::OBJECT)->view;
    EXPECT_NEAR(ofLast->GetPosition().x, 0, 1);
    World::Run(1.4);
    EXPECT_TRUE(board->isMoving());
    World::Run(0.2);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(ofLast->object->Active());

    board->MoveToPage(0, loose([&] { ++calls; }));
    board->MoveToPage(1, loose([&] { ++calls; }));
    World::Run(1.1);
    EXPECT_EQ(calls, 2);
    EXPECT_NEAR(ofLast->GetPosition().x, 0, 1);
    EXPECT_EQ(Misplaced(*board), "");
    EXPECT_FALSE(first.GetElement({0, 0}, VElementLayer::OBJECT)->IsMainPageElement);
    Destroy(board->object);
}

TEST_F(BoardView, ShowsAndTakesTouchesForOneSubAreaAtATime) {
    OnScreen play(TallPage());
    const Ref<Actions> actions = ListenTo(play);
    play.Start();
    play.Film("pan", 4, 0.5);
    play.Settle();
    const VCoordinate upper{4, 11}, lower{4, 3};
    EXPECT_NEAR(play.board->Coordinate2WordPos(upper).Length(), 0, 1);
    EXPECT_EQ(play.ViewAt(lower)->Alpha(), 0);
    Finger::Tap({0, 0});

    play.board->MoveToArea(play.map.currentSubArea(), play.map.nextSubArea(), {});
    play.Run(0.5);
    EXPECT_EQ(play.ViewAt(lower)->Alpha() + play.ViewAt(upper)->Alpha(), 2);
    play.Run(1.1);
    EXPECT_EQ(play.ViewAt(upper)->Alpha(), 0);
    Finger::Tap({0, 0});
    EXPECT_EQ(actions->heard, "TAP 4,11 NONE;TAP 4,3 NONE;");
}

TEST_F(BoardView, MakesActionsOfOneFingerThatNoInterfaceCatches) {
    OnScreen play(PageOf(9, 9));
    const Ref<Actions> actions = ListenTo(play);
    const Vector2 cell = play.board->Coordinate2WordPos(VCoordinate{3, 4});
    auto heard = [&] { return std::exchange(actions->heard, ""); };
    Finger(cell).Slide({29, 0}).Lift();
    EXPECT_EQ(heard(), "TAP 3,4 NONE;");
    Finger dragging(cell);
    dragging.Slide({-40, 0});
    EXPECT_EQ(heard(), "DRAG 3,4 LEFT;") << "before it lifts";
    dragging.Slide({-200, 0}).Lift();
    Finger(cell).Slide({35, -35}, 1).Lift();
    Finger::Tap({-800, 0});
    EXPECT_EQ(heard(), "DRAG 3,4 BOTTOM;beside;");

    Add<Image>()->object->position = cell;
    Finger(cell).Slide({0, 200}).Lift();
    EXPECT_EQ(heard(), "");

    // A finger ends on the image, and the next one comes at once.
    Finger(cell - Vector2{0, 60}).Slide({0, 25}).Lift();
    Finger(cell).Slide({0, 200}).Lift();
    EXPECT_EQ(heard(), "");
}

// A dialog may pause the level while a finger lies on the board, and close while one lies on the dialog.
TEST_F(BoardView, ForgetsTheFingerThatAPauseInterrupts) {
    OnScreen play(PageOf(9, 9));
    const Ref<Actions> actions = ListenTo(play);
    const Vector2 cell = play.board->Coordinate2WordPos(VCoordinate{3, 4});
    Finger interrupted(cell);
    play.board->input()->SetEnabled(false);
    interrupted.Lift();
    Finger next(cell + Vector2{0, 300});
    play.board->input()->SetEnabled(true);
    next.Slide({0, 10}).Lift();
    EXPECT_EQ(actions->heard, "");
}

TEST_F(BoardView, HasGroundWhoseCasesFollowItsCells) {
    const Ref<VEraseGroundMesh> mesh = Add<VEraseGroundMesh>();
    mesh->InitMap(2, 1, CELL_SIZE, Shared<VUVGroundAdapter>::Make());
    for (int x : {0, 1, 2}) mesh->SetPiece(x, 0, true);
    auto cases = [&] {
        List<int> all;
        for (auto [column, row] : VMapArea(0, 0, 3, 2).Rows()) all.push_back(mesh->CaseOf(column, row));
        return all;
    };
    EXPECT_EQ(cases(), (List<int>{8, 12, 4, 2, 3, 1}));
    mesh->SetPiece(1, 0, false);
    EXPECT_EQ(cases(), (List<int>{8, 4, 0, 2, 1, 0}));

    const VUVGroundAdapter ground;
    EXPECT_FLOAT_EQ(ground.GetUV(0, 0, 0, 1).y, 0.51f);
    EXPECT_FLOAT_EQ(ground.GetUV(0, 0, 0, 2).y, 0.01f) << "mirrored once: the other half";
    EXPECT_GT(ground.GetUV(0, 0, 0, 2).x, ground.GetUV(0, 0, 1, 2).x);
    EXPECT_EQ(VUVElementAdapter(true).GetUV(2, 3, 0, 15), VUVElementAdapter(true).GetUV(1, 4, 0, 15));
}

TEST_F(BoardView, ShowsAPageThatNamesNoSuchGenerator) {
    VEraseMapData page = PageOf(5, 5);
    page.genPositions[0].creator = 7;
    OnScreen play(page);
    play.Start();
    play.Settle();
    EXPECT_EQ(Misplaced(*play.board), "");
}

TEST_F(BoardView, LetsTheEditorNumberAndRemoveWormHoles) {
    OnScreen play(PageOf(5, 5));
    const Ref<VEraseGroundView> ground = play.board->currentMapGrid()->groundView();
    ground->AddWormHole({1, 1}, true, VDirection::LEFT);
    ground->SetWormHoleColor({1, 1}, 6);
    EXPECT_TRUE(IsShown("7"));
    ground->RemoveWormHole({1, 1});
    EXPECT_FALSE(ground->GetWormHoleView({1, 1}));
}

TEST_F(BoardView, AWormHoleUsesItsEffectsAgain) {
    OnScreen play(PageOf(5, 5));
    const Ref<VEraseGroundView> ground = play.board->currentMapGrid()->groundView();
    ground->AddWormHole({1, 1}, true, VDirection::LEFT);
    for (int i = 0; i < 7; ++i) ground->GetWormHoleView({1, 1})->PlayEffect();
    EXPECT_EQ(ground->object->GetBelow<ParticleSystem>().size(), VEraseWormHoleView::MAX_CACHE);
}

TEST_F(BoardView, LetsPiecesFallEverFasterAndBounce) {
    OnScreen play("A B\nC .\nD .\nE .\nC .", false);
    play.map.RemoveElement({1, 0}, VElementLayer::OBJECT)->view->Release(true);
    VEraseElement& piece = *play.map.factory.Create(NORMAL_B);
    play.map.SetElement({1, 0}, &piece, true);
    for (int y = 4; y > 0; --y) piece.dropInfo.AddDrop({1, y}, {1, y - 1}, 0, VEraseDropType::NORMAL);
    const Ref<SceneObject> view = play.board->CreateElement(&piece)->object;

    play.Run(0.02);
    EXPECT_FLOAT_EQ(view->position.y, 576 - 15);
    play.Run(0.02);
    EXPECT_FLOAT_EQ(view->position.y, 576 - 15 - 15.8f);
    float lowest = view->position.y;
    for (int frame = 0; frame < 60; ++frame) {
        play.Run(0.02);
        lowest = std::min(lowest, view->position.y);
    }
    EXPECT_NEAR(lowest, 64 - 10.5, 1);
    EXPECT_EQ(view->position.y, 64);
}

TEST_F(BoardView, ShowsWhatObstaclesHold) {
    OnScreen play(PageWith(9, 9,
                           {{{0, 0}, DISH, "3"},
                            {{2, 0}, RAINBOW_CAKE, "102090"},
                            {{4, 0}, ENERGYBOMB_A},
                            {{4, 0}, CIRRUS_L1},
                            {{5, 0}, COLOR_BOX2, "9"},
                            {{6, 0}, BEAR, "5"}}));
    const auto dish = play.ViewAt({0, 0}).as<VEraseDishView>();
    EXPECT_EQ(std::ranges::count_if(dish->child, [](auto& plate) { return plate->object->Active(); }), 3);
    EXPECT_EQ(dish->GetDishChild(3), dish->child[4]);

    const auto cake = play.ViewAt({2, 0}).as<VEraseRainbowCakeView>();
    EXPECT_EQ(cake->colorSprites[2]->sprite, "m3_towelYellow");
    EXPECT_EQ(cake->colorSprites[2]->object->position.x, 0) << "it has closed up";
    EXPECT_EQ(cake->colorSprites[4]->sprite, "") << "there is no colour 9";

    const auto bomb = play.ViewAt({4, 0}).as<VEraseEnergyBombView>();
    EXPECT_GT(bomb->uperNumView->unitDigit->order, VEraseDefine::ElementLayerToOrder(VElementLayer::CIRRUS, false));
    for (auto [number, shown] : {std::pair{12, "m3_num_1m3_num_2"}, {10, "m3_num_10"}, {-3, "m3_num_0"}}) {
        bomb->numView->SetNum(number);
        EXPECT_EQ(bomb->numView->tenDigit->sprite + bomb->numView->unitDigit->sprite, shown);
    }
    const auto bear = play.ViewAt({6, 0}, VElementLayer::BEAR).as<VEraseBearView>();
    EXPECT_EQ(bear->main->object->position, Vector3(128, 320));
    EXPECT_EQ(bear->main->object->scale.x, 0.75f);
}

TEST_F(BoardView, LetsNoLesserClipCutAChangeShort) {
    OnScreen play(PageOf(5, 5));
    const Ref<VEraseElementView> view = play.ViewAt({0, 0});
    int calls = 0;
    EXPECT_GT(view->PlayAnimation("change_open", VEraseElementView::StateChange, [&] { ++calls; }), 0);
    EXPECT_EQ(view->PlayAnimation("Piece_tap", 0, [&] { ++calls; }), 0);
    EXPECT_EQ(calls, 1);
    World::Run(0.5);
    EXPECT_EQ(calls, 2);
    EXPECT_GT(view->PlayAnimation("Piece_tap"), 0);
}

TEST_F(BoardView, CountsForTheFirstCoveredAreaThatStillAsks) {
    OnScreen play(PageOf(9, 9));
    const Ref<VEraseMapGrid> grid = play.board->currentMapGrid();
    DecorationArea area;
    area.targets[0] = {VDecorationAreaTarget::BOMB, 1};
    const auto first = grid->CreateDecorationArea(area);
    area.index = 1;
    area.leftBottom = {4, 4};
    area.targets = {{{VDecorationAreaTarget::BOMB, 2}, {VDecorationAreaTarget::ANY_SPECIAL, 1}}};
    const auto second = grid->CreateDecorationArea(area);

    VEraseMapGrid::DecorationHits hits = grid->CollectElementForDecorationArea(BOMB);
    EXPECT_EQ(hits[VDecorationAreaTarget::BOMB], first);
    EXPECT_EQ(hits[VDecorationAreaTarget::ANY_SPECIAL], second);
    EXPECT_FALSE(grid->GetDecorationByCoordinate({1, 1})) << "it is finished";
    EXPECT_EQ(grid->CollectElementForDecorationArea(BOMB)[VDecorationAreaTarget::BOMB], second);
    EXPECT_TRUE(grid->CollectElementForDecorationArea(NORMAL_A).Empty());
    first->PlayEraseAnimation();
    World::Run(2.7);
    EXPECT_FALSE(first);
}

TEST_F(BoardView, ThePoolLoadsOverTwentyFramesAndLendsAgainWhatItGetsBack) {
    const Ref<VEraseElementPool> pool = VEraseElementPool::Instance();
    int64_t doneIn = -1;
    pool->Preload(PageOf(9, 9), loose([&, start = Clock::frame] { doneIn = Clock::frame - start; }));
    World::Run(1);
    EXPECT_TRUE(doneIn > 10 && doneIn < 20) << doneIn;
    const int parked = pool->object->ChildCount();
    OnScreen play(PageOf(9, 9));
    EXPECT_EQ(pool->object->ChildCount(), parked - 81);

    pool->Clear();
    VEraseElement& piece = *play.map.GetElement({0, 0}, VElementLayer::OBJECT);
    const Ref<VEraseElementView> view = piece.view;
    Tween::Scale(view->Bound(view->root()), 0, 1);
    World::Run(0.3);
    view->Release(true);
    EXPECT_FALSE(play.board->CreateElement(&piece)) << "one view in a life";
    EXPECT_EQ(play.board->CreateElement(play.map.factory.Create(NORMAL_A)), view);
    World::Run(0.3);
    EXPECT_EQ(view->root()->scale.x, 1) << "nothing of its last element follows it";
}

TEST_F(BoardView, TheFirstEntryOfAnElementCounts) {
    VElementConfig config;
    config.FromJsonString(R"({"elementConfigs": [{"eleName": "BOMB", "template": "First"}, {"eleName": "BOMB"}]})");
    config.Sync();
    EXPECT_TRUE(Logged("elementConfigs中:BOMB"));
    EXPECT_EQ(config.GetConfig(BOMB).viewTemplate, "First");
    EXPECT_TRUE(config.GetConfig(COIN).erase_fade);
}

TEST_F(BoardView, ACurveStartsWhereItWasMade) {
    const Ref<SceneObject> flier = SceneObject::Make("flier");
    VEraseTweenExtension::DoBezier(flier, {0, 200}, {100, 0}, 1, Space::Self).Ease(Ease::Linear);
    flier->position = {500, 500};
    Pass(0.5);
    EXPECT_EQ(flier->position, Vector3(25, 100));
}
