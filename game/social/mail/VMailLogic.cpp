#include "game/social/mail/VMailLogic.h"

#include "engine/data/Json.h"
#include "engine/io/Files.h"
#include "game/account/UserInfo.h"
#include "game/activities/lottery/VLotteryData.h"
#include "game/activities/quests/PageRewards.h"
#include "game/network/Requests.h"
#include "game/network/VGameNetwork.h"
#include "game/platform/VPlatformUtils.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/maindialog/VMenuButtonManager.h"
#include "game/social/mail/VUserMailData.h"
#include "game/tables/VGameTableTools.h"

LOGIC(VMailLogic, 360);

static VUserMailData& record() { return *VUserData::Current()->userMailData; }

static int now() { return ServerTime::Now().Stamp(); }

int VMailLogic::SecondsLeft(const Mail& mail) { return std::max(mail.expired_time - now(), 0); }

bool VMailLogic::IsCurrent(const Mail& mail) { return SecondsLeft(mail) > 0; }

bool VMailLogic::IsRead(const Mail& mail) { return record().IsReadId(mail.id); }

int VMailLogic::GetMailCount() const {
    return static_cast<int>(
        std::ranges::count_if(_mails, [](const Mail& mail) { return IsCurrent(mail) && !IsRead(mail); }));
}

void VMailLogic::registerEvents() {
    VMenuButtonManager::Instance().SetVisible(VMenuButtonId::MAIL, true);
    DefineProperty<GameEvents::MailCount>([this] { return GameEvents::MailCount::Create(GetMailCount()); });
    Listen<SocialProps::UserInfo>([this](auto& e) { _senderName = e.info ? e.info->name() : ""; });
}

void VMailLogic::On(GameEvents::LoginFinished&) {
    LoadCacheMail();
    FetchMailFromServer();
}

void VMailLogic::On(GameEvents::GameToHome&) {
    if (!VGameRuntime::IsOffline()) FetchMailFromServer();
}

void VMailLogic::On(GameEvents::NormalDayRefresh&) { record().UpdateDate(); }

// ---- where they come from ----

// Only this device knows of a prize that is sent by post.
static constexpr const char* giftMoneyId = "20";
static bool isGiftMoneyMail(const VMailLogic::Mail& mail) {
    return mail.id == giftMoneyId || mail.id.starts_with(std::string(giftMoneyId) + "-");
}

// The cache belongs to the device. What an earlier version of the game has kept there may name nobody.
static bool isAddressedToHim(const VMailLogic::Mail& mail) {
    return mail.to.empty() || mail.to == VUserData::Current()->GetUserId();
}
static bool isForPlayer(const VMailLogic::Mail& mail) {
    return isAddressedToHim(mail) && !record().IsConsumedId(mail.id);
}

static void forgetOldReadIds() {
    if (record().ClearReadState) return;
    record().ClearReadState = true;
    record().ClearReadIds();
}

void VMailLogic::FetchMailFromServer() {
    if (VGameRuntime::AndroidAudit() || std::exchange(_isLoading, true)) return;
    forgetOldReadIds();
    VGameNetwork::LoadMail(own([this](bool ok, const List<Mail>& mails) {
        _isLoading = false;
        if (ok) TakeMails(mails);
    }));
}

void VMailLogic::TakeMails(const List<Mail>& fromServer) {
    List<Mail> mails;
    for (const Mail& mail : fromServer) {
        if (!isForPlayer(mail)) continue;
        mails.push_back(mail);
        mails.back().to = VUserData::Current()->GetUserId();
    }
    for (const Mail& mail : _mails)
        if (isGiftMoneyMail(mail) && isForPlayer(mail)) mails.push_back(mail);
    _mails = std::move(mails);
    MailsChanged();
}

void VMailLogic::MailsChanged() {
    SaveCachedMail();
    ShowCount();
}

void VMailLogic::ShowCount() {
    NotifyProperty<GameEvents::MailCount>();
    VMenuButtonManager::Instance().SetNotify(VMenuButtonId::MAIL, HasUnreadMail());
}

static std::string cacheFileName() { return Files::DataFolder() + "/mail" + VPlatformUtils::Instance().GetUUID(); }

void VMailLogic::SaveCachedMail() const {
    Json mails = Json::array();
    for (auto list : {&_mails, &_prizesOfOthers})
        for (const Mail& mail : *list) mails.push_back(mail.WriteJson());
    Log::Info("mail data save local: {0} mails", _mails.Count());  // they may hold codes of prizes
    Files::WriteBehind(cacheFileName(), PrintJson({{"mails", mails}}), 0600);
}

void VMailLogic::LoadCacheMail() {
    _mails.clear();
    _prizesOfOthers.clear();
    Json cached;
    if (TryParseJson(Files::Read(cacheFileName()).value_or(""), cached) && cached.is_object())
        for (const Json& entry : Requests::ItemsOf(cached, "mails")) {
            Mail mail;
            mail.FromJson(entry);
            if (isForPlayer(mail)) _mails.push_back(mail);
            if (isGiftMoneyMail(mail) && !isAddressedToHim(mail)) _prizesOfOthers.push_back(mail);
        }
    Log::Info("mail data load local: {0} mails", _mails.Count());
    ShowCount();
}

// ---- what becomes of them ----

static constexpr int wereCollected = 0, wereRead = 1;  // what the server is told of mails

