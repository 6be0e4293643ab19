/*
 * Draws a tool's controls anew in each pass, using the nodes left from the pass before. Begin
 * resets the places, each control takes the next child of the innermost open group, and closing a
 * group parks the children that were not reached. Windows and list entries go to a second sheet,
 * whatever group is open. A press waits in its node until the control at that place is drawn
 * again.
 */
#include "engine/ui/Gui.h"

#include "engine/scene/Template.h"
#include "engine/ui/Selection.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Screen.h"

TYPE_NAME(Gui, "Gui");

namespace {
Ref<SceneObject> coverScreen(const char* name, const Ref<SceneObject>& parent) {
    auto sheet = SceneObject::Make(name, parent);
    sheet->Add<Rect>()->size = Screen::world.Size();
    return sheet;
}
}  // namespace

void Gui::Wake() {
    prototypes_ = Instantiate(controls, object);
    // This and the store of unused nodes are inactive, so that neither prototypes nor parked nodes
    // are shown.
    prototypes_->SetActive(false);
    unused_ = SceneObject::Make("unused", object);
    unused_->SetActive(false);
    areas_ = coverScreen("areas", object);
    above_ = coverScreen("above", object);
}

// ---- a pass ----
void Gui::Begin() {
    enabled = true;
    last_ = nullptr;
    inFront_ = {nullptr, above_};
    // Starting from the areas alone also drops groups that a failed pass left open.
    groups_ = {{nullptr, areas_}};
}

void Gui::End() {
    Close();
    // This group is never pushed on groups_, so Close does not reach it.
    ReleaseRest(inFront_);
}

void Gui::Close() {
    ReleaseRest(groups_.back());
    // Set after the contents, so that LastBox then means the group and not its last child.
    last_ = groups_.back().control;
    groups_.pop_back();
}

// Puts aside what only the pass before has shown there. A press on it that was not asked for yet is forgotten.
void Gui::ReleaseRest(const Group& group) {
    // The index stays while the children move up: with five children and next at 3, child 3 is
    // taken twice.
    while (group.content->ChildCount() > group.next) {
        const Ref<SceneObject> control = group.content->Child(group.next);
        for (const Ref<GuiControl>& part : control->GetBelow<GuiControl>(true)) part->TakeUse();
        control->SetParent(unused_);
    }
}

// ---- its nodes ----
Ref<GuiControl> Gui::Unused(const std::string& kind) {
    // A node's name is its kind, so nodes must keep the name of their prototype. A parked group
    // keeps its children, and its next use starts again at child 0.
    for (const Ref<SceneObject>& old : unused_->Children())
        if (old->name == kind) return old->Get<GuiControl>();
    const Ref<SceneObject> prototype = prototypes_->Find(kind);
    if (!prototype) throw Error(controls + " has no " + kind);
    return Clone(prototype, unused_)->Get<GuiControl>();
}

GuiControl& Gui::NextIn(Group& group, const std::string& kind, const Look& look) {
    const int place = group.next++;
    // Only a node of the same kind at the same place is used again; otherwise another is put in
    // front of it. If label, button becomes button, label, a second button goes to place 0, the
    // label is found at place 1, and the old button is parked on closing.
    const bool isThere = place < group.content->ChildCount() && group.content->Child(place)->name == kind;
    if (!isThere) Unused(kind)->object->SetParent(group.content, place);
    last_ = group.content->Child(place)->Get<GuiControl>();
    last_->Show(look, enabled);
    return *last_;
}

// Areas stand where they are told and hang on the upper left corner.
static void place(const GuiControl& area, const Box& at) {
    // Node positions count upwards, so 20 pixels down becomes y = -20.
    area.object->position = {at.x, -at.y};
    area.object->Get<Rect>()->size = at.Size();
}

GuiControl& Gui::NextAbove(const std::string& kind, const Box& at) {
    GuiControl& control = NextIn(inFront_, kind);
    place(control, at);
    return control;
}

// ---- groups ----
Gui::Group Gui::Open(const char* kind, const Look& look) {
    GuiControl& group = Next(kind, look);
    return {&group, group.Content()};
}

Gui::Group Gui::OpenGrid(int columns) {
    const Group grid = Open("grid", {});
    grid.content->Get<LayoutGroup>()->columns = columns;
    return grid;
}

Gui::Group Gui::OpenArea(const char* kind, const Box& at) {
    // Takes the bottom group, not the innermost, so an area opened within a row still hangs on the
    // screen and not in the row.
    GuiControl& area = NextIn(groups_.front(), kind);
    place(area, at);
    return {&area, area.Content()};
}

Gui::Group Gui::OpenWindow(const Box& at, const std::string& title) {
    // The shade comes before its window, so it covers what was there already but not the window
    // itself.
    NextAbove("shade", {0, 0, Screen::width, Screen::height});
    GuiControl& window = NextAbove("window", at);
    window.caption->text = title;
    return {&window, window.Content()};
}

