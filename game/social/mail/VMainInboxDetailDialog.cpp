#include "game/social/mail/VMainInboxDetailDialog.h"

#include "engine/core/Text.h"
#include "engine/scene/Application.h"
#include "game/shell/start/StorePage.h"
#include "game/social/mail/VMailLogic.h"
#include "game/social/mail/VMainInboxDialog.h"
#include "game/social/mail/VMainMailItem.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainInboxDetailDialog, "Main_Inbox_Detail_Dialog");

void VMainInboxDetailDialog::Init(Ref<VMainMailPage> page, const VJson::Mail& mail, bool needUpdate) {
    _page = page;
    _mail = mail;
    _needUpdate = needUpdate;
    const VJson::MailContent& content = mail.content;
    VMainMailItem::SetLableString(titleLabel, VMainMailItem::Title(content),
                                  VMainMailItem::TextId(content, content.title_id), content.title_params);
    VMainMailItem::SetLableString(messageLabel, VMainMailItem::Message(content),
                                  VMainMailItem::TextId(content, content.message_id), content.message_params);
    VMainMailItem::ShowItems(mail, itemTemplate);

    const bool bringsSomething = VMainMailPage::HasItems(mail);
    itemRoot->SetActive(bringsSomething);
    oneButtonGo->SetActive(bringsSomething);
    twoButtonGo->SetActive(!bringsSomething);
    const bool hasLink = !GetUrlFromContent().empty();
    linkButton->SetActive(hasLink);
    messageLabel->object->GetAbove<Button>()->interactable = hasLink;
    VLocalizeLabel::SetText(buttonText, needUpdate ? "TID_UI_UPDATE" : "TID_UI_MAIL_DETAIL_COLLECT");
    if (bringsSomething || VMailLogic::IsRead(mail)) return;
    Send(GameEvents::MailRead::Create({mail.id}));
    markRead = true;
}

void VMainInboxDetailDialog::OnCollect() {
    if (_needUpdate) return OpenStorePage();
    if (_page) _page->ConsumeMail(_mail);
    OnClose();
}

void VMainInboxDetailDialog::OnDelete() {
    if (_page) _page->ConsumeMail(_mail);
    OnClose();
}

void VMainInboxDetailDialog::OnClose() {
    if (std::exchange(markRead, false) && _page) _page->Refresh();
    VGameDialogBase::OnClose();
}

// Whoever writes mails may name web pages, and nothing else that a system opens.
std::string VMainInboxDetailDialog::GetUrlFromContent() const {
    constexpr std::string_view begin = "<url>", end = "</url>";
    const std::string text = VMainMailItem::WithBrackets(_mail.content.message);
    const size_t from = text.find(begin);
    const size_t to = text.find(end, from == text.npos ? 0 : from);
    if (from == text.npos || to == text.npos) return {};
    const std::string url = text.substr(from + begin.size(), to - from - begin.size());
    const std::string scheme = Lower(url.substr(0, url.find("://")));
    return scheme == "http" || scheme == "https" ? url : "";
}

void VMainInboxDetailDialog::OnContentClick() {
    if (const std::string url = GetUrlFromContent(); !url.empty()) Application::openUrl(url);
}
