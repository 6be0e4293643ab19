#include "game/shell/maindialog/VMainDialogButtonLogic.h"

#include "engine/scene/Spares.h"
#include "engine/view/CalmFrame.h"
#include "game/festival/FestivalNow.h"
#include "game/palace/VisiblePalace.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/IMainDialogButton.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/shop/VPiggyBankHelper.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainDialogButtonLogic, "VMainDialogButtonLogic");

using enum VMainDialogButtonLogic::ButtonPos;

// ---- which buttons there are, from the top of their column ----
constexpr int never = -1, always = 1;
constexpr int withFestival = 1;  // until RefreshFestivalEntry has given them the festival's level

static int with(const char* activityTag) { return VGameTableTools::GetMinOpenLevelForEventType(activityTag); }

void VMainDialogButtonLogic::RegisterLeftButtons() {
    Register("Button-total-recharge", VGameTableTools::GetMinShowLevelForEventType("total_recharge"), Left);
    Register("Button-Bank_Package", VPiggyBankHelper::IsPiggyPrivilege() ? 2 : with("bank"), Left);
    Register("Button-beginner-pack-line", always, Left);
    Register("Button-festival-sale", withFestival, Left);
    Register("Button-halloween-extra-sale", withFestival, Left);
    Register("Button-festival-iap", withFestival, Left);
    Register("Button-festival-package-group", withFestival, Left);
    Register("Button-festival-currency", withFestival, Left);
    Register("Button-festival-furniture", withFestival, Left);
    Register("Button-festival-furniture-1", always, Left);
    Register("Button-festival-furniture-2", always, Left);
    Register("Button-festival-overtime", withFestival, Left);
    Register("Button-house-return-furniture", with("house_return"), Left);
    Register("Button-house-return-coin", with("house_return"), Left);
    Register("Button-house-return-coin-1", with("house_return"), Left);
    Register("Button-palace-chapter-package", always, Left);
}

void VMainDialogButtonLogic::RegisterRightButtons() {
    Register("Button-event", never, Right);
    Register("Button-flower", never, Right);
    Register("Button-event-preview", never, Right);
    Register("Button-tournament-preview", always, Right);
    Register("Button-lucky", with("lucky_wheel"), Right);
    Register("Button-gift-wheel", with("gift_wheel"), Right);
    Register("Button-gift-money", with("gift_money"), Right);
    Register("Button-new-player", VGameTableTools::GetMinOpenLevelForBeginnerEvent(), Right);
    Register("Button-vip", always, Right);
    Register("Button-weekend", with("weekend_reward"), Right);
    Register("Button-return-house", with("house_return"), Right);
    Register("Button-festival", withFestival, Right);
    Register("Button-juice", with("collection_cooking"), Right);
    Register("Button-bakeCake", with("bake_cake"), Right);
    Register("Button-Snack-Bar", with("snack_bar"), Right);
    Register("Button-extra-level", with("extra_level"), Right);
    Register("Button-Brand-Chest", with("brand_treasure_chest"), Right);
    Register("Button-Brand-PK", with("brand_tournament"), Right);
    Register("Button-Brand-Tournament", with("brand_tournament"), Right);
    Register("Button-invite", with("invite_newer"), Right);
    Register("Button-tournament-race", with("tournament"), Right);
    Register("Button-tournament", with("tournament"), Right);
    Register("Button-festival-preview", withFestival, Right);
    Register("Button-battle-pass", with("battle_pass"), Right);
    Register("Button-UserReview-Anniversary-2021", with("review"), Right);
    Register("Button-jigsaw-puzzle-palace-up", with("jigsaw_puzzle"), Right);
    Register("Button-Palace-Quiz-Reward-up", with("palace_quiz"), Right);
}

void VMainDialogButtonLogic::RegisterRightBottomButtons() {
    Register("Button-palace", VisiblePalace::GetPalaceShowIconMinLevel(), RightBottom);
    Register("Button-Brand", VGameRuntime::GameConfig()->BrandUnlockLevel, RightBottom);
    Register("Button-Brand-Preview", VGameRuntime::GameConfig()->BrandShowLevel, RightBottom);
    Register("Button-Tournament_Elite", with("all_pass_tournament"), RightBottom);
}

void VMainDialogButtonLogic::RefreshFestivalEntry(bool isPreview) {
    std::string id =
        isPreview ? FestivalNow::GetRecentFestivalIdThatNeedResource() : FestivalNow::CurrentRunningFestival();
    if (id.empty()) id = FestivalNow::LatestFestival();
    Log::Info("<MainButton> VMainDialogButtonLogic.RefreshFestivalEntry: FestivalId = `{0}'!", id);
    auto festival = VGameTableTools::GetFestivalByFestivalId(id);
    int level = festival ? festival->Level : never;
    Log::Info("<MainButton> VMainDialogButtonLogic.RefreshFestivalEntry: OpenLevel = `{0}'!", level);
    for (const char* name : {"Button-festival-preview", "Button-festival", "Button-festival-sale",
                             "Button-halloween-extra-sale", "Button-festival-iap", "Button-festival-package-group",
                             "Button-festival-currency", "Button-festival-furniture", "Button-festival-overtime"})
        ChangeLevel(name, level);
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

// Each home screen comes with some 25 of them.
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
