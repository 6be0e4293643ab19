// Whole frames, stepped and drawn: each has to stay under 5 ms. The time is that of one frame on average; "median" and
// "worst" are those of a scene's frames, in milliseconds of the game's thread, whatever else the machine is doing.
// SHOTS=folder writes a picture of each scene.
#include <benchmark/benchmark.h>

#include <numeric>
#include <thread>

#include "bench/Frames.h"
#include "engine/host/Host.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/motion/Tween.h"
#include "engine/scene/TemplateNode.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ListView.h"
#include "engine/ui/Mask.h"
#include "engine/view/Device.h"
#include "engine/view/Painters.h"
#include "engine/view/Screen.h"
#include "engine/view/SpriteRenderer.h"
#include "game/account/login/VMainLoginDialog.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/story/tutorials/VIntroMask.h"
#include "game/ui/VUIManager.h"

namespace {
class OfferDialog : public VGameDialogBase {  // two cards side by side: as large as dialogs get
public:
    void Init() {
        title->text = "魔法火箭";
        rocketName->text = "火箭道具";
        rocketIcon->sprite = "rocket";
        rocketNum->text = "x3";
        rocketDesc->text = "开局放置一枚火箭，清除整行。";
        rocketPrice->text = "900";
        packName->text = "超值礼包";
        packIcon->sprite = "gift";
        packNum->text = "x10";
        packDesc->text = "十件随机道具，每天限购两次。";
        packPrice->text = "¥12";
    }
    CLICK(OnBuyRocket) {}
    CLICK(OnBuyPack) {}
    CLICK(OnWatchVideo) {}

private:
    NODE(Text, title, rocketName, rocketNum, rocketDesc, rocketPrice, packName, packNum, packDesc, packPrice);
    NODE(Image, rocketIcon, packIcon);
};
constexpr auto offerTemplate = R"(
{Dialog, label: title, close: OnClose}:
- {row, gap: 32}:
  - {Offer, title: rocketName, icon: rocketIcon, count: rocketNum, desc: rocketDesc, price: rocketPrice, tap: OnBuyRocket}
  - {Offer, title: packName, icon: packIcon, count: packNum, desc: packDesc, price: packPrice, tap: OnBuyPack}
- {Button, tap: OnWatchVideo, role: video, sprite: video, text: 看视频}

{piece: Offer, title, icon, count, desc, price, tap}:
- {Card, label: $title, width: 640}:
  - {Hero, image: $icon, label: $count}
  - {label: $desc}
  - {Button, tap: $tap, role: buy, price: $price})";

void settle(int frames = 40) {
    for (int i = 0; i < frames; ++i) frame();
}

// The login screen with its bar running; all scenes stand on it.
struct Stage {
    Ref<SceneObject> front = SceneObject::Make("front");

    Stage() {
        Log::echo = false;
        engine::defineTemplate("Dialogs/Bench_Offer_Dialog", offerTemplate);
        Host::OpenMemory();
        front->Add<Canvas>()->order = 1;
        auto login = VUIManager::PushDialog<VMainLoginDialog>("Main_Login_Dialog");
        login->isTopUI = false;  // below the mask, like the screens of the game
        login->object->SetParent(VUIManager::Instance()->contentTrans);
        login->Init(VLoginOpenScene::FromStart);
        login->ProgressAction(0.9f, 60, {});
        settle(200);
        while (Painters::AreStarted() && Painters::AreBusy()) frame();
    }
    ~Stage() {
        VUIManager::ClearDialogs();
        Destroy(front);
        World::Run(1);
        Host::Close();
    }

    static Ref<OfferDialog> Offer() {
        auto dialog = VUIManager::PushDialog<OfferDialog>("Bench_Offer_Dialog");
        dialog->Init();
        return dialog;
    }
    static Ref<Image> Picture(const Ref<SceneObject>& parent, const char* sprite, Vector2 at, Vector2 size) {
        auto image = SceneObject::Make(sprite, parent)->Add<Image>();
        image->sprite = sprite;
        image->object->position = at;
        image->Rectangle().size = size;
        return image;
    }
    static Ref<Text> Label(const Ref<SceneObject>& parent, const char* style, Vector2 at, Vector2 size) {
        auto text = SceneObject::Make(style, parent)->Add<Text>();
        text->style = style;
        text->object->position = at;
        text->Rectangle().size = size;
        return text;
    }
};

