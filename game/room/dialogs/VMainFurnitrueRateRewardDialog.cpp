/*
 * Moves the room's progress bar from one below the present count up to that count, then either
 * closes by itself or opens the chest of the step just reached. Init takes the numbers, sets the
 * bar and picks one of the two endings; FillBar moves the bar and starts that ending. On both
 * paths the opener's answer passes through ending(). Init has to follow Push, as the bar does not
 * start before _progress is set.
 */
#include "game/room/dialogs/VMainFurnitrueRateRewardDialog.h"

#include "engine/motion/Tween.h"
#include "game/activities/chests/VChestUtils.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/room/dialogs/VMainRoomCompleteRewardDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFurnitrueRateRewardDialog, "Main_Furnitrue_Rate_Reward_Dialog");

void VMainFurnitureRateRewardAnimation::PlayWithCallback(Action finishCallback) {
    PlayAnimation(object->GetOrAdd<Animation>()->clip, std::move(finishCallback));
}

Ref<VMainFurnitrueRateRewardDialog> VMainFurnitrueRateRewardDialog::Push() {
    return VUIManager::PushDialog<VMainFurnitrueRateRewardDialog>(TemplateName);
}

// What has waited for the bar goes first; then the opener hears of it.
static Callback<> ending(bool paid, Ref<VFurnitureGroupData> group, Shared<Owed<bool>> answer) {
    return loose([=] {
        Callback<> tell = loose([=] { (*answer)(paid); });
        // Without a group there is no trigger to wait for. Otherwise the event carries tell along,
        // and the opener hears when that is called.
        if (!group) return tell();
        Send(GameEvents::TryShowFurProgressEndTrigger::Create(paid, group.get(), tell));
    });
}

void VMainFurnitrueRateRewardDialog::Init(Callback<bool> closeCallback, Ref<VFurnitureGroupData> furnitureGroupData) {
    // The false is the answer owed when no other is given, so leaving early for want of a room
    // still reports that no chest was paid.
    closeCallBack = Shared<Owed<bool>>::Make(std::move(closeCallback), false);
    _furnitureGroupData = furnitureGroupData;
    goNormalChestAnimation->object->SetActive(false);
    goSpecialChestAnimation->object->SetActive(false);
    Ref<VRoomData> room = VRoomChapterHelper::OwnShownRoom();
    if (!room) return CloseDialog();

    const RoomProgress& progress = _progress.emplace(room);
    ShowBar(progress);
    ShowNextChest(progress);
    ShowDescription(room->entry());

    // A reached step whose chest yields no items counts as no step, so the reward dialog does not
    // open with an empty list.
    auto step = progress.Reached();
    isAutoClose = !step || VChestUtils::GenerateChestItems(step->chestId).empty();
    if (isAutoClose) {
        ClosedEvent += ending(false, _furnitureGroupData, closeCallBack);
    } else {
        tipObjs->SetActive(false);
        Send<GameEvents::ForceExitDecorationMode>();
        // VMainRoomCompleteRewardDialog finds its chest by this index in the room, so it must be
        // stored before that dialog opens.
        room->OpenRoomDecorationProgress(step->index);
        closeAnimName = "Main_Furnitrue_Rate_Reward_disappear3";
    }
    // If the dialog is not running yet, Enabled starts the bar later, as _progress is set by now.
    if (Running()) _filling = StartRoutine(FillBar());
}

// It may be hidden when it learns what to show. What another screen has covered goes on by itself.
void VMainFurnitrueRateRewardDialog::Enabled() {
    if (_progress && !_filling.Running()) _filling = StartRoutine(FillBar());
}

void VMainFurnitrueRateRewardDialog::ShowBar(const RoomProgress& progress) {
    // With 5 owned of 20 the bar starts at 4/20; with none owned it starts at 0.
    const int before = std::max(progress.owned - 1, 0);
    auto show = [&](const Ref<Image>& bar, bool withChests) {
        bar->object->SetActive(withChests == progress.HasChests());
        bar->fill = progress.Part(before);
    };
    show(sliderProgress, true);
    show(sliderProgresslight, true);
    show(sliderProgressWithoutReward, false);
    show(sliderProgressLightWithoutReward, false);
    progressText->text = Format("{0}/{1}", before, progress.total);
    progress.PlaceMarkers(chestList, sliderProgress, progress.owned - 1);
}

