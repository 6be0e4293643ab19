#include "game/activities/beatlevel/VMainBeatLevelFlowerDialog.h"

#include "engine/motion/Tween.h"
#include "game/activities/beatlevel/VBeatLevelData.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainBeatLevelFlowerDialog, "Main_Beat_Level_Flower_Dialog");
TYPE_NAME(VMainBeatLevelFlowerDialog, "Main_Beat_Level_Flower_New_Dialog");
TYPE_NAME(VMainBeatLevelFlowerDialog, "Main_Beat_Level_Flower_Reskin_Dialog");
TYPE_NAME(VMainBeatLevelFlowerDialog, "Main_Beat_Level_Onetime_Ice_Dialog");

using Helper = VBeatLevelHelper;

static const char* textOf(bool isFinished) {
    if (Helper::IsFlowerReskin())
        return isFinished ? "TID_CODE_BEAT_LEVEL_FLOWER_RESKIN_DESC_2" : "TID_CODE_BEAT_LEVEL_FLOWER_RESKIN_DESC";
    if (Helper::IsOnetimeIce())
        return isFinished ? "TID_CODE_BEAT_LEVEL_ONETIME_ICE_DESC_2" : "TID_CODE_BEAT_LEVEL_ONETIME_ICE_DESC";
    return isFinished ? "TID_CODE_BEAT_LEVEL_FLOWER_DESC_2" : "TID_CODE_BEAT_LEVEL_FLOWER_DESC";
}

void VMainBeatLevelFlowerDialog::Start() {
    auto row = Helper::GetCurBeatLevelEntry();
    for (int chest = 0; chest < flowerItems.Count(); ++chest)
        if (row->GetLevelPointNumByIndex(chest) > 0)
            flowerItems[chest]->Init(chest);
        else
            flowerItems[chest]->object->SetActive(false);
    const bool isFinished = Helper::IsFinished();
    VLocalizeLabel::SetText(desc, textOf(isFinished));
    btnPlayRoot->SetActive(!isFinished);
    finishedTip->SetActive(isFinished);
    timeRoot->object->SetActive(!isFinished || !Helper::IsOnetimeIce());
    ShowProgress();
    if (Helper::IsFlowerFive()) RevealLateFlowers();
}

void VMainBeatLevelFlowerDialog::ShowProgress() {
    const Helper::Stage stage = Helper::StageOf(Helper::BeatLevelData().passNum());
    curFlowerImage->sprite = Helper::FlowerPicture(stage);
    progressRoot->SetActive(!Helper::IsFinished());
    progressText->text = Format("{0}/{1}", stage.points, stage.size);
    progressImage->fill = stage.size > 0 ? static_cast<float>(stage.points) / static_cast<float>(stage.size) : 0;
}

void VMainBeatLevelFlowerDialog::RevealLateFlowers() {
    if (!Helper::ReachRewardCount(LATE_FLOWER)) {
        for (int chest = LATE_FLOWER + 1; chest < flowerItems.Count(); ++chest)
            flowerItems[chest]->object->SetActive(false);
        scroll->draggable = false;
        return;
    }
    const int run = Helper::BeatLevelData().id();
    const bool hasSeenThem = Preferences.GetInt(SHOWN_RUN_KEY) == run;
    Preferences.SetInt(SHOWN_RUN_KEY, run);
    if (hasSeenThem) return scroll->SetNormalizedPosition(1, 0);
    constexpr float wait = 0.5f, seconds = 0.5f;
    Tween::Value(this, 0.f, 1.f, seconds, [this](float part) { scroll->SetNormalizedPosition(part, 0); }).Delay(wait);
}

void VMainBeatLevelFlowerDialog::On(GameEvents::ClickFlowerItem& e) {
    const Vector3 above{0, 30};
    bubble->ShowChest(e.index, Helper::GetBeatLevelChestId(e.index), e.pos + above);
}

void VMainBeatLevelFlowerDialog::OnClose() {
    if (_canClose) VBeatLevelDialog::OnClose();
}

void VMainBeatLevelFlowerDialog::OnHelp() {
    auto help = Helper::ShowFlowerHelpDialog();
    if (!help) return;
    _canClose = false;
    help->ClosedEvent += own([this] { _canClose = true; });
}
