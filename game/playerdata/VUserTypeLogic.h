// What kind of player this is, and the test group that follows from it: who is likely to pay gets other tables, once;
// groups whose test is over are merged.
#pragma once
#include "game/runtime/VLogicBase.h"

class VUserTypeLogic : public VLogicBase {
public:
    static int GetWillPayUserABTestGroup();  // for a player who is likely to pay
    static List<int> CanChangeGroupIds();
    void TryToRequestMarketTag();                 // asks whether the player will pay; a "pay" schedules the move
    static void TryToSwitch(bool resetUserCoin);  // carries out the scheduled move
    static void TryToMergeGroupSwitch();
    static std::string DumpMergedGroups();  // a line for each group that others have gone into

private:
    ON(GameEvents::TryTriggerTag, e);
    ON(GameEvents::LoginFinished);
    ON(UserDataProps::Level);
    ON(GameEvents::StoryContentFinishBi, e);
};
