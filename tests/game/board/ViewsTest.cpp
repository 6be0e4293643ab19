// Views are made and released inside animations only. So whole plays find most faults: whenever the board rests, each
// element must have its one view.
#include "engine/view/Pictures.h"
#include "engine/view/SpriteRenderer.h"
#include "game/board/VElementConfig.h"
#include "game/board/VEraseElementPool.h"
#include "game/board/views/VEraseDecorationAreaView.h"
#include "game/board/views/VEraseEffect.h"
#include "game/board/views/VEraseElementView.h"
#include "game/match3/engine/VSegmentConfig.h"
#include "game/match3/model/VEraseRandom.h"
#include "game/tables/defs/VTableAudio.h"
#include "game/tables/defs/VTableM3Goal.h"
#include "tests/Looks.h"
#include "tests/game/board/OnScreen.h"

using namespace VMatch3;
using enum VElementName;

// Plays pages with seeded random actions and compares views with elements at each rest. The
// constructor loads the tables before a test body reads levels or elements from them.
struct BoardViews : Game {
    BoardViews() { LoadBoardTables(); }

    // The engine's generator and the general one are set together; with one left out, a failing
    // seed could not be repeated.
    static void Seed(int seed) {
        VEraseRandom::generator.SetSeed(seed);
        Random::Seed(seed);
    }
    static VEraseMapData Level(const std::string& file) {
        return *VEraseMapData::Read(Resources::Text("Levels/" + file).value(), file);
    }

    // Moves, boosters and hints as they come; now and then the next move before the last has settled.
    static void Act(OnScreen& play) {
        const VMapArea& area = play.map.currentSubArea();
        const VCoordinate co =
            area.leftBottom + VCoordinate{Random::Range(0, area.width()), Random::Range(0, area.height())};
        // 0 to 3 use a booster in place of a move. 4 and 5 show a shake or a hint first and then
        // move; the shake is not waited for, so the move meets it halfway. Higher numbers match no
        // case and just move.
        switch (Random::Range(0, 14)) {
            case 0: return void(play.flow.Spade(co));
            case 1: return void(play.flow.CrossErase(co));
            case 2: return void(play.flow.BoomSet(co));
            case 3: return void(play.flow.Shuffle(co));
            case 4: play.anims.AddAnim(play.anims.InValidMove(co, VDirection::LEFT)); break;
            case 5:
                // A hint that starts and ends in the same cell has no direction to merge in, so it
                // is left out, as is a missing one.
                if (auto hint = play.map.GetHintMove(nullptr); hint && hint->from != hint->to)
                    play.anims.HintMerge(hint->cos, hint->from, hint->to);
                play.Run(0.3, 0.1);
                play.anims.HideHint();
                play.Run(1.5, 0.5);
                break;
        }
        play.MoveAtRandom();
        if (Random::Range(0, 3) > 0) return;
        play.Run(Random::Range(0.2f, 0.9f), 0.04);
        // This swap starts while the first move may still be playing. It is held back once the
        // level has ended or while the board pans between areas. A refusal is fine, so the result
        // is ignored.
        if (!play.runtime->IsLevelEnded() && !play.isPanning) play.Swap(co, co + VDirection::RIGHT);
    }

    static void PlayAtRandom(const VEraseMapData& page, int seed, int moves) {
        SCOPED_TRACE(Format("seed {0}", seed));
        // Done before the board is made, so that whatever its making draws at random repeats too.
        Seed(seed);
        OnScreen play(page);
        play.Start(true);
        const double frameSeconds = seed % 2 ? 0.1 : 1 / 30.;  // double speed on a slow phone, and on a fast one
        // The start settles before the first move. HasFailure is asked because an assertion inside
        // Settle returns only from there; without it a stuck board would be waited for again on
        // each move.
        for (play.Settle(); moves-- > 0 && !play.hasEnded && !HasFailure();) {
            Act(play);
            play.Settle(frameSeconds);
            EXPECT_EQ(Misplaced(*play.board), "") << Drawn(play.map);
            EXPECT_EQ(Join(EffectsOn(*play.board), " "), "");
        }
    }
};

struct BoardViewsOfLevel : BoardViews, testing::WithParamInterface<int> {};
// Range leaves out its end, hence the + 1 for the last level.
INSTANTIATE_TEST_SUITE_P(All, BoardViewsOfLevel, testing::Range(1, LAST_LEVEL + 1));

