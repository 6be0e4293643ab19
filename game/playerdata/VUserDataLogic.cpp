// What the others hear of the record, and the rules that keep it in order.
#include "game/playerdata/VUserDataLogic.h"

#include "game/account/UserInfo.h"
#include "game/account/VPrivilegeManager.h"
#include "game/activities/extralevel/VExtraLevelData.h"
#include "game/activities/pet/VPetData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/VPalaceData.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"

LOGIC(VUserDataLogic, 10);

namespace Props = UserDataProps;

void VUserDataLogic::registerEvents() {
    defineProperties();
    relayChanges();
    m_isUnlimitedEnergy = userData()->energyData->hasUnlimitedEnergy();
}

// ---- what the others hear ----

// AvatarUrl is announced but not defined: nobody provides it yet, and so nobody hears it.
void VUserDataLogic::defineProperties() {
    DefineProperty<Props::Id>([] { return Props::Id::Create(userData()->GetUserId()); });
    DefineProperty<Props::Name>([] { return Props::Name::Create(userData()->GetUserName()); });
    DefineProperty<Props::Coin>([] { return Props::Coin::Create(userData()->GetCoins()); });
    DefineProperty<Props::Gem>([] { return Props::Gem::Create(userData()->GetGems()); });
    DefineProperty<Props::Ticket>([] { return Props::Ticket::Create(userData()->GetTickets()); });
    DefineProperty<Props::Level>([] { return Props::Level::Create(userData()->GetLevel()); });
    DefineProperty<Props::PteCoin>([] { return Props::PteCoin::Create(userData()->GetPetCoins()); });
    DefineProperty<Props::PetName>([] { return Props::PetName::Create(userData()->PetData->PetName()); });
    // Who hears these reads the record.
    DefineProperty<Props::Energy>(Props::Energy::Create);
    DefineProperty<Props::Beauty>(Props::Beauty::Create);
    DefineProperty<Props::FestivalCurrency>(Props::FestivalCurrency::Create);
    DefineProperty<Props::ExtraLevelEnergy>(Props::ExtraLevelEnergy::Create);
    DefineProperty<Props::PalaceEnergy>(Props::PalaceEnergy::Create);
    DefineProperty<Props::PalaceTicket>(Props::PalaceTicket::Create);
    DefineProperty<Props::PalaceStar>(Props::PalaceStar::Create);
    DefineProperty<Props::PlayerFrame>(Props::PlayerFrame::Create);
    DefineProperty<Props::PlayerIcon>(Props::PlayerIcon::Create);
}

template <class Property, class... A> void VUserDataLogic::announce(Signal<A...>& change) {
    Listen(change, [this](A...) { NotifyProperty<Property>(); });
}

template <class Event, class... A> void VUserDataLogic::relay(Signal<A...>& change) {
    Listen(change, [](A... a) { Send(Event::Create(a...)); });
}

