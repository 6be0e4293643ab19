#include "game/story/tutorials/RunningLevel.h"

#include "game/level/VEraseManager.h"
#include "game/level/VEraseMapController.h"
#include "game/match3/game/VEraseMapExtraData.h"
#include "game/match3/game/VEraseRuntimeData.h"

using VMatch3::VEraseManager;

std::optional<RunningLevel> RunningLevel::Now() {
    auto play = VEraseManager::CurrentPlay();
    if (!play) return std::nullopt;
    bool isOfPalace = play->gameMode == VMatch3::VGameMode::PALACE && play->extraMapData;
    return RunningLevel{play->levelId, play->gameMode, play->mapData().IsCoinLevel(),
                        isOfPalace ? play->extraMapData->extraInfo : std::nullopt};
}

bool RunningLevel::HasBoard() { return VEraseManager::eraseController && VEraseManager::eraseController->eraseMap(); }
Vector2 RunningLevel::MiddleOfCell(Vector2 cell) { return VEraseManager::GetWorldPosByCoordinate(cell.x, cell.y); }
