#include "game/home/housereturn/HouseReturnBundles.h"

#include "game/festival/VFestivalHelper.h"
#include "game/home/housereturn/VHouseReturnData.h"
#include "game/home/housereturn/VHouseReturnHelper.h"
#include "game/resources/VResourceManagerEx.h"

using Helper = VHouseReturnHelper;
namespace Tables = VTableManager;

std::string HouseReturnBundles::GetEventBundleName() {
    auto data = Helper::HouseReturnData();
    auto event = data ? Tables::GetEventByID(data->EventId()) : nullptr;
    return event ? event->OtaBundle : "";
}

bool HouseReturnBundles::IsEventResourceDownloadedOrReady(bool checkReady) {
    std::string bundle = GetEventBundleName();
    return !bundle.empty() && IsThere(VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(bundle)), checkReady);
}

bool HouseReturnBundles::IsFestivalDownloadedOrReady(const std::string& festivalId, bool checkReady) {
    return !festivalId.empty() &&
           (VFestivalHelper::IsNotOtaResource(festivalId) ||
            IsThere(VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName(festivalId)), checkReady));
}

bool HouseReturnBundles::IsFestivalDownloadedOrReady(bool checkReady) {
    return IsFestivalDownloadedOrReady(Helper::GetCurFestivalId(), checkReady);
}

bool HouseReturnBundles::IsRoomResourceDownloadedOrReady(const List<int>& roomIds, bool checkReady) {
    return Helper::HouseReturnData() && !roomIds.empty() && std::ranges::all_of(roomIds, [checkReady](int roomId) {
        bool isReady = false;  // also for a room about which nobody answers
        Send(GameEvents::CheckRoomDownloadState::Create(
            roomId, loose([&](VResourceStatus status, float, float, bool) { isReady = IsThere(status, checkReady); })));
        return isReady;
    });
}

bool HouseReturnBundles::IsRoomResourceDownloadedOrReady(bool checkReady) {
    return IsRoomResourceDownloadedOrReady(Helper::GetCurRoomIds(), checkReady);
}

bool HouseReturnBundles::IsResourceForOpenReady(const std::string& festivalId, const List<int>& roomIds) {
    const bool event = IsEventResourceDownloadedOrReady(true);
    const bool festival = IsFestivalDownloadedOrReady(festivalId, true);
    const bool rooms = IsRoomResourceDownloadedOrReady(roomIds, false);
    Log::Info("<VHouseReturnHelper.IsResourceForOpenReady> Event = '{0}', Festival = '{1}', Room = '{2}'", event,
              festival, rooms);
    return event && festival && rooms;
}

bool HouseReturnBundles::IsResourceForOpenReady() {
    List<int> roomIds;
    std::string festivalId = Helper::GetCurFestivalIdAndRoomIds(roomIds);
    return IsResourceForOpenReady(festivalId, roomIds);
}

std::string HouseReturnBundles::GetHouseReturnFestivalImage(const std::string& imageName) {
    if (!Helper::IsEventPlay() || !IsResourceForOpenReady()) return {};
    std::string festivalId = Helper::GetCurFestivalId();
    std::string sprite = VResourceManagerEx::LoadImageOrRaw(Format("Festival/{0}/UI/{1}_{0}", festivalId, imageName));
    if (sprite.empty())
        Log::Info("VHouseReturnLogic Festvial Image could not be found: {0}, {1}", festivalId, imageName);
    return sprite;
}
