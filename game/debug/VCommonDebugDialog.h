// The testers' panel in front of the game: how build, device and player are now, and hundreds of controls that change
// it. `./run --debug` opens it; nothing in the game does. Features bring their controls: DebugCommands.h.
#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "game/debug/ItemGroup.h"
#include "game/debug/TypedText.h"
#include "game/runtime/VComponentBase.h"

enum class InputType { Standard, Integer, Decimal };

struct DebugInput {
    std::string placeholder = {};  // empty: its key
    InputType type = InputType::Standard;
    std::string value = {};
};

class VCommonDebugDialog : public VComponentBase {
public:
    static Ref<VCommonDebugDialog> Load();
    static Ref<VCommonDebugDialog> Current() { return _current; }  // none in the game that players have

    using VComponentBase::Listen, VComponentBase::StartRoutine;  // also for the controls of features

    // ---- controls; one that comes after the dialog has woken is hidden until its tab is chosen ----
    Ref<SceneObject> AddButton(const std::string& text, Action callback, ItemGroup group);
    Ref<SceneObject> AddInputField(const std::string& key, TextHandler callback, ItemGroup group,
                                   const DebugInput& input = {});
    // They answer with the last button. `immeActive` shows the controls at once.
    Ref<SceneObject> AddInputFieldAndButton(const std::string& btnText, TextHandler inputCallback, Action btnCallback,
                                            ItemGroup group, const DebugInput& input = {}, const std::string& key = {},
                                            bool immeActive = false);
    struct Half {
        std::string btnText;
        TextHandler inputCallback;
        Action btnCallback;
        DebugInput input = {};
    };
    Ref<SceneObject> AddTwoInputFieldAndButton(const std::string& key, const Half& one, const Half& two,
                                               ItemGroup group);
    void RemoveAfter(const Ref<SceneObject>& marker, ItemGroup group);  // those of this group that came later

    // What several controls share: it lives as long as they do.
    template <class T> T& Keep(T initial) {
        auto value = std::make_shared<T>(std::move(initial));
        _kept.push_back(value);
        return *value;
    }

    // ---- tabs ----
    ItemGroup CurrentGroup() const { return static_cast<ItemGroup>(1 << _groupIndex); }
    void SetGroup(ItemGroup group);
    CLICK(OnClickPrevGroup) { StepGroup(-1); }
    CLICK(OnClickNextGroup) { StepGroup(1); }

    // ---- the panel ----
    CLICK(OnShow);       // opens and closes it
    CLICK(OnSwitchLog);  // in place of the open dialogs
    bool IsOpen() const { return panel->Active(); }

    // ---- its information; features may also send DebugSetValue ----
    void SetLine(const std::string& key, const std::string& value);
    // A line that is read anew in each frame. Once cleared, only one that `returns` comes back.
    void AddLine(const std::string& key, Function<std::string()> value, bool returns = false);
    void RemoveLine(const std::string& key) { _logDict.Remove(key); }
    void ClearLines();
    std::string Line(const std::string& key) const { return _logDict.Get(key); }

    // ---- the command line ----
    struct GMCommand {
        std::string name, help;  // help: the arguments it takes, separated by commas
        Function<std::string(const List<std::string>&)> doCmd;
    };
    void AddCommand(GMCommand command);
    void ChooseCommand(int index);
    CLICK(OnChooseCommand) { cmdList->SetActive(!cmdList->ActiveItself()); }
    CLICK(DoCommand);

protected:
    NODE(SceneObject, panel);
    NODE(Text, logLabel);  // the information
    NODE(SceneObject, uiInfoPanel, scrollLog);
    NODE(Text, uiInfoText);  // open dialogs and the running tutorial
    NODE(Text, systemLogLabel, logButton);
    NODE(SceneObject, WidgetRoot);
    NODE(Button, buttonTemplate);
    NODE(InputField, iptTemplate);
    NODE(Text, currentTab);
    NODE(Button, tabTemplate);
    NODE(Text, cmdDropDown);  // the chosen command
    NODE(SceneObject, cmdList);
    NODE(Button, cmdTemplate);
    NODE(InputField, cmdInput);

private:
    struct DebugItem {
        std::string key;
        Ref<SceneObject> obj;
        ItemGroup group{};
    };

    void Wake() override;
    void Frame() override;
    void Removed() override;

    // ---- Controls.cpp ----
    void HandleWidget(ItemGroup group, const Ref<SceneObject>& node, const std::string& key);
    void InitGroupAndTabs();
    void AddTab(ItemGroup group);
    void UpdateGroupUi();
    void StepGroup(int by);
    std::string Search(const List<std::string>& terms);

    // ---- Information.cpp ----
    struct LiveLine {
        std::string key;
        Function<std::string()> value;
        bool returns = false;
    };
    void AddLines();
    void RefreshLines();
    void UpdateMem();
    void UpdateDict();
    void UpdateUIInfoDebug();
    void HandleException(const std::string& condition, const std::string& stackTrace);
    ON(DebugEvents::DebugUIInfo, e);
    ON(DebugEvents::LogExceptionInfo, e) { HandleException(e.m, e.s); }
    ON(GameEvents::DebugSetValue, e) { SetLine(e.key, e.value); }
    ON(GameEvents::DebugAdminResponce, e) { SetLine(e.cmd, e.resp); }
    ON(VSettingEvents::CurrentLanguage, e) { SetLine("lang", e.lang); }

    static inline Ref<VCommonDebugDialog> _current;
    Dict<std::string, std::string> _logDict;
    List<LiveLine> _liveLines;
    List<std::string> _uiHistory;  // dialogs that opened and closed
    List<DebugItem> _items;
    List<std::shared_ptr<void>> _kept;
    int _groupIndex = 1;  // the place of its bit in ItemGroup
    bool _lastInM3 = false;
    List<GMCommand> _gmLists;
    int _command = 0;
};