// PLAYS=50 plays each level that often, and to its end.
TEST_P(BoardViewsOfLevel, AreOneForEachElementWhateverIsPlayed) {
    const VEraseMapData page = Level(VTableManager::GetM3LevelByID(GetParam())->LevelFile);
    constexpr int seedsApart = 101;  // odd, so that both frame rates play it
    // Level 3 gets the seeds 3, 104, 205 and so on, odd and even in turn.
    for (int i = 0; i < Plays(); ++i) PlayAtRandom(page, GetParam() + seedsApart * i, Plays() > 1 ? 100 : 8);
}

TEST_F(BoardViews, OfRareObstaclesAreOneForEachElementToo) {
    int seed = 0;
    for (const VEraseMapData& page : RarePages()) {
        {
            OnScreen play(page);
            play.Start();
            play.Settle();
            // seed counts up in the plays below, so with PLAYS=2 the three pictures are numbered
            // 0, 2 and 4. The block ends this board before those plays make their own.
            Shot(Format("rare_{0}", seed));
        }
        for (int i = 0; i < Plays(); ++i) PlayAtRandom(page, ++seed, Plays() > 1 ? 25 : 10);
    }
}

// A cover counts for itself: if it lags behind the rules, it stays over cells that are in play.
TEST_F(BoardViews, OfCoveredAreasCountWhatTheRulesCount) {
    List<VEraseMapData> pages = RarePages();
    // Replaces the page that brings its own decoration area: that one would stand first in the
    // list, and index() - 1 below would then pick the wrong entry.
    pages.back() = PageWith(
        9, 9, {{{0, 0}, STONE_L1},     {{1, 0}, HANOI_L1},      {{2, 0}, WOOD_1},      {{3, 0}, TIRE},
               {{4, 0}, BALL},         {{5, 0}, BALLOON},       {{6, 0}, COIN},        {{7, 0}, COLOR_BOX1, "1"},
               {{1, 2}, SAND_L1},      {{2, 2}, SPIDER_NET_L1}, {{3, 2}, CIRRUS_L1},   {{4, 2}, JELLY_L1},
               {{5, 2}, BUBBLE},       {{0, 4}, LINE_H},        {{1, 4}, LINE_V},      {{2, 4}, BOMB},
               {{3, 4}, SQUARE_ERASE}, {{4, 4}, COLOR_ERASE},   {{5, 4}, COLOR_ERASE}, {{6, 4}, BOMB},
               {{3, 5}, SQUARE_ERASE}, {{4, 5}, LINE_V}});
    for (VEraseMapData& page : pages) {
        constexpr int kinds = static_cast<int>(VDecorationAreaTarget::BUTTON_CHAIN), plenty = 999;
        // One area of a single cell for each kind of target, all at 8, 5 and numbered from 1 in
        // list order. With a target of 999 the covers stay up and show what is left, for instance
        // 995 after a count of 4.
        for (int kind = 1; kind <= kinds; ++kind) {
            DecorationArea counter{.index = kind, .width = 1, .height = 1, .leftBottom = {8, 5}, .targets{}};
            counter.targets[0] = {static_cast<VDecorationAreaTarget>(kind), plenty};
            page.decorationAreaList.emplace_back(counter);
        }
        for (int seed = 1; seed <= Plays(); ++seed) {
            Seed(seed);
            OnScreen play(page);
            play.Start();
            play.Settle();
            for (int move = 0; move < (Plays() > 1 ? 10 : 2) && !play.hasEnded; ++move) {
                Act(play);
                play.Settle(0.1);
            }
            for (auto& cover : play.board->object->GetBelow<VEraseDecorationAreaView>()) {
                const DecorationAreaTarget& asked = play.map.decorationAreaList[cover->index() - 1].targets[0];
                EXPECT_EQ(cover->object->GetBelow<Text>()[0]->text, std::to_string(plenty - asked.count))
                    << NameOf(asked.name) << ", seed " << seed;
            }
        }
    }
}

