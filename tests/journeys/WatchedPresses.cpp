#include "tests/journeys/WatchedPresses.h"

#include "engine/audio/AudioClip.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/view/Screen.h"
#include "engine/view/SpriteRenderer.h"
#include "engine/view/Surroundings.h"
#include "game/ui/audio/VAudioManager.h"
#include "tests/Finger.h"
#include "tests/game/level/LiveLevel.h"

// By a part of "dialog.object.handler".
static constexpr std::string_view silentOnPurpose[] = {"nothing yet"};

static std::string nameOf(const Touchable& one) {
    const auto button = one.object->Get<Button>();
    return Format("{0}.{1}.{2}", LiveLevel::Top(), one.object->name, button ? button->handler : "");
}

// ---- what is seen and heard in one frame ----

static std::string pictureOf(const Renderer& renderer) {
    if (auto* text = dynamic_cast<const Text*>(&renderer)) return text->Shown();
    if (auto* image = dynamic_cast<const Image*>(&renderer)) return image->Shown();
    if (auto* sprite = dynamic_cast<const SpriteRenderer*>(&renderer)) return sprite->sprite;
    return "";
}

static void describe(const engine::Seen& seen, std::string& to) {
    const Renderer& renderer = *seen.renderer;
    if (seen.in.alpha * renderer.color.a <= 0) return;
    const auto* graphic = dynamic_cast<const Graphic*>(&renderer);
    const Vector3 place = seen.in.world.origin;
    const Box area = graphic ? seen.in.world.Around(graphic->Rectangle().Area()) : Box{place.x, place.y, 1, 1};
    const Box visible = area.Common(seen.in.clip).Common(Screen::world);
    if (visible.w <= 0 || visible.h <= 0) return;
    to += renderer.object->name + " " + pictureOf(renderer);
    const Color& color = renderer.color;
    for (const float value : {visible.x, visible.y, visible.w, visible.h, 100 * seen.in.alpha, 100 * color.r,
                              100 * color.g, 100 * color.b, 100 * color.a})
        to += " " + std::to_string(std::lround(value));
    to += "\n";
}

// Without what moves because a finger lies on it.
static void noteWhatIsSeen(const Ref<SceneObject>& butFor, std::string& to) {
    for (const engine::Seen& seen : engine::everythingSeen())
        if (!butFor || !seen.renderer->object->IsBelow(butFor)) describe(seen, to);
}

// Each tap clicks, so that is no answer.
static bool isClick(const std::string& sound) {
    using enum ButtonSound;
    return std::ranges::any_of(std::initializer_list{Button, Switch, SwitchButton}, [&](ButtonSound click) {
        return sound.find(VAudioManager::Instance()->GetAudioName(static_cast<int>(click))) != sound.npos;
    });
}
static void noteWhatIsHeard(std::string& to) {
    for (const Ref<AudioSource>& source : World::FindAll<AudioSource>())
        if (source->IsPlaying() && source->clip && !isClick(source->clip->name))
            to += "heard: " + source->clip->name + "\n";
}

// ---- what is left of it ----

static std::string whatIsSaved() {
    Json save = ParseJson(VUserData::Current()->ToJsonString());
    for (const char* count : {"_versionMap", "_progressId", "_syncId", "_rencentLocalStableTime"}) save.erase(count);
    Preferences.Save();
    Files::Flush();
    return PrintJson(save, 1) + "\n" + Files::Read(Files::DataFolder() + "/preferences.json").value_or("");
}

std::string WatchedPresses::WhatFollows(const Ref<SceneObject>& pressed, const Action& press) const {
    return InACopy([&] {
        std::string all;
        Network().tamper = [&all, before = Network().tamper](WebRequest& request) {
            const bool isCounted = request.url.find("events") == request.url.npos;
            if (isCounted) all += "asked: " + Split(request.url, '?')[0] + "\n";
            before(request);
        };
        Device().Called();
        press();
        constexpr int frames = 12;
        for (int frame = 0; frame < frames; ++frame) {
            World::Frame(0.25);
            noteWhatIsSeen(pressed, all);
            noteWhatIsHeard(all);
        }
        noteWhatIsSeen(nullptr, all);
        return all + Replace(Device().Called(), "; ", "\n") + "\n" + whatIsSaved();
    });
}

static std::string firstDifference(const std::string& with, const std::string& without) {
    const List<std::string> now = Split(with, '\n'), before = Split(without, '\n');
    for (int i = 0; i < now.Count() && i < before.Count(); ++i)
        if (now[i] != before[i]) return now[i] + "   <>   " + before[i];
    return now.Count() == before.Count() ? "" : "longer";
}

void WatchedPresses::ExpectAnAnswer(const Touchable& one) {
    const std::string name = nameOf(one);
    if (!_known.Add(name)) return;
    auto isPart = [&](std::string_view part) { return name.find(part) != name.npos; };
    if (std::ranges::any_of(silentOnPurpose, isPart)) return;
    const std::string with = WhatFollows(one.object, [&] { Finger::Tap(one.at); });
    const std::string without = WhatFollows(one.object, [] {
        World::Frame();
        World::Frame();
    });
    if (std::getenv("ANSWERS"))
        std::printf("%s: %s\n", name.c_str(), with == without ? "SILENT" : firstDifference(with, without).c_str());
    if (with == without) Log::Error("nothing answers a press on " + name);
}
