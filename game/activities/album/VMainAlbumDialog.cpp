/*
 * Runs the album's tabs and keeps the shared chest above them in step. The first Init builds each
 * tab's pages and picks the tab and spread to open; later ones just take over the reward node and
 * bring it up to date. Clicks pass TakeClick, go to the current tab, and are followed by an update
 * of the page buttons. A tab answers a change of page with EventRefreshAlbumRewardBar, which shows
 * or hides the chest.
 */
#include "game/activities/album/VMainAlbumDialog.h"

#include "engine/core/Clock.h"
#include "engine/data/Codec.h"
#include "game/activities/album/VAlbumData.h"
#include "game/activities/album/VAlbumFestivalTabContent.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/Search.h"

TYPE_NAME(VMainAlbumDialog, "VMainAlbumDialog");

template <> const engine::Codec& engine::codec<VAlbumType>() { return byName<VAlbumType>(); }

using AlbumRow = Row<VTableAlbum::Entry>;

static const char* nameInTable(VAlbumType type) {
    switch (type) {
        case VAlbumType::Main: return VGameTableTools::AlbumTypeMain;
        case VAlbumType::Extra: return VGameTableTools::AlbumTypeExtra;
        case VAlbumType::Event: return VGameTableTools::AlbumTypeEvent;
        default: return VGameTableTools::AlbumTypePalace;
    }
}

void VMainAlbumDialog::Start() {
    for (auto& tab : tabs) Listen(tab.headOffObj->onClick, [this, type = tab.type] { OnClickChangeTable(type); });
}

void VMainAlbumDialog::Init(const Ref<VAlbumProgressRewardNode>& reward) {
    _compRewardNode = reward;
    // Comes before the chest is set, since InitOnce may choose another tab and with it another
    // answer to RewardTitleIsVisible.
    if (!std::exchange(_initialized, true)) InitOnce();
    _compRewardNode->object->SetActive(Current().RewardTitleIsVisible());
    if (Current().RewardTitleIsVisible()) _compRewardNode->UpdateChest();
}

void VMainAlbumDialog::InitOnce() {
    _lastClickTime = Clock::realTime;
    // Has to listen before ShowFirstAlbum, whose Refresh already sends this event. The node is
    // looked up when the event arrives, so one given by a later Init is used without listening
    // anew.
    Listen<GameEvents::EventRefreshAlbumRewardBar>([this](auto& e) {
        _compRewardNode->object->SetActive(e.Show);
        if (e.Show) _compRewardNode->Init(e.AlbumEntryId, false, e.ExtraTitleTid);
    });
    for (auto& tab : tabs) {
        const auto isOfTab = [&](auto row) { return row->Type == nameInTable(tab.type); };
        tab.pageContent->Init(SortedBy(&VTableAlbum::Entry::Order, Where(VTableManager::GetAlbum().entries, isOfTab)));
    }
    ShowFirstAlbum();
}

// What waits for the player, else what came last.
void VMainAlbumDialog::ShowFirstAlbum() {
    VAlbumData& record = VAlbumData::Current();
    AlbumRow waiting = record.ClaimableAlbum();
    if (!waiting) waiting = record.NewestAlbum();
    auto photo = record.NewestPhoto();
    AlbumRow shown = waiting || !photo ? waiting : VGameTableTools::GetAlbumByPhoto(photo->Id);
    for (auto& tab : tabs)
        if (shown && shown->Type == nameInTable(tab.type) && tab.pageContent->IsVisible()) _currentType = tab.type;
    // The main tab is not the one being opened, but it should stand at its last photos when the
    // player changes to it.
    if (_currentType != AlbumType::Main) GetTabForType(AlbumType::Main).pageContent->FlipToLast();
    if (waiting)
        Current().SwitchToWithLocatedAlbum(waiting);
    else
        Current().FlipToLast();
    ChangeAlbumType(_currentType);
}

// The result of the search is not checked, so the tabs must include every type that is asked for,
// Main in any case.
VMainAlbumDialog::TabNode& VMainAlbumDialog::GetTabForType(AlbumType type) {
    return *std::ranges::find(tabs, type, &TabNode::type);
}

// ---- turning ----
void VMainAlbumDialog::ChangeAlbumType(AlbumType type) {
    // The content is switched on before Refresh, because ShowPhotos announces its number of places
    // only from an active tab, and the loading page waits for that number.
    for (auto& tab : tabs) {
        tab.headOnObj->SetActive(tab.type == type);
        tab.headOffObj->object->SetActive(tab.type != type && tab.pageContent->IsVisible());
        tab.pageContent->object->SetActive(tab.type == type);
    }
    Current().Refresh();
    UpdatePageBtnUi();
    Send<GameEvents::NotifyClearRewardBubble>();
}

void VMainAlbumDialog::UpdatePageBtnUi() {
    prevButton->SetActive(Current().CheckExistPrevPage());
    nextButton->SetActive(Current().CheckExistNextPage());
}

// One lock for tabs and page buttons alike. A refused click does not prolong it: after a click at
// 0, one at 0.6 is dropped and one at 1.1 passes.
bool VMainAlbumDialog::TakeClick() {
    if (Clock::realTime - _lastClickTime < 1) return false;
    _lastClickTime = Clock::realTime;
    Send<GameEvents::ResetManageDialogClickTime>();
    return true;
}

void VMainAlbumDialog::OnClickChangeTable(AlbumType type) {
    // TakeClick is asked first, so a click for the tab that is already open starts the wait again
    // as well.
    if (!TakeClick() || type == _currentType) return;
    auto festivals = GetTabForType(type).pageContent.as<VAlbumFestivalTabContent>();
    // Leaves before _currentType changes, so the open tab stays as it is.
    if (festivals && !festivals->HasSomethingToShow()) return GameUtils::Prompt("TID_CODE_NO_EVENT_PICTURE_TIPS");
    _currentType = type;
    ChangeAlbumType(type);
}

void VMainAlbumDialog::OnClickPrevPage() {
    if (!TakeClick()) return;
    Current().ChangePrevPage();
    UpdatePageBtnUi();
}

void VMainAlbumDialog::OnClickNextPage() {
    if (!TakeClick()) return;
    Current().ChangeNextPage();
    UpdatePageBtnUi();
}

void VMainAlbumDialog::OnClose() {
    // Also ends the loading page if it still covers the album.
    Send<GameEvents::CloseAlbumDialog>();
    VGameDialogBase::OnClose();
}
