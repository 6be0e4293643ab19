// What VPredefinedAnim shows for each thing that a player does. With SHOTS these tests write series of pictures.
#include "game/board/anim/VAnimationPlayer.h"
#include "game/board/views/VEraseDecorationAreaView.h"
#include "game/board/views/VEraseEffect.h"
#include "game/board/views/VEraseElementView.h"
#include "game/board/views/VErasePlaneElement.h"
#include "tests/Looks.h"
#include "tests/game/board/OnScreen.h"

using namespace VMatch3;

struct BoardShows : Game {
    // Without a match, but for two A in the third row from below; the two pieces stand in the middle.
    static std::string Around(const std::string& pair) {
        // The last line of the text is row 0, so {0} fills the cells 3, 4 and 4, 4. In row 2 the
        // two A lie at x 2 and 3, and row 1 has an A at x 4: swapping 4, 1 with 4, 2 makes three
        // in a row.
        return Format(R"(
            A B C D E A B C D
            C D E A B C D E A
            E A B C D E A B C
            B C D E A B C D E
            D E A {0} E A B C
            A B C D E A B C D
            C D A A B C D E A
            E A B C A E A B C
            B C D E C B C D E )",
                      pair);
    }
    // The effects that appear until all is over.
    static Set<std::string> Watch(OnScreen& play, const std::string& film, int pictures, double secondsApart) {
        // Names are gathered only at the pictures, so the step has to be shorter than the life of
        // the effect looked for. Twelve pictures at 0.1 cover 1.2 seconds; what appears later,
        // during Settle, is not in the set.
        Set<std::string> seen;
        for (int i = 0; i < pictures; ++i) {
            play.Run(secondsApart);
            Shot(Format("{0}_{1:D2}", film, i));
            for (auto& name : EffectsOn(*play.board)) seen.Add(name);
        }
        play.Settle();
        EXPECT_EQ(Misplaced(*play.board), "");
        return seen;
    }
};

// pieces goes into the board text, where C is a plain piece; fx must be seen at one of the
// pictures, while sound may come at any time.
struct Pair {
    const char *name, *pieces, *fx, *sound;
    double secondsApart;
};
constexpr Pair pairs[] = {
    {"line", "- C", "fx_dj_daodan", "m_line_erase", 0.1},
    {"bomb", "* C", "Fx_baozha", "m_double_bomb", 0.08},
    {"color", "@ C", "FX_ts_tuowei_bai", "m_color_erase", 0.24},
    {"square", "+ C", "fx_cross_extra", "m_cross_2", 0.2},
    {"line_line", "- |", "fx_ronghe_HS", "m_line_erase", 0.1},
    {"line_bomb", "- *", "FX_QY_heng_bao", "m_line_erase3", 0.12},
    {"bomb_bomb", "* *", "FX_baozha_C", "m_double_bomb", 0.1},
    {"color_line", "@ -", "fx_ts_B", "m_booster_put", 0.3},
    {"color_bomb", "@ *", "fx_ts_B", "m_double_bomb", 0.3},
    {"color_square", "@ +", "fx_ts_B", "m_cross_1", 0.4},
    {"color_color", "@ @", "FX_ts_C", "m_color_color", 0.1},
    {"square_line", "+ |", "fx_cross_line", "m_line_erase", 0.24},
    {"square_bomb", "+ *", "fx_cross_bomb", "m_double_bomb", 0.24},
    {"square_square", "+ +", "fx_shizi_C", "m_cross_2", 0.2},
};

struct BoardShowsOfPair : BoardShows, testing::WithParamInterface<Pair> {};
// googletest builds test names from this, so each name must be unique and made of letters, digits
// and underscores.
INSTANTIATE_TEST_SUITE_P(All, BoardShowsOfPair, testing::ValuesIn(pairs), [](auto& info) { return info.param.name; });

TEST_P(BoardShowsOfPair, HaveTheirEffectAndSoundAndLeaveNothingBehind) {
    const Pair& pair = GetParam();
    OnScreen play(Around(pair.pieces));
    ASSERT_TRUE(play.Swap({3, 4}, {4, 4}));
    EXPECT_TRUE(Watch(play, pair.name, 12, pair.secondsApart).Has(pair.fx));
    EXPECT_TRUE(play.sounds.Contains(pair.sound)) << Join(play.sounds, " ");
}

