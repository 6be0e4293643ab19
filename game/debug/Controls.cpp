// The controls of the debug dialog: how they are made, filed under tabs, searched and run from the command line.
#include "game/debug/VCommonDebugDialog.h"
#include "game/level/VEraseManager.h"

// The tabs, in the order of the bits of ItemGroup.
static const List<std::string> groupNames{"其他",     "基础",     "三消",          "时间", "房间剧情引导",
                                          "系统功能", "节日活动", "二次确认debug", "宫殿", "演示"};

// ---- making them ----
static void label(const Ref<SceneObject>& control, const std::string& text) {
    control->GetBelow<Text>(true).front()->text = text;
}

// An input takes all that is typed: what does not belong into a number is dropped again.
static std::string fitting(const std::string& text, InputType type) {
    std::string fits;
    for (char c : text)
        if (isdigit(static_cast<unsigned char>(c)) || (c == '-' && fits.empty()) ||
            (c == '.' && type == InputType::Decimal))
            fits += c;
    return fits;
}

Ref<SceneObject> VCommonDebugDialog::AddButton(const std::string& text, Action callback, ItemGroup group) {
    auto button = Clone(buttonTemplate);
    button->object->name = "btn_" + text;
    label(button->object, text);
    Listen(button->onClick, std::move(callback));
    HandleWidget(group, button->object, text);
    return button->object;
}

Ref<SceneObject> VCommonDebugDialog::AddInputField(const std::string& key, TextHandler callback, ItemGroup group,
                                                   const DebugInput& input) {
    auto field = Clone(iptTemplate);
    field->object->name = "input" + key;
    field->txtPlaceholder->text = input.placeholder.empty() ? key : input.placeholder;
    field->Set(input.value);
    if (input.type != InputType::Standard)
        Listen(field->onValueChanged,
               [field, type = input.type](const std::string& text) { field->Set(fitting(text, type)); });
    Listen(field->onEndEdit, std::move(callback));
    HandleWidget(group, field->object, key);
    return field->object;
}

Ref<SceneObject> VCommonDebugDialog::AddInputFieldAndButton(const std::string& btnText, TextHandler inputCallback,
                                                            Action btnCallback, ItemGroup group,
                                                            const DebugInput& input, const std::string& key,
                                                            bool immeActive) {
    auto field = AddInputField(key.empty() ? btnText : key, std::move(inputCallback), group, input);
    auto button = AddButton(btnText, std::move(btnCallback), group);
    if (immeActive)
        for (auto& control : {field, button}) control->SetActive(true);
    return button;
}

Ref<SceneObject> VCommonDebugDialog::AddTwoInputFieldAndButton(const std::string& key, const Half& one, const Half& two,
                                                               ItemGroup group) {
    AddInputField(key, one.inputCallback, group, one.input);
    AddInputField(key, two.inputCallback, group, two.input);
    AddButton(one.btnText, one.btnCallback, group);
    return AddButton(two.btnText, two.btnCallback, group);
}

void VCommonDebugDialog::HandleWidget(ItemGroup group, const Ref<SceneObject>& node, const std::string& key) {
    node->SetParent(WidgetRoot);
    _items.push_back({key, node, group});
}

void VCommonDebugDialog::RemoveAfter(const Ref<SceneObject>& marker, ItemGroup group) {
    bool isAfter = false;
    std::erase_if(_items, [&](const DebugItem& item) {
        const bool goes = isAfter && item.group == group;
        if (item.obj == marker) isAfter = true;
        if (goes) Destroy(item.obj);
        return goes;
    });
}

// ---- tabs ----
void VCommonDebugDialog::InitGroupAndTabs() {
    const std::vector<ItemGroup> groups = AllOf<ItemGroup>();
    for (ItemGroup group : groups)
        if (group != ItemGroup::None) AddTab(group);
    AddTab(ItemGroup::None);
    tabTemplate->object->SetActive(false);
}

static int placeOf(ItemGroup group) { return static_cast<int>(std::log2(static_cast<int>(group))); }

void VCommonDebugDialog::AddTab(ItemGroup group) {
    const std::string& name = groupNames[static_cast<size_t>(placeOf(group))];
    auto tab = Clone(tabTemplate);
    tab->object->name = "tab_" + name;
    label(tab->object, name);
    Listen(tab->onClick, [this, group] { SetGroup(group); });
}

void VCommonDebugDialog::SetGroup(ItemGroup group) {
    _groupIndex = placeOf(group);
    for (auto& item : _items) item.obj->SetActive(Any(item.group & group));
    currentTab->text = groupNames[static_cast<size_t>(_groupIndex)];
}

void VCommonDebugDialog::StepGroup(int by) {
    const int count = groupNames.Count();
    SetGroup(static_cast<ItemGroup>(1 << ((_groupIndex + by + count) % count)));
}

// The level's own tab opens in a level. Whoever chooses another there keeps it.
void VCommonDebugDialog::UpdateGroupUi() {
    const bool isInM3 = VMatch3::VEraseManager::IsInM3();
    if (std::exchange(_lastInM3, isInM3) != isInM3) SetGroup(isInM3 ? ItemGroup::M3 : ItemGroup::Default);
}

// ---- the command line ----
// A term that is part of the first tab's name finds everything.
std::string VCommonDebugDialog::Search(const List<std::string>& terms) {
    const std::string& everywhere = groupNames[static_cast<size_t>(placeOf(ItemGroup::Default))];
    if (terms == List<std::string>{""}) {
        SetGroup(CurrentGroup());
        return {};
    }
    auto matches = [&](const DebugItem& item) {
        return std::any_of(terms.begin(), terms.end(), [&](const std::string& term) {
            const std::string part = Lower(term);
            return Lower(item.key).find(part) != std::string::npos || everywhere.find(part) != std::string::npos;
        });
    };
    for (auto& item : _items) item.obj->SetActive(matches(item));
    _groupIndex = placeOf(ItemGroup::Default);  // where an empty search leads back to
    return {};
}

void VCommonDebugDialog::AddCommand(GMCommand command) {
    auto entry = Clone(cmdTemplate);
    label(entry->object, command.name);
    Listen(entry->onClick, [this, index = _gmLists.Count()] { ChooseCommand(index); });
    _gmLists.push_back(std::move(command));
}

void VCommonDebugDialog::ChooseCommand(int index) {
    _command = index;
    const GMCommand& command = _gmLists[static_cast<size_t>(index)];
    cmdDropDown->text = command.name;
    cmdInput->Set("");
    cmdInput->txtPlaceholder->text = command.help;
    cmdList->SetActive(false);
}

void VCommonDebugDialog::DoCommand() {
    const GMCommand& command = _gmLists[static_cast<size_t>(_command)];
    SetLine("cmd", command.doCmd(Split(cmdInput->text, ',')));
}
