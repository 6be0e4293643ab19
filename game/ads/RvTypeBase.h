// A kind of rewarded video: who may watch it and how often, and what follows. The counts stay on the device.
#pragma once
#include "game/ads/AdTypes.h"
#include "game/runtime/Clocks.h"
#include "game/tables/defs/VTableAdsVideo.h"

// The video that was asked for last.
struct ActiveRvInfo {
    MEMBER_ENUM(Stage, Ended, Asked, OnScreen, Closed)  // Closed: its reward is being handed over

    VRvType type{};
    StableTime showTime;  // nothing reads it yet
    VRvExtra extra;
    Stage stage = Stage::Ended;
    bool rewarded = false;  // its close tells

    bool IsUnderWay() const { return stage == Stage::Asked || stage == Stage::OnScreen; }
    void NewRvInfo(VRvType rvType, VRvExtra ofAsker);
    void ResetRvInfo();  // changes only the stage
    std::string ToString() const;
};

// What differs between the kinds; RvTypes.cpp has a row for each.
struct RvRule {
    VRvType type{};
    const char* slot = "";
    const char* entryId = "";
    int rewardCell = -1, iconCell = -1;  // in its row of ads_video; -1: none
    double delay = 0;                    // real seconds from the close to the reward
    void (*reward)(const VRvExtra& extra, int number) = nullptr;
    void (*failure)(const VRvExtra& extra) = nullptr;
    bool informsOnFailure = false;  // the buttons hear anew what is available
};

class RvTypeBase {
public:
    explicit RvTypeBase(const RvRule& rule) : _rule(rule) {}
    virtual ~RvTypeBase() = default;

    VRvType rvType() const { return _rule.type; }
    std::string Slot() const { return _rule.slot; }
    std::string EntryId() const { return _rule.entryId; }
    Row<VTableAdsVideo::Entry> entry() const { return VTableManager::GetAdsVideoByID(EntryId()); }
    std::string ToString() const;

    // ---- the offer ----
    virtual int GetRewardNumber() const;
    std::string GetUiIcon() const;
    std::string GetButtonStr() const;

    // ---- who may watch ----
    bool IsUnlockLevelMatched() const;
    bool IsUnlockDayMatched() const;
    bool CanUserWatch() const;
    bool IsRvEnabled() const;
    bool IsAvailable() const;  // enabled, and a video is loaded

    // ---- how often ----
    void Load();
    void IncreaseCount();
    void IncraseAdditionCount();
    int GetCurrentCount() const;
    virtual int GetMaxCount() const;  // 0: no limit
    virtual int GetRemainingCount() const;
    virtual bool CanIncreaseCount() const;

    // ---- the steps of a show ----
    virtual void HandlePreShowRv(const VRvExtra& extra);
    virtual void HandlePreReward(ActiveRvInfo& video);
    // When the dialog that shows the reward has closed.
    virtual void HandleReward(ActiveRvInfo& /*video*/, bool /*watchAgain*/) {}
    void OnShowFailed(ActiveRvInfo& video) const;

protected:
    int GetRewardParam(int index) const;
    int LeftOf(int maximum) const;
    static void After(double realSeconds, Callback<> step);

private:
    static constexpr const char* FORMAT_DATE = "val.rv.type.date.{0}";
    static constexpr const char* FORMAT_COUNT = "val.rv.type.count.{0}";
    static constexpr const char* FORMAT_ADDITION = "val.rv.type.addition.{0}";
    static std::string currentDate();
    std::string Key(const char* format) const { return Format(format, NameOf(rvType())); }
    bool IsToday() const { return _date == currentDate(); }
    void Save() const;

    RvRule _rule;
    std::string _date;              // of the last view
    int _count = 0, _addition = 0;  // views of that day, and how many more than the table allows it
};
