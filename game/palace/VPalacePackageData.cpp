#include "game/palace/VPalacePackageData.h"

#include "engine/data/Codec.h"
#include "game/palace/VPalaceNewPlayerData.h"

void VPalacePackageData::ActivateNewChapterPackage(int chapterId, int endTime, int remain) {
    _iapPackagePalaceChapterId = chapterId;
    _iapPackageEndTime = endTime;
    _iapPackageEndStableTime = StableTime::Now() + remain;
    NotifyDataChange();
}

bool VPalacePackageData::GetChapterPackageActiveCountDown(int& cd) const {
    cd = _iapPackagePalaceChapterId < 0
             ? 0
             : VPalaceNewPlayerData::CalcCountDown(_iapPackageEndTime, _iapPackageEndStableTime);
    return cd > 0;
}

bool VPalacePackageData::TryPopChapterIapPackageDialog() {
    const LocalDate now = LocalDate::Now();
    if (!Clocks::IsLaterDay(LocalDate::Of(_iapPackagePopStamp), now)) return false;
    _iapPackagePopStamp = PhoneTime::Of(now);
    NotifyDataChange();
    return true;
}

bool VPalacePackageData::SoldOutChest(int chestId) {
    if (IsSoldOut(chestId)) return false;
    _soldOutChestId.push_back(chestId);
    NotifyDataChange();
    return true;
}

std::string VPalacePackageData::LogPackage() const {
    return Format("palace package ## chapter:{0} end:{1} endStable:{2} pop:{3}", _iapPackagePalaceChapterId,
                  GameDate::FromStamp(_iapPackageEndTime).Text(), LocalDate::Of(_iapPackageEndStableTime).Text(),
                  LocalDate::Of(_iapPackagePopStamp).Text());
}

void VPalacePackageData::EndOffer(int noChapter) {
    _iapPackageEndTime = 0;
    _iapPackageEndStableTime = 0;
    _iapPackagePopStamp = 0;
    _iapPackagePalaceChapterId = noChapter;
    NotifyDataChange();
}

// Neither 0 nor -1 is a chapter: a save tells by them whether a season or a tester has ended the offer.
void VPalacePackageData::OnNewOpen() { EndOffer(0); }
void VPalacePackageData::ResetChapterIapPackage() { EndOffer(-1); }

void VPalacePackageData::ActivateNewChapterPackageDebug(int chapterId) {
    _iapPackagePalaceChapterId = chapterId;
    NotifyDataChange();
}

void VPalacePackageData::ClearSoldOutChestId() {
    _soldOutChestId.clear();
    NotifyDataChange();
}
