// How far the content's download has come, in the figures that the player sees.
#pragma once
#include "engine/core/List.h"
#include "engine/core/Pointers.h"

class VUpdateTask;

class VDownloadingTaskInfo {
public:
    // The number ends the id of the text that players read: TID_CODE_OTA_RES3 for rooms.
    enum class ResType { Data = 1, Story, Room, Festival, Event, Brand, Others };
    static constexpr const char* SaveKey = "OTA_Task_Count";

    explicit VDownloadingTaskInfo(int topRoomId);
    void Update();

    const int TopRoomId;  // that the player waits for; -1: none
    int FinishedCount = 0, TotalCount = 0;
    float DownloadSpeed = 0;  // bytes a second, smoothed
    float Progress = 0;       // 0 to 1: of the comparison, then of the smallest bundle on its way

    static bool IsCheckingRes();  // the bundles are still being compared
    bool IsDone() const;
    std::string BundleName() const;  // "--": none is on its way
    static ResType TypeOf(const std::string& bundleName);

    int SavedTotalCount() const { return _savedTotalCount; }
    void SetSavedTotalCount(int count);

private:
    void UpdateTasks();

    int _savedTotalCount;  // of the first download, so that the count goes on when the game is started again
    List<Shared<VUpdateTask>> _tasks;
    Shared<VUpdateTask> _curTask;
};
