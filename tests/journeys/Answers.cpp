/*
 * Finds presses on a screen that nothing answers. Each touchable thing is tapped in a separate
 * copy of the game, and what then follows is written down as text: what is drawn and heard, asked
 * of the server or the phone, and saved. The same text is made once without a tap, and a press
 * whose text equals it counts as silent. Presses that may be silent for a good reason are sorted
 * out beforehand, so the two texts must not differ by anything but the tap.
 */
#include "tests/journeys/Answers.h"

#include "engine/audio/AudioClip.h"
#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "engine/ui/Scrollbar.h"
#include "engine/view/Screen.h"
#include "engine/view/SpriteRenderer.h"
#include "engine/view/Surroundings.h"
#include "game/activities/achievements/VAchievementItem.h"
#include "game/activities/juice/JuiceStationOrderList.h"
#include "game/activities/weekly/VM3WeeklySuccessDialog.h"
#include "game/brand/find/VMainBrandLogoDialog.h"
#include "game/level/dialogs/VM3GameSuccessDialog.h"
#include "game/palace/collection/PalaceCollectionItems.h"
#include "game/playerdata/VUserData.h"
#include "game/room/dialogs/VMainRoomModelDialog.h"
#include "game/room/list/VMainRoomListDialog.h"
#include "game/room/list/VMainRoomListHousePanel.h"
#include "game/room/panels/VDecorationSelectNode.h"
#include "game/shell/maindialog/VMainDialogBase.h"
#include "game/shell/profile/VHeadDecoratorItem.h"
#include "game/shell/settings/VMainLanguageDialog.h"
#include "game/shop/packageline/VBeginnerPackItem.h"
#include "game/ui/audio/VAudioManager.h"
#include "game/ui/scroll/VSelectableUnit.h"
#include "standin/device/Device.h"
#include "standin/server/Transport.h"
#include "tests/Copies.h"
#include "tests/Finger.h"
#include "tests/Pass.h"
#include "tests/game/level/LiveLevel.h"
#include "tests/journeys/Monkey.h"
#include "tests/journeys/SaveStamps.h"

namespace {
// Makes these two members of the fixture public, so that the free functions below can reach them.
struct Phone : Game {
    using Game::Device;
    using Game::Network;
};
}  // namespace

// ---- what may stay silent ----

// Classes and methods are named here, and no nodes: after a renaming this doesn't compile.
template <class... Components> static bool hasAnyOf(const SceneObject& object) {
    return (static_cast<bool>(object.Get<Components>()) || ...);
}
// The unnamed pointer lets the compiler find Owner and check that the method exists. The
// comparison itself is by the handler's name, and as other classes may use the same name, an Owner
// must also be found above the press. A method that the class merely inherits would yield its base
// class as Owner.
template <class Owner> static bool calls(const Touchable& press, void (Owner::*)(), std::string_view method) {
    return HandlerOf(press) == method && press.object->GetAbove<Owner>();
}
// Makes the pointer and the text from one word, so the two can't drift apart.
#define CALLS(press, Owner, method) calls(press, &Owner::method, #method)

// A press on what is chosen already changes nothing.
static bool isChoice(const SceneObject& object) {
    return hasAnyOf<Toggle, VAchievementItem, VBrandLogoItem, VDecorationSelectNode, VMainRoomListHouseIcon>(object) ||
           hasAnyOf<VHeadIconItem, VHeadFrameItem, JuiceActiveOrderItem>(object) ||
           hasAnyOf<VMainPalaceChapterCollectionItem, VMainPalaceCollectionItem>(object) ||
           object.GetAbove<VMainLanguageDialog>();
}

static bool isTabOfRooms(const Touchable& press) {
    return CALLS(press, VMainRoomListDialog, OnClickMainHouse) ||
           CALLS(press, VMainRoomListDialog, OnClickFestivalHouse) ||
           CALLS(press, VMainRoomListDialog, OnClickPetHouse) || CALLS(press, VMainRoomListDialog, OnClickPalaceHouse);
}

