// The home screen: the room, the bars, the menus and the play button. Every entry into a room makes a new one.
#pragma once
#include "game/shell/maindialog/VMainDialogBase.h"
#include "game/shell/maindialog/VMainDialogButtonLogic.h"
#include "game/shell/maindialog/VRedDotManager.h"

class VMainRoomModelDialog;

class VMainDialog : public VMainDialogBase {
public:
    static constexpr const char* TemplateName = "Main_Dialog";
    static constexpr const char* kEnterFestivalRoomNextDayTime = "Enter_festival_room_next_day_time_{0}";

    // ---- VMainDialog.cpp: what other features put on it ----
    void AddButton(const Ref<SceneObject>& button, VMainDialogButtonLogic::ButtonPos position);
    void SetUiPalaceStar(const Ref<SceneObject>& counter);
    void UpdateDecorationModelRedPoint() override;
    void UpdateStoryChangeNameRedPoint(bool isStory);

    // ---- VMainDialogRooms.cpp: what depends on the kind of room ----
    Routine SetRoomCo(Ref<VRoomData> room, RoutineRetWrapper<Ref<VRoomView>> view) override;
    Ref<VRoomView> SetRoom(Ref<VRoomData> room) override;
    void EnterMainDialog() override;
    void ShowTickets(bool isShown);
    void RefreshUiFestivalCurrency(Ref<VRoomData> room);
    Elements GetExceptListFromFaceElementTypes(FaceElementTypes types, Elements list = {}) const override;
    CLICK(OnEventRoom);
    CLICK(OnEventRoomToMainRoom);
    CLICK(OnEnterDecortaionModel);
    void OnExitDecortaionModel();

    // ---- VMainDialogFestival.cpp ----
    void RefreshFestivalPlayMark();
    static bool IsCoinLevel();
    static void PopBuyCurrencyTip(bool lackOfCurrency, bool isClickFestivalBar);
    static Ref<VGameDialogBase> CheckShowFestivalTips();
    CLICK(OnFestivalCurrency) { PopBuyCurrencyTip(false, true); }

    // ---- VMainDialogButtons.cpp ----
    CLICK(OnQuit);  // the back key
    CLICK(OnGem);
    CLICK(OnDailyTask);
    CLICK(OnPetCoin);
    CLICK(OnSetting);
    CLICK(OnManage);
    CLICK(OnPlayerCard);
    CLICK(On7Days);
    CLICK(OnChallenge);
    CLICK(OnFriends);
    CLICK(OnClickFriend);
    CLICK(OnGoMyPetRoom) { Send<GameEvents::GoToMyPetRoom>(); }
    CLICK(OnSendLike) { Send<GameEvents::SendLikeInRoom>(); }
    CLICK(OnStoryAlbum);
    CLICK(OnClickShowRedeem);
    CLICK(OnClickRealName);
    CLICK(OnLoginCycleReward) { Send<GameEvents::CycleRewardShowDialog>(); }

    // ---- VMainDialogToys.cpp: the pet plays ----
    void OnEnterPetToyMode();
    void OnExitPetToyMode();
    CLICK(OnExitPetToyModeAndReturnFunitures);
    void OnPlayToyAnimation(const GameEvents::PlayPetToyAnimation& e);
    bool IsPetToyMode() const { return _isPetToyMode; }
    void ToyAnimationPlayComplete(const Ref<SceneObject>& toy);

    NODE(SceneObject, uiLeftMenu, uiBottomMenu, uiLayout, settingButton, activityButtons);
    NODE(SceneObject, uiTicket, uiFestivalCurrency, uiFestivalTime, uiPetCoin, uiChallengeStep, uiPalaceStarRoot);
    NODE(SceneObject, uiGoMyPetRoom, uiLike);
    NODE(SceneObject, uiFestivalLeft, uiFestivalRight, uiFestivals, giftTip);
    NODE(SceneObject, uiFurniture, uiRoomShortcut, uiEventMatch3);
    NODE(SceneObject, festivalPlayMarkGo, nodeFestivalPlayMarkForEvent);
    OPTIONAL_NODE(SceneObject, tourPlayMarkGo, goFriends);
    OPTIONAL_NODE(Image, uiHouseImage);
    NODE(SceneObject, descTip, importantElementsMask);
    NODE(Text, decoName, decoDesc);
    NODE(Image, PetMask, PetToyAnimation);
    NODE(SceneObject, LeftButtonRoot, RightButtonRoot, RightBottomButtonRoot);
    NODE(SceneObject, RightContainer, RightContainerRoot);  // the fold-out panel's entry, and the parent of its buttons

    // ---- nobody needs these yet ----
    static constexpr const char* kClickShowRedeemCodeDialog = VRedDotManager::KeyNotifyRedeem;
    void ShowDesc(bool needShow, Vector3 position, const std::string& name, const std::string& description);
    static std::string kAniMenuOpen() { return "UI_main_bottom_left_open" + MenuVariant(); }
    static std::string kAniMenuClose() { return "UI_main_bottom_left_close" + MenuVariant(); }

private:
    void Start() override;
    void ListenToTheMenus();
    void ListenToFestivals();
    void InitUI();
    void UpdateFriendsButton();
    static void UpdateSettingNotify();
    static std::string MenuVariant();
    void OnStoryEnd(const std::string& storyId);
    void ShowImportantElementsMask(bool isShow, bool isPlusFollow);

    void CheckMemberAnim();
    void OnFirstTimeBecomeMember();
    void OnMainDialogBecameTop();
    void StopMemberAppearAnim();

    Elements FriendButtons() const override { return {uiGoHome, uiGoMyPetRoom, uiLike}; }
    Elements Bars() const override;
    bool KeepsDisplayAway() const override { return _isPetToyMode || HasDecorationSelectShowing(); }
    bool ReturnsAfterPopup(const Ref<SceneObject>& bar) const override;
    void AdjustUIOnDecorationMode(bool showCurencys) override { PlayUiAnimVisually(Bars(), showCurencys); }

    void RefreshTournamentPlayMark();
    void ShowToy(const Ref<SceneObject>& toy);
    void AnimateToy(const Ref<SceneObject>& toy, Row<VTableToy::Entry> row, int index);

    Ref<SceneObject> uiPalaceStar;         // the palace's counter, while there is a palace
    bool isFirstTimeBecomeMember = false;  // the members' button waits for its entrance
    Ref<Animation> memberBtnAppearAnim;
    Ref<VMainRoomModelDialog> _roomModelDialog;
    bool _isPetToyMode = false, _isPetToyAnimationPlaying = false;
};
