/*
 * Drives the prompt layer through tips, flying icons, screen fades and praise words, mostly by
 * sending events as the game does. Sounds, events and callbacks are noted in one string; Heard
 * returns what was noted since the last call and empties it, so each expectation covers just the
 * stretch before it and a leftover call would spoil the next one. The fixtures share the home
 * screen and its counters from Prompts. Times are chosen shortly before and after each step, so
 * changing a duration in the layer moves several checks here.
 */
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/view/Arrivals.h"
#include "game/level/VEraseManager.h"
#include "game/level/modes/VErasePalaceLogic.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/defs/VTableM3Praise.h"
#include "game/ui/counters/CurrencyLabels.h"
#include "game/ui/prompt/VFlyResTexture.h"
#include "game/ui/widgets/VSceneChangeBase.h"
#include "tests/AsInAWindow.h"
#include "tests/Pass.h"
#include "tests/Templates.h"
#include "tests/game/ui/Prompts.h"

using VMatch3::VEraseManager;

// ---- tips ----
struct Tips : Prompts {
    Tips() {
        Hear<GameEvents::IntroPause>("pause");
        Hear<GameEvents::IntroResume>("resume");
    }
};

TEST_F(Tips, StayTwoAndAHalfSecondsFromTheirOwnArrival) {
    GameUtils::Prompt("TID_UI_ENERGY_FULL");
    World::Run(1);
    EXPECT_TRUE(IsShown("体力已满"));
    EXPECT_EQ(Heard(), "ui_tips pause ");

    GameUtils::Prompt("TID_CODE_ENERGY_FULL");
    // The second tip closes the first, which resumes the intro before the new one pauses it again,
    // so pauses and resumes stay paired.
    EXPECT_EQ(Heard(), "resume ui_tips pause ");
    EXPECT_FALSE(IsShown("体力已满"));
    // The first tip's time would have run out 1.5 s after the second arrived. The second is still
    // shown at 1.4 + 1 = 2.4 s and gone at 2.6 s, so the old timer did not touch it.
    World::Run(1.4);
    Shot("tip");
    ExpectUsable(layer);
    EXPECT_EQ(layer->object->Find("tip")->position.y, 230);
    EXPECT_EQ(Heard(), "");
    World::Run(1);
    // The intro resumes while the text is still on the screen, somewhere between 1.4 and 2.4 s.
    EXPECT_EQ(Heard(), "resume ");
    EXPECT_TRUE(IsShown("体力已满，快去闯关吧！"));
    World::Run(0.2);
    EXPECT_FALSE(IsShown("体力已满，快去闯关吧！"));
}

TEST_F(Tips, ClosedOneGoesAtOnceAndResumesNothing) {
    std::string text;
    // Ten characters eight times make 80, enough to try the layout with a long tip.
    for (int i = 0; i < 8; ++i) text += "这是一条很长的提示。";
    GameUtils::Prompt(text);
    World::Run(1);
    Shot("tip_long");
    ExpectUsable(layer);
    Send<GameEvents::CloseTip>();
    EXPECT_FALSE(IsShown(text));
    World::Run(3);
    // A tip closed by the event sends no resume, not even after its normal time has passed.
    EXPECT_EQ(Heard(), "ui_tips pause ");
}

TEST_F(Tips, TextPromptCallsBackWithItsTextAfterTwoSeconds) {
    layer->ShowText({"TID_UI_OK", loose([this](std::string text) { heard += text; })});
    World::Run(1.9);
    Shot("text_prompt");
    EXPECT_TRUE(IsShown("好的"));
    EXPECT_EQ(Heard(), "");
    World::Run(0.2);
    EXPECT_FALSE(IsShown("好的"));
    // The player sees the translated text, but the callback receives the key that was passed in.
    EXPECT_EQ(Heard(), "TID_UI_OK");
}