void VUserDataLogic::relayChanges() {
    VUserData& user = *userData();
    announce<Props::Name>(user.NameChangedEvent);
    announce<Props::AvatarUrl>(user.AvatarUrlChangedEvent);
    announce<Props::Coin>(user.CoinChangedEvent);
    announce<Props::Gem>(user.GemChangedEvent);
    announce<Props::Ticket>(user.TicketChangedEvent);
    announce<Props::FestivalCurrency>(user.FestivalCurrencyChangeEvent);
    announce<Props::PteCoin>(user.PetCoinChangedEvent);
    announce<Props::Level>(user.LevelChangedEvent);
    announce<Props::Energy>(user.EnergyChangedEvent);
    announce<Props::Beauty>(user.CurRoomBeautyChangedEvent);
    announce<Props::PlayerIcon>(user.PlayerIconChange);
    announce<Props::PlayerFrame>(user.PlayerFrameChange);
    announce<Props::PetName>(user.PetData->PetNameChangeEvent);
    announce<Props::ExtraLevelEnergy>(user.ExtraLevelData->ExtraLevelEnergyChangedEvent);
    announce<Props::PalaceEnergy>(user.PalaceData->EnergyData.PalaceEnergyChange);
    announce<Props::PalaceTicket>(user.PalaceData->TicketData.PalaceTicketChange);
    announce<Props::PalaceStar>(user.PalaceData->StarData.PalaceStarChange);

    relay<GameEvents::BoosterChange>(user.m3UserData->BoosterChangeEvent);
    relay<GameEvents::FurnitureGroupUnlocked>(user.UnlockAFurnitureGroupEvent);
    relay<GameEvents::NewHouseUnlocked>(user.NewHouseUnlockedEvent);
    relay<GameEvents::ObtainFurnitureGroup>(user.ObtainFurnitureGroupEvent);
    relay<GameEvents::ObtainFurniture>(user.ObtainFurnitureEvent);
    relay<GameEvents::RoomDecoratedMark>(user.RoomDecoratedMarkEvent);
    relay<GameEvents::CollectPhoto>(user.CollectPhotoEvent);
    relay<GameEvents::CollectHeadIcon>(user.CollectHeadDecoratorEvent);
    relay<GameEvents::FestivalDataChange>(user.FestivalDataChange);
    relay<GameEvents::WheelDataChange>(user.WheelDataChange);
    relay<GameEvents::CertificationDataChange>(user.CertificationDataChange);

    Listen(user.NewRoomUnlockedEvent, [this](auto room, auto previous) { onRoomUnlocked(room, previous); });
    Listen(user.LoadedEvent, [this] { onLoaded(); });
    Listen(user.DataChangedEvent, [this] { onDataChanged(); });
}

void VUserDataLogic::NotifyAll() {
    NotifyProperty<Props::Id>();
    NotifyProperty<Props::Name>();
    NotifyProperty<Props::AvatarUrl>();
    NotifyProperty<Props::Coin>();
    NotifyProperty<Props::Gem>();
    NotifyProperty<Props::Energy>();
    NotifyProperty<Props::Beauty>();
    NotifyProperty<Props::FestivalCurrency>();
    NotifyProperty<Props::Level>();
    NotifyProperty<Props::PlayerIcon>();
    NotifyProperty<Props::PlayerFrame>();
}

void VUserDataLogic::onRoomUnlocked(Ptr<VRoomData> room, Ptr<VRoomData> previous) {
    if (userData()->IsInLoading()) return;
    if (_pauseNewRoomNotify)
        _newUnlockedRoomId = room->id();
    else
        Send(GameEvents::NewRoomUnlocked::Create(room, previous));
}

void VUserDataLogic::On(GameEvents::UserPauseNewRoomNotify& e) {
    _pauseNewRoomNotify = e.isPause;
    int waiting = std::exchange(_newUnlockedRoomId, -1);
    if (e.isPause || waiting < 0) return;
    auto row = VTableManager::GetRoomByID(waiting);
    VOwnedHousesData& houses = *userData()->ownedHouses;
    if (auto room = houses.getUnlockedRoom(row))
        Send(GameEvents::NewRoomUnlocked::Create(room.get(), houses.getPreviousRoomData(row).get()));
}

// ---- after a change, after a load ----

// However much a frame has changed, it is saved once.
void VUserDataLogic::SaveChanges() {
    if (userData()->ShouldNotifyDataChange()) userData()->DoNotifyDataChange();
}

void VUserDataLogic::onDataChanged() {
    if (userData()->IsInLoading()) return;
    userData()->IncreaseRecordVersion();
    SaveToLocal();
    _isUserDataDirty = true;
}

void VUserDataLogic::onLoaded() {
    NotifyAll();
    NotifyProperty<Props::Ticket>();  // some of their counters stay from one player to the next
    NotifyProperty<Props::PteCoin>();
    auto user = userData();
    if (user->serverAbTestGroupUsed) {
        user->abTestGroup = user->serverAbTestGroup();
        user->serverAbTestGroupUsed = false;
    }
    auto withItsTables = own([this, user] {
        user->MergeGemsFromDelay(true);
        user->MergeTicketsFromDelay(true);
        user->MergePetCoinsFromDelay(true);
        user->MergeCoinsFromDelay(true);
        PostUserDataLoaded(*user);
        Send<GameEvents::UserDataLoaded>();
        NotifyProperty<Props::Level>();
    });
    VGameRuntime::SetCurrentABTestGroup(user->abTestGroup, withItsTables);
}

