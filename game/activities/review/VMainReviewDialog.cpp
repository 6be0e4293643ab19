#include "game/activities/review/VMainReviewDialog.h"

#include "game/account/VChannelInfo.h"
#include "game/activities/chests/VChestRewardDialog.h"
#include "game/activities/review/VReviewHelper.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/tables/defs/VTableBrandLogoAvatar.h"

TYPE_NAME(VMainReviewDialog, "Main_Review_Dialog");

static constexpr const char* shareId = "annual_review";

// ---- what the pages say ----

void VMainReviewDialog::Init() {
    Listen<GameEvents::ShareDialogClose>([this](auto& e) {
        const bool tellsOfShares = VChannelInfo::IsOurOwn();
        if (e.shareId == shareId && !tellsOfShares) OnShared();
    });
    if (!VReviewHelper::EventData()->LocalDataReady()) VReviewHelper::EventData()->InitLocalData();
    for (const auto& page : pages) page->object->SetActive(false);
    InitPages();
    InitBrandPage();
    InitLastPage();
}

static std::string ifAny(int count, const char* textId) { return count >= 1 ? textId : ""; }

void VMainReviewDialog::InitPages() {
    const VReviewData& told = *VReviewHelper::EventData();
    const bool hasMoreHouses = told.IsHouse2Unlock();
    const DateTime first = told.FirstDate();
    const double daysTogether = (ServerTime::Now().Utc().Date() - first.Date()) / VTimeUtils::One_Day_Second + 1;

    pages[0]->SetText(1, "TID_CODE_ANNUAL_REVIEW_PAGE_1", {told.CacheUserName()});
    pages[1]->SetText(0, "TID_UI_ANNUAL_REVIEW_PAGE_2");
    pages[2]->SetText(0, "TID_CODE_ANNUAL_REVIEW_PAGE_3", {first.Year(), first.Month(), first.Day(), daysTogether});
    pages[3]->SetText(0, "TID_CODE_ANNUAL_REVIEW_PAGE_4",
                      {told.FinishedLevel(), told.TotalCoin(), told.TotalCombineBooster()});
    pages[4]->SetText(0, hasMoreHouses ? "TID_CODE_ANNUAL_REVIEW_PAGE_5_0_2" : "TID_CODE_ANNUAL_REVIEW_PAGE_5_0_1");
    pages[4]->SetText(1, ifAny(told.UnlockMainRoomCount(), "TID_CODE_ANNUAL_REVIEW_PAGE_5_1"),
                      {told.UnlockMainRoomCount()});
    pages[4]->SetText(2, ifAny(told.FestivalReserveCount(), "TID_CODE_ANNUAL_REVIEW_PAGE_5_2"),
                      {told.FestivalReserveCount()});
    pages[4]->SetText(3, "TID_CODE_ANNUAL_REVIEW_PAGE_5_3", {told.FurnitureCount()});
    pages[6]->SetText(0, hasMoreHouses ? "TID_CODE_ANNUAL_REVIEW_PAGE_7_0_2" : "TID_CODE_ANNUAL_REVIEW_PAGE_7_0_1");
    if (told.IsPetRoomUnlock())
        pages[6]->SetText(1, "TID_CODE_ANNUAL_REVIEW_PAGE_7_1_2", {told.CachePetName()});
    else
        pages[6]->SetText(1, "TID_CODE_ANNUAL_REVIEW_PAGE_7_1_1");
}

void VMainReviewDialog::InitBrandPage() {
    const VReviewData& told = *VReviewHelper::EventData();
    pages[5]->SetText(0, told.IsInBrand() ? "TID_CODE_ANNUAL_REVIEW_PAGE_6_0_2" : "TID_CODE_ANNUAL_REVIEW_PAGE_6_0_1");
    pages[5]->SetText(1, "TID_UI_ANNUAL_REVIEW_PAGE_6_1");
    auto logo = told.IsInBrand() ? VTableManager::GetBrandLogoAvatarByID(told.LogoId()) : nullptr;
    if (logo) pages[5]->SetImg(0, VResourceManager::CreateSync<Sprite>(logo->Icon));
}

void VMainReviewDialog::InitLastPage() {
    const VReviewData& told = *VReviewHelper::EventData();
    pages[7]->SetText(0, "TID_CODE_ANNUAL_REVIEW_PAGE_8_1", {told.CacheUserName()});
    pages[7]->SetText(1, "TID_CODE_ANNUAL_REVIEW_PAGE_8_0", {GameUtils::Localization(told.Keyword())});
    pages[7]->SetText(2, told.Keyword());
    pages[7]->SetButtonCallback(0, own([this] { OnShareClick(); }));
    if (auto preview = pages[7]->GetGo(0)) ShowReward(preview);
}

