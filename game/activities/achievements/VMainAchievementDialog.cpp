#include "game/activities/achievements/VMainAchievementDialog.h"

#include "game/activities/achievements/VAchievementHelper.h"
#include "game/activities/achievements/VAchievementItem.h"
#include "game/activities/achievements/VMainAchievementRewardDialog.h"
#include "game/activities/chests/ChestRewards.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainAchievementDialog, "VMainAchievementDialog");

static VAchievementData& achievementRecord() { return VAchievementHelper::AchievementData(); }

void VMainAchievementDialog::Init() {
    _currentSelectEntry = nullptr;
    if (std::exchange(_initialized, true)) {
        achievementChest->UpdateAnimation();
        return InitList(false);
    }
    achievementRecord().MarkAllAcommplishedUnNoticed();
    InitList(true);
    InitTotalScore();
}

void VMainAchievementDialog::Frame() {
    if (_achievementScoreAnim) _achievementScoreAnim->Update();
}

void VMainAchievementDialog::InitTotalScore() {
    const int score = achievementRecord().AchievementScore();
    if (_achievementScoreAnim) {
        _achievementScoreAnim->ChangeTo(score);
    } else {
        _achievementScoreAnim.emplace(NumberAnim::IncType::VALUE, "###,###", 0, UINT32_MAX, score);
        _achievementScoreAnim->AddUIText(txtTotalScore);
        _achievementScoreAnim->SetSpeed(1);
    }
    auto chest = VAchievementHelper::GetCurrentChest();
    goChestLine->SetActive(bool(chest));
    if (!chest) return;
    const bool isAnother = achievementChest->Config() && achievementChest->Config() != chest;
    achievementChest->SetChestState(achievementRecord().IsChestOpenable(chest->Id),
                                    achievementRecord().IsChestOpened(chest->Id), chest);
    if (isAnother)
        PlayObjectAnimation(achievementChest->object, "main_manage_achievement_page_chest_ani_change",
                            [this] { achievementChest->UpdateAnimation(); });
    imgScoreFg->fill = std::min(1.f, static_cast<float>(score) / static_cast<float>(std::max(chest->RequestNum, 1)));
}

// ---- the list ----

void VMainAchievementDialog::InitList(bool create) {
    _sortedAchievements = VGameTableTools::GetFilterSameTypeAchievementList();
    std::ranges::stable_sort(_sortedAchievements, {}, [](auto& row) {
        return std::tuple(achievementRecord().IsAchievementClaimed(row->Id),
                          !achievementRecord().IsAchievementAcommplished(row->Id), row->Order);
    });
    if (_sortedAchievements.empty()) return;
    _currentSelectEntry = _sortedAchievements.front();
    if (create) {
        loopListView->Init(_sortedAchievements.Count(),
                           [this](ListView& view, int index) { return OnGetItemByIndex(view, index); });
    } else {
        loopListView->SetItemCount(_sortedAchievements.Count());
        loopListView->RefreshAllShown();
    }
    RefreshContent();
    InitPicAnimNode(0);
}

Shared<ListRow> VMainAchievementDialog::OnGetItemByIndex(ListView& view, int index) {
    if (!_sortedAchievements.Has(index)) return nullptr;
    const Entry entry = _sortedAchievements[index];
    auto row = view.NewRow("achievementitem");
    auto item = row->object->Get<VAchievementItem>();
    item->Init(entry, loose([page = Ref(this), entry] { page->OnSelectAchievement(entry); }));
    item->SetSelected(index == IndexOfSeries(_currentSelectEntry));
    return row;
}

int VMainAchievementDialog::IndexOfSeries(Entry entry) const {
    if (const int index = _sortedAchievements.IndexOf(entry); index >= 0) return index;
    for (auto tier : VGameTableTools::GetAchievementEntryListOfType(entry->Id))
        if (_sortedAchievements.Contains(tier)) return _sortedAchievements.IndexOf(tier);
    return -1;
}

void VMainAchievementDialog::OnSelectAchievement(Entry entry) {
    if (_isShowingClaim || entry == _currentSelectEntry) return;
    _currentSelectEntry = entry;
    for (auto& row : loopListView->Shown()) {
        auto item = row->object->Get<VAchievementItem>();
        item->SetSelected(item->AchievementEntry() == entry);
    }
    RefreshContent();
    InitPicAnimNode(0);
}

// ---- the chosen one ----

void VMainAchievementDialog::RefreshContent() {
    VLocalizeLabel::SetText(txtDesc, _currentSelectEntry->Desc, _currentSelectEntry->Param);
    InitPic();
    InitProgress();
    InitRewards();
    InitButtonState();
}

void VMainAchievementDialog::InitPic() {
    if (!VAchievementHelper::IsResourceLoadedAndLatest()) return;
    imgPic->overrideSprite = VResourceManagerEx::LoadImageOrRaw(_currentSelectEntry->Pic + "_lock");
    imgPicUnlock->overrideSprite = VResourceManagerEx::LoadImageOrRaw(_currentSelectEntry->Pic);
}

void VMainAchievementDialog::InitProgress() {
    const int target = _currentSelectEntry->Param;
    VLocalizeLabel::SetText(txtProgress, "TID_CODE_ACHIEVEMENT_PROGRESS",
                            std::min(achievementRecord().GetProgress(_currentSelectEntry->Id), target), target);
    goProgress->SetActive(!achievementRecord().IsAchievementClaimed(_currentSelectEntry->Id));
}

void VMainAchievementDialog::InitRewards() {
    GameUtils::RemoveAllChildren(rewardGrid);
    const auto chest = VTableManager::GetChestByID(_currentSelectEntry->RewardChest);
    ChestRewards::FillCells(VChestUtils::AllThatMayCome(chest), rewardTemplate, rewardGrid);
    txtScore->text = Format("x{0}", _currentSelectEntry->RewardAchievement);
    goIntegral->SetActive(_currentSelectEntry->RewardAchievement > 0);
}

