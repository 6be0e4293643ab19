#include "game/home/records/VOwnedHousesData.h"
#include "game/runtime/VGameSettings.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/audio/VAudioLogic.h"
#include "game/ui/audio/VPlaySound.h"
#include "game/ui/audio/VPlaySoundName.h"
#include "tests/Finger.h"
#include "tests/Templates.h"
#include "tests/game/home/Homes.h"
#include "tests/game/playerdata/Player.h"
#include "tests/game/resources/Bundles.h"
#include "tests/game/ui/audio/Hearing.h"

using namespace GameEvents;

namespace {
std::string HeardAfterTap(const Ref<SceneObject>& control) {
    VAudioManager::Instance()->StopAudios(AudioType::Sound);
    World::Run(0.1);
    Finger::Tap(control->WorldPosition());
    return Heard();
}

struct AudioLogic : Player {
    AudioLogic() {
        VTableManager::AddLoadTableTasks("Tables", 0, {});
        VEventManager::Instance()->Listen<IsInMySweetHome>([this](auto& e) { e.callback(true, shown); });
        room = GiveRooms({{7}});
        Add<VAudioLogic>();
        World::Run(0.1);
    }
    template <class Event> static std::string HeardAfter() {
        Send<Event>();
        return HeardSoon();
    }
    static std::string HeardSoon() {
        World::Run(0.2);
        return Heard();
    }
    Ptr<VOwnedHousesData> shown = user->ownedHouses.get();
    Ref<VRoomData> room;
};

struct Page : VGameDialogBase {
    CLICK(OnBuy) {}
};
struct RealSound : Game {};
}  // namespace

TEST_F(AudioLogic, EveryRowOfTheTableHasItsClip) {
    EXPECT_EQ(SourcesNamed("ui_button_en"), 2);
    EXPECT_EQ(SourcesNamed("m_bomb_en"), 0);
    HeardAfter<FirstEnterMain>();
    List<Row<VTableToy::Entry>> toys;
    Set<int> soundsOfToys;  // the same in all languages
    for (auto toy : VTableManager::GetToy().entries) {
        toys.push_back(toy);
        for (int id : toy->AudioId) soundsOfToys.Add(id);
    }
    Send(PetEvents::PreloadPetToyAudio::Create(toys));
    World::Run(0.2);
    Dict<std::string, int> sources;  // several rows may share a clip
    for (auto row : VTableManager::GetAudio().entries)
        if (row->Type != 0) sources[row->Resource + (soundsOfToys.Has(row->Id) ? "" : "_en")] += row->MaxCount;
    for (auto& [clip, count] : sources) EXPECT_EQ(SourcesNamed(clip), count) << clip;
    EXPECT_FALSE(Logged("LoadAsset fail"));
}

TEST_F(AudioLogic, EachPlaceHasItsMusic) {
    EXPECT_EQ(HeardAfter<CurrentlyEnterHome>(), "music_house_bg_1");
    Send<GameToHome>();  // it goes on
    EXPECT_EQ(Heard(), "music_house_bg_1");
    for (int house : {2, 2101, 2802}) {  // of the second part, the palace and a festival
        Send(PlayHomeMusicForHouseId::Create(house));
        EXPECT_EQ(HeardSoon(), Format("music_house_bg_{0}", house));
    }
    EXPECT_EQ(HeardAfter<PlayChallengeMusic>(), "music_challenge");
    EXPECT_EQ(HeardAfter<EraseStartChallenge>(), "music_match_en");
    Send(PauseMusic::Create(true, VWhereSwitchMusic::game));
    Send(PauseMusic::Create(false, VWhereSwitchMusic::game));
    EXPECT_EQ(HeardAfter<GameToHome>(), "music_house_bg_1");
}

