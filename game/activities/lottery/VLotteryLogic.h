// Opens the lottery with its period, and asks the server for its draws. An answer that is lost costs nothing: the next
// request names the same draw, and gets the same prize.
#pragma once
#include "engine/data/JsonFwd.h"
#include "game/activities/EventNow.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VLogicBase.h"

class VLotteryLogic : public VLogicBase {
    ON(GameEvents::CommitALottery, e);
    ON(GameEvents::QueryFinalLotteryResult, e);

    void registerEvents() override;
    void Follow(const EventNow& now);
    void AskForMissedResult();
    static void LeaveTicket();

    struct Question {
        int count = 0;  // draws of that day before this one
        int dayIndex = 0;
        GameDate when;
    };
    void TakeReply(const Question& question, const Json& reply, const List<Shared<VJson::reward>>& rewards);
    bool _isDrawing = false, _isAskingForResult = false;
};
