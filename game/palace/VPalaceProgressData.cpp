#include "game/palace/VPalaceProgressData.h"

#include "engine/data/Codec.h"
#include "game/palace/PalaceMapQueries.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePalaceSection.h"

using Palace::EStatus;
using Palace::NodeIndexKey;
using Palace::PalaceChapter;
using Palace::PalaceLevelNode;
using Node = VPalaceProgressData::Node;

// ---- a level's plays ----
void PalaceM3LevelData::PlayLevel() {
    ++_playCount;
    VUserData::Current()->NotifyDataChange();
}

void PalaceM3LevelData::FailedLevel() {
    ++_failedCount;
    VUserData::Current()->NotifyDataChange();
}

// ---- a place ----
PalaceLevelNode::PalaceLevelNode(const NodeIndexKey& key, EStatus status)
    : _statusFlags(static_cast<int>(status)),
      _sectionIndex(key.sectionIndex),
      _mainLevelIndex(key.mainIndex),
      _subLevelIndex(key.subIndex),
      _chestIndex(key.chestIndex) {}

static std::string namesOf(EStatus flags) {
    std::string names;
    for (EStatus flag : AllOf<EStatus>())
        if (Any(flag) && (flags & flag) == flag) names += (names.empty() ? "" : ", ") + NameOf(flag);
    return names.empty() ? NameOf(EStatus::None) : names;
}

std::string PalaceLevelNode::ToString() const {
    return Format("Flags:{0} section:{1} main:{2} sub:{3} chest:{4}", namesOf(statusFlags()), _sectionIndex,
                  _mainLevelIndex, _subLevelIndex, _chestIndex);
}

PalaceChapter::PalaceChapter(int palaceChapterId) : _palaceChapterId(palaceChapterId), _locator(NodeIndexKey::Error) {}

// ---- looking places up ----
VPalaceProgressData::VPalaceProgressData(Ref<VUserData> userData) : SaveRecord(userData) {}

void VPalaceProgressData::Reset() {
    _levelRecords.clear();
    NotifyDataChange();
}

Ptr<PalaceChapter> VPalaceProgressData::GetOrNewChapterDataById(int palaceChapterId, bool autoNew) {
    for (PalaceChapter& chapter : _levelRecords)
        if (chapter._palaceChapterId == palaceChapterId) return &chapter;
    if (!autoNew) return nullptr;
    PalaceChapter& chapter = _levelRecords.emplace_back(palaceChapterId);
    chapter._passedLines.push_back(PalaceLevelNode({1, 1, -1, -1}));
    NotifyDataChange();
    Send(GameEvents::PalaceMainLevelUpdated::Create(palaceChapterId));
    return GetOrNewChapterDataById(palaceChapterId, false);
}

template <class Fits> static Node find(List<PalaceLevelNode>& nodes, Fits fits) {
    for (PalaceLevelNode& node : nodes)
        if (fits(node)) return &node;
    return nullptr;
}

static Node mainNode(List<PalaceLevelNode>& lines) {
    return find(lines, [](auto& node) { return node.IsMain() && !node.IsChest(); });
}

static Node subNode(List<PalaceLevelNode>& lines, int section, int main) {
    return find(lines, [=](auto& node) {
        return node.IsSub() && node.sectionIndex() == section && node.mainLevelIndex() == main;
    });
}

Node VPalaceProgressData::GetActivatedMainLevel(int palaceChapterId) {
    return mainNode(GetOrNewChapterDataById(palaceChapterId, true)->_passedLines);
}

Node VPalaceProgressData::TryGetActivatedMainLevel(int palaceChapterId) {
    auto chapter = GetOrNewChapterDataById(palaceChapterId, false);
    return chapter ? mainNode(chapter->_passedLines) : nullptr;
}

Node VPalaceProgressData::TryGetActivatedSubLevel(int palaceChapterId, int sectionIndex, int mainLevelIndex) {
    auto chapter = GetOrNewChapterDataById(palaceChapterId, false);
    return chapter ? subNode(chapter->_passedLines, sectionIndex, mainLevelIndex) : nullptr;
}

Node VPalaceProgressData::TryGetChestNode(int palaceChapterId, int sectionIndex, int mainIndex) {
    auto chapter = GetOrNewChapterDataById(palaceChapterId, false);
    if (!chapter) return nullptr;
    const int main = mainIndex < 1 ? -1 : mainIndex;
    return find(chapter->_chestNodes,
                [=](auto& chest) { return chest.sectionIndex() == sectionIndex && chest.mainLevelIndex() == main; });
}