TEST_F(AudioLogic, WhatIsNotAtHandGivesWayToTheMainMusic) {
    Send(PlayHomeMusicForHouseId::Create(3));  // has none
    Send(PlayHomeMusicForHouseId::Create(3));
    EXPECT_EQ(HeardSoon(), "music_main_en");

    Bundles::Set("music_1", VResourceStatus::DownloadWait, {"Music/music_house_bg_1"});
    Bundles::Set("music_2", VResourceStatus::ResourceDiscard, {"Music/music_challenge"});
    EXPECT_EQ(HeardAfter<PlayHomeMusic>(), "music_main_en");
    EXPECT_EQ(HeardAfter<PlayChallengeMusic>(), "music_main_en");
    Bundles::Set("music_1", VResourceStatus::BundleReady);
    EXPECT_EQ(HeardAfter<PlayHomeMusic>(), "music_house_bg_1");

    shown = nullptr;
    EXPECT_EQ(HeardAfter<PlayHomeMusic>(), "music_main_en");
}

TEST_F(AudioLogic, FurnitureChoosesTheMusicOfItsRoom) {
    room->SetLatestFurBGM(103, 0);
    Bundles::Set("room7", VResourceStatus::BundleUnuse, {"Rooms/room7/music/music_challenge"});
    HeardAfter<PlayHomeMusic>();
    EXPECT_TRUE(Logged("Create resource async: Rooms/room7/music/music_challenge"));
    Logged("can't find audioClip");
}

TEST_F(AudioLogic, EveryRoomHasAPieceOfFurnitureThatPlaysItsMusic) {
    Set<int> rooms;
    for (auto group : VTableManager::GetFurnitureGroup().entries)
        for (int look : group->SelectShow) {
            auto furniture = VTableManager::GetFurnitureByID(look);
            if (!furniture || furniture->MusicBgId == 0 || rooms.Has(group->RoomId)) continue;
            rooms.Add(group->RoomId);
            const int house = VGameTableTools::FindHouseForRoom(group->RoomId)->Id;
            GiveRooms({{group->RoomId}}, house)->SetLatestFurBGM(furniture->MusicBgId, 0);
            EXPECT_EQ(HeardAfter<PlayHomeMusic>(), VTableManager::GetAudioByID(furniture->MusicBgId)->Resource);
        }
    EXPECT_EQ(rooms.Count(), 5);
}

// Each step comes while the music of the one before is still loading.
TEST_F(AudioLogic, MusicThatComesLateIsOnlyHeardWhereItIsStillWanted) {
    Function<void()> waltz = [] {
        GiveRooms({{1}})->SetLatestFurBGM(111, 0);
        Send<PlayHomeMusic>();
    };
    Function<void()> house = [] {
        GiveRooms({{7}});
        Send<PlayHomeMusic>();
    };
    Function<void()> listen = [] { World::Run(0.2); };
    Function<void()> foreignHouse = [] { Send(PlayHomeMusicForHouseId::Create(3)); };
    Function<void()> challenge = [] { Send<PlayChallengeMusic>(); }, level = [] { Send<EraseStartGame>(); };
    Function<void()> backHome = [] {
        Send<EraseEndGame>();
        Send<GameToHome>();
    };
    const struct {
        List<Function<void()>> steps;
        std::string heard;
    } walks[] = {
        {{waltz, house}, "music_house_bg_1"},        {{house, listen, waltz, house}, "music_house_bg_1"},
        {{waltz, challenge}, "music_challenge"},     {{waltz, level}, "music_match_en"},
        {{foreignHouse, house}, "music_house_bg_1"}, {{foreignHouse, challenge, foreignHouse}, "music_main_en"},
        {{level, backHome}, "music_house_bg_1"},     {{level, house, backHome, waltz}, "living_waltz"},
    };
    for (auto& walk : walks) {
        VAudioManager::Instance()->RelaseAllAudios();
        for (auto& step : walk.steps) step();
        EXPECT_EQ(HeardSoon(), walk.heard) << "walk " << &walk - walks;
        backHome();
    }
}

TEST_F(AudioLogic, AfterALevelTheHomeGoesOnWhereItWas) {
    auto secondsInto = [](const char* music) {
        const auto sources = VAudioManager::Instance()->object->GetBelow<AudioSource>();
        const auto source = std::ranges::find_if(sources, [&](auto& s) { return s->object->name == music; });
        return source == sources.end() ? -1 : (*source)->Time();
    };
    HeardAfter<PlayHomeMusic>();
    World::Run(7);
    for (int level : {1, 2}) {
        HeardAfter<EraseStartGame>();
        EXPECT_LT(secondsInto("music_match_en"), 1);
        World::Run(5);
        Send(PauseMusic::Create(true, VWhereSwitchMusic::game));
        Send<GameToHome>();  // the music is held still
        World::Run(1);
        Send(PauseMusic::Create(false, VWhereSwitchMusic::game));
        World::Run(0.1);
        EXPECT_EQ(Heard(), "music_house_bg_1");
        EXPECT_NEAR(secondsInto("music_house_bg_1"), 7.2 + 0.1 * level, 0.3);
    }
}

