#include "game/shell/maindialog/VGameStartButton.h"

#include "game/playerdata/VUserData.h"
#include "game/tournament/VEliteTournamentHelper.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VGameStartButton, "VGameStartButton");

void VGameStartButton::Start() {
    Listen<GameEvents::UserDataLoaded>([this](auto&) { UpdateMatch3BtnImg(); });
    Listen<UserDataProps::Level>([this](auto&) { UpdateMatch3BtnImg(); });
    Listen<EventBase::UpdateState>([this](auto& e) {
        if (e.activityTag == VEliteTournamentHelper::ActivityTag) UpdateMatch3BtnImg();
    });
    if (VUserData::Current()) UpdateMatch3BtnImg();
}

void VGameStartButton::UpdateMatch3BtnImg() {
    if (eliteTourButton && eliteTourButton->RefreshState()) {
        for (auto& face : match3BtnImgs) face->SetActive(false);
        if (match3Button) match3Button->Hide();
        if (constantWinButton) constantWinButton->HideAllFlagsUi();
        return;
    }
    if (match3Button) match3Button->Refresh(VUserData::IsM3Finished());
    ShowFaceOfNextLevel(match3BtnImgs);
}

void VGameStartButton::ShowFaceOfNextLevel(const List<Ref<SceneObject>>& faces) {
    auto level = VTableManager::GetM3LevelByID(VUserData::Current()->GetLevel());
    const int grade = level ? level->HardLevel : 0;  // a save of a newer version may be beyond the table
    for (int i = 0; i < faces.Count(); ++i) faces[i]->SetActive(i == grade);
}

void VGameStartButton::OnMatch3() {
    if (eliteTourButton && eliteTourButton->OnClick()) return;
    Ref<VGameDialogBase> top = VUIManager::GetTop();
    if (top->dialogName == "Main_Dialog" || top->dialogName == "Main_Dialog_Lite")
        PrepareNextLevel();
    else
        CloseAndPrepareNextLevel(top);
}

void VGameStartButton::PrepareNextLevel() { Send(GameEvents::ErasePrepare::Create(VUserData::Current()->GetLevel())); }

void VGameStartButton::CloseAndPrepareNextLevel(const Ref<VGameDialogBase>& dialog) {
    dialog->CloseAndPreserveMask([] { PrepareNextLevel(); }, !VEliteTournamentHelper::IsEventRunning());
}
