// The palace: its seasons and chapters open and end by the clock, its energy is filled and sold, its map, levels, rooms
// and stories are entered through it. All that lasts is in the player's VPalaceData. It has a .cpp for each theme.
#pragma once
#include "game/home/logic/BuyItemData.h"
#include "game/palace/VPalaceTimeState.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/runtime/VLogicBase.h"

class IMainDialog;
class VDecorationBuyPanel;
class VDecorationSelectPanel;
class VPalaceData;

class VPalaceLogic : public VLogicBase {
public:
    static constexpr int NUMBER_OF_SELECT_SHOW_IDS = 4;
    static constexpr const char *GetPalaceStarSoundName = "palace_star_fly",
                                *CostPalaceEnergySoundName = "palace_cost_energy_fly",
                                *BuyPalaceEnergySoundName = "palace_buy_energy_fly",
                                *WinPalaceTicketSoundName = "palace_first_win_ticket_fly",
                                *BuyPalaceTicketSoundName = "palace_buy_ticket_fly",
                                *CostPalaceTicketSoundName = "palace_cost_ticket_fly";

    // A key that a level has paid lands on the home's button; then comes what follows a won level.
    void ShowKeyOnButton(Ref<SceneObject> button, int levelId);

private:
    using State = VPalaceTimeState;
    using Node = std::optional<Palace::NodeKey>;
    void registerEvents() override;

    // ---- PalaceSeasons.cpp: which season it is, and which of its chapters are open ----
    ON(GameEvents::UserDataLoaded) { InitPalaceState(); }
    ON(GameEvents::LoginFinished);
    ON(UserDataProps::Level, e);
    void InitPalaceState();
    void UpdatePerSec();
    bool CheckPalaceState();
    bool CheckPalaceChapterState();
    void EndSeason();
    void CheckPalaceTime();
    void CheckPalaceChapterTime(bool isCheckExcludeLastRunning);
    void CheckExpiredPalaces();

    // ---- PalaceBundles.cpp ----
    ON(GameEvents::ResourceManagerExInitForceDiffed) { CheckPreloadResource(); }
    ON(GameEvents::ResourceManagerExPreloadReady) { CheckPreloadResource(); }
    ON(GameEvents::ResourceBundleDownloadDone, e);
    ON(PopDialogEvents::PopEnterOrExitCondition, e);
    ON(PalaceEvents::ClearCurPalaceBundle) { ClearPalaceBundleCache(); }
    void CheckPreloadResource();
    Routine Preload(List<std::string> bundles, bool isForSeason);
    void EnterChapterBundle(int palaceChapterId, bool unloadAllLoadedObjects);
    void ClearPalaceBundleCache();
    RoutineHandle _preloadSeason, _preloadCollection;

    // ---- PalaceNewcomers.cpp: events for the days after his first visit ----
    ON(PalaceEvents::PalaceStateUpdated);
    ON(PalaceEvents::PalaceLevelFinished) { CheckNewBeginnerEvent(); }
    ON(PalaceEvents::PalaceMainInitialized);
    void CheckNewBeginnerEvent();

    // ---- PalaceEnergy.cpp, and the counters on the home screen ----
    ON(GameEvents::UserDataStableFromServer);
    ON(PalaceEvents::CostPalaceEnergy, e);
    ON(PalaceEvents::AddPalaceEnergy, e);
    ON(PalaceEvents::BuyPalaceEnergy, e);
    ON(PalaceEvents::CheckBuyPalaceEnergyGemEnough, e);
    ON(GameEvents::MainDialogInitialized, e);
    void UpdateEnergyState();
    void LoadAllFaceLabel();
    PerPlayer<bool> _isRecordSettled = false;  // no other save will replace it

    // ---- PalaceEntry.cpp: the map and its levels ----
    ON(PalaceEvents::EnterPalaceMain, e);
    ON(PalaceEvents::ChangChapterMap, e);
    ON(PalaceEvents::PalaceClickMainLevel, e);
    struct Entry;
    Routine EnterMap(Entry entry, Callback<> uncover);
    Routine ChangeMap(int chapterId, Ref<Palace::IPalaceMap> map, std::optional<Palace::NodeIndexKey> lookAt,
                      bool unloadAllLoadedObjects, Callback<> uncover);

    // ---- PalaceRooms.cpp ----
    ON(PopDialogEvents::PopCondition, e);
    ON(PalaceEvents::ShowPalaceRoom, e);
    ON(GameEvents::GameToHome, e);
    ON(GameEvents::ClearCurrentRoomData);
    ON(GameEvents::FinishDecorationSelect, e);
    void OnShowRoom(int roomId, bool showWaiting, Callback<> onFinish);
    Routine LoadEnterRoom(int roomId, bool showWaiting, Callback<> onFinish);
    void GiveKeysOfEmptyRoom();
    void TryRefershMainRoomKey();
    Ref<IMainDialog> _mainDialog;  // of the room that it has shown last

    // ---- PalaceFurniture.cpp ----
    using GroupView = Ref<VFurnitureGroupView>;
    using Furniture = Row<VTableFurniture::Entry>;
    ON(GameEvents::HomeSelectFurnitureGroup, e);
    ON(GameEvents::VGH_OpenSelectFurniturePanel, e) { OpenSelectFurnitureId(e.itemId); }
    ON(PalaceEvents::TryBuyPalaceFurnitureGroup, e);
    ON(PalaceEvents::TryPalaceFurReceiveCollectionChestReward, e);
    void SelectFurnitureGroup(GroupView view, Furniture furnitureEntry, bool isBuy);
    void SelectUnlockedFurnitureGroup(GroupView view);
    Ref<VDecorationSelectPanel> SelectDecoratedFurnitureGroup(GroupView view, bool isBuy);
    void OpenSelectFurnitureId(int itemId);
    Ref<VDecorationBuyPanel> _decorationBuyPanel;
    std::array<Ref<VDecorationSelectPanel>, NUMBER_OF_SELECT_SHOW_IDS> _decorationSelectPanels;  // by number of looks
    double _lastTimeSelectFurniture = 0;                                                         // milliseconds

    // ---- PalacePopUps.cpp ----
    void OfferPopUps();

    // ---- PalaceStories.cpp ----
    ON(PalaceEvents::PalaceEventEnterMapStory, e);
    ON(PalaceEvents::CheckClickSubTriggerStory, e);
    ON(GameEvents::StoryEnd, e);
    ON(GameEvents::CheckStoryReTriggerHandle, e);
    void PlayStoryOfChapter(int palaceChapterId, bool isNewMap);
    void OnCheckClickLevelTriggerStory(VStoryTriggerType triggerType, const Node& nodeKey, Callback<> callBack);
    Shared<PalaceEvents::PalaceJobMapStoryHandle> _enterStoryHandle;
    PerPlayer<Shared<PalaceEvents::PalaceJobMapStoryHandle>> _clickLevelStoryHandle;
};