TEST_F(BoardViews, MayGoAtAnyMomentAndTheNextBoardStartsClean) {
    const List<VEraseMapData> pages = RarePages();
    // With PLAYS unset, each of the three pages comes up four times.
    for (int seed = 0; seed < 12 * Plays(); ++seed) {
        SCOPED_TRACE(seed);
        Seed(seed);
        {
            OnScreen play(pages[static_cast<size_t>(seed) % pages.size()]);
            // Checked before Start: elements and effects come from a shared pool, and what the
            // last board left in the middle of an animation must not turn up here.
            EXPECT_EQ(Misplaced(*play.board), "");
            EXPECT_TRUE(play.board->object->GetBelow<VEraseEffect>(true).empty());
            play.Start();
            play.Settle();
            Act(play);
            // Stops at a random moment, so the end of the block destroys the board with animations
            // possibly still under way.
            play.Run(Random::Range(0.f, 1.6f), 0.04);
        }
        World::Frame(Random::Range(0.02f, 0.3f));  // the tweens are not killed: they must end by themselves
    }
    // Gives tweens left over from the last board time to run out within this test.
    World::Run(3);
}

TEST_F(BoardViews, ShowEveryLevel) {
    for (auto level : VTableManager::GetM3Level().entries) {
        OnScreen play(Level(level->LevelFile));
        play.Start();
        play.Settle();
        EXPECT_EQ(Misplaced(*play.board), "");
        Shot(Format("level_{0:D2}", level->Id));
    }
}

TEST_F(BoardViews, HaveAPictureOfItsOwnForEveryElement) {
    OnScreen play("A B\nB A", false);
    play.board->object->FindBelow("stage")->SetActive(false);
    Set<std::string> pictures;
    int place = 0;
    for (auto row : VTableManager::GetM3Element().entries) {
        SCOPED_TRACE(NameOf(row->Id));
        EXPECT_TRUE(Pictures::Has(row->Resource));
        // Add tells whether the name was new, so two elements with the same picture fail here.
        EXPECT_TRUE(pictures.Add(row->Resource));
        const bool isNoElement = row->Id < RANDOM;  // AIR and EMPTY
        EXPECT_TRUE(isNoElement || HasTemplate(VEraseElementPool::ELEMENT_PATH + row->Template));
        for (const std::string& name : {std::string("@card"), row->Resource}) {
            auto shown = SceneObject::Make(name)->Add<SpriteRenderer>();
            shown->sprite = name;
            shown->size = {108, 108};
            // Sixteen to a row, by integer division: place 17 is column 1 of row 1, at x 118 - 885
            // = -767 and y 455 - 130 = 325.
            shown->object->position = {static_cast<float>(place % 16 * 118 - 885),
                                       static_cast<float>(455 - place / 16 * 130)};
        }
        ++place;
    }
    Shot("elements");
    for (auto goal : VTableManager::GetM3Goal().entries) EXPECT_TRUE(Pictures::Has(goal->Resource)) << goal->Resource;
}

TEST_F(BoardViews, FindEveryEffectClipAndSoundThatTheContentNames) {
    // isSound below searches this table, so it has to be loaded first.
    VTableManager::LoadOneTable("audio", Resources::Text("Tables/0/audio_0").value());
    const Ref<SceneObject> parent = SceneObject::Make("effects");
    for (const std::string& name : VEraseEffect::Names()) {
        const Ref<SceneObject> fx = VEraseElementPool::Instance()->GetFx(name, parent);
        for (auto& picture : fx->GetBelow<SpriteRenderer>(true))
            EXPECT_TRUE(Pictures::Has(picture->sprite)) << name << " " << picture->object->name;
    }
    // Serves only to ask which clips exist; nothing is played on it.
    const Ref<Animation> clips = parent->Add<Animation>();
    auto isSound = [](const std::string& name) {
        for (auto row : VTableManager::GetAudio().entries)
            if (row->Resource == name) return true;
        return false;
    };
    for (const VElementCfgItem& item : VEraseConfig::elementConfig().elementConfigs) {
        SCOPED_TRACE(item.eleName);
        // An element may name no effect, clip or sound, but a name that is given must exist.
        for (auto& fx : {item.tap_fx, item.erase_fx}) EXPECT_TRUE(fx.empty() || VEraseEffect::Names().Contains(fx));
        for (auto& clip : {item.tap_anim, item.erase_anim}) EXPECT_TRUE(clip.empty() || clips->Has(clip));
        EXPECT_TRUE(item.erase_sound.empty() || isSound(item.erase_sound));
    }
}
