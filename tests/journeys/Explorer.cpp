#include "tests/journeys/Explorer.h"

#include "engine/audio/AudioClip.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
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

// By a part of "dialog.object.handler". Most of it is what is chosen already.
static constexpr std::string_view silentOnPurpose[] = {
    ".Toggle",  // a tab
    ".Main_Decoration_Select_Dialog_Item.",
    "Main_Race_Change_Name_Dialog.iconTemplate.",
    "Main_Race_Change_Name_Dialog.frameTemplate.",
    "Main_Language_Dialog.",
    "Main_Brand_Logo_Dialog.",
    ".achievementitem.OnSelect",
    "Main_New_Room_Chapter_Dialog.",  // its houses
    ".VSelectableUnit",               // furniture of which it is not the turn yet
    ".boosterItem.",                  // its tip is open
    ".Scrollbar",                     // it is pulled
};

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
    Application::openUrl = loose([&all](const std::string& url) { all += "asked: " + url + "\n"; });
    Device().Called();
    act();
    constexpr double nod = 0.1, end = 3;  // some things only nod
    for (double passed = 0; passed < end; passed += Clock::realDelta) {
        World::Frame(passed < 3 * nod ? nod : 0.25);
        noteTheMoment(all);
    }
    Network().tamper = tamper;
    Application::openUrl = nullptr;
    if (Application::IsQuitting()) all += "quits\n";
    return all + Replace(Device().Called(), "; ", "\n") + "\n" + whatIsSaved();
}

// ---- where he goes ----

static bool isLed() { return VGameRuntime::IsIntroRunning() || VUIManager::GetTop().as<VStoryDialogBase>(); }

static bool isAnythingTouchable() {
    return std::ranges::any_of(EverythingTouchable(),
                               [](const Touchable& one) { return bool(one.object->Get<Button>()); });
}

static std::string whatCanBeDone() {
    std::string all = VUIManager::DumpUIStack();
    for (const Touchable& one : EverythingTouchable()) all += one.object->name;
    return all;
}

// Stories and lessons are read. What opens or is granted by itself gets its time: until then touches may be in vain.
void Explorer::Settle() const {
    Newcomer manners;
    manners.skipsStories = true;
    manners.whenAtHome = manners.movesAPiece = [] {};
    std::string before;
    for (int step = 0; step < 60; ++step) {
        if (isLed()) manners.DoWhatTheScreenAsks();
        Pass(2);
        const bool isBoardBusy = LiveLevel::Top() == "Game_Dialog" && !LiveLevel::IsPlayable();
        const std::string now = whatCanBeDone();
        const bool isCalm = now == std::exchange(before, now);
        if (isCalm && !isLed() && !isBoardBusy && isAnythingTouchable()) return;
    }
}

static std::string whatHears(const SceneObject& object) {
    if (const auto button = object.Get<Button>(); button && !button->handler.empty()) return button->handler;
    for (Component* component : object.Components())
        if (dynamic_cast<PressHandler*>(component)) return component->Type().name;
    return "";
}

// The same button may stand for different things: a row that is locked, open, or done.
static std::string namedAndShaped(const Touchable& one) {
    std::string parts;
    for (auto& image : one.object->GetBelow<Image>()) parts += image->object->name;
    return Format("{0}.{1}.{2} {3}", LiveLevel::Top(), one.object->name, whatHears(*one.object),
                  std::hash<std::string>()(parts) % 1000);
}

List<Explorer::Act> Explorer::WhatElseHeDoes() const {
    if (LiveLevel::IsPlayable())
        return {{"wins", &LiveLevel::BeginLastMove}, {"runs out of moves", [] {
                                                          LiveLevel::Play().CostMoveOrTime(999);
                                                          LiveLevel::BeginMove();
                                                      }}};
    List<Act> all;
    if (LiveLevel::Top() != "Main_Dialog") return all;
    if (goesFromHome) all.push_back({"goes where he wants to be", goesFromHome});
    for (auto& view : VUIManager::GetTop()->object->GetBelow<VFurnitureGroupView>()) {
        const bool isBought = view->GetData()->unlocked();
        if (!isBought && !view->GetData()->iconShowing()) continue;
        const std::string name = isBought ? "changes furniture" : "chooses furniture";
        if (!all.empty() && all.back().name == name) continue;
        all.push_back({name, [view] { Send(GameEvents::HomeSelectFurnitureGroup::Create(view, "main")); }});
    }
    return all;
}

// All that is new here is noted before the first press: else what that leads to would go on with it, and never come
// back.
void Explorer::Explore(int presses) {
    Settle();
    List<Act> all;
    auto note = [&](const std::string& name, const Action& play) {
        if (_findings.Add(pressed + name)) all.push_back({name, play});
    };
    for (const Act& one : WhatElseHeDoes()) note(LiveLevel::Top() + " " + one.name, one.play);
    std::map<std::string, int> alike;
    for (const Touchable& one : EverythingTouchable()) {
        constexpr int enoughOfAList = 3;
        const std::string name = namedAndShaped(one);
        const int number = ++alike[name];
        if (number <= enoughOfAList || one.object->Get<Toggle>())
            note(Format("{0} {1}", name, number), [at = one.at] { Finger::Tap(at); });
    }
    if (all.empty() || std::time(nullptr) > endsAt) return;
    std::ranges::stable_partition(all, [this](const Act& one) { return !_known.Has(one.name); });
    const std::string whenNobodyDoes = InACopy([this] {
        return WhatFollows([] {
            World::Frame();
            World::Frame();
        });
    });
    for (const Act& one : all)
        if (std::time(nullptr) <= endsAt) Try(one.name, one.play, presses, whenNobodyDoes);
}

void Explorer::KnowFrom(const List<std::string>& findingsOfOthers) {
    for (const std::string& one : findingsOfOthers)
        if (one.starts_with(pressed)) _known.Add(one.substr(std::strlen(pressed)));
}

void Explorer::Try(const std::string& name, const Action& act, int presses, const std::string& whenNobodyDoes) {
    const std::string news = InACopy([&] {
        const int known = _findings.Count();
        const bool hadFailed = HasFailure();
        _way.push_back(name);
        const std::string way = Join(_way, " > ");
        if (WhatFollows(act) == whenNobodyDoes) {
            if (!isSilentOnPurpose(name)) _findings.Add(silent + way);
        } else if (presses > 1) {
            Explore(presses - 1);
        }
        for (const std::string& line : Log::lines)
            if (line.starts_with('E')) _findings.Add(fault + way + ": " + line);
        if (HasFailure() && !hadFailed) _findings.Add(fault + way + ": see what failed above");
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
