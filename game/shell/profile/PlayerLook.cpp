#include "game/shell/profile/PlayerLook.h"

#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManager.h"
#include "game/runtime/GameUtils/Images.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/tables/VGameTableTools.h"

TYPE_NAME(VPlayerAvatar, "VPlayerAvatar");

using enum VDecoratorType;

namespace PlayerLook {
int IdInUse(VDecoratorType type) {
    Ref<VUserData> player = VUserData::Current();
    return type == HeadSculpture ? player->PlayerHeadIconId() : player->PlayerHeadFrameId();
}

void RepairIdsInUse() {
    Ref<VUserData> player = VUserData::Current();
    if (!VTableManager::GetHeadSculptureByID(player->PlayerHeadIconId()))
        player->SetPlayerHeadIconId(VGameTableTools::GetDefaultHeadIconId());
    if (!VTableManager::GetHeadFrameByID(player->PlayerHeadFrameId()))
        player->SetPlayerHeadFrameId(VGameTableTools::GetDefaultHeadFrameId("normal"));
}

void Show(VDecoratorType type, int id, const Ref<Image>& image) {
    if (type == HeadFrame) {
        if (auto frame = VTableManager::GetHeadFrameByID(id))
            image->sprite = VResourceManager::CreateSync<Sprite>(frame->PicRes);
    } else if (auto sculpture = VTableManager::GetHeadSculptureByID(id)) {
        GameUtils::ChangeAvatar(sculpture->PicRes, image);
    }
}

bool IsNameGolden() {
    return VUserData::Current()->battlePassData->isBoughtCredit && VBattlePassHelper::GoldenNameOpen();
}

bool IsCollected(VDecoratorType type, int id) {
    return VUserData::Current()->headIconManagerData->IsCollected(type, id);
}
}  // namespace PlayerLook

void VPlayerAvatar::Start() {
    Listen<GameEvents::TournamentSetHeadPic>([this](auto&) { Refresh(); });
    Listen<GameEvents::TournamentSetFramePic>([this](auto&) { Refresh(); });
    Listen<GameEvents::UserDataLoaded>([this](auto&) { Refresh(); });
    Refresh();
}

void VPlayerAvatar::Refresh() {
    const int frameId = PlayerLook::IdInUse(HeadFrame);
    PlayerLook::Show(HeadSculpture, PlayerLook::IdInUse(HeadSculpture), head);
    PlayerLook::Show(HeadFrame, frameId > 0 ? frameId : VGameTableTools::GetDefaultHeadFrameId("normal"), headFrame);
}
