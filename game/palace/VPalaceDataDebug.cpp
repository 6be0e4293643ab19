#include "engine/data/Codec.h"
#include "game/palace/PalacePeriod.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceStoryHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"

using Palace::EStatus;
using Palace::NodeIndexKey;
using Palace::PalaceChapter;
using Palace::PalaceLevelNode;

static const EStatus openedChest = EStatus::RewardAvailable | EStatus::RewardDone;
static const EStatus newSideLine = EStatus::IsVisibleSub | EStatus::TheNewestNode;

// ---- what the record holds ----
std::string PalaceChapter::ToString() const {
    std::string text =
        Format("palace chapter id:{0}\nplaying:{1}\npassedLine:\n", _palaceChapterId, _locator.ToString());
    for (const PalaceLevelNode& node : _passedLines) text += node.ToString() + "\n";
    text += "chestNodes:\n";
    for (const PalaceLevelNode& node : _chestNodes) text += node.ToString() + "\n";
    return text;
}

std::string VPalaceData::ToString() const {
    std::string text = "(\n";
    if (_curPalaceTime.IsInit()) {
        const PalacePeriod season = PalacePeriod::OfPalace(_curPalaceTime.PalaceId());
        text += _curPalaceTime.PrintLogStr("palace", season) + "\n";
        for (const VPalaceChapterTimeData& chapter : _curPalaceChapterTimes)
            text +=
                chapter.PrintLogStr("chapter", PalacePeriod::OfChapter(chapter.PalaceChapterId(), season.end)) + "\n";
    }
    return text + ")";
}

std::string VPalaceData::LogLevelRecords() const {
    std::string text = Format("Log Palace Level Records:{0} key:{1}\n", _levelRecords.Count(), _keyNum);
    for (const PalaceChapter& chapter : _levelRecords) text += "****\n" + chapter.ToString();
    return text;
}

// ---- as if he had come that far ----
static void removeFirst(List<PalaceLevelNode>& nodes, const Function<bool(const PalaceLevelNode&)>& fits) {
    auto node = std::ranges::find_if(nodes, fits);
    if (node != nodes.end()) nodes.erase(node);
}

static void setChest(List<PalaceLevelNode>& chests, const NodeIndexKey& key, EStatus status) {
    removeFirst(chests, [&](auto& chest) { return chest.ToNodeIndexKey() == key; });
    chests.push_back(PalaceLevelNode(key, status));
}

static void showSideLine(List<PalaceLevelNode>& lines, int palaceChapterId, int section, int main) {
    const bool isShown = std::ranges::any_of(lines, [=](auto& node) {
        return node.IsSub() && node.sectionIndex() == section && node.mainLevelIndex() == main;
    });
    if (!isShown && VGameTableTools::GetPalaceSubLineCfg(palaceChapterId, section, main))
        lines.push_back(PalaceLevelNode({section, main, 1, -1}, newSideLine));
}

void VPalaceData::SetLevelRecord(int palaceChapterId, int sectionIndex, int mainIndex, int subIndex, int chestIndex) {
    if (sectionIndex < 0 || mainIndex < 0) return;
    PalaceChapter& chapter = *GetOrNewChapterDataById(palaceChapterId, true);
    List<PalaceLevelNode>& lines = chapter._passedLines;
    if (chestIndex > 0) {
        setChest(chapter._chestNodes, {sectionIndex, mainIndex, -1, 1},
                 EStatus::RewardAvailable | EStatus::TheNewestNode);
    } else if (subIndex >= 0) {
        removeFirst(lines, [=](auto& node) {
            return node.IsSub() && node.sectionIndex() == sectionIndex && node.mainLevelIndex() == mainIndex;
        });
        lines.push_back(PalaceLevelNode({sectionIndex, mainIndex, subIndex, -1}, EStatus::SubOpened));
    } else {
        removeFirst(lines, [](auto& node) { return node.IsMain(); });
        lines.push_back(PalaceLevelNode({sectionIndex, mainIndex, -1, -1}));
        for (int section = 1; section <= sectionIndex; ++section) {
            const bool isPast = section < sectionIndex;
            if (isPast) setChest(chapter._chestNodes, {section, -1, -1, 1}, openedChest);
            const int levels = isPast ? VTablePalaceSection::Entry::SectionLevelCount : mainIndex - 1;
            for (int main = 1; main <= levels; ++main) showSideLine(lines, palaceChapterId, section, main);
        }
    }
    chapter._locator = PalaceLevelNode(NodeIndexKey::Error);
    NotifyDataChange();
}

void VPalaceData::FakePalaceData() {
    _levelRecords.clear();
    SetLevelRecord(1, 5, 9, -1, -1);
}

void VPalaceData::ClearChapterRecord(int palaceChapterId) {
    std::erase_if(_levelRecords, [=](auto& chapter) { return chapter._palaceChapterId == palaceChapterId; });
    NotifyDataChange();
}

// Also that the season was announced to him.
void VPalaceData::ClearPalaceStory() {
    StoryData.Reset();
    _showMainPreviewFlagList.Clear();
    for (StoryRow story : VPalaceStoryHelper::AllStoryCfgs()) _userData->ResetStory(story->Id);
}

// ---- the packs ----
void VPalaceData::ActivateNewChapterPackageDebug(int chapterId) {
    _iapPackagePalaceChapterId = chapterId;
    NotifyDataChange();
}

void VPalaceData::ResetChapterIapPackage() {
    _iapPackageEndTime = 0;
    _iapPackageEndStableTime = 0;
    _iapPackagePopStamp = 0;
    _iapPackagePalaceChapterId = -1;
    NotifyDataChange();
}

void VPalaceData::ClearSoldOutChestId() {
    _soldOutChestId.clear();
    NotifyDataChange();
}
