/*
 * Covers scroll areas made from markup: fades that hint at more content, a starting position held
 * for some frames, clickable lines, and a looping list that keeps a few row objects for thousands
 * of entries. Each fixture registers its templates, instantiates them and takes the parts it needs
 * from the bound components. Tests then drag or call a scroll method, run frames and look at
 * positions or at the texts on screen. For the looping list, Init supplies the row template and
 * the filler, and Refresh and ScrollTo rely on it.
 */
#include "engine/ui/layout/LayoutGroup.h"
#include "game/ui/VUIManager.h"
#include "game/ui/scroll/VScrollRectFadeController.h"
#include "game/ui/scroll/VScrollRectLoop.h"
#include "game/ui/scroll/VScrollViewDefault.h"
#include "game/ui/scroll/VScrollViewUtils.h"
#include "game/ui/scroll/VSelectableUnit.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/Templates.h"

namespace {
// Keeps clicks as text, so one comparison shows both how many came and in which order.
struct Reader : Component {
    CLICK(OnLine) { heard += "method "; }
    std::string heard;
};

// Twenty lines of 60 in a view of 500.
struct ScrollViews : Game {
    // The markup passes through Format, where {0} is the placeholder, so its own braces are
    // doubled. Twenty lines of 60 make 1200, which leaves 700 to scroll in a view of 500.
    void Open(const char* defaultPos = "TOP") {
        AddTemplate("Rules", Format(R"(
{{stack, class: VScrollRectFadeController, skin: panel, size: [1100, 620], unseen: [OnLine]}}:
- {{area: Scroller, class: [ScrollRect, VScrollViewDefault], defaultPos: {0}, size: [960, 500]}}:
  - {{area: viewport, class: Mask, size: [960, 500]}}:
    - {{area: content, size: [960, 1200], pivot: [0.5, 1], anchorMin: [0.5, 1], anchorMax: [0.5, 1]}}
- {{image: FadeTop, skin: fadeTop, raycastTarget: false, size: [960, 110], position: [0, 195]}}
- {{image: FadeBottom, skin: fadeBottom, raycastTarget: false, size: [960, 110], position: [0, -195]}})",
                                    defaultPos));
        reader = Instantiate<Reader>("Rules");
        fade = reader->object->Get<VScrollRectFadeController>();
        scroll = fade->Scroller;
        for (int i = 0; i < 20; ++i) {
            auto line = SceneObject::Make("line", scroll->content->object)->Add<Text>();
            line->text = Format("{0}. 通过关卡可以获得金币，用来装饰房间", i + 1);
            line->Rectangle().size.x = 900;
            line->Rectangle().SetInset(Rect::Top, 60.f * static_cast<float>(i), 60);
        }
        World::Frame();
    }
    // Runs a frame first so that the fades catch up with changes just made; each call therefore
    // moves time on. "top " keeps its space when it stands alone.
    std::string Fades() const {
        World::Frame();
        return std::string(fade->FadeTop->Active() ? "top " : "") + (fade->FadeBottom->Active() ? "bottom" : "");
    }
    Ref<Reader> reader;
    Ref<VScrollRectFadeController> fade;
    Ref<ScrollRect> scroll;
};
}  // namespace

TEST_F(ScrollViews, FadeWhereThereIsMore) {
    Open();
    World::Run(0.2);
    EXPECT_EQ(Fades(), "bottom");
    Finger finger({0, -200});
    // 360 of the 700 is somewhere in the middle, so both fades show. After the finger lifts, the
    // content runs on to its end.
    finger.Slide({0, 360});
    EXPECT_EQ(Fades(), "top bottom");
    Shot("faded");
    finger.Lift();
    World::Run(3);
    EXPECT_EQ(Fades(), "top ");

    scroll->content->object->position = {};
    // Content exactly as high as the view still shows the lower fade; one unit less and it goes.
    scroll->content->size.y = 500;
    EXPECT_EQ(Fades(), "bottom");
    scroll->content->size.y = 499;
    EXPECT_EQ(Fades(), "");
}