// Each reason has a name of its own, and one of them is enough. A new exception belongs here with
// the narrowest condition that fits, since whatever matches is never tapped and a dead button
// among it would go unnoticed.
bool IsSilentOnPurpose(const Touchable& press) {
    const SceneObject& object = *press.object;
    const bool isFurnitureOutOfTurn = hasAnyOf<VSelectableUnit>(object);
    const bool mayShowItsTipAlready = hasAnyOf<VSimpleRewardItem>(object) && object.GetAbove<VBeginnerPackItem>();
    const bool isPulled = hasAnyOf<Scrollbar>(object);
    const bool isInLastMomentsOfLevel = CALLS(press, VMatch3::VM3GameSuccessDialog, OnTapContinue) ||
                                        CALLS(press, VM3WeeklySuccessDialog, OnTapContinue);
    const bool isBesideOpenPanel =  // such a press does nothing but at his own home
        CALLS(press, VMainDialogBase, OnPanelElement) || CALLS(press, VMainRoomModelDialog, OnPanelElement);
    return isChoice(object) || isTabOfRooms(press) || isFurnitureOutOfTurn || mayShowItsTipAlready || isPulled ||
           isInLastMomentsOfLevel || isBesideOpenPanel;
}

// ---- what is seen and heard in one frame ----

static std::string pictureOf(const Renderer& renderer) {
    // Text gives its words, and pictures give the name of what they show. Other renderers add
    // nothing here, but their name, place and colour are still noted by the caller.
    if (auto* text = dynamic_cast<const Text*>(&renderer)) return text->text;
    if (auto* image = dynamic_cast<const Image*>(&renderer)) return image->Shown();
    if (auto* sprite = dynamic_cast<const SpriteRenderer*>(&renderer)) return sprite->sprite;
    return "";
}

static void describe(const engine::Seen& seen, std::string& to) {
    const Renderer& renderer = *seen.renderer;
    const Color& color = renderer.color;
    // What can't be seen must leave no line, or a change behind the scenes would pass for an
    // answer.
    if (seen.in.alpha * color.a <= 0) return;
    const auto* graphic = dynamic_cast<const Graphic*>(&renderer);
    const Vector3 place = seen.in.world.origin;
    // Without a rectangle the size is not known here, so a single unit at the origin stands for
    // the whole thing.
    const Box area = graphic ? seen.in.world.Around(graphic->Rectangle().Area()) : Box{place.x, place.y, 1, 1};
    // Cut to the clip and to the screen, so a list item that is scrolled out of view has no area
    // left and is skipped.
    const Box visible = area.Common(seen.in.clip).Common(Screen::world);
    if (visible.w <= 0 || visible.h <= 0) return;
    to += renderer.object->name + " " + pictureOf(renderer);
    // Everything is rounded to whole numbers, with alpha and colours in hundredths first: 0.5 and
    // 0.504 both become 50. Such tiny differences are no answer.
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
    // Click sounds are left out here, and other sounds appear again in each frame in which they
    // still play.
    for (const Ref<AudioSource>& source : World::FindAll<AudioSource>())
        if (source->IsPlaying() && source->clip && !isClick(source->clip->name))
            to += "heard: " + source->clip->name + "\n";
}

// ---- what is saved, and what the phone and the server are asked ----

static std::string whatIsSaved() {
    const bool isAnybodyPlaying = bool(VUserData::Current());  // before the login nobody is
    Json save = isAnybodyPlaying ? ParseJson(VUserData::Current()->ToJsonString()) : Json::object();
    // These entries would differ between two runs without any answer behind it, so they are taken
    // out before the comparison.
    for (const char* stamp : saveStamps) save.erase(stamp);
    // Preferences are read back from their file, so they have to be saved and flushed first.
    // Without such a file the text is empty.
    Preferences.Save();
    Files::Flush();
    return PrintJson(save, 1) + "\n" + Files::Read(Files::DataFolder() + "/preferences.json").value_or("");
}

