// Templates, plain ones and files, clones.
#include "engine/io/Files.h"

namespace {
std::string trace;

struct Control {
    NODE(SceneObject, root);
    NODE(Image, content);
};
struct Side {
    virtual ~Side() = default;
    int x = 7;
};
struct BaseWidget : Component {
    NODE(Text, title, lines[2], last);
    CLICK(OnBase, virtual) { trace += "base "; }
};
struct Widget : Side, BaseWidget {
    NODES(Text, many);
    GROUP(Control, stepMore, timeMore);
    GROUPS(Control, tabs);
    PROP(float, speed) = 2;
    void OnBase() override { trace += "derived "; }
    CLICK(OnOwn) { trace += std::to_string(x) + " "; }
    CALLED(OnNative, text) { trace += text + " "; }
};
struct Endless : Component {
    NODE(Endless, inner);
};
}  // namespace

TEST_F(Game, PlainTemplatesComeFromTheMarks) {
    auto w = Instantiate<Widget>("No_Such_Template");
    EXPECT_EQ(w->lines[1]->object->name, "lines[1]");
    EXPECT_EQ(w->last->object->name, "last");
    EXPECT_TRUE(w->timeMore.content->object->IsBelow(w->object->Find("timeMore")));
    EXPECT_EQ(w->many.size(), 2u);
    EXPECT_EQ(w->tabs[1].root->Parent()->name, "tabs[1]");
    Press(w->object, "OnBase");
    Press(w->object, "OnOwn");
    w->object->Call("OnNative", "hello");
    EXPECT_EQ(trace, "derived 7 hello ");
    EXPECT_EQ(sizeof(Control), 2 * sizeof(Ref<Image>));  // a mark has no bytes
}

TEST_F(Game, ClonesPointIntoThemselves) {
    auto w = Instantiate<Widget>("No_Such_Template");
    auto outside = Add<Text>();
    w->title->text = "hello";
    w->speed = 3;
    w->last = outside;
    auto copy = Clone(w);
    EXPECT_EQ(copy->title->text, "hello");
    EXPECT_EQ(copy->speed, 3);
    EXPECT_NE(copy->title, w->title);
    EXPECT_EQ(copy->last, outside);
    EXPECT_TRUE(copy->tabs[1].content->object->IsBelow(copy->object->Find("tabs[1]")));
}

TEST_F(Game, TemplateFilesSayWhatStandsWhere) {
    Files::Write(dataFolder + "/Dialogs/Test.json", R"({"speed": 5, "children": [
        {"name": "panel", "scale": [2, 2, 2], "children": [{"name": "title", "text": "hi", "color": [1, 0, 0]}]},
        {"name": "many[0]", "active": false}, {"name": "buy", "types": ["Button"], "handler": "OnOwn"}]})");
    Resources::SetFolder(dataFolder);
    auto w = Instantiate<Widget>("Dialogs/Test");
    EXPECT_EQ(w->object->name, "Test");
    EXPECT_EQ(w->speed, 5);
    EXPECT_EQ(w->title->text, "hi");
    EXPECT_EQ(w->title->color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(w->title->object->Parent()->scale, Vector3(2, 2, 2));
    EXPECT_EQ(w->many.size(), 1u);
    EXPECT_FALSE(w->many[0]->object->ActiveItself());
    EXPECT_TRUE(w->last);  // what the file leaves out is made
    EXPECT_FALSE(w->object->Find("OnOwn"));
    Press(w->object, "OnOwn");
    EXPECT_EQ(trace, "7 ");
}

TEST_F(Game, ATemplateInsideItselfIsReported) {
    Instantiate<Endless>("Endless");
    EXPECT_TRUE(Logged("the template of Endless contains itself"));
}