// ---- flies ----
struct Flies : Prompts {
    // Each number makes a separate type, so one test can register several targets under different
    // class names.
    template <int> struct Target : VUserResourceTarget {};
    template <class T> Ref<T> Place(const char* className, Vector2 at = {700, -400}) {
        // A null name skips the registration, for a type that is already registered or is to be
        // found through its base class.
        if (className) VUserResourceTarget::Register<T>(className);
        auto o = SceneObject::Make("target", home);
        o->position = at;
        return o->Add<T>();
    }
    Ref<SceneObject> Fly(int itemId, int count = 1, Vector3 from = {}, bool reverse = false, float delayHide = 0,
                         const std::string& sound = {}) {
        // Comparing the number of flies before and after lets this return null when nothing took
        // off, instead of an icon from an earlier call.
        size_t before = Flying().size();
        Send(GameEvents::FlyUserResourceAnim::Create(itemId, from, count, Note("finish"), reverse, delayHide, sound));
        return Flying().size() > before ? Flying().back()->object : nullptr;
    }
    static void ExpectAt(const Ref<SceneObject>& o, Vector2 place, float near = 0.5f) {
        // Only x and y are compared; the depth is dropped.
        Vector2 at = o->WorldPosition();
        EXPECT_LE((at - place).Length(), near) << at.x << ", " << at.y;
    }
    bool Sparkles(const Ref<SceneObject>& counter) {
        // The effect may not exist yet or may be switched off after use, and both count as no
        // sparkle.
        auto effect = counter->FindBelow("Fx_ADD");
        return effect && effect->Active();
    }
    const Vector2 coinPoint{-380, 450};
};

TEST_F(Flies, CoinAppearsWaitsFliesLandsAndIsGone) {
    auto coin = Fly(1, 100, {200, -100});
    EXPECT_EQ(Heard(), "ui_coin ");
    EXPECT_TRUE(IsShown("x100"));
    // The icon waits 0.5 s and flies for 0.7 s. At 0.45 s it has not moved, at 1.15 s it is almost
    // there, and at 1.25 s it has landed.
    World::Run(0.45);
    ExpectAt(coin, {200, -100});
    World::Run(0.7);
    EXPECT_EQ(Heard(), "ui_coin_fly ");
    EXPECT_FALSE(Sparkles(coins));
    Tween::KillAllBut(VCommonPromptLayer::FlyTweenId);  // as when a level closes
    World::Run(0.1);
    ExpectAt(coin, coinPoint);
    EXPECT_EQ(Heard(), "ui_coin ");
    EXPECT_TRUE(Sparkles(coins));
    World::Run(0.1);
    EXPECT_EQ(Heard(), "finish ");
    // The callback comes well before the icon goes: it is still active at 1.7 s and destroyed by
    // 1.85 s.
    World::Run(0.35);
    EXPECT_TRUE(coin->Active());
    World::Run(0.15);
    EXPECT_FALSE(coin);
}

TEST_F(Flies, BendToTheSideThatTheirDirectionSays) {
    struct Case {
        Vector2 from;
        bool reverse;
        Vector2 middle;
    };
    // The middle of the path lies a tenth of its length off the straight line. From (-780, 50) to
    // (-380, 450) the straight middle is (-580, 250), and the curve passes (-540, 210), 40 lower
    // and 40 to the right. A vertical flight bends left. Reversed flights pass the same points.
    for (auto [from, reverse, middle] : {Case{{-780, 50}, false, {-540, 210}}, Case{{20, 50}, false, {-220, 210}},
                                         Case{{-380, 50}, false, {-420, 250}}, Case{{-380, 50}, true, {-420, 250}},
                                         Case{{-780, 50}, true, {-540, 210}}}) {
        auto coin = Fly(1, 1, from, reverse);
        // A reversed flight starts at the counter and ends at the given point.
        ExpectAt(coin, reverse ? coinPoint : from);
        Pass(0.5 + 0.7 * 2 / 3);  // where the ease is at one half
        ExpectAt(coin, middle);
        World::Run(0.3);
        ExpectAt(coin, reverse ? from : coinPoint);
        World::Run(1);
    }
}

