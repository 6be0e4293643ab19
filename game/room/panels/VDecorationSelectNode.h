// One look in the panel that offers them: its picture, and how it can be had.
#pragma once
#include "game/room/panels/VDecorationPriceLine.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

class VDecorationSelectPanel;

NAMED_ENUM(IntroHighLightType, None, Icon)
NAMED_ENUM(IntroTargetButtonType, None, Panel)
template <> const engine::Codec& engine::codec<IntroHighLightType>();
template <> const engine::Codec& engine::codec<IntroTargetButtonType>();

// The steps of tutorials that point at a node.
struct VDecorationSelectIntroData {
    PROP(int, index) = 0;  // of the node in its panel
    PROP(IntroHighLightType, highLightType) = IntroHighLightType::None;
    PROP(IntroTargetButtonType, targetButtonType) = IntroTargetButtonType::None;
    PROP(List<std::string>, highLights);
    PROP(List<std::string>, targetButtons);
};

class VDecorationSelectNode : public VComponentBase {
public:
    void Init(int look) { selectShowId = look; }
    void InitIntro(const VDecorationSelectIntroData& intro);
    int SelectShowId() const { return selectShowId; }
    bool IsLoading() const { return download->ActiveItself(); }

    bool UpdateFurniture(Ref<VDecorationSelectPanel> panel);  // false: the look has no furniture
    void ChangeChoiceImage(const LookOffer& offer, bool isShow);
    void TryToShowBubble();
    void TryHideBubble();

private:
    void Disabled() override { _updatePerSecHdl.Stop(); }
    void ShowPicture(const std::string& path);
    static Vector2 SizeInItsFrame(Vector2 picture);
    void ShowPrice(const LookOffer& offer);
    void ShowVideo(const LookOffer& offer, const Ref<VDecorationSelectPanel>& panel);
    void ShowLimit(const LookOffer& offer);
    void ShowSource(const LookOffer& offer);

    NODE(Image, icon);
    NODE(SceneObject, image, imageSpecial, normal, notOwend, choiceOwned, choiceNotOwned);  // frames
    NODE(SceneObject, download, gift, bgmMusicIcon, payBgObj, introIcon);
    NODE(SceneObject, festivalLimitObj, festivalPackageObj, totalRechargeTextObj);
    NODE(Text, owned, festivalNotOwnedObj);
    NODE(VDecorationPriceLine, priceLine);
    NODE(VSimpleRewardBubble, bgmBubble);
    OPTIONAL_NODE(SceneObject, preview, imgAni, newTag, videoImage, petObj);
    OPTIONAL_NODE(Text, videoText, texPetDesc);
    PROP(std::string, iconCommonPath) = "Icon/common/art_res_spe_common";  // of a look that the story keeps secret

    int selectShowId = 0;
    std::string _picture;  // the path that was asked for last: earlier ones may still arrive
    RoutineHandle _updatePerSecHdl;
};
