// The bundles of a season and its chapters. Empty names are content that ships with the app.
#pragma once

struct PalaceResources {
    using Names = List<std::string>;

    static std::string GetPalaceBundleName(int palaceId);
    static std::string CurrentPlaceBundleName();
    static std::string GetPalaceOtaPath(int palaceId);
    static std::string CurrentPlaceOtaPath();
    static std::string GetPalaceChapterBundleName(int palaceChapterId);
    static std::string GetPalaceChapterOtaPath(int palaceChapterId);
    static std::string GetPalaceChapterHouseBundleName(int palaceChapterId);
    static std::string GetFirstPalaceChapterHouseBundleName(int palaceId);
    static std::string GetCollectionBundleName(int palaceId);
    static std::string CollectionBundleName();
    static Names GetPreloadResourceBundleNames(int palaceId = -1);  // -1: the present one
    static Names GetEnterResourceBundleNames(int palaceId, int palaceChapterId);

    // Whether they are on the device; with checkReady also loaded.
    static bool IsPalaceResourceDownloadedOrReady(int palaceId, bool checkReady);
    static bool IsCurPalaceResourceDownloadedOrReady(bool checkReady);
    static bool IsPalaceChapterResourceDownloadedOrReady(int palaceChapterId, bool checkReady);
    static bool IsChapterHouseResourceDownloadedOrReady(int palaceChapterId, bool checkReady);
    static bool IsFirstChapterHouseResourceDownloadedOrReady(int palaceId, bool checkReady);
    static bool IsCurFirstChapterHouseResourceDownloadedOrReady(bool checkReady);
    static bool IsCollectionResourceDownloadedOrReady(bool checkReady, int palaceId = -1);  // -1: the present one
    static bool IsPreloadResourceDownloadedOrReady(int palaceId, bool checkReady);          // all but the chapter's own
    static bool IsPreloadResourceDownloadedOrReady(bool checkReady);                        // of the present one
    static bool IsEnterResourceDownloadedOrReady(int palaceId, int palaceChapterId, bool checkBaseReady,
                                                 bool checkChapterReady);
    static bool IsCurEnterResourceDownloadedOrReady(int palaceChapterId, bool checkBaseReady, bool checkChapterReady);
    static int GetCanEnterNeedResourceChapterId();  // the chapter that is entered now; -1: none can be
    static int CheckCurEnterResourceDownloadedOrReady(bool checkBaseReady, bool checkChapterReady);
    // `onValidated` comes when the chapter is there: at once, or after its download. `onInvalided` tells that there is
    // no network.
    static void VerifyChapterResources(int palaceChapterId, Callback<> onValidated, Callback<> onInvalided);
};
