#include "game/brand/find/VMainBrandDialog.h"

#include "game/brand/BrandMessages.h"
#include "game/brand/find/VMainBrandJoinPage.h"

TYPE_NAME(VMainBrandDialog, "Main_Brand_Dialog");

void VMainBrandDialog::On(BrandEvents::OnCreateBrandResult& e) {
    if (!e.Result) return;
    const bool isInOne = VJson::CodeOf(e.Result->err_code) == ServerErrCode::HasJoinGuild;
    if (!e.Result->Success() && !isInOne) return;
    OnClose();
    if (!isInOne) Send(BrandEvents::TryOpenBrandDialog::Open());  // else the server has yet to tell which one it is
}

void VMainBrandDialog::On(BrandEvents::OnJoinBrandResult& e) {
    if (e.Result) GoOn(e.Result->Success());
}

void VMainBrandDialog::On(BrandEvents::QuickJoinBrandResult& e) {
    if (e.Result) GoOn(e.Result->Success());
}

void VMainBrandDialog::GoOn(bool hasJoined) {
    if (hasJoined)
        GoToClub();
    else
        LookAgain();
}

void VMainBrandDialog::GoToClub() {
    CloseAndPreserveMask(loose([] { Send(BrandEvents::TryOpenBrandDialog::Open()); }), true);
}

void VMainBrandDialog::LookAgain() {
    if (auto page = CurrentPage.as<VMainBrandJoinPage>()) page->DoRequestRecommend();
}
