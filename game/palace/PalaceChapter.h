// How far the player has come in a chapter of the palace.
#pragma once
#include "game/palace/PalaceLevelNode.h"

namespace Palace {
class PalaceChapter : public SaveRecord<PalaceChapter> {
public:
    explicit PalaceChapter(int palaceChapterId = 0);
    int PalaceChapterId() const { return _palaceChapterId; }
    std::string ToString() const;

private:
    friend class ::VPalaceProgressData;
    SAVED(int, _palaceChapterId) = 0;
    SAVED(List<PalaceLevelNode>, _passedLines);  // one for the main line, and one for each side line in view
    SAVED(List<PalaceLevelNode>, _chestNodes);   // those that he has reached
    SAVED(PalaceLevelNode, _locator);            // where the map looks when it opens
    SAVED_AS("_pe", int, _poppedEnd) = 0;        // above 0: its end has been shown
};
}  // namespace Palace
