/*
 * Moves fingers and the mouse over the screen and compares what listeners hear with short notes.
 * Touch controllers turn input into began, moved and end events, and recognizers turn those into
 * gestures; the fixtures write what they hear into one string, with places in world units. Heard()
 * empties that string as it returns it, so a check covers what has come since the last one.
 */
#include "engine/view/Screen.h"
#include "game/ui/VUIManager.h"
#include "game/ui/touch/ScreenToucher.h"
#include "game/ui/touch/TouchController.h"
#include "game/ui/touch/VGestureRecognizer2d.h"
#include "tests/Finger.h"

using Type = VGestureRecognizer2d::GestureType;

namespace {
// Replaces the work of a frame with the mouse check alone, so that tests reach the form of the
// controller that follows the mouse.
struct MouseController : TouchController {
    void Frame() override { EditorTouchCheck(); }
};

struct Touches : Game {
    // Adds a controller and notes its six events. Of a place just x is written, turned back from
    // screen to world units; the way of a move is written as dx/dy, as the event gives it.
    template <class T = TouchController> Ref<T> Hear() {
        auto touch = Add<T>();
        auto x = [](Vector2 at) { return Screen::ToWorld(at).x; };
        auto one = [=, this](const char* what) {
            return loose([=, this](Vector2 at) { heard += Format("{0} {1}, ", what, x(at)); });
        };
        auto two = [=, this](const char* what) {
            return loose([=, this](Vector2 a, Vector2 b) { heard += Format("{0} {1} {2}, ", what, x(a), x(b)); });
        };
        touch->OnSingleTouchBegan += one("began");
        touch->OnSingleTouchMoved += loose(
            [=, this](Vector2 at, float dx, float dy) { heard += Format("moved {0} by {1}/{2}, ", x(at), dx, dy); });
        touch->OnSingleTouchEnd += one("end");
        touch->OnMultiTouchBegan += two("two began");
        touch->OnMultiTouchMoved += two("two moved");
        touch->OnMultiTouchEnd += two("two end");
        return touch;
    }
    // The button lies around x 0, so a touch there is on the interface, while one at x 200 is
    // beside it.
    static void AddInterface() {
        SceneObject::Make("button", VUIManager::Instance()->contentTrans)->Add<Image>()->Rectangle().size = {100, 100};
    }
    std::string Heard() { return std::exchange(heard, ""); }
    std::string heard;
};

// As the board does it: every recognizer is shown every touch.
struct OneFingerGestures : Touches {
    void Recognize(std::initializer_list<Type> types) {
        auto touch = Add<TouchController>();
        auto note = loose([this](Type type, Vector2 first, Vector2 second) {
            heard += Format("{0} {1}", type, Screen::ToWorld(first).x);
            // A gesture with one place passes zero as its second, and the note then leaves that
            // out.
            heard += second == Vector2() ? ", " : Format(" to {0}, ", Screen::ToWorld(second).x);
        });
        for (Type type : types) {
            // The list owns the recognizer, while the listeners below keep a bare pointer to it.
            // The list may grow, as that moves the owners and not the recognizers, but it must not
            // drop one while touches are still told.
            auto* g = all.emplace_back(VGestureRecognizer2d::CreateGesture(type, note)).get();
            touch->OnSingleTouchBegan += loose([g](Vector2 at) { g->OnTouchBegin(at); });
            touch->OnSingleTouchMoved += loose([g](Vector2 at, float, float) { g->OnTouchMoved(at); });
            touch->OnSingleTouchEnd += loose([g](Vector2 at) { g->OnTouchEnd(at); });
        }
    }
    List<Own<VGestureRecognizer2d>> all;
};
}  // namespace

