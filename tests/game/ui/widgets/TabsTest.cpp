/*
 * Checks two kinds of tab bars: one that opens pages by buttons, by name or by a default, and one
 * that is built on toggles. Both fixtures append each reported selection to a string, so a test
 * sees the order and the number of reports as well as the final state. The last part covers
 * components that show or scale another object as a toggle changes.
 */
#include "game/ui/widgets/TabControl.h"
#include "game/ui/widgets/ToggleObject.h"
#include "game/ui/widgets/ToggleScale.h"
#include "game/ui/widgets/VTabsDefault.h"
#include "tests/Finger.h"
#include "tests/Looks.h"
#include "tests/Templates.h"

namespace {
std::string Page(int i, const char* name, const char* picture) {
    // Doubled braces come out of Format as single ones, which the YAML needs. The index in the
    // node's name puts the page into its place in the list of tabs.
    return Format(R"(
- {{node: "tabObjects[{0}]", TabName: {1}}}:
  - {{image: TabObject, sprite: {2}, size: 300, position: [0, -70]}})",
                  i, name, picture);
}

std::string PageButton(const std::string& name, int x, const char* caption) {
    return Format("\n- {{TabButton: '{0}', position: [{1}, 220], text: {2}}}", name, x, caption);
}

struct Tabs : Game {
    void Open(const std::string& props, const std::string& buttons) {
        const std::string pages = Page(0, "Gift", "gift") + Page(1, "Cup", "trophy") + Page(2, "House", "house");
        AddTemplate("Bar", "{area, skin: panel, size: [1100, 680], " + props + "}:" + pages + buttons);
        tabs = Instantiate<VTabsDefault>("Bar");
        // The listener is added before the first frame, in which the bar opens its default page.
        // That is why the default is the first digit in what is heard.
        tabs->OnTabSelect += loose([this](int index) { heard += std::to_string(index); });
        World::Frame();
    }
    void OpenWithButtons(const std::string& props) {
        Open(props + ", unseen: [ForceTButtonTransforms]", PageButton("TabButtons[0]", -290, "礼物") +
                                                               PageButton("TabButtons[1]", 0, "排行") +
                                                               PageButton("TabButtons[2]", 290, "房间"));
    }
    // Three pages and three buttons give six letters: "-P--B-" means that the second page is open
    // and the second button looks selected.
    std::string Shown() const {  // pages, then buttons that look selected
        std::string shown;
        for (VTab& tab : tabs->TabObjects()) shown += tab.TabObject->Active() ? "P" : "-";
        for (auto& button : tabs->GetTabButtons()) {
            // A button has a node for each of its two looks, and exactly one of them may be seen.
            EXPECT_NE(button->On->Active(), button->Off->object->Active());
            shown += button->On->Active() ? "B" : "-";
        }
        return shown;
    }
    Ref<VTabsDefault> tabs;
    std::string heard;
};
}  // namespace

TEST_F(Tabs, AFingerChangesThePage) {
    OpenWithButtons("DefaultTabName: Cup");
    EXPECT_EQ(Shown(), "-P--B-");
    ExpectUsable(tabs);
    Shot("tabs");
    Finger::Tap({290, 220});
    EXPECT_EQ(Shown(), "--P--B");
    EXPECT_EQ(tabs->SelectedTab()->TabName, "House");
    EXPECT_EQ(Selection::Current(), tabs->GetTabButtons()[2]->object);
    Finger::Tap({290, 220});  // the button of the open page is hidden
    tabs->SelectTab("House");
    // The default gives 1 and the finger 2. The second tap adds nothing, but SelectTab reports the
    // open page once more.
    EXPECT_EQ(heard, "122");

    tabs->UpdateButtons();
    Finger::Tap({-290, 220});
    // Updating the buttons opens the default page again, which adds the 1, and the tap adds the 0.
    // Listeners added twice would double that last digit.
    EXPECT_EQ(heard, "12210");  // each button is heard once
}

