// The right column of the editor: the level's settings, what drops, the rules of trial plays, and the bots.
#pragma once
#include "game/editor/EditorRecords.h"

class Gui;

namespace VMatch3Editor {
class VEditorEraseDialog;

class VEditorSidePanels {
public:
    MEMBER_ENUM(Editor, Basic, Drops, Machanism, AI)
    MEMBER_ENUM(DropMenu, GenPos, MagicBox)

    static constexpr float WIDTH = 360;

    explicit VEditorSidePanels(VEditorEraseDialog& editor);
    void Clear() { _subAreaIndex = 0; }  // for another level
    void Draw();
    // Where touches are not for the board, from the lower left corner of the screen. The bots' panel leaves it the
    // lower half of the column.
    Box Covered() const;

private:
    // ---- basic settings ----
    void BasicInfo();
    void MapSize();
    void GameSubAreas();
    void AddOrRemoveSubArea();
    void MoveSubArea();
    void GameMode();
    void GameBackground();
    void GameHintInfo();
    void GameItem();
    void GameTarget();
    void NormalTargets(EditorTargetMenu& targets);
    void SpecificCountTargets(EditorTargetMenu& targets);
    void CollectionTargets();
    void BearTargets(EditorTargetMenu& targets);

    // ---- drops ----
    void DropInfo();
    void GenPosDropInfo();
    void LimitInfo();
    void ChoosePoint();
    bool DrawCycle(CreatorPoint& point);    // answers whether the designer has changed its elements
    bool DrawWeights(CreatorPoint& point);  // answers whether the designer has changed them
    void MagicBoxDropInfo();

    // ---- plays ----
    void MechanismInfo();
    void RocketAreaToggle();
    void AIInfo();
    void BotRunInfo();
    void ProtectionInfo();
    void UnitTestInfo();
    void ControlMenu();

    VEditorEraseDialog& _editor;
    Gui& _gui;
    GuiList<Editor> _mainMenu;
    GuiList<DropMenu> _dropMenu;
    GuiList<CreatorType> _creatorMenu;
    int _subAreaIndex = 0;        // 0 is the first page
    bool _showsBoosters = false;  // they are seldom needed, and the targets below want the room
};
}  // namespace VMatch3Editor
