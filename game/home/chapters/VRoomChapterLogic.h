// Follows the downloads of rooms for the room list, and tells the player when only levels keep him from the next room.
#pragma once
#include "game/home/chapters/VRoomBaseBundle.h"

class VUpdateTask;

class VRoomChapterLogic : public VLogicBase {
public:
    static constexpr const char* Key_Room_Min_Native_Ver = "Room_Min_Native_Ver_{0}";
    static constexpr const char* Key_Room_Unlock_Reinder = "Room_{0}_Unlock_Reinder";

    static bool CheckRoomNeedLatestResource(int roomId);  // the stored bundles of the room are too old for this version
    static void SaveRoomNeedNewResource(int roomId);      // notes that the room's bundle has just come
    void InitRoomBundleData();

    static void ShowLockLevelTip(int level, const std::string& title, const std::string& descCode,
                                 Callback<> doneAction);

private:
    void registerEvents() override;
    ON(GameEvents::DownloadRoom, e);
    ON(GameEvents::CheckRoomDownloadState, e);
    ON(GameEvents::ClearRoomCache, e);
    ON(GameEvents::ShowLockLevelTip, e);
    ON(GameEvents::ResourceManagerExInitForceDiffed) { InitRoomBundleData(); }
    ON(GameEvents::ResourceManagerExInitResourceReady) { InitRoomBundleData(); }

    void OnResourceUpdateChange(const Shared<VUpdateTask>& task, const std::string& errorMessage);
    static bool ShowUnlockTip();  // once for each room

    Dict<int, Shared<VRoomBaseBundle>> m_roomBundles;
    int _lastRoomId = -1;  // the room whose bundles are loaded
    int _clickRoomId = 0;  // the room whose download the player asked for last
};