void VMainReviewDialog::ShowReward(const Ref<SceneObject>& preview) const {
    auto chest = VTableManager::GetChestByID(VGameRuntime::GameConfig()->AnnualReviewReward);
    auto item = chest ? VTableManager::GetItemByID(chest->ItemId[0]) : nullptr;
    preview->SetActive(item && !VReviewHelper::EventData()->Shared());
    if (!item) return;
    VLocalizeLabel::SetPlainText(preview->GetBelow<Text>(true).front(), GameUtils::DurationToHMSUnified(chest->Num[0]));
    preview->FindBelow<Image>("Image")->sprite = VResourceManager::CreateSync<Sprite>(item->Icon);
}

// ---- the book opens and closes ----

void VMainReviewDialog::PlaySkeletonAnimation(const std::string& animationName, Callback<> onComplete) {
    SkeletonRoot->Play(animationName, false, std::move(onComplete));
}

float VMainReviewDialog::Appear(Callback<> callback) {
    constexpr float appearTime = 1.5f;
    if (isClosing) {
        callback();
        return appearTime;
    }
    SetVisible(true);
    OnAppearStart();
    PlayAnimation(openAnimName);
    PlaySound("ui_annual_review_open");
    const Callback<> finish = own([this, callback] {
        callback();
        if (!gone()) OnAppearFinished();
    });
    PlaySkeletonAnimation("book_open", own([this, finish] {
        if (gone()) return finish();
        ShowPage(true);
        PlayOnPages("main_review_page_appear", finish);
    }));
    return appearTime;
}

void VMainReviewDialog::CustomClose() {
    if (std::exchange(_moving, true)) return;
    PlayAnimation(closeAnimName);
    PlayOnPages("main_review_page_disappear", [this] {
        ShowPage(false);
        OnClose();
    });
}

void VMainReviewDialog::OnClose() {
    if (isClosing) return;
    VGameDialogBase::OnClose();
}

float VMainReviewDialog::Disappear(Callback<> callback, bool needDestroy) {
    constexpr float disappearTime = 0.835f;
    isClosing = true;
    ShowPage(false);
    PlaySound("ui_annual_review_close");
    Callback<> finish = own([this, callback, needDestroy] {
        if (needDestroy) Destroy(object);
        isClosing = false;
        engine::guard("OnDisappearFinished", [this] { OnDisappearFinished(); });
        callback();
        CallCloseEvent();
    });
    PlaySkeletonAnimation("book_close", finish);
    return disappearTime;
}

// ---- its pages turn ----

void VMainReviewDialog::OnBeginDrag(const Pointer& finger) { _startPosition = finger.start.x; }

void VMainReviewDialog::OnEndDrag(const Pointer& finger) {
    if (_moving) return;
    if (finger.at.x > _startPosition)
        TurnTo(std::max(_curPage - 1, 0), "page_turn_back");
    else
        TurnTo(std::min(_curPage + 1, pages.Count() - 1), "page_turn");
}

void VMainReviewDialog::TurnTo(int page, const std::string& bookAnimation) {
    if (page == _curPage) return;
    _moving = true;
    PlaySkeletonAnimation(bookAnimation);
    PlaySound("ui_annual_review_page_flip");
    PlayOnPages("main_review_page_disappear", [this, page] {
        ShowPage(false);
        _curPage = page;
        ShowPage(true);
        PlayOnPages("main_review_page_appear", [this] { _moving = false; });
    });
}

// ---- sharing ----

void VMainReviewDialog::OnShareClick() {
    using GameUtils::Localization;
    const VReviewData& told = *VReviewHelper::EventData();
    const int rooms = told.DecoratedRoomCount();
    // The picture that is shared takes texts and ids of texts alike.
    const List<std::string> lines{told.Keyword(),
                                  Localization("TID_CODE_ANNUAL_REVIEW_SHARE_DESC_1", told.CacheUserName()),
                                  Localization("TID_CODE_ANNUAL_REVIEW_SHARE_DESC_2", told.FinishedLevel()),
                                  rooms >= 1 ? Localization("TID_CODE_ANNUAL_REVIEW_SHARE_DESC_3", rooms) : "",
                                  "TID_UI_ANNUAL_REVIEW_SHARE_DESC_5"};
    auto shared = [this] {
        if (!gone()) OnShared();
    };
    Send(GameEvents::ShareNormal::Create(shareId, lines, own(shared), true));
}

void VMainReviewDialog::OnShared() {
    constexpr double backFromTheOtherApp = 1;
    if (!VReviewHelper::EventData()->Shared()) Delay(backFromTheOtherApp, [this] { GiveReward(); });
}

void VMainReviewDialog::GiveReward() {
    if (VReviewHelper::EventData()->Shared()) return;
    VReviewHelper::EventData()->SetShared(true);
    VChestRewardDialog::PushOver(this, ChestRewards::Draw({VGameRuntime::GameConfig()->AnnualReviewReward}),
                                 {.slot = shareId, .noDelayAnimation = true});
    if (auto preview = pages[7]->GetGo(0)) preview->SetActive(false);
}