void VMainFurnitrueRateRewardDialog::ShowNextChest(const RoomProgress& progress) {
    for (auto& hidden : {tipObjs, rewardTemplate->object, rewardAvatarTemplate->object}) hidden->SetActive(false);
    checkObj->SetActive(progress.HasChests());
    goTipParent->SetActive(progress.HasChests());
    // The first step above the count is the next one, which relies on rising counts: with steps at
    // 3, 6 and 9 and 6 owned, it is the step at 9.
    auto next = std::ranges::find_if(progress.steps, [&](auto& step) { return step.count > progress.owned; });
    if (!progress.HasChests() || next == progress.steps.end()) return;

    tipObjs->SetActive(true);
    // Moves the tip by the chest's distance from checkObj: 300 against 100 adds 200. The shift is
    // added to the present position, so a second call would move it further.
    if (int position = static_cast<int>(next - progress.steps.begin()); chestList.Has(position))
        goTipParent->position.x += chestList[position]->object->position.x - checkObj->position.x;
    for (auto& reward : VChestUtils::AllThatMayCome(VTableManager::GetChestByID(next->chestId))) {
        bool isAvatar = VUserDataUtils::GetSubType(reward.ItemEntry) == VItemType::HEAD_SCULPTURE;
        VSimpleRewardItemExtension::Create(isAvatar ? rewardAvatarTemplate : rewardTemplate, tipObjs)
            ->Init(reward.ItemEntry->Id, reward.Count);
    }
}

void VMainFurnitrueRateRewardDialog::ShowDescription(Row<VTableRoom::Entry> room) {
    VLocalizeLabel::SetText(
        descText, room->Type == "festival" ? "TID_UI_FESTVIAL_DESIGN_PROGRESS" : "TID_UI_FURNITRUE_REWARD_DESC");
    descText->object->SetActive(room->Type != "palace" && !(room->Type == "main" && room->NextRoom < 1));
}

Routine VMainFurnitrueRateRewardDialog::FillBar() {
    constexpr float barStarts = 0.16f, numberChanges = 0.25f;
    // The text is built now, because _progress is emptied later in this routine or in OpenChest
    // and the delayed call must not read it.
    Delay(numberChanges,
          [this, text = Format("{0}/{1}", _progress->owned, _progress->total)] { progressText->text = text; });
    co_await Seconds(barStarts);
    for (auto& bar :
         {sliderProgress, sliderProgresslight, sliderProgressWithoutReward, sliderProgressLightWithoutReward})
        Tween::Fill(bar, _progress->Part(_progress->owned), progressTime);
    // With progressTime at 0.3, a chest opens about 0.46 seconds after the start; without one the
    // dialog closes after about 1.16.
    co_await Seconds(isAutoClose ? 1 : progressTime);
    if (!isAutoClose) co_return OpenChest();
    _progress.reset();
    OnClose();
}

void VMainFurnitrueRateRewardDialog::OpenChest() {
    PlayAnimation("Main_Furnitrue_Rate_Reward_disappear2");
    auto chest = _progress->IsComplete() ? goSpecialChestAnimation : goNormalChestAnimation;
    _progress.reset();
    chest->object->SetActive(true);
    chest->PlayWithCallback([this] { OnShowRewardCallBack(); });
}

void VMainFurnitrueRateRewardDialog::OnShowRewardCallBack() {
    // Here the pop carries the ending; Init adds it to ClosedEvent only when the dialog closes by
    // itself.
    Callback<bool> collected = loose([dialog = Ref(this), group = _furnitureGroupData, answer = closeCallBack](
                                         bool paid) { VUIManager::PopDialog(dialog, ending(paid, group, answer)); });
    VUIManager::PushDialog<VMainRoomCompleteRewardDialog>("Main_Room_Complete_Reward_Dialog")->Init(collected);
}
