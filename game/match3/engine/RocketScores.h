// How much a hit on a cell advances each target of the goal, in the first two generations of rocket targeting. Whatever
// one more hit finishes is worth far more than what needs several.
#pragma once
#include "game/match3/engine/RocketRules.h"
#include "game/match3/engine/VEraseFlow.h"

namespace VMatch3 {
class RocketScores {
protected:
    RocketScores(VEraseFlow& flow, bool hasJam, bool isFirst);

    static constexpr std::array ROCKET_Level_SCORES{400000, 180000, 80000, 30000, 10000, 4000};
    static constexpr int L0 = ROCKET_Level_SCORES[0], L1 = ROCKET_Level_SCORES[1], L2 = ROCKET_Level_SCORES[2],
                         L3 = ROCKET_Level_SCORES[3], L4 = ROCKET_Level_SCORES[4], L5 = ROCKET_Level_SCORES[5];
    struct Score {
        int score, weight = 4;
    };
    struct Hit {
        explicit Hit(const VEraseCell& cell);
        int Level(VElementLayer layer) const { return RocketRules::GetTargetLevel(cell, layer); }
        bool Is(VElementGroup group) const { return object && object->group == group; }
        const VEraseCell& cell;
        const VEraseElement *object, *taker;  // who takes the blow
        bool hasWood;
        int rockets;  // on their way
    };

    // The scores above 0. With checkPass, to finish the level, only what serves the goal counts.
    List<Score> goalScores(const Hit& hit, bool checkPass) const;
    int GetRocketScoreForDecorationArea(const Hit& hit) const;
    // Rockets don't look below a cover that hides its cell, unless it is wanted itself.
    bool isNeedlessCover(const VEraseElement& top) const;
    static int baseScore(const VEraseElement& top, int obstacle, int normal, int button);

    VEraseFlow& flow_;
    const VEraseMap& map_;
    VEraseGoal& goal_;
    const bool hasJam_;

private:
    static int levelScore(int hits);  // of a target that needs so many
    // Which of the two belongs to this generation.
    int by(int first, int second) const { return isFirst_ ? first : second; }
    int value(const VEraseElement* taker, const VEraseElement* e, int first, int second) const;
    int GetTargetExtraScore(const VEraseElement* e) const;
    int total(const Hit& hit, int value, const VEraseElement* bonus) const;

    int GetRocketScoreForJam(const Hit& hit) const;
    Score GetRocketScoreForCollection(const Hit& hit) const;
    int GetRocketScoreForBubble(const Hit& hit) const;
    int GetRocketScoreForCirrusWood(const Hit& hit) const;
    int GetRocketScoreForButtonChainTarget(const Hit& hit) const;
    int GetSimpleRocketScore(const Hit& hit, VLvTarget target) const;
    int GetRocketScoreForJewelryBox(const Hit& hit) const;
    int GetRocketScoreForPackingBox(const Hit& hit) const;
    int GetRocketScoreForShell(const Hit& hit) const;
    int GetRocketScoreForGiftBox(const Hit& hit) const;
    int GetRocketScoreForButtonChain(const Hit& hit) const;
    int GetRocketScoreForPhone(const Hit& hit) const;

    const bool isFirst_;
    const int bubbleMachineExtra_;
    const List<VEraseElement*> energyBombList_;
};
}  // namespace VMatch3
