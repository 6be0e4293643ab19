// The win streak in the main levels: it grows with each win, ends or drops with a loss, and its row says what the board
// starts with.
#include "game/activities/streak/VConstantWinHelper.h"
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/level/dialogs/reprompt/StakePanel.h"
#include "game/resources/VResourceManager.h"
#include "game/ui/widgets/ControlGroup.h"

using namespace VMatch3;
using Helper = VConstantWinHelper;

class VConstantWinGuest : public IEraseStepCompHandler {
    std::string ActivityTag() const override { return Helper::activityTag; }

    void OnProcessPlayGame(int, VEraseMapExtraData& settings) override {
        settings.constantWinEntry = Helper::GetConstantWinEntry();
        if (Helper::Data().IsOpen())  // until the result is in: who quits the game in a level has lost it
            Helper::Data().MarkLevelBegun();
    }

    void OnPlayCancelled() override { Helper::Data().ForgetLevelBegun(); }

    std::optional<LevelStake> AtStake(const VEraseRuntimeData& play) const override {
        const bool isAtStake = play.extraMapData->constantWinEntry && Helper::Data().constantWinCount() > 0;
        return isAtStake ? std::optional(LevelStake()) : std::nullopt;
    }

    void OnProcessGameSuccess(Shared<VEraseRuntimeData> runtime) override {
        VUserConstantWinData& streak = Helper::Data();
        streak.ForgetLevelBegun();  // also while it is closed, as until a new bundle has come
        if (!streak.IsOpen() || streak.id() != runtime->constantWinId) return;
        const int before = streak.Level();
        streak.SetConstantWinCount(streak.constantWinCount() + 1);
        streak.clearWin = false;
        if (streak.Level() != before) Helper::ReportLevelChange(before);
    }

    void OnProcessGameFail(Shared<VEraseRuntimeData>, VEraseExitOption) override {
        VUserConstantWinData& streak = Helper::Data();
        if (!streak.IsOpen()) return;
        const int before = streak.Level();
        const bool hadWins = streak.constantWinCount() > 0;
        streak.ClearComboWin();
        if (hadWins)
            Helper::ReportLevelChange(before);
        else
            streak.clearWin = false;  // there is no loss to show
    }
};

static const LevelGuest<VConstantWinGuest> guest(2);

// ---- the second confirmation ----
namespace VM3GameContinueRepromptBinder {
struct MadeUpStreak {
    int status = 1, wins = 1;
    std::string type = "reduce_special";
};

class ConstantWinBinder : public StakePanel {
    NODE(SceneObject, status1Root);  // the streak would end
    NODE(SceneObject, status2Root);  // the streak would drop to a lower tier
    NODE(ControlGroup, constWinStatus, constWinStatusFrom, constWinStatusTo);
    PROP(List<std::string>, rankImages);  // by tier

    void Init(Ref<VGameDialogBase>, Shared<VEraseRuntimeData>) override {
        const auto tiers = _madeUp ? Helper::GetConstantWinEntries(_madeUp->type) : Helper::GetConstantWinEntries();
        const int reached = _madeUp ? Helper::LevelOf(tiers, _madeUp->wins) : Helper::Data().Level();
        const int tier = std::max(0, std::min(reached, tiers.Count() - 1));
        const bool ends = _madeUp ? _madeUp->status == 1 : WouldEnd();
        status1Root->SetActive(ends);
        status2Root->SetActive(!ends);

        ControlGroup& current = ends ? *constWinStatus : *constWinStatusFrom;
        current.imgContent->sprite = current.imgFrame->sprite = LoadSprite(rankImages[tier]);
        LevelDialogs::ShowIf(current.imgSubContent, true);
        if (ends) return;
        const int lowerTier = std::max(0, Helper::LevelOf(tiers, tiers[tier]->ReduceLevel));
        constWinStatusTo->imgContent->sprite = LoadSprite(rankImages[lowerTier]);
        LevelDialogs::ShowIf(constWinStatusTo->imgSubContent, false);
    }

    static bool WouldEnd() {
        const VUserConstantWinData& streak = Helper::Data();
        if (Helper::IsReducing(streak.winType())) return streak.Level() == 0;
        return streak.winType() != VConstantWinType::INVALID && streak.constantWinCount() > 0;
    }

    std::string LoadSprite(const std::string& icon) const {
        auto event = EventRow();
        const bool isBundled = event && !event->OtaBundle.empty();
        const std::string path =
            isBundled ? Format("Event/{0}/Icon/{1}", event->OtaBundle, icon) : Format("Icon/reprompt/{0}", icon);
        const std::string sprite = VResourceManager::CreateSync<Sprite>(path);
        if (sprite.empty()) Log::Error("{0} is missing for {1} {2}", path, confirm->Id, confirm->TemplateName);
        return sprite;
    }

    std::optional<MadeUpStreak> _madeUp;
    List<MadeUp> MakeUp() override {
        MadeUpStreak& streak = _madeUp.emplace();
        return {{"status (1/2)", streak.status}, {"winCount", streak.wins}, {"winType", streak.type}};
    }
};
}  // namespace VM3GameContinueRepromptBinder
TYPE_NAME(VM3GameContinueRepromptBinder::ConstantWinBinder, "ConstantWinBinder");
