#include "game/ui/DialogColors.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/view/Theme.h"
#include "game/runtime/VComponentBase.h"

// Names the colours of a dialog that has no frame to tell them, such as a map.
class ColorsAbove : public VComponentBase {
public:
    PROP(std::string, colors);
};
TYPE_NAME(ColorsAbove, "ColorsAbove");

namespace {
// So that each dialog's pictures are looked through once, and not for each that opens over it.
struct KnownColors : Component {
    std::string colors;
};

constexpr const char* plainPanel = "@panel";
constexpr const char* plainRibbon = "@ribbon.ribbon";
constexpr const char* plainTitle = "title.ribbon";

// Empty for a plain dialog.
std::string findColors(const SceneObject& dialog) {
    const List<Ref<ColorsAbove>> above = dialog.GetBelow<ColorsAbove>();
    if (!above.empty()) return above[0]->colors;
    for (const Ref<Image>& image : dialog.GetBelow<Image>()) {
        const std::string& skin = image->sprite;
        if (skin == plainPanel || skin == plainRibbon) return "";
        if (skin.starts_with("@panel.") || skin.starts_with("@ribbon.")) return skin.substr(skin.find('.') + 1);
    }
    return "";
}

std::string colorsOf(SceneObject& dialog) {
    if (const Ref<KnownColors> known = dialog.Get<KnownColors>()) return known->colors;
    return dialog.Add<KnownColors>()->colors = findColors(dialog);
}
}  // namespace

void WearColors(const SceneObject& dialog, const std::string& colors) {
    if (colors.empty() || !Theme::HasColors(colors)) return;
    Destroy(dialog.Get<KnownColors>());
    for (const Ref<Image>& image : dialog.GetBelow<Image>(true)) {
        if (image->sprite == plainPanel) image->sprite = "@panel." + colors;
        if (image->sprite == plainRibbon) image->sprite = "@ribbon." + colors;
    }
    for (const Ref<Text>& text : dialog.GetBelow<Text>(true))
        if (text->style == plainTitle) text->style = "title." + colors;
}

void WearColorsOf(const SceneObject& dialog, SceneObject& below) { WearColors(dialog, colorsOf(below)); }
