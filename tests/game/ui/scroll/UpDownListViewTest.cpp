/*
 * Tests a ranking that keeps the player's own row in sight: while that row lies beyond an edge of
 * the list, a copy is pinned to that edge. The fixture builds a list by hand with simple row
 * heights, so the scroll positions at which the copy appears can be worked out. Init takes the
 * data, the own index and optionally the index of a row with another template; later frames decide
 * which copy is active. The last test builds the same from markup, inside a dialog.
 */
#include "game/ui/scroll/UpDownListView.h"

#include "game/ui/VUIManager.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/Templates.h"

namespace {
struct Score {
    std::string name;
    bool own;
};
struct ScoreRow : UpDownListItem<Score> {
    NODE(Text, rank, name, level);
    NODE(Image, avatar);
    void Init() override { ++inits; }
    void SetItemData(int index, Shared<Score> data) override {
        EXPECT_TRUE(object->ActiveItself()) << "rows of rankings take no data otherwise";
        // The base gets index and data as well; the tests read them back from the pinned rows
        // through Index and Data.
        UpDownListItem::SetItemData(index, data);
        rank->text = std::to_string(index + 1);
        name->text = data->name;
        name->color = data->own ? Color{.9f, .26f, .42f} : Color();
        level->text = std::to_string(900 - 7 * index);
        ++fills;
    }
    // Counters that show whether a row is set up once and how often it is filled.
    int inits = 0, fills = 0;
};
struct ScoreList : UpDownListView<ScoreRow, Score> {};
struct ScoreDialog : VGameDialogBase {
    NODE(Text, title);
    NODE(ScoreList, scores);
};

// An own index outside 0 to count - 1 yields a list without an own row.
List<Shared<Score>> Scores(int count, int own, const char* ownName = "我") {
    List<Shared<Score>> all;
    for (int i = 0; i < count; ++i)
        all.push_back(Shared<Score>::Make(Score{i == own ? ownName : Format("玩家{0}", i), i == own}));
    return all;
}

// Rows of 100 and 10, a special one of 60 and 20, in a view of 400.
struct PinnedRow : Game {
    PinnedRow() {
        list->object->GetOrAdd<Rect>()->size = {600, 400};
        list->content = SceneObject::Make("content", list->object)->Add<Rect>();
        // With the pivot at the top, the content's y is the distance scrolled down.
        list->content->pivot = {.5f, 1};
        list->content->SetInset(Rect::Top, 0, 0);
        list->inertia = false;
        AddRowTemplate("Item1", 100, 10);
        AddRowTemplate("Item2", 60, 20);
        // The list, with both templates added, is handed over before any test calls Init.
        view->loopListView = list;
    }
    void AddRowTemplate(const char* name, float height, float padding) {
        auto row = Add<ScoreRow>(name);
        row->object->Add<Rect>()->size = {600, height};
        for (auto* text : {&row->rank, &row->name, &row->level})
            *text = SceneObject::Make("text", row->object)->Add<Text>();
        list->AddTemplate(row->object).padding = padding;
    }
    // If both copies were active this would be "updown", so comparing with one word also rules out
    // the other.
    std::string Pinned() const {
        return std::string(view->upItem->Active() ? "up" : "") + (view->downItem->Active() ? "down" : "");
    }
    // Moves the content directly, then runs a frame so that the view can check its copies again.
    void ScrollTo(float y) {
        list->content->object->position.y = y;
        World::Frame();
    }
    Ref<ListView> list = Add<ListView>();
    Ref<ScoreList> view = Add<ScoreList>();
};
}  // namespace
TYPE_NAME(ScoreRow, "ScoreRow");

TEST_F(PinnedRow, KnowsWhereTheOwnRowEnds) {
    struct Case {
        int self, special;
        float bottom;
    } cases[] = {{0, -1, 100}, {5, -1, 650}, {5, 2, 620}, {5, 7, 650}, {40, 2, 4470}};
    // The bottom is all that lies above plus the row's own 100: 5 * 110 + 100 = 650. A special row
    // above takes 80 instead of 110, giving 620, or 39 * 110 + 80 + 100 = 4470 for row 40; one
    // below makes no difference.
    for (auto& c : cases) {
        view->Init(Scores(50, c.self), c.self, c.special);
        EXPECT_EQ(view->CalculateSelfPosY(), c.bottom);
        view->ScrollTo(c.self);
        EXPECT_EQ(list->content->object->position.y + 100, c.bottom) << "and that is where the list has it";
    }
    // A special index of 0 does not count as a special row: the result is 650, not 620.
    view->Init(Scores(50, 5), 5, 0);
    EXPECT_EQ(view->CalculateSelfPosY(), 650);
}