TEST_F(Tabs, ANameThatNoTabHasOpensTheFirstOrChangesNothing) {
    // Names are compared with their case, so "cup" doesn't find "Cup" and the first page opens
    // instead.
    OpenWithButtons("DefaultTabName: cup");
    EXPECT_TRUE(Logged("Tab with specified DefaultTabName \"cup\" not found. Opened first Tab."));
    tabs->SelectTab("Shop");
    EXPECT_TRUE(Logged("Tab with specified name \"Shop\" not found."));
    // A copy with the same name and the same page is still not one of the bar's own tabs, and
    // selecting it throws. The selection stays as it was.
    VTab stranger = tabs->TabObjects()[1];
    EXPECT_THROW(tabs->SelectTab(stranger), Error);
    EXPECT_EQ(tabs->SelectedTabIndex(), 0);
    EXPECT_EQ(heard, "0");
}

TEST_F(Tabs, PagesThatStayComeToTheFront) {
    OpenWithButtons("KeepTabsActive");
    auto pages = SceneObject::Make("pages");
    // They need a common parent here, because coming to the front means becoming its last child,
    // number 2 of three.
    for (VTab& tab : tabs->TabObjects()) tab.TabObject->SetParent(pages);
    tabs->SelectTab("Cup");
    EXPECT_EQ(Shown(), "PPP-B-");
    EXPECT_EQ(pages->Child(2), tabs->SelectedTab()->TabObject);
}

TEST_F(Tabs, ButtonsAreCopiesOfATemplate) {
    std::string places;
    for (int i = 0; i < 3; ++i)
        places += Format("\n- {{node: 'ForceTButtonTransforms[{0}]', position: [{1}, 200]}}", i, 300 * (i - 1));
    Open("IsButtonTemplate, IsForceButtonPosition, unseen: [TabButtons]",
         "\n- {node: ButtonParent}" + PageButton("ButtonTemplate", 0, "页") + places);
    EXPECT_FALSE(tabs->ButtonTemplate->object->Active());
    Finger::Tap({300, 200});
    EXPECT_EQ(Shown(), "--P--B");

    // This touches the template after the first copies were made. The new copies must take a press
    // all the same, as the tap on the middle one shows.
    tabs->ButtonTemplate->Off->interactable = false;
    tabs->UpdateButtons();
    EXPECT_EQ(tabs->ButtonParent->ChildCount(), 3);  // the old ones are gone
    Finger::Tap({0, 200});
    // The default 0, the tap on the third, the default again after the update, and then the tap on
    // the second.
    EXPECT_EQ(heard, "0201");
}

TEST_F(Tabs, ABarWithoutButtonsSaysWhatItLacks) {
    // Each of the three bars has one thing more than the one before, so each gets as far as the
    // next complaint. The messages come with the first frame.
    Add<VTabsDefault>();
    Add<VTabsDefault>()->IsButtonTemplate = true;
    auto homeless = Add<VTabsDefault>();
    homeless->IsButtonTemplate = true;
    homeless->ButtonTemplate = Add<VTabButton>();
    World::Frame();
    EXPECT_TRUE(Logged("TabButtons is empty."));
    EXPECT_TRUE(Logged("ButtonTemplate is null."));
    EXPECT_TRUE(Logged("BtnContainer is null."));
}

namespace {
struct ToggleTabs : Game {
    ToggleTabs() {
        auto bar = SceneObject::Make("bar");
        // The bar stays inactive until its toggles, the default index and the listeners are in
        // place, so the control starts with all of them.
        bar->SetActive(false);
        for (int i = 0; i < 4; ++i) {
            auto toggle = SceneObject::Make(std::string(1, static_cast<char>('a' + i)), bar)->Add<Toggle>();
            toggle->object->Add<Image>()->Rectangle().size = {90, 90};
            toggle->object->position.x = 100.f * static_cast<float>(i);
            // The first toggle is on while the default index is 1, so a current index of 1 shows
            // that the control itself has chosen.
            toggle->isOn = i == 0;
        }
        tabs = bar->Add<TabControl>();
        tabs->DefaultIndex = 1;
        tabs->SelectChanged += loose([this](int index) { heard += std::to_string(index); });
        tabs->SelectItemChanged += loose([this](Ref<Toggle> toggle) { heard += toggle->object->name; });
        bar->SetActive(true);
    }
    Ref<TabControl> tabs;
    std::string heard;
};
}  // namespace

