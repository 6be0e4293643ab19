#include "standin/device/ShareSheet.h"

#include "engine/view/Photo.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/VUIManager.h"

namespace standin {
TYPE_NAME(ShareSheet, "Stand_In_Share");

void ShareSheet::Show(const std::string& text, const std::string& picture, Callback<bool> sent) {
    auto sheet = VUIManager::LoadTemplateToFront("Dialogs/Stand_In_Share")->Get<ShareSheet>();
    sheet->StartRoutine(sheet->ShowPicture(picture));
    sheet->message->text = text;
    sheet->place->text = GameUtils::Localization("TID_UI_DEMO_SHARE_DESC", picture);
    sheet->_answered = std::move(sent);
}

Routine ShareSheet::ShowPicture(std::string path) {
    auto picture = Photo::Open(path);
    while (!picture->IsDone()) co_await NextFrame();
    shared->texture = *picture->Result();
}
}  // namespace standin