static Row<VTableM3Level::Entry> lastLevel() {
    auto& levels = VTableManager::GetM3Level().entries;
    return levels.Count() > 0 ? levels[levels.Count() - 1] : nullptr;
}

static void followLevels(VUserData& user) {
    auto last = lastLevel();
    if (!last) return;
    const int allowed = std::min(last->Id, LimitedSum(user.GetFinishedLevel(), 1));
    if (user.GetLevel() == allowed) return;
    user.SetLevel(allowed);
    user.m3UserData->SetMasterFailedLevel(0);
    user.m3UserData->ClearMasterLevels();
}

void VUserDataLogic::FollowTables(VUserData& user) {
    followLevels(user);
    for (auto& room : user.ownedHouses->GetAllUnlockRoomDatas()) room->FollowTables();
}

void VUserDataLogic::On(GameEvents::GroupTableReloaded&) { FollowTables(*userData()); }

void VUserDataLogic::PostUserDataLoaded(VUserData& user) {
    VTimeUtils::CheckLocalStableTimeByStorage(user.GetRecentLocalStableTime());
    followLevels(user);  // his rooms have followed the tables while they were read
    user.energyData->FixEnergyCd();
    VPrivilegeManager::CheckUser();
}

// ---- levels ----

void VUserDataLogic::On(GameEvents::FinishM3Level& e) {
    Send(GameEvents::VGF_EndLevel::Create(e.level));
    auto last = lastLevel();
    if (!last) return;
    auto user = userData();
    if (user->GetFinishedLevel() < e.level) user->SetFinishedLevel(e.level);
    int next = std::min(e.level + 1, last->Id);
    if (user->GetLevel() < next) user->SetLevel(next);
}

void VUserDataLogic::On(GameEvents::ChangeUserLevel& e) {
    List<int> ids;
    for (auto level : VTableManager::GetM3Level().entries) ids.push_back(level->Id);
    if (ids.empty()) return;
    auto user = userData();
    int target = std::clamp(LimitedSum(user->GetLevel(), e.delta), std::ranges::min(ids), std::ranges::max(ids));
    user->SetLevel(target);
    user->SetFinishedLevel(user->GetLevel() - 1);  // other tables, which a level may bring, move it again
}

// ---- energy ----

void VUserDataLogic::AddUnlimitedEnergyTime(int seconds) {
    userData()->energyData->IncreaseUnlimitedTimeStamp(seconds);
}

void VUserDataLogic::handleEnergy() {
    handleEnergyImpl();
    Repeat(0.1, [this] { handleEnergyImpl(); });
}

void VUserDataLogic::handleEnergyImpl() {
    if (!userData()) return;
    EnergyData& energy = *userData()->energyData;
    if (!energy.hasFullEnergy()) {
        int waited = StableTime::Now() - energy.cdStart();
        int secondsEach = VGameRuntime::GameConfig()->PerEnergyRecoverCd;
        if (secondsEach > 0 && waited >= secondsEach) energy.IncreaseEnergy(waited / secondsEach, true);
    }
    if (m_isUnlimitedEnergy == energy.hasUnlimitedEnergy()) return;
    m_isUnlimitedEnergy = !m_isUnlimitedEnergy;
    NotifyProperty<Props::Energy>();
}

// ---- who it is ----

void VUserDataLogic::On(SocialProps::UserInfo& e) {
    userData()->SetFacebookId(e.info->id);
    userData()->FacebookName = e.info->originalName;
    VPrivilegeManager::CheckUser();
    NotifyProperty<Props::AvatarUrl>();
}
