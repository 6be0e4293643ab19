/*
 * Plays a page to its end without a player: Run starts the flow, then alternates between letting
 * the board settle and playing the move that the bot picks, until the play ends or no move goes
 * through.
 */
#include "game/match3/bots/VBotTask.h"

namespace VMatch3 {
VBotTask::VBotTask(Shared<VEraseMapData> page, Shared<VEraseMapExtraData> settings, List<ReplaceBooster> boosters,
                   int aiLevel, bool isSuccessMode)
    : HeadlessPlay(std::move(page), std::move(settings), std::move(boosters)), ai_(isSuccessMode) {
    ai_.SetAiLevel(aiLevel);
    ai_.Init(flow);
}

void VBotTask::Run() {
    flow.Start(map, true);
    List<ReplaceBooster> boosters = runtime.usedItems;
    flow.ReplaceBoosterItems(true, boosters, false);
    while (Settle() && !isEnded) {
        auto move = ai_.GetMove();
        // Returning without a move leaves the play unfinished, for which score() gives 0.
        if (!move || !PlayMove(*move, flow)) return;
    }
}

bool VBotTask::PlayMove(const VBotAI::AIMove& move, VEraseFlow& flow) {
    return move.type == VBotAI::AIMoveType::TAP ? flow.DoubleTap(move.coFrom) : flow.Swap(move.coFrom, move.coTo);
}

float VBotTask::leftMoveOrTime() const {
    return runtime.mode() == VMapMode::TIME ? runtime.timeLeft : static_cast<float>(runtime.moveLeft);
}

// A name counts once however many creators list it, and an entry whose v is 0 or less adds
// nothing.
int VBotTask::normalCount() const {
    Set<std::string> colors;
    for (auto& creator : mapData().creators)
        for (auto& element : creator.elements)
            if (element.k.starts_with("NORMAL_") && element.v > 0) colors.Add(element.k);
    return colors.Count();
}
}  // namespace VMatch3
