/*
 * Turns the menu entries of a generator, whose numbers are typed text, into level data and back,
 * and fills the target menus from their builders. Save leaves out what has no weight, so Load
 * first resets the entries.
 */
#include "game/editor/EditorRecords.h"

#include "game/editor/VEditorLevelSettings.h"
#include "game/editor/VEditorUIBuilder.h"

namespace VMatch3Editor {
int NumberOr0(const std::string& text) {
    int number = 0;
    TryParse(text, number);
    return number;
}

const char* CreatorPoint::GetName() const {
    switch (type) {
        case CreatorType::Default: return "生成点";
        case CreatorType::Special: return "特殊生成点";
        default: return "未知生成点";
    }
}

VEraseMapData::CreatorData CreatorPoint::Save(int (*weightOf)(const std::string&)) const {
    VEraseMapData::CreatorData data;
    data.creatorType = static_cast<int>(type);
    for (const DropCfgItem& drop : cfg) {
        const int weight = weightOf(drop.weight);
        // An element without a weight is left out entirely, and its dropOnly mark with it.
        if (weight < 1) continue;
        auto& saved = data.elements.emplace_back();
        saved.k = NameOf(drop.type);
        saved.v = weight;
        if (drop.dropOnly) data.dropOnlyElements.push_back(saved.k);
    }
    if (!isRecycle) return data;
    // An unlimited cycle, or one with an empty count, keeps the default of the data.
    if (!isUnlimited && !cycleCount.empty()) data.cycleCount = ParseInt(cycleCount);
    for (auto& menuName : cycleDrop) {
        const VElementName name = VEditorLevelSettings::GetDropElementName(menuName, cfg);
        if (name != VElementName::NULL_) data.cycleElements.push_back(NameOf(name));
    }
    return data;
}

// The new entry has weight "0", so it is not saved until it gets one. Use the reference at once,
// as a later addition may move the entries.
DropCfgItem& CreatorPoint::ItemOf(VElementName element) {
    for (DropCfgItem& drop : cfg)
        if (drop.type == element) return drop;
    return cfg.emplace_back(NameOf(element), element, "0");
}

void CreatorPoint::Load(const VEraseMapData::CreatorData& data) {
    // The data names only some elements; the others would keep the weights of the generator loaded
    // before.
    for (DropCfgItem& drop : cfg) {
        drop.weight = "0";
        drop.dropOnly = false;
    }
    for (auto& saved : data.elements)
        if (auto name = ParseEnum<VElementName>(saved.k)) ItemOf(*name).weight = std::to_string(saved.v);
    for (auto& text : data.dropOnlyElements)
        if (auto name = ParseEnum<VElementName>(text)) ItemOf(*name).dropOnly = true;
    cycleDrop.clear();
    for (auto& text : data.cycleElements)
        if (auto name = ParseEnum<VElementName>(text); name && *name != VElementName::NULL_)
            cycleDrop.push_back(ItemOf(*name).name);
    cycleCount = std::to_string(data.cycleCount);
    // Both flags are derived, not stored: a count of 3 is a limited cycle, 0 an unlimited one, and
    // without cycle elements there is no cycle. This must follow the loop that fills cycleDrop.
    isRecycle = !cycleDrop.empty();
    isUnlimited = data.cycleCount < 1;
}

EditorTargetMenu::EditorTargetMenu()
    : normalTargets(VEditorUIBuilder::BuildNormalTarget()),
      specialTarget(VEditorUIBuilder::BuildSpecialTarget()),
      specificCountTarget(VEditorUIBuilder::BuildSpecificCountTarget()),
      bearTarget(VEditorUIBuilder::BuildBearTarget()) {}
}  // namespace VMatch3Editor
