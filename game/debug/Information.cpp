// What the debug dialog tells: lines of a key and a value, and which dialogs are open.
#include <malloc.h>

#include "game/account/VChannelInfo.h"
#include "game/debug/VCommonDebugDialog.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserTypeData.h"
#include "game/resources/VOTAConfig.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/resources/download/VResourceUpdater.h"
#include "game/resources/records/VResourceRecord.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/runtime/VTimeUtils.h"
#include "game/shop/purchase/VUserIAPData.h"
#include "game/shop/purchase/VUserSubscriptionData.h"
#include "game/story/VIntroManager.h"
#include "game/story/VStoryLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"

static constexpr float REFRESH_TIME = 2;  // seconds between two looks at the memory
static constexpr int LONGEST_HISTORY = 100;

template <class Time> std::string nowOn() {
    return Format("U:{0} L:{1}", Time::Now().Utc(), LocalDate::Of(Time::Now()));
}

static std::string comparisonWithServer() {
    if (VResourceManagerEx::diffInited) return "inited";
    return VResourceManagerEx::diffIniting ? "initing" : "none";
}

static std::string runningStory() {
    auto logic = VGameRuntime::GetLogic<VStoryLogic>();
    return logic ? logic->CurrentStoryId() : "";
}

void VCommonDebugDialog::AddLines() {
    auto player = [] { return VUserData::Current(); };

    // ---- the build and the player ----
    AddLine("env", [] { return VGameConfig::BuildEnv + ":" + std::to_string(VGameConfig::BuildNumber); });
    AddLine("native ver", [] { return std::to_string(VGameConfig::NativeVersion); });
    AddLine("server", [] { return VGameConfig::MainServer(); });
    AddLine("user id", [player] { return player()->GetUserId(); });
    AddLine("user type", [player] { return player()->UserTypeData->UserTypeString(); });
    AddLine("last user type", [player] { return std::string(player()->iapData->lastUserType); });
    AddLine("last dlg", [] { return VUIManager::lastTimePushDialogName; });
    AddLine("ab test", [] { return std::to_string(VGameRuntime::CurrentABTestGroup()); });

    // ---- the clocks ----
    AddLine("normal time", [] { return GameDate::Now().Text(); }, true);
    AddLine("normal fixnonet time", [] { return GameDate::Of(VTimeUtils::GetServerTimeFixNoNet()).Text(); }, true);
    AddLine("server time", &nowOn<ServerTime>, true);
    AddLine("local time", &nowOn<PhoneTime>, true);
    AddLine("local stable time", &nowOn<StableTime>, true);

    // ---- the device, the shop it came from and what was bought ----
    AddLine("memory", [] { return std::to_string(VPlatformUtils::Instance().GetTotalMemory()); });
    AddLine("channelType", [] { return VChannelInfo::GetChannelName(); });
    AddLine("最大关卡数", [] { return std::to_string(VGameTableTools::GetMaxLevel()); });
    AddLine("AndroidAudit", [] { return Format("{0}", VGameRuntime::AndroidAudit()); });
    AddLine("IOSAudit", [] { return Format("{0}", VGameRuntime::IOSAudit); });
    AddLine("单次购买最大金额", [player] { return ToText(player()->GetSinglePurchaseMaxMoney()); }, true);

    // ---- what goes on ----
    AddLine("diff state", &comparisonWithServer, true);
    AddLine("ready state", [] { return VResourceManagerEx::diffResourceListReady ? "ready" : "not ready"; }, true);
    UpdateMem();
    Repeat(REFRESH_TIME, [this] {
        if (IsOpen()) UpdateMem();
    });
    AddLine("story id", &runningStory);
    AddLine("fte id", [] { return VIntroManager::Instance()->CurrentStepId(); });
    AddLine("Res Ver", [] { return std::to_string(VResourceManagerEx::ResourceRecord().Version); });
    AddLine("total retry count", [] {
        auto updater = VResourceManagerEx::ResourceUpdater();
        return std::to_string(updater ? updater->TotalRetryCount() : 0);
    });
    AddLine("ota server", [] { return VOTAConfig::OTAServer(); });
    AddLine("是否在订阅试用期", [player] { return Format("{0}", player()->subscriptionData->IsInFreeTrial()); }, true);
}

void VCommonDebugDialog::UpdateMem() {
    constexpr size_t MB_SIZE = 1048576;
    const struct mallinfo2 heap = mallinfo2();
    // Whole megabytes, though with three decimals.
    auto set = [this](const char* key, size_t bytes) { SetLine(key, Format("{0:F3}", double(bytes / MB_SIZE))); };
    set("总内存:", heap.arena + heap.hblkhd);
    set("已占用内存:", heap.uordblks + heap.hblkhd);
    set("空闲中内存", heap.fordblks);
    set("堆总大小", heap.arena);
    set("堆已使用", heap.uordblks);
}

// ---- lines ----
void VCommonDebugDialog::SetLine(const std::string& key, const std::string& value) {
    _logDict[key] = value;
    if (IsOpen()) UpdateDict();
}

void VCommonDebugDialog::AddLine(const std::string& key, Function<std::string()> value, bool returns) {
    _logDict[key];
    _liveLines.push_back({key, std::move(value), returns});
}

// A line that fails is read no more, or it would fail in each frame.
void VCommonDebugDialog::RefreshLines() {
    std::erase_if(_liveLines, [this](const LiveLine& line) {
        if (!line.returns && !_logDict.Has(line.key)) return false;
        return !engine::guard(line.key.c_str(), [&] { _logDict[line.key] = line.value(); });
    });
    UpdateDict();
}

void VCommonDebugDialog::ClearLines() {
    _logDict.Clear();
    UpdateDict();
}

void VCommonDebugDialog::UpdateDict() {
    std::string text;
    for (auto& [key, value] : _logDict) text += key + ": " + value + "\n";
    logLabel->text = text;
}

void VCommonDebugDialog::HandleException(const std::string& condition, const std::string& stackTrace) {
    panel->SetActive(true);
    SetLine("error", condition + "\n" + stackTrace);
}

// ---- dialogs ----
void VCommonDebugDialog::On(DebugEvents::DebugUIInfo& e) {
    const bool isPush = e.uiInfoMode == DebugEvents::UIINFO_MODE::pushDlg;
    _uiHistory.push_back((isPush ? "(Push) " : "(Pop)  ") + e.name + "\n");
    if (_uiHistory.Count() > LONGEST_HISTORY) _uiHistory.RemoveAt(0);
    if (IsOpen()) UpdateUIInfoDebug();
}

static std::string runningTutorial() {
    if (!VGameRuntime::IsIntroRunning()) return "There is no intro\n";
    return Format("intro group is : {0}\nintro step is : {1}\nis mask active : {2}\n",
                  VGameRuntime::GetIntroRunningGroup(), VGameRuntime::GetIntroRunningStepName(),
                  VGameRuntime::IsIntroMaskActive());
}

void VCommonDebugDialog::UpdateUIInfoDebug() {
    uiInfoText->text = "Histroy UI status ===> \n" + Join(_uiHistory, "") + "\nCurrent UI Stack ===> \n" +
                       VUIManager::DumpUIStack() + "\nIntro Status ===> \n" + runningTutorial();
}
