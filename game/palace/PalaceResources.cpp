#include "game/palace/PalaceResources.h"

#include "game/palace/PalaceSchedule.h"
#include "game/palace/SavedPalace.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/tables/queries/Search.h"

namespace Tables = VTableManager;

// ---- names ----
std::string PalaceResources::GetPalaceBundleName(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace ? palace->OtaBundle : "";
}

std::string PalaceResources::GetPalaceOtaPath(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace ? palace->OtaPath : "";
}

std::string PalaceResources::CurrentPlaceBundleName() { return GetPalaceBundleName(SavedPalace::CurPalaceId()); }
std::string PalaceResources::CurrentPlaceOtaPath() { return GetPalaceOtaPath(SavedPalace::CurPalaceId()); }

std::string PalaceResources::GetCollectionBundleName(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace ? palace->CollectionOtaBundle : "";
}

std::string PalaceResources::CollectionBundleName() {
    return GetCollectionBundleName(SavedPalace::CurPalaceId() < 1 ? SavedPalace::PalaceId : SavedPalace::CurPalaceId());
}

std::string PalaceResources::GetPalaceChapterBundleName(int palaceChapterId) {
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    return chapter ? chapter->ChapterOtaBundle : "";
}

std::string PalaceResources::GetPalaceChapterOtaPath(int palaceChapterId) {
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    return chapter ? chapter->ChapterOtaPath : "";
}

std::string PalaceResources::GetPalaceChapterHouseBundleName(int palaceChapterId) {
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    return chapter && Tables::GetHouseByID(chapter->HouseId) ? Format("house_{0}", chapter->HouseId) : "";
}

std::string PalaceResources::GetFirstPalaceChapterHouseBundleName(int palaceId) {
    auto first = PalaceSchedule::GetFirstPalaceChapterEntry(palaceId);
    return first ? GetPalaceChapterHouseBundleName(first->Id) : "";
}

static PalaceResources::Names named(PalaceResources::Names bundles) {
    std::erase(bundles, "");
    return bundles;
}

PalaceResources::Names PalaceResources::GetPreloadResourceBundleNames(int palaceId) {
    if (palaceId == -1) palaceId = SavedPalace::CurPalaceId();
    return named({GetPalaceBundleName(palaceId), GetFirstPalaceChapterHouseBundleName(palaceId),
                  GetCollectionBundleName(palaceId)});
}

PalaceResources::Names PalaceResources::GetEnterResourceBundleNames(int palaceId, int palaceChapterId) {
    Names bundles = GetPreloadResourceBundleNames(palaceId);
    bundles.insert(bundles.begin(), GetPalaceChapterBundleName(palaceChapterId));
    return named(bundles);
}

// ---- whether they are there ----
static bool isBundleThere(const std::string& name, bool checkReady) {
    return name.empty() || IsThere(VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(name)), checkReady);
}

bool PalaceResources::IsPalaceResourceDownloadedOrReady(int palaceId, bool checkReady) {
    return Tables::GetPalaceByID(palaceId) && isBundleThere(GetPalaceBundleName(palaceId), checkReady);
}

bool PalaceResources::IsCurPalaceResourceDownloadedOrReady(bool checkReady) {
    return IsPalaceResourceDownloadedOrReady(SavedPalace::CurPalaceId(), checkReady);
}

bool PalaceResources::IsPalaceChapterResourceDownloadedOrReady(int palaceChapterId, bool checkReady) {
    return Tables::GetPalaceChapterByID(palaceChapterId) &&
           isBundleThere(GetPalaceChapterBundleName(palaceChapterId), checkReady);
}

bool PalaceResources::IsChapterHouseResourceDownloadedOrReady(int palaceChapterId, bool checkReady) {
    return isBundleThere(GetPalaceChapterHouseBundleName(palaceChapterId), checkReady);
}

bool PalaceResources::IsFirstChapterHouseResourceDownloadedOrReady(int palaceId, bool checkReady) {
    return isBundleThere(GetFirstPalaceChapterHouseBundleName(palaceId), checkReady);
}

bool PalaceResources::IsCurFirstChapterHouseResourceDownloadedOrReady(bool checkReady) {
    return IsFirstChapterHouseResourceDownloadedOrReady(SavedPalace::CurPalaceId(), checkReady);
}

bool PalaceResources::IsCollectionResourceDownloadedOrReady(bool checkReady, int palaceId) {
    return isBundleThere(palaceId == -1 ? CollectionBundleName() : GetCollectionBundleName(palaceId), checkReady);
}

// The house is that of the present season, whatever `palaceId` says: no other season's rooms can be entered.
bool PalaceResources::IsPreloadResourceDownloadedOrReady(int palaceId, bool checkReady) {
    return IsPalaceResourceDownloadedOrReady(palaceId, checkReady) &&
           IsCurFirstChapterHouseResourceDownloadedOrReady(checkReady) &&
           IsCollectionResourceDownloadedOrReady(checkReady, palaceId);
}

bool PalaceResources::IsPreloadResourceDownloadedOrReady(bool checkReady) {
    return IsPreloadResourceDownloadedOrReady(SavedPalace::CurPalaceId(), checkReady);
}

bool PalaceResources::IsEnterResourceDownloadedOrReady(int palaceId, int palaceChapterId, bool checkBaseReady,
                                                       bool checkChapterReady) {
    return IsPreloadResourceDownloadedOrReady(palaceId, checkBaseReady) &&
           IsPalaceChapterResourceDownloadedOrReady(palaceChapterId, checkChapterReady);
}

bool PalaceResources::IsCurEnterResourceDownloadedOrReady(int palaceChapterId, bool checkBaseReady,
                                                          bool checkChapterReady) {
    return IsEnterResourceDownloadedOrReady(SavedPalace::CurPalaceId(), palaceChapterId, checkBaseReady,
                                            checkChapterReady);
}

// ---- the way in ----
int PalaceResources::GetCanEnterNeedResourceChapterId() {
    auto chapter = First(PalaceSchedule::GetTryEnterPalaceChapters(SavedPalace::CurPalaceId()),
                         [](PalaceSchedule::ChapterRow chapter) {
        return IsPalaceChapterResourceDownloadedOrReady(chapter->Id, false);
    });
    return chapter ? chapter->Id : -1;
}

int PalaceResources::CheckCurEnterResourceDownloadedOrReady(bool checkBaseReady, bool checkChapterReady) {
    const int chapterId = GetCanEnterNeedResourceChapterId();
    return IsCurEnterResourceDownloadedOrReady(chapterId, checkBaseReady, checkChapterReady) ? chapterId : -1;
}

void PalaceResources::VerifyChapterResources(int palaceChapterId, Callback<> onValidated, Callback<> onInvalided) {
    auto isThere = [=] { return IsPalaceChapterResourceDownloadedOrReady(palaceChapterId, false); };
    if (isThere()) return onValidated();
    Send(GameEvents::CheckNetworkAccessibleState::Create(loose([=](bool hasNetwork) {
        if (!hasNetwork) return onInvalided();
        Send(GameEvents::ShowDownloadingDetail::Create(isThere, onValidated));
    })));
}
