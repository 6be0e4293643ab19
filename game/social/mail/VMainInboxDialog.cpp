#include "game/social/mail/VMainInboxDialog.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/playerdata/EnergyData.h"
#include "game/playerdata/VUserData.h"
#include "game/room/dialogs/VMainFurnitureGuideDialog.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/social/mail/VMailLogic.h"
#include "game/social/mail/VMainInboxDetailDialog.h"
#include "game/social/mail/VMainMailItem.h"
#include "game/social/mail/VUserMailData.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VUIManager.h"
#include "game/ui/rewards/VCommonGetRewardDialog.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainInboxDialog, "VMainInboxDialog");
TYPE_NAME(VMainMailPage, "VMainMailPage");

using Mail = VJson::Mail;

static constexpr const char* ofFriends = VJson::MailContent::FriendsEnergy;
static constexpr const char* ofBrand = VJson::MailContent::BrandsEnergy;

// ---- the list ----

// What has not been read comes first, then the game's own mails, what ends soon, and what brings something. Then the
// first letter of the title counts.
static auto placeOf(const Mail& mail) {
    const std::u32string title = Characters(mail.content.title);
    return std::tuple(VMailLogic::IsRead(mail), mail.content.IsOfPlayer(), mail.expired_time,
                      !VMainMailPage::HasItems(mail), title.substr(0, 1), mail.id);
}

void VMainMailPage::Wake() {
    listView->Init(0, [this](ListView& list, int i) {
        auto row = list.NewRow("item1");
        row->object->Get<VMainMailItem>()->Init(_mails[i], this);
        return row;
    });
}

void VMainMailPage::Init(const List<Mail>& list) {
    _mails.clear();
    for (const Mail& mail : list)
        if (VMailLogic::IsCurrent(mail)) _mails.push_back(mail);
    Refresh();
}

void VMainMailPage::Refresh() {
    std::ranges::stable_sort(_mails, {}, placeOf);
    listView->SetItemCount(_mails.Count(), false);
    listView->RefreshAllShown();
    const bool isOnline = VGameRuntime::HasLoggedIn();
    listView->object->SetActive(isOnline && !_mails.empty());
    emptyObject->SetActive(isOnline && _mails.empty());
    offline->SetActive(!isOnline);
    collectAll->SetActive(isOnline && std::ranges::any_of(_mails, HasItems));
}

void VMainMailPage::Open(const Mail& mail) {
    const bool needUpdate = CheckUnknownItem(mail);
    if (needUpdate) GameUtils::Prompt("TID_CODE_MAIL_UPDATE_NEED");
    if (mail.content.message.empty() && mail.content.message_id.empty()) return ConsumeMail(mail);
    VUIManager::PushDialog<VMainInboxDetailDialog>("Main_Inbox_Detail_Dialog")->Init(this, mail, needUpdate);
}

// ---- collecting ----

bool VMainMailPage::CheckUnknownItem(const Mail& mail) {
    return HasItems(mail) && std::ranges::any_of(mail.content.data->rewards, [](auto& reward) {
        return !VTableManager::GetItemByID(reward.itemId);
    });
}

static int energyOf(const Mail& mail) {
    if (!mail.content.data) return 0;
    const int energy = VGameTableTools::GetItemIdOfType(VItemType::ENERGY);
    for (auto& reward : mail.content.data->rewards)
        if (reward.itemId == energy && reward.itemCount > 0) return reward.itemCount;
    return 0;
}

bool VMainMailPage::AcceptEnergy(const Mail& mail, Energy& energy) {
    const VUserData& player = *VUserData::Current();
    const VUserMailData& today = *player.userMailData;
    const int count = energyOf(mail);
    const std::string& kind = mail.content.type;
    const int ofKind = count + energy.byKind[kind];
    auto config = VGameRuntime::GameConfig();
    if (player.energyData->curValue() + count + energy.all > player.energyData->MaxEnergy())
        energy.refusal = "TID_UI_ENERGY_IS_FULL";
    else if (kind == ofFriends && today.TodayReceivedEnergy + ofKind > config->FriendEverydayEnergyLimit)
        energy.refusal = "TID_UI_FRIEND_ENERGY_IS_LIMITED";
    else if (kind == ofBrand && today.TodayReceivedBrandEnergy + ofKind > config->BrandEverydayEnergyLimit)
        energy.refusal = "TID_CODE_BRAND_ENERGY_INBOX_LIMIT";
    else {
        energy.all += count;
        energy.byKind[kind] = ofKind;
        return true;
    }
    return false;
}

