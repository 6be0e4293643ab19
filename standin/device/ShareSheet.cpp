#include "standin/device/ShareSheet.h"

#include "engine/io/Files.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"

namespace standin {
TYPE_NAME(ShareSheet, "Stand_In_Share");

void ShareSheet::Show(const std::string& text, const std::string& picture, Callback<bool> sent) {
    auto sheet = VUIManager::LoadTemplateToFront("Dialogs/Stand_In_Share")->Get<ShareSheet>();
    sheet->shared->texture = Texture::Decode(Files::Read(picture).value_or(""));
    sheet->message->text = text;
    sheet->place->text = GameUtils::Localization("TID_UI_DEMO_SHARE_DESC", picture);
    sheet->_sent = std::move(sent);
}

void ShareSheet::Answer(bool isSent) {
    Destroy(object);
    std::exchange(_sent, nullptr)(isSent);
}
}  // namespace standin