// A cover that has missed one would stay over cells that the rules have opened.
TEST_P(BoardShowsOfPair, CountOnACoveredAreaAsInTheRules) {
    OnScreen play(Around(GetParam().pieces), false);
    DecorationArea& area = play.map.decorationAreaList.emplace_back();
    // 99 is far more than the swap sets off, so the cover stays and its number can be read: with 3
    // specials counted it must show 96. The count must also be above 0, or a cover that does not
    // count at all would pass.
    area.targets[0] = {VDecorationAreaTarget::ANY_SPECIAL, 99};
    const auto cover = play.board->currentMapGrid()->CreateDecorationArea(area);
    ASSERT_TRUE(play.Swap({3, 4}, {4, 4}));
    play.Settle(0.1);
    EXPECT_GT(area.targets[0].count, 0);
    EXPECT_EQ(cover->object->GetBelow<Text>()[0]->text, std::to_string(99 - area.targets[0].count));
}

TEST_F(BoardShows, AMatchBurstsAndWhatIsAboveFallsInItsPlace) {
    OnScreen play(Around("B C"));
    // Lets the combo interval run out, so that nothing from the start counts towards the m_combo_1
    // expected below.
    play.Run(VEraseFlow::ComboMaxInterval);
    // Views are taken before the swap, as other elements stand at these coordinates afterwards.
    // Cells are 128 apart: row 1 has its middle at y 192, row 3 at 448.
    const Ref<VEraseElementView> dragged = play.ViewAt({4, 1}), above = play.ViewAt({2, 3});
    ASSERT_TRUE(play.Swap({4, 1}, {4, 2}));
    World::Frame();
    World::Frame();
    EXPECT_GT(dragged->object->position.y, 192 + 10) << "it follows the finger at once";
    EXPECT_TRUE(Watch(play, "match", 12, 0.08).Has("fx_erase_A"));
    EXPECT_TRUE(play.sounds.Contains("m_combo_1") && play.sounds.Contains("m_drop")) << Join(play.sounds, " ");
    // This piece stood over the cleared cell 2, 2 and must have sunk below row 3, unless a later
    // match has taken it.
    EXPECT_TRUE(!above->element() || above->object->position.y < 448);
}

TEST_F(BoardShows, FourPiecesMergeIntoTheirSpecial) {
    OnScreen play("B C A D E\nC A B A A\nD E C B D", false);
    // The A from 2, 2 comes down into row 1, which then has A at x 1 to 4. The special appears
    // where the moved piece went, and either direction of line is accepted.
    ASSERT_TRUE(play.Swap({2, 2}, {2, 1}));
    EXPECT_TRUE(Watch(play, "merge", 12, 0.06).Has("fx_ronghe_A"));
    EXPECT_TRUE(play.ViewAt({2, 1})->object->name.starts_with("LINE_"));
}

TEST_F(BoardShows, ARefusedSwapComesBackAndAShakeGivesWayToTheNextSwap) {
    OnScreen play(Around("B C"));
    // B and C at the lower left match nothing, so the swap is refused; its effect still plays, and
    // Watch demands that both are back in place.
    EXPECT_FALSE(play.Swap({0, 0}, {1, 0}));
    EXPECT_TRUE(Watch(play, "refused", 4, 0.1).Has("fx_ronghe_C"));

    // The shake is only 0.06 seconds old when its piece is swapped. The B ends at 4, 1, beneath
    // the match and so not falling, which allows an exact comparison: any rest of the shake would
    // show.
    play.anims.AddAnim(play.anims.InValidMove({4, 2}, VDirection::LEFT));
    play.Run(0.06);
    const Ref<VEraseElementView> shaken = play.ViewAt({4, 2});
    ASSERT_TRUE(play.Swap({4, 1}, {4, 2}));
    play.Run(0.4);
    EXPECT_EQ(Vector2(shaken->object->position), VCoordinate(4, 1).ToMapPosition());
}