// Plays a scene several times, with `before(i)` ahead of frame i. Each frame counts with its usual time.
void measure(benchmark::State& state, const char* name, int frames, const std::function<void(int)>& before) {
    constexpr int plays = 9;
    std::vector<List<double>> times(static_cast<size_t>(frames));
    for (auto _ : state) {
        for (int play = 0; play < plays; ++play)
            for (int i = 0; i < frames; ++i) {
                times[static_cast<size_t>(i)].push_back(frame([&] { before(i); }));
                if (play == 1 && i == frames / 3) shot(name);
            }
        List<double> usual;
        for (auto& t : times) usual.push_back(median(t));
        state.counters["median"] = median(usual);
        state.counters["worst"] = *std::max_element(usual.begin(), usual.end());
        state.SetIterationTime(std::accumulate(usual.begin(), usual.end(), 0.) / frames / 1e3);
    }
}
#define SCENE(name) BENCHMARK(name)->Iterations(1)->UseManualTime()->Unit(benchmark::kMillisecond)

// The dialog is not painted yet, so this stands before the other scenes and plays once, at the pace of a window.
// "waited" is the worst frame by the clock on the wall, and "late" counts the frames in which something was still being
// painted.
void DrawDialogForTheFirstTime(benchmark::State& state) {
    Painters::Start();
    Stage stage;
    for (auto _ : state) {
        List<double> times;
        double waited = 0, late = 0;
        for (int i = 0; i < 30; ++i) {
            auto open = [i] {
                if (i == 0) Stage::Offer();
            };
            auto next = std::chrono::steady_clock::now() + std::chrono::microseconds(16667);
            double start = milliseconds(CLOCK_THREAD_CPUTIME_ID);
            waited = std::max(waited, frame(open, CLOCK_MONOTONIC));
            times.push_back(milliseconds(CLOCK_THREAD_CPUTIME_ID) - start);
            late += Painters::AreBusy();
            std::this_thread::sleep_until(next);
        }
        state.counters["median"] = median(times);
        state.counters["worst"] = *std::max_element(times.begin(), times.end());
        state.counters["waited"] = waited;
        state.counters["late"] = late;
        state.SetIterationTime(std::accumulate(times.begin(), times.end(), 0.) / times.Count() / 1e3);
    }
    shot("dialog");
}
SCENE(DrawDialogForTheFirstTime);

void DrawLoginScreen(benchmark::State& state) {
    Stage stage;
    measure(state, "login", 60, [](int) {});
}
SCENE(DrawLoginScreen);

void DrawEverythingAnew(benchmark::State& state) {  // a dialog, its mask and all behind it
    Stage stage;
    Stage::Offer();
    settle();
    measure(state, "anew", 20, [](int i) { VUIManager::Instance()->maskLayer->color.a = i % 2 ? 0.6f : 0.62f; });
}
SCENE(DrawEverythingAnew);

void DrawDialogOpeningAndClosing(benchmark::State& state) {
    Stage stage;
    Ref<OfferDialog> dialog;
    measure(state, "opening", 30, [&](int i) {
        if (i == 0) dialog = Stage::Offer();
        if (i == 17) dialog->CloseDialog();
    });
}
SCENE(DrawDialogOpeningAndClosing);

void DrawScrollingList(benchmark::State& state) {
    Stage stage;
    Stage::Picture(stage.front, "@panel", {}, {1400, 940});
    auto list = SceneObject::Make("list", stage.front)->Add<ListView>();
    list->Rectangle().size = {1280, 840};
    list->object->Add<Mask>();
    list->content = SceneObject::Make("content", list->object)->Add<Rect>();
    list->content->SetAnchors({0, 1}, {1, 1});
    list->content->pivot = {.5f, 1};
    list->content->size = {};
    auto row = SceneObject::Make("row", list->content->object);
    row->Add<Rect>()->size = {1240, 130};
    Stage::Picture(row, "@card", {}, {1240, 130});
    Stage::Picture(row, "avatar", {-520, 0}, {100, 100});
    Stage::Label(row, "heading", {-150, 0}, {500, 60});
    Stage::Picture(row, "@button.primary", {460, 0}, {220, 84});
    Stage::Label(row, "button", {460, 4}, {200, 60})->text = "领取";
    list->Init(10000, [](ListView& l, int index) {
        auto made = l.NewRow("row");
        made->object->Find("heading")->Get<Text>()->text = Format("第 {0} 名 小屋主人", index + 1);
        return made;
    });
    measure(state, "list", 60, [&](int) { list->velocity = {0, 1500}; });
}
SCENE(DrawScrollingList);

void DrawScreenFade(benchmark::State& state) {  // one whole screen over another
    Stage stage;
    auto garden = Stage::Picture(stage.front, "@garden", {}, Screen::world.Size());
    garden->object->scale = {-1, 1, 1};
    measure(state, "fade", 30, [&](int i) { garden->color.a = static_cast<float>(i + 1) / 31; });
}
SCENE(DrawScreenFade);