TEST_F(ScrollViews, HoldTheirFirstPositionForTenFrames) {
    Open("BOTTOM");
    EXPECT_NEAR(scroll->NormalizedPosition(1), 0, 1e-4);
    // Open has already run frame 1. The content hangs from its top, so growing by 100 moves its
    // lower end away; up to frame 10 the position is put back to the bottom, and in frame 11 it no
    // longer is.
    for (int frame = 2; frame <= 11; ++frame) {
        scroll->content->size.y += 100;
        World::Frame();
        EXPECT_EQ(scroll->NormalizedPosition(1) < 1e-4, frame <= 10) << frame;
    }
}

TEST_F(ScrollViews, AUnitHearsClicksButNoDrags) {
    Open();
    auto unit = scroll->content->object->Child(0)->Add<VSelectableUnit>();
    // The handler is given by name and found on the Reader further up; it runs before the
    // callback.
    unit->onClick = "OnLine";
    unit->clickCallback = loose([this] { reader->heard += "callback"; });
    // The view's top is at 250 and the first line is 60 high, so 220 is its middle. The pull
    // starts there too but must add no click.
    Finger::Tap({0, 220});
    Finger::Pull({0, 220}, {40, 220});
    EXPECT_EQ(reader->heard, "method callback");
}

TEST_F(ScrollViews, UtilitiesBringAPointToTheEdge) {
    Open();
    scroll->viewport->pivot = {.5f, 1};
    auto utils = Add<common::ui::VScrollViewUtils>();
    // Without a Scroll there is no content to return, and asking must not fail.
    EXPECT_FALSE(utils->Content());
    utils->Scroll = scroll;
    scroll->content->object->position.x = 7;
    utils->ScrollTo({0, -500, 0});
    EXPECT_EQ(utils->Content()->object->position, Vector3(7, 500, 0));
    // The point is measured from the viewport, not the content, so the same call moves another
    // 500. It ends at 1000, beyond the 700 there is to scroll, and x keeps its 7.
    utils->ScrollTo({0, -500, 0});
    EXPECT_EQ(utils->Content()->object->position, Vector3(7, 1000, 0));
}

namespace {
// The names tie these members to the "Row" markup below; a renamed one has to change in both
// places.
struct MailRow : Component {
    NODE(Image, giftIcon);
    NODE(Text, name, desc);
    CLICK(OnClaim) {}
};
struct MailDialog : VGameDialogBase {
    NODE(Text, title);
    NODE(VScrollRectLoop, loop);
};
// Looks up the row once, so that a filler need not search for it at every fill.
struct MailHolder : VItemViewsHolder {
    void CollectViews() override { row = object->Get<MailRow>(); }
    Ref<MailRow> row;
};

// Registers both templates before anything is made from them: the dialog here, the row later by
// LoopList.
Ref<MailDialog> OpenMail() {
    LoadTexts();
    AddTemplate("Dialogs/Mail", R"(
{Dialog, label: title, close: OnClose}:
- {stack: loop}:
  - {stack: adapterParams, unseen: [template_]}:
    - {List: scrollRect, size: [1000, 480]})");
    AddTemplate("Row", R"(
{row, skin: card, pad: [24, 16]}:
- {image: giftIcon, sprite: gift, size: 96}
- {label: name, style: hud}
- {label: desc, style: small, grow}
- {SmallButton, tap: OnClaim, text: TID_CODE_COLLECT})");
    return VUIManager::PushDialog<MailDialog>("Mail");
}

struct LoopList : Game {
    LoopList() { dialog->title->text = "邮箱"; }
    static void Fill(const VScrollRectLoop::Holder& holder) {
        auto row = holder->object->Get<MailRow>();
        row->name->text = Format("第{0}封", holder->index);
        row->desc->text = "好友送来了礼物";
    }
    // Valid just for a row that is held at the moment; for others GetItemViewsHolder returns
    // nothing.
    Box AreaOf(int index) const { return loop->GetItemViewsHolder(index)->object->Get<Rect>()->WorldArea(); }

