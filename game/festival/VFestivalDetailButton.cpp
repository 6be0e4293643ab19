#include "game/festival/VFestivalDetailButton.h"

#include "game/events/Ask.h"
#include "game/festival/VFestivalHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/HomeButton.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VFestivalDetailButton, "VFestivalDetailButton");
TYPE_NAME(VFestivalNoticeButton, "VFestivalNoticeButton");
static const HomeButton festivalButtons[] = {
    {"Button-festival", HomeColumn::Right, 120, HomeButton::WithFestival},
    {"Button-festival-preview", HomeColumn::Right, 230, HomeButton::WithFestival},
};

using Helper = VFestivalHelper;

// ---- what both have ----
void VFestivalButton::Start() {
    Listen(VResourceManagerEx::ResourceUpdateChange, [this](auto task, auto&&) {
        if (_download.Hear(*task)) CheckState();
    });
    Init();
}

void VFestivalButton::Init() {
    const std::string id = Helper::GetRecentFestivalIdThatNeedResource();
    const auto house = HouseQueries::GetFestivalHouse(id);
    _download.Follow({{id, 0.4f, Helper::IsUIResourceDownloaded()},
                      {house ? Format("house_{0}", house->Id) : "", 0.4f, Helper::IsHouseResourceDownloaded()},
                      {"character_common", 0.2f, Helper::IsCharacterDownloaded()}});
    CheckState();
    object->SetActive(show());
    UpdateCountdown();
}

void VFestivalButton::CheckState() {
    downloadBar->fill = _download.Fill();
    timeNode->SetActive(Helper::IsResourceDownloaded());
    downloadNode->SetActive(!timeNode->ActiveItself());
}

void VFestivalButton::UpdateCountdown() {
    if (!object->ActiveItself()) return;
    const double seconds = secondsLeft();
    if (seconds < 0)
        object->SetActive(false);
    else if (seconds > 0)
        timeLable->text = GameUtils::DurationToHMSOrDayUnified(ToInt(seconds));
    else
        VLocalizeLabel::SetText(timeLable, "TID_CODE_FESTIVAL_OVERTIME");
}

// ---- the one that runs ----
bool VFestivalDetailButton::show() {
    const std::string id = Helper::FestivalArtResId();
    auto festival = HouseQueries::GetFestivalByFestivalId(id);
    if (!festival || festival->FestivalIcon.empty()) return false;
    if (id == "launch_sale" && !VGameRuntime::IsIAPEnabled()) return false;
    imageIcon->sprite = festival->FestivalIcon;
    const int level = VUserData::Current()->GetLevel();
    const bool isRunning =
        id == Helper::CurrentRunningFestival() && level >= std::max(festival->Level, festival->ShowLevel);
    return isRunning || Helper::ShouldDisplayOvertimeSalePack(true);
}

double VFestivalDetailButton::secondsLeft() {
    if (!Helper::CurrentRunningFestival().empty()) return std::max(1.0, Helper::CurrentRunningFestivalLeftSecs());
    return Helper::ShouldDisplayOvertimeSalePack(true) ? 0 : -1;
}

void VFestivalDetailButton::OnClick() {
    if (!VGameRuntime::HasLoggedIn()) return GameUtils::Prompt("TID_CODE_FESTIVAL_NEED_NETWORK");
    if (!Helper::IsResourceLoaded())
        return Send(GameEvents::ShowDownloadingDetail::Create([] { return Helper::IsResourceLoaded(); },
                                                              own([this] { OnClick(); })));
    auto festival = HouseQueries::GetFestivalByFestivalId(Helper::CurrentRunningFestival());
    if (festival && !festival->FestivalUi.empty())
        Helper::ShowFestivalUi(festival);
    else if (!festival && Helper::ShouldDisplayOvertimeSalePack(true))
        Helper::ShowFestivalOvertimePack(true, "click");
}

// ---- the one that is announced ----
bool VFestivalNoticeButton::show() {
    auto festival = HouseQueries::GetFestivalByFestivalId(Helper::GetRecentFestivalIdThatNeedResource());
    if (!festival || festival->PreNoticeIcon.empty()) return false;
    imageIcon->sprite = festival->PreNoticeIcon;
    return Ask<GameEvents::IsFestivalPrenoticing>() && VUserData::Current()->GetLevel() >= festival->Level;
}

double VFestivalNoticeButton::secondsLeft() { return std::max(1.0, Helper::GetCurFestivalStartCountDown()); }

void VFestivalNoticeButton::OnClick() {
    if (!Helper::IsResourceDownloaded())
        return Send(GameEvents::ShowDownloadingDetail::Create([] { return Helper::IsResourceDownloaded(); },
                                                              own([this] { OnClick(); })));
    Send(GameEvents::LoadFesivalResAndDo::Create(loose([](bool isLoaded) {
        if (!isLoaded) return GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
        if (Helper::FestivalArtResId().empty()) return GameUtils::Prompt("TID_UI_NO_NETWORK_SYSTEM_DESC");
        VUIManager::PushDialogIfNotExist<VGameDialogBase>("Main_Festival_Pre_Notice_Dialog",
                                                          {.bundleName = Helper::FestivalArtResId()});
    })));
}