TEST_F(Flies, EachKindHasItsTemplateSoundsAndEnding) {
    Place<Target<0>>("VBeautyValueComp");
    Place<Target<1>>("VBoosterTarget");
    Place<Target<2>>("VPalaceKeyFlyTarget");
    Place<Target<3>>("VUserPalaceEnergyLabel");
    struct Case {
        int item;
        const char *from, *sounds;
        float startScale, endScale;
        bool sparkles, lingers;
    };
    // The sounds are those of appearing, flying and landing, in that order. `sparkles` tells
    // whether the target plays its effect, `lingers` whether the icon is still active at 1.4 s.
    for (Case c : {Case{2, "gem", "ui_gem ui_gem_fly ui_gem ", 1, 1, true, true},
                   Case{3, "item", "ui_energy ui_item_fly ui_energy ", 1, 0.5f, true, false},
                   Case{4, "beaty", "ui_beauty ui_beauty_fly ui_beauty ", 1, 1, false, true},
                   Case{6, "ticket", "ui_ticket ui_ticket_fly ui_ticket ", 1, 1, true, true},
                   Case{21, "item", "ui_booster ui_item_fly ui_booster ", 1, 0.5f, true, false},
                   Case{401, "item", "ui_ticket palace_energy_fly ui_ticket ", 1, 0.5f, false, false},
                   Case{404, "item", "", 0.5f, 0.2f, true, false}}) {
        SCOPED_TRACE(c.item);
        auto icon = Fly(c.item);
        EXPECT_EQ(icon->name, c.from + std::string("FlyTemplate"));
        EXPECT_EQ(icon->Get<VFlyResIcon>()->icon->Shown(), VTableManager::GetItemByID(c.item)->Icon);
        // A single item shows no count.
        EXPECT_FALSE(IsShown("x1"));
        World::Run(0.4);
        EXPECT_EQ(icon->scale.x, c.startScale);
        World::Run(1);
        EXPECT_FLOAT_EQ(icon->scale.x, c.endScale);
        EXPECT_EQ(Heard(), c.sounds + std::string("finish "));
        EXPECT_EQ(Sparkles(home), c.sparkles);
        EXPECT_EQ(icon->Active(), c.lingers);
        // The icon must be gone and the old sparkles removed before the next row, or that row
        // would find the effect of this one.
        World::Run(1);
        while (auto effect = home->FindBelow("Fx_ADD")) Destroy(effect);
    }
}

TEST_F(Flies, RefillGoesToTheEnergyCounterWithTheSoundAndDelayItIsGiven) {
    auto refill = Fly(18, 1, {}, false, 0.2f, "ui_own");
    World::Run(1.45);
    ExpectAt(refill, {-720, 450});
    // The given sound replaces only the one of the flight. The callback has come by 1.45 s
    // although the icon is still visible, so the 0.2 s delay holds back the hiding and not the
    // caller.
    EXPECT_EQ(Heard(), "ui_booster ui_own ui_booster finish ");
    EXPECT_TRUE(refill->Active());
    World::Run(0.15);
    EXPECT_FALSE(refill->Active());
}

TEST_F(Flies, FurnitureShowsThePictureOfItsOwnTable) {
    Place<Target<0>>("VFurnitureTarget");
    AddItem(900, "furniture", "1022");
    // The item's own entry only carries the number 1022; the picture comes from the furniture that
    // it names.
    EXPECT_EQ(Fly(900)->Get<VFlyResIcon>()->icon->Shown(), "cactus");
}

TEST_F(Flies, WhatCannotFlyHasArrivedAtOnce) {
    Place<Target<0>>("VFurnitureTarget");
    AddItem(900, "furniture", "77");
    AddItem(901, "coin", "", "qqq");
    // None of these produces an icon, yet the callback must run within the same call, or whoever
    // waits for the landing would wait forever.
    for (int item : {9999, 11, 900, 901}) {
        EXPECT_FALSE(Fly(item)) << item;
        EXPECT_EQ(Heard(), "finish ") << item;
    }
    EXPECT_TRUE(Logged("no target for BOOSTER"));
    EXPECT_TRUE(Logged("Flay Res Icon can't find furniture entry:77"));
}

