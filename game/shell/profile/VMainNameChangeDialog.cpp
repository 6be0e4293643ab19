#include "game/shell/profile/VMainNameChangeDialog.h"

#include "game/activities/pet/VPetData.h"
#include "game/playerdata/VUserData.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameRuntime.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VBackButton.h"
#include "game/ui/VUIManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainNameChangeDialog, "Main_Name_Change_Dialog");

// ---- opening ----
void VMainNameChangeDialog::TryOpen(ChangeNameMode mode) {
    if (!VGameRuntime::NicknameEditEnabled()) return GameUtils::Prompt("TID_CODE_INPUT_LIMIT");
    VUIManager::PushDialog<VMainNameChangeDialog>("Main_Name_Change_Dialog")->Init(mode);
}

// A Chinese letter takes the room of two.
static std::string fitting(const std::string& name) {
    return GameUtils::LimitStringLen(name, VMainNameChangeDialog::MAX_LENGTH);
}

void VMainNameChangeDialog::Wake() {
    input->characterLimit = MAX_LENGTH;
    Listen(input->onValueChanged, [this](const std::string& text) { input->Set(fitting(text)); });
    Listen(input->onEndEdit, [this](const std::string& text) { OnEndEditChanged(text); });
    GameUtils::ReplaceSystemChsFont(input->txtInput);
    GameUtils::ReplaceSystemChsFont(input->txtPlaceholder);
}

void VMainNameChangeDialog::Init(ChangeNameMode mode) {
    _mode = mode;
    Report("open");
    VLocalizeLabel::SetPlainText(input->txtPlaceholder, CurrentName());
    if (mode == ChangeNameMode::PetName) {
        VLocalizeLabel::SetText(txtTitle, "TID_UI_PET_RENAME_TITLE");
        whose->sprite = "Rooms/corgi/portrait";
    }
    goRandom->SetActive(mode == ChangeNameMode::UserNmae);
}

void VMainNameChangeDialog::InitForFTE(const std::string&) {
    _storyAsks = true;
    Destroy(goBtnClose->Get<VBackButton>());
    storyPicture->overrideSprite = VResourceManagerEx::LoadImageOrRaw("Story/housefte/story_bg_3");
    storyPicture->object->SetActive(true);
    Send<GameEvents::StartChangeNameFte>();
    goBtnClose->SetActive(false);
    VLocalizeLabel::SetText(txtTitle, "TID_UI_NAME");
    VLocalizeLabel::SetText(txtHint, "TID_UI_PLEASE_ENTER_NAME");
    txtHint->object->SetActive(true);
    okButton->interactable = true;
    VLocalizeLabel::SetPlainText(input->txtPlaceholder, "");
}

std::string VMainNameChangeDialog::CurrentName() const {
    Ref<VUserData> player = VUserData::Current();
    return _mode == ChangeNameMode::PetName ? player->PetData->PetName() : player->GetUserName();
}

// ---- the text ----
static bool isWhitespace(char32_t letter) {
    constexpr std::u32string_view others = U" \u0085\u00A0\u1680\u2028\u2029\u202F\u205F\u3000";
    return (letter >= U'\t' && letter <= U'\r') || (letter >= 0x2000 && letter <= 0x200A) ||
           others.find(letter) != others.npos;
}

std::string VMainNameChangeDialog::WithoutEmojiAndWhitespace(const std::string& text) {
    std::u32string letters = Characters(GameUtils::FilterEmoji(text));
    std::erase_if(letters, isWhitespace);
    return Utf8(letters);
}

void VMainNameChangeDialog::OnEndEditChanged(const std::string& text) {
    _hasTyped |= !text.empty();
    input->Set(fitting(WithoutEmojiAndWhitespace(text)));
}

void VMainNameChangeDialog::RandomName() {
    input->EndEdit();
    input->Set(VUserDataUtils::GetRandomName());
    _hasTyped |= !input->text.empty();
}

bool VMainNameChangeDialog::InputValidation(const std::string& text) {
    if (text.empty() || text != WithoutEmojiAndWhitespace(text) || VGameTableTools::IsNickNameBadWord(text))
        return false;
    if (text.find_first_of(R"(*?|\/:"'<>#{}%~&[])") == text.npos && !text.ends_with('.')) return true;
    Log::Info("含有非法字符");
    return false;
}

// ---- closing ----
void VMainNameChangeDialog::OnSubmit() {
    input->EndEdit();
    if (!_hasTyped && !_storyAsks) return OnClose();
    const std::string name(Trim(input->text));
    if (name.empty())
        return GameUtils::Prompt(_mode == ChangeNameMode::PetName ? "TID_CODE_PLEASE_ENTER_PET_NAME"
                                                                  : "TID_CODE_PLEASE_ENTER_NAME");
    if (name == CurrentName()) return OnClose();
    if (!InputValidation(name)) return GameUtils::Prompt("TID_CODE_NAME_NOT_ALLOWED");
    Store(name);
    OnClose();
}

void VMainNameChangeDialog::Store(const std::string& name) {
    _isStored = true;
    Ref<VUserData> player = VUserData::Current();
    if (_storyAsks)
        player->SetUserName(name);
    else if (_mode == ChangeNameMode::PetName)
        player->PetData->SetPetName(name);
    else
        player->UserChangedName(name);
}

void VMainNameChangeDialog::TryToClose() {
    if (!_storyAsks) OnClose();
}

void VMainNameChangeDialog::OnClose() {
    CloseDialog();
    Report("end");
    Send<GameEvents::EndChangeNameFte>();  // whether the story has asked or not
}

void VMainNameChangeDialog::Report(const char* step) const {
    Send(BiEvents::VGB_SendChangeName::Create(_isStored, step, VUserData::Current()->PlayerHeadIconId(),
                                              _mode == ChangeNameMode::PetName ? "pet" : "role"));
}
