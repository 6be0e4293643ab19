#include "tests/journeys/Monkey.h"

#include "engine/host/Input.h"
#include "engine/ui/Image.h"
#include "engine/view/Screen.h"
#include "engine/view/Surroundings.h"
#include "game/story/VIntroManager.h"
#include "tests/Finger.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Newcomer.h"

Vector2 Monkey::Anywhere() { return Screen::world.At({static_cast<float>(Chance()), static_cast<float>(Chance())}); }

void Monkey::TouchOneOf(const List<Touchable>& all) {
    if (all.empty()) return Finger::Tap(Anywhere());
    const size_t chosen = static_cast<size_t>(Chance() * static_cast<double>(all.size()));
    Finger::Tap(all[std::min(chosen, all.size() - 1)].at);
}

// Mostly a good move, so that levels are won too.
void Monkey::MoveSomePiece() {
    if (Chance() < 0.8) return LiveLevel::BeginMove();
    const Vector2 from = Anywhere();
    Finger::Pull(from, from + (Chance() < 0.5 ? Vector2{110, 0} : Vector2{0, 110}));
}

void Monkey::TouchSomething() {
    const double choice = Chance();
    if (VIntroManager::Instance()->IsIntroRunning && choice < 0.5) return Newcomer::FollowTheHand();
    if (LiveLevel::IsPlayable() && choice < 0.85) return MoveSomePiece();
    if (choice < 0.05) return Input::PressBack();
    if (choice < 0.1) return Finger::Pull(Anywhere(), Anywhere());
    if (choice < 0.15) return Finger::Tap(Anywhere());
    TouchOneOf(EverythingTouchable());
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
        }
        if (Clock::realTime - changedAt > 60) return screen;
        if (!atTimes || Clock::realTime < nextEvent) continue;
        nextEvent += 120 * Chance();
        atTimes();
        changedAt = Clock::realTime;
    }
    return "";
}
