// What a dialog looks like before anybody drew a template: everything is there, on the screen and readable.
#include "engine/ui/ListView.h"
#include "engine/view/Surroundings.h"
#include "tests/Looks.h"
#include "tests/Templates.h"

struct Looks : Game {};

namespace {
struct GemBar : Component {
    NODE(Text, label);
    CLICK(OnAdd) {}
};
struct PackageDialog : Component {
    NODE(Text, title, boosterNum, price, desc);
    NODE(Image, icon);
    NODE(GemBar, gemBar);
    NODE(Text, redPrice, boostersOriginPrice, boostersSellText);
    NODE(SceneObject, boosterOriginPriceRoot, boostersSellRoot);
    NODE(Image, PackageIcon);
    NODE(Text, PackageBoosterCount, PakcageOriginPrice, PackageCurrentPrice, PackageSellText);
    NODE(SceneObject, PackageOriginPriceRoot, PackageSellRoot);
    CLICK(OnClickBuyBooosterButton) {}
    CLICK(OnBuyPackage) {}
    CLICK(OnClickMembership) {}
    CLICK(OnClose) {}
    void Init() {
        title->text = "魔法火箭";
        boosterNum->text = "x3";
        price->text = redPrice->text = "900";
        icon->sprite = "rocket";
        desc->text = "开局放置一枚火箭，清除整行。";
        boostersOriginPrice->text = "1200";
        boostersSellText->text = "7.5 折";
        PackageIcon->sprite = "gift";
        PackageBoosterCount->text = "x10";
        PakcageOriginPrice->text = "¥30";
        PackageCurrentPrice->text = "¥12";
        PackageSellText->text = "4 折";
        gemBar->label->text = "2,480";
    }
};
struct Goal {
    NODE(Image, icon);
    NODE(Text, num);
};
struct Cell : Component {
    NODE(Image, icon);
    NODE(Text, num);
    NODE(Image, choose);
    CLICK(OnSelect) {}
};
struct StartDialog : Component {
    GROUPS(Goal, targets);
    NODE(Cell, boosterTemplate);
    NODE(SceneObject, boosterParent);
    NODE(Text, normalLevelTitle, hardLevelTitle);
    NODE(SceneObject, redPoint, loadingMask);
    CLICK(Play) {}
    CLICK(OnClose) {}
    void Init() {
        normalLevelTitle->text = "第 128 关";
        hardLevelTitle->text = "困难";
        for (auto& t : targets) {
            t.icon->sprite = "apple";
            t.num->text = "24";
        }
        for (const char* name : {"bomb", "rocket", "ball"}) {
            auto cell = Clone(boosterTemplate, boosterParent);
            cell->icon->sprite = name;
            cell->num->text = name;
            cell->object->SetActive(true);
        }
    }
};
// More than fits at full size.
struct CrowdedDialog : Component {
    NODE(Text, title, levelName, levelScore, levelRank, levelStars, levelFriends, desc, countdownTime);
    NODE(Image, icon);
    NODES(Cell, rewards);
    NODE(Toggle, musicToggle, soundToggle);
    CLICK(OnPlay) {}
    CLICK(OnClickRank) {}
    CLICK(OnWatchVideo) {}
    CLICK(OnBuy) {}
    CLICK(OnShare) {}
    CLICK(OnClose) {}
    CLICK(OnHelp) {}
    void Init() {
        for (auto& t : {title, levelName, levelScore, levelRank, levelStars, levelFriends, countdownTime})
            t->text = "水果 123";
        for (auto& r : rewards) r->num->text = "x1";
        desc->text =
            "在限定时间里过关，就能和好友一起分享丰厚的奖励；连续三天不失败，奖励加倍。还有更多的惊喜在等着你！";
    }
};
#define HEARD(name) \
    CLICK(name) { heard += #name " "; }
std::string heard;
struct SettingsDialog : Component {
    NODE(SceneObject, musicOn, musicOff, quitButton, accountRedDot, waiting);
    NODE(Image, imgBackground);
    NODE(Button, btnConfirm, btnNobodyListensTo);
    HEARD(OnMusicOn)
    HEARD(OnMusicOff)
    HEARD(OnQuit)
    HEARD(OnCancel)
    HEARD(OnClickAccount)
    HEARD(OnSubmit)
    HEARD(OnBg)
    HEARD(OnClose)
    HEARD(TryToClose)
    void Init() {
        musicOff->SetActive(false);
        imgBackground->sprite = "gift";
    }
};
struct Slot {
    NODE(SceneObject, root);
    NODE(Image, icon);
    NODE(Text, num);
};
struct CalendarDialog : Component {
    GROUP(Slot, targets[3]);
    NODE(Cell, dayTemplate);
    HEARD(OnClaim)
    void Init() {
        for (auto& t : targets) {
            t.icon->sprite = "apple";
            t.num->text = t.root->Parent()->name;
        }
    }
    void AddDays(int count) {
        for (int i = 1; i <= count; ++i) {
            auto day = Clone(dayTemplate);
            day->icon->sprite = "coin";
            day->num->text = std::to_string(i);
            day->object->SetActive(true);
        }
    }
};
struct RankRow : Component {
    NODE(Text, rankLabel, playerName, score);
    NODE(Image, avatar);
    HEARD(OnClickLike)
};
struct RankDialog : Component {
    NODE(ListView, rankListView[3]);
    NODE(Text, countDownLabel);
    HEARD(OnLevelTab)
    HEARD(OnChallengeTab)
    void Init() {
        countDownLabel->text = "03:12:45";
        rankListView[0]->Template<RankRow>("Row");
        rankListView[0]->Init(50, [](ListView& list, int i) {
            auto row = list.NewRow("Row");
            auto parts = row->object->Get<RankRow>();
            parts->rankLabel->text = std::to_string(i + 1);
            parts->score->text = "9000";
            parts->playerName->text = Format("玩家 {0}", i + 1);
            return row;
        });
    }
};
struct MenuEntry : Component {
    HEARD(OnClick)
};
struct Home : Component {
    NODE(SceneObject, uiLeftMenu, uiRightMenu, LeftButtonRoot, uiMatch3, settingButton, goFriends, uiEventMatch3);
    NODE(SceneObject, roomParentNode);
    NODE(GemBar, uiGem);
    HEARD(OnMatch3)
    HEARD(OnSetting)
    HEARD(OnFriends)
    HEARD(OnClose)
    void Init() {
        uiGem->label->text = "2,480";
        for (auto name : {"Buttons/Button-sign-in", "Buttons/Button-shop"})
            Instantiate<MenuEntry>(name, LeftButtonRoot);
    }
};
struct RefinedDialog : Component {
    NODE(Cell, bonus);
    NODES(Cell, days);
    NODE(Text, num, motto);
    NODE(SceneObject, offer);
    HEARD(OnSomething)
    HEARD(OnWatchVideo)
    HEARD(OnClose)
};
Vector2 placeOf(const Ref<SceneObject>& o) { return o->WorldPosition(); }

template <class T> Ref<T> open() {
    auto d = Instantiate<T>("Dialogs/No_Such_Template");
    d->Init();
    World::Frame();
    return d;
}
}  // namespace

TEST_F(Looks, APackageAndABoosterSideBySide) {
    auto d = open<PackageDialog>();
    ExpectTidy();
    for (const char* text : {"魔法火箭", "x3", "900", "1200", "¥12", "¥30", "会员", "2,480"})
        EXPECT_TRUE(IsShown(text)) << text;
    auto left = d->icon->Rectangle().WorldArea(), right = d->PackageIcon->Rectangle().WorldArea();
    EXPECT_LT(left.x + left.w, right.x);
    EXPECT_TRUE(
        d->PackageCurrentPrice->object->IsBelow(d->object->FindBelow("OnBuyPackage")));  // the price is its face
    d->PackageSellRoot->SetActive(false);
    EXPECT_FALSE(IsShown("4 折"));  // the root owns what continues its name

    d->redPrice->text = "950";  // another state of the price: it is seen once the first is gone
    World::Frame();
    EXPECT_FALSE(IsShown("950"));
    d->price->object->SetActive(false);
    World::Frame();
    EXPECT_TRUE(IsShown("950"));
    ExpectTidy();
}

TEST_F(Looks, CopiesOfATemplateFillTheirPlace) {
    auto d = open<StartDialog>();
    ExpectTidy();
    EXPECT_TRUE(IsShown("第 128 关") && IsShown("24") && IsShown("rocket"));
    EXPECT_FALSE(IsShown("困难"));
    EXPECT_FALSE(d->boosterTemplate->object->Active() || d->redPoint->Active() || d->loadingMask->Active());
    auto button = d->boosterParent->Child(1)->FindBelow<Button>("OnSelect");
    EXPECT_GT(Rect::AreaOf(button->object.get()).w, 100);  // all of the cell can be touched
}

TEST_F(Looks, ACrowdShrinks) {
    auto d = open<CrowdedDialog>();
    ExpectTidy();
    for (int line = 0; line < 16; ++line) d->desc->text += "\n还有更多的话要说";
    World::Frame();
    Shot("crowd");
    ExpectTidy();
    ASSERT_LT(d->object->zoom, 1);
    Vector2 seen = engine::surroundingsOf(*d->icon->object).world.origin;
    EXPECT_EQ(seen, Vector2(d->icon->object->WorldPosition()));  // what flies there arrives where it is seen
}

TEST_F(Looks, TextsMakeTheirRoom) {
    auto d = open<PackageDialog>();
    float before = Rect::AreaOf(d->desc->object.get()).h;
    d->desc->text =
        "开局放置一枚火箭，清除整行。这一枚火箭可以和别的火箭一起放，效果更好，还能打开冰块和箱子，也能收集蜂蜜。";
    World::Frame();
    EXPECT_GT(Rect::AreaOf(d->desc->object.get()).h, before);
    ExpectTidy();
    d->desc->object->position.x += 50;  // a tween may move it: the layout does not fight
    float moved = d->desc->object->position.x;
    World::Frame();
    EXPECT_EQ(d->desc->object->position.x, moved);
}

TEST_F(Looks, FingersReachEveryMethod) {
    auto d = open<SettingsDialog>();
    ExpectTidy();
    for (const char* caption : {"退出", "取消", "账号", "确定"}) TapOn(caption);
    TapOn(d->object->FindBelow("TryToClose"));
    TapOn(d->musicOn);
    d->musicOn->SetActive(false);
    d->musicOff->SetActive(true);
    World::Frame();
    TapOn(d->musicOff);
    TapOn("音乐");  // the panel stops it
    EXPECT_EQ(heard, "OnQuit OnCancel OnClickAccount OnSubmit TryToClose OnMusicOff OnMusicOn ");

    EXPECT_FALSE(IsShown("nobody listen to"));
    d->btnNobodyListensTo->onClick += [] {};
    d->quitButton->SetActive(false);
    World::Frame();
    EXPECT_TRUE(IsShown("nobody listen to"));
    EXPECT_FALSE(IsShown("退出")) << "the object is the button of its name";
}

TEST_F(Looks, PlainObjectsShowWhatTheyStandFor) {
    auto d = open<SettingsDialog>();
    EXPECT_FALSE(IsShown("加载中…") || d->accountRedDot->Active());
    d->waiting->SetActive(true);
    d->accountRedDot->SetActive(true);
    World::Frame();
    EXPECT_TRUE(IsShown("加载中…"));
    EXPECT_TRUE(d->object->FindBelow<Rect>("OnClickAccount")->WorldArea().Contains(placeOf(d->accountRedDot)));
    ExpectTidy();
}

TEST_F(Looks, AnyNumberOfCopiesStaysOnTheScreen) {
    for (int days : {1, 31, 90}) {
        auto d = open<CalendarDialog>();
        d->targets[1].root->SetActive(false);
        d->AddDays(days);
        World::Frame();
        ExpectTidy();
        EXPECT_TRUE(IsShown(std::to_string(days)) && IsShown("targets[2]") && IsShown("领取")) << days;
        EXPECT_FALSE(IsShown("targets[1]")) << "a root owns all beside it";
        Destroy(d->object);
    }
}

TEST_F(Looks, AListTakesTheRoomThatIsLeft) {
    auto d = open<RankDialog>();
    World::Frame();
    ExpectTidy();
    EXPECT_TRUE(IsShown("玩家 1") && IsShown("玩家 4"));
    EXPECT_GT(placeOf(d->object->FindBelow("OnLevelTab")).y, d->rankListView[0]->Rectangle().WorldArea().Max().y);
    TapOn("点赞");
    TapOn("挑战");
    EXPECT_EQ(heard, "OnClickLike OnChallengeTab ");
}

TEST_F(Looks, AScreenWithMenusUsesItsEdges) {
    auto d = open<Home>();
    ExpectTidy();
    auto side = [](float at, float far) { return (at > far) - (at < -far); };
    auto region = [&](const Ref<SceneObject>& o) {
        return std::pair{side(placeOf(o).x, 600), side(placeOf(o).y, 400)};
    };
    EXPECT_EQ(region(d->uiGem->object), std::pair(-1, 1));
    EXPECT_EQ(region(d->settingButton), std::pair(1, 1));
    EXPECT_EQ(region(d->uiMatch3), std::pair(1, -1));
    EXPECT_EQ(region(d->goFriends), std::pair(-1, -1));
    for (auto& entry : d->LeftButtonRoot->Children()) EXPECT_EQ(region(entry), std::pair(-1, 0));
    EXPECT_EQ(Rect::AreaOf(d->roomParentNode.get()).Size(), Vector2(1920, 1080));
    EXPECT_FALSE(d->uiEventMatch3->Active()) << "it belongs to another mode";
    TapOn("开始");
    TapOn(d->settingButton);
    TapOn(d->goFriends);
    TapOn(d->LeftButtonRoot->Child(1));
    EXPECT_EQ(heard, "OnMatch3 OnSetting OnFriends OnClick ");
}

TEST_F(Looks, AFewLinesRefineADialog) {
    AddTemplate("Widgets/Pill", R"({"sprite": "@pill", "size": [260, 72]})");
    AddTemplate("Dialogs/Refined", R"({"days": 7, "without": ["OnClose"], "children": [
        {"name": "title", "text": "七日奖励"},
        {"name": "motto", "as": "desc", "text": "每天都来看看吧"},
        {"name": "OnSomething", "as": "OnClaim", "text": "收下"},
        {"name": "offer", "children": [{"name": "OnWatchVideo"}]},
        {"name": "gemBar", "like": "Widgets/Pill"},
        {"name": "mascot", "sprite": "cat", "position": [-800, -380], "size": [260, 260]}]})");
    auto d = Instantiate<RefinedDialog>("Dialogs/Refined");
    for (auto& day : d->days) {
        day->icon->sprite = "coin";
        day->num->text = "x5";
    }
    World::Frame();
    Shot("refined");
    ExpectTidy();
    EXPECT_EQ(d->days.size(), 7u);
    EXPECT_NE(d->num, d->bonus->num) << "a widget's nodes are its own";
    EXPECT_TRUE(IsShown("七日奖励") && IsShown("每天都来看看吧") && IsShown("看视频"));
    EXPECT_GT(placeOf(d->object->Find("gemBar")).y, 450);
    EXPECT_EQ(placeOf(d->object->Find("mascot")), Vector2(-800, -380));
    d->offer->SetActive(false);
    World::Frame();
    EXPECT_FALSE(IsShown("看视频"));
    TapOn("收下");
    EXPECT_EQ(heard, "OnSomething ");
}