// ---- controls ----
void Gui::Space(float size) { Next("space", {.width = size, .height = size}); }
void Gui::FlexibleSpace() { Next("flexible"); }
void Gui::Label(const std::string& text, const Look& look) { Next("label", look).caption->text = text; }
void Gui::TextArea(const std::string& text, const Look& look) { Next("text", look).caption->text = text; }

bool Gui::Button(const std::string& text, const Look& look) {
    GuiControl& control = Next("button", look);
    // The node may have stood for another button when it was pressed. If "A" goes and "B" moves up
    // to its place, a press on "A" must not count for "B".
    const bool wasThat = control.caption->text == text;
    control.caption->text = text;
    // TakeUse comes first, so that a press under the old caption is used up too.
    return control.TakeUse() && wasThat;
}

bool Gui::Entry(const std::string& text, bool isChosen) {
    GuiControl& control = Next("line");
    const bool wasThat = control.caption->text == text;
    control.caption->text = text;
    control.toggle->isOn = isChosen;
    return control.TakeUse() && wasThat;
}

bool Gui::Toggle(bool isOn, const std::string& text, const Look& look) {
    GuiControl& control = Next("toggle", look);
    control.caption->text = text;
    // After a use the user's state wins for this one pass. The caller has to keep the answer and
    // pass it in next time, or the toggle goes back.
    if (control.TakeUse()) return control.toggle->isOn;
    return control.toggle->isOn = isOn;
}

std::string Gui::TextField(const std::string& text, const Look& look) {
    GuiControl& control = Next("field", look);
    InputField& field = *control.field;
    if (control.TakeUse() || field.text == text) return field.text;
    field.text = text;
    field.SelectAll();  // the user goes on typing what the code has refused
    return text;
}

void Gui::Bar(float part) { Next("bar").filled->fill = part; }

int Gui::Options(int chosen, const Names& names, bool grow) {
    int pressed = -1;
    for (int i = 0; i < names.Count(); ++i) {
        GuiControl& option = Next("option", {.grow = grow});
        const bool wasThat = option.caption->text == names[i];
        option.caption->text = names[i];
        if (option.TakeUse() && wasThat) pressed = i;
        // Set in every pass because a press can flip the toggle itself: pressing the chosen option
        // again leaves it on.
        option.toggle->isOn = i == (pressed < 0 ? chosen : pressed);
    }
    return pressed < 0 ? chosen : pressed;
}

int Gui::Toolbar(int chosen, const Names& names, const Look& look) {
    Row([&] { chosen = Options(chosen, names, look.grow); }, {.width = look.width, .most = look.most});
    return chosen;
}

int Gui::SelectionGrid(int chosen, const Names& names, int columns) {
    Grid(columns, [&] { chosen = Options(chosen, names, false); });
    return chosen;
}

// ---- lists ----
Box Gui::BoxOf(const GuiControl& control) {
    const Box area = control.object->Get<Rect>()->WorldArea();
    // World y goes up and box y goes down: with the top of the screen at 100 and that of the
    // control at 90, y is 10.
    return {area.x - Screen::world.x, Screen::world.Max().y - area.Max().y, area.w, area.h};
}

Box Gui::LastBox() const { return last_ ? BoxOf(*last_) : Box(); }

int Gui::DropDown(const std::string& shown, const Names& names, const Look& look) {
    const bool isPressed = Button(shown, look);
    const Ref<GuiControl> button = last_;
    // A second press closes the list. As one node is remembered, opening a list closes any other.
    if (isPressed) openList_ = openList_ == button ? nullptr : button;
    if (openList_ != button) return -1;
    const int pressed = Entries(BoxOf(*button), names);
    // The entries have moved last_; LastBox shall mean the button.
    last_ = button;
    const Ref<SceneObject>& touched = Selection::Current();
    // Touching an entry does not count as leaving, or the list could close before the entry's
    // press is read.
    const bool isLeft = touched != button->object && !(touched && touched->IsBelow(above_));
    if (pressed >= 0 || isLeft) openList_ = nullptr;
    return pressed;
}

// One below the other, in as many columns as they need.
int Gui::Entries(const Box& button, const Names& names) {
    const float top = button.y + button.h;
    // With a height of 720, top at 100 and entries 40 high, 15 rows fit, so 20 names need 2
    // columns and entry 17 stands in column 1, row 2. At least one row is kept, even where none
    // fits.
    const int rows = std::max(1, static_cast<int>((Screen::height - top) / button.h));
    const int columns = (names.Count() + rows - 1) / rows;
    const bool hasRoom = button.x + button.w * static_cast<float>(columns) <= Screen::width;
    int pressed = -1;
    for (int i = 0; i < names.Count(); ++i) {
        // Without room on the right, further columns go to the left of the button.
        const float aside = static_cast<float>(i / rows) * (hasRoom ? button.w : -button.w);
        const float down = static_cast<float>(i % rows) * button.h;
        GuiControl& entry = NextAbove("entry", {button.x + aside, top + down, button.w, button.h});
        entry.caption->text = names[i];
        if (entry.TakeUse()) pressed = i;
    }
    return pressed;
}
