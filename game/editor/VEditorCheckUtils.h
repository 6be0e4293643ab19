// What must be right in a level before it is played, measured or saved.
#pragma once
#include "game/match3/model/VEraseMap.h"

namespace VMatch3Editor::VEditorCheckUtils {
using namespace VMatch3;
using OnError = Function<void(const std::string&)>;

// Reports the first thing that is wrong, once.
bool SaveCheck(const VEraseMapData& data, const OnError& onError);
// For who has made a board from the data already, and so knows that this is possible.
bool SaveCheck(const VEraseMapData& data, const VEraseMap& board, const OnError& onError);

// What a level still lacks before somebody can win it: a sentence for each. It may be saved all the same.
List<std::string> Unfinished(const VEraseMapData& data);

bool CheckGiftBox(const VEraseMapData& data, const VEraseMap& board);
bool CheckSpecialCreator(const VEraseMapData& data);
bool CheckIceberg(const VEraseMap& board);
bool CheckJam(const VEraseMapData& data, const VEraseMap& board);
bool CheckTargetCount(const VEraseMapData& data);
bool CheckHintSort(const std::string& hintSort, std::string& error);  // digits of HintMergeType, the best first
bool CheckSpecialCollectDrop(const VEraseMapData& data, const VEraseMap& board);  // nobody asks it yet
}  // namespace VMatch3Editor::VEditorCheckUtils
