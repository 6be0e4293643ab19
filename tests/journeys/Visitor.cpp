#include "tests/journeys/Visitor.h"

#include "engine/host/Input.h"
#include "engine/view/Screen.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "tests/Finger.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"

static constexpr const char* rootsOfOffers[] = {"LeftButtonRoot",        "offersList",
                                                "RightButtonRoot",       "RightContainerRoot",
                                                "RightBottomButtonRoot", "activityButtons"};

static constexpr const char* pay = "假装付款";

Visitor::Visitor() {
    _manners.skipsStories = true;
    _manners.movesAPiece = &WinLevel;
    _manners.whenAtHome = [] {};
}

void Visitor::WinLevel() { LiveLevel::BeginLastMove(); }

// ---- at home ----
static std::optional<Touchable> touchableBelow(const std::string& name) {
    const Ref<VGameDialogBase> top = VUIManager::GetTop();
    if (!top) return {};  // the next screen is on its way
    const Ref<SceneObject> node = top->object->FindBelow(name.c_str());
    for (const Touchable& one : EverythingTouchable())
        if (one.object == node || (node && one.object->IsBelow(node))) return one;
    return {};
}

// With its buttons in view: they make room while furniture is chosen.
bool Visitor::IsAtHome() {
    return LiveLevel::Top() == "Main_Dialog" && !VStoryLogic::IsRunningOrDue() && !VGameRuntime::IsIntroRunning() &&
           touchableBelow("settingButton");
}

void Visitor::ComeHome() {
    _manners.wantsHome = true;
    for (int step = 0; step < 60 && !testing::Test::HasFailure(); ++step) {
        if (IsAtHome()) Pass(2);  // something may open by itself
        if (IsAtHome()) return;
        answersQuestions();
        if (step % 3 == 2 && !LiveLevel::Controller()) Input::PressBack();
        const bool isStuck = step % 10 == 9;  // some dialogs only go by a button of their own
        if (step % 30 == 29) _known.Clear();  // perhaps a button that he has touched before leads home
        isStuck || IsShown(pay) ? GoOn() : CloseWhatIsOpen();
    }
    Complain("there is no way home");
}

static bool isRoot(const std::string& name) {
    return std::ranges::find(rootsOfOffers, name) != std::end(rootsOfOffers);
}

List<std::string> Visitor::Offers() {
    List<std::string> names;
    for (const char* root : rootsOfOffers)
        for (auto& entry : VUIManager::GetTop()->object->FindBelow(root)->Children())
            if (entry->ActiveItself() && !isRoot(entry->name) && !entry->GetBelow<Button>().empty())
                names.push_back(entry->name);
    return names;
}

static bool isAnOffer(const Touchable& one) {
    return std::ranges::any_of(rootsOfOffers, [&](const char* root) {
        return one.object->IsBelow(VUIManager::GetTop()->object->FindBelow(root));
    });
}

List<std::string> Visitor::Tiles() {
    List<std::string> handlers;
    for (const Touchable& one : EverythingTouchable())
        if (!HandlerOf(one).empty() && !isAnOffer(one) && !handlers.Contains(HandlerOf(one)))
            handlers.push_back(HandlerOf(one));
    return handlers;
}

static std::optional<Touchable> buttonOf(const std::string& offerOrTile) {
    for (const Touchable& one : EverythingTouchable())
        if (HandlerOf(one) == offerOrTile) return one;
    return touchableBelow(offerOrTile);
}

// The lists of what has no place at home are opened, too.
std::optional<Touchable> Visitor::LookFor(const std::string& offer) {
    auto button = buttonOf(offer);
    for (const char* list : {"RightContainer", "offersButton"}) {
        if (button) break;
        if (auto more = touchableBelow(list)) Touch(*more);
        Pass(1);
        button = buttonOf(offer);
    }
    return button;
}

void Visitor::Open(const std::string& offer) {
    auto button = LookFor(offer);
    if (!button) {  // something was in front: a reward whose answer was late, or a notice that goes by itself
        ComeHome();
        button = LookFor(offer);
    }
    if (!button) return Complain(offer + " cannot be touched");
    _manners.wantsHome = false;
    Touch(*button);
    constexpr int latestAnswer = 30;  // on a bad network, under a dialog that asks him to wait
    for (int seconds = 0; seconds < latestAnswer && (seconds < 2 || !IsAnyButtonTouchable()); ++seconds) Pass(1);
}

void Visitor::TryOut(const std::string& offer) {
    SCOPED_TRACE(offer);
    Open(offer);
    if (testing::Test::HasFailure()) return;
    for (int seconds = 0; seconds < 15 && IsShowUnderWay(); ++seconds) Pass(1);
    Shot("visitor_" + offer);
    if (!IsAtHome() && !LiveLevel::Controller()) ExpectUsable(VUIManager::GetTop());
    Explore();
    ComeHome();
}

void Visitor::Explore() {
    for (int touches = 0; touches < curiosity && !IsAtHome() && !testing::Test::HasFailure(); ++touches) GoOn();
}

// ---- behind it ----

// While something is celebrated, a touch can only skip it.
bool Visitor::IsShowUnderWay() { return EverythingTouchable().Count() == 1; }

static void touchWithTwoFingers(Vector2 at) {
    for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
        for (const int finger : {0, 1}) Input::Feed(finger, phase, Screen::FromWorld(at));
        World::Frame();
    }
}

void Visitor::Touch(const Touchable& one, bool hastily) {
    _diary.push_back(LiveLevel::Top() + ": " + one.object->name + " " + HandlerOf(one));
    if (hastily) touchWithTwoFingers(one.at);
    Finger::Tap(one.at);
}

void Visitor::Complain(const std::string& about) const {
    Shot("visitor_complains");
    const auto first = _diary.end() - std::min<std::ptrdiff_t>(std::ssize(_diary), 40);
    std::string touchable;
    for (const Touchable& one : EverythingTouchable()) touchable += one.object->name + " ";
    ADD_FAILURE() << about << ", over " << VUIManager::DumpUIStack() << "\nin the tutorial "
                  << VGameRuntime::GetIntroRunningStepName() << "\nwith " << touchable << "\nafter\n"
                  << Join(List<std::string>(first, _diary.end()), "\n");
}

void Visitor::GoOn() {
    if (Newcomer::IsLed() || LiveLevel::Controller() || !TouchSomethingNew()) _manners.DoWhatTheScreenAsks();
    Pass(1);
}

// From some dialogs others open without end.
void Visitor::CloseWhatIsOpen() {
    const auto besideThePet = touchableBelow("PetMask");  // it plays until he taps there: back would end the game
    if (Newcomer::IsLed() || LiveLevel::Controller())
        _manners.DoWhatTheScreenAsks();
    else if (besideThePet)
        Touch(*besideThePet);
    else
        Input::PressBack();
    Pass(1);
}

bool Visitor::TouchSomethingNew() {
    if (IsShown(pay)) {
        TapOn(pay);
        return true;
    }
    for (const Touchable& one : EverythingTouchable()) {
        const auto button = one.object->Get<Button>();
        if (!button || Lower(button->handler).find("close") != std::string::npos) continue;
        const std::string name = LiveLevel::Top() + "." + button->handler;
        if (!_known.Add(name)) continue;
        _lastTouch = name;
        Touch(one, isHasty);
        return true;
    }
    return false;
}
