// A guest of levels that score for the player's club: a point for each one won, or one for each piece of a kind.
#pragma once
#include "game/match3/game/VEraseStepHelper.h"

class ClubPointsGuest : public VMatch3::IEraseStepCompHandler {
protected:
    using Play = VMatch3::VEraseRuntimeData;
    static bool IsForLevel(const std::string& target);  // each level won is a point, whatever pieces it has

    virtual std::string TargetOf(const VMatch3::VEraseMapExtraData& settings) const = 0;  // empty: it scores nothing
    virtual int CountLevel(Play& play) const = 0;
    virtual void AddScore(const Play& play, int score) const = 0;

    // What the last level has scored, until the home screen shows it.
    virtual int TakeLastScore() const = 0;
    virtual void SetLastScore(int score) const = 0;

private:
    void OnProcessGameSuccess(Shared<Play> play) final;
    void OnProcessBonus(Shared<Play> play) final;
    int TakeNewPieces(Play& play) const;
};
