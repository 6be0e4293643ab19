// The settings: three switches, the player's profile, and entries that depend on the channel. Its template has the
// profile twice, with and without the pet, and the entries twice, for our own channel and for the others.
#pragma once
#include "game/shell/VDecoratorType.h"
#include "game/ui/VGameDialogBase.h"

class VMainSettingDialog : public VGameDialogBase {
public:
    struct SwitchButton {
        Ref<SceneObject> on, off;
        void SetEnabled(bool isEnable) const;
    };

    void Init();
    void InitForDailyTask(int /*dailyTaskId*/) override { Init(); }
    SwitchButton LoadAsSwitchButton(const Ref<SceneObject>& root, const Action& action);
    void UpdateRedDot();
    static bool TryEnterRedeem();  // tells the player when his level is too low

    static void OnMusic();
    static void OnSound();
    void OnNotification();
    CLICK(OnLanguage);
    CLICK(OnClickRedeem);
    CLICK(OnClickAccount);
    CLICK(OnContactUs);
    CLICK(OnPrivacy);
    CLICK(OnQuit) { Send<GameEvents::GameAskForQuit>(); }
    CLICK(OnChangeName);
    CLICK(OnChangePetName);
    CLICK(OnShare) { Send(GameEvents::ShareNormal::Create("settings")); }
    CLICK(OnCommuity);
    CLICK(OnFAQ);
    CLICK(OnCopyUserId);
    CLICK(OnJoinQQ);
    CLICK(OnClickAge);

private:
    void Start() override;
    void HideWhatReviewsForbid();
    void ChooseLayout();
    template <class Property> void BindSwitch(const Ref<SceneObject>& root, const Action& action);
    void StartProfile();
    void ShowName(const std::string& name);
    void ShowPetName();
    void ShowDecorator(VDecoratorType type, int id);
    void UpdateEntryRedDots();

    NODE(SceneObject, musicSwitchRoot, soundSwitchRoot, notificationSwitchRoot);

    NODE(SceneObject, goPetRoot, goNoPetRoot, goChangeNameRedPoint, goChangeNameRedPointNoPet, petRedPoint);
    NODE(Image, imgHeadPic, imgHeadPicWithPet, imgHeadFrame, imgHeadFrameWithPet);
    NODE(Text, txtName, txtNameNoPet, txtGoldenName, txtGoldenNameNoPet, txtPetName, txtPetGoldenName);
    NODE(Text, txtId, txtIdNoPet, channelTxtId, txtWxId);  // txtIdNoPet is for players with the pet

    NODE(SceneObject, normalNode, NormalAccountNode, NormalContactUsNode, NormalRedeemRedDot, NormalAccountRedDot);
    NODE(SceneObject, channelNode, ChannelAccountNode, ContactUsNode, ChannelRedeemRedDot, ChannelAccountRedDot);
    NODE(SceneObject, JoininObject, shareButton);
    OPTIONAL_NODE(SceneObject, quitButton);
};

// The red dot of its button on the home screen.
class VMainSettingButton : public VComponentBase {
    void Start() override;
    void UpdateRedDot();
    NODE(SceneObject, RedDot);
};
