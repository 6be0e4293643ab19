// A ranking of VTournamentRankItems, which appear one after the other, and in which the player's own row climbs.
#pragma once
#include "game/tournament/RankListView.h"

class VTournamentRankItem;

class ClimbingRankListView : public RankListView {
public:
    // The rows in view come one by one, from the top. Then the player's counts up to its new points.
    Routine Appear(int addScore = 0);
    // The player's row goes from an earlier place, counted from 0, to its own, so many seconds long.
    Routine Climb(int from, float seconds, int addScore = 0);

    Ref<VTournamentRankItem> ShownRow(int dataIndex) const;  // none when it is not in view
    Ref<VTournamentRankItem> OwnRow() const { return ShownRow(_selfIndex); }

    Shared<ListRow> OnGetItemByIndex(ListView& listView, int index) override;
    float CalculateSelfPosY() const override;
    float ViewHeight() const { return loopListView->ViewRect()->Size().y; }

private:
    void BeginMove();
    void EndMove();
    void ShowClimber(int atPlace);
    void PlaceClimber(float top);
    Routine PassOthers(int from, float fromTop, float seconds);
    float TopInView(int dataIndex) const;  // from the view's upper edge, and never outside of the view

    Ref<VTournamentRankItem> _climber;  // a copy of the own row, above the others
    bool _isClimbing = false;
};
