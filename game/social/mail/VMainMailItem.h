// A mail in the list of the inbox.
#pragma once
#include "game/shell/profile/VPlayerFace.h"
#include "game/social/SocialMessages.h"
#include "game/ui/rewards/VSimpleRewardItem.h"

class VMainMailPage;

class VMainMailItem : public VComponentBase {
public:
    void Init(const VJson::Mail& mail, Ref<VMainMailPage> page);
    CLICK(OnButton);

    // Shows a text with its line breaks, and with links in a colour of their own. An empty one is replaced by the text
    // of the id, whose parameters are the "p" of params.
    static void SetLableString(const Ref<Text>& label, const std::string& text, const std::string& textId,
                               const JsonValue& params);
    // Of what another player writes only the links in a message keep their tags.
    static std::string Title(const VJson::MailContent& content);
    static std::string Message(const VJson::MailContent& content);
    // Empty when another player names an id that the game doesn't have: that would be shown as it is.
    static std::string TextId(const VJson::MailContent& content, const std::string& id);
    static std::string WithBrackets(const std::string& text);  // the server writes < and > as "\u003c" and "\u003e"
    static void ShowItems(const VJson::Mail& mail, const Ref<VSimpleRewardItem>& itemTemplate);

private:
    void ShowSender();
    void ShowTitle();

    NODE(Text, titleLabel, dateLabel, buttonLabel);
    NODE(SceneObject, unReadImg, readImg);
    NODE(VPlayerFace, sender);
    NODE(VSimpleRewardItem, itemTemplate);
    VJson::Mail _mail;
    Ref<VMainMailPage> _page;
};
