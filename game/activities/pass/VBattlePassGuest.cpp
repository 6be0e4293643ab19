// Whether a level feeds the battle pass, and that it pays more for a while.
#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/match3/game/VEraseStepHelper.h"

using namespace VMatch3;
using DoublePoints = VBattlePassDoublePointHelper;

class VBattlePassGuest : public IEraseStepCompHandler {
    void OnProcessPlayGame(int, VEraseMapExtraData& settings) override {
        if (VBattlePassHelper::IsActivityOpen()) {
            settings.isBattlePassOpen = true;
            settings.isBattlePassBoughtCredit = VBattlePassHelper::EventData()->isBoughtCredit;
        }
        if (DoublePoints::IsActivityOpen()) {
            settings.IsBattlePassDoublePointOpen = true;
            settings.BattlePassPointsRatio = DoublePoints::DoublePointCfg()->PointsRatio;
        }
    }

    Ref<IEraseStepComponent> TryLoadComponent(VEraseStep step, Ref<VGameDialogBase> dialog,
                                              Shared<VEraseRuntimeData>) override {
        const bool isDue = step == VEraseStep::GameStart && DoublePoints::IsActivityOpen();
        return isDue ? VEraseStepHelper::LoadBeside(dialog, DoublePoints::NodeTemplatePath()) : nullptr;
    }
};

static const LevelGuest<VBattlePassGuest> guest(25);
