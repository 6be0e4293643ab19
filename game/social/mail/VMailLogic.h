// The inbox: the server's mails, kept on the device too. A mail is paid when its id enters the player's record, so it
// is never paid twice, and never to somebody else.
#pragma once
#include "game/playerdata/AnotherPlayer.h"
#include "game/social/SocialMessages.h"

class VMailLogic : public VLogicBase {
public:
    using Mail = VJson::Mail;
    static bool IsCurrent(const Mail& mail);
    static bool IsRead(const Mail& mail);
    static int SecondsLeft(const Mail& mail);

    const List<Mail>& Mails() const { return _mails; }
    int GetMailCount() const;  // of those that he has not read
    bool HasUnreadMail() const { return GetMailCount() > 0; }
    void CreateDebugMails();  // they last until the server's are fetched

private:
    void registerEvents() override;
    ON(GameEvents::MailFetchFromServer) { FetchMailFromServer(); }
    ON(GameEvents::LoginFinished);
    ON(GameEvents::AnotherPlayer) { LoadCacheMail(); }
    ON(GameEvents::GameToHome);
    ON(GameEvents::MailRead, e);
    ON(GameEvents::MailSend, e);
    ON(GameEvents::MailSendMultiple, e);
    ON(GameEvents::MailSendEnergy, e);
    ON(GameEvents::MailConsumeOne, e) { ConsumeMails({e.id}); }
    ON(GameEvents::MailConsume, e) { ConsumeMails(e.ids); }
    ON(GameEvents::NormalDayRefresh);
    ON(GameEvents::CreateFakeGiftMoneyMail, e) { CreateFakeGiftMoneyMail(e.ItemId); }

    void FetchMailFromServer();
    void TakeMails(const List<Mail>& fromServer);
    void LoadCacheMail();
    void SaveCachedMail() const;
    void MailsChanged();
    void ShowCount();
    void ConsumeMails(const List<std::string>& ids);
    void CreateFakeGiftMoneyMail(int itemId);
    std::string NextGiftMoneyId() const;
    VJson::MailContent WithSender(VJson::MailContent content) const;

    List<Mail> _mails;
    List<Mail> _prizesOfOthers;  // prizes by post of others who play on this device: no server knows them
    PerPlayer<bool> _isLoading = false;
    std::string _senderName;  // the name on the platform where he has signed in
};
