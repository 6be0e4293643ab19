#include "game/social/sharing/VShareCapture.h"

#include "engine/ui/layout/LayoutGroup.h"
#include "engine/view/Device.h"
#include "game/home/records/VHouseData.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/home/records/VRoomData.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/sharing/VShareLogic.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VShareCapture, "VShareCapture");

// The card stands where no screen shows it.
Shared<Texture> VShareCapture::Capture(const Contents& contents) {
    auto card = VResourceManager::CreateSync<SceneObject>("Widgets/Share_Card");
    auto capture = card ? card->Get<VShareCapture>() : nullptr;
    if (!capture) return nullptr;
    constexpr float farAway = 5000;
    card->position = {farAway, 0};
    capture->Init(contents);
    LayoutGroup::Settle(*card);
    auto picture = Device::Photo(*card, card->Get<Rect>()->WorldArea(),
                                 Vector2{VShareLogic::IMAGE_WIDTH, VShareLogic::IMAGE_HEIGHT});
    Destroy(card);
    return picture;
}

static std::string sloganOf(const VShareCapture::Contents& contents) {
    if (contents.shareId == VShareLogic::StoryPhoto) {
        auto photo = VTableManager::GetPhotoByID(contents.photoId);
        const bool hasSlogan = photo && !GameUtils::IsConfigStringNull(photo->ShareSloganRes);
        return hasSlogan ? VShareLogic::GetImagePath("fg/" + photo->ShareSloganRes, false) : "";
    }
    auto row = VTableManager::GetShareByID(contents.shareId);
    const bool hasSlogan = row && !GameUtils::IsConfigStringNull(row->FrRes);
    return hasSlogan ? VShareLogic::GetImagePath("fg/" + row->FrRes, VShareLogic::IsInBundle(row)) : "";
}

static std::string logoFile() {
    const std::string language = Lower(VLocalizationManager::Instance()->CurrentLang());
    for (const std::string& name : {language, std::string("en")})
        if (std::string file = VResourceManagerEx::LoadImageOrRaw(VShareLogic::GetImagePath("fg/logo_" + name, false));
            !file.empty())
            return file;
    return {};
}

void VShareCapture::Init(const Contents& contents) {
    constexpr Vector2 frame{VShareLogic::IMAGE_WIDTH, VShareLogic::IMAGE_HEIGHT};
    shareImage->sprite = contents.picture;
    GameUtils::CoverFrame(shareImage, frame);

    const std::string slogan = contents.isComplete ? "" : sloganOf(contents);
    furImage->object->SetActive(!slogan.empty());
    if (!slogan.empty()) {
        furImage->sprite = VResourceManagerEx::LoadImageOrRaw(slogan);
        furImage->SetNativeSize();
    }

    auto row = VTableManager::GetShareByID(contents.shareId);
    achievement->SetActive(!contents.isComplete && !VShareLogic::IsPhoto(contents.shareId));
    if (row) VLocalizeLabel::SetText(title, row->Title);
    const bool hasLogo = row && row->LogoX >= 1 && row->LogoY >= 1;
    logo->object->SetActive(hasLogo);
    if (hasLogo) {  // the table counts from the upper left corner
        if (const std::string file = logoFile(); !file.empty()) {
            logo->sprite = file;
            logo->SetNativeSize();
        }
        logo->object->position = {static_cast<float>(row->LogoX) - frame.x / 2,
                                  frame.y / 2 - static_cast<float>(row->LogoY)};
        logo->object->scale = {row->LogoSizeRatio, row->LogoSizeRatio, 1};
    }
    InitText(contents);
}

// ---- what he has achieved ----

static std::string roomInfo() {
    using Tools = VGameTableTools;
    const VOwnedHousesData& houses = *VUserData::Current()->ownedHouses;
    auto house = houses.newestMainHouse();
    auto room = house ? house->newestRoom() : nullptr;
    if (!room || !room->entry() || !house->entry()) return {};
    auto counts = [](const Ref<VRoomData>& one) {
        return !one->IsOfType(Tools::ROOM_TYPE_FESTIVAL) || one->IsFestivalRoomReserve();
    };
    const List<Ref<VRoomData>> rooms = houses.GetAllUnlockRoomDatas();
    return GameUtils::Localization("TID_CODE_PLAYER_ROOM_DESC", GameUtils::Localization(house->entry()->Title),
                                   GameUtils::Localization(room->entry()->Title),
                                   std::count_if(rooms.begin(), rooms.end(), counts));
}

void VShareCapture::InitText(const Contents& contents) {
    for (const auto& text :
         {txtConstantWin, txtFailCount, txtLevel, txtRoomInfo, txtInviteNewerCode, txtTourRank, txtPalaceQuiz})
        text->object->SetActive(false);
    goLevelBg->SetActive(false);
    goReviewRoot->SetActive(false);
    auto show = [](const Ref<Text>& label, const std::string& text) {
        label->object->SetActive(true);
        VLocalizeLabel::SetPlainText(label, text);
    };

    const std::string& id = contents.shareId;
    const VUserData& player = *VUserData::Current();
    if (id == VShareLogic::WinConstant) show(txtConstantWin, std::to_string(player.m3UserData->GetWinCount()));
    if (id == VShareLogic::WinChallengeTimes)  // his tries, with the one that has won
        show(txtFailCount, std::to_string(contents.failCount + 1));
    if (id == VShareLogic::Settings) show(txtRoomInfo, roomInfo());
    if (id == VShareLogic::InviteNewer) show(txtInviteNewerCode, player.InviteNewerData->InviteNewerCode);
    if (id == VShareLogic::TournamentRank) show(txtTourRank, std::to_string(contents.rank));
    if (id == VShareLogic::PalaceQuiz && !contents.lines.empty())
        show(txtPalaceQuiz, GameUtils::Localization(contents.lines[0]));
    if (id == VShareLogic::AnnualReview) ShowReview(contents.lines);
    static const Set<std::string> ofLevels{VShareLogic::WinConstant, VShareLogic::WinChallengeTimes,
                                           VShareLogic::WinFewSteps, VShareLogic::Settings};
    if (ofLevels.Has(id)) ShowLevel();
}

void VShareCapture::ShowLevel() {
    goLevelBg->SetActive(true);
    txtLevel->object->SetActive(true);
    VLocalizeLabel::SetText(txtLevel, "TID_CODE_SHARE_LEVEL_NUM",
                            std::max(VUserData::Current()->GetFinishedLevel(), 1));
}

// The last line, which invites others, is not shown.
void VShareCapture::ShowReview(const List<std::string>& lines) {
    goReviewRoot->SetActive(true);
    const int shown = std::min(lines.Count() - 1, Messages.Count());
    for (int i = 0; i < Messages.Count(); ++i) {
        const bool hasText = i < shown && !lines[i].empty();
        Messages[i]->object->SetActive(hasText);
        if (hasText) VLocalizeLabel::SetText(Messages[i], lines[i]);
    }
}