TEST_F(Flies, EndWithTheirCounterOrItsDialogAndStillCallBack) {
    struct Shop : VGameDialogBase {};
    auto coin = Fly(1);
    // At 0.8 s the coin is in the air, between 0.5 and 1.2 s. It vanishes with its counter, but
    // the landing sound and the callback still come by 1.4 s.
    World::Run(0.8);
    Destroy(coins);
    World::Frame();
    EXPECT_FALSE(coin);
    World::Run(0.6);
    EXPECT_EQ(Heard(), "ui_coin ui_coin_fly ui_coin finish ");

    auto shop = VUIManager::PushDialog<Shop>("Shop");
    Widget("Coin_Counter", {}, shop->object);
    coin = Fly(1);
    shop->CloseDialog();
    EXPECT_FALSE(coin);
    // Drops the sound of appearing. The coin ended before its wait was over, so no flight sound
    // follows, only the landing sound and the callback.
    Heard();
    World::Run(1.4);
    EXPECT_EQ(Heard(), "ui_coin finish ");
}

TEST_F(Flies, NeverPassOverTheNextDialog) {
    VUIManager::CommonPromptLayer = layer;
    struct Shop : VGameDialogBase {};
    auto shop = VUIManager::PushDialog<Shop>("Shop");
    Widget("Coin_Counter", {}, shop->object);
    World::Run(1);
    auto first = Fly(1), second = Fly(1);
    VUIManager::PushDialog<Shop>("Shop");
    // Both coins belong to the dialog that has just been covered, and they are gone without a
    // frame in between.
    EXPECT_FALSE(first || second) << "what was under way ends with the dialog that is covered";
    World::Run(2);

    VUIManager::PushDialog<Shop>("Shop");
    Heard();
    Send(GameEvents::FlyUserResourceAnim::Create(1, {200, -100}, 1, Note("finish")));
    // The icon is found inside the first shop, whose counter it flies to, so the two dialogs
    // pushed later lie over it. It starts at the given point and keeps its sounds and callback,
    // but the counter does not sparkle.
    auto below = shop->object->GetBelow<VFlyResIcon>();
    ASSERT_EQ(below.Count(), 1);
    ExpectAt(below[0]->object, {200, -100});
    World::Run(1.4);
    EXPECT_EQ(Heard(), "ui_coin ui_coin_fly ui_coin finish ");
    EXPECT_FALSE(Sparkles(shop->object));
    World::Run(0.6);
    EXPECT_FALSE(below[0]);
    EXPECT_TRUE(Fly(1)) << "what comes from the dialog in front is seen";
}

TEST_F(Flies, GoOnBelowADialogThatWasLoadedMeanwhile) {
    struct Shop : VGameDialogBase {};
    auto shop = VUIManager::PushDialog<Shop>("Shop");
    Widget("Coin_Counter", {}, shop->object);
    World::Run(1);
    auto coin = Fly(1);
    RoutineRetWrapper<Ref<Shop>> loaded;
    // Unlike the direct push above, a dialog that arrives through loading leaves the coin alive,
    // still a child of the dialog where it started. `loaded` is filled by the routine and so has
    // to live as long as it runs.
    Add<Runner>()->StartRoutine(VUIManager::PushDialogAsync<Shop>("Shop", loaded));
    World::Run(0.1);
    ASSERT_TRUE(loaded.ret && coin);
    EXPECT_EQ(coin->GetAbove<VGameDialogBase>(), shop);
}

