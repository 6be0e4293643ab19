// Stands where a phone would hand the picture to another app, and says that it stays here.
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "standin/device/Sheet.h"

namespace standin {
class ShareSheet : public Sheet {
public:
    static void Show(const std::string& text, const std::string& picture, Callback<bool> sent);

private:
    CLICK(OnSend) { Answer(true); }
    CLICK(OnCancel) { Answer(false); }
    Routine ShowPicture(std::string path);

    NODE(Image, shared);
    NODE(Text, message, place);
};
}  // namespace standin