// At exactly 30 both are heard: the drag on the move, the tap on the lift. One step further, at
// 31, the tap is lost for good, even if the finger returns to 0. A drag is told once, at the first
// place far enough away, so 10, 40, 90 gives 40. The lift counts as a move too: from 10 to -50 it
// makes a drag by itself.
TEST_F(OneFingerGestures, TapsAndDragsMeetAtThirtyPixels) {
    Recognize({Type::TAP, Type::DRAG});
    struct Case {
        List<float> moves;
        float last;  // as it comes up
        const char* heard;
    } cases[] = {
        {{}, 0, "TAP 0, "},
        {{29}, 29, "TAP 0, "},
        {{30}, 30, "DRAG 0 to 30, TAP 0, "},
        {{31, 0}, 0, "DRAG 0 to 31, "},
        {{10, 40, 90}, 90, "DRAG 0 to 40, "},
        {{10}, -50, "DRAG 0 to -50, "},
    };
    for (auto& c : cases) {
        Finger finger({0, 0});
        for (float x : c.moves) {
            Input::Feed(0, TouchPhase::Moved, Screen::FromWorld({x, 0}));
            World::Frame();
        }
        Input::Feed(0, TouchPhase::Ended, Screen::FromWorld({c.last, 0}));
        World::Frame();
        EXPECT_EQ(Heard(), c.heard);
    }
    // A number that is none of the types gives no recognizer.
    EXPECT_FALSE(VGestureRecognizer2d::CreateGesture(static_cast<Type>(4), {}));
}

// The rows build on each other, so their order matters. A tap 0.4 seconds later and 20 away still
// makes a pair; 0.5 seconds or 40 away doesn't. The two failures differ: a tap too far away is
// forgotten, so the next one starts afresh, while one that is too late becomes the first of a new
// pair.
TEST_F(OneFingerGestures, DoubleTapsComeInPairs) {
    Recognize({Type::DOUBLE_TAP});
    struct Case {
        double after;
        float x;
        const char* heard;
    } taps[] = {
        {0, 0, ""},  // in the game's first half second too
        {0.4, 20, "DOUBLE_TAP 20, "},
        {0.3, 20, ""},  // the first of a new pair
        {0.3, 20, "DOUBLE_TAP 20, "},
        {1, 0, ""},
        {0.4, 40, ""},                 // too far away,
        {0.1, 40, ""},                 // and no first one either
        {0.5, 40, ""},                 // too late,
        {0.1, 40, "DOUBLE_TAP 40, "},  // but a first one
    };
    for (auto& tap : taps) {
        World::Run(tap.after);
        Finger::Tap({tap.x, 0});
        EXPECT_EQ(Heard(), tap.heard) << &tap - taps;
    }
}

TEST_F(OneFingerGestures, ASlideTellsEveryPlace) {
    Recognize({Type::SLIDE});
    // A way of 4 in two steps gives 7 and 9 after the start at 5; the lift at 9 adds no note.
    Finger({5, 0}).Slide({4, 0}, 2).Lift();
    EXPECT_EQ(Heard(), "SLIDE 5, SLIDE 7, SLIDE 9, ");
}

// On the interface just the beginning is kept back: moves and the end are still told, so listeners
// must expect an end without a beginning. In UI_MODE the beginning is told there as well.
TEST_F(Touches, ThatBeginOnTheInterfaceBeginUnheard) {
    auto touch = Hear();
    auto pull = [this](float x) {
        Finger finger({x, 0});
        // A frame in which the finger stays where it is gives no moved event.
        World::Frame();  // it rests
        finger.Slide({4, -2}, 1).Lift();
        return Heard();
    };
    EXPECT_EQ(pull(0), "began 0, moved 4 by 4/-2, end 4, ") << "there is no canvas yet";
    AddInterface();
    EXPECT_EQ(pull(0), "moved 4 by 4/-2, end 4, ");
    EXPECT_EQ(pull(200), "began 200, moved 204 by 4/-2, end 204, ");
    touch->SetMode(TouchController::MODE::UI_MODE);
    EXPECT_EQ(pull(0), "began 0, moved 4 by 4/-2, end 4, ");

    Finger cancelled({0, 0});
    // A cancelled touch is told no end, so "began" stands alone.
    Input::Feed(0, TouchPhase::Cancelled, {});
    World::Frame();
    EXPECT_EQ(Heard(), "began 0, ");
}

