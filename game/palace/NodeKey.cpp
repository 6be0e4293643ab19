#include "game/palace/NodeKey.h"

#include "game/tables/VGameTableTools.h"
#include "game/tables/defs/VTablePalaceSection.h"

namespace Palace {
// ---- by position ----
NodeIndexKey NodeIndexKey::Gen(int palaceChapterId, int sectionId, int mainIndex, int subIndex, int chestIndex) {
    auto chapter = VTableManager::GetPalaceChapterByID(palaceChapterId);
    const int position = chapter ? IndexOf(chapter->Section, sectionId) : -1;
    if (position < 0) return Error;
    return {position + 1, mainIndex, subIndex, chestIndex};
}

static List<std::string> NumbersIn(std::string text) {
    for (char& letter : text)
        if (letter != '-' && (letter < '0' || letter > '9')) letter = ' ';
    return Split(text, ' ');
}

NodeIndexKey NodeIndexKey::Gen(const std::string& infoGroup, int chestIndex, int& palaceChapterId) {
    palaceChapterId = -1;
    const List<std::string> parts = NumbersIn(infoGroup);
    std::array<int, 4> numbers{};
    if (parts.size() != numbers.size()) return Error;
    for (size_t i = 0; i < numbers.size(); ++i)
        if (!TryParse(parts[i], numbers[i])) {
            Log::Error("palace NodeIndexKey.Gen() from:{0}", infoGroup);
            return Error;
        }
    const auto [chapterId, sectionId, mainIndex, subIndex] = numbers;
    palaceChapterId = chapterId;
    return Gen(chapterId, sectionId, mainIndex, subIndex, chestIndex);
}

std::string NodeIndexKey::ToString() const {
    return Format("palace sectionIndex:{0} mainIndex:{1} subIndex:{2} chestIndex:{3}", sectionIndex, mainIndex,
                  subIndex, chestIndex);
}

// ---- by rows ----
NodeKey NodeKey::Gen(int palaceChapterId, const NodeIndexKey& index) {
    NodeKey key{.palaceChapterId = palaceChapterId, .indexKey = index};
    if (auto chapter = VTableManager::GetPalaceChapterByID(palaceChapterId))
        key.sectionId = chapter->GetSectionByIndex(index.sectionIndex - 1);
    auto section = VTableManager::GetPalaceSectionByID(key.sectionId);
    if (!section) {
        Log::Error("{0}: no such chapter or section", key.ToString());
        return Error;
    }
    const bool isSectionChest = index.IsChest() && index.mainIndex <= 0;  // texts may have 0 for the -1 of IsMainChest
    if (isSectionChest)
        key.chestId = section->SectionChest;
    else
        key.mainLevelId = section->GetSectionLevelByIndex(index.mainIndex - 1);
    if (auto line = VGameTableTools::GetPalaceSubLineCfg(palaceChapterId, index.sectionIndex, index.mainIndex)) {
        key.subLevelId = line->GetExtraLevelByIndex(index.subIndex - 1);
        if (index.IsChest()) key.chestId = line->ExtraChest;
    }
    key.Validate();
    return key;
}

NodeKey NodeKey::Gen(const std::string& infoGroup, int chestIndex) {
    int chapterId = -1;
    const NodeIndexKey index = NodeIndexKey::Gen(infoGroup, chestIndex, chapterId);
    return Gen(chapterId, index);
}

void NodeKey::Validate() {
    if (sectionId < 0) Log::Error("sectionId:{0}", sectionId);
    if (mainLevelId < 0) Log::Error("mainLevelId:{0}", mainLevelId);
    for (int* id : {&sectionId, &mainLevelId, &subLevelId, &chestId}) *id = std::max(*id, 0);
}

std::string NodeKey::ToString() const {
    return Format("palace sectionId:{0} mainId:{1} subLevelId:{2} chestId:{3} indexKey:[{4}]", sectionId, mainLevelId,
                  subLevelId, chestId, indexKey.ToString());
}
}  // namespace Palace
