/*
 * Edits the difficulty variants of a map, each of which has the count from which it applies. Open
 * makes sure that there is one, and RenderWindow then draws a row for each, whose buttons add a
 * variant after it or remove it. The list belongs to the map and is fetched anew in each method,
 * while the controller holds the index of the variant being edited. Adding and removing must
 * therefore keep that index in step with the list.
 */
#include "game/editor/VEditorDifficultyConfigWindow.h"

#include "engine/ui/Gui.h"
#include "engine/view/Screen.h"
#include "game/editor/GuiMenus.h"

namespace VMatch3Editor {
void VEditorDifficultyConfigWindow::Open(VEditorEraseMapController& mapController) {
    Variants& variants = mapController.GetMap().difficultyCfgs;
    // The first entry must exist: RemoveCfg falls back to it and refuses to remove it.
    if (variants.empty()) variants.emplace_back();
    _isOpen = true;
}

void VEditorDifficultyConfigWindow::RenderWindow(Gui& gui, VEditorEraseMapController& mapController) {
    constexpr float width = 560, height = 500;
    gui.Window({(Screen::width - width) / 2, (Screen::height - height) / 2, width, height}, "难度", [&] {
        gui.Scroll([&] {
            // The count is asked again for each row, because drawing a row may add or remove one.
            for (int i = 0; i < mapController.GetMap().difficultyCfgs.Count(); ++i) DrawCfg(gui, mapController, i);
        }, {.grow = true});
        if (gui.Button("确定")) _isOpen = false;
    });
}

void VEditorDifficultyConfigWindow::DrawCfg(Gui& gui, VEditorEraseMapController& mapController, int index) {
    Variants& variants = mapController.GetMap().difficultyCfgs;
    // The presses are noted and acted on after the row, since changing the list inside it would
    // leave the reference to the variant dangling.
    bool isAdding = false;
    bool isRemoving = false;
    gui.Row([&] {
        VEditorEraseMap::VEditorDifficultyCfg& variant = variants[index];
        const bool isEdited = mapController.difficultyIndex() == index;
        if (gui.Toggle(isEdited, "") && !isEdited) mapController.ChangeDifficultyIndex(index);
        if (variant.count == 0) {
            gui.Label("默认");
        } else {
            gui.Label("从");
            NumberField(gui, variant.count, 50);
            variant.count = std::max(variant.count, 1);  // 0 is the default one
            const bool isLast = index + 1 == variants.Count();
            // A range ends just before the next one starts: starts of 5 and 9 show 5 to 8. The
            // last has no successor to read and shows Max.
            gui.Label("到" + (isLast ? "Max" : std::to_string(variants[index + 1].count - 1)));
        }
        gui.FlexibleSpace();
        // These two only tell what the variant has: pressing them changes nothing.
        gui.Toggle(!variant.creators.empty(), "掉落");
        gui.Toggle(!variant.elements.empty(), "元素");
        gui.Space(20);
        isAdding = gui.Button("+");
        isRemoving = gui.Button("-");
    });
    if (isAdding) AddCfgAfter(mapController, index);
    if (isRemoving) RemoveCfg(mapController, index);
}

void VEditorDifficultyConfigWindow::AddCfgAfter(VEditorEraseMapController& mapController, int index) {
    Variants& variants = mapController.GetMap().difficultyCfgs;
    VEditorEraseMap::VEditorDifficultyCfg added;
    added.count = variants[index].count + 1;
    variants.insert(variants.begin() + index + 1, std::move(added));
    const int edited = mapController.difficultyIndex();
    // If 3 is edited and one is added after 1, the edited variant is now 4. The insertion comes
    // first, so that the new index exists.
    if (edited > index) mapController.ChangeDifficultyIndex(edited + 1);  // it has moved down
}

void VEditorDifficultyConfigWindow::RemoveCfg(VEditorEraseMapController& mapController, int index) {
    if (index == 0) return;  // the usual page stays
    // The controller goes to the first variant before the removal, so its index cannot be left on
    // an entry that is gone or has moved up.
    mapController.ChangeDifficultyIndex(0);
    mapController.GetMap().difficultyCfgs.RemoveAt(index);
}
}  // namespace VMatch3Editor
