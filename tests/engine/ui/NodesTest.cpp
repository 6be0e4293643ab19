// What the nodes of the interface promise, beyond what fingers do to them.
#include "engine/host/Host.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputField.h"
#include "engine/ui/SafeArea.h"
#include "engine/ui/Selection.h"
#include "engine/ui/Slider.h"
#include "engine/view/Device.h"
#include "engine/view/Pictures.h"
#include "engine/view/Screen.h"
#include "tests/Finger.h"

namespace {
struct Nodes : Game {
    template <class T> Ref<T> Control(const char* name, Vector2 at, const Ref<SceneObject>& parent = nullptr) {
        auto o = SceneObject::Make(name, parent);
        o->Add<Image>()->Rectangle().size = {200, 80};
        o->position = at;
        return o->Add<T>();
    }
    Ref<Toggle> AddToggle(const char* name, Vector2 at, const Ref<SceneObject>& parent) {
        auto toggle = Control<Toggle>(name, at, parent);
        toggle->onValueChanged += loose([=, this](bool on) { heard += name + std::string(on ? "+" : "-"); });
        return toggle;
    }
    // How far to the right of the middle anything is drawn on the black screen.
    static float RightEnd() {
        Host::OpenMemory();
        Device::DrawWorld();
        Shared<Texture> screen = Device::Read();
        Host::Close();
        for (float x = 400; x > -400; --x)
            for (float y = -20; y <= 20; ++y) {
                Vector2 point = Screen::FromWorld({x, y});
                if (screen->ColorAt({point.x / Screen::width, point.y / Screen::height}).r > 0.1f) return x;
            }
        return -400;
    }
    std::string Heard() { return std::exchange(heard, ""); }
    std::string heard;
};
}  // namespace

TEST_F(Nodes, OneToggleOfAGroupIsOn) {
    auto group = Add<ToggleGroup>()->object;
    auto inner = SceneObject::Make("inner", group);
    inner->Add<ToggleGroup>();
    auto a = AddToggle("a", {0, 0}, group), b = AddToggle("b", {0, 100}, group);
    auto c = AddToggle("c", {0, 200}, inner), alone = AddToggle("alone", {0, 300}, nullptr);
    c->Set(true);
    a->Set(true);
    a->Set(true);
    alone->Set(false);
    EXPECT_EQ(Heard(), "c+a+") << "a group within is one of its own, and only changes are told";
    Finger::Tap({0, 100});
    Finger::Tap({0, 100});
    EXPECT_EQ(Heard(), "a-b+");
    Finger::Tap({0, 300});
    Finger::Tap({0, 300});
    EXPECT_EQ(Heard(), "alone+alone-");
    a->interactable = false;
    Finger::Tap({0, 0});
    EXPECT_TRUE(b->isOn);
}

TEST_F(Nodes, AGroupThatIsNotInteractableSilencesEveryControl) {
    auto group = Add<CanvasGroup>();
    auto toggle = Control<Toggle>("toggle", {0, 0}, group->object);
    auto slider = Control<Slider>("slider", {0, 100}, group->object);
    auto field = Control<InputField>("field", {0, 200}, group->object);
    for (bool interactable : {false, true}) {
        group->interactable = interactable;
        Finger::Tap({0, 0});
        Finger::Pull({0, 100}, {90, 100});
        Finger::Tap({0, 200});
        EXPECT_EQ(toggle->isOn, interactable);
        EXPECT_EQ(slider->value > 0, interactable);
        EXPECT_EQ(field->IsFocused(), interactable);
    }
}

TEST_F(Nodes, AButtonsListenersCanBeReplaced) {
    auto button = Control<Button>("button", {});
    button->onClick += loose([=, this] {
        heard += "old ";
        button->onClick.Clear();
        button->onClick += loose([this] { heard += "new "; });
    });
    EXPECT_TRUE(button->Press());
    Finger::Tap({});
    button->interactable = false;
    EXPECT_FALSE(button->Press());
    EXPECT_EQ(Heard(), "old new ");
}

TEST_F(Nodes, AFieldCountsLettersAndEndsWhenAFingerGoesElsewhere) {
    auto field = Control<InputField>("field", {});
    field->characterLimit = 2;
    field->onValueChanged += loose([this](std::string text) { heard += text + " "; });
    field->onEndEdit += loose([this](std::string) { heard += "end "; });
    field->Set("水😀果");
    field->Set("水😀x");
    EXPECT_EQ(Heard(), "水😀 ");
    Finger::Tap({});
    Input::Type("z\b");  // the letter that did not fit is not there to be taken away
    World::Frame();
    Finger::Tap({500, 0});
    EXPECT_EQ(Heard(), "水 end ");
    EXPECT_FALSE(Input::keyboard);

    Finger::Tap({});
    EXPECT_TRUE(Input::keyboard);
    Destroy(field->object);
    EXPECT_FALSE(Input::keyboard);
}

TEST_F(Nodes, AFieldShowsWhatIsWrittenAlsoWhenItLooksLikeATag) {
    auto field = Control<InputField>("field", {});
    field->txtInput = SceneObject::Make("text", field->object)->Add<Text>();
    field->Set("<b>我");
    World::Frame();
    EXPECT_EQ(field->txtInput->Letters(), 4);
    EXPECT_EQ(field->text, "<b>我");
}

