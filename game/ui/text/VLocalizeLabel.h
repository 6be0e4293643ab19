// Keeps the text beside it in the current language. The usual way to show a translated text:
//
//   VLocalizeLabel::SetText(title, "TID_UI_SHOP");
//   VLocalizeLabel::SetText(left, "TID_CODE_X_DAYS", days);
//
// What is no id is shown as it is. A template's text that begins with "TID_" has such a label from the start.
#pragma once
#include "engine/ui/Text.h"

class VLocalizeLabel : public Component {
public:
    // The arguments fill {0}, {1} ...
    static Ref<VLocalizeLabel> SetText(const Ref<Component>& component, std::string id,
                                       const List<FormatArg>& args = {});
    template <class... A>
    static Ref<VLocalizeLabel> SetText(const Ref<Component>& component, std::string id, const A&... args) {
        return SetText(component, std::move(id), List<FormatArg>{FormatArg(args)...});
    }
    // For a text that may have shown an id before, which the next language would bring back.
    static void SetPlainText(const Ref<Text>& label, std::string text);
    static Ref<VLocalizeLabel> GetOrCreate(const Ref<Component>& component, std::string id);

    void UpdateText();
    bool CheckReplaceFont() const;  // whether the text takes the language's font

    PROP(std::string, orgText);                                    // the id; while it is empty the text is left alone
    PROP(List<std::string>, notReplaceFontNames) = { "milocha" };  // in lower case

private:
    void Wake() override;
    void OnLanguageChange(const std::string& /*code*/) { UpdateText(); }

    List<FormatArg> _params;
    std::string labelDefaultFontName;  // of the font that the text had at first
    std::string _writtenIn;            // the language; none before the first time
};
