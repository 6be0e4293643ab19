#include "game/palace/jigsaw/VMainPalacePuzzleDialogList.h"

#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/jigsaw/VJigsawData.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/palace/jigsaw/VMainPalacePuzzleDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalacePuzzleDialogList, "VMainPalacePuzzleDialogList");
TYPE_NAME(VMainPalacePuzzleDialogListItem, "VMainPalacePuzzleDialogListItem");

using Helper = VJigsawHelper;
using Item = VMainPalacePuzzleDialogListItem;

// ---- the list ----
// Who has seen it needs no further notice of what is done.
void VMainPalacePuzzleDialogList::Init() {
    const int jigsawId = Helper::JigsawData().JigsawId();
    if (Helper::HasQuests()) Helper::JigsawData().TryRefreshQuest(jigsawId);
    List<int> quests;
    for (auto& quest : Helper::JigsawData().Quests(jigsawId))
        if (VTableManager::GetPalaceQuestByID(quest._quest)) quests.push_back(quest._quest);
    std::ranges::stable_sort(quests, {}, [](int id) { return VTableManager::GetPalaceQuestByID(id)->QuestOrder; });
    _itemPool.template_ = questTemplate;
    _itemPool.Display(quests, questTemplate->object->Parent(), [](auto item, int questId, int) {
        item->Init(questId);
        return true;
    });
    Helper::JigsawData().EraseAvailable(jigsawId);
}

// ---- a quest ----
void Item::Init(int questId) {
    cfg = VTableManager::GetPalaceQuestByID(questId);
    VLocalizeLabel::SetText(description, cfg->QuestDesc, cfg->Condition);
    mainIcon->sprite = cfg->QuestIcon;
    auto reward = VTableManager::GetChestByID(cfg->RewardChestId);
    pieces->text = reward ? GameUtils::FormatX(reward->GetNumByIndex(0)) : "";
    UpdateItemStatus();
}

void Item::UpdateItemStatus() {
    auto quest = Helper::JigsawData().QuestOf(Helper::JigsawData().JigsawId(), cfg->Id);
    const bool isDone = quest && quest->RewardDone();
    const bool isReached = quest && quest->_condition >= cfg->Condition;
    rewardDone->SetActive(isDone);
    rewardAvailable->SetActive(!isDone && isReached);
    progress->object->SetActive(!isDone && !isReached);
    progress->text = Format("{0}/{1}", quest ? quest->_condition : 0, cfg->Condition);
}

void Item::OnClaim() {
    const int jigsawId = Helper::JigsawData().JigsawId();
    if (!Helper::JigsawData().SetQuestDone(jigsawId, cfg->Id)) return UpdateItemStatus();
    const int before = SavedPalace::PalaceData().PalaceDebrisCount();
    ChestRewards::GrantAndFlyAfter(object->GetAbove<VMainPalacePuzzleDialog>(),
                                   ChestRewards::Draw({cfg->RewardChestId}), "palace_quest");
    const int after = SavedPalace::PalaceData().PalaceDebrisCount();
    UpdateItemStatus();
    FlyEffect(after - before);
    const auto quests = Helper::JigsawData().Quests(jigsawId);
    const auto claimed = std::ranges::count_if(quests, &VJigsawData::Quest::RewardDone);
    Send(BiEvents::VGB_PalacePuzzleGain::Create(std::to_string(Helper::JigsawData().EventId()),
                                                std::to_string(Helper::JigsawData().ID()), after - before, after,
                                                cfg->Id, cfg->QuestType, static_cast<int>(claimed)));
    Send(GameEvents::PlaySound::Create("palace_jigsaw_get_task_reward"));
}

// The pieces react when it has arrived.
void Item::FlyEffect(int count) {
    auto dialog = object->GetAbove<VMainPalacePuzzleDialog>();
    auto debris = VJigsawHelper::LoadTemplate("fx_palace_puzzle_fly");
    if (!debris) return;
    debris->SetParent(dialog->object);
    debris->scale = {1, 1, 1};
    PlayObjectAnimation(debris, "Fx_yaoshi_appear");
    auto arrived = loose([debris, count] {
        Destroy(debris);
        Send(JigsawEvents::AddPuzzleDebrisItem::Create(count));
    });
    Send(GameEvents::FlyEffectAnim::Create(debris, rewardDone->WorldPosition(), dialog->DebrisTarget(), arrived, false,
                                           0.2f, false, 1, 0));
}
