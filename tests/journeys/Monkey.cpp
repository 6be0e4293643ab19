#include "tests/journeys/Monkey.h"

#include "engine/host/Input.h"
#include "engine/ui/Image.h"
#include "engine/view/Screen.h"
#include "engine/view/Surroundings.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VIntroManager.h"
#include "tests/Finger.h"
#include "tests/Touchable.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Newcomer.h"

Vector2 Monkey::Anywhere() { return Screen::world.At({static_cast<float>(Chance()), static_cast<float>(Chance())}); }

void Monkey::Note(const std::string& what) {
    _diary.push_back(Format("{0:F1} {1}: {2}", Clock::realTime, LiveLevel::Top(), what));
}

std::string Monkey::Diary() const {
    const int last = _isStuck ? _notesUntilChange : _diary.Count(), first = std::max(0, last - 80);
    return Join(List<std::string>(_diary.begin() + first, _diary.begin() + last), "\n");
}

// Mostly a good move, so that levels are won too.
void Monkey::MoveSomePiece() {
    Note("moves a piece");
    if (Chance() < 0.8) return LiveLevel::BeginMove();
    const Vector2 from = Anywhere();
    Finger::Pull(from, from + (Chance() < 0.5 ? Vector2{110, 0} : Vector2{0, 110}));
}

void Monkey::TouchSomething() {
    const double choice = Chance();
    if (VIntroManager::Instance()->IsIntroRunning && choice < 0.5) {
        Note("follows the hand of " + VGameRuntime::GetIntroRunningStepName());
        return Newcomer::FollowTheHand();
    }
    if (LiveLevel::IsPlayable() && choice < 0.85) return MoveSomePiece();
    if (choice < 0.05) {
        Note("presses back");
        return Input::PressBack();
    }
    if (choice < 0.15) {
        const Vector2 from = Anywhere(), to = choice < 0.1 ? Anywhere() : from;
        Note(Format("pulls from {0:F0}, {1:F0} to {2:F0}, {3:F0}", from.x, from.y, to.x, to.y));
        return Finger::Pull(from, to);
    }
    if (const auto one = SomethingTouchable(_generator)) {
        Note("taps " + one->object->name);
        Finger::Tap(one->at);
    }
}

// Without what changes by itself: places, sizes and countdowns.
std::string Monkey::ScreenNow() {
    std::string all = VUIManager::DumpUIStack();
    for (const engine::Seen& seen : engine::everythingSeen()) {
        if (auto* text = dynamic_cast<Text*>(seen.renderer); text && text->Shown().find(':') == std::string::npos)
            all += "\n" + text->Shown();
        if (auto* image = dynamic_cast<Image*>(seen.renderer)) all += "\n" + image->Shown();
    }
    return all;
}

std::string Monkey::Play(double seconds) {
    std::string screen;
    double changedAt = Clock::realTime, nextEvent = Clock::realTime + 60 * Chance();
    for (const double end = Clock::realTime + seconds; Clock::realTime < end;) {
        TouchSomething();
        World::Run(0.1 + 1.2 * Chance() * Chance());
        if (std::string now = ScreenNow(); now != screen) {
            screen = now;
            changedAt = Clock::realTime;
            _notesUntilChange = _diary.Count();
        }
        if (isSomethingWrong()) break;
        _isStuck = Clock::realTime - changedAt > 60;
        if (_isStuck) return screen;
        if (!atTimes || Clock::realTime < nextEvent) continue;
        nextEvent += 120 * Chance();
        atTimes();
        changedAt = Clock::realTime;
    }
    return "";
}
