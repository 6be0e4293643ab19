#include "game/palace/jigsaw/VJigsawData.h"

#include "engine/data/Codec.h"
#include "game/activities/chests/PayUnasked.h"
#include "game/palace/SavedPalace.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/jigsaw/VJigsawHelper.h"
#include "game/playerdata/SetAside.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/VTimeUtils.h"

using Jigsaw::PalaceQuestPackage;
using Quest = VJigsawData::Quest;

VJigsawData::JigsawQuest::JigsawQuest() = default;
VJigsawData::VJigsawData(Ref<VUserData> userData) : SaveRecord(userData) {}

// ---- the period ----
// What was laid stays from one period to the next, as long as the pictures are of the same kind.
void VJigsawData::Open(int uniqueId, int eventId, int jigsawId, bool isNew) {
    _isOpen = true;
    const bool isSame = _id == uniqueId && _eventId == eventId && _jigsawId == jigsawId;
    if (isSame && !isNew) return;
    _id = uniqueId;
    _eventId = eventId;
    _jigsawId = jigsawId;
    if (isNew) {
        Poped = false;
        IsShowEnd = false;
        auto row = VTableManager::GetJigsawPuzzleByID(jigsawId);
        if (row && row->PuzzleType != _puzzleType) {
            _puzzleList.clear();
            _puzzleDebris.Clear();
            _puzzleType = row->PuzzleType;
        }
        _curPuzzleIndex = VJigsawHelper::GetCurPuzzleIndex();
    }
    NotifyDataChange();
}

// ---- pictures and their pieces ----
// A chapter that is announced later brings a picture where there was none.
int VJigsawData::CurPuzzleIndex() const {
    return _curPuzzleIndex >= 0 ? _curPuzzleIndex : VJigsawHelper::GetCurPuzzleIndex();
}

bool VJigsawData::HasPiece(int puzzleIndex, int index) const {
    auto pieces = _puzzleDebris.Find(puzzleIndex);
    return pieces && pieces->Contains(index);
}

bool VJigsawData::IsPuzzleDebrisClaimed(int index) const { return HasPiece(CurPuzzleIndex(), index); }
int VJigsawData::CurrentPuzzleIdFinishDebris(int puzzleIndex) const {
    auto pieces = _puzzleDebris.Find(puzzleIndex);
    return pieces ? pieces->Count() : 0;
}

bool VJigsawData::CanActivePuzzleDebris() const {
    auto row = VTableManager::GetJigsawPuzzleByID(_jigsawId);
    const int picture = row ? CurPuzzleIndex() : -1;
    if (picture < 0) return false;
    const int has = SavedPalace::PalaceData().PalaceDebrisCount();
    for (int i = 0; i < row->PuzzleDebrisCount; ++i)
        if (row->PuzzleDebris[i] > 0 && row->PuzzleDebris[i] <= has && !HasPiece(picture, i)) return true;
    return false;
}

bool VJigsawData::IsPictureDone() const {
    auto row = VTableManager::GetJigsawPuzzleByID(_jigsawId);
    if (!row) return false;
    for (int i = 0; i < row->PuzzleDebrisCount; ++i)
        if (row->PuzzleDebris[i] > 0 && !HasPiece(_curPuzzleIndex, i)) return false;
    return true;
}

void VJigsawData::AddPuzzleDebris(int index) {
    _curPuzzleIndex = CurPuzzleIndex();
    if (_curPuzzleIndex < 0) return;
    _puzzleDebris[_curPuzzleIndex].push_back(index);
    if (IsPictureDone()) {
        _puzzleList.push_back(_curPuzzleIndex);
        _curPuzzleIndex = VJigsawHelper::GetCurPuzzleIndex();
    }
    NotifyDataChange();
}

// ---- quests ----
const VJigsawData::JigsawQuest& VJigsawData::QuestsOf(int jigsawId) const {
    static const JigsawQuest none;
    auto quests = _jigsawQuests.Find(jigsawId);
    return quests ? *quests : none;
}

List<Quest> VJigsawData::Quests(int jigsawId) const {
    List<Quest> all;
    for (auto& [id, quest] : QuestsOf(jigsawId)._quests) all.push_back(quest);
    return all;
}

Ptr<const Quest> VJigsawData::QuestOf(int jigsawId, int questId) const {
    return QuestsOf(jigsawId)._quests.Find(questId);
}

static LocalDate today() { return LocalDate::Now().Date(); }

// It is noted as its midnight, which further west is still the day before. Its noon is the same day everywhere.
LocalDate VJigsawData::JigsawQuest::Day() const {
    return LocalDate::Of(_questRefreshStamp + VTimeUtils::One_Day_Second / 2).Date();
}

bool VJigsawData::NeedRefreshQuest(int jigsawId) const {
    const JigsawQuest& quests = QuestsOf(jigsawId);
    const bool goesBack = quests.Day() > today() && SetAside::PlaceOfToday(quests._earlierDays, &JigsawQuest::Day) >= 0;
    return goesBack || Clocks::IsLaterDay(quests.Day(), today());
}

bool VJigsawData::TryRefreshQuest(int jigsawId) {
    if (!NeedRefreshQuest(jigsawId)) return false;
    PayReachedQuests(jigsawId);
    auto quests = _jigsawQuests.Find(jigsawId);
    if (quests && SetAside::Change(*quests, quests->_earlierDays, &JigsawQuest::Day))
        NotifyDataChange();
    else
        ResetQuest(jigsawId, today());
    return true;
}