TEST_F(AudioLogic, TheHomeIsNotSilentWhenTheMusicItPlaysIsUnloaded) {
    GiveRooms({{1}})->SetLatestFurBGM(111, 0);
    EXPECT_EQ(HeardAfter<PlayHomeMusic>(), "living_waltz");
    Send(UnloadAudio::Create(111));  // of another room that has it too
    EXPECT_EQ(HeardSoon(), "living_waltz");
}

TEST_F(AudioLogic, MusicIsHeldUntilEveryPlaceHasLetGo) {
    HeardAfter<EraseStartGame>();
    using enum VWhereSwitchMusic;
    const std::tuple<bool, VWhereSwitchMusic, bool> steps[] = {
        {false, room_finish, true}, {true, game, false}, {true, ad, false}, {false, ad, false}, {false, game, true}};
    for (auto [pause, where, isHeard] : steps) {
        Send(PauseMusic::Create(pause, where));
        EXPECT_EQ(Heard(), isHeard ? "music_match_en" : "") << NameOf(where) << pause;
    }
}

TEST_F(AudioLogic, SoundsGoByTheirNames) {
    HeardAfter<EraseStartGame>();
    Send(PlaySound::Create("nothing", 1, {}, false, true));
    EXPECT_TRUE(Logged("Audio named nothing is not in audio table"));
    World::Run(1.2);
    Add<VPlaySoundName>()->object->Call("PlayAudioName", "ui_gem");
    EXPECT_EQ(Heard(), "music_match_en ui_gem_en");
    Send(StopSound::Create("ui_gem"));
    EXPECT_EQ(Heard(), "music_match_en");

    Send(PlaySound::Create("ui_coin", 1, {}, true, true));  // a jingle
    World::Run(1.2);
    EXPECT_EQ(Heard(), "ui_coin_en");
}

TEST_F(AudioLogic, FollowsTheBundles) {
    for (const char* name : {"sound", "music", "pet"}) Bundles::Set(name, VResourceStatus::BundleUnuse);
    Send(ResourceBundleDownloadDone::Create("sound"));
    Send(ResourceBundleDownloadDone::Create("music"));
    Send(ResourceBundleDownloadDone::Create("pet"));
    World::Run(0.1);
    EXPECT_TRUE(Bundles::IsLoaded("sound") && Bundles::IsLoaded("music"));
    EXPECT_FALSE(Bundles::IsLoaded("pet"));
    Send(UnloadAudio::Create(3));
    EXPECT_EQ(SourcesNamed("ui_button_en"), 0);
    HeardSoon();
    EXPECT_GT(SourcesNamed("m_bomb_en"), 0);

    Fill(VTableManager::GetToy(), {{{"ID_ID", "1"}, {"ID_AUDIO_ID_2", "3"}}});
    Send(PetEvents::PreloadPetToyAudio::Create({VTableManager::GetToyByID(1)}));
    EXPECT_TRUE(Logged("preload audio by path:++++++++Pet/ota/Sound/ui_button"));
}

TEST_F(AudioLogic, ControlsClickUnlessTheySayOtherwise) {
    auto control = SceneObject::Make("control");
    control->Add<Image>();
    auto toggle = control->Add<Toggle>();
    EXPECT_EQ(HeardAfterTap(control), "ui_switch_en");
    auto own = control->Add<VPlaySound>();
    own->type = ButtonSound::Invalid;
    EXPECT_EQ(HeardAfterTap(control), "ui_invalid_en");  // off
    EXPECT_EQ(HeardAfterTap(control), "ui_invalid_en");  // and on
    Destroy(toggle);
    Destroy(own);

    auto button = control->Add<Button>();
    EXPECT_EQ(HeardAfterTap(control), "ui_button_en");
    button->interactable = false;
    EXPECT_EQ(HeardAfterTap(control), "");
    button->interactable = true;
    own = control->Add<VPlaySound>();
    EXPECT_EQ(HeardAfterTap(control), "ui_button_en");
    own->type = ButtonSound::None;
    EXPECT_EQ(HeardAfterTap(control), "");
}

