#include "game/room/panels/VDecorationSelectNode.h"

#include "engine/data/Codec.h"
#include "engine/view/Pictures.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/RoomPictures.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/panels/VDecorationSelectPanel.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/story/tutorials/VIntroHighlight.h"
#include "game/story/tutorials/VIntroTargetButton.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VDecorationSelectNode, "VDecorationSelectNode");

template <> const engine::Codec& engine::codec<IntroHighLightType>() { return byName<IntroHighLightType>(); }
template <> const engine::Codec& engine::codec<IntroTargetButtonType>() { return byName<IntroTargetButtonType>(); }

void VDecorationSelectNode::InitIntro(const VDecorationSelectIntroData& intro) {
    if (intro.highLightType == IntroHighLightType::Icon)
        introIcon->GetOrAdd<VIntroHighlight>()->bindIntroSteps = intro.highLights;
    if (intro.targetButtonType == IntroTargetButtonType::Panel)
        object->GetOrAdd<VIntroTargetButton>()->bindIntroSteps = intro.targetButtons;
}

bool VDecorationSelectNode::UpdateFurniture(Ref<VDecorationSelectPanel> panel) {
    VFurnitureGroupData& data = *panel->GroupView()->GetData();
    const LookOffer offer(data, selectShowId);
    if (!offer.furniture) {
        if (data.availableSelectShowIds().Contains(selectShowId))  // else its festival has ended meanwhile
            Log::Error("Incorrect configuration of the furniture group (id: {0}), select show id: ({1}).", data.id(),
                       selectShowId);
        return false;
    }
    ChangeChoiceImage(offer, selectShowId == panel->CurrentSelectShowId());
    // Until the player taps a look, this frame goes by the group's own look and not by the one on trial.
    normal->SetActive(offer.owned && selectShowId != data.selectShowId());
    notOwend->SetActive(!offer.owned);
    image->SetActive(offer.IsPaidInCurrency() || (offer.kind == PriceKind::Story && offer.owned));
    imageSpecial->SetActive(offer.IsLockedByStory());
    ShowPicture(offer.IsLockedByStory() ? iconCommonPath : offer.furniture->Icon);
    ShowPrice(offer);
    ShowVideo(offer, panel);
    ShowLimit(offer);
    ShowSource(offer);

    if (imgAni) imgAni->SetActive(false);
    gift->SetActive(
        VUserData::Current()->festivalGiftData->IsGiftFurniture(offer.group->RoomId, data.id(), offer.index));
    if (newTag)
        newTag->SetActive(offer.index == data.NewFurnitureIndex());
    else
        Log::Error("furniture node cant find newTag");
    bgmMusicIcon->SetActive(offer.furniture->MusicBgId != 0);
    bgmBubble->object->SetActive(false);
    return true;
}

void VDecorationSelectNode::ChangeChoiceImage(const LookOffer& offer, bool isShow) {
    choiceOwned->SetActive(isShow && offer.CountsAsOwned());
    choiceNotOwned->SetActive(isShow && !offer.CountsAsOwned());
    normal->SetActive(offer.owned && !isShow);
    if (preview) preview->SetActive(isShow);
}

void VDecorationSelectNode::ShowPicture(const std::string& path) {
    _picture = path;
    icon->sprite.clear();
    download->SetActive(true);
    LoadRoomPicture(path, own([this, path](std::string sprite) {
        if (gone() || path != _picture) return;
        icon->Rectangle().SetSize(SizeInItsFrame(Pictures::SizeOf(sprite)));
        icon->sprite = std::move(sprite);
        download->SetActive(false);
    }));
}

// Of what is as wide as the room, its middle tells more than the whole in small.
Vector2 VDecorationSelectNode::SizeInItsFrame(Vector2 picture) {
    constexpr float frame = 140, wide = 1200;
    return picture * (frame / (picture.x > wide ? picture.y : std::max(picture.x, picture.y)));
}

void VDecorationSelectNode::ShowPrice(const LookOffer& offer) {
    bool asks = offer.AsksPrice() && offer.furniture->IsPalace != 1;
    if (asks)
        priceLine->Show(offer);
    else
        priceLine->Hide();
    payBgObj->SetActive(asks && offer.kind != PriceKind::PetCoin);  // pet coins stand without it
}

void VDecorationSelectNode::ShowVideo(const LookOffer& offer, const Ref<VDecorationSelectPanel>& panel) {
    _updatePerSecHdl.Stop();
    if (!videoImage) return;
    bool shown = offer.video && !offer.CountsAsOwned();
    videoImage->SetActive(shown);
    videoText->object->SetActive(shown);
    if (!shown) return;
    if (!offer.CountsDown()) {
        VLocalizeLabel::SetText(videoText, "TID_UI_VIDEO_GET");
        return;
    }

    const StableTime end =
        offer.countDownStart + VTableManager::GetRoomByID(offer.group->RoomId)->FurnitureVideoWaiting;
    auto isOver = [this, panel, end] {
        int remaining = end - StableTime::Now();
        if (remaining >= 0) {
            VLocalizeLabel::SetPlainText(videoText, GameUtils::DurationToHMSOrDayUnified(remaining));
            return false;
        }
        videoText->object->SetActive(false);
        panel->OnCountDownOver(selectShowId);
        return true;
    };
    if (!isOver()) _updatePerSecHdl = Repeat(0.5, isOver);
}

void VDecorationSelectNode::ShowLimit(const LookOffer& offer) {
    bool inPack = offer.kind == PriceKind::FurniturePack;
    bool forRecharge = offer.kind == PriceKind::TotalRecharge;
    bool limited = offer.IsLimited() || forRecharge || offer.furniture->IsPalace == 1;
    festivalLimitObj->SetActive(limited);
    if (!limited) return;

    bool inPalace = VTableManager::GetRoomByID(offer.group->RoomId)->Type == "palace";
    festivalPackageObj->SetActive(inPack && !offer.owned);
    totalRechargeTextObj->SetActive(forRecharge && !offer.owned);
    festivalNotOwnedObj->object->SetActive(!inPack && !forRecharge && !offer.owned &&
                                           !(inPalace && offer.source.empty()));
    if (inPalace && !offer.source.empty()) VLocalizeLabel::SetText(festivalNotOwnedObj, offer.source);
}

void VDecorationSelectNode::ShowSource(const LookOffer& offer) {
    owned->object->SetActive(offer.IsLockedByStory());
    if (!offer.source.empty()) VLocalizeLabel::SetText(owned, offer.source);
    if (!petObj) return;
    bool byLevel = offer.kind == PriceKind::ExtraLevel;
    petObj->SetActive(byLevel || offer.kind == PriceKind::FestivalCurrencyPack);
    VLocalizeLabel::SetText(texPetDesc, byLevel ? "TID_CODE_EXTRA_LEVEL_GET" : "TID_CODE_FESTIVAL_PACKAGE_GET");
}

void VDecorationSelectNode::TryToShowBubble() {
    if (bgmMusicIcon->ActiveItself() && !bgmBubble->object->ActiveItself()) bgmBubble->Show();
}

void VDecorationSelectNode::TryHideBubble() {
    if (bgmMusicIcon->ActiveItself() && bgmBubble->object->ActiveItself()) bgmBubble->Hide();
}