Node VPalaceProgressData::TryGetChestNode(int palaceChapterId, const NodeIndexKey& index) {
    return TryGetChestNode(palaceChapterId, index.sectionIndex, index.IsMain() ? -1 : index.mainIndex);
}

Node VPalaceProgressData::TryGetLevelNode(int palaceChapterId, const NodeIndexKey& indexKey) {
    if (indexKey.IsMain()) return TryGetActivatedMainLevel(palaceChapterId);
    if (indexKey.IsSub()) return TryGetActivatedSubLevel(palaceChapterId, indexKey.sectionIndex, indexKey.mainIndex);
    return indexKey.IsChest() ? TryGetChestNode(palaceChapterId, indexKey) : nullptr;
}

List<Node> VPalaceProgressData::GetAllSubLines(int palaceChapterId) {
    List<Node> lines;
    if (auto chapter = GetOrNewChapterDataById(palaceChapterId, false))
        for (PalaceLevelNode& node : chapter->_passedLines)
            if (node.IsSub()) lines.push_back(&node);
    return lines;
}

List<int> VPalaceProgressData::ActivatedChapters() const {
    List<int> ids;
    for (const PalaceChapter& chapter : _levelRecords) ids.push_back(chapter._palaceChapterId);
    return ids;
}

int VPalaceProgressData::QueryProgressByActivatedMainNode(int palaceChapterId) {
    auto node = TryGetActivatedMainLevel(palaceChapterId);
    return node ? PalaceMapQueries::CalcPassedLevelCount(palaceChapterId, node->ToNodeIndexKey(), false) + 1 : 0;
}

// ---- a level is won ----
void VPalaceProgressData::PassedPalaceLevel(const Palace::NodeKey& args) {
    const NodeIndexKey& place = args.indexKey;
    if (place.subIndex < 1)
        PassedMainLevel(args.palaceChapterId);
    else
        PassedSubLevel(args.palaceChapterId, place.sectionIndex, place.mainIndex);
}

static Row<VTablePalaceSection::Entry> sectionRow(int palaceChapterId, int sectionIndex) {
    auto chapter = VTableManager::GetPalaceChapterByID(palaceChapterId);
    return chapter ? VTableManager::GetPalaceSectionByID(chapter->GetSectionByIndex(sectionIndex - 1)) : nullptr;
}

void VPalaceProgressData::PassedMainLevel(int palaceChapterId) {
    PalaceChapter& chapter = *GetOrNewChapterDataById(palaceChapterId, true);
    List<PalaceLevelNode>& lines = chapter._passedLines;
    chapter._locator = PalaceLevelNode(NodeIndexKey::Error);
    const NodeIndexKey won = mainNode(lines)->ToNodeIndexKey();
    auto section = sectionRow(palaceChapterId, won.sectionIndex);
    if (!section) return;

    if (VGameTableTools::GetPalaceSubLineCfg(palaceChapterId, won.sectionIndex, won.mainIndex) &&
        !subNode(lines, won.sectionIndex, won.mainIndex))
        lines.push_back(
            PalaceLevelNode({won.sectionIndex, won.mainIndex, 1, -1}, EStatus::IsVisibleSub | EStatus::TheNewestNode));

    PalaceLevelNode& next = *mainNode(lines);
    if (section->GetSectionLevelByIndex(won.mainIndex) == -1) {
        AddReachedChest(chapter, {won.sectionIndex, -1, -1, 1});
        next.MoveTo(won.sectionIndex + 1, 1);
        next.Add(EStatus::HidedMain);
    } else {
        next.MoveTo(won.sectionIndex, won.mainIndex + 1);
        chapter._locator = PalaceLevelNode(next.ToNodeIndexKey());
    }
    next.LevelData.Reset();
    next.Add(EStatus::TheNewestNode);
    NotifyDataChange();
    Send(GameEvents::PalaceMainLevelUpdated::Create(palaceChapterId));
}

void VPalaceProgressData::PassedSubLevel(int palaceChapterId, int sectionIndex, int mainLevelIndex) {
    auto chapter = GetOrNewChapterDataById(palaceChapterId, false);
    if (!chapter) return;
    chapter->_locator = PalaceLevelNode(NodeIndexKey::Error);
    auto next = subNode(chapter->_passedLines, sectionIndex, mainLevelIndex);
    if (!next) return;
    next->LevelData.Reset();
    ++next->_subLevelIndex;
    next->Add(EStatus::TheNewestNode);
    auto line = VGameTableTools::GetPalaceSubLineCfg(palaceChapterId, sectionIndex, mainLevelIndex);
    const bool isFinished = !line || line->GetExtraLevelByIndex(next->_subLevelIndex - 1) < 0;
    if (isFinished && !TryGetChestNode(palaceChapterId, sectionIndex, mainLevelIndex))
        AddReachedChest(*chapter, {sectionIndex, mainLevelIndex, -1, 1});
    NotifyDataChange();
}