bool VMainMailPage::Accept(const Mail& mail, Energy& energy) {
    return !CheckUnknownItem(mail) && (energyOf(mail) == 0 || AcceptEnergy(mail, energy));
}

// Tells of furniture that is the first reward. The mail logic pays for what the player has already.
void VMainMailPage::ShowFurniture(const Mail& mail) {
    const int itemId = HasItems(mail) ? mail.content.data->rewards[0].itemId : 0;
    bool isOwned = false;
    if (!VGameTableTools::IsItemFurnitureOrGroup(itemId, isOwned)) return;
    if (!isOwned) {
        VUIManager::PushDialog<VMainFurnitureGuideDialog>("Main_Furniture_Guide_Dialog")->Init(itemId, {});
    } else if (auto dialog = VCommonGetRewardDialog::Show(
                   VItemType::COIN, VGameRuntime::GameConfig()->MailFurnitureExchangeCoin, true)) {
        VLocalizeLabel::SetText(dialog->messageLabel, "TID_UI_MAIL_FURNITURE_COMMON_REWARD_DESC");
    }
}

// Takes off the page what may be collected, and answers with the ids. The mail logic pays for them.
List<std::string> VMainMailPage::TakeOff(const List<Mail>& mails) {
    Energy energy;
    List<std::string> ids;
    for (const Mail& mail : mails) {
        if (!Accept(mail, energy)) continue;
        ids.push_back(mail.id);
        ShowFurniture(mail);
    }
    if (!energy.refusal.empty()) GameUtils::Prompt(energy.refusal);
    if (ids.empty()) return ids;
    VUserMailData& today = *VUserData::Current()->userMailData;
    today.TodayReceivedEnergy += energy.byKind.Get(ofFriends, 0);
    today.TodayReceivedBrandEnergy += energy.byKind.Get(ofBrand, 0);
    std::erase_if(_mails, [&](const Mail& mail) { return ids.Contains(mail.id); });
    return ids;
}

// A copy: the row that he has tapped shows another mail afterwards.
void VMainMailPage::ConsumeMail(Mail mail) {
    if (!TakeOff({mail}).empty()) {
        Send(GameEvents::MailConsumeOne::Create(mail.id));
        Refresh();
    }
    // Sent for every mail, also one that has to wait: the event itself logs only rewards of rankings.
    const JsonValue extra = mail.content.data ? mail.content.data->extra : JsonValue();
    Send(BiEvents::VGB_RankReward::Create(extra, mail.content.message_params));
}

void VMainMailPage::OnCollectAll() {
    List<Mail> bringing;
    for (const Mail& mail : _mails)
        if (HasItems(mail)) bringing.push_back(mail);
    const List<std::string> ids = TakeOff(bringing);
    if (ids.empty()) return;
    Send(GameEvents::MailConsume::Create(ids));
    Refresh();
}

// ---- the pages ----

void VMainInboxDialog::Start() {
    auto show = [this](auto&&) { Init(VGameRuntime::GetLogic<VMailLogic>()->Mails()); };
    Listen<GameEvents::MailCount>(show);  // also when they come while he looks at it
    Listen(pages->SelectChanged, show);
}

void VMainInboxDialog::ShowNumbers() {
    const List<Mail>& mails = VGameRuntime::GetLogic<VMailLogic>()->Mails();
    const auto all = std::ranges::count_if(mails, VMailLogic::IsCurrent);
    const auto ofPlayers = std::ranges::count_if(
        mails, [](auto& mail) { return VMailLogic::IsCurrent(mail) && mail.content.IsOfPlayer(); });
    numbers[0]->text = all > 0 ? std::to_string(all) : "";
    numbers[1]->text = ofPlayers > 0 ? std::to_string(ofPlayers) : "";
}

void VMainInboxDialog::Init(const List<Mail>& mails) {
    ShowNumbers();
    systemPage->object->SetActive(!IsOnFriends());
    friendPage->object->SetActive(IsOnFriends());
    if (!IsOnFriends()) return systemPage->Init(mails);
    List<Mail> ofPlayers;
    for (const Mail& mail : mails)
        if (mail.content.IsOfPlayer()) ofPlayers.push_back(mail);
    friendPage->Init(ofPlayers);
}
