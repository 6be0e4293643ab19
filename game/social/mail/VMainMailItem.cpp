#include "game/social/mail/VMainMailItem.h"

#include "engine/core/Text.h"
#include "engine/data/Json.h"
#include "game/network/Requests.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/social/mail/VMailLogic.h"
#include "game/social/mail/VMainInboxDialog.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainMailItem, "VMainMailItem");

void VMainMailItem::Init(const VJson::Mail& mail, Ref<VMainMailPage> page) {
    _mail = mail;
    _page = page;
    dateLabel->text = LocalDate::Of(ServerTime(mail.createdTime)).Text("yyyy/M/d");
    ShowItems(mail, itemTemplate);
    ShowTitle();
    ShowSender();
}

void VMainMailItem::ShowTitle() {
    const VJson::MailContent& content = _mail.content;
    const bool isOfBrand = content.type == content.BrandsEnergy;
    const bool isEnergy = isOfBrand || content.type == content.FriendsEnergy;
    VLocalizeLabel::SetText(buttonLabel, isEnergy ? "TID_UI_INBOX_FRIEND_COLLECT" : "TID_UI_DETAIL");
    if (isEnergy) {
        const char* title = isOfBrand ? "TID_CODE_INBOX_BRAND_INFO" : "TID_CODE_INBOX_FRIEND_ENERGY_GET";
        VLocalizeLabel::SetText(titleLabel, title, content.from ? PlayersText(content.from->name) : "");
        return;
    }
    SetLableString(titleLabel, Title(content), TextId(content, content.title_id), content.title_params);
    // Who has read a mail and left it there is reminded before it ends.
    constexpr int soon = 2 * GameUtils::ONE_DAY;
    const int left = VMailLogic::SecondsLeft(_mail);
    if (!VMailLogic::IsRead(_mail) || left >= soon) return;
    const std::string reminder =
        GameUtils::Localization("TID_CODE_MAIL_OVERDUE_TIPS", GameUtils::DurationToHMSOrDayUnified(left));
    VLocalizeLabel::SetPlainText(titleLabel, reminder + titleLabel->text);
}

void VMainMailItem::ShowSender() {
    const auto& from = _mail.content.from;
    const bool isPlayer = _mail.content.type == VJson::MailContent::BrandsEnergy && from;
    sender->object->SetActive(isPlayer);
    unReadImg->SetActive(!isPlayer && !VMailLogic::IsRead(_mail));
    readImg->SetActive(!isPlayer && VMailLogic::IsRead(_mail));
    if (!isPlayer) return;
    int picture = 0;
    const bool isRow = TryParse(from->img, picture) && VTableManager::GetHeadSculptureByID(picture);
    VPlayerFace::Player player{.uid = from->id, .name = from->name};
    if (isRow)
        player.picture = picture;
    else
        player.pictureUrl = from->img;
    sender->Show(player);
}

void VMainMailItem::OnButton() {
    if (_page) _page->Open(_mail);
}

// ---- shared with the VMainInboxDetailDialog ----

void VMainMailItem::ShowItems(const VJson::Mail& mail, const Ref<VSimpleRewardItem>& itemTemplate) {
    const Ref<SceneObject> cells = itemTemplate->object->Parent();
    itemTemplate->object->SetActive(false);
    for (int i = cells->ChildCount() - 1; i >= 0; --i)
        if (cells->Child(i) != itemTemplate->object) Destroy(cells->Child(i));
    if (!mail.content.data) return;
    for (auto& reward : mail.content.data->rewards)
        if (VTableManager::GetItemByID(reward.itemId))
            VSimpleRewardItemExtension::Create(itemTemplate, cells)->Init(reward.itemId, reward.itemCount);
}

static bool isOfAnother(const VJson::MailContent& content) {
    return content.from && !content.from->id.empty() && content.from->id != VUserData::Current()->GetUserId();
}

std::string VMainMailItem::WithBrackets(const std::string& text) {
    return Replace(Replace(text, "\\u003c", "<"), "\\u003e", ">");
}

std::string VMainMailItem::Title(const VJson::MailContent& content) {
    constexpr int mostLetters = 40;
    if (!isOfAnother(content)) return content.title;
    return PlayersText(Replace(WithBrackets(content.title), "\\n", " "), mostLetters);
}

std::string VMainMailItem::Message(const VJson::MailContent& content) {
    if (!isOfAnother(content)) return content.message;
    std::string shown = PlayersLetter(WithBrackets(content.message));
    for (const char* link : {"<url>", "</url>"}) shown = Replace(shown, PlayersText(link), link);
    return shown;
}

std::string VMainMailItem::TextId(const VJson::MailContent& content, const std::string& id) {
    return isOfAnother(content) && !VTableManager::GetStringByID(id) ? "" : id;
}

static List<FormatArg> parametersOf(const JsonValue& params) {
    List<FormatArg> arguments;
    for (const Json& one : Requests::ItemsOf(*params, "p"))
        arguments.push_back(FormatArg(PlayersMessage(one.is_string() ? one.get<std::string>() : PrintJson(one))));
    return arguments;
}

void VMainMailItem::SetLableString(const Ref<Text>& label, const std::string& text, const std::string& textId,
                                   const JsonValue& params) {
    std::string shown = WithBrackets(text);
    for (auto [mark, meaning] : {std::pair{"\\n", "\n"}, {"<url>", "<color=#0765cdff>"}, {"</url>", "</color>"}})
        shown = Replace(shown, mark, meaning);
    if (shown.empty() && !textId.empty()) {
        VLocalizeLabel::SetText(label, textId, parametersOf(params));
        return;
    }
    GameUtils::ReplaceSystemChsFont(label);
    VLocalizeLabel::SetPlainText(label, shown);
}
