#include "tests/journeys/Monkey.h"

#include "engine/host/Input.h"
#include "engine/scene/TemplateStep.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/view/Screen.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "standin/server/Server.h"
#include "tests/Finger.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Ledger.h"
#include "tests/journeys/Newcomer.h"

static std::map<std::string, int>& madeTemplates() {
    static std::map<std::string, int> all;
    return all;
}
static void countTemplate(SceneObject& root) { ++madeTemplates()[root.name]; }
TEMPLATE_STEP(countTemplate);
const std::map<std::string, int>& Monkey::MadeTemplates() { return madeTemplates(); }

Vector2 Monkey::Anywhere() { return Screen::world.At({static_cast<float>(Chance()), static_cast<float>(Chance())}); }

void Monkey::Note(const std::string& what) {
    _diary.push_back(Format("{0:F1} {1}: {2}", Clock::realTime, LiveLevel::Top(), what));
}

std::string Monkey::Diary() const {
    const int last = _isStuck ? _notesUntilChange : _diary.Count(), first = std::max(0, last - 80);
    return Join(List<std::string>(_diary.begin() + first, _diary.begin() + last), "\n");
}

// Mostly a good move, and now and then the last one, which wins or loses: levels take long, and it shall see what comes
// after them.
void Monkey::MoveSomePiece() {
    const double choice = Chance();
    Note(choice < 0.08 ? "wins" : choice < 0.11 ? "runs out of moves" : "moves a piece");
    if (choice < 0.08) return LiveLevel::BeginLastMove();
    if (choice < 0.11) LiveLevel::Play().CostMoveOrTime(999);
    if (choice < 0.8) return LiveLevel::BeginMove();
    const Vector2 from = Anywhere();
    Finger::Pull(from, from + (Chance() < 0.5 ? Vector2{110, 0} : Vector2{0, 110}));
}

static bool isOneOf(const std::set<std::string>& names, const Touchable& one) {
    return names.contains(HandlerOf(one)) || names.contains(one.object->name);
}

void Monkey::TouchSomething() {
    const double choice = Chance();
    if (VGameRuntime::IsIntroRunning() && choice < 0.5) {
        Note("follows the hand of " + VGameRuntime::GetIntroRunningStepName());
        return Newcomer::FollowTheHand();
    }
    if (LiveLevel::IsPlayable() && choice < 0.75) return MoveSomePiece();
    if (!seeks.empty() && Chance() < 0.5 && TapWhatItSeeks()) return;
    if (visits && LiveLevel::Top() == "Main_Dialog" && !VStoryLogic::IsRunningOrDue() && Chance() < 0.3) {
        Note("goes where it wants to be");
        return visits();
    }
    if (LiveLevel::Top().starts_with("Main_") && Chance() < 0.1 && Newcomer::BuyFurniture())
        return Note("buys furniture");  // all of it has the same buttons, of which it soon knows enough
    if (choice < 0.05) {
        Note("presses back");
        return Input::PressBack();
    }
    if (choice < 0.15) {
        const Vector2 from = Anywhere(), to = choice < 0.1 ? Anywhere() : from;
        Note(Format("pulls from {0:F0}, {1:F0} to {2:F0}, {3:F0}", from.x, from.y, to.x, to.y));
        return Finger::Pull(from, to);
    }
    if (choice < 0.6 && TapWhatItKnowsLeast()) return;
    if (const auto one = SomethingTouchable(_generator); one && !isOneOf(avoids, *one)) {
        Note("taps " + one->object->name);
        Finger::Tap(one->at);
    }
}

static std::string nameOf(const Touchable& one) {
    const std::string handler = HandlerOf(one);
    return LiveLevel::Top() + "." + (handler.empty() ? one.object->name : handler);
}

bool Monkey::TapWhatItSeeks() {
    List<Touchable> all = WhatWantsTouches();
    std::erase_if(all, [this](const Touchable& one) { return !isOneOf(seeks, one); });
    std::ranges::shuffle(all, _generator);
    const std::optional<Touchable> found = FirstReached(all);
    if (found) Try(*found);
    return found.has_value();
}

bool Monkey::TapWhatItKnowsLeast() {
    List<Touchable> all = WhatWantsTouches();
    std::ranges::shuffle(all, _generator);
    std::ranges::stable_sort(all, {}, [this](const Touchable& one) { return touches[nameOf(one)]; });
    std::erase_if(all, [this](const Touchable& one) { return isOneOf(avoids, one); });
    const std::optional<Touchable> found = FirstReached(all);
    if (found) Try(*found);
    return found.has_value();
}

void Monkey::Try(const Touchable& one) {
    const std::string name = nameOf(one);
    Note("tries " + name);
    ++touches[name];
    const std::string field = one.object->Get<InputField>() ? one.object->name : "";
    Finger::Tap(one.at);
    if (!field.empty()) WriteInto(field);
}

// Mostly what belongs into that field.
void Monkey::WriteInto(const std::string& field) {
    const std::map<std::string, std::string> fitting{{"nameInputField", "小满"},
                                                     {"cardInputField", cardNumber},
                                                     {"compInputPhone", standin::Server::ReadyMobile},
                                                     {"compInputCode", "1234"},
                                                     {"codeInputField", "NOOKLY"}};
    const auto known = fitting.find(field);
    const std::string text = known != fitting.end() && Chance() < 0.8 ? known->second : std::to_string(_generator());
    Note("writes " + text);
    Input::Type(std::string(30, '\b') + text + "\n");
}

