// The places on a palace map: levels and chests.
#pragma once
#include "engine/core/Dict.h"

namespace Palace {
// By position, as players count.
struct NodeIndexKey {
    int sectionIndex = 0;
    int mainIndex = 0;       // -1 for the chest of a section
    int subIndex = 0;        // on the side line of the main level; -1 for main levels and chests
    int chestIndex = 0;      // 1 for a chest, -1 for a level
    int levelLineIndex = 0;  // the number that the map shows; no part of the key
    static const NodeIndexKey Error;

    static NodeIndexKey Gen(int palaceChapterId, int sectionId, int mainIndex, int subIndex, int chestIndex);
    // Of "chapter_section_main_sub", where chapter and section are ids of rows. `palaceChapterId` is -1 when the text
    // has another form.
    static NodeIndexKey Gen(const std::string& infoGroup, int chestIndex, int& palaceChapterId);

    bool IsMain() const { return subIndex < 1 && chestIndex < 0; }
    bool IsSub() const { return subIndex >= 1 && chestIndex < 0; }
    bool IsChest() const { return chestIndex > 0; }
    bool IsMainChest() const { return IsChest() && mainIndex < 0; }
    bool IsError() const { return *this == Error; }
    std::string ToString() const;
    bool operator==(const NodeIndexKey& o) const {
        return sectionIndex == o.sectionIndex && mainIndex == o.mainIndex && subIndex == o.subIndex &&
               chestIndex == o.chestIndex;
    }
    size_t Hash() const {
        return engine::mix(
            static_cast<uint64_t>(((sectionIndex * 100 + mainIndex) * 100 + subIndex) * 100 + chestIndex));
    }
};
inline const NodeIndexKey NodeIndexKey::Error{-1, -1, -1, -1};

// By the rows of the tables; 0 where a node has none.
struct NodeKey {
    int palaceChapterId = 0, sectionId = 0, mainLevelId = 0, subLevelId = 0, chestId = 0;
    NodeIndexKey indexKey;  // no part of the key
    static const NodeKey Error;

    static NodeKey Gen(int palaceChapterId, const NodeIndexKey& index);
    static NodeKey Gen(const std::string& infoGroup, int chestIndex);

    bool IsMain() const { return subLevelId == 0; }  // chests as well
    bool IsSub() const { return subLevelId > 0; }
    bool IsChest() const { return chestId > 0; }
    std::string ToString() const;
    bool operator==(const NodeKey& o) const {
        return palaceChapterId == o.palaceChapterId && sectionId == o.sectionId && mainLevelId == o.mainLevelId &&
               subLevelId == o.subLevelId && chestId == o.chestId;
    }
    size_t Hash() const {
        uint64_t all = 0;
        for (int id : {palaceChapterId, sectionId, mainLevelId, subLevelId, chestId})
            all = all * 31 + static_cast<uint64_t>(id);
        return engine::mix(all);
    }

private:
    void Validate();
};
inline const NodeKey NodeKey::Error;
}  // namespace Palace
