// Marks and clones.
#include "tests/Templates.h"

namespace {
std::string markTrace;

struct Control {
    NODE(SceneObject, root);
    NODE(Image, content);
};
// Stands before the component in Widget and has data of its own. OnOwn prints x, so a click
// handler called with a wrongly converted pointer would not write 7.
struct Side {
    virtual ~Side() = default;
    int x = 7;
};
struct BaseWidget : Component {
    // An array takes its nodes by index, here "lines[0]" and "lines[1]", which the template makes
    // from one entry with count 2.
    NODE(Text, title, lines[2], last);
    CLICK(OnBase, virtual) { markTrace += "base "; }
};
struct Widget : Side, BaseWidget {
    NODES(Text, many);
    GROUP(Control, stepMore, timeMore);
    GROUPS(Control, tabs);
    // The 2 holds only where a template gives no speed; the one below sets 5.
    PROP(float, speed) = 2;
    void OnBase() override { markTrace += "derived "; }
    CLICK(OnOwn) { markTrace += std::to_string(x) + " "; }
    CALLED(OnNative, text) { markTrace += text + " "; }
};
struct Endless : Component {
    NODE(Endless, inner);
};

Ref<Widget> MakeWidget() {
    AddTemplate("Widgets/Test", R"(
{column, speed: 5}:
- {stack: panel, scale: 2}:
  - {label: title, text: hi, color: [1, 0, 0]}
- {label: lines, count: 2}
- {label: last}
- {label: many, count: 2, hidden}
- {Control: stepMore, tap: OnBase}
- {Control: timeMore, tap: OnOwn}
- {Control: tabs, count: 2}

{piece: Control}:
- {row}:
  - {space: root}
  - {image: content, size: 50})");
    return Instantiate<Widget>("Widgets/Test");
}
}  // namespace

TEST_F(Game, MarksTakeTheNodesOfTheirNames) {
    auto w = MakeWidget();
    EXPECT_EQ(w->lines[1]->object->name, "lines[1]");
    EXPECT_EQ(w->last->object->name, "last");
    // The groups all have a member named content, so each must be looked for below its own group's
    // node.
    EXPECT_TRUE(w->timeMore.content->object->IsBelow(w->object->Find("timeMore")));
    EXPECT_EQ(w->many.size(), 2u);
    EXPECT_EQ(w->tabs[1].root->Parent()->name, "tabs[1]");
    Press(w->object, "OnBase");
    Press(w->object, "OnOwn");
    w->object->Call("OnNative", "hello");
    // "derived " shows that the click declared in BaseWidget reaches the override.
    EXPECT_EQ(markTrace, "derived 7 hello ");
    EXPECT_EQ(sizeof(Control), 2 * sizeof(Ref<Image>));  // a mark has no bytes
}

TEST_F(Game, ClonesPointIntoThemselves) {
    auto w = MakeWidget();
    auto outside = Add<Text>();
    w->title->text = "hello";
    w->speed = 3;
    // From now on this points outside the tree that is cloned.
    w->last = outside;
    auto copy = Clone(w);
    EXPECT_EQ(copy->title->text, "hello");
    EXPECT_EQ(copy->speed, 3);
    // References into the tree are turned to the matching parts of the copy, while the one to
    // outside stays as it is.
    EXPECT_NE(copy->title, w->title);
    EXPECT_EQ(copy->last, outside);
    EXPECT_TRUE(copy->tabs[1].content->object->IsBelow(copy->object->Find("tabs[1]")));
}

TEST_F(Game, TemplateFilesSayWhatStandsWhere) {
    auto w = MakeWidget();
    EXPECT_EQ(w->object->name, "Test");
    EXPECT_EQ(w->speed, 5);
    EXPECT_EQ(w->title->text, "hi");
    // Three numbers make a colour with alpha 1.
    EXPECT_EQ(w->title->color, (Color{1, 0, 0, 1}));
    // A single scale applies to x and y, and z stays 1.
    EXPECT_EQ(w->title->object->Parent()->scale, Vector3(2, 2, 1));
    EXPECT_FALSE(w->many[0]->object->ActiveItself());
}

TEST_F(Game, AnUnseenMarkOfItsOwnKindComesToAnEnd) {
    // The template has no node for inner, yet the mark is filled. What fills it is again an
    // Endless with an inner of its own, so the filling has to stop somewhere.
    AddTemplate("Endless", "{node, unseen: [inner]}");
    EXPECT_TRUE(Instantiate<Endless>("Endless")->inner);
}
