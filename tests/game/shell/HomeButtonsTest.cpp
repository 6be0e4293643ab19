// The buttons around the room: menu entries, and what features offer in the columns.
#include "engine/view/CalmFrame.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shell/maindialog/VMainDialogButtonHelper.h"
#include "game/shell/maindialog/VMainDialogNotifyButton.h"
#include "game/shell/maindialog/VMainDialogUiElement.h"
#include "standin/device/Device.h"
#include "tests/Finger.h"
#include "tests/Templates.h"
#include "tests/game/shell/OnHomeScreen.h"

namespace {
struct HomeButtons : OnHomeScreen {
    using enum VMainDialogButtonLogic::ButtonPos;
    static inline const std::string tile = "{Tile, tap, sprite: trophy, text: TID_UI_HOME_CHALLENGE}";

    static Ref<VMainDialog> Home() { return World::FindAll<VMainDialog>(true).front(); }
    static Ref<VMainDialogButtonLogic> Buttons() { return VGameRuntime::GetLogic<VMainDialogButtonLogic>(); }
    static void Offer(const std::string& name, int level, VMainDialogButtonLogic::ButtonPos column,
                      const std::string& looks = tile) {
        AddTemplate("Buttons/" + name, looks);
        Buttons()->Register(name, level, column);
    }
};
}  // namespace

TEST_F(HomeButtons, AMenuEntryShowsWhatWasSetBeforeItWasMade) {
    auto& menu = VMenuButtonManager::Instance();
    menu.SetVisible(VMenuButtonId::SEVEN_DAYS, true);
    menu.SetNotify(VMenuButtonId::SEVEN_DAYS, true);
    EXPECT_FALSE(menu.menuNotify);
    menu.SetNotify(VMenuButtonId::MAIL, true);
    EXPECT_TRUE(menu.menuNotify);
    Enter();
    auto entry = ButtonOf("On7Days")->Get<VMainDialogNotifyButton>();
    EXPECT_TRUE(entry->goRedmark->Active());
    EXPECT_THROW(ButtonOf("OnChallenge"), Error);

    menu.SetNewFeatureObj(SceneObject::Make("new"));
    menu.SetNewFeature(VMenuButtonId::SEVEN_DAYS, true);
    EXPECT_TRUE(entry->object->Find("new"));
    Tap("On7Days");
    EXPECT_FALSE(entry->object->Find("new"));
    Enter();
    menu.SetVisible(VMenuButtonId::SEVEN_DAYS, false);
    EXPECT_THROW(ButtonOf("On7Days"), Error) << "the new screen's entry holds the binding";
}

TEST_F(HomeButtons, ANewMembersButtonWaitsUntilTheHomeIsOnTop) {
    Enter();
    auto button = Buttons()->FindButtonByName("Button-vip");
    Open("Main_Age_Labeling_Dialog");
    Send<GameEvents::FirstTimeBecomeMember>();
    Send(MemberShipProps::State::Create(true));
    Settle();
    EXPECT_FALSE(button->Active());
    Back();
    EXPECT_TRUE(button->Child(1)->Active());
    World::Run(3);
    EXPECT_TRUE(button->Active());
    EXPECT_FALSE(button->Child(1)->Active());
    EXPECT_FALSE(Preferences.Has("hasShowMemberBtnIdleFx"));
}

TEST_F(HomeButtons, TooManyButtonsOnTheRightAreFolded) {
    Enter(5);
    for (auto name : {"a", "b", "c", "d"}) Offer(name, 6, Right);
    Offer("e", 7, Right);
    Offer("left", 6, Left);
    auto displayed = [] {
        World::Run(0.1);
        std::string names;
        for (auto name : {"a", "b", "c", "d", "e", "left"})
            names += VMainDialogButtonHelper::IsButtonDisplayed(name) ? name : "";
        return names + (Home()->RightContainer->Active() ? "+" : "");
    };
    EXPECT_EQ(displayed(), "");
    user->SetLevel(6);
    EXPECT_EQ(displayed(), "abcd");
    user->SetLevel(7);
    EXPECT_EQ(displayed(), "cde+");
    Enter(7);
    EXPECT_EQ(displayed(), "cde+") << "on the next screen too";

    auto folded = Buttons()->FindButtonByName("a");
    EXPECT_FALSE(folded->Active());
    Tap(Home()->RightContainer);
    Shot("folded_buttons");
    Tap(folded);
    EXPECT_TRUE(folded->Active());
    Finger::Tap({-300, 300});
    Settle();
    EXPECT_FALSE(folded->Active());
    Buttons()->FindButtonByName("d")->SetActive(false);
    EXPECT_EQ(displayed(), "abce");
}

// With a window they come in several frames.
TEST_F(HomeButtons, TheSameButtonsAreFoldedOnEachScreenThoughTheyComeLater) {
    engine::dividesWork = true;
    Enter(5);
    for (int i = 0; i < 12; ++i) Offer(Format("left{0}", i), 6, Left);
    for (int i = 0; i < 8; ++i) Offer(Format("right{0}", i), 6, Right);
    for (int screen = 0; screen < 3; ++screen) {
        Enter(6);
        EXPECT_TRUE(Home()->RightContainer->Active()) << screen;
    }
}