TEST_F(Flies, GoToTheFrontTargetOfTheFirstClassThatHasOne) {
    auto front = Widget("Coin_Counter", {})->GetBelow<VUserCoinLabel>()[0],
         behind = coins->GetBelow<VUserCoinLabel>()[0];
    EXPECT_EQ(layer->GetTargetByFlyType<VUserCoinLabel>(), front);
    // A label that is no target, or whose component is disabled, is passed over, and null comes
    // back when none is left.
    front->isTarget = false;
    EXPECT_EQ(layer->GetTargetByFlyType(VItemType::COIN)->object, behind->object);
    behind->SetEnabled(false);
    EXPECT_FALSE(layer->GetTargetByFlyType<VUserCoinLabel>());

    struct Derived : Target<0> {};
    VUserResourceTarget::Register<Target<0>>("VUserPetCoinLabel");
    // Derived is not registered itself and is found through its registered base. `second` is
    // placed later, yet `first` wins, because the order of classes for an item type counts before
    // the order on the screen. Once `first` is inactive, the next class gets its turn.
    auto first = Place<Derived>(nullptr)->object, second = Place<Target<1>>("VPetEnterRoomTarget")->object;
    EXPECT_EQ(layer->GetTargetByFlyType(VItemType::PET_COIN)->object, first);
    first->SetActive(false);
    EXPECT_EQ(layer->GetTargetByFlyType(VItemType::PET_COIN)->object, second);
}

TEST_F(Flies, SparklesLastASecondFromTheLatestLanding) {
    auto counter = layer->GetTargetByFlyType(VItemType::GEM);
    counter->PlayAddEffect({10, 20});
    World::Run(0.5);
    counter->PlayAddEffect({30, 40});
    // That is 1.4 s after the first landing but only 0.9 s after the second, so the effect must
    // have been restarted and moved to the newer point. At 1.1 s it is off.
    World::Run(0.9);
    EXPECT_TRUE(Sparkles(gems));
    ExpectAt(gems->FindBelow("Fx_ADD"), {30, 40});
    World::Run(0.2);
    EXPECT_FALSE(Sparkles(gems));
}

TEST_F(Flies, FestivalCurrencyTrailsTheSheetOfItsFestival) {
    Place<Target<0>>("VFestivalCurrencyTarget");
    AddItem(900, "festival_currency", "spring", "blossom");
    AddItem(901, "festival_currency", "unknown");
    auto trail = Fly(900)->Get<VFlyResTexture>()->ResTexture;
    EXPECT_EQ(trail->material->name, "Match3/Effects/Materials/Pack_springCandy_ani");
    EXPECT_EQ(trail->tiles, (Vector2{2, 2}));
    // Just before the landing at 1.2 s, so the picture shows the trail in flight.
    World::Run(1.1);
    Shot("fly_festival");
    // Without a known sheet the trail falls back to a single tile and logs why.
    EXPECT_EQ(Fly(901)->Get<VFlyResTexture>()->ResTexture->tiles, (Vector2{1, 1}));
    EXPECT_TRUE(Logged("_nxm"));
}

TEST_F(Flies, AnyObjectFliesToAnyOther) {
    auto target = Place<Target<0>>(nullptr, {400, 0})->object, kept = SceneObject::Make("kept"),
         used = SceneObject::Make("used");
    // Without a target the callback comes at once and the object is left alone.
    Send(GameEvents::FlyEffectAnim::Create(kept, {}, nullptr, Note("nowhere")));
    EXPECT_EQ(Heard(), "nowhere ");

    // Starting hidden proves that the flight itself switches the object on.
    kept->SetActive(false);
    Send(GameEvents::FlyEffectAnim::Create(kept, {}, target, Note("kept"), false, 0.5f, false, 2));
    Send(GameEvents::FlyEffectAnim::Create(used, {}, target, Note("used"), true));
    Pass(0.5 + 0.7 * 2 / 3);
    // Both fly from (0, 0) to (400, 0) but with different arguments: one passes 100 above the
    // line, the other 40 below it, which is again a tenth of the length.
    ExpectAt(kept, {200, 100});
    ExpectAt(used, {200, -40});
    World::Run(0.3);
    EXPECT_EQ(Heard(), "");
    World::Run(0.1);
    // Both callbacks come together, but one object is destroyed on arrival and the other stays at
    // the target with the scale 2 it was given.
    EXPECT_EQ(Heard(), "kept used ");
    EXPECT_FALSE(used);
    EXPECT_TRUE(kept->Active());
    EXPECT_EQ(kept->scale.x, 2);
    ExpectAt(kept, {400, 0});
}

