#include "game/shell/profile/VMainManageDialog.h"

#include "engine/data/Codec.h"
#include "game/activities/achievements/VAchievementData.h"
#include "game/activities/achievements/VMainAchievementDialog.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/album/VMainAlbumDialog.h"
#include "game/activities/album/VMainAlbumLoadingDialog.h"
#include "game/activities/quests/VDailyTaskData.h"
#include "game/activities/quests/VMainDailyQuestDialog.h"
#include "game/activities/quests/VMainDailyQuestNoWeeklyDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VRedDotManager.h"
#include "game/shell/profile/VMainChangeNewAvatarDialog.h"
#include "game/social/mail/VMailLogic.h"
#include "game/social/mail/VMainInboxDialog.h"
#include "game/story/VIntroGroup.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainManageDialog, "Main_Manage_Dialog");
TYPE_NAME(VMainManageButton, "VMainManageButton");

template <> const engine::Codec& engine::codec<VManageTab>() { return byName<VManageTab>(); }

using namespace GameEvents;
using enum VManageTab;

// ---- red dots ----
template <class... Events> static void listenToAll(VelSDK::VBehaviourBase& owner, const Action& action) {
    (owner.GetEventComp()->Listen<Events>([action](Events&) { action(); }), ...);
}

static void whenRedDotsMayChange(VelSDK::VBehaviourBase& owner, const Action& update) {
    listenToAll<LoginFinished, DailyTaskActivityRefreshed, DailyQuestShowChestIcon, CollectPhoto, ShowPhotoDetail,
                ClaimAlbumChest, AchievementScoreRefresh, MailCount>(owner, update);
    owner.GetEventComp()->Listen<NewFeatureShown>([update](NewFeatureShown& e) {
        if (e.entry->Id == "daily_quest") update();
    });
}

static bool albumHasNews() { return VRedDotManager::ShouldNotifyAlbumGift() || VRedDotManager::ShouldNotifyAlbumNew(); }

void VMainManageButton::Start() {
    UpdateRedDot();
    whenRedDotsMayChange(*this, [this] { UpdateRedDot(); });
    // The tutorial that leads here ends with this tap, before the button calls OnManage, which asks for it.
    Listen(object->Get<Button>()->onClick, [this] {
        if (VGameRuntime::IsIntroRunning()) object->CallUp("OnManage");
    });
}

void VMainManageButton::UpdateRedDot() {
    RedDot->SetActive(albumHasNews() || VRedDotManager::ShouldNotifyInbox() || VRedDotManager::ShouldNotifyQuest() ||
                      VRedDotManager::ShouldNotifyAchievement());
}

void VMainManageDialog::UpdateQuestRedDot() { QuestRedDot->SetActive(VRedDotManager::ShouldNotifyQuest()); }
void VMainManageDialog::UpdateAlbumRedDot() { AlbumGiftRedDot->SetActive(albumHasNews()); }
void VMainManageDialog::UpdateInboxRedDot() { InboxRedDot->SetActive(VRedDotManager::ShouldNotifyInbox()); }
void VMainManageDialog::UpdateAchievementRedDot() {
    AchievementRedDot->SetActive(VRedDotManager::ShouldNotifyAchievement());
}

void VMainManageDialog::UpdateRedDots() {
    UpdateQuestRedDot();
    UpdateAlbumRedDot();
    UpdateAchievementRedDot();
    UpdateInboxRedDot();
}

// ---- locks ----
static bool isLocked(VManageTab tab) {
    Ref<VUserData> player = VUserData::Current();
    switch (tab) {
        case Quest: return !player->dailyTaskData->isDailyTaskAvailable();
        case Album: return !player->albumData->IsAlbumEnabled();
        case Achievement: return !player->AchievementData->IsAchievementEnabled();
        default: return false;
    }
}

static std::string lockTip(VManageTab tab) {
    using GameUtils::Localization;
    if (tab == Quest) return Localization("TID_CODE_QUEST_LOCK_TIPS", VGameTableTools::DailyTaskOpenLevel());
    if (tab == Album) return Localization("TID_CODE_ALBUM_LOCK_TIPS", VGameRuntime::GameConfig()->AlbumIconShowLevel);
    return Localization("TID_CODE_ACHIEVEMENT_LOCK_TIPS", VGameTableTools::AchievementOpenLevel());
}

static VManageTab firstOpenTab() {
    for (VManageTab tab : {Quest, Achievement, Album})
        if (!isLocked(tab)) return tab;
    return Inbox;
}

// ---- opening ----
void VMainManageDialog::Open(FunctionType tab) {
    if (auto dialog = VUIManager::PushDialogIfNotExist<VMainManageDialog>("Main_Manage_Dialog")) dialog->Init(tab);
}

void VMainManageDialog::Init(FunctionType tab) {
    _lastClickTime = Clock::realTime;
    if (auto quests = NodeOf(Quest)) {
        const bool hasWeekly = VGameTableTools::HasWeeklyActivityChestItems();
        quests->PageName = hasWeekly ? NormalQuestPageName : NoWeeklyQuestPageName;
        quests->DialogRoot = hasWeekly ? NormalQuestRoot : NoWeeklyQuestRoot;
    }
    _currentType = tab == Invalid ? firstOpenTab() : tab;
    QuestLock->SetActive(isLocked(Quest));
    AlbumLock->SetActive(isLocked(Album));
    AchievementLock->SetActive(isLocked(Achievement));
    RefreshTab();
    UpdateRedDots();
}

