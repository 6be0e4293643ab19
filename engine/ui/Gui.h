// Immediate mode, for tools: in every frame code tells what there is to see, and hears at once what was done with it.
//
//   gui->Pass([this] {
//       gui->Row([this] {
//           gui->Label("宽");
//           width = gui->TextField(width, {.width = 60});
//           if (gui->Button("确认")) Apply();
//       });
//   });
//
// Behind it stand ordinary nodes, which each pass uses again. A control shows what it is given, not what it once heard.
// An error ends the pass: what comes after it stays as it was. Boxes count pixels from the upper left corner of the
// canvas, and y goes down.
#pragma once
#include "engine/ui/GuiControl.h"

class Gui : public Component {
public:
    using Names = List<std::string>;
    using Look = GuiLook;
    static constexpr Color Red{1, 0.42f, 0.38f, 1};

    PROP(std::string, controls);  // the template with one of each kind
    bool enabled = true;          // whether the controls that follow can be used; true again in each pass

    template <class F> bool Pass(F&& draw) {
        Begin();
        const bool isWhole = engine::guard("Pass", draw, &object->name);
        if (isWhole) End();
        return isWhole;
    }

    // ---- groups; a column unless they say otherwise ----
    template <class F> void Area(const Box& place, F&& f) { In(OpenArea("area", place), f); }
    template <class F> void Row(F&& f, const Look& look = {}) { In(Open("row", look), f); }
    template <class F> void Column(F&& f, const Look& look = {}) { In(Open("column", look), f); }
    template <class F> void Grid(int columns, F&& f) { In(OpenGrid(columns), f); }
    template <class F> void Panel(F&& f, const Look& look = {}) { In(Open("panel", look), f); }    // stands out
    template <class F> void Scroll(F&& f, const Look& look = {}) { In(Open("scroll", look), f); }  // needs a height
    // Above all the rest, which cannot be touched meanwhile.
    template <class F> void Window(const Box& place, const std::string& title, F&& f) {
        In(OpenWindow(place, title), f);
    }

    // ---- controls ----
    void Space(float size);
    void FlexibleSpace();
    void Label(const std::string& text, const Look& look = {});
    void TextArea(const std::string& text, const Look& look = {});  // to be read
    bool Button(const std::string& text, const Look& look = {});    // true once it was pressed
    bool Entry(const std::string& text, bool isChosen);             // a line of a list: true once it was pressed
    bool Toggle(bool isOn, const std::string& text, const Look& look = {});
    std::string TextField(const std::string& text, const Look& look = {});
    void Bar(float part);  // 0: empty, 1: full
    int Toolbar(int chosen, const Names& names, const Look& look = {});
    int SelectionGrid(int chosen, const Names& names, int columns);

    // A button that opens a list below it. Answers with the entry that was pressed, else -1.
    int DropDown(const std::string& shown, const Names& names, const Look& look = {});

    Box LastBox() const;  // of the control before, or the group that has just ended, as it stood in the last frame

private:
    struct Group {
        Ref<GuiControl> control;
        Ref<SceneObject> content;
        int next = 0;  // child to be used
    };
    template <class F> void In(const Group& group, F&& f) {
        groups_.push_back(group);
        f();
        Close();
    }
    void Wake() override;
    void Begin();
    void End();
    void Close();
    void ReleaseRest(const Group& group);
    Group Open(const char* kind, const Look& look);
    Group OpenGrid(int columns);
    Group OpenArea(const char* kind, const Box& place);
    Group OpenWindow(const Box& place, const std::string& title);

    GuiControl& Next(const std::string& kind, const Look& look = {}) { return NextIn(groups_.back(), kind, look); }
    GuiControl& NextIn(Group& group, const std::string& kind, const Look& look = {});
    GuiControl& NextAbove(const std::string& kind, const Box& place);
    Ref<GuiControl> Unused(const std::string& kind);
    int Options(int chosen, const Names& names, bool grow);
    int Entries(const Box& button, const Names& names);
    static Box BoxOf(const GuiControl& control);

    Ref<SceneObject> prototypes_, unused_, areas_, above_;
    List<Group> groups_;  // those that are open
    Group inFront_;       // filled from anywhere in the pass
    Ref<GuiControl> last_;
    Ref<GuiControl> openList_;  // the button of the list that is open
};
