// A level in the editor, without its windows.
#pragma once
#include "game/editor/VEditorEraseMapBoard.h"
#include "game/editor/VEditorEraseMapController.h"
#include "game/editor/VEditorLevelSettings.h"
#include "tests/game/match3/BoardText.h"

namespace VMatch3Editor {
std::string FirstDifference(const VEraseMapData& a, const VEraseMapData& b);  // the texts around it, or nothing

struct EditedLevel : Game {
    EditedLevel();
    ~EditedLevel() override;

    Own<VEditorEraseMapController> controller;
    VEditorLevelSettings settings;

    static Shared<VEraseMapData> Read(const std::string& file);  // a level of the demo
    Shared<VEraseMapData> Save() const;                          // as the game will read it
    VEditorEraseMap& map() const { return controller->eraseMap(); }
    VElementName At(VCoordinate co, VElementLayer layer = VElementLayer::OBJECT) const;  // NULL where nothing is
};
}  // namespace VMatch3Editor
