// What the second confirmation tells of the battle pass: that a win would raise its level, or score more than a later
// one.
#include "game/activities/chests/VChestUtils.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/level/dialogs/DialogParts.h"
#include "game/level/dialogs/reprompt/StakePanel.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/widgets/ControlGroup.h"

using namespace LevelDialogs;
using Helper = VBattlePassHelper;

namespace VM3GameContinueRepromptBinder {
// Stands in for the real season once MakeUp has run. A status of 1 shows the rise in level and any
// other number the two scores; isPaid counts as bought unless it is 0.
struct MadeUpSeason {
    int status = 1, isPaid = 0, score = 2, passId = 1, leftScore = 1, rightScore = 1;
};

// Init picks one of two views and fills only that one. Each number comes from _madeUp when that is
// filled, else from the helper, which is asked about the level and the mode being played.
class BattlePassBinder : public StakePanel {
    NODE(SceneObject, status1Root, status2Root);  // a win would raise its level; a later one pays less
    NODE(Text, txtDesc, txtStatus1Progress);
    NODE(Image, slrStatus1Progress);
    NODE(ControlGroup, itemInfo, chestInfo, status2From, status2To);

    void Init(Ref<VGameDialogBase>, Shared<Play> play) override {
        const bool levelsUp = _madeUp ? _madeUp->status == 1 : Helper::WouldLevelUp(play->levelId, play->gameMode);
        Translate(txtDesc, levelsUp ? "TID_CODE_CONTINUE_CONFIRM_TIPS_3" : "TID_CODE_CONTINUE_CONFIRM_TIPS_4",
                  GameUtils::Localization(EventRow()->Title));
        // The two roots are always set to opposite states, so a panel that is filled again does
        // not show both views.
        status1Root->SetActive(levelsUp);
        status2Root->SetActive(!levelsUp);
        if (levelsUp)
            ShowNextLevel();
        else
            ShowScores(*play);
    }

    void ShowScores(const Play& play) const {
        // The left number is the helper's count for this level and mode, the right one what
        // CalcAddScore returns for the same play.
        Write(status2From->txtContent,
              _madeUp ? _madeUp->leftScore : Helper::GetCurrentLevelCount(play.levelId, play.gameMode));
        Write(status2To->txtContent,
              _madeUp ? _madeUp->rightScore : Helper::CalcAddScore(play.levelId, play.gameMode, true));
    }

    void ShowNextLevel() const {
        // Read for made-up values too, so the pass's data has to exist in either case.
        const VBattlePassData& pass = *Helper::EventData();
        // The level that the win would complete: with a score that has reached level 4, all that
        // follows is about level 5.
        const int next = Helper::GetLevelByScore(_madeUp ? _madeUp->score : pass.score) + 1;
        // One number fills both halves, so a level that takes 10 points reads 10/10, in step with
        // the full bar below.
        Write(txtStatus1Progress, Format("{0}/{0}", Helper::GetScoreOnThisLevel(next)));
        slrStatus1Progress->fill = 1;  // the level is full, as the win would leave it
        const int passId = _madeUp ? _madeUp->passId : Helper::GetBattlePassEntry()->Id;
        auto level = Helper::GetBattlePassLevelEntry(passId, next);
        const bool isPaid = _madeUp ? _madeUp->isPaid != 0 : pass.isBoughtCredit;
        // ChestOf is asked the other way round: false for a player who has bought the pass, true
        // for one who has not.
        const int chestId = Helper::ChestOf(level, !isPaid);
        // This call both tests the chest and fills the image; its answer then decides which of the
        // two cells is seen.
        const bool isPortrait = ShowPortrait(chestId, chestInfo->imgContent);
        chestInfo->Root()->SetActive(isPortrait);
        itemInfo->Root()->SetActive(!isPortrait);
        if (!isPortrait) ShowChest(chestId, *itemInfo);
    }

    // False when the chest holds anything but one portrait or frame.
    static bool ShowPortrait(int chestId, const Ref<Image>& image) {
        const auto rewards = VChestUtils::AllThatMayCome(VTableManager::GetChestByID(chestId));
        // Leaving here for any count but one also keeps an empty list from being read at its first
        // place.
        if (rewards.Count() != 1) return false;
        auto item = rewards[0].ItemEntry;
        const VItemType type = VUserDataUtils::GetSubType(item);
        if (type == VItemType::HEAD_FRAME) image->sprite = item->Icon;
        // A frame has its sprite by now and answers true; any other thing answers false, with the
        // image untouched.
        if (type != VItemType::HEAD_SCULPTURE) return type == VItemType::HEAD_FRAME;
        const std::string portrait = VGameTableTools::GetAvatarIconPath(item);
        // A portrait without a path still counts as one, so the chest's cell stays hidden and the
        // image is left as it was.
        if (!portrait.empty()) GameUtils::ShowAvatar(portrait, image);
        return true;
    }

    // A chest with a closed icon is shown by that icon, without text. For one without, the first
    // item and its amount stand for the whole, so ItemId and Num need at least one entry each.
    static void ShowChest(int chestId, ControlGroup& cell) {
        auto chest = VTableManager::GetChestByID(chestId);
        ShowIf(cell.txtContent, chest->IconClose.empty());
        // Turned off before the early return, or a cell filled earlier could keep its mark beside
        // a chest's icon.
        ShowIf(cell.imgSubContent, false);
        if (!chest->IconClose.empty()) return VGameTableTools::ShowChestIcon(false, chestId, cell.imgContent, false);
        auto item = VTableManager::GetItemByID(chest->ItemId[0]);
        const VItemType type = VUserDataUtils::GetSubType(item);
        // For these two kinds the number is a length of time and is written as such; for others a
        // 3 is simply written as 3.
        const bool lasts = type == VItemType::UNLIMITED_BOOSTER || type == VItemType::UNLIMITED_ENERGY;
        cell.imgContent->sprite = item->Icon;
        Write(cell.txtContent,
              lasts ? GameUtils::UnlimitedEnergyDurationToHMS(chest->Num[0]) : std::to_string(chest->Num[0]));
        ShowIf(cell.imgSubContent, type == VItemType::UNLIMITED_BOOSTER);
    }

    // Empty until MakeUp is called; while it is filled, its values win over the helper's.
    std::optional<MadeUpSeason> _madeUp;
    List<MadeUp> MakeUp() override {
        // The season is built inside _madeUp, so it outlives this call; calling again starts from
        // the defaults.
        MadeUpSeason& season = _madeUp.emplace();
        return {{"status (1/2)", season.status}, {"isPaid (0/1)", season.isPaid}, {"score", season.score},
                {"passId", season.passId},       {"leftScore", season.leftScore}, {"rightScore", season.rightScore}};
    }
};
}  // namespace VM3GameContinueRepromptBinder
TYPE_NAME(VM3GameContinueRepromptBinder::BattlePassBinder, "BattlePassBinder");
