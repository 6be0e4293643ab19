// The rules of the palace's win streak, as its levels apply them.
#pragma once
#include "game/activities/PeriodOfPlayer.h"
#include "game/activities/streak/VConstantWinPalaceData.h"
#include "game/playerdata/VUserData.h"

class VGameConstantWinBaseDialog;

class VConstantWinPalaceHelper : public PeriodOfPlayer<VConstantWinPalaceHelper> {
public:
    static constexpr const char* ActivityTag = "constant_win_palace";
    static Ptr<VConstantWinPalaceData> EventData() { return VUserData::Current()->ConstantWinPalaceData.get(); }
    static int GetConstantWinLevel(int wins) { return EventData()->GetConstantWinLevel(wins); }
    static std::string TemplatePath(const std::string& name);  // of its event's bundle, or one that all have

    static void ProcessGameSuccess();
    static void ProcessGameFail();
    static void ProcessConstantWinWhenForceQuit();

    static Ref<VGameDialogBase> ShowConstantWinDetailDialog();
    static Ref<VGameConstantWinBaseDialog> ShowInGameConstantWinDialog();
};
