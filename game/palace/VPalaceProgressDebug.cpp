#include "engine/data/Codec.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/VUserData.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePalaceSection.h"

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

std::string VPalaceProgressData::LogLevelRecords() const {
    std::string text = Format("Log Palace Level Records:{0} key:{1}\n", _levelRecords.Count(),
                              _userData->PalaceData->KeyData.KeyNum());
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

void VPalaceProgressData::SetLevelRecord(int palaceChapterId, int sectionIndex, int mainIndex, int subIndex,
                                         int chestIndex) {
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

void VPalaceProgressData::FakePalaceData() {
    _levelRecords.clear();
    SetLevelRecord(1, 5, 9, -1, -1);
}

void VPalaceProgressData::ClearChapterRecord(int palaceChapterId) {
    std::erase_if(_levelRecords, [=](auto& chapter) { return chapter._palaceChapterId == palaceChapterId; });
    NotifyDataChange();
}
