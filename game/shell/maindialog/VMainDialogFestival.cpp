// What the home screen tells of festivals and tournaments: marks on the play button, and tips about the currency.
#include "game/activities/streak/VUserConstantWinData.h"
#include "game/events/Ask.h"
#include "game/festival/EnoughCurrency.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/festival/VFestivalHelper.h"
#include "game/festival/VMainFestivalGetCoinDialog.h"
#include "game/festival/VMainFestivalRoomKeepDialog.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/match3/model/VEraseDefine.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VMainDialog.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/TournamentColor.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/VUIManager.h"

using namespace GameEvents;
using Festival = Row<VTableFestival::Entry>;

void VMainDialog::ListenToFestivals() {
    auto refresh = [this](auto&) { RefreshFestivalPlayMark(); };
    Listen<FestivalCurrency>([](auto&) { PopBuyCurrencyTip(true, false); });
    Listen<FestivalStart>(refresh);
    Listen<FestivalStateUpdated>([this](auto& e) {
        if (e.state == VFestivalState::Running) RefreshFestivalPlayMark();
    });
    Listen<FestivalEnd>(refresh);
    Listen<EventBase::UpdateState>([this](auto& e) {
        if (e.activityTag == VEliteTournamentHelper::ActivityTag) RefreshFestivalPlayMark();
    });
    Listen<FestivalGiftPorp::FestivalGiftInfo>([this](auto& e) {
        giftTip->SetActive(VRoomChapterHelper::ShowsGifts(e.festivalGiftData) && !e.festivalGiftData->IsGiftAllGot());
    });
    Listen<FestivalDataChange>(refresh);
    Listen<NewRoomUnlocked>([this](auto& e) {
        if (e.roomData && !VFestivalHelper::GetFestivalIdForRoomId(e.roomData->id()).empty()) RefreshFestivalPlayMark();
    });
    Listen<HouseReturnEvents::UpdateState>([this](auto&) {
        Log::Info("HouseReturnEvents.UpdateState");
        RefreshFestivalPlayMark();
    });
    Listen<ConstantWinProp::State>(refresh);
    Listen<TournamentUpdateState>(refresh);
    Listen<EventBase::RefreshEventState>(refresh);
}

static std::string returningFestivalId() {
    const bool isActive = VHouseReturnHelper::GetCurState() == HouseReturn::HouseReturnState::Activting;
    return isActive ? VHouseReturnHelper::GetCurFestivalId() : "";
}

// ---- marks on the play button: what the next level brings ----
static Festival festivalOf(const std::string& id) {
    return id.empty() ? nullptr : VGameTableTools::GetFestivalByFestivalId(id);
}

static std::string festivalCurrencyToEarn() {
    Festival festival = festivalOf(VFestivalHelper::FestivalM3RelatedId());
    if (!festival || VUserData::Current()->GetLevel() < festival->Level || festival->M3CurMain != 1) return {};
    if (VMainDialog::IsCoinLevel() || VFestivalHelper::IsCurrencyEnough(festival->PlatformId)) return {};
    return VResourceManager::CreateSync<Sprite>(VFestivalHelper::CurrentFestivalCurrencyIcon());
}

static std::string houseReturnCurrencyToEarn() {
    if (!festivalOf(returningFestivalId())) return {};
    if (VMainDialog::IsCoinLevel() || VHouseReturnHelper::CheckFestivalCurrencyEnough()) return {};
    return VResourceManager::CreateSync<Sprite>(VHouseReturnHelper::CurrentFestivalCurrencyIcon());
}

static void showMark(const Ref<SceneObject>& mark, const std::string& sprite) {
    mark->SetActive(true);
    if (auto icon = mark->FindBelow<Image>("icon")) icon->overrideSprite = sprite;
}

void VMainDialog::RefreshFestivalPlayMark() {
    for (auto& mark : {festivalPlayMarkGo, nodeFestivalPlayMarkForEvent, tourPlayMarkGo})
        if (mark) mark->SetActive(false);
    if (VEliteTournamentHelper::IsEventRunning()) return;
    std::string currency = festivalCurrencyToEarn();
    if (currency.empty()) currency = houseReturnCurrencyToEarn();
    if (!currency.empty()) {
        showMark(festivalPlayMarkGo, currency);
        showMark(nodeFestivalPlayMarkForEvent, currency);
    }
    if (tourPlayMarkGo) RefreshTournamentPlayMark();
}

static bool nextLevelHasTournamentTarget() {
    const int level = VUserData::Current()->GetLevel();
    const VMatch3::VElementName color = VMatch3::VEraseDefine::PieceNamed(VTournamentHelper::TournamentTarget());
    if (!VMatch3::VEraseDefine::IsNormalElement(color)) return true;  // no colour is wanted: any level will do
    std::string fileName;
    const auto pages = VGameTableTools::LoadLevelMapDatas(level, fileName);
    return VGameTableTools::CheckLevelMapOwnedTargetElement(level, NameOf(color)) ||
           (!pages.empty() && VMatch3::TournamentColor::For(*pages.back(), level));
}

