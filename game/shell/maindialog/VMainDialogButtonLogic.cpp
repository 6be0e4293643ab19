#include "game/shell/maindialog/VMainDialogButtonLogic.h"

#include "engine/scene/Spares.h"
#include "engine/view/CalmFrame.h"
#include "game/festival/FestivalNow.h"
#include "game/playerdata/VUserData.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/shell/maindialog/IMainDialogButton.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

LOGIC(VMainDialogButtonLogic, 810);

using enum VMainDialogButtonLogic::ButtonPos;

// Retired buttons have no template any more, but are still known by name.
static const HomeButton retiredButtons[] = {
    {"Button-event", Right, 10, HomeButton::Never},
    {"Button-event-preview", Right, 30, HomeButton::Never},
};

// ---- which buttons there are, from the top of their column ----
void VMainDialogButtonLogic::RegisterLeftButtons() { RegisterColumn(Left); }
void VMainDialogButtonLogic::RegisterRightButtons() { RegisterColumn(Right); }
void VMainDialogButtonLogic::RegisterRightBottomButtons() { RegisterColumn(RightBottom); }

void VMainDialogButtonLogic::RegisterColumn(ButtonPos column) {
    for (const HomeButton& button : HomeButton::All())
        if (button.column == column) Register(button.name, button.level(), column);
}

void VMainDialogButtonLogic::RefreshFestivalEntry(bool isPreview) {
    std::string id =
        isPreview ? FestivalNow::GetRecentFestivalIdThatNeedResource() : FestivalNow::CurrentRunningFestival();
    if (id.empty()) id = FestivalNow::LatestFestival();
    Log::Info("<MainButton> VMainDialogButtonLogic.RefreshFestivalEntry: FestivalId = `{0}'!", id);
    auto festival = VGameTableTools::GetFestivalByFestivalId(id);
    constexpr int never = -1;
    const int level = festival ? festival->Level : never;
    Log::Info("<MainButton> VMainDialogButtonLogic.RefreshFestivalEntry: OpenLevel = `{0}'!", level);
    for (const HomeButton& button : HomeButton::All())
        if (button.followsFestival) ChangeLevel(button.name, level);
}

void VMainDialogButtonLogic::Register(const std::string& name, int level, ButtonPos position) {
    if (position != Left && position != Right && position != RightBottom)
        return Log::Error("<MainButton> VMainDialogButtonLogic.DoRegister: Invalid Position!");
    _levelMap[name] = level;
    _columns[position].push_back(name);
}

// ---- loading ----
void VMainDialogButtonLogic::registerEvents() {
    Listen<GameEvents::MainDialogInitialized>([this](auto& e) { OnMainDialogInitialized(e.MainDialog); });
    Listen<UserDataProps::Level>([this](auto&) { LoadButtons(); });
    Listen<GameEvents::FestivalStateUpdated>([this](auto& e) {
        RefreshFestivalEntry(e.state == VFestivalState::PreNotice || e.state == VFestivalState::LocalPreNotice);
        LoadButtons();
    });
    RegisterLeftButtons();
    RegisterRightButtons();
    RegisterRightBottomButtons();
    RefreshFestivalEntry(false);
    KeepSpares();
}

List<std::string> VMainDialogButtonLogic::DueButtons() const {
    const int playerLevel = VUserData::Current()->GetLevel();
    List<std::string> due;
    for (auto& [name, level] : _levelMap)
        if (level >= 0 && level <= playerLevel) due.push_back(name);
    return due;
}

// Each home screen comes with some 25 buttons, too many to make in its first frame.
void VMainDialogButtonLogic::KeepSpares() const {
    List<std::string> templates;
    for (const std::string& name : DueButtons()) templates.push_back("Buttons/" + name);
    Spares::Keep("buttons", templates);
}

void VMainDialogButtonLogic::OnMainDialogInitialized(const Ref<VMainDialog>& dialog) {
    _mainDialog = dialog;
    ClearButtons();
    LoadButtons();
    OrganizeIfChanged();
}

void VMainDialogButtonLogic::LoadButtons() {
    KeepSpares();
    if (!_mainDialog) return Log::Info("<MainButton> VMainDialogButtonLogic.LoadButtons: MainDialog is Null!");
    _loading.Stop();
    _loading = StartRoutine(LoadMissingButtons());
}

