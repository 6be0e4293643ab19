// A tool that is drawn anew in each frame, used by a finger and keys.
#include "engine/ui/Gui.h"
#include "tests/Finger.h"
#include "tests/Looks.h"

namespace {
struct Guis : Game {
    Guis() {
        auto object = SceneObject::Make("tool");
        object->SetActive(false);
        gui = object->Add<Gui>();
        gui->controls = "Widgets/Gui_Skin";
        object->SetActive(true);
    }
    // What `content` has drawn, some frames later.
    void Draw(int frames = 2) {
        for (int i = 0; i < frames; ++i) {
            gui->Pass([this] { gui->Area({40, 40, 700, 900}, content); });
            World::Frame();
        }
    }
    void Press(const std::string& text) {
        TapOn(text);
        Draw();
    }
    Ref<Gui> gui;
    Action content;
};
}  // namespace

TEST_F(Guis, EachControlAnswersOnce) {
    int presses = 0;
    int layer = 0;
    int element = 2;
    bool isOn = true;
    std::string width = "11";
    content = [&] {
        gui->Panel([&] {
            layer = gui->Toolbar(layer, {"元素", "沙地", "卡片"});
            gui->Row([&] {
                gui->Label("总宽");
                width = gui->TextField(width, {.width = 60});
                isOn = gui->Toggle(isOn, "步数");
                gui->FlexibleSpace();
                presses += gui->Button("确认");
            });
        });
        element = gui->SelectionGrid(element, {"石头1", "石头2", "灯泡", "卡包", "电话"}, 3);
        gui->Bar(0.4f);
        gui->TextArea("全部通过");
        gui->Scroll(
            [&] {
                for (int i = 0; i < 20; ++i) gui->Label("第" + std::to_string(i) + "行");
            },
            {.height = 200});
    };
    Draw();
    Shot("gui");
    Press("确认");
    EXPECT_EQ(presses, 1);
    Press("卡片");
    EXPECT_EQ(layer, 2);
    Press("卡包");
    EXPECT_EQ(element, 3);
    Press("步数");
    EXPECT_FALSE(isOn);
    Press("11");
    Input::Type("25");
    Draw();
    EXPECT_EQ(width, "25");
    EXPECT_TRUE(IsShown("25|"));
}

TEST_F(Guis, ADisabledControlDoesNotAnswer) {
    int presses = 0;
    content = [&] {
        gui->enabled = false;
        presses += gui->Button("确认");
    };
    Draw();
    Press("确认");
    EXPECT_EQ(presses, 0);
}

TEST_F(Guis, AListOpensAboveTheRestAndClosesWithTheNextTouch) {
    int chosen = 0;
    const Gui::Names names{"删除", "一", "二", "三"};
    content = [&] {
        if (int i = gui->DropDown(names[static_cast<size_t>(chosen)], names, {.width = 90}); i >= 0) chosen = i;
        gui->Button("底下");
    };
    Draw();
    Press("删除");
    Press("二");
    EXPECT_EQ(chosen, 2);
    EXPECT_FALSE(IsShown("三"));
    Press("二");
    EXPECT_TRUE(IsShown("三"));
    Finger::Tap({500, -400});
    Draw();
    EXPECT_FALSE(IsShown("三"));
}

TEST_F(Guis, AnErrorEndsThePassAndNotWhatIsSeen) {
    bool fails = false;
    bool hasWindow = false;
    int presses = 0;
    content = [&] {
        gui->Label("前");
        if (fails) throw Error("no number");
        presses += gui->Button("后");
        if (hasWindow) gui->Window({400, 300, 600, 200}, "确定吗？", [&] { hasWindow = !gui->Button("OK"); });
    };
    Draw();
    fails = true;
    Draw();
    EXPECT_TRUE(Logged("no number"));
    EXPECT_TRUE(IsShown("后"));
    fails = false;
    hasWindow = true;
    Draw();
    Press("后");
    EXPECT_EQ(presses, 0) << "a window lies over all the rest";
    Press("OK");
    Press("后");
    EXPECT_EQ(presses, 1);
}

TEST_F(Guis, ANumberThatIsEmptiedComesBackAndCanBeTypedAnew) {
    int level = 5;
    content = [&] { level = ParseInt(gui->TextField(std::to_string(level), {.width = 50})); };
    Draw();
    Press("5");
    Input::Type("\b");
    Draw(4);
    EXPECT_TRUE(Logged("no number: \"\""));
    EXPECT_EQ(level, 5);
    Input::Type("3");
    Draw();
    EXPECT_EQ(level, 3);
}