void VPalaceProgressData::AddReachedChest(PalaceChapter& chapter, const NodeIndexKey& key) {
    chapter._chestNodes.push_back(PalaceLevelNode(key, EStatus::RewardAvailable | EStatus::TheNewestNode));
    chapter._locator = PalaceLevelNode(key);
}

void PalaceLevelNode::MoveTo(int section, int mainLevel) {
    _sectionIndex = section;
    _mainLevelIndex = mainLevel;
}

// ---- side lines and chests are opened ----
bool VPalaceProgressData::TryOpenSubLine(int palaceChapterId, int sectionIndex, int mainLevelIndex, bool execOpen) {
    VPalaceKeyData& keys = _userData->PalaceData->KeyData;
    auto node = TryGetActivatedSubLevel(palaceChapterId, sectionIndex, mainLevelIndex);
    auto line = VGameTableTools::GetPalaceSubLineCfg(palaceChapterId, sectionIndex, mainLevelIndex);
    if (!node || !line || keys.KeyNum() < line->UnlockKeyNum || !node->IsVisibleSubNode() || node->IsOpenSubNode())
        return false;
    if (!execOpen) return true;
    node->Add(EStatus::SubOpened | EStatus::PlaySubUnlockAnim);
    keys.DecreaseKey(line->UnlockKeyNum);
    Send(BiEvents::VGB_Palace_Key_Cost::Create(line->Id, line->UnlockKeyNum, keys.KeyNum()));
    SetMapLocator(palaceChapterId, node->ToNodeIndexKey());
    return true;
}

bool VPalaceProgressData::OpenChest(int palaceChapterId, int sectionIndex, int mainIndex) {
    auto chest = TryGetChestNode(palaceChapterId, sectionIndex, mainIndex);
    if (!chest || !chest->ChestRewardAvailable() || chest->ChestIsRewardDone()) return false;
    chest->Add(EStatus::RewardDone);
    const bool isOfSection = chest->mainLevelIndex() < 0;
    auto next = GetActivatedMainLevel(palaceChapterId);
    if (isOfSection && next->sectionIndex() == sectionIndex + 1) {
        RemoveMainLevelHideTag(palaceChapterId);
        SetMapLocator(palaceChapterId, next->ToNodeIndexKey());
    }
    NotifyDataChange();
    return true;
}

// ---- what the map still has to show, and where it looks ----
void VPalaceProgressData::EraseNewestFlags(int palaceChapterId, const NodeIndexKey& indexKey) {
    auto node = TryGetLevelNode(palaceChapterId, indexKey);
    const bool isElsewhere =
        indexKey.IsMain() && node &&
        (node->sectionIndex() != indexKey.sectionIndex || node->mainLevelIndex() != indexKey.mainIndex);
    if (!node || isElsewhere) return;
    node->Remove(EStatus::TheNewestNode);
    NotifyDataChange();
}

// What the map has shown is nothing to save by itself: the next change takes it along.
bool VPalaceProgressData::EraseFlags(Node node, EStatus status) {
    if (!node || !node->Has(status)) return false;
    node->Remove(status);
    return true;
}

void VPalaceProgressData::RemoveMainLevelHideTag(int palaceChapterId) {
    auto node = TryGetActivatedMainLevel(palaceChapterId);
    if (!node) return;
    node->Remove(EStatus::HidedMain);
    NotifyDataChange();
}

bool VPalaceProgressData::GetMapLoactor(int palaceChapterId, NodeIndexKey& playingIndex) {
    auto chapter = GetOrNewChapterDataById(palaceChapterId, false);
    playingIndex = chapter ? chapter->_locator.ToNodeIndexKey() : NodeIndexKey::Error;
    return !playingIndex.IsError();
}

void VPalaceProgressData::SetMapLocator(int palaceChapterId, const NodeIndexKey& key) {
    auto chapter = GetOrNewChapterDataById(palaceChapterId, false);
    if (!chapter) return;
    chapter->_locator = PalaceLevelNode(key);
    NotifyDataChange();
}

bool VPalaceProgressData::ChapterEndIsPopped(int palaceChapterId) {
    auto chapter = GetOrNewChapterDataById(palaceChapterId, false);
    return chapter && chapter->_poppedEnd > 0;
}

void VPalaceProgressData::SetChapterEndPopped(int palaceChapterId, int value) {
    auto chapter = GetOrNewChapterDataById(palaceChapterId, false);
    if (!chapter) return;
    chapter->_poppedEnd = value;
    NotifyDataChange();
}
