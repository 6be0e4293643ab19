#include "tests/journeys/Explorer.h"

#include "engine/audio/AudioClip.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/view/Screen.h"
#include "engine/view/SpriteRenderer.h"
#include "engine/view/Surroundings.h"
#include "game/home/records/VFurnitureGroupData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/runtime/VGameRuntime.h"
#include "game/story/VStoryLogic.h"
#include "game/story/dialogs/VStoryDialogBase.h"
#include "game/ui/audio/VAudioManager.h"
#include "tests/Finger.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Monkey.h"
#include "tests/journeys/Newcomer.h"

// By a part of "dialog.object.handler".
static constexpr std::string_view silentOnPurpose[] = {"nothing yet"};

static bool isSilentOnPurpose(const std::string& name) {
    return std::ranges::any_of(silentOnPurpose, [&](std::string_view part) { return name.find(part) != name.npos; });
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
    const Color& color = renderer.color;
    if (seen.in.alpha * color.a <= 0) return;
    const auto* graphic = dynamic_cast<const Graphic*>(&renderer);
    const Vector3 place = seen.in.world.origin;
    const Box area = graphic ? seen.in.world.Around(graphic->Rectangle().Area()) : Box{place.x, place.y, 1, 1};
    const Box visible = area.Common(seen.in.clip).Common(Screen::world);
    if (visible.w <= 0 || visible.h <= 0) return;
    to += renderer.object->name + " " + pictureOf(renderer);
    for (const float value : {visible.x, visible.y, visible.w, visible.h, 100 * seen.in.alpha, 100 * color.r,
                              100 * color.g, 100 * color.b, 100 * color.a})
        to += " " + std::to_string(std::lround(value));
    to += "\n";
}

// Each tap clicks, so that is no answer.
static bool isClick(const std::string& sound) {
    using enum ButtonSound;
    return std::ranges::any_of(std::initializer_list{Button, Switch, SwitchButton}, [&](ButtonSound click) {
        return sound.find(VAudioManager::Instance()->GetAudioName(static_cast<int>(click))) != sound.npos;
    });
}

static void noteTheMoment(std::string& to) {
    for (const engine::Seen& seen : engine::everythingSeen()) describe(seen, to);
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

std::string Explorer::WhatFollows(const Action& act) const {
    std::string all;
    const auto tamper = Network().tamper;
    Network().tamper = [&](WebRequest& request) {
        const bool isCounted = request.url.find("events") == request.url.npos;
        if (isCounted) all += "asked: " + Split(request.url, '?')[0] + "\n";
        tamper(request);
    };
    Device().Called();
    act();
    constexpr int frames = 12;
    for (int frame = 0; frame < frames; ++frame) {
        World::Frame(0.25);
        noteTheMoment(all);
    }
    Network().tamper = tamper;
    return all + Replace(Device().Called(), "; ", "\n") + "\n" + whatIsSaved();
}

// ---- where he goes ----

static bool isLed() { return VGameRuntime::IsIntroRunning() || VUIManager::GetTop().as<VStoryDialogBase>(); }

static bool isAnythingTouchable() {
    return std::ranges::any_of(EverythingTouchable(),
                               [](const Touchable& one) { return bool(one.object->Get<Button>()); });
}

// Stories and lessons are read, and what is about to come gets its time.
void Explorer::Settle() const {
    Newcomer manners;
    manners.skipsStories = true;
    manners.whenAtHome = manners.movesAPiece = [] {};
    for (int step = 0; step < 60; ++step) {
        const bool isBoardBusy = LiveLevel::Top() == "Game_Dialog" && !LiveLevel::IsPlayable();
        if (isLed())
            manners.DoWhatTheScreenAsks();
        else if (!isBoardBusy && isAnythingTouchable())
            return;
        Pass(1);
    }
}

// The same button may stand for different things: a row that is locked, open, or done.
static std::string namedAndShaped(const Touchable& one) {
    const auto button = one.object->Get<Button>();
    std::string parts;
    for (auto& image : one.object->GetBelow<Image>()) parts += image->object->name;
    return Format("{0}.{1}.{2} {3}", LiveLevel::Top(), one.object->name, button ? button->handler : "",
                  std::hash<std::string>()(parts) % 1000);
}

namespace {
struct Act {
    std::string name;
    Action play;
};
}  // namespace

static List<Act> whatElseHeDoes() {
    if (LiveLevel::IsPlayable())
        return {{"wins", &LiveLevel::BeginLastMove}, {"runs out of moves", [] {
                                                          LiveLevel::Play().CostMoveOrTime(999);
                                                          LiveLevel::BeginMove();
                                                      }}};
    List<Act> all;
    if (LiveLevel::Top() != "Main_Dialog") return all;
    for (auto& view : VUIManager::GetTop()->object->GetBelow<VFurnitureGroupView>()) {
        const bool isBought = view->GetData()->unlocked();
        if (!isBought && !view->GetData()->iconShowing()) continue;
        const std::string name = isBought ? "changes furniture" : "chooses furniture";
        if (!all.empty() && all.back().name == name) continue;
        all.push_back({name, [view] { Send(GameEvents::HomeSelectFurnitureGroup::Create(view, "main")); }});
    }
    return all;
}

void Explorer::Explore(int presses) {
    Settle();
    std::string whenNobodyDoes;
    auto tryOut = [&](const std::string& name, const Action& act) {
        if (!_findings.Add(pressed + name)) return;
        if (whenNobodyDoes.empty())
            whenNobodyDoes = InACopy([this] {
                return WhatFollows([] {
                    World::Frame();
                    World::Frame();
                });
            });
        Try(name, act, presses, whenNobodyDoes);
    };
    for (const Touchable& one : EverythingTouchable()) tryOut(namedAndShaped(one), [at = one.at] { Finger::Tap(at); });
    for (const Act& one : whatElseHeDoes()) tryOut(LiveLevel::Top() + " " + one.name, one.play);
}

void Explorer::Try(const std::string& name, const Action& act, int presses, const std::string& whenNobodyDoes) {
    const std::string news = InACopy([&] {
        const int known = _findings.Count();
        _way.push_back(name);
        const std::string way = Join(_way, " > ");
        if (WhatFollows(act) == whenNobodyDoes) {
            if (!isSilentOnPurpose(name)) _findings.Add(silent + way);
        } else if (presses > 1) {
            Explore(presses - 1);
        }
        for (const std::string& line : Log::lines)
            if (line.starts_with('E')) _findings.Add(fault + way + ": " + line);
        for (auto& [name, count] : Monkey::MadeTemplates()) _findings.Add(made + name);
        return NewsSince(known);
    });
    for (const std::string& one : Split(news, '\n'))
        if (!one.empty()) _findings.Add(one);
}

std::string Explorer::NewsSince(int count) const {
    List<std::string> news;
    for (const std::string& one : _findings)
        if (count-- <= 0) news.push_back(Replace(one, "\n", " "));
    return Join(news, "\n");
}

List<std::string> Explorer::Found(const std::string& kind) const {
    List<std::string> found;
    for (const std::string& one : _findings)
        if (one.starts_with(kind)) found.push_back(one.substr(kind.size()));
    return found;
}
