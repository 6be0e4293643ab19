#pragma once
#include "game/events/VGameEvent.h"
#include "game/shell/popup/VPopCondition.h"
#include "game/tables/defs/VTableNewFeature.h"

class VGameDialogBase;
class VMainDialog;
DECLARED_ENUM(VPopEvent)

namespace ChangeNameDialogEvent {
EVENT(CheckRedDot){};
}  // namespace ChangeNameDialogEvent

namespace PopDialogEvents {
// The queue of dialogs waits between retain and release.
EVENT(AfterLevelAnimation) {
    Callback<> retain, release;
    CREATE(retain, release);
};
// Starts the queue of dialogs that open by themselves.
EVENT(PopCondition) {
    VPopCondition condition{};
    std::string enterHomeReason;
    bool blockPopDialog{};
    Callback<> onPopCompeletedHandle;
    MAKER Create(VPopCondition condition, std::string enterHomeReason = {}, bool blockPopDialog = false) {
        Callback<> onPopCompeletedHandle;
        return FILL(condition, enterHomeReason, blockPopDialog, onPopCompeletedHandle);
    }
    MAKER CreateEnterHome(std::string reason) { return Create(VPopCondition::enter_home, std::move(reason)); }
    MAKER CreateSwitchHome(bool blockPopDialog) { return Create(VPopCondition::switch_room, {}, blockPopDialog); }
    UNHEARD(onPopCompeletedHandle());
};
EVENT(PopDialogsFinish) {
    VPopCondition condition{};
    CREATE(condition);
};
// The queue begins or ends.
EVENT(PopEnterOrExitCondition) {
    VPopCondition condition{};
    bool isEnter{};
    CREATE(condition, isEnter);
};
// Before each dialog of the queue: calling it skips the dialog.
EVENT(PopQueryPrevent) {
    Callback<> prevent;
    CREATE(prevent);
};
// The queue asks the owner of each dialog whether it is due.
EVENT(TryPopDialog) {
    VPopEvent eventType{};
    Callback<Ref<VGameDialogBase>> trigger;  // with the dialog that was pushed; the queue waits until it closes
    VPopCondition condition{};
    int index{};
    CREATE(condition, eventType, index, trigger);
    UNHEARD(trigger(nullptr));
};
}  // namespace PopDialogEvents

namespace GameEvents {
EVENT(AdjustMainDialogUiAccordingToDecorationSelectPanelVisibility) {
    bool decorationSelectPanelVisible{};
    CREATE(decorationSelectPanelVisible);
};
EVENT(AdjustUIOnDecorationMode) {
    bool showCurrencys{};
    CREATE(showCurrencys);
};
EVENT(AllClearAnimationFinished){};
EVENT(CheckMainDialogMenu){};  // Nobody hears this: the home screen's buttons look after themselves.
EVENT(CheckRightContainerButton){};
EVENT(ChestStatusUpdated){};
EVENT(CloseManageDialog) {
    ::Callback<> Callback;
    bool StartGame{};  // a level follows: no dialog may pop up in between
    CREATE(Callback, StartGame);
    UNHEARD(Callback());
};
EVENT(DisableManageClick){};  // while rewards fly
EVENT(DontRateIt){};
EVENT(DumpRateInfo){};
EVENT(EnableManageClick){};
EVENT(EndChangeNameFte){};
EVENT(EnterPetToyMode){};
// Nobody asks this: who knows the home screen asks that itself.
EVENT(HasDecorationUIShown) {
    Callback<bool> callback;
    CREATE(callback);
    UNHEARD(callback(false));
};
EVENT(LoginUIClosed){};     // the queue of dialogs may begin
EVENT(MainAnimHintPlay){};  // Nobody sends this: the home screen plays the hint itself.
EVENT(MainDialogBecameTop){};
EVENT(MainDialogButtonLoaded){};
// Nobody sends this: a notice of quests goes after a while. It is for a home screen that ends it with a tap.
EVENT(MainDialogClick){};
EVENT(MainDialogInitialized) {
    Ref<VMainDialog> MainDialog;
    CREATE(MainDialog);
};
// Keeps a reward to show it when the dialog closes.
EVENT(ManageDialogStoreReward) {
    int ItemId{}, ItemCount{};
    CREATE(ItemId, ItemCount);
};
// The notice of a new feature was seen.
EVENT(NewFeatureShown) {
    Row<VTableNewFeature::Entry> entry;
    CREATE(entry);
};
EVENT(NotifyUpdateSettingRedDot){};
EVENT(PlayPetToyAnimation) {
    int ToyFurId{}, FurGroupId{};
    CREATE(ToyFurId, FurGroupId);
};
// A new feature is about to be announced.
EVENT(PopNewFeature) {
    std::string newFeatureId;
    CREATE(newFeatureId);
};
// Neither sent nor heard yet.
EVENT(PopNewFeatureWithoutDefaultDialog) {
    std::string newFeatureId;
    Ptr<PopDialogEvents::TryPopDialog> evt;
    CREATE(newFeatureId, evt);
};
EVENT(PopUpRateBDialog) {
    Callback<> onClose;
    CREATE(onClose);
    UNHEARD(onClose());
};
EVENT(QueryRoomRootNode) {
    Callback<Ref<SceneObject>> callback;
    CREATE(callback);
    UNHEARD(callback(nullptr));
};
EVENT(RateIt){};
EVENT(ResetManageDialogClickTime){};
EVENT(SetAllMainDialogUiElementInvisible) {
    Callback<List<Ref<SceneObject>>> getMovedSceneObjects;  // what went, to be brought back later
    CREATE(getMovedSceneObjects);
    UNHEARD(getMovedSceneObjects({}));
};
EVENT(SetAllMainDialogUiElementVisible) {
    List<Ref<SceneObject>> movedSceneObjects;
    CREATE(movedSceneObjects);
};
EVENT(ShowEnergyDialog) {
    Callback<> callback;  // goes on when there is energy: never called without
    CREATE(callback);
};
EVENT(ShowMainDialogMaskForSomeTime) {
    float dur{};  // seconds
    CREATE(dur);
};
EVENT(StartChangeNameFte){};
EVENT(TournamentSetFramePic) {
    int IconId{};
    CREATE(IconId);
};
EVENT(TournamentSetHeadPic) {
    int iconId{};
    CREATE(iconId);
};
// Nobody is asked any more: always onFail.
EVENT(TryRateIt) {
    Callback<> onSuccess, onFail;
    CREATE(onSuccess, onFail);
    UNHEARD(onFail());
};
// Covers the home screen so that no touch gets through.
EVENT(VGH_ProtectMainDialogFromInterrupting) {
    bool protecting{};
    CREATE(protecting);
};
}  // namespace GameEvents