// Pictures, places and countdowns are left out: they change by themselves.
std::string Monkey::WhatMatters() {
    std::string all = VUIManager::DumpUIStack() + VGameRuntime::GetIntroRunningStepName();
    all += Format(" page {0}", VGameRuntime::GetLogic<VStoryLogic>()->CurrentStepId());
    if (LiveLevel::Controller()) all += Format(" move {0}", LiveLevel::Play().moveUsed);
    for (const auto& [what, count] : Ledger::Possessions()) all += Format("\n{0} {1}", what, count);
    for (const Touchable& one : WhatWantsTouches()) all += "\n" + one.object->name;
    return all;
}

static std::string howTheLevelStands() {
    if (!LiveLevel::Controller()) return "";
    const auto& play = LiveLevel::Play();
    return Format("{0} {1}, {2}, {3} moves left, reached: {4}", play.gameMode, play.levelId,
                  LiveLevel::Controller()->state(), play.moveLeft, play.goal.IsTargetFinished());
}

static std::string whatStoriesWaitFor() {
    const VStoryLogic& stories = *VGameRuntime::GetLogic<VStoryLogic>();
    return Format("story {0}, later: {1} {2} {3}", stories.CurrentStoryId(), stories.TriggerStoryLater(),
                  stories.NewRoomTriggerLater(), stories.TriggerDialogItemLater());
}

// Furniture that has just been bought needs a look: he takes one that is his.
static bool takeLook(const Ref<SceneObject>& home) {
    for (auto& panel : home->GetBelow<VDecorationSelectPanel>())
        for (auto& look : panel->object->GetBelow<VDecorationSelectNode>()) {
            if (!panel->CheckSelectNodeIsOwned(look->SelectShowId())) continue;
            TapOn(look->object);
            return Newcomer::TapButton(home, "onConfirm");
        }
    return false;
}

// A panel of furniture hides the other buttons, and keeps stories waiting.
static bool leavePanel() {
    const Ref<SceneObject> home = VUIManager::GetTop()->object;
    return Newcomer::TapButton(home, "onCancel") || takeLook(home);
}

// A story waits until the home has been calm for a while.
static void awaitStory() {
    auto isDue = [] { return LiveLevel::Top() == "Main_Dialog" && VStoryLogic::IsRunningOrDue(); };
    if (!isDue()) return;
    leavePanel();
    LiveLevel::RunUntil([&] { return !isDue(); }, 5);
}

// Somebody with a purpose, who is still clumsy.
bool Monkey::FindsALevel() {
    bool hasPressedPlay = false;
    Newcomer player;
    player.skipsStories = !avoids.contains("OnSkip");
    player.movesAPiece = [] {};
    player.whenAtHome = [&] {
        if (leavePanel()) return;
        const Ref<SceneObject> home = VUIManager::GetTop()->object;
        hasPressedPlay = Newcomer::TapButton(home, "OnMatch3");
        if (!hasPressedPlay) Newcomer::TapButton(home, "OnEventRoomToMainRoom");  // the week's cabin has no such button
    };
    player.whenInThePalace = [] {
        const Ref<SceneObject> palace = VUIManager::GetTop()->object;
        if (!Newcomer::TapButton(palace, "OnBtnGoBackToPalaceMap")) Newcomer::TapButton(palace, "OnClickCloseDialog");
    };
    for (const double end = Clock::realTime + 300; Clock::realTime < end && !isSomethingWrong(); World::Run(0.3)) {
        if (LiveLevel::IsPlayable()) return true;
        if (LiveLevel::Top() == "Main_Real_Name_Tips_Dialog") return true;  // while its server is down, there is none
        Note("looks for a level");
        awaitStory();
        Chance() < 0.8 ? player.DoWhatTheScreenAsks() : TouchSomething();
        const bool isAnswered = LiveLevel::Top() != "Main_Dialog";  // also by the dialog that offers energy
        if (std::exchange(hasPressedPlay, false) && isAnswered) return true;
    }
    return false;
}

std::string Monkey::Play(double seconds) {
    std::string mattered;
    double changedAt = Clock::realTime, nextEvent = Clock::realTime + 60 * Chance();
    for (double end = Clock::realTime + seconds; Clock::realTime < end;) {
        TouchSomething();
        waits(0.1 + 1.2 * Chance() * Chance());
        if (isSomethingWrong() || ends.contains(LiveLevel::Top())) break;
        if (std::string now = WhatMatters(); now != mattered) {
            mattered = now;
            changedAt = Clock::realTime;
            _notesUntilChange = _diary.Count();
        }
        _isStuck = Clock::realTime - changedAt > 60;
        if (_isStuck) return "nothing helps any more:\n" + VUIManager::DumpUIStack() + howTheLevelStands();
        if (!atTimes || Clock::realTime < nextEvent) continue;
        const double before = Clock::realTime;
        atTimes();
        const double asleep = Clock::realTime - before;
        slept += asleep;
        end += asleep;
        nextEvent += asleep + 120 * Chance();
        if (Chance() < 0.2 && !FindsALevel() && !isSomethingWrong())
            return "there is no way to a level:\n" + VUIManager::DumpUIStack() + whatStoriesWaitFor();
        changedAt = Clock::realTime;
    }
    return "";
}