    // Members are made in this order, and each relies on those before: the dialog registers "Row",
    // and the loop and its list are parts of the dialog.
    Ref<MailDialog> dialog = OpenMail();
    Ref<VScrollRectLoop> loop = dialog->loop;
    Ref<ListView> list = loop->adapterParams.scrollRect;
    Ref<Rect> rowTemplate = Instantiate<MailRow>("Row")->object->Get<Rect>();
};
}  // namespace

TEST_F(LoopList, KeepsAScreenfulOfRows) {
    // Before Init there is nothing to show rows with, so this must change nothing.
    loop->Refresh(5);
    EXPECT_EQ(list->Count(), 0);
    loop->Init(5000, rowTemplate, {}, Fill);
    World::Run(1);
    EXPECT_TRUE(IsShown("第0封"));
    EXPECT_TRUE(IsShown("领取"));
    Vector2 middle = list->object->WorldPosition();
    Finger::Pull(middle, middle + Vector2{0, 200});
    World::Run(3);
    Shot("list");
    EXPECT_FALSE(loop->GetItemViewsHolder(0));

    // true jumps at once, with the row centred before the call returns. false glides, taking about
    // a second even over 2960 rows: row 40 is not there after 0.9 s but is after 1.05 s.
    loop->ScrollTo(3000, true);
    EXPECT_NEAR(AreaOf(3000).Center().y, middle.y, 0.5);
    loop->ScrollTo(40, false);
    World::Run(0.9);
    EXPECT_FALSE(loop->GetItemViewsHolder(40));
    World::Run(0.15);
    EXPECT_NEAR(AreaOf(40).Center().y, middle.y, 0.5);
    EXPECT_TRUE(IsShown("第40封"));
    // However long the list, the content holds a screenful of row objects.
    EXPECT_LE(list->content->object->ChildCount(), 6);

    // Drops the rows on show until the next Refresh, which fills them again at the same place.
    loop->SetContentDirty();
    EXPECT_FALSE(IsShown("第40封"));
    loop->Refresh(100);
    EXPECT_TRUE(IsShown("第40封"));
    loop->Refresh(10);
    EXPECT_TRUE(IsShown("第9封")) << "the view has come back to its end";
}

TEST_F(LoopList, AsksItsOwnerForRowsAndHeights) {
    // The owner makes its own holder type; that is what allows the cast in fill.
    auto create = [this](int index) {
        auto holder = Shared<MailHolder>::Make();
        holder->Init(rowTemplate, index);
        return holder;
    };
    auto fill = [](const VScrollRectLoop::Holder& holder) {
        static_cast<MailHolder&>(*holder).row->name->text = "自己的";
    };
    constexpr float low = 90, high = 190;
    // Odd rows are high and even ones low, so any two neighbours with their gaps take 280 plus two
    // gaps.
    const float ofTwoRows = low + high + 2 * list->rowGap;
    loop->Init(100, rowTemplate, {}, Fill);
    // The missing template is logged, yet the new holders, filler and heights take effect.
    loop->Init(100, nullptr, create, fill, [](int index) { return index % 2 ? high : low; });
    EXPECT_TRUE(Logged("a row template is required")) << "and the one from before stays";
    World::Run(1);
    EXPECT_TRUE(IsShown("自己的"));
    EXPECT_FALSE(IsShown("第0封"));
    EXPECT_NEAR(AreaOf(1).h, high, 0.01);
    // Rows 0 and 2 are equally high, so their lower edges lie exactly one pair apart. A hundred
    // rows make 50 pairs.
    EXPECT_NEAR(AreaOf(0).y - AreaOf(2).y, ofTwoRows, 0.01);
    EXPECT_EQ(list->content->Size().y, 50 * ofTwoRows);

    // The rows have to go with the loop, though they hang under the list.
    Destroy(loop);
    World::Run(0.1);
    EXPECT_EQ(list->content->object->ChildCount(), 0);
}