// ---- fades ----
struct Fades : Prompts {
    Fades() {
        VEventManager::Instance()->Listen<GameEvents::ScreenFadeState>(
            [this](auto& e) { heard += e.hasScreenFade ? "fading " : "clear "; });
    }
    Ref<SceneObject> Fade(VScreenFadeType type, const std::string& outClip = {}, const std::string& path = {}) {
        // The layer hands over a continuation once the screen is covered. Keeping it in `proceed`
        // lets a test decide when the work behind the cover is done.
        Callback<Callback<>> covered = loose([this](Callback<> go) {
            heard += "covered ";
            proceed = go;
        });
        Send(GameEvents::ScreenFade::Create(type, covered, Note("over"), outClip, path));
        // The screen is looked up by the name of its type, whichever template it was built from.
        return layer->object->Find(NameOf(type));
    }
    Callback<> proceed;
};

TEST_F(Fades, CoverTheScreenUntilTheWorkIsDone) {
    Hear<GameEvents::ShowEnergyDialog>("touched");
    // The listener has already been told the current state, before any fade was sent.
    EXPECT_EQ(Heard(), "clear ");
    auto curtain = Fade(VScreenFadeType::CURTAIN_FADE);
    World::Run(0.2);
    Shot("fade_curtain_closing");
    EXPECT_EQ(Heard(), "fading ui_room_change ");
    // The tweens are killed while the curtain is closing, and "covered" must still arrive.
    Tween::KillAllBut("");
    World::Run(5);
    Shot("fade_curtain");
    // Five seconds later the curtain is still closed, since `proceed` was not called, and the tap
    // does not reach the energy counter beneath it.
    Tap(energy->WorldPosition());
    EXPECT_EQ(Heard(), "covered ");

    proceed();
    World::Run(0.45);
    EXPECT_EQ(Heard(), "");
    World::Run(0.55);
    EXPECT_EQ(Heard(), "ui_room_change ");
    World::Run(0.2);
    // The fade reports its end and the clear state together; after that the curtain is destroyed
    // and taps get through again.
    EXPECT_EQ(Heard(), "over clear ");
    EXPECT_FALSE(curtain);
    Tap(energy->WorldPosition());
    EXPECT_EQ(Heard(), "touched ");
}

TEST_F(Fades, BeforeALevelShowItsBackground) {
    auto garden = Fade(VScreenFadeType::M3_BG);
    World::Run(1.1);
    Shot("fade_level");
    EXPECT_EQ(garden->FindBelow<Image>("bg")->sprite, "@garden");
    // The next fade has the same type and so the same name, and the lookup in Fade could find this
    // one if it stayed.
    Destroy(garden);
    VEraseManager::CurrentMatchBackground = "castle";
    EXPECT_EQ(Fade(VScreenFadeType::M3_BG)->FindBelow<Image>("bg")->sprite, "castle");
}

TEST_F(Fades, UncoverTheMapOfThePalaceLittleByLittle) {
    auto cover = Fade(VScreenFadeType::M3_BG, VMatch3::VErasePalaceLogic::ScreenFadeEnterMapFadeOutAnimName);
    World::Run(1);
    proceed();
    World::Run(0.7);
    // With this clip the cover is still half transparent 0.7 s after `proceed`. The assertion
    // comes first because the lines below use the object.
    ASSERT_TRUE(cover);
    EXPECT_GT(cover->Get<CanvasGroup>()->alpha, 0);
    EXPECT_LT(cover->Get<CanvasGroup>()->alpha, 1);
}