void VMainAchievementDialog::InitButtonState() {
    const bool isAccomplished = achievementRecord().IsAchievementAcommplished(_currentSelectEntry->Id);
    const bool isClaimed = achievementRecord().IsAchievementClaimed(_currentSelectEntry->Id);
    goCollect->SetActive(isAccomplished && !isClaimed);
    goFinished->SetActive(isClaimed && !VGameTableTools::GetNextAchievementEntry(_currentSelectEntry));
    goUnfinish->SetActive(!isAccomplished && !isClaimed);
}

Ref<VMainAchievementPicAnimNode> VMainAchievementDialog::CurrentAnimNode() const {
    const int pieces = VAchievementHelper::GetAchievementListCountOfType(_currentSelectEntry->Id);
    for (auto& node : animNodes)
        if (node->animCount() == pieces) return node;
    return nullptr;
}

void VMainAchievementDialog::InitPicAnimNode(int offset) {
    const int id = _currentSelectEntry->Id;
    const int shown = offset + VAchievementHelper::GetAchievementEntryIndexOfType(id) +
                      (achievementRecord().IsAchievementClaimed(id) ? 1 : 0);
    auto current = CurrentAnimNode();
    for (auto& node : animNodes) node->object->SetActive(node == current);
    if (current) current->InitAnimState(_currentSelectEntry->Type, shown);
    PlayObjectAnimation(imgPicUnlock->object,
                        shown < VAchievementHelper::GetAchievementListCountOfType(id) ? "pic_hide" : "pic_show");
}

void VMainAchievementDialog::OnClickReward() {
    if (_isShowingClaim || !_currentSelectEntry) return;
    const int id = _currentSelectEntry->Id;
    if (achievementRecord().IsAchievementClaimed(id) || !achievementRecord().IsAchievementAcommplished(id)) return;
    PlaySound("ui_achievement_click");
    if (VGameTableTools::GetUntriggeredStoryForAchievement(id)) {
        Send(GameEvents::RetriggerAchievementStory::Create(id));  // the story opens that dialog at its end
        return;
    }
    const bool showsPicture = VAchievementHelper::IsResourceLoadedAndLatest() &&
                              !VGameTableTools::GetNextAchievementEntry(_currentSelectEntry);
    VUIManager::PushDialog<VMainAchievementRewardDialog>(showsPicture ? "Main_Achievement_Reward_Big_Dialog"
                                                                      : "Main_Achievement_Reward_Small_Dialog")
        ->Init(id);
}

// ---- after a claim ----

void VMainAchievementDialog::On(GameEvents::PalyAchievementClaimAnim& e) {
    auto claimed = VTableManager::GetAchievementByID(e.achievementId);
    if (!claimed || !object->Active()) return;  // Init shows the outcome
    _currentSelectEntry = claimed;
    _isShowingClaim = true;
    if (e.fromMain)
        ShowClaimOfStory(claimed);
    else
        ShowClaim(claimed);
}

void VMainAchievementDialog::ShowClaimOfStory(Entry claimed) {
    RefreshContent();
    InitPicAnimNode(-1);
    goFinished->SetActive(false);
    loopListView->MoveTo(std::max(0, IndexOfSeries(claimed)));
    loopListView->RefreshAllShown();
    auto showNext = [this, claimed] {
        if (!gone()) ShowClaim(claimed);
    };
    RoutineExtensions::DoDelay(own(showNext), 0.5);
}

void VMainAchievementDialog::ShowClaim(Entry claimed) {
    Send<GameEvents::DisableManageClick>();
    auto next = VGameTableTools::GetNextAchievementEntry(claimed);
    if (next) {
        GoOnToTier(next);
        AddPiece(claimed, {});
    } else {
        loopListView->RefreshAllShown();
        RefreshContent();
        goFinished->SetActive(false);
        if (CurrentAnimNode())
            AddPiece(claimed, [this] { Stamp(); });
        else
            ShowWholePicture([this] { Stamp(); });
    }
    auto endAnimation = [this] {
        if (!gone()) _isShowingClaim = false;
        Send<GameEvents::EnableManageClick>();
    };
    RoutineExtensions::DoDelay(own(endAnimation), next ? 2 : 2.5);
}

void VMainAchievementDialog::GoOnToTier(Entry next) {
    const int index = IndexOfSeries(_currentSelectEntry);
    _currentSelectEntry = next;
    RefreshContent();
    if (index < 0) return;
    _sortedAchievements[index] = next;
    loopListView->RefreshAllShown();
    if (auto row = loopListView->RowAt(index))
        PlayObjectAnimation(row->object, "Main_Manage_Achievement_Page_achievementitem_ani");
}

void VMainAchievementDialog::AddPiece(Entry claimed, Action callback) {
    const int index = VAchievementHelper::GetAchievementEntryIndexOfType(claimed->Id);
    auto node = CurrentAnimNode();
    if (node && index < node->animCount())
        node->PlayAnimForIndex(index, std::move(callback));
    else
        callback();
}

void VMainAchievementDialog::ShowWholePicture(Action callback) {
    PlayObjectAnimation(imgPicUnlock->object, "pic_all");
    PlaySound("ui_achievement_puzzle_finish");
    Delay(VMainAchievementPicAnimNode::WholePictureSeconds, std::move(callback));
}

void VMainAchievementDialog::Stamp() {
    goFinished->SetActive(true);
    PlaySound("ui_achievement_stamp");
    PlayObjectAnimation(goFinished, "Main_Manage_Achievement_Page_finsh_ani");
}
