#include "game/palace/map/PalaceMapNodeBinder.h"

#include "engine/scene/Template.h"

namespace Palace {
TYPE_NAME(PalaceMapNodeBinderSection, "PalaceMapNodeBinderSection");
TYPE_NAME(PalaceMapNodeBinderMainLevel, "PalaceMapNodeBinderMainLevel");
TYPE_NAME(PalaceMapNodeBinderSubLevel, "PalaceMapNodeBinderSubLevel");
TYPE_NAME(PalaceMapNodeBinderChest, "PalaceMapNodeBinderChest");

NodeIndexKey PalaceMapNodeBinderObject::IndexKey() const {
    auto section = object->GetAbove<PalaceMapNodeBinderSection>();
    if (!section) return NodeIndexKey::Error;
    auto mainLevel = object->GetAbove<PalaceMapNodeBinderMainLevel>();
    NodeIndexKey key{section->SectionIndex(), mainLevel ? mainLevel->LevelIndex() : -1, -1, ChestIndex()};
    if (NodeType() == ENodeType::Sub) key.subIndex = key.levelLineIndex = LevelIndex();
    return key;
}
}  // namespace Palace