void DrawBoard(benchmark::State& state) {  // all 81 pieces fall, a third of them wobble, and nine burst
    Stage stage;
    constexpr const char* fruit[] = {"apple", "orange", "lemon", "pear", "blueberry", "grape"};
    auto sprite = [&](const char* name, Vector2 at, float size) {
        auto s = SceneObject::Make(name, stage.front)->Add<SpriteRenderer>();
        s->sprite = name;
        s->size = {size, size};
        s->object->position = at;
        s->sortingLayer = SortingLayer::UI;
        s->order = 2;
        return s->object;
    };
    auto cell = [](int i) { return Vector2{static_cast<float>(i % 9 - 4), static_cast<float>(i / 9 - 4)} * 104; };
    sprite("@panel", {}, 1000);
    for (int i = 0; i < 81; ++i) sprite("@well", cell(i), 100);
    for (int i = 0; i < 81; ++i) {
        auto piece = sprite(fruit[i * 7 / 3 % 6], cell(i), 92);
        Tween::Move(piece, cell(i) - Vector2{0, 30}, 0.3f).Loops(Tween::Forever, true);
        if (i % 3 == 0) piece->Add<Animation>()->Play(i % 2 ? "breathe" : "spin");
        if (i % 10 != 0) continue;
        auto burst = SceneObject::Make("burst", piece)->Add<ParticleSystem>();
        burst->sortingLayer = SortingLayer::UI;
        burst->order = 3;
        burst->sprite = "star";
        burst->burst = 24;
        burst->size = 56;
        burst->loop = true;
        burst->duration = 0.5f;
    }
    measure(state, "board", 60, [](int) {});
}
SCENE(DrawBoard);

void DrawCounter(benchmark::State& state) {
    Stage stage;
    auto counter = Stage::Label(stage.front, "number2", {0, -20}, {400, 80});
    int coins = 15300;
    measure(state, "counter", 60, [&](int) { counter->text = Format("{0}", coins += 137); });
}
SCENE(DrawCounter);

// The demo's living room, finished but for its last groups, whose icons shine.
struct RoomStage : Stage {
    Own<VUserData> user;
    Ref<VRoomView> room;

    RoomStage() {
        VUIManager::ClearDialogs();
        VTableManager::AddLoadTableTasks("Tables", 0, {});
        user = Own<VUserData>::Make();
        user->BecomeCurrent();
        auto events = VGameEventComponent::Create(front);
        events->Listen<GameEvents::IsInMySweetHome>([this](auto& e) { e.callback(true, &*user->ownedHouses); });
        events->Listen<GameEvents::GetCurrencyCount>([](auto& e) { e.callBack(9999); });
        Ref<VRoomData> record = user->ownedHouses->currentRoom();
        while (record->FurnitureOwnedCount() < record->FurnitureNextRoom() - 2) {
            auto group = record->iconShowingFurnitureGroups().front();
            group->decorate();
            group->decorateWith(1, false);
        }
        room = VRoomView::LoadRoomView(record);
        room->object->SetParent(front);
        settle(120);
    }
};

void DrawRoomAtRest(benchmark::State& state) {  // under 1 ms
    RoomStage stage;
    measure(state, "room", 72, [](int) {});
}
SCENE(DrawRoomAtRest);

void DrawRoomWithPanelOpening(benchmark::State& state) {
    RoomStage stage;
    auto sofa = stage.room->GetGroupView("sofa");
    auto panel = Instantiate<VDecorationSelectPanel>("Dialogs/Main_Decoration_Select_Dialog_3", stage.room->object);
    measure(state, "room_panel", 45, [&](int i) {
        if (i == 30) panel->PlayHideAnimation();
        if (i > 0) return;
        sofa->SetSelected(true);
        panel->object->SetActive(true);
        panel->initialize(sofa, false);
        panel->PlayShowAnimation();
    });
}
SCENE(DrawRoomWithPanelOpening);

// The hole follows its button, and the rest of the shade stays.
void DrawTutorialOfASlidingButton(benchmark::State& state) {
    RoomStage stage;
    auto button = Stage::Picture(stage.front, "gift", {}, {200, 120});
    auto shade = VUIManager::CreateIntroMaskLayer();
    shade->SetActive(true);
    shade->Get<VIntroMask>()->SetMaskArea(button->object->Get<Rect>());
    measure(state, "tutorial", 60, [&](int i) { button->object->position.x = 8 * static_cast<float>(i); });
}
SCENE(DrawTutorialOfASlidingButton);

// What the shutter costs in one frame. Painters make the files.
void TakePhotoOfRoom(benchmark::State& state) {
    RoomStage stage;
    for (auto _ : state) {
        auto photo = Device::Photo(*stage.room->object, Screen::world, Screen::world.Size());
        benchmark::DoNotOptimize(photo);
    }
}
BENCHMARK(TakePhotoOfRoom)->Unit(benchmark::kMillisecond);
}  // namespace
