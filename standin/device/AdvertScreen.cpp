/*
 * Show puts up the screen, diverts the touches to it and starts Play, which runs the advert from
 * its opening to its closing report. Touches only set _isSkipped, which Play looks at once a
 * frame.
 */
#include "standin/device/AdvertScreen.h"

#include "engine/host/Input.h"
#include "engine/scene/Application.h"
#include "engine/ui/Canvas.h"

using standin::AdvertScreen;
TYPE_NAME(AdvertScreen, "Advert_Screen");

void AdvertScreen::Show(double seconds, Callback<> opened, Callback<bool> closed) {
    auto screen = Instantiate<AdvertScreen>("Widgets/Advert_Screen");
    // A change of scene would otherwise take the screen away before Play has resumed the game and
    // reported the end.
    screen->object->SurviveScenes();
    Input::divertedTo = [screen](Vector2 position) { screen->OnTouch(position); };
    screen->StartRoutine(screen->Play(seconds, std::move(opened), std::move(closed)));
}

void AdvertScreen::Removed() { Input::divertedTo = nullptr; }

void AdvertScreen::OnTouch(Vector2 position) {
    const auto parts = skipButton->GetBelow<Graphic>();
    for (const Ref<Graphic>& hit : Canvas::AllAt(position)) _isSkipped |= parts.Contains(hit);
}

Routine AdvertScreen::Play(double seconds, Callback<> opened, Callback<bool> closed) {
    co_await NextFrame();
    opened();
    co_await NextFrame();
    Application::paused(true);
    const double end = Clock::realTime + seconds;
    do {
        // Rounded up: 2.1 seconds left read as 3, and 0 does not show while time remains.
        secondsLeft->text = std::to_string(static_cast<int>(std::ceil(end - Clock::realTime)));
        co_await NextFrame();
    } while (!_isSkipped && Clock::realTime < end);
    Application::paused(false);
    // Posted, so that Destroy comes first. The report may show the next advert, whose Show sets
    // Input::divertedTo; this screen's Removed would clear it again if it came after that.
    World::Post(loose([closed, isComplete = !_isSkipped] { closed(isComplete); }));
    Destroy(object);
}