void VMainDialog::RefreshTournamentPlayMark() {
    if (!VTournamentHelper::IsOpen() || !VTournamentHelper::IsCommon()) return;
    if (VUserData::Current()->constantWinData->state() != VPeriodState::CLOSE) return;  // its flags stand there
    if (!nextLevelHasTournamentTarget()) return;
    auto tournament = VTournamentHelper::GetTournamentTableEntry();
    if (!tournament || GameUtils::IsConfigStringNull(tournament->TargetIcon)) return;
    std::string sprite = VResourceManager::CreateSync<Sprite>(tournament->TargetIcon);
    const std::string bundle = VTournamentHelper::GetTournamentBundlePath();
    if (sprite.empty() && !bundle.empty())
        sprite = VResourceManager::CreateSync<Sprite>("Event/" + bundle + "/" + tournament->TargetIcon);
    showMark(tourPlayMarkGo, sprite);
}

bool VMainDialog::IsCoinLevel() {
    auto& levels = VTableManager::GetM3Level().entries;
    if (levels.Count() == 0) return false;
    const int level = VUserData::Current()->GetLevel();
    std::string file;
    auto pages = VGameTableTools::LoadLevelMapDatas(std::min(level, levels[levels.Count() - 1]->Id), file);
    if (pages.empty() || !pages.back()) {
        Log::Error("load normal level map datas fail level:{0}", level);
        return false;
    }
    return pages.back()->IsCoinLevel();
}

// ---- the festival's currency ----
static bool isAvailable(const std::string& id) {
    if (!VFestivalHelper::IsFestivalExpired(id) && id == VFestivalHelper::CurrentRunningFestival()) return true;
    return VFestivalHelper::IsDuringFestivalOvertime() && id == VFestivalHelper::LatestFestival();
}

// The id of the text that he has enough; none while he needs more.
static const char* enoughCurrencyText(const std::string& id, bool isReturning) {
    if (isReturning) return VHouseReturnHelper::IsCurrencyEnough(id) ? "TID_UI_FESTIVAL_COMPLETE_DESC" : nullptr;
    return EnoughCurrency::WhyNoMore(id);
}

void VMainDialog::PopBuyCurrencyTip(bool lackOfCurrency, bool isClickFestivalBar) {
    Ref<VRoomData> room = CurrentRoom();
    if (!room) return;
    if (VFestivalHelper::IsFestivalRoomOvertimeButNotPurchased(room->id())) {
        VFestivalHelper::ShowFestivalOvertimePack(true, "click");
        return;
    }
    const std::string id = VFestivalHelper::GetFestivalIdForRoomId(room->id());
    if (id.empty()) return;
    const bool isReturning = id == returningFestivalId();
    if (!isReturning && !isAvailable(id)) return GameUtils::Prompt("TID_CODE_FESTIVAL_TICKET_NOT_AVAILABLE");
    Festival festival = festivalOf(id);
    if (!festival) return;

    Callback<bool> whenLoaded = loose([=](bool ready) {
        if (!ready) return GameUtils::Prompt("TID_CODE_FESTIVAL_RES_DOWNLOADING");
        auto currency = VTableManager::GetItemByID(festival->CurrencyId);
        if (const char* text = currency && isClickFestivalBar ? enoughCurrencyText(id, isReturning) : nullptr)
            return GameUtils::Prompt(GameUtils::Localization(text, GameUtils::Localization(currency->Title)));
        VUIManager::PushDialog<VMainFestivalGetCoinDialog>("Main_Festival_Get_Coin_Dialog", {.bundleName = id})
            ->Init(festival, lackOfCurrency);
    });
    if (isReturning)
        whenLoaded(true);
    else
        Send(LoadFesivalResAndDo::Create(whenLoaded));
}

// Once a day in the last two days, while the player cannot afford the rest of the room.
Ref<VGameDialogBase> VMainDialog::CheckShowFestivalTips() {
    auto room = Ask<FestivalInGetCurRoomData, Ptr<VRoomData>>();
    if (!room) return nullptr;
    const std::string key = Format(kEnterFestivalRoomNextDayTime, room->id());
    const PhoneTime now = PhoneTime::Now();
    if (now < PhoneTime(Preferences.GetInt(key, -1))) return nullptr;
    const auto owned =
        VFestivalHelper::GetFestivalCurrencyCountForId(VFestivalHelper::GetFestivalIdForRoomId(room->id()));
    if (room->GetFurGroupAllUnlockStillPriceNum() <= owned) return nullptr;
    const int secondsLeft = static_cast<int>(VFestivalHelper::CurrentRunningFestivalLeftSecs());
    if (secondsLeft == 0 || secondsLeft >= 2 * GameUtils::ONE_DAY || room->AllDecoratedAndSelectId()) return nullptr;
    Preferences.SetInt(key, (now + GameUtils::ONE_DAY).Number());
    auto dialog = VUIManager::PushDialog<VMainFestivalRoomKeepDialog>("Main_Festival_Room_Keep_Dialog");
    dialog->Init(room.get());
    return dialog;
}
