#include "game/palace/VPalaceHelper.h"
#include "game/resources/VResourceManagerEx.h"

using Helper = VPalaceHelper;
namespace Tables = VTableManager;

// ---- names ----
std::string Helper::GetPalaceBundleName(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace ? palace->OtaBundle : "";
}

std::string Helper::GetPalaceOtaPath(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace ? palace->OtaPath : "";
}

std::string Helper::GetCollectionBundleName(int palaceId) {
    auto palace = Tables::GetPalaceByID(palaceId);
    return palace ? palace->CollectionOtaBundle : "";
}

std::string Helper::CollectionBundleName() {
    return GetCollectionBundleName(CurPalaceId() < 1 ? PalaceId : CurPalaceId());
}

std::string Helper::GetPalaceChapterBundleName(int palaceChapterId) {
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    return chapter ? chapter->ChapterOtaBundle : "";
}

std::string Helper::GetPalaceChapterOtaPath(int palaceChapterId) {
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    return chapter ? chapter->ChapterOtaPath : "";
}

std::string Helper::GetPalaceChapterHouseBundleName(int palaceChapterId) {
    auto chapter = Tables::GetPalaceChapterByID(palaceChapterId);
    return chapter && Tables::GetHouseByID(chapter->HouseId) ? Format("house_{0}", chapter->HouseId) : "";
}

std::string Helper::GetFirstPalaceChapterHouseBundleName(int palaceId) {
    auto first = GetFirstPalaceChapterEntry(palaceId);
    return first ? GetPalaceChapterHouseBundleName(first->Id) : "";
}

static Helper::Names named(Helper::Names bundles) {
    std::erase(bundles, "");
    return bundles;
}

Helper::Names Helper::GetPreloadResourceBundleNames(int palaceId) {
    if (palaceId == -1) palaceId = CurPalaceId();
    return named({GetPalaceBundleName(palaceId), GetFirstPalaceChapterHouseBundleName(palaceId),
                  GetCollectionBundleName(palaceId)});
}

Helper::Names Helper::GetEnterResourceBundleNames(int palaceId, int palaceChapterId) {
    Names bundles = GetPreloadResourceBundleNames(palaceId);
    bundles.insert(bundles.begin(), GetPalaceChapterBundleName(palaceChapterId));
    return named(bundles);
}

// ---- whether they are there ----
static bool isBundleThere(const std::string& name, bool checkReady) {
    return name.empty() || IsThere(VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(name)), checkReady);
}

bool Helper::IsPalaceResourceDownloadedOrReady(int palaceId, bool checkReady) {
    return Tables::GetPalaceByID(palaceId) && isBundleThere(GetPalaceBundleName(palaceId), checkReady);
}

bool Helper::IsCurPalaceResourceDownloadedOrReady(bool checkReady) {
    return IsPalaceResourceDownloadedOrReady(CurPalaceId(), checkReady);
}

bool Helper::IsPalaceChapterResourceDownloadedOrReady(int palaceChapterId, bool checkReady) {
    return Tables::GetPalaceChapterByID(palaceChapterId) &&
           isBundleThere(GetPalaceChapterBundleName(palaceChapterId), checkReady);
}

bool Helper::IsChapterHouseResourceDownloadedOrReady(int palaceChapterId, bool checkReady) {
    return isBundleThere(GetPalaceChapterHouseBundleName(palaceChapterId), checkReady);
}

bool Helper::IsFirstChapterHouseResourceDownloadedOrReady(int palaceId, bool checkReady) {
    return isBundleThere(GetFirstPalaceChapterHouseBundleName(palaceId), checkReady);
}

bool Helper::IsCurFirstChapterHouseResourceDownloadedOrReady(bool checkReady) {
    return IsFirstChapterHouseResourceDownloadedOrReady(CurPalaceId(), checkReady);
}

bool Helper::IsCollectionResourceDownloadedOrReady(bool checkReady, int palaceId) {
    return isBundleThere(palaceId == -1 ? CollectionBundleName() : GetCollectionBundleName(palaceId), checkReady);
}

bool Helper::IsPreloadResourceDownloadedOrReady(int palaceId, bool checkReady) {
    return IsPalaceResourceDownloadedOrReady(palaceId == -1 ? CurPalaceId() : palaceId, checkReady) &&
           IsCurFirstChapterHouseResourceDownloadedOrReady(checkReady) &&
           IsCollectionResourceDownloadedOrReady(checkReady, palaceId);
}

bool Helper::IsEnterResourceDownloadedOrReady(int palaceId, int palaceChapterId, bool checkBaseReady,
                                              bool checkChapterReady) {
    return IsPreloadResourceDownloadedOrReady(palaceId, checkBaseReady) &&
           IsPalaceChapterResourceDownloadedOrReady(palaceChapterId, checkChapterReady);
}

bool Helper::IsCurEnterResourceDownloadedOrReady(int palaceChapterId, bool checkBaseReady, bool checkChapterReady) {
    return IsEnterResourceDownloadedOrReady(CurPalaceId(), palaceChapterId, checkBaseReady, checkChapterReady);
}

// ---- the way in ----
int Helper::GetCanEnterNeedResourceChapterId() {
    auto chapter = First(GetTryEnterPalaceChapters(CurPalaceId()), [](ChapterRow chapter) {
        return IsPalaceChapterResourceDownloadedOrReady(chapter->Id, false);
    });
    return chapter ? chapter->Id : -1;
}

int Helper::CheckCurEnterResourceDownloadedOrReady(bool checkBaseReady, bool checkChapterReady) {
    const int chapterId = GetCanEnterNeedResourceChapterId();
    return IsCurEnterResourceDownloadedOrReady(chapterId, checkBaseReady, checkChapterReady) ? chapterId : -1;
}

void Helper::VerifyChapterResources(int palaceChapterId, Callback<> onValidated, Callback<> onInvalided) {
    auto isThere = [=] { return IsPalaceChapterResourceDownloadedOrReady(palaceChapterId, false); };
    if (isThere()) return onValidated();
    Send(GameEvents::CheckNetworkAccessibleState::Create(loose([=](bool hasNetwork) {
        if (!hasNetwork) return onInvalided();
        Send(GameEvents::ShowDownloadingDetail::Create(isThere, onValidated));
    })));
}