// The rows run in order on the same bar, and each starts from what the row before has left. Number
// and letter name the same toggle: 2 is "c", which stands at x = 200.
TEST_F(ToggleTabs, TellOfEachSelection) {
    struct Case {
        const char* what;
        std::function<void()> act;
        int current;
        const char* heard;
    } cases[] = {
        {"the default", [] {}, 1, ""},
        {"a finger", [] { Finger::Tap({200, 0}); }, 2, "2c"},
        {"a finger on the selected one", [] { Finger::Tap({200, 0}); }, 2, ""},
        {"code names the selected one", [&] { tabs->SetSelect(2); }, 2, "2c"},
        {"beyond the last", [&] { tabs->SetSelect(7); }, 0, "0a"},
        {"anew", [&] { tabs->RefreshGroup(); }, 1, ""},
        {"another hides",
         [&] {
             // The second number is the tab to choose if the hidden one was selected. Here it
             // wasn't, so 1 stays, and the tap on the empty place changes nothing.
             tabs->HideTab(3, 0);
             Finger::Tap({300, 0});
         },
         1, ""},
        {"the selected one hides",
         [&] {
             tabs->HideTab(1, 0);
             Finger::Tap({100, 0});
         },
         0, "0a"},
        {"no such tab",
         [&] {
             // Indices outside 0 to 3 are ignored, and the fallback 2 is not chosen either.
             tabs->HideTab(4, 2);
             tabs->ShowTab(-1);
         },
         0, ""},
        {"it is back",
         [&] {
             tabs->ShowTab(3);
             Finger::Tap({300, 0});
         },
         3, "3d"},
    };
    for (auto& c : cases) {
        c.act();
        EXPECT_EQ(tabs->CurrentIndex(), c.current) << c.what;
        // Taking the text out empties it, so each row sees its own reports alone.
        EXPECT_EQ(std::exchange(heard, ""), c.heard) << c.what;
    }
}

TEST_F(ToggleTabs, WithoutTogglesOnlyLog) {
    auto o = SceneObject::Make("empty");
    // While the object is inactive the control has not yet gathered its toggles, so the first call
    // finds no list. Once it is active there is a list with nothing in it, and the second message
    // gives the index and the count, "2/0".
    o->SetActive(false);
    auto empty = o->Add<TabControl>();
    empty->SetSelect(0);
    EXPECT_TRUE(Logged("[TabControl] Toggles is null"));
    o->SetActive(true);
    empty->SetSelect(2);
    EXPECT_TRUE(Logged("[TabControl] index is out of range:2/0"));
    EXPECT_EQ(empty->CurrentIndex(), -1);
}

TEST_F(ToggleTabs, OtherObjectsFollowAToggle) {
    AddTemplate("Switch", R"(
{image, class: [Toggle, ToggleObject, ToggleScale], size: 100, position: [0, 300], OnScale: [1.2, 1.2, 1]}:
- {node: Target})");
    auto toggle = Instantiate<Toggle>("Switch");
    auto target = toggle->object->Find("Target");
    EXPECT_FALSE(target->Active());
    Finger::Tap({0, 300});
    EXPECT_TRUE(target->Active());
    EXPECT_EQ(target->scale, Vector3(1.2f, 1.2f, 1));

    // Reversing by itself changes nothing yet. The toggle is on here, so the next tap switches it
    // off, and the reversed followers show and enlarge the target for that.
    for (auto& follower : toggle->object->GetAll<ToggleCompBase>()) follower->IsReverse = true;
    Finger::Tap({0, 300});
    EXPECT_TRUE(target->Active());
    EXPECT_EQ(target->scale, Vector3(1.2f, 1.2f, 1));
    Finger::Tap({0, 300});
    EXPECT_FALSE(target->Active());
    EXPECT_EQ(target->scale, Vector3(1, 1, 1));
}