// Their day is over: nobody can come for them any more.
void VJigsawData::PayReachedQuests(int jigsawId) {
    List<int> chests;
    for (const Quest& quest : Quests(jigsawId))
        if (SetQuestDone(jigsawId, quest._quest))
            chests.push_back(VTableManager::GetPalaceQuestByID(quest._quest)->RewardChestId);
    PayUnasked(chests, "palace_quest");
}

static void report(const Quest& quest, const char* step) {
    Send(BiEvents::VGB_PalaceJigsawQuest::Create(quest._quest, step));
}

void VJigsawData::ResetQuest(int jigsawId, LocalDate date) {
    JigsawQuest& quests = _jigsawQuests[jigsawId];
    quests._quests.Clear();
    quests._questRefreshStamp = PhoneTime::Of(date);
    quests._questRefreshTimes = std::max(0, quests._questRefreshTimes) + 1;
    for (auto& drawn : VJigsawHelper::RandomQuestPoolByTimes(jigsawId, quests._questRefreshTimes)) {
        quests._quests[drawn.Cfg->Id] = Quest(drawn.Cfg->Id);
        report(quests._quests.At(drawn.Cfg->Id), "start");
    }
    NotifyDataChange();
}

static int amountFor(const PalaceQuestPackage& quest, const Jigsaw::QuestCounter& counter) {
    if (auto own = counter.Find(quest)) return *own;
    const auto extra = quest.ExtraType();
    auto other = extra ? counter.Find(*extra) : nullptr;
    return other ? *other : 0;
}

void VJigsawData::AddQuestProgress(int jigsawId, const Jigsaw::QuestCounter& counter) {
    if (!_jigsawQuests.Has(jigsawId)) return;
    for (auto& [id, quest] : _jigsawQuests[jigsawId]._quests) {
        auto row = VTableManager::GetPalaceQuestByID(id);
        if (!row || quest.RewardDone() || quest._condition >= row->Condition) continue;
        if (const int amount = amountFor(PalaceQuestPackage::Gen(row), counter); amount > 0)
            SetQuestCond(quest, quest._condition + amount, row);
    }
}

void VJigsawData::SetQuestCond(Quest& quest, int condition, Row<VTablePalaceQuest::Entry> row) {
    quest._condition = std::clamp(condition, 0, row->Condition);
    if (quest._condition >= row->Condition) {
        quest._status |= QuestStatusAvailable;
        report(quest, "end");
    }
    NotifyDataChange();
}

bool VJigsawData::SetQuestDone(int jigsawId, int questId) {
    auto row = VTableManager::GetPalaceQuestByID(questId);
    if (!row || !QuestsOf(jigsawId)._quests.Has(questId)) return false;
    Quest& quest = _jigsawQuests[jigsawId]._quests[questId];
    if (quest.RewardDone() || quest._condition < row->Condition) return false;
    quest._status = (quest._status & ~QuestStatusAvailablePrompted) | QuestStatusDone;
    report(quest, "reward");
    NotifyDataChange();
    return true;
}

bool VJigsawData::RewardIsAvailable(int jigsawId) const {
    return std::ranges::any_of(Quests(jigsawId), &Quest::RewardAvailable);
}

std::optional<Quest> VJigsawData::RewardIsAvailableAndPromptable(int jigsawId) const {
    for (auto& [id, quest] : QuestsOf(jigsawId)._quests)
        if (quest.RewardAvailableAndPromptable()) return quest;
    return {};
}

void VJigsawData::SetRewardPrompted(int jigsawId) {
    if (!RewardIsAvailableAndPromptable(jigsawId)) return;
    for (auto& [id, quest] : _jigsawQuests[jigsawId]._quests)
        if (quest.RewardAvailable()) quest._status |= QuestStatusAvailablePrompted;
    NotifyDataChange();
}

void VJigsawData::EraseAvailable(int jigsawId) {
    if (!RewardIsAvailable(jigsawId)) return;
    for (auto& [id, quest] : _jigsawQuests[jigsawId]._quests) quest._status &= ~QuestStatusAvailablePrompted;
    NotifyDataChange();
}

// ---- for testers ----
void VJigsawData::ClearQuestDebug(int jigsawId) {
    if (_jigsawQuests.Remove(jigsawId)) NotifyDataChange();
}

void VJigsawData::AddQuestDebug(int jigsawId, int questId, int initCondition) {
    TryRefreshQuest(jigsawId);
    if (!VTableManager::GetPalaceQuestByID(questId) || QuestOf(jigsawId, questId)) return;
    Quest& quest = _jigsawQuests[jigsawId]._quests[questId] = Quest(questId);
    quest._condition = initCondition;
    report(quest, "start");
    NotifyDataChange();
}

void VJigsawData::ModifyQuestDebug(int jigsawId, int questId, int condition) {
    auto row = VTableManager::GetPalaceQuestByID(questId);
    if (row && QuestOf(jigsawId, questId)) SetQuestCond(_jigsawQuests[jigsawId]._quests[questId], condition, row);
}

void VJigsawData::SetQuestRefreshCounter(int jigsawId, int counter) {
    _jigsawQuests[jigsawId]._questRefreshTimes = std::max(0, counter);
    NotifyDataChange();
}

std::string VJigsawData::LogQuest(int jigsawId) const {
    const JigsawQuest& quests = QuestsOf(jigsawId);
    const LocalDate drawn = LocalDate::Of(quests._questRefreshStamp);
    std::string text = Format("[palace] Jigsaw id:{0}, stamp:{1}, times:{2}", quests._jigsawPuzzleId,
                              VTimeUtils::DateToString(drawn.AsWritten()), quests._questRefreshTimes);
    for (auto& [id, quest] : quests._quests)
        text += Format("\n[{0}, id:{1} condition:{2} status:{3}]", id, quest._quest, quest._condition, quest._status);
    return text;
}
