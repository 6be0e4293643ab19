// The inbox: a page of the notebook, with a list of the mails that the player may collect, and one of those that other
// players have sent.
#pragma once
#include "engine/ui/ListView.h"
#include "game/social/SocialMessages.h"
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/TabControl.h"

class VMainMailPage : public VComponentBase {
public:
    using Mail = VJson::Mail;
    void Init(const List<Mail>& list);
    void Refresh();
    void Open(const Mail& mail);  // a tap on its row
    void ConsumeMail(Mail mail);
    CLICK(OnCollectAll);

    static bool HasItems(const Mail& mail) { return mail.content.data && !mail.content.data->rewards.empty(); }
    static bool CheckUnknownItem(const Mail& mail);  // this version is too old for it

private:
    // The energy that one action collects: the day has limits for what others send.
    struct Energy {
        int all = 0;
        Dict<std::string, int> byKind;
        std::string refusal;  // a text id
    };
    void Wake() override;
    bool Accept(const Mail& mail, Energy& energy);
    static bool AcceptEnergy(const Mail& mail, Energy& energy);
    List<std::string> TakeOff(const List<Mail>& mails);
    void ShowFurniture(const Mail& mail);

    NODE(ListView, listView);
    NODE(SceneObject, emptyObject, offline, collectAll);
    List<Mail> _mails;
};

class VMainInboxDialog : public VGameDialogBase {
public:
    void Init(const List<VJson::Mail>& mails);

private:
    void Start() override;
    void ShowNumbers();
    bool IsOnFriends() const { return pages->CurrentIndex() == 1; }

    NODE(TabControl, pages);
    NODES(Text, numbers);  // how many mails each page has
    NODE(VMainMailPage, systemPage, friendPage);
};