TEST_F(PinnedRow, StandsAtTheEdgeBehindWhichTheOwnRowLies) {
    view->ScrollTo(3);  // too early
    view->Init(Scores(50, 5), 5, 2);
    EXPECT_EQ(Pinned(), "down");
    EXPECT_EQ(view->downItem->Get<Rect>()->WorldArea(), (Box{-300, -200, 600, 100}));
    EXPECT_EQ(view->upItem->Get<Rect>()->WorldArea(), (Box{-300, 100, 600, 100}));
    EXPECT_EQ(list->RowAt(2)->templateName, "Item2");
    struct Case {
        float scrolled;
        const char* pinned;
    } cases[] = {{219, "down"}, {220, ""}, {519, ""}, {520, "up"}, {570, "up"}, {3000, "up"}, {0, "down"}};
    // The own row spans 520 to 620. The lower copy stands while 400 plus the scrolled distance is
    // short of 620, so it goes at 220. The upper one comes at 520, when the row's top meets the
    // view's.
    for (auto& c : cases) {
        ScrollTo(c.scrolled);
        EXPECT_EQ(Pinned(), c.pinned) << c.scrolled;
    }
    for (auto& pinned : {view->UpItemScript(), view->DownItemScript()}) {
        EXPECT_EQ(pinned->Index(), 5);
        // One fill, in spite of the scrolling above: showing or hiding a copy does not fill it
        // again.
        EXPECT_EQ(pinned->fills, 1);
    }
    for (auto& row : list->object->GetBelow<ScoreRow>()) EXPECT_EQ(row->inits, 1);

    // The pull starts on the lower copy, which must let it through to the list. Some 340 of
    // scrolling brings the own row into view, so no copy remains.
    Finger::Pull({0, -150}, {0, 190});  // on the pinned row
    EXPECT_EQ(Pinned(), "");
    view->SetPauseCheck(true);
    // At 0 the lower copy would be due, but checking is paused.
    ScrollTo(0);
    EXPECT_EQ(Pinned(), "");
    // Forcing fills and shows the upper copy despite the pause and whatever the position.
    EXPECT_EQ(view->ForceUpdateUpItem()->fills, 2);
    EXPECT_EQ(Pinned(), "up");

    view->Close();
    // After Close the list must no longer follow a finger.
    Finger::Pull({0, -150}, {0, 190});
    EXPECT_EQ(list->content->object->position.y, 0);
}

TEST_F(PinnedRow, TakesNewData) {
    view->Init(Scores(50, 5), 5);
    // 1100 is ten rows of 110, so row 10 is the first on show.
    ScrollTo(1100);
    view->Init(Scores(50, 2, "新的我"), 2);
    EXPECT_EQ(list->Shown()[0]->index, 10) << "as long as before: it stays";
    EXPECT_EQ(view->UpItemScript()->Data()->name, "新的我");
    view->Init(Scores(2, -1), -1);
    EXPECT_EQ(list->content->object->GetBelow<ScoreRow>().size(), 2u);
    EXPECT_EQ(Pinned(), "");

    list->object->SetActive(false);
    view->object->SetActive(false);
    // Init comes while both objects are inactive; the copy has to appear once they are active
    // again.
    view->Init(Scores(50, 30), 30);
    list->object->SetActive(true);
    view->object->SetActive(true);
    World::Frame();
    EXPECT_EQ(Pinned(), "down");
}

TEST_F(PinnedRow, AnIndexBeyondTheListNamesNoRow) {
    // 20 is the first index past the end, 99 is far beyond it and -1 stands for no own row. Not
    // even forcing may show a copy for them.
    for (int self : {20, 99, -1}) {
        view->Init(Scores(20, -1), self);
        view->ForceUpdateUpItem();
        EXPECT_EQ(Pinned(), "");
        for (float y : {1500.f, 0.f}) {
            ScrollTo(y);
            EXPECT_EQ(Pinned(), "");
        }
    }
}

TEST_F(Game, ARankingPinsThePlayersRow) {
    AddTemplate("Dialogs/Scores", R"(
{Dialog, label: title, close: OnClose}:
- {stack: scores}:
  - {List: loopListView, size: [1100, 640]}:
    - {row: Item1, class: ScoreRow, skin: card, height: 124, pad: [36, 0]}:
      - {label: rank, style: value, width: 80}
      - {Avatar, image: avatar}
      - {label: name, style: hud, align: left, grow}
      - {label: level, style: hud})");
    auto dialog = VUIManager::PushDialog<ScoreDialog>("Scores");
    dialog->title->text = "排行榜";
    dialog->scores->Init(Scores(100, 23), 23);
    World::Run(1);
    Ref<ListView> list = dialog->scores->loopListView;
    Box view = list->ViewRect()->WorldArea(), pinned = dialog->scores->downItem->Get<Rect>()->WorldArea();
    EXPECT_TRUE(IsShown("我"));
    // The copy's lower edge lies on the view's, and it is as wide as a real row.
    EXPECT_NEAR(pinned.y, view.y, 0.1);
    EXPECT_NEAR(pinned.w, list->RowAt(0)->object->Get<Rect>()->WorldArea().w, 0.1);
    ExpectUsable(dialog);
    Shot("pinned-below");
    // Row 40 is past the player's row 23, so the copy changes to the upper edge.
    list->MoveTo(40, 50);
    World::Frame();
    EXPECT_TRUE(dialog->scores->upItem->Active());
    Shot("pinned-above");
}
