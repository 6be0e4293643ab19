#include "game/activities/weekly/VMainWeeklyChallengeProgressDialog.h"

#include "engine/view/Device.h"
#include "engine/view/Screen.h"
#include "game/activities/weekly/VChallengeHelper.h"
#include "game/activities/weekly/VChallengeLogic.h"
#include "game/activities/weekly/VUserChallengeData.h"
#include "game/ui/VLocalizationManager.h"
#include "game/ui/VUIManager.h"

TYPE_NAME(VMainWeeklyChallengeProgressDialog, "Main_Weekly_Challenge_Progress_Dialog");

using Helper = VChallengeHelper;

void VMainWeeklyChallengeProgressDialog::Show(bool isCelebrated) {
    constexpr const char* name = "Main_Weekly_Challenge_Progress_Dialog";
    auto map = VUIManager::FindDialogByName(VChallengeLogic::MAP_DIALOG);
    if (!map || VUIManager::FindDialogByName(name)) return;
    auto picture = Device::Photo(*map->object, Screen::world, Screen::world.Size());
    VUIManager::PushDialog<VMainWeeklyChallengeProgressDialog>(name)->Init(picture, isCelebrated);
}

void VMainWeeklyChallengeProgressDialog::Init(const Shared<Texture>& texture, bool isCelebrated) {
    img->texture = texture;
    showFx = isCelebrated;
}

int VMainWeeklyChallengeProgressDialog::Beaten(int passedLevels) {
    const float part = static_cast<float>(passedLevels) / static_cast<float>(std::max(1, Helper::LevelCount()));
    return static_cast<int>(100 * (0.99f * part * part));
}

void VMainWeeklyChallengeProgressDialog::Start() {
    const VUserChallengeData& challenge = Helper::Data();
    const int levels = Helper::PassedLevels(), used = challenge.stepUsed;
    const bool isAllClear = Helper::StagetClear();
    title1->SetActive(!isAllClear);
    title2->SetActive(isAllClear);
    shareTitle = isAllClear ? "TID_UI_WEEKLY_CH_END_TITLE_ALL_CLEAR" : "TID_UI_WEEKLY_CH_END_TITLE_NO_MOVES";
    shareParam = Beaten(levels);
    VLocalizeLabel::SetText(passed, "TID_CODE_WEEKLY_CHALLENGE_END_DESC1", levels);
    VLocalizeLabel::SetText(moveUsed, "TID_CODE_WEEKLY_CHALLENGE_END_DESC2", used);
    VLocalizeLabel::SetText(playerAgainst, "TID_CODE_WEEKLY_CHALLENGE_END_DESC3", shareParam);
    totalReward->text = std::to_string(challenge.ticketsInChallenge());
    constexpr int levelsToAGrade = 5, grades = 4;
    shareMessage = Format("TID_CODE_WEEKLY_CH_STAGE_CLEAR_DESC{0}", std::min(levels / levelsToAGrade + 1, grades));
    VLocalizeLabel::SetText(desc, shareMessage, shareParam);
    uploadName = Format("weekly{0}-{1}-{2}-{3}.jpg", VLocalizationManager::Instance()->CurrentLang(), used, levels,
                        challenge.ticketsInChallenge());
    fx->SetActive(showFx);
    Delay(shareDelay, [this] { _canShare = true; });
}

Shared<Texture> VMainWeeklyChallengeProgressDialog::Capture() const {
    constexpr Vector2 size{900, 472};
    box->SetActive(false);
    auto picture = Device::Photo(*shareRoot->object, shareRoot->WorldArea(), size);
    box->SetActive(true);
    return picture;
}

void VMainWeeklyChallengeProgressDialog::OnShare() {
    if (!_canShare || !_clicks.Accepts()) return;
    const Ref<SceneObject>& title = title2->Active() ? title2 : title1;
    Send(GameEvents::ShareChallengeProgress::Create(uploadName, Capture(), title->GetBelow<Text>(true)[0]->text,
                                                    shareTitle, desc->text, shareMessage, shareParam));
}