TEST_F(HomeButtons, WhatIsFoldedAwayTellsThatAGiftWaitsInIt) {
    Enter(5);
    const std::string tileWithDot = tile + ":\n- {Dot: gift, hidden}";
    for (int i = 0; i < 6; ++i) {
        Offer(Format("left{0}", i), 6, Left, tileWithDot);
        Offer(Format("right{0}", i), 6, Right, tileWithDot);
    }
    user->SetLevel(6);
    for (auto [folder, button] : {std::pair("offersButton", "left0"), {"RightContainer", "right0"}})
        for (bool waits : {false, true, false}) {
            Buttons()->FindButtonByName(button)->FindBelow("gift")->SetActive(waits);
            World::Run(1.5);
            EXPECT_EQ(Home()->object->FindBelow(folder)->FindBelow("waitsInside")->Active(), waits) << folder;
            if (waits) Shot(Format("folded_gift_{0}", folder));
        }
}

// The most that the calendar brings at the highest level: twenty events, seven offers, and all that is always there.
TEST_F(HomeButtons, HasRoomForTheBusiestDay) {
    Device().functions["getBackScheme"] = [](auto&) { return NativeValue("sisternews://home"); };
    Enter(5);
    auto add = [&](const std::string& piece, VMainDialogButtonLogic::ButtonPos column,
                   std::initializer_list<std::pair<const char*, const char*>> looks) {
        for (auto [face, sprite] : looks)
            Offer(Format("busy-{0}-{1}", face, sprite), 60, column,
                  Replace(Replace(piece, "FACE", face), "SPRITE", sprite));
    };
    const std::string event =
        "{like: Widgets/Event_Button, tap, face: FACE, sprite: SPRITE, with: {TxtTime: {text: 27天}}}";
    add(event, Right,
        {{"wheel", "wheel"},
         {"lottery", "red_envelope"},
         {"weekend", "gift"},
         {"juice", "orange"},
         {"bakery", "cake"},
         {"snackbar", "donut"},
         {"moon", "moon"},
         {"contest", "shield"},
         {"tournament", "trophy"},
         {"album", "camera"},
         {"jigsaw", "jigsaw"},
         {"quiz", "owl"}});
    add(event, RightBottom, {{"streak", "fire"}, {"beatlevel", "rocket"}, {"tournament", "crown"}});
    add("{HomeTile, tap, sprite: SPRITE, text: TID_UI_HOME_CHALLENGE}", RightBottom,
        {{"", "house"}, {"", "castle"}, {"", "paw"}});
    add("{OfferTile, tap, sprite: SPRITE, text: 9天}:\n- {OfferName, text: TID_OFFER_PACK}", Left,
        {{"", "chest"}, {"", "piggy"}, {"", "lantern"}, {"", "coin"}, {"", "sofa"}, {"", "gem"}, {"", "key"}});
    for (auto id : {VMenuButtonId::SEVEN_DAYS, VMenuButtonId::WEEKLY_CHALLENGE})
        VMenuButtonManager::Instance().SetVisible(id, true);
    user->SetLevel(60);
    Settle();
    Shot("busiest_day");
    EXPECT_TRUE(IsShown("返回资讯"));
    ExpectUsable(Home());
    Tap(Home()->RightContainer);
    Shot("busiest_day_unfolded");
    ExpectUsable(Home()->RightContainerRoot);
    Tap(Home()->object->FindBelow("offersButton"));
    Shot("busiest_day_offers");
    ExpectUsable(Home()->object->FindBelow("offersList"));
}

TEST_F(HomeButtons, TheListOfOffersClosesWhenItsColumnGivesWay) {
    Enter();
    const Ref<SceneObject> button = Home()->object->FindBelow("offersButton");
    const Ref<SceneObject> list = Home()->object->FindBelow("offers");
    for (const char* offer : {"bank", "pack", "wheel"})
        SceneObject::Make(offer, Home()->object->FindBelow("LeftButtonRoot"));
    Settle();
    Tap(button);
    ASSERT_TRUE(list->Active());
    button->GetAbove<VMainDialogUiElement>()->actVisually(false);
    World::Run(1);
    EXPECT_FALSE(list->Active()) << "it is wider than the way that the column slides";
}

TEST_F(HomeButtons, OffersWaitInAListAndCoverNoFurniture) {
    Enter();
    const Ref<SceneObject> outside = Home()->object->FindBelow("LeftButtonRoot");
    const Ref<SceneObject> list = Home()->object->FindBelow("offersList");
    for (const auto& place : {outside, list})
        for (auto& offer : place->Children()) offer->SetActive(false);
    Dict<std::string, Ref<SceneObject>> offers;
    auto comes = [&](const char* name) { offers[name] = SceneObject::Make(name, outside); };
    auto shown = [](const Ref<SceneObject>& place) {
        List<std::string> names;
        for (auto& offer : place->Children())
            if (offer->ActiveItself()) names.push_back(offer->name);
        return Join(names, " ");
    };
    auto expect = [&](const char* inTheList) {
        World::Run(0.1);
        EXPECT_EQ(shown(outside), "");
        EXPECT_EQ(shown(list), inTheList);
        EXPECT_EQ(Home()->object->FindBelow("offersButton")->Active(), *inTheList != 0);
    };
    expect("");
    comes("bank");
    expect("bank");
    comes("pack");
    comes("wheel");
    expect("bank pack wheel");
    offers["pack"]->SetActive(false);
    comes("sofa");  // as many as before
    expect("bank wheel sofa");
    for (const char* name : {"bank", "wheel", "sofa"}) Destroy(offers[name]);
    expect("");
}