TEST_F(Touches, OfSeveralFingersAreThoseOfTheFirstTwo) {
    Hear();
    Finger first({0, 0}, 1);
    // The first finger moves just before the second comes down. Its move isn't told by itself, but
    // the pair begins at its new place, 5.
    Input::Feed(1, TouchPhase::Moved, Screen::FromWorld({5, 0}));
    Finger second({100, 0}, 2);
    EXPECT_EQ(Heard(), "began 0, two began 5 100, ");
    Finger third({300, 0}, 3);
    third.Slide({9, 0}, 1);
    EXPECT_EQ(Heard(), "");
    second.Slide({1, 0}, 1).Lift();
    EXPECT_EQ(Heard(), "two moved 5 101, two end 5 101, ");
}

// Unlike the touch form, a press that begins on the interface is silent to its end. Beside it, a
// press also tells a move of 0/0 before the real one.
TEST_F(Touches, TheMouseFormKeepsToPressesThatItHeardBegin) {
    Hear<MouseController>();
    AddInterface();
    Finger({0, 0}).Slide({4, 0}, 1).Lift();
    EXPECT_EQ(Heard(), "");
    Finger({200, 0}).Slide({4, 0}, 1).Lift();
    EXPECT_EQ(Heard(), "began 200, moved 200 by 0/0, moved 204 by 4/0, end 204, ");
}

TEST_F(Touches, TwoFingersPinchAndTurnAtOnce) {
    auto gestures = Add<VGestureRecognizer>();
    float scale = 1, degrees = 0;
    Vector2 focus;
    gestures->OnScaleGesture += loose([&](float by, float x, float y) {
        scale *= by;
        focus = {x, y};
    });
    gestures->OnRotateGesture += loose([&](const RotateGesture& gesture, const List<Touch>& touches) {
        degrees += gesture.degrees;
        EXPECT_EQ(touches.size(), 2u);
    });
    Finger still({0, 0}, 1), moving({100, 0}, 2);
    // From 100/0 to 105/3 is too little to count. It isn't lost, though: the pinch below is
    // measured from the first distance of 100.
    moving.Slide({5, 3});
    EXPECT_EQ(scale, 1) << "fingers tremble";
    EXPECT_EQ(degrees, 0);
    // Brings the finger to 0/300: the distance grows from 100 to 300, which is a scale of 3, and
    // the line turns from the x to the y axis, 90 degrees. The focus is the middle, 0/150, in
    // screen units.
    moving.Slide({-105, 297}).Lift();
    EXPECT_NEAR(scale, 3, 1e-3);
    EXPECT_NEAR(degrees, 90, 1e-2);
    EXPECT_EQ(focus, Screen::FromWorld({0, 150}));

    gestures->SetEnabled(false);
    // The distance doubles while the recognizer is off, and the scale has to stay at 3.
    Finger({100, 0}, 2).Slide({100, 0}).Lift();
    EXPECT_NEAR(scale, 3, 1e-3);
    gestures->SetEnabled(true);
    // From 200 to 100 halves the distance, so 3 becomes 1.5.
    Finger({200, 0}, 2).Slide({-100, 0}).Lift();
    EXPECT_NEAR(scale, 1.5, 1e-3);
}

TEST_F(Touches, AScreenToucherHearsThemBegin) {
    auto toucher = Add<ScreenToucher>();
    toucher->object->Add<Rect>();
    toucher->object->position = {300, 0};
    toucher->OnTouch = loose([this] { heard += "x"; });
    Finger::Pull({0, 0}, {300, 0});
    EXPECT_EQ(Heard(), "x");
    // With this set, the touch that begins at 0, away from the toucher, is no longer heard. Those
    // below begin at or near its place, 300/0, and are.
    toucher->IgnoreSelf = true;
    Finger::Pull({0, 0}, {300, 0});
    EXPECT_EQ(Heard(), "");
    Finger first({340, 40}, 1), second({300, 0}, 2);
    EXPECT_EQ(Heard(), "x") << "not the second finger";
    Finger::Tap({300, 0});
    EXPECT_EQ(Heard(), "x") << "but the mouse";
}