TEST_F(Fades, TakeTheScreenAndClipThatTheyAreGivenOrTheFirstOnes) {
    // The given path brings the curtain with its "left" half to a type that is not the curtain's.
    // The unknown clip must not block the end: 0.55 s after `proceed` the fade is over.
    EXPECT_TRUE(Fade(VScreenFadeType::PALACE, "no_such_clip", "Fades/Curtain")->Find("left"));
    World::Run(1);
    proceed();
    World::Run(0.55);
    EXPECT_EQ(Heard(), "clear fading covered over clear ");

    EXPECT_EQ(Fade(VScreenFadeType::FESTIVAL_CHANGE)->Get<Image>()->sprite, "@fill.paper");
    World::Run(1);
    Shot("fade_white");
    EXPECT_EQ(Fade(VScreenFadeType::FESTIVAL_CHANGE, "", "Fades/Missing")->Get<Image>()->sprite, "@fill.paper");
    EXPECT_TRUE(Logged("no screen Fades/Missing"));
}

struct FadesInAWindow : Fades {
    AsInAWindow window;
};

TEST_F(FadesInAWindow, AreNotSeenBeforeTheyArePainted) {
    World::Frame();
    auto curtain = Fade(VScreenFadeType::CURTAIN_FADE);
    EXPECT_TRUE(IsStillComing(*curtain));
    // The fade is announced at once, but its sound waits until the curtain has arrived on the
    // screen. In the test without a window it was heard within 0.2 s.
    EXPECT_EQ(Heard(), "clear fading ");
    World::Run(3);
    EXPECT_FALSE(IsStillComing(*curtain));
    EXPECT_EQ(Heard(), "ui_room_change covered ");
}

struct FadePicture : VSceneChangeBase {
    void Init(VScreenFadeType fadeType) override { told = fadeType; }
    // Left empty until Init runs, so not being told differs from every value of the type.
    std::optional<VScreenFadeType> told;
};
// Lets the template in the test below name this class.
TYPE_NAME(FadePicture, "FadePicture");

TEST_F(Fades, TellTheirPictureWhatTheyAreFor) {
    AddTemplate("Fades/Pictured", "{node, class: FadePicture}");
    // The value is read without a frame in between, so the picture has to be told while the fade
    // is being set up.
    EXPECT_EQ(Fade(VScreenFadeType::PALACE, "", "Fades/Pictured")->Get<FadePicture>()->told, VScreenFadeType::PALACE);
}

// ---- words of praise ----
struct Praise : Prompts {
    Praise() {
        VUIManager::LoadTemplateToFront("Dialogs/Image_Prompt_Layer");
        // Gives the freshly loaded layer a frame before the first word is sent to it.
        World::Frame();
    }
    void Say(const std::string& name) {
        Send(GameEvents::PromptShowImage::Create(name, loose([this](std::string text) { heard += text + " "; })));
    }
};

TEST_F(Praise, ComesWordByWordInTheTimeOfTheBoard) {
    VEraseManager::timeScale = 2;
    // An unknown word is skipped without a callback and does not hold up those behind it: the
    // first name heard is "good".
    Say("unknown");
    // All words are sent at once and have to queue; the loop below expects them one at a time in
    // the order of the table.
    for (auto row : VTableManager::GetM3Praise().entries) Say(row->AniRes);
    for (auto [name, word] : {std::pair{"good", "不错！"}, {"great", "太棒了！"}, {"perfect", "完美！"}}) {
        World::Run(0.45);
        Shot(std::string("praise_") + name);
        ExpectUsable(VUIManager::Instance());
        // Each word is still shown 0.45 + 1.45 = 1.9 s into its turn and gone at 2.05 s, with its
        // callback. The next turn starts right there, so an error in the length would add up over
        // the three words.
        World::Run(1.45);
        EXPECT_TRUE(IsShown(word));
        EXPECT_EQ(Heard(), "");
        World::Run(0.15);
        EXPECT_FALSE(IsShown(word));
        EXPECT_EQ(Heard(), name + std::string(" "));
    }
}
