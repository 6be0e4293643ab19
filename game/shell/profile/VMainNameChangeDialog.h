// The player types his name or that of his pet. When the story asks for it, he cannot leave without one.
#pragma once
#include "game/ui/VGameDialogBase.h"
#include "game/ui/widgets/VInputField.h"

NAMED_ENUM(ChangeNameMode, UserNmae, PetName)

class VMainNameChangeDialog : public VGameDialogBase {
public:
    static constexpr int MAX_LENGTH = 15;  // in letters, and in width

    static std::string WithoutEmojiAndWhitespace(const std::string& text);
    static void TryOpen(ChangeNameMode mode);  // tells the player when the server has switched renaming off
    void Init(ChangeNameMode mode);
    void InitForFTE(const std::string& storyId) override;  // in place of Init
    void OnEndEditChanged(const std::string& text);
    static bool InputValidation(const std::string& text);

    CLICK(RandomName);
    CLICK(OnSubmit);
    CLICK(TryToClose);
    void OnClose() override;

    NODE(VInputField, input);

private:
    void Wake() override;
    std::string CurrentName() const;
    void Store(const std::string& name);
    void Report(const char* step) const;

    NODE(Button, okButton);
    NODE(SceneObject, goBtnClose, goRandom);
    NODE(Text, txtTitle, txtHint);
    NODE(Image, storyPicture);  // only when the story asks
    NODE(Image, whose);         // a portrait of who gets the name

    ChangeNameMode _mode = ChangeNameMode::UserNmae;
    bool _storyAsks = false, _hasTyped = false, _isStored = false;
};