void VMainManageDialog::Start() {
    for (auto& node : NodeArray)
        Listen(node.OffTab->onClick, [this, type = node.NodeType] { OnClickChangeTab(NameOf(type)); });
    Listen<DisableManageClick>([this](auto&) { _canClick = false; });
    Listen<EnableManageClick>([this](auto&) { _canClick = true; });
    Listen<AlbumLoadingComplete>([this](auto&) { Delay(1, [this] { _canClick = true; }); });
    Listen<AlbumLoadingAnimated>([this](auto&) { ReplaceAlbumLoadingPage(); });
    Listen<ResetManageDialogClickTime>([this](auto&) { _lastClickTime = Clock::realTime; });
    Listen<ManageDialogStoreReward>([this](auto& e) { _rewards.Add(e.ItemId); });
    Listen<CloseManageDialog>([this](auto& e) { Leave(e); });
    whenRedDotsMayChange(*this, [this] { UpdateRedDots(); });
}

// ---- tabs and pages ----
Ptr<VMainManageDialog::FunctionNode> VMainManageDialog::NodeOf(FunctionType type) {
    auto node = std::ranges::find(NodeArray, type, &FunctionNode::NodeType);
    return node == NodeArray.end() ? nullptr : &*node;
}

Ref<VGameDialogBase> VMainManageDialog::FunctionNode::GetDialog() {
    if (Dialog) return Dialog;
    if (PageName.empty()) {
        Log::Error("<ManageDialog> The tab {0} has no page name", NameOf(NodeType));
        return nullptr;
    }
    if (auto page = VResourceManager::CreateSync<SceneObject>("Dialogs/" + PageName, DialogRoot))
        Dialog = page->Get<VGameDialogBase>();
    return Dialog;
}

bool VMainManageDialog::IsReadyForClick() const { return _canClick && Clock::realTime - _lastClickTime >= 0.5; }

void VMainManageDialog::OnClickChangeTab(const std::string& typeName) {
    if (!IsReadyForClick()) return;
    _lastClickTime = Clock::realTime;
    const FunctionType tab = ParseEnum<FunctionType>(typeName).value();
    if (tab == _currentType) return;
    Send(PlaySound::Create(ButtonSound::SwitchButton));
    if (isLocked(tab)) return GameUtils::Prompt(lockTip(tab));
    Send(ChangeManageTab::Create(typeName));
    _currentType = tab;
    RefreshTab();
}

void VMainManageDialog::RefreshTab() {
    if (_currentType != Album) AlbumRewardNode->object->SetActive(false);
    Ref<VGameDialogBase> page;
    for (auto& node : NodeArray) {
        const bool isOpen = node.NodeType == _currentType;
        node.OnTab->SetActive(isOpen);
        node.OffTab->object->SetActive(!isOpen);
        node.DialogRoot->SetActive(isOpen);
        if (isOpen) page = node.GetDialog();
    }
    if (!page) return;
    page->object->SetActive(true);
    SetUpPage(page);
}

template <class Page, class... A> static void initIfItIs(const Ref<VGameDialogBase>& page, const A&... arguments) {
    if (auto expected = page.as<Page>()) expected->Init(arguments...);
}

void VMainManageDialog::SetUpPage(const Ref<VGameDialogBase>& page) {
    switch (_currentType) {
        case Quest:
            initIfItIs<VMainDailyQuestDialog>(page);
            initIfItIs<VMainDailyQuestNoWeeklyDialog>(page);
            break;
        case Inbox:
            if (auto mail = VGameRuntime::GetLogic<VMailLogic>()) initIfItIs<VMainInboxDialog>(page, mail->Mails());
            Send<MailFetchFromServer>();
            break;
        case Album: SetUpAlbum(page); break;
        case Achievement: initIfItIs<VMainAchievementDialog>(page); break;
        default: Log::Error("Invalid Node Type!");
    }
}

void VMainManageDialog::SetUpAlbum(const Ref<VGameDialogBase>& page) {
    if (std::exchange(_hasOpenAlbum, true)) {
        initIfItIs<VMainAlbumDialog>(page, AlbumRewardNode);
    } else {
        _canClick = false;  // until that page has loaded the photos
        initIfItIs<VMainAlbumLoadingDialog>(page, AlbumRewardNode);
    }
    constexpr auto tutorial = VIntroGroup::IntroOpenStoryPhotoAlbum;
    if (VGameRuntime::GetIntroRunningGroup() != static_cast<int>(tutorial))
        VUserData::Current()->SetFTEPassed(tutorial);
}

void VMainManageDialog::ReplaceAlbumLoadingPage() {
    auto node = NodeOf(Album);
    if (!node) return;
    node->PageName = AlbumPageName;
    node->DialogRoot = AlbumRoot;
    node->Dialog = nullptr;
    AlbumRoot->SetActive(true);
    Ref<VGameDialogBase> page = node->GetDialog();
    if (!page) return;
    page->object->SetActive(true);
    initIfItIs<VMainAlbumDialog>(page, AlbumRewardNode);
}

// ---- closing ----
void VMainManageDialog::OnClickClose() {
    if (IsReadyForClick()) OnClose();
}

void VMainManageDialog::OnClose() {
    PreClose();
    CloseDialog();
}

void VMainManageDialog::Leave(const CloseManageDialog& e) {
    if (!e.Callback) return OnClose();
    PreClose();
    CloseAndPreserveMask(e.Callback, !(e.StartGame && VEliteTournamentHelper::IsEventRunning()));
}

void VMainManageDialog::PreClose() {
    constexpr double afterTheFlights = 1.5;
    Send<DailyQuestDialogClose>();
    VMainChangeNewAvatarDialog::ShowNewOf(std::exchange(_rewards, {}), afterTheFlights);
}
