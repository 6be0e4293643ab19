#include "game/palace/logic/VPalaceMapLogic.h"

#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/map/IPalaceMap.h"
#include "game/palace/map/MainPalaceDialog.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/story/VStoryTriggerType.h"

using namespace PalaceEvents;
using Palaces = VPalaceHelper;

LOGIC(VPalaceMapLogic, 990);

struct VPalaceMapLogic::Entry {
    PalaceEnterReason reason{};
    int chapterId = -1;
    Node playedLocator = {};
    Callback<> onInited = {}, onQuit = {};
};

static void cover(PalaceEnterReason reason, Callback<Callback<>> covered) {
    const std::string screen = VPalaceDialogHelper::PalaceMainTemplateFullPath("Scene_change_palace");
    auto uncovered = loose([reason] { Send(PalaceEventScreenFadeOut::Create(reason, {})); });
    Send(GameEvents::ScreenFade::Create(VScreenFadeType::PALACE, covered, uncovered, "",
                                        HasTemplate(screen) ? screen : ""));
}

static void playMusicOf(int chapterId) {
    if (auto chapter = VTableManager::GetPalaceChapterByID(chapterId))
        Send(GameEvents::PlayHomeMusicForHouseId::Create(chapter->HouseId));
}

// ---- only the bundle of the chapter in view is loaded ----
static void unloadChapter(int chapterId, bool unloadAllLoadedObjects) {
    const std::string bundle = Palaces::GetPalaceChapterBundleName(chapterId);
    if (bundle.empty()) return;
    VResourceManagerEx::UnloadAsset(VAssetBundleName(bundle), unloadAllLoadedObjects);
    VResourceManagerEx::UnloadUnusedAssets();
}

void VPalaceMapLogic::EnterChapterBundle(int palaceChapterId, bool unloadAllLoadedObjects) {
    const int before = std::exchange(CurrentLoadedChapterId, palaceChapterId);
    if (before != palaceChapterId) unloadChapter(before, unloadAllLoadedObjects);
}

// ---- onto the map ----

// Nothing can be entered. A level that has just ended still covers the screen: it leads home instead.
static void stayOut(const EnterPalaceMain& e) {
    auto done = loose([inited = e.onInited, quit = e.onQuit] {
        inited();
        quit();
    });
    if (e.showFade) return done();
    Send(GameEvents::GameToHome::Create(false, false, {}, done));
}

void VPalaceMapLogic::On(EnterPalaceMain& e) {
    const int chapterId = e.palaceChapterId == -1 ? Palaces::GetCanEnterNeedResourceChapterId() : e.palaceChapterId;
    if (chapterId == -1) return stayOut(e);
    const Entry entry{e.reason, chapterId, e.playedLocator, e.onInited, e.onQuit};
    if (!e.showFade) {
        StartRoutine(EnterMap(entry, {}));
        return;
    }
    cover(e.reason, own([this, entry](Callback<> uncover) {
        VUIManager::ClearDialogs();
        StartRoutine(EnterMap(entry, uncover));
    }));
}

// Somebody may have covered the screen until the map stands. So both are told, also when it fails.
Routine VPalaceMapLogic::EnterMap(Entry entry, Callback<> uncover) {
    Owed<> isOver(uncover);
    auto waiting = Shared<Callback<>>::Make(entry.onInited);
    Callback<> tellOnce = loose([waiting] { std::exchange(*waiting, nullptr)(); });
    Owed<> isInited(tellOnce);
    EnterChapterBundle(entry.chapterId, true);
    Palaces::PalaceData().RecentChapterId = entry.chapterId;
    co_await VResourceManagerEx::PreloadResources(
        Palaces::GetEnterResourceBundleNames(Palaces::CurPalaceId(), entry.chapterId), {});
    co_await MainPalaceDialog::Show({.reason = entry.reason,
                                     .palaceChapterId = entry.chapterId,
                                     .playedLocator = entry.playedLocator,
                                     .onInitCompleted = tellOnce,
                                     .onQuit = entry.onQuit});
    playMusicOf(entry.chapterId);
}

// ---- to another chapter ----
void VPalaceMapLogic::On(ChangChapterMap& e) {
    auto change = [this, chapterId = e.palaceChapterId, map = e.palaceMap, lookAt = e.lookAt,
                   unloadsAll = e.unloadAllLoadedObjects](Callback<> uncover) {
        StartRoutine(ChangeMap(chapterId, map, lookAt, unloadsAll, uncover));
    };
    cover(PalaceEnterReason::ChapterChanged, own(change));
}

Routine VPalaceMapLogic::ChangeMap(int chapterId, Ref<Palace::IPalaceMap> map,
                                   std::optional<Palace::NodeIndexKey> lookAt, bool unloadAllLoadedObjects,
                                   Callback<> uncover) {
    Owed<> isOver(uncover);
    EnterChapterBundle(chapterId, unloadAllLoadedObjects);
    Palaces::PalaceData().RecentChapterId = chapterId;
    if (const std::string bundle = Palaces::GetPalaceChapterBundleName(chapterId); !bundle.empty())
        co_await VResourceManagerEx::PreloadResources({bundle}, {});
    if (map) co_await map->ChangeChapter(chapterId, lookAt);
    playMusicOf(chapterId);
}

// ---- into a level; the first time its story comes before it ----
void VPalaceMapLogic::On(PalaceClickMainLevel& e) {
    if (!e.NodeKey || !e.NodeKey->IsMain()) return;
    Palace::NodeKey key = *e.NodeKey;
    key.indexKey.levelLineIndex = Palaces::CalcPassedLevelCount(key.palaceChapterId, key.indexKey, false) + 1;
    auto place = Palaces::Progress().TryGetLevelNode(key.palaceChapterId, key.indexKey);
    if (!place) return;
    Callback<> prepare =
        loose([key] { Send(GameEvents::ErasePrepareLevel::Create(key.mainLevelId, VMatch3::VGameMode::PALACE, key)); });
    if (place->LevelData.PlayCount() > 0) return prepare();
    OnCheckClickLevelTriggerStory(VStoryTriggerType::PalaceClickMainLevel, key, prepare);
}
