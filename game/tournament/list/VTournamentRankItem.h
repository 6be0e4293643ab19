// A row of a tournament's ranking: content/Widgets/Tournament_Row.yaml.
#pragma once
#include "engine/motion/Tween.h"
#include "game/shell/profile/VPlayerFace.h"
#include "game/tables/VTableManager.h"
#include "game/tournament/UIRankItemData.h"
#include "game/tournament/VRankPlace.h"
#include "game/ui/widgets/BaseRankItemComponent.h"

class VTournamentRankItem : public BaseRankItemComponent {
public:
    MEMBER_ENUM(RankSubType, Self, TopThree, Other)

    void Init() override;
    void SetItemData(int index, Shared<UIRankItemData> data) override;
    virtual void ShowSelfOffline();       // the player himself, when there is no ranking
    virtual void ShowSelfRank(int rank);  // another place than his data says, from 0

    int64_t GetRank() const { return _thisRank; }
    Vector3 GetRewardPosition() const;
    CLICK(OnClickReward);
    CLICK(OnClickInfo);

    // ---- what it does before the player's eyes ----
    void Reveal();  // it rises into its place
    void Conceal() { Root->SetActive(false); }
    void StandStill();                          // as it is when nothing moves
    float Lift();                               // answers how many seconds it takes
    float PutDown();                            // answers how many seconds it takes
    void PlayJoinEffect();                      // this is where he stands now
    void SetFakeScore(int addScore);            // as before these points
    float PlayAddScoreAnimation(int addScore);  // counts the new points up; answers how many seconds it takes

protected:
    virtual bool IsOwn(const UIRankItemData& data) const;  // the player's row
    virtual void ShowWho(const UIRankItemData& data) { player->Show(data); }
    virtual int GetRankHasReward();  // so many places earn something
    virtual void SetRewardIcon(int rank);
    virtual Row<VTableTournament::Entry> GetTournamentEntry();
    void SetRankSubItemShow(RankSubType type);
    void ShowPlace(int64_t rank);

    NODE(SceneObject, Root);     // all that is seen of it
    NODES(SceneObject, plates);  // by RankSubType
    NODE(VRankPlace, place);
    OPTIONAL_NODE(VPlayerFace, player);  // a row of clubs has none
    NODE(Text, score);
    NODE(SceneObject, rewardRoot);
    NODES(SceneObject, rewards);  // of the first three places, and of all others

    static constexpr int NOBODY_KNOWS = 999;  // stands for a place that nobody knows; clubs show a dash instead
    int64_t _thisRank = 0;
    int _maxRank = 0;  // the last place that is written as a number

private:
    Tween _counting;
};