TEST_F(BoardShows, EachBoosterHasItsOwnEffect) {
    struct Booster {
        const char *name, *fx;
        bool (VEraseFlow::*use)(VCoordinate);
        double secondsApart;
    };
    for (auto [name, fx, use, secondsApart] : {Booster{"hammer", "fx_chuizi", &VEraseFlow::Spade, 0.14},
                                               Booster{"cross", "fx_ui_dj_shizi_A", &VEraseFlow::CrossErase, 0.12},
                                               Booster{"shuffle", "fx_ui_dj_A", &VEraseFlow::Shuffle, 0.24}}) {
        OnScreen play(Around("B C"));
        // The inner parentheses are needed because a call binds tighter than the member pointer
        // operator.
        ASSERT_TRUE((play.flow.*use)({4, 4}));
        EXPECT_TRUE(Watch(play, name, 12, secondsApart).Has(fx)) << name;
    }
}

TEST_F(BoardShows, AHintLeansTowardsItsMoveUntilItIsHidden) {
    OnScreen play(Around("B C"));
    play.anims.HintNormal({{2, 2}, {3, 2}, {4, 2}}, {4, 1}, {4, 2}, false, true);
    play.anims.ShowTapEffect({7, 7}, true);
    play.anims.ShowHintLineRender({{0, 5}, {1, 5}, {0, 6}});
    play.anims.SpecialUseHint({7, 4});
    // Looked at after 0.5 and after 2.5 seconds in all: the lean has to hold, not swing back.
    for (double wait : {0.5, 2.}) {
        play.Run(wait);
        EXPECT_NEAR(play.ViewAt({4, 1})->root()->position.y, 16.64, 0.5);
        EXPECT_NEAR(play.ViewAt({2, 2})->root()->scale.x, 1.1, 0.01);
    }
    Shot("hint");
    // Counts anew on each call. These outlines hang below the element root, where EffectsOn does
    // not look, so both are asked after the hiding.
    auto outlines = [&] { return play.board->currentMapGrid()->elementRoot()->GetBelow<VEraseEffect>().Count(); };
    EXPECT_EQ(outlines(), 3) << "not on the piece that gives way";

    play.anims.HideHint();
    play.anims.HideTapEffect();
    play.anims.HideSpecialBoosterUseHint();
    // Started after the hiding calls, so it has to end by itself within the 4.5 seconds.
    play.anims.HintDoubleTap({0, 0});
    play.Run(4.5);
    EXPECT_EQ(outlines(), 0);
    EXPECT_TRUE(EffectsOn(*play.board).empty()) << "also the light under a special goes back";
    EXPECT_EQ(Misplaced(*play.board), "");
}

TEST_F(BoardShows, ABorderIsRoundedAtItsTurnsOnly) {
    // The outline of two cells side by side, closed by its first point. Each of the 4 corners
    // turns into 20 points, the 2 points on straight sides stay, and the closing point makes 83.
    const List<Vector3> twoCells{{0, 0}, {1, 0}, {2, 0}, {2, 1}, {1, 1}, {0, 1}, {0, 0}};
    const List<Vector3> rounded = VPredefinedAnim::GeneRoundedBorder(twoCells);
    EXPECT_EQ(rounded.Count(), 4 * 20 + 2 + 1);
    EXPECT_EQ(rounded.front(), rounded.back());
    EXPECT_FALSE(rounded.Contains({2, 0}));
}

TEST_F(BoardShows, NothingInTheEmptyMode) {
    OnScreen play(Around("* @"));
    play.anims.isEmptyAnim = true;
    play.sounds.clear();
    ASSERT_TRUE(play.Swap({3, 4}, {4, 4}));
    // Settle would pass over a short animation, so ten seconds are stepped through with a look at
    // the player after every 0.1.
    for (int i = 0; i < 100; ++i) {
        play.Run(0.1);
        ASSERT_TRUE(play.board->animPlayer()->isIdle());
    }
    EXPECT_TRUE(play.sounds.empty());
}

