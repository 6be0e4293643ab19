#include "game/activities/VActivityHelper.h"
#include "game/events/Ask.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/tournament/UIRankData.h"
#include "game/tournament/VMainTournamentRankDialog.h"
#include "game/tournament/VTournamentData.h"
#include "game/tournament/VTournamentDetailDialog.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/tournament/race/VMainRaceRankDialog.h"
#include "game/ui/VUIManager.h"

namespace {
constexpr const char* KEY_HINT_CHANGE_NAME = "hint_change_name";
constexpr const char* KEY_HINT_CHANGE_NAME_IN_A_RACE = "race_hint_change_name_5";  // nobody writes it now

template <class Dialog> Ref<Dialog> push(const std::string& name) {
    return VUIManager::PushDialog<Dialog>(name, {.bundleName = VTournamentHelper::GetTournamentBundlePath()});
}

Ref<VGameDialogBase> showMainDialog(const Shared<UIRankData>& lastRankData) {
    const std::string type = VTournamentHelper::GetTourmentType();
    if (type != "common" && type != "race") {
        Log::Error("未处理tournament类型: {0}", type);
        return nullptr;
    }
    const std::string name = type == "race" ? "Main_Race_Rank_Dialog" : VTournamentHelper::GetCommonRankDialogName();
    if (VUIManager::FindDialogByName(name)) {
        Log::Warning("ShowTournamentMainDialog {0} open", name);
        return nullptr;
    }
    if (type == "race") {
        auto dialog = push<VMainRaceRankDialog>(name);
        dialog->Init(lastRankData);
        return dialog;
    }
    auto dialog = VTournamentHelper::ShowOpenMainTournamentRankDialog();
    if (lastRankData) dialog->ShowLastRank(lastRankData);
    return dialog;
}

void loadResourcesAnd(Callback<bool> callback) {
    if (VTournamentHelper::IsBeginner()) return callback(true);
    VActivityHelper::LoadActivityResourceAndDo(VTournamentHelper::GetTournamentTableEventId(), callback, true);
}
}  // namespace

std::string VTournamentHelper::GetCommonRankDialogName() {
    return IsTournamentDivision() ? "Main_Tournament_Division_Rank_Dialog" : "Main_Tournament_Rank_Dialog";
}

void VTournamentHelper::ShowTournamentMainDialog(Callback<Ref<VGameDialogBase>> callBack,
                                                 const Shared<UIRankData>& lastRankData) {
    loadResourcesAnd(
        loose([callBack, lastRankData](bool ok) { callBack(ok ? showMainDialog(lastRankData) : nullptr); }));
}

Ref<VMainTournamentRankDialog> VTournamentHelper::ShowOpenMainTournamentRankDialog() {
    const std::string name = GetCommonRankDialogName();
    if (auto open = VUIManager::FindDialogByName(name)) {
        Log::Warning("ShowOpenMainTournamentRankDialog {0} open", name);
        return open->object->Get<VMainTournamentRankDialog>();
    }
    TournamentData()->Poped = true;
    return push<VMainTournamentRankDialog>(name);
}

Ref<VGameDialogBase> VTournamentHelper::ShowTournamentDetailDialog() {
    auto dialog = push<VTournamentDetailDialog>("Main_Tournament_Detail_Dialog");
    dialog->Init();
    return dialog;
}

void VTournamentHelper::ShowHelp(const std::string& dialogName) {
    VUIManager::PushDialogIfNotExist<VGameDialogBase>(dialogName, {.bundleName = GetTournamentBundlePath()});
}

void VTournamentHelper::OpenTournamentRankDialog(Callback<> callback) {
    if (!IsOpen() && !HasSomethingAfterTheEnd()) return;
    if (!Ask<GameEvents::CheckNetworkAccessibleState>()) return;
    if (IsOpen() && !TournamentData()->Poped && IsCommon()) {
        ShowTournamentDetailDialog();
        return callback();
    }
    ShowTournamentMainDialog(loose([callback](const Ref<VGameDialogBase>& dialog) {
        if (dialog) return callback();
        GameUtils::Prompt("TID_CODE_TOURNAMENT_END_WAITING");
    }));
}

void VTournamentHelper::HandleSettlementTourNotExist(const Ref<VGameDialogBase>& dialog) {
    if (!dialog) return;
    dialog->ClosedEvent += [] { Send(GameEvents::TournamentSettlementTourNotExist::Create(true)); };
    auto close = [dialog] {
        if (dialog) dialog->OnClose();
    };
    RoutineExtensions::DoDelay(loose(close), 1);
}

bool VTournamentHelper::CheckHintChangeName() {
    return Preferences.GetInt(KEY_HINT_CHANGE_NAME) == 1 || Preferences.GetInt(KEY_HINT_CHANGE_NAME_IN_A_RACE) == 1;
}

bool VTournamentHelper::SaveHintChangeNamePrefs() {
    if (CheckHintChangeName()) return false;
    Preferences.SetInt(KEY_HINT_CHANGE_NAME, 1);
    Preferences.Save();
    return true;
}