Routine VMainDialogButtonLogic::LoadMissingButtons() {
    constexpr int enoughForAFrame = 12;
    int loaded = 0;
    for (const std::string& name : DueButtons()) {
        if (_buttonMap.Has(name)) continue;
        if (loaded == enoughForAFrame) {
            loaded = 0;
            co_await FrameOfItsOwn();
            if (!_mainDialog) co_return;
        }
        LoadButton(name);
        ++loaded;
    }
    for (ButtonPos position : {Left, Right, RightBottom}) RearrangeButtons(_columns[position]);
    _stable = false;  // the same ones may be active as on the last screen, and still have to be folded
    Send<GameEvents::MainDialogButtonLoaded>();
}

void VMainDialogButtonLogic::LoadButton(const std::string& name) {
    const ButtonPos position = PositionOf(name);
    if (position == Invalid)
        return Log::Error("<MainButton> VMainDialogButtonLogic.LoadButtons: Invalid Position for '{0}'!", name);
    Ref<SceneObject> button = VUIManager::LoadButton(name);
    if (!button) return Log::Error("<MainButton> VMainDialogButtonLogic.LoadButtons: Load '{0}' Failed!", name);
    _mainDialog->AddButton(button, position);
    _buttonMap[name] = button;
    if (auto placed = button->Get<IMainDialogButton>()) placed->Init();
}

VMainDialogButtonLogic::ButtonPos VMainDialogButtonLogic::PositionOf(const std::string& name) const {
    for (auto& [position, names] : _columns)
        if (names.Contains(name)) return position;
    return Invalid;
}

void VMainDialogButtonLogic::ClearButtons() {
    for (auto& [name, button] : _buttonMap) Destroy(button);
    _buttonMap.Clear();
}

bool VMainDialogButtonLogic::IsButtonDisplayed(const std::string& name) const {
    Ref<SceneObject> button = FindButtonByName(name);
    return button && button->ActiveItself() && button->Parent() == _mainDialog->RightButtonRoot;
}

// ---- order ----
void VMainDialogButtonLogic::RearrangeButtons(const List<std::string>& names) {
    for (auto& name : names)
        if (auto button = FindButtonByName(name)) button->SetSiblingIndex(-1);  // the column's own child stays first
}

void VMainDialogButtonLogic::LateFrame() {
    if (_mainDialog && _mainDialog->IsDisplayOn()) OrganizeIfChanged();
}

void VMainDialogButtonLogic::OrganizeIfChanged() {
    if (!HasButtonChanged()) return;
    OrganizeRightButton();
    RearrangeButtons(_columns[Right]);
}

bool VMainDialogButtonLogic::HasButtonChanged() {
    bool changed = false;
    int activeCount = 0;
    for (auto& [name, button] : _buttonMap) {
        if (!button || !_columns[Right].Contains(name)) continue;
        const bool active = button->ActiveItself();
        activeCount += active;
        changed |= std::exchange(_rightState[name], active) != active;
    }
    if (!changed) return !std::exchange(_stable, true);
    _stable = false;
    return activeCount <= RightButtonMaxNum;  // folding waits a frame: new buttons may still hide themselves
}

void VMainDialogButtonLogic::OrganizeRightButton() {
    List<Ref<SceneObject>> active;
    for (auto& name : _columns[Right])
        if (auto button = FindButtonByName(name); button && button->ActiveItself()) active.push_back(button);
    Log::Info("<MainButton> VMainDialog.OrganizeButton: ActiveCount = `{0}'!", active.Count());

    const bool folds = active.Count() > RightButtonMaxNum;
    const int folded = folds ? active.Count() - (RightButtonMaxNum - 1) : 0;  // the panel's entry takes a place too
    _mainDialog->RightContainer->SetSiblingIndex(0);
    _mainDialog->RightContainer->SetActive(folds);
    for (int i = 0; i < active.Count(); ++i) {
        active[i]->SetParent(i < folded ? _mainDialog->RightContainerRoot : _mainDialog->RightButtonRoot);
        active[i]->scale = {1, 1, 1};
    }
}
