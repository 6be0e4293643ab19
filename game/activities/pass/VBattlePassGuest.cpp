// Won levels score for the battle pass, for a while more than usual; who has bought it has one more energy plane.
#include "game/activities/pass/VBattlePassDoublePointHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/match3/game/VEraseStepHelper.h"

using namespace VMatch3;
using Helper = VBattlePassHelper;
using DoublePoints = VBattlePassDoublePointHelper;

class VBattlePassGuest : public IEraseStepCompHandler {
    std::string ActivityTag() const override { return Helper::ActivityTag; }

    std::optional<LevelExtra> PaysMore(VGameMode, int) const override {
        const auto ratio = DoublePoints::RunningRatio();
        return ratio ? std::optional(LevelExtra{"Icon/common/Icon_Battle_Pass", Format("x{0}", *ratio)}) : std::nullopt;
    }

    void OnProcessPlayGame(int, VEraseMapExtraData& settings) override {
        if (!Helper::IsActivityOpen()) return;
        settings.Note(Helper::Begun{DoublePoints::RunningRatio()});
        auto pass = Helper::EventData()->isBoughtCredit ? Helper::GetBattlePassEntry() : nullptr;
        settings.hasExtraEnergyPlane = pass && Helper::IsHaveExtraEnergyPlane(pass);
    }

    // A win would raise its level, or the next try would score less.
    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        const bool scores = Helper::VerifyRuntimeData(play, false, true, IsMainLine);
        const bool hasMetIt = Helper::EventData()->alreadyShowStartDialog || Helper::EventData()->Poped;
        const bool isAtStake = hasMetIt && scores &&
                               (Helper::WouldLevelUp(play.levelId, play.gameMode) ||
                                Helper::EventData()->GetPlayCountByLevel(play.levelId) < Helper::AttemptOfLeastScore);
        return isAtStake ? std::optional(LevelStake()) : std::nullopt;
    }

    Ref<IEraseStepComponent> TryLoadComponent(VEraseStep step, Ref<VGameDialogBase> dialog,
                                              Shared<VEraseRuntimeData> runtime) override {
        if (step == VEraseStep::GameStart && DoublePoints::IsActivityOpen())
            return VEraseStepHelper::LoadBeside(dialog, DoublePoints::NodeTemplatePath());
        if (step == VEraseStep::InGame && runtime->Noted<Helper::Begun>() && !Helper::IsReachedMaxLevel())
            return VEraseStepHelper::LoadBeside(dialog, "Widgets/Battle_Pass_Strip", "guestsAbove");
        return nullptr;
    }
};

static const LevelGuest<VBattlePassGuest> guest(25);
