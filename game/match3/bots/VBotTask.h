// One play of a page by the bot, from its start to its end within one call. It is kept for its results.
#pragma once
#include "game/match3/bots/HeadlessPlay.h"
#include "game/match3/bots/VBotAI.h"

namespace VMatch3 {
class VBotTask : public HeadlessPlay {
public:
    VBotTask(Shared<VEraseMapData> page, Shared<VEraseMapExtraData> settings, List<ReplaceBooster> boosters,
             int aiLevel, bool isSuccessMode);
    void Run();

    // A play that the bot could not finish counts as lost.
    int score() const { return isEnded ? runtime.levelScore : 0; }
    float leftMoveOrTime() const;
    const VEraseGoal& eraseGoal() const { return runtime.goal; }
    const VEraseMapData& mapData() const { return runtime.mapData(); }
    int shuffCount() const { return runtime.autoShuffCount; }
    int normalCount() const;  // the colours that the page can bring

    static bool PlayMove(const VBotAI::AIMove& move, VEraseFlow& flow);  // false when the board refuses it

private:
    VBotAI ai_;
};
}  // namespace VMatch3
