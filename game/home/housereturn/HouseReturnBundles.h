// What the event that reopens the house of an old festival needs on the device. checkReady: loaded, not only
// downloaded.
#pragma once

struct HouseReturnBundles {
    static std::string GetEventBundleName();
    static bool IsEventResourceDownloadedOrReady(bool checkReady);
    static bool IsFestivalDownloadedOrReady(const std::string& festivalId, bool checkReady);
    static bool IsFestivalDownloadedOrReady(bool checkReady);
    static bool IsRoomResourceDownloadedOrReady(const List<int>& roomIds, bool checkReady);
    static bool IsRoomResourceDownloadedOrReady(bool checkReady);
    // Whether the event can be played. Its rooms are loaded when the player enters them: until then a download
    // suffices.
    static bool IsResourceForOpenReady(const std::string& festivalId, const List<int>& roomIds);
    static bool IsResourceForOpenReady();
    static std::string GetHouseReturnFestivalImage(const std::string& imageName);  // empty: none
};