// Does the act and writes down three seconds of consequences as one text. The hooks for requests,
// links and tips are set before the act, so that an immediate answer is caught too, and the save
// is added at the very end.
std::string WhatFollows(const Action& act) {
    std::string all;
    // The hook that was there before is still called for each request, and it is put back
    // afterwards, because the new one refers to local variables of this function.
    const auto tamper = Phone::Network().tamper;
    Phone::Network().tamper = [&](WebRequest& request) {
        const bool isAnalytics = request.url.find("//events") != request.url.npos;
        // What comes after the question mark is dropped: "shop/buy?id=3" is noted as "shop/buy".
        if (!isAnalytics) all += "asked: " + Split(request.url, '?')[0] + "\n";
        tamper(request);
    };
    Application::openUrl = loose([&all](const std::string& url) { all += "asked: " + url + "\n"; });
    const auto tips = VEventManager::Instance()->Listen<GameEvents::PromptShowTip>(  // some tests show no tips
        [&all](auto& e) { all += "told: " + e.text + "\n"; });
    Phone::Device().Called();  // forgets earlier calls
    act();
    constexpr double end = 3, aNod = 0.3;  // some answers are over so soon, and would be missed in long frames
    for (double passed = 0; passed < end; passed += Clock::realDelta) {
        // Short steps of 0.1 for the first 0.3 seconds, then steps of 0.25. The first note is
        // taken after the first of these frames.
        World::Frame(passed < aNod ? 0.1 : 0.25);
        noteTheMoment(all);
    }
    Phone::Network().tamper = tamper;
    Application::openUrl = nullptr;
    VEventManager::Instance()->RemoveListener(tips);
    if (Application::IsQuitting()) all += "quits\n";
    return all + Replace(Phone::Device().Called(), "; ", "\n") + "\n" + whatIsSaved();
}

std::string WhatFollowsNothing() {
    // The comparison needs as many frames as a real tap uses up. With fewer, running animations
    // would stand elsewhere in the notes, and each press would seem to be answered.
    return WhatFollows([] {  // a tap takes two frames
        World::Frame();
        World::Frame();
    });
}

// ---- each press on a screen ----

static std::string whatHears(const SceneObject& object) {
    // A button's handler says more than its type, so it goes first. Otherwise the first component
    // that takes presses gives its type name, and an empty text means that neither was found.
    if (const auto button = object.Get<Button>(); button && !button->handler.empty()) return button->handler;
    for (Component* component : object.Components())
        if (dynamic_cast<PressHandler*>(component)) return component->Type().name;
    return "";
}

// The name is made of the top dialog, the object, what hears it, and a number from 0 to 999 that
// is drawn from the names of the images below. The number tells apart items that share all the
// rest but are built differently.
std::string NameOfPress(const Touchable& one) {
    std::string parts;
    for (auto& image : one.object->GetBelow<Image>()) parts += image->object->name;
    return Format("{0}.{1}.{2} {3}", LiveLevel::Top(), one.object->name, whatHears(*one.object),
                  std::hash<std::string>()(parts) % 1000);
}

static std::string silentPresses() {
    Pass(2);  // at first some take no touch
    const std::string folder = Files::DataFolder();
    // Made once and compared with each tap, so it has to start from the same state as they do,
    // after the wait above.
    const std::string whenNobodyDoes = InACopyOf(folder, &WhatFollowsNothing);
    std::string silent;
    Set<std::string> tried;
    for (const Touchable& one : EverythingTouchable()) {
        const std::string name = NameOfPress(one);
        // Alike items of a list have the same name, and one of them is tried for all. Those that
        // may be silent are skipped before their name is noted, so they don't keep another press
        // of that name from being tried.
        if (IsSilentOnPurpose(one) || !tried.Add(name)) continue;
        // A copy for each tap keeps a purchase or an opened dialog from changing what the next tap
        // meets.
        const std::string then = InACopyOf(folder, [&] { return WhatFollows([&] { Finger::Tap(one.at); }); });
        if (then == whenNobodyDoes) silent += name + "\n";
    }
    return silent;
}

void ExpectAnswers() {
    std::printf("answered: %s\n", LiveLevel::Top().c_str());
    // The search runs in a copy as well, so the calling test goes on from the screen it had. The
    // expected empty text makes a failure list the silent presses by name.
    EXPECT_EQ(InACopyOf(Files::DataFolder(), &silentPresses), "") << "nothing follows a press on these";
    for (auto& [name, count] : Monkey::MadeTemplates()) std::printf("made: %s\n", name.c_str());
}
