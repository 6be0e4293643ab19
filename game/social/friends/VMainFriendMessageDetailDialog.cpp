/*
 * Fills a player's card from one VSocialFriendInfo and passes the clicks on to FriendRequests.
 * Init chooses between the connected and the disconnected view, then lets one step each fill in
 * pet, likes, battle pass and division. After a like, the card waits for NotifyFriendInfoChange
 * before it redraws, so the click handlers change nothing on screen themselves.
 */
#include "game/social/friends/VMainFriendMessageDetailDialog.h"

#include "engine/scene/Application.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/activities/pet/VPetHelper.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/social/friends/FriendRequests.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/tables/VGameTableTools.h"
#include "game/tournament/VTournamentHelper.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFriendMessageDetailDialog, "Main_Friend_Message_Detail_Dialog");

using GameUtils::Localization;

void VMainFriendMessageDetailDialog::Init(Shared<VSocialFriendInfo> info) {
    // The player's own card is shown even without a network. This has to be worked out before info
    // is moved away below.
    const bool isShown = info->IsMyself() || Application::hasNetwork;
    ConnectRoot->SetActive(isShown);
    DisconnectRoot->SetActive(!isShown);
    // Kept even when the card is not shown. From here on only _info may be used, since info has
    // been moved from.
    _info = std::move(info);
    if (!isShown) return;
    card->Show(*_info);
    VLocalizeLabel::SetText(AchievementScore, "TID_CODE_ACHIEVEMENT_POINT", _info->AchievementScore);
    IconRoot->SetActive(!_info->IsMyself());
    ShowPet();
    ShowLikes();
    ShowBattlePass();
    ShowDivision();
}

void VMainFriendMessageDetailDialog::ShowPet() {
    // A pet without a name goes by the translated default, while a name that a player chose passes
    // through PlayersText.
    VLocalizeLabel::SetPlainText(
        PetName, _info->PetName.empty() ? Localization("TID_STORY_NAME_CORGI") : PlayersText(_info->PetName));
    // Without a pet, the like buttons and the visit icon disappear along with it.
    for (auto& part : {PetRoot, SendLikeRoot, VisitRoomIcon}) part->SetActive(_info->HasPet());
}

void VMainFriendMessageDetailDialog::ShowLikes() {
    constexpr int most = 99999;
    // 99999 is shown in full, and 100000 becomes "99999+".
    VLocalizeLabel::SetPlainText(PetLikeNum,
                                 _info->LikeNum <= most ? std::to_string(_info->LikeNum) : Format("{0}+", most));
    const bool isLiked = VFriendHelper::IsSentToday(VFriendNotifyType::LIKE, _info->Uid);
    SendLikeYes->SetActive(!isLiked);
    SendLikeNo->SetActive(isLiked);
}

void VMainFriendMessageDetailDialog::ShowBattlePass() {
    auto pass = VBattlePassHelper::GetBattlePassEntry();
    auto event = VBattlePassHelper::GetBattlePassEvtEntry();
    // With either entry missing only the title is set, and the icon is left as it is.
    if (!pass || !event) {
        VLocalizeLabel::SetText(BattlePassTitle, "TID_CODE_BATTLEPASS_UNOPEN");
        return;
    }
    // Starts from the look for no pass. A bought pass wins whether or not the activity is open,
    // and the free look needs an open activity. The pair holds copies, so assigning to icon and
    // name leaves the table entry alone.
    auto [icon, name] = std::pair(pass->PassNoIcon, pass->PassNoName);
    if (_info->BoughtBattlePass())
        std::tie(icon, name) = std::pair(pass->PassIcon, pass->PassName);
    else if (VBattlePassHelper::IsActivityOpen())
        std::tie(icon, name) = std::pair(pass->PassFreeIcon, pass->PassFreeName);
    battlePassStateIcon->sprite = VResourceManager::CreateSync<Sprite>(icon);
    // The name is a text id, into which the translated title of the event is put.
    VLocalizeLabel::SetText(BattlePassTitle, name, Localization(event->Title));
}

// While no tournament has divisions there is none to tell of.
void VMainFriendMessageDetailDialog::ShowDivision() {
    const int event = VGameTableTools::GetFirstDivisionTournamentEventId();
    const auto divisions = VTournamentHelper::GetDivisionTourEntries(event);
    // The index comes from the player's record and may not fit the current divisions, so it is
    // checked before it is used below.
    const bool hasDivision = divisions.Has(_info->DivisionIndex);
    TournamentTitle->object->SetActive(hasDivision);
    TournamentIcon->object->SetActive(hasDivision);
    if (!hasDivision) return Log::Info("<Friend> there is no division {0}", _info->DivisionIndex);
    auto division = divisions[_info->DivisionIndex];
    VLocalizeLabel::SetText(TournamentTitle, "TID_CODE_TOURNAMENT_DIVISION", Localization(division->DivisionName));
    TournamentIcon->sprite = VResourceManagerEx::LoadImageOrRaw(division->DivisionIcon);
}

void VMainFriendMessageDetailDialog::On(FriendEvent::NotifyFriendInfoChange& e) {
    // _info is empty until Init has run, and an event may come before that.
    if (!_info || e.notifyType != VFriendNotifyType::LIKE || e.changeInfos.empty()) return;
    // Only the first change is compared, so news of other players leaves this card alone.
    if (e.changeInfos[0]->Uid != _info->Uid) return;
    ShowLikes();
    PlayObjectAnimation(SendLikeRoot, "Main_Friend_Message_dianzan");
}

// The buttons change in ShowLikes once the news of the like comes back.
void VMainFriendMessageDetailDialog::OnClickLike() { FriendRequests::Like(_info); }

// Only who has a pet's room himself can give energy here. The tip speaks of likes.
void VMainFriendMessageDetailDialog::OnClickSend() {
    if (VPetHelper::GetCurPetState() != Pet::EPetUnlockState::UnlockPetRoom)
        return GameUtils::Prompt("TID_CODE_PET_ROOM_UNDOWNLOAD_LIKE");
    FriendRequests::GiveEnergy(_info);
}

// Asking, unlike giving, does not depend here on the state of the player's own pet room.
void VMainFriendMessageDetailDialog::OnClickAsk() { FriendRequests::AskForEnergy(_info); }

void VMainFriendMessageDetailDialog::OnClickVisit() { FriendRequests::VisitPet(_info); }