TEST_F(Nodes, AFieldShowsTheLastWordsOfWhatIsTooLongForIt) {
    auto field = Control<InputField>("field", {});
    field->txtInput = SceneObject::Make("text", field->object)->Add<Text>();
    std::string written;
    for (int i = 0; i < 9; ++i) written += "今天第三十六关好难谁来帮我";
    field->Set(written + "呀");
    World::Frame();
    const Ref<Text> shown = field->txtInput;
    EXPECT_TRUE(shown->text.ends_with("帮我呀"));
    EXPECT_GE(shown->Letters(), 5);
    EXPECT_LE(shown->PreferredSize(200).y, 80);
    EXPECT_EQ(field->text, written + "呀");
    field->Set("好");
    World::Frame();
    EXPECT_EQ(shown->text, "好");
}

TEST_F(Nodes, TheSelectedControlHearsOfIt) {
    struct Hearing : Component, SelectHandler {
        void OnSelect() override { *heard += object->name + "+"; }
        void OnDeselect() override { *heard += object->name + "-"; }
        std::string* heard = nullptr;
    };
    auto a = Control<Button>("a", {0, 0})->object, b = Control<Button>("b", {0, 100})->object;
    for (auto& o : {a, b}) o->Add<Hearing>()->heard = &heard;
    Finger::Tap({0, 0});
    Finger::Tap({0, 0});
    Selection::Set(b);
    Finger::Tap({500, 0});
    EXPECT_EQ(Heard(), "a+a-b+b-");
}

TEST_F(Nodes, TheSafeAreaKeepsClearOfNotches) {
    auto safe = Add<SafeArea>()->object;
    for (Box area : {Box{-870, -510, 1830, 1050}, Screen::world}) {
        Screen::safeArea = area;
        World::Frame();
        EXPECT_EQ(safe->Get<Rect>()->WorldArea(), area);
    }
}

TEST_F(Nodes, APictureIsHitWhereItIsPainted) {
    auto image = Add<Image>();
    image->sprite = "@round";
    image->Rectangle().size = {200, 200};
    auto hits = [](Vector2 at) { return Canvas::IsOver(Screen::FromWorld(at)); };
    EXPECT_TRUE(hits({95, 95}));
    image->hitAlpha = 0.5f;
    EXPECT_FALSE(hits({95, 95}));
    EXPECT_TRUE(hits({0, 85}));
    image->overrideSprite = "@fill";
    EXPECT_TRUE(hits({95, 95}));
    image->object->rotation.z = 45;
    EXPECT_FALSE(hits({95, 95}));
    EXPECT_TRUE(hits({0, 130}));
}

TEST_F(Nodes, AWideDrawingInASquareIsHitWhereItIsSeen) {
    auto image = Add<Image>();
    image->sprite = "Rooms/cabin/shelf_0";  // 500 x 260, with its board near the lower edge
    image->hitAlpha = 0.5f;
    image->Rectangle().size = {400, 400};
    auto hits = [](Vector2 at) { return Canvas::IsOver(Screen::FromWorld(at)); };
    EXPECT_TRUE(hits({-40, -68}));
    EXPECT_FALSE(hits({-40, -131})) << "below the board";
}

TEST_F(Nodes, APhotoHasItsOwnSizeAndFillsFromTheLeft) {
    Pictures::Add("photo", Shared<Texture>::Make(200, 2, Texture::Pixels(400, 0xFFFFFFFF)));
    auto image = Add<Image>();
    image->overrideSprite = "photo";
    image->SetNativeSize();
    EXPECT_EQ(image->Rectangle().Size(), (Vector2{200, 2}));
    image->Rectangle().size.y = 50;
    image->fill = 0.75f;
    EXPECT_NEAR(RightEnd(), 50, 2);
}

TEST_F(Nodes, ATextIsRevealedLetterByLetterInItsFinalPlace) {
    auto text = Add<Text>();
    text->text = "田<color=#FF0000>田</color><b>田</b>田";
    text->fontSize = 100;
    text->Rectangle().size = {600, 200};
    EXPECT_EQ(text->Letters(), 4);
    EXPECT_NEAR(text->PreferredSize().x, 400, 10);
    constexpr int left = -200, besideALetter = 12;
    for (int letters : {1, 2, 4, 9}) {
        text->revealed = letters;
        EXPECT_NEAR(RightEnd(), left + 100 * std::min(letters, 4) - besideALetter, 12) << letters;
    }
    text->revealed = 0;
    EXPECT_EQ(RightEnd(), -400);
}

TEST_F(Nodes, ATextShrinksOrBreaksToFit) {
    auto text = Add<Text>();
    text->text = "通过关卡可以获得金币";
    Vector2 free = text->PreferredSize();
    Vector2 shrunk = text->PreferredSize(free.x * 0.95f), broken = text->PreferredSize(free.x * 0.6f);
    EXPECT_LE(shrunk.x, free.x * 0.95f + 1);
    EXPECT_LE(shrunk.y, free.y);
    EXPECT_LE(broken.x, free.x * 0.6f + 1);
    EXPECT_GT(broken.y, free.y * 1.5f);
}

TEST_F(Nodes, ACloneIsSwitchedOffWhereItsOriginalIs) {
    auto button = Control<Button>("button", {});
    button->SetEnabled(false);
    auto copy = Clone(button);
    EXPECT_FALSE(copy->Running());
    EXPECT_TRUE(copy->object->Get<Image>()->Running());
}
