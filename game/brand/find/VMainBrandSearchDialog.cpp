#include "game/brand/find/VMainBrandSearchDialog.h"

#include "engine/ui/Selection.h"
#include "game/brand/BrandMessages.h"
#include "game/brand/BrandTexts.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"

TYPE_NAME(VMainBrandSearchDialog, "Main_Brand_Search_Dialog");

void VMainBrandSearchDialog::Wake() {
    constexpr int _inputLimit = 8;
    BrandTexts::Limit(InputSearch, _inputLimit);
    // The enter key leaves the selection where it is. A touch elsewhere ends the typing too, but asks for nothing.
    Listen(InputSearch->onEndEdit, [this](const std::string&) {
        if (Selection::Current() == InputSearch->object && InputSearch->object->Active()) OnSearchClick();
    });
}

std::string VMainBrandSearchDialog::WhyNot(const std::string& keyword) {
    constexpr int shortest = 3, longest = 15;  // more than can be typed here
    const int length = BrandTexts::Length(keyword);
    if (VGameRuntime::IsOffline() || !Application::hasNetwork) return "TID_UI_NO_NETWORK_SYSTEM_DESC";
    if (length == 0) return "TID_CODE_INPUT_NONE";
    if (length < shortest || length > longest) return "TID_CODE_NAME_WRONG_LENGTH";
    return BrandTexts::HasForbiddenSign(keyword) ? "TID_CODE_CHAT_BAD_WORD" : "";
}

void VMainBrandSearchDialog::OnSearchClick() {
    InputSearch->EndEdit();
    if (const std::string why = WhyNot(InputSearch->text); !why.empty()) return GameUtils::Prompt(why);
    notYet->SetActive(false);
    brands->object->SetActive(true);
    brands->ShowWaiting();
    Send(BrandEvents::SearchBrandInfo::Create(InputSearch->text));
}

void VMainBrandSearchDialog::On(BrandEvents::OnJoinBrandResult& e) {
    if (!e.Result) return;
    if (e.Result->Success())
        OnClose();
    else
        OnSearchClick();
}