TEST_F(BoardShows, AnEffectThatIsMissingStillTakesItsSteps) {
    OnScreen play("A B\nB A", false);
    std::string steps;
    // The two times make 0.6 seconds in all: at 0.5 the end is still due, at 0.7 it must have
    // come, though there is nothing to show.
    play.anims.FxWithDuration(
        {"fx_nowhere", {}, 0.5f, 0.1f, [&](auto&) { steps += "begin "; }, [&](auto&) { steps += "end"; }});
    play.Run(0.5);
    EXPECT_EQ(steps, "begin ");
    play.Run(0.2);
    EXPECT_EQ(steps, "begin end");
    EXPECT_TRUE(Logged("Fail to load m3fx : fx_nowhere"));
}

// Its last step is due in the very frame in which the effect is lent again.
TEST_F(BoardShows, AMoveEndsWithItsEffect) {
    OnScreen play("A B\nB A", false);
    constexpr float seconds = 0.5f;
    const struct {
        const char* name;
        FxCall::Step move;
    } cases[] = {
        {"fx_jam", [](auto& fx) { Tween::Move(fx, {900, 0, 0}, seconds); }},
        {"fx_energy_rocket", [](auto& fx) { fx->template Get<VErasePlaneElement>()->Follow({{}, {900, 0}}, seconds); }},
    };
    for (auto& [name, move] : cases) {
        SCOPED_TRACE(name);
        List<const SceneObject*> lent;
        auto rest = [&](auto& fx) { lent.push_back(fx.operator->()); };
        // Starts the move, and a second effect of the same name delayed by just the move's length.
        // The same object is lent again, and the final step of the old move must not carry it from
        // the cell 1, 1 to x 900.
        auto fly = [&](auto& fx) {
            rest(fx);
            move(fx);
            play.anims.FxWithDuration({.name = name, .co = {1, 1}, .delay = seconds, .onBegin = rest});
        };
        play.anims.FxWithDuration({.name = name, .duration = seconds, .onBegin = fly});
        play.Run(1);
        ASSERT_EQ(lent.Count(), 2);
        EXPECT_EQ(lent[0], lent[1]);
        EXPECT_EQ(Vector2(lent[1]->position), VCoordinate(1, 1).ToMapPosition());
    }
}

TEST_F(BoardShows, AWinStreakWithoutItsDialogStillShowsTheSpecial) {
    OnScreen play(Around("B C"));
    ASSERT_TRUE(play.flow.ConstantWinBoosterAction({{{0, 0}, VElementName::BOMB}}, true));
    Watch(play, "streak", 1, 0.1);
    EXPECT_EQ(play.ViewAt({0, 0})->object->name, "BOMB");
    ASSERT_TRUE(play.flow.ConstantWinBoosterAction({{{8, 8}, VElementName::NULL_}}, false));
    EXPECT_TRUE(Watch(play, "preclear", 4, 0.3).Has("fx_energy_rocket_01"));
}

// The first callback runs at once, as the player is idle. Both short calls are due at 0.1 and come
// newest first; the tween says its word at 0.2 and ends at 0.25. Then only the last finish
// callback set is run, and the call due at 5 seconds has not kept the player running.
TEST_F(BoardShows, ThePlayerStartsTheNewestFirstAndEndsOnce) {
    const Ref<VAnimationPlayer> player = Add<VAnimationPlayer>();
    std::string story;
    auto says = [&](const char* word) { return [&story, word] { story += word; }; };
    player->OnAnimationFinish(says("idle "));
    player->AddAnim(Shared<VTweenAnim>::Make(Sequence().Wait(0.2f).Call(player, says("over ")).Wait(0.05f)));
    player->OnAnimationFinish(says("replaced ")).OnAnimationFinish(says("finished"));
    player->DelayCall(0.1f, says("first ")).DelayCall(0.1f, says("second ")).DelayCall(5, says("late"));
    World::Run(0.2);
    EXPECT_TRUE(player->isRunning());
    World::Run(1);
    EXPECT_EQ(story, "idle second first over finished");
    EXPECT_FALSE(player->isRunning());
}
