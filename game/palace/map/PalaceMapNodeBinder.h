// What the template of a map says of its places: which level or chest stands where. They are nested as the levels are:
//
//   - {MapSection: s1, section: 1}:
//     - {MapLevel, index: 1, position: [120, -310]}
//     - {MapLevel, index: 2, position: [300, -180]}:
//       - {MapSideLevel, index: 1, position: [90, 60]}
//       - {MapChest, position: [200, 110]}                  of the side line
//     - {MapChest, position: [420, 0]}                      of the section
#pragma once
#include "game/palace/NodeKey.h"

namespace Palace {
class PalaceMapNodeBinder : public Component {
public:
    MEMBER_ENUM(ENodeType, None, Map, Section, Main, Sub, Chest, Object, Invalid)
    virtual ENodeType NodeType() const = 0;
    virtual int LevelIndex() const { return -1; }
    virtual int ChestIndex() const { return -1; }
};

class PalaceMapNodeBinderSection : public PalaceMapNodeBinder {
public:
    PROP(int, section) = 0;
    ENodeType NodeType() const override { return ENodeType::Section; }
    int SectionIndex() const { return section; }
};

// A place that gets a PalaceMapNode.
class PalaceMapNodeBinderObject : public PalaceMapNodeBinder {
public:
    PROP(std::string, SpecialTemplate);  // in place of the usual look
    NodeIndexKey IndexKey() const;
};

class PalaceMapNodeBinderLevelNode : public PalaceMapNodeBinderObject {
public:
    PROP(int, index) = 0;
    int LevelIndex() const override { return index; }
};
class PalaceMapNodeBinderMainLevel : public PalaceMapNodeBinderLevelNode {
public:
    ENodeType NodeType() const override { return ENodeType::Main; }
};
class PalaceMapNodeBinderSubLevel : public PalaceMapNodeBinderLevelNode {
public:
    ENodeType NodeType() const override { return ENodeType::Sub; }
};

class PalaceMapNodeBinderChest : public PalaceMapNodeBinderObject {
public:
    ENodeType NodeType() const override { return ENodeType::Chest; }
    int ChestIndex() const override { return 1; }
};
}  // namespace Palace
