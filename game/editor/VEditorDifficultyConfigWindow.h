#pragma once
#include "game/editor/VEditorEraseMapController.h"

class Gui;

namespace VMatch3Editor {
// Lists the variants of the page: from which play on each of them counts, and which is edited.
class VEditorDifficultyConfigWindow {
public:
    void Open(VEditorEraseMapController& mapController);
    bool HasWindow() const { return _isOpen; }
    void RenderWindow(Gui& gui, VEditorEraseMapController& mapController);

private:
    using Variants = List<VEditorEraseMap::VEditorDifficultyCfg>;
    static void DrawCfg(Gui& gui, VEditorEraseMapController& mapController, int index);
    static void AddCfgAfter(VEditorEraseMapController& mapController, int index);
    static void RemoveCfg(VEditorEraseMapController& mapController, int index);
    bool _isOpen = false;
};
}  // namespace VMatch3Editor