void VMailLogic::On(GameEvents::MailRead& e) {
    const List<std::string> ids = std::exchange(e.ids, {});  // the event is kept, its list need not be
    record().AddReadIds(ids);
    MailsChanged();
    VGameNetwork::ReadMail(ids, wereRead, {});
}

namespace {
// What several mails bring together, by where it counts as coming from; boosters may name that themselves.
struct MailRewards {
    Dict<int, int> plain;
    Dict<std::string, Dict<int, int>> bySlot;

    void Add(const VJson::MailData& attachment) {
        const std::string slot = TextOf(*attachment.extra, "slot");
        for (auto [itemId, count] : attachment.rewards) {
            auto item = VTableManager::GetItemByID(itemId);
            if (!item) continue;
            const bool hasSlot = !slot.empty() && VUserDataUtils::GetSubType(item) == VItemType::BOOSTER;
            (hasSlot ? bySlot[slot] : plain)[itemId] += count;
        }
    }
    void Grant() const {
        for (auto& [itemId, count] : plain) GrantPlain(itemId, count);
        for (auto& [slot, items] : bySlot)
            for (auto& [itemId, count] : items) GrantOnPage(itemId, count, slot);
    }
    // Furniture that he has already becomes coins: as many for several pieces as for one.
    static void GrantPlain(int itemId, int count) {
        constexpr const char* slot = "mail";
        bool isOwned = false;
        if (!VGameTableTools::IsItemFurnitureOrGroup(itemId, isOwned)) return GrantOnPage(itemId, count, slot);
        if (!isOwned) return Send(GameEvents::UserAddItem::Create(itemId, count, slot));
        GrantOnPage(VGameTableTools::GetItemIdOfType(VItemType::COIN),
                    VGameRuntime::GameConfig()->MailFurnitureExchangeCoin, slot);
    }
};
}  // namespace

// The rewards and the id that says so are saved together.
void VMailLogic::ConsumeMails(const List<std::string>& ids) {
    MailRewards rewards;
    bool isAnyThere = false;
    for (const std::string& id : ids) {
        auto mail = std::ranges::find(_mails, id, &Mail::id);
        if (mail == _mails.end()) continue;
        isAnyThere = true;
        if (mail->content.data) rewards.Add(*mail->content.data);
        _mails.erase(mail);
    }
    if (!isAnyThere) return;
    record().AddConsumeIds(ids);
    rewards.Grant();
    MailsChanged();
    VGameNetwork::ReadMail(ids, wereCollected, {});
}

// ---- a prize that is sent by post ----

std::string VMailLogic::NextGiftMoneyId() const {
    auto isTaken = [this](const std::string& id) {
        return record().IsConsumedId(id) || std::ranges::find(_mails, id, &Mail::id) != _mails.end();
    };
    std::string id = giftMoneyId;
    for (int i = 2; isTaken(id); ++i) id = Format("{0}-{1}", giftMoneyId, i);
    return id;
}

void VMailLogic::CreateFakeGiftMoneyMail(int itemId) {
    const std::string kind = std::to_string(itemId % 10);  // an item's last digit names its texts
    Mail mail;
    mail.id = NextGiftMoneyId();
    mail.to = VUserData::Current()->GetUserId();
    mail.content.type = VJson::MailContent::OfGame;
    mail.content.title = GameUtils::Localization("TID_UI_GIFT_MONEY_INKIND_MAIL_TITLE_" + kind);
    mail.content.message =
        GameUtils::Localization("TID_UI_GIFT_MONEY_INKIND_MAIL_DESC_" + kind, VUserData::Current()->LotteryData->CdKey);
    mail.content.from.emplace();
    mail.content.data.emplace();
    mail.createdTime = now();
    mail.expired_time = ServerTime::Of(GameDate::Now().AddMonths(1)).Stamp();
    _mails.push_back(mail);
    MailsChanged();
}

// ---- sending ----

static constexpr int usualExpiry = 0;  // the server decides

VJson::MailContent VMailLogic::WithSender(VJson::MailContent content) const {
    content.from = {VUserData::Current()->GetUserId(), _senderName, ""};
    return content;
}

void VMailLogic::On(GameEvents::MailSend& e) { VGameNetwork::SendMail(WithSender(*e.mailContent), e.to, usualExpiry); }

void VMailLogic::On(GameEvents::MailSendMultiple& e) {
    VGameNetwork::SendMails(WithSender(*e.mailContent), e.to, usualExpiry);
}

void VMailLogic::On(GameEvents::MailSendEnergy& e) {
    auto content = Shared<VJson::MailContent>::Make();
    content->type = e.mailType;
    content->data.emplace().rewards = {{VGameTableTools::GetItemIdOfType(VItemType::ENERGY), 1}};
    Send(GameEvents::MailSendMultiple::Create(content, e.to));
}

void VMailLogic::CreateDebugMails() {
    for (int i = 0; i < 10; ++i) {
        Mail mail;
        mail.id = std::to_string(i);
        mail.content.title_id = "title {0}";
        mail.content.title_params = Json{{"p", {i}}};
        mail.content.type = Random::Range(0.f, 1.f) > 0.5f ? VJson::MailContent::OfGame : "friend";
        mail.content.message = Format("message_{0}", i);
        mail.content.data.emplace().rewards = {{1, 100 + i}, {2, 200 + i}, {3, 300 + i}};
        mail.createdTime = now();
        mail.expired_time = mail.createdTime + GameUtils::ONE_DAY;
        _mails.push_back(mail);
    }
    SaveCachedMail();
}
