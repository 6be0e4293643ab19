// Two clubs against each other: who is ahead, who has brought how much, and the chests on the way.
#pragma once
#include "engine/ui/ListView.h"
#include "game/activities/TurnEvents.h"
#include "game/brand/VBrandFace.h"
#include "game/brand/VBrandTabs.h"
#include "game/brand/contest/VBrandTourProgressBar.h"
#include "game/tournament/list/VTournamentRankItem.h"
#include "game/ui/widgets/VCountdownLabel.h"

class VBrandTourBrandInfo : public VComponentBase {
public:
    void Init(const VJson::VBrandRankData& brand);
    void ShowPkResult(bool isWinner) { WinnerGo->SetActive(isWinner); }

protected:
    NODE(VBrandFace, club);
    NODE(Text, ScoreLabel);
    NODE(SceneObject, WinnerGo);
};

class VMainBrandPkConditionPage : public VPageBase {
public:
    void Refresh() override;

protected:
    NODE(VBrandTourBrandInfo, MyBrandInfoMono, OpBrandInfoMono);
    NODE(SceneObject, MyTeamGo, OpTeamGo, SearchingGo, OfflineGo, WaitingGo, OnlineGo);
    PROP(float, lineLength) = 500;  // on which the two teams pull

private:
    void ShowList(const Shared<VJson::VBrandRankListData>& list);
    void InitBrandData(const VJson::VBrandRankListData& list);
    bool _scoreUpdated = false;
};

class VMainBrandContributionListPage : public VPageBase {
public:
    void Refresh() override;

protected:
    NODE(VBrandTourBrandInfo, MyBrandMono);
    NODE(ListView, listView);
    NODE(SceneObject, OfflineGo, WaitingGo);

private:
    void AskForMembers(const VJson::VBrandRankData& ownBrand);
    void Show(const Shared<VJson::VBrandUserRankData>& list);
    void ShowOffline();
};

class VMainBrandPkDialog : public VBrandTabs {
public:
    CLICK(OnClickHelp) { Send<VBrandTourEvent::OpenPkHelpDialog>(); }
    CLICK(OnClickTrophy);
    CLICK(OnClickStart);

protected:
    NODE(VBrandTourProgressBar, ProgressBarMono);
    NODE(VSimpleRewardBubble, TrophyBubbleMono);
    NODE(VCountdownLabel, CountdownMono);
    NODE(Text, TrophyLabel);

private:
    ON(GameEvents::ShowNewPeriod, e);
    void Start() override;
    void OnClose() override;
    ON(BrandEvents::BrandKickedOut);
    bool _hasClick = false;
};
