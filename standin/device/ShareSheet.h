// Stands where a phone would hand the picture to another app, and says that it stays here.
#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace standin {
class ShareSheet : public Component {
public:
    static void Show(const std::string& text, const std::string& picture, Callback<bool> sent);

private:
    CLICK(OnSend) { Answer(true); }
    CLICK(OnCancel) { Answer(false); }
    void Answer(bool isSent);
    Routine ShowPicture(std::string path);

    NODE(Image, shared);
    NODE(Text, message, place);
    Callback<bool> _sent;
};
}  // namespace standin
