// What a dialog looks like before anybody drew a template: everything is there, on the screen and readable.
#include "tests/Looks.h"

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
        title->text = "魔法火箭", boosterNum->text = "x3", price->text = redPrice->text = "900",
        icon->sprite = "rocket";
        desc->text = "开局放置一枚火箭，清除整行。", boostersOriginPrice->text = "1200",
        boostersSellText->text = "7.5 折";
        PackageIcon->sprite = "gift", PackageBoosterCount->text = "x10", PakcageOriginPrice->text = "¥30";
        PackageCurrentPrice->text = "¥12", PackageSellText->text = "4 折", gemBar->label->text = "2,480";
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
        normalLevelTitle->text = "第 128 关", hardLevelTitle->text = "困难";
        for (auto& t : targets) t.icon->sprite = "apple", t.num->text = "24";
        for (const char* name : {"bomb", "rocket", "ball"}) {
            auto cell = Clone(boosterTemplate, boosterParent);
            cell->icon->sprite = name, cell->num->text = name;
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
    auto left = d->icon->Frame().WorldArea(), right = d->PackageIcon->Frame().WorldArea();
    EXPECT_LT(left.x + left.w, right.x);
    EXPECT_TRUE(
        d->PackageCurrentPrice->object->IsBelow(d->object->FindBelow("OnBuyPackage")));  // the price is its face
    d->PackageSellRoot->SetActive(false);
    EXPECT_FALSE(IsShown("4 折"));                // the root owns what continues its name
    EXPECT_FALSE(d->redPrice->object->Active());  // another state of the price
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
    open<CrowdedDialog>();
    ExpectTidy();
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
