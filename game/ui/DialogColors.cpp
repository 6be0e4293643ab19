#include "game/ui/DialogColors.h"

#include <set>

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/view/Theme.h"
#include "game/runtime/VComponentBase.h"

// In a dialog that has no frame, such as a map.
class ColorsAbove : public VComponentBase {
public:
    PROP(std::string, colors);
};
TYPE_NAME(ColorsAbove, "ColorsAbove");

namespace {
constexpr const char* plainPanel = "@panel";
constexpr const char* plainRibbon = "@ribbon.ribbon";
constexpr const char* plainTitle = "title.ribbon";

// Only templates name that class, so one that had none never has one.
Ref<ColorsAbove> colorsAbove(const SceneObject& dialog) {
    static std::set<const engine::TemplateNode*> withoutThem;
    if (dialog.written && withoutThem.contains(dialog.written)) return nullptr;
    const List<Ref<ColorsAbove>> all = dialog.GetBelow<ColorsAbove>(true);
    if (all.empty()) withoutThem.insert(dialog.written);
    for (const Ref<ColorsAbove>& one : all)
        if (one->object->Active()) return one;
    return nullptr;
}

// Empty for a plain dialog.
std::string colorsOf(const SceneObject& dialog) {
    if (const Ref<ColorsAbove> above = colorsAbove(dialog)) return above->colors;
    for (const Ref<Image>& image : dialog.GetBelow<Image>()) {
        const std::string& skin = image->sprite;
        if (skin == plainPanel || skin == plainRibbon) return "";
        if (skin.starts_with("@panel.") || skin.starts_with("@ribbon.")) return skin.substr(skin.find('.') + 1);
    }
    return "";
}
}  // namespace

void WearColors(const SceneObject& dialog, const std::string& colors) {
    if (colors.empty() || !Theme::HasColors(colors)) return;
    for (const Ref<Image>& image : dialog.GetBelow<Image>(true)) {
        if (image->sprite == plainPanel) image->sprite = "@panel." + colors;
        if (image->sprite == plainRibbon) image->sprite = "@ribbon." + colors;
    }
    for (const Ref<Text>& text : dialog.GetBelow<Text>(true))
        if (text->style == plainTitle) text->style = "title." + colors;
}

void WearColorsOf(const SceneObject& dialog, const SceneObject& below) { WearColors(dialog, colorsOf(below)); }
