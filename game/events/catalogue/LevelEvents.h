#pragma once
#include "game/events/VGameEvent.h"
#include "game/match3/game/PlayTypes.h"
#include "game/match3/model/BoardEnumsFwd.h"
#include "game/match3/model/VCoordinate.h"
#include "game/palace/NodeKey.h"
#include "game/tables/defs/VTableM3TimesPrice.h"
#include "game/tables/defs/VTableWeeklyChMovesWaiting.h"

namespace VMatch3 {
class VEraseElement;
struct VEraseMapData;
class VEraseMapExtraData;
class VEraseRuntimeData;
}  // namespace VMatch3

namespace GameEvents {
EVENT(AddMoveOrTime){};  // sent before moves or seconds are added: the display counts up from what is left
EVENT(BeginPlayM3){};
EVENT(BlockOperationDone){};
EVENT(BreakSetEraseTimeScale){};  // the board keeps its speed from now on
EVENT(ChallengePrepare) {
    int stageId{}, index{};
    CREATE(stageId, index);
};
EVENT(DoubleTapFinish){};
EVENT(EnergyItemExplore) {
    bool isBonusMode{};  // the moves left turn into rewards
    VMatch3::VCoordinate coordinate;
    CREATE(isBonusMode, coordinate);
};
// A gesture on the board.
EVENT(EraseAction) {
    VMatch3::VEraseActionType eventType{};
    VMatch3::VCoordinate coordinate;
    VMatch3::VDirection direction{};
    CREATE(eventType, coordinate, direction);
};
EVENT(EraseAddFestivalCurrency){};
EVENT(EraseBoosterItemExpanded){};  // Nobody sends this: no bar of boosters expands yet. A tutorial can begin with it.
EVENT(EraseChallengeFinish) {
    Shared<VMatch3::VEraseRuntimeData> runtime;
    bool success{};
    VMatch3::VEraseExitOption option{};
    CREATE(runtime, success, option);
};
// Nobody hears this: the weekly challenge charges moves at the end of a play, and not when he has paid to undo it.
EVENT(EraseChallengeGiveMoveBack){};
EVENT(EraseChallengeRestart) {
    int stageId{}, levelIndex{};
    CREATE(stageId, levelIndex);
};
EVENT(EraseCheckBoosterUnlock){};
EVENT(EraseCoinExplore) {
    Ptr<VMatch3::VEraseElement> element;
    CREATE(element);
};
// Starts a level without the dialog before it.
EVENT(EraseDirectlyStart) {
    int levelId{};
    CREATE(levelId);
};
EVENT(EraseEndGame){};  // leaves the board at once
// The player is done with the level's last dialog.
EVENT(EraseEndLevel) {
    VMatch3::VGameMode Mode{};
    VMatch3::VEraseExitOption ExitOption{};
    std::optional<Palace::NodeKey> extraInfo;  // the place of a palace level
    MAKER Create(VMatch3::VGameMode Mode, VMatch3::VEraseExitOption ExitOption = {},
                 std::optional<Palace::NodeKey> extraInfo = {}) {
        return FILL(Mode, ExitOption, extraInfo);
    }
};
// The board goes, whatever has become of the play.
EVENT(EraseExitGame) {
    Shared<VMatch3::VEraseRuntimeData> runtime;
    CREATE(runtime);
};
EVENT(EraseExitManually) {
    VMatch3::VEraseExitOption option{};
    MAKER Create(VMatch3::VEraseExitOption option) {
        option = option | VMatch3::VEraseExitOption::MANUALLY_EXIT;
        return FILL(option);
    }
};
EVENT(EraseFestivalCurrency) {
    Ptr<VMatch3::VEraseElement> element;
    CREATE(element);
};
EVENT(EraseGameEnergyStatus) {
    bool isUnlimited{};
    CREATE(isUnlimited);
};
// The play is won or lost.
EVENT(EraseGameFinish) {
    Shared<VMatch3::VEraseRuntimeData> runtime;
    bool success{};
    VMatch3::VEraseExitOption option{};
    CREATE(runtime, success, option);
};
// The level goes on on its next board.
EVENT(EraseGamePageChanged) {
    Shared<VMatch3::VEraseRuntimeData> runtime;
    CREATE(runtime);
};
EVENT(EraseHideFestivalCurrency){};
// The play goes on with more moves or time.
EVENT(EraseIncreaseMove) {
    int move{};  // moves, or seconds when the page has a time limit
    List<VMatch3::ReplaceBooster> booster;
    bool boosterBeside{};  // the boosters come next to each other
    std::string reason;
    CREATE(move, booster, boosterBeside, reason);
};
EVENT(EraseIncreaseTargetDisplay) {
    VMatch3::VLvTarget target{};
    CREATE(target);
};
// The player made a move.
EVENT(EraseLevelOperated) {
    Shared<VMatch3::VEraseRuntimeData> runtime;
    bool isBooster{};
    CREATE(runtime, isBooster);
};
EVENT(EraseMagicExplore) {
    Ptr<VMatch3::VEraseElement> element;
    CREATE(element);
};
EVENT(ErasePlayChallenge) {
    int stageId{}, index{};
    List<VMatch3::ReplaceBooster> usedItems;
    List<Shared<VMatch3::VEraseMapData>> eraseMapDatas;
    CREATE(stageId, index, eraseMapDatas, usedItems);
};
EVENT(ErasePlayExtraLevel) {
    int levelId{};
    List<VMatch3::ReplaceBooster> usedItems;
    List<Shared<VMatch3::VEraseMapData>> eraseMapDatas;
    bool endLastGame{};  // another play is still on the board
    std::string mainLevelFileName;
    CREATE(mainLevelFileName, levelId, eraseMapDatas, usedItems, endLastGame);
};
EVENT(ErasePlayLevel) {
    int levelId{};
    List<VMatch3::ReplaceBooster> usedItems;
    List<Shared<VMatch3::VEraseMapData>> eraseMapDatas;
    bool endLastGame{};  // another play is still on the board
    std::string mainLevelFileName;
    VMatch3::VGameMode gameMode{};
    std::optional<Palace::NodeKey> extraInfo;  // the place of a palace level
    CREATE(mainLevelFileName, levelId, eraseMapDatas, usedItems, endLastGame, gameMode, extraInfo);
};
EVENT(ErasePlayMaster) {
    int levelId{};
    List<VMatch3::ReplaceBooster> usedItems;
    List<Shared<VMatch3::VEraseMapData>> eraseMapDatas;
    bool endLastGame{};  // another play is still on the board
    std::string mainLevelFileName;
    CREATE(mainLevelFileName, levelId, eraseMapDatas, usedItems, endLastGame);
};
// Opens the dialog before a main level.
EVENT(ErasePrepare) {
    int levelId{};
    CREATE(levelId);
};
// Opens the dialog before a level of any other mode.
EVENT(ErasePrepareLevel) {
    int LevelId{};
    VMatch3::VGameMode GameMode{};
    std::optional<Palace::NodeKey> extraInfo;  // the place of a palace level
    CREATE(LevelId, GameMode, extraInfo);
};
// What the player may do, joined by |.
EVENT(EraseSetActionAllowed) {
    VMatch3::VEraseActionType mask{};
    CREATE(mask);
};
EVENT(EraseStartChallenge) {
    int chanllengeId{}, stageId{}, index{};
    List<Shared<VMatch3::VEraseMapData>> mapDatas;
    Shared<VMatch3::VEraseMapExtraData> extraData;
    List<VMatch3::ReplaceBooster> usedItems;
    CREATE(chanllengeId, stageId, index, mapDatas, extraData, usedItems);
};
EVENT(EraseStartGame) {
    int levelId{};
    List<Shared<VMatch3::VEraseMapData>> mapDatas;
    Shared<VMatch3::VEraseMapExtraData> extraData;
    List<VMatch3::ReplaceBooster> usedItems;
    bool isEditor{};
    int constantWinId{}, playCount{};
    VMatch3::VGameMode gameMode{};
    MAKER Create(int levelId, List<Shared<VMatch3::VEraseMapData>> mapDatas,
                 Shared<VMatch3::VEraseMapExtraData> extraData, List<VMatch3::ReplaceBooster> usedItems,
                 int constantWinId, VMatch3::VGameMode gameMode, bool isEditor = false) {
        int playCount = 0;
        return FILL(levelId, mapDatas, extraData, usedItems, constantWinId, gameMode, playCount, isEditor);
    }
    MAKER CreateEditor(int levelId, Shared<VMatch3::VEraseMapData> page, List<VMatch3::ReplaceBooster> usedItems,
                       Shared<VMatch3::VEraseMapExtraData> extraData) {
        return Create(levelId, {page}, extraData, std::move(usedItems), -1, VMatch3::VGameMode::NORMAL, true);
    }
};
EVENT(EraseSyncFestivalCurrency) {
    Ptr<VMatch3::VEraseElement> element;
    CREATE(element);
};
// The number shown becomes the number needed.
EVENT(EraseSyncTargetNeedDisplay) {
    VMatch3::VLvTarget target{};
    CREATE(target);
};
// The play is over: reports how boosters were used.
EVENT(EraseTracking) {
    Shared<VMatch3::VEraseRuntimeData> runtimeData;
    CREATE(runtimeData);
};
// Out of moves: offers more.
EVENT(EraseTryContinueGame) {
    Shared<VMatch3::VEraseRuntimeData> runtime;
    Callback<bool> callback;  // whether the play goes on
    CREATE(runtime, callback);
    UNHEARD(callback(false));
};
// Before the play is lost, a video may still save it.
EVENT(EraseTryEndGame) {
    Shared<VMatch3::VEraseRuntimeData> runtime;
    Callback<bool> callback;  // whether the play goes on
    CREATE(runtime, callback);
    UNHEARD(callback(false));
};
EVENT(EraseTryPlayWithVideo) {
    bool isPreGame{};
    Callback<bool, VMatch3::ReplaceBooster> callback;
    CREATE(isPreGame, callback);
    UNHEARD(callback(false, {}));
};
EVENT(EraseWaitForInput){};  // for players that are programs
EVENT(ExtraLevelPrepare) {
    int extraLevelId{};
    CREATE(extraLevelId);
};
EVENT(FinishM3){};
// The player may begin.
EVENT(GameLevelPageStarted) {
    std::string levelPageId;
    CREATE(levelPageId);
};
EVENT(GameMatchAnimDone){};
EVENT(GameMatchWaitForInput){};
EVENT(GameTargetDisplayDialogClosed){};
// The coins of this level count so many times.
EVENT(GoldMultiply) {
    int multiply{};
    CREATE(multiply);
};
EVENT(InvalidAction){};  // a gesture beside the board
EVENT(IsInGame) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(IsM3Clear) {
    ::Callback<bool, bool> Callback;  // whether all levels are won, and whether some were left at the login
    CREATE(Callback);
    UNHEARD(Callback(false, false));
};
EVENT(LevelChestAnimationFinished){};  // neither sent nor heard yet
// Opens the dialog before a master level.
EVENT(MaterPrepare) {
    int levelId{};
    CREATE(levelId);
};
// Adds the moves or seconds that he has paid for, and the boosters that come with them.
EVENT(PurchaseContinue) {
    Row<VTableM3TimesPrice::Entry> entry;                   // what was bought, but not in the weekly challenge
    Row<VTableWeeklyChMovesWaiting::Entry> challengeEntry;  // what was bought in the weekly challenge
    VMatch3::VMapMode mode{};
    MAKER Create(Row<VTableM3TimesPrice::Entry> entry, VMatch3::VMapMode mode) {
        Row<VTableWeeklyChMovesWaiting::Entry> challengeEntry;
        return FILL(entry, challengeEntry, mode);
    }
    MAKER Create(Row<VTableWeeklyChMovesWaiting::Entry> challengeEntry, VMatch3::VMapMode mode) {
        Row<VTableM3TimesPrice::Entry> entry;
        return FILL(entry, challengeEntry, mode);
    }
};
// How fast the board plays.
EVENT(SetEraseTimeScale) {
    float timeScale{};
    CREATE(timeScale);
};
EVENT(ShowALLClearDialog){};  // there is no further level yet
// This booster would help here.
EVENT(ShowRuntimeBoosterHint) {
    std::string boosterID;
    VMatch3::VCoordinate co;
    CREATE(boosterID, co);
};
EVENT(SwapFinish){};
EVENT(UseBoosterItemDone) {
    bool success{};
    std::string boosterId;
    bool isHint{};
    int boosterNum{};
    bool isInBoosterIntro{};
    MAKER Create(bool success, std::string boosterId, bool isHint = false, int boosterNum = -1,
                 bool isInBoosterIntro = false) {
        return FILL(success, boosterId, isHint, boosterNum, isInBoosterIntro);
    }
};
EVENT(VGF_EndLevel) {
    int level{};
    CREATE(level);
};
EVENT(VGH_GameBoosterUnlockFinished){};
}  // namespace GameEvents
