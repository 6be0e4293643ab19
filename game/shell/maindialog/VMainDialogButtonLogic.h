// Fills the three columns of the home screen with the buttons of features. Each is the template "Buttons/<name>",
// loaded from a level on; whether it shows is its own business. Too many on the right are folded into a panel.
#pragma once
#include "game/runtime/VLogicBase.h"

class VMainDialogButtonLogic : public VLogicBase {
public:
    MEMBER_ENUM(ButtonPos, Invalid, Left, Right, RightBottom)
    static constexpr int RightButtonMaxNum = 4;

    void Register(const std::string& name, int level, ButtonPos position);  // a level below 0: never
    void ChangeLevel(const std::string& name, int level) { _levelMap[name] = level; }
    void RefreshFestivalEntry(bool isPreview);

    void LoadButtons();  // those that are due and not there yet
    void ClearButtons();
    Ref<SceneObject> FindButtonByName(const std::string& name) const { return _buttonMap.Get(name); }
    bool IsButtonDisplayed(const std::string& name) const;

    void RearrangeButtons(const List<std::string>& names);
    bool HasButtonChanged();  // whether to organise the right column now; it notes what it has seen
    void OrganizeRightButton();

private:
    void registerEvents() override;
    void LateFrame() override;
    void RegisterLeftButtons();
    void RegisterRightButtons();
    void RegisterRightBottomButtons();
    void RegisterColumn(ButtonPos column);

    void OnMainDialogInitialized(const Ref<VMainDialog>& dialog);
    List<std::string> DueButtons() const;  // at the player's level
    Routine LoadMissingButtons();
    void LoadButton(const std::string& name);
    void KeepSpares() const;
    ButtonPos PositionOf(const std::string& name) const;
    void OrganizeIfChanged();

    Ref<VMainDialog> _mainDialog;
    RoutineHandle _loading;
    Dict<std::string, Ref<SceneObject>> _buttonMap;
    Dict<std::string, int> _levelMap;
    Dict<ButtonPos, List<std::string>> _columns;  // from the top
    Dict<std::string, bool> _rightState;          // which buttons were active at the last look
    bool _stable = false;                         // the right column was organised since it changed
};
