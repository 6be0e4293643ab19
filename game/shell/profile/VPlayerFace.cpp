#include "game/shell/profile/VPlayerFace.h"

#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/images/VImageManager.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/profile/PlayerLook.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/UIRankItemData.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VPlayerFace, "VPlayerFace");

using enum VDecoratorType;

static VPlayerFace::Player oneself() {
    Ref<VUserData> player = VUserData::Current();
    return {.uid = player->GetUserId(),
            .name = player->GetUserName(),
            .picture = PlayerLook::IdInUse(HeadSculpture),
            .frame = PlayerLook::IdInUse(HeadFrame),
            .hasBattlePass = player->battlePassData->isBoughtCredit};
}

void VPlayerFace::Wake() {
    for (auto& name : {plainName, goldenName})
        if (name) GameUtils::ReplaceSystemChsFont(name);
}

void VPlayerFace::Show(const Player& player) {
    _isOneself = player.uid == VUserData::Current()->GetUserId();
    if (_isOneself) FollowOneself();
    const Player shown = _isOneself ? oneself() : player;
    ShowPicture(shown);
    ShowFrame(shown.frame);
    ShowName(shown.name, shown.hasBattlePass && VBattlePassHelper::GoldenNameOpen());
}

void VPlayerFace::Show(const UIRankItemData& row) {
    Show({row.uid, row.userName, row.iconId, row.frameId, row.hasBattlePass, row.avatarUrl});
}

// Only a few faces ever show the player himself.
void VPlayerFace::FollowOneself() {
    if (std::exchange(_isFollowing, true)) return;
    auto refresh = [this] {
        if (_isOneself) Show(oneself());
    };
    Listen<GameEvents::TournamentSetHeadPic>([refresh](auto&) { refresh(); });
    Listen<GameEvents::TournamentSetFramePic>([refresh](auto&) { refresh(); });
    Listen<UserDataProps::Name>([refresh](auto&) { refresh(); });
}

void VPlayerFace::ShowPicture(const Player& player) {
    const bool isKnown = bool(VTableManager::GetHeadSculptureByID(player.picture));
    PlayerLook::Show(HeadSculpture, isKnown ? player.picture : VGameTableTools::GetDefaultHeadIconId(), picture);
    // Also without one: a row that is used again may still wait for another player's.
    VelSDK::VImageManager::Instance()->GetImage(picture, isKnown ? "" : player.pictureUrl);
}

void VPlayerFace::ShowFrame(int id) {
    if (!frame) return;
    const bool isKnown = bool(VTableManager::GetHeadFrameByID(id));
    PlayerLook::Show(HeadFrame, isKnown ? id : VGameTableTools::GetDefaultHeadFrameId("normal"), frame);
}

void VPlayerFace::ShowName(const std::string& name, bool isGolden) {
    const std::string shown = _isOneself && !ownName.empty() ? GameUtils::Localization(ownName) : PlayersText(name);
    for (auto& label : {plainName, goldenName})
        if (label) VLocalizeLabel::SetPlainText(label, shown);
    if (!plainName || !goldenName) return;
    plainName->object->SetActive(!isGolden);
    goldenName->object->SetActive(isGolden);
}
