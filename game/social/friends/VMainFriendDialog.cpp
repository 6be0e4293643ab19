/*
 * Runs the friends' dialog, in which a tab asks for its list when it is selected without one.
 * OnTabSelect passes the choice to the tab's InitContent, which either enters at once or sends a
 * request behind the waiting page. The answer, or the end of the wait, leads to the content or to
 * the page for no internet.
 */
#include "game/social/friends/VMainFriendDialog.h"

#include "game/brand/BrandMessages.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMainFriendDialog, "Main_Friend_Dialog");

// ---- a tab ----

void VTabBaseFriendContent::InitContent(Ref<VMainFriendDialog> dialog) {
    _friendDialog = dialog;
    if (HasList())
        Enter();
    else
        SendRequest();
}

void VTabBaseFriendContent::Enter() {
    _friendDialog->ShowPage(VMainFriendDialog::Page::Content);
    Init();
    PlayAnimation("Main_Friend_Content_ani_change");
}

void VTabBaseFriendContent::SendRequest() {
    using Page = VMainFriendDialog::Page;
    constexpr double patience = 10;
    const int request = ++_request;
    // The answer and the timer both call this, and the first one wins. Request 1 raises _request
    // to 2 when it finishes, so the later call finds 1 != 2 and returns. A newer request makes an
    // older one stale in the same way.
    auto finish = [this, request](bool ok) {
        if (request != _request) return;
        ++_request;
        // Noted before the tab check, so a list that arrives while another tab is open is ready on
        // return.
        _isLoaded = ok;
        if (!_friendDialog->IsSelected(*this)) return;  // he has gone on to another tab
        if (ok)
            Enter();
        else
            _friendDialog->ShowPage(Page::NoInternet);
    };
    // The waiting page comes before Send, so it cannot cover an answer given during that call.
    _friendDialog->ShowPage(Page::Waiting);
    _friendDialog->After(patience, [finish] { finish(false); });
    Send(FriendEvent::FriendRequestSocialList::Create(TabType(), own([this, finish](bool ok) {
        if (!gone()) finish(ok);
    })));
}

// ---- the dialog ----

void VMainFriendDialog::Wake() {
    Listen(tabsFriend->SelectChanged, [this](int index) { OnTabSelect(index); });
    ClosedEvent += loose([] { Send<FriendEvent::FriendDialogClose>(); });
}

// The enum's value serves as the tab index, so its order must match the tabs.
void VMainFriendDialog::Init(VFriendTabType selectType) { tabsFriend->SetSelect(static_cast<int>(selectType)); }

void VMainFriendDialog::OnTabSelect(int index) {
    if (!pages.Has(index)) return;
    // Set before any page is shown, because ShowPage and IsSelected go by it.
    _selected = index;
    if (VGameRuntime::IsOffline()) return ShowPage(Page::NoInternet);
    pages[index]->Get<VTabBaseFriendContent>()->InitContent(this);
}

bool VMainFriendDialog::IsSelected(const VTabBaseFriendContent& tab) const {
    return pages.Has(_selected) && pages[_selected] == tab.object;
}

void VMainFriendDialog::ShowPage(Page page) {
    for (int i = 0; i < pages.Count(); ++i) pages[i]->SetActive(i == _selected && page == Page::Content);
    NoInternetPage->SetActive(page == Page::NoInternet);
    waitingObj->SetActive(page == Page::Waiting);
}

// He has found a club here: that is where he wants to be.
void VMainFriendDialog::On(BrandEvents::OnJoinBrandResult& e) {
    constexpr int pageOfClub = 1;
    if (!e.Result || !e.Result->Success()) return;
    CloseAndPreserveMask(loose([] { Send(BrandEvents::TryOpenBrandDialog::Open(pageOfClub)); }), true);
}