TEST_F(RealSound, AfterTheStartButtonsClickDialogsSoundAndTheSettingsHold) {
    Logged("DelayDiff: LoadFromLocal");
    Logged("Load local userdata error: cannot read");  // a first start
    Preferences.SetInt(VGameSettings::KEY_MUSIC, 0);
    AddTemplate("Dialogs/Page", "{Dialog}: [{Button: OnBuy, tap: OnBuy}, {Close: OnClose, tap: OnClose}]");
    Scenes::Load("Main");
    World::Run(15);
    auto settings = VGameSettings::Instance();

    auto page = VUIManager::PushDialog<Page>("Page", {.isTop = true});  // above the login
    EXPECT_EQ(Heard(), "ui_open_en");
    World::Run(0.5);
    EXPECT_EQ(HeardAfterTap(page->object->FindBelow("OnBuy")), "ui_button_en");
    settings->SetSoundEnabled(false);
    EXPECT_EQ(HeardAfterTap(page->object->FindBelow("OnBuy")), "");
    settings->SetSoundEnabled(true);
    EXPECT_EQ(HeardAfterTap(page->object->FindBelow("OnClose")), "ui_button_en ui_close_en");

    Send<PlayHomeMusic>();
    World::Run(2);
    EXPECT_EQ(Heard(), "");
    settings->SetMusicEnabled(true);
    EXPECT_EQ(Heard(), "music_house_bg_1");
    settings->SetMusicEnabled(false);
    EXPECT_EQ(Heard(), "");
}

// Whatever was begun, held and faded before: with nothing that holds it, the place's own music is heard in full.
TEST_F(AudioLogic, ThePlaceIsHeardWhateverCameBefore) {
    const Action steps[] = {
        [] { Send<GameToHome>(); },
        [] { Send<CurrentlyEnterHome>(); },
        [] { Send(PlayHomeMusicForHouseId::Create(2)); },
        [] { Send<PlayChallengeMusic>(); },
        [] { Send<EraseStartGame>(); },
        [] { Send<EraseEndGame>(); },
        [] { Send(PauseMusic::Create(Random::Range(0, 2) == 0, VWhereSwitchMusic::game)); },
        [] { Send(PauseMusic::Create(Random::Range(0, 2) == 0, VWhereSwitchMusic::ad)); },
        [] { Send(VSettingEvents::MusicEnabled::Create(Random::Range(0, 2) == 0)); },
        [] {
            Send<EraseStartGame>();
            World::Run(0.2);
            Send(PlaySound::Create("m_pass", 1, {}, false, true));  // the level is won, and its music fades
        },
        [] { World::Run(Random::Range(0.f, 0.7f)); },
    };
    HeardAfter<FirstEnterMain>();
    for (int round = 0; round < 400 && !HasFailure(); ++round) {
        std::string played;
        for (int i = Random::Range(2, 12); i > 0; --i) {
            const int step = Random::Range(0, static_cast<int>(std::size(steps)));
            played += std::to_string(step) + " ";
            steps[step]();
        }
        const bool isInLevel = Random::Range(0, 2) == 0;
        Send(VSettingEvents::MusicEnabled::Create(true));
        for (auto place : {VWhereSwitchMusic::game, VWhereSwitchMusic::ad}) Send(PauseMusic::Create(false, place));
        Send<EraseEndGame>();
        isInLevel ? Send<EraseStartGame>() : Send<GameToHome>();
        World::Run(2.5);
        std::string heard;
        for (auto& source : VAudioManager::Instance()->object->GetBelow<AudioSource>())
            if (source->IsPlaying() && source->loop) heard += Format("{0} {1} ", source->object->name, source->volume);
        EXPECT_EQ(heard, isInLevel ? "music_match_en 1 " : "music_house_bg_1 1 ") << played;
    }
}
