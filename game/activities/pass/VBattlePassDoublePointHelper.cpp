#include "game/activities/pass/VBattlePassDoublePointHelper.h"

#include "game/activities/VEventHelper.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/pass/VMainBattlePassDoublePointsDialog.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Data.h"

using DoublePoints = VBattlePassDoublePointHelper;

Ptr<VBattlePassDoublePointData> DoublePoints::EventData() { return VUserData::Current()->DoublePointData.get(); }

bool DoublePoints::IsActivityOpen() { return VBattlePassHelper::IsActivityOpen() && IsEventRunning(); }

std::optional<float> DoublePoints::RunningRatio() {
    auto config = IsActivityOpen() ? DoublePointCfg() : nullptr;
    return config ? std::optional(config->PointsRatio) : std::nullopt;
}

int DoublePoints::ActivityCountDown() { return EventData()->RoundEndTime() - ServerTime::Now(); }

DoublePoints::Config DoublePoints::GetDoublePointCfgByEventId(int eventId) {
    auto event = VTableManager::GetEventByID(eventId);
    if (!event) return nullptr;
    const std::string& parameter = event->GetEventParamByIndex(1);
    const int id = GameUtils::TryToConvertStringToInt(parameter);
    if (id >= 1) return VTableManager::GetBattlePassDoublePointsByID(id);
    Log::Error("VTableBattlePassDoublePoints config error EventParam: {0}", parameter);
    return nullptr;
}

std::string DoublePoints::NodeTemplatePath() { return VEventHelper::WidgetPath(BundleName(), "Double_Points_Node"); }

Ref<VMainBattlePassDoublePointsDialog> DoublePoints::ShowMainDialog(bool needPlayLevel) {
    auto dialog =
        VUIManager::PushDialogIfNotExist<VMainBattlePassDoublePointsDialog>("Main_Battle_Pass_Double_Points_Dialog");
    if (dialog) dialog->Init(needPlayLevel);
    return dialog;
}
