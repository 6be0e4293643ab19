/*
 * Ties a text id to the Text beside it and writes the translation there. LabelTextIds does this
 * for texts of a template that begin with "TID_", and code does it through SetText. Both end in
 * UpdateText, which notes the language in _writtenIn; while that is empty, nothing has been
 * translated yet.
 */
#include "game/ui/text/VLocalizeLabel.h"

#include <set>

#include "engine/data/Codec.h"
#include "engine/scene/TemplateStep.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VLocalizeLabel, "VLocalizeLabel");

// Half of all templates have none, which is known from the first object on.
static void LabelTextIds(SceneObject& root) {
    // Remembers the templates in which no id was found, so that their later objects skip the
    // search through all texts.
    static std::set<const engine::TemplateNode*> withoutIds;
    if (withoutIds.contains(root.written)) return;
    bool hasIds = false;
    for (auto& text : root.GetBelow<Text>(true)) {
        std::string_view id = Trim(text->text);
        if (!id.starts_with("TID_")) continue;
        hasIds = true;
        VLocalizeLabel::SetText(text, std::string(id));
    }
    if (!hasIds) withoutIds.insert(root.written);
}
TEMPLATE_STEP(LabelTextIds);

Ref<VLocalizeLabel> VLocalizeLabel::GetOrCreate(const Ref<Component>& component, std::string id) {
    Ref<VLocalizeLabel> label = component->object->GetOrAdd<VLocalizeLabel>();
    // Should a new label wake before this line, its id is still empty and UpdateText returns
    // without noting a language.
    label->orgText = std::move(id);
    return label;
}

Ref<VLocalizeLabel> VLocalizeLabel::SetText(const Ref<Component>& component, std::string id,
                                            const List<FormatArg>& args) {
    Ref<VLocalizeLabel> label = GetOrCreate(component, std::move(id));
    label->_params = args;
    label->UpdateText();
    return label;
}

void VLocalizeLabel::SetPlainText(const Ref<Text>& label, std::string text) {
    // Without an id UpdateText returns early, so a later change of language cannot write over the
    // plain text.
    if (auto localized = label->object->Get<VLocalizeLabel>()) localized->orgText.clear();
    label->text = std::move(text);
}

void VLocalizeLabel::Wake() {
    auto manager = VLocalizationManager::Instance();
    Listen(manager->LanguangeChangeEvent, [this](const std::string& code) { OnLanguageChange(code); });
    if (_writtenIn.empty()) orgText = std::string(Trim(orgText));
    if (_writtenIn != manager->CurrentLang()) UpdateText();  // otherwise what code has written since then stays
}

void VLocalizeLabel::UpdateText() {
    Ref<Text> label = object->Get<Text>();
    if (!label || orgText.empty()) return;
    auto manager = VLocalizationManager::Instance();
    // Taken before the first translation only, since the font may be replaced below and
    // CheckReplaceFont needs the name of the first one. "fonts/Main" gives "main"; without a "/"
    // the whole name is used.
    if (_writtenIn.empty()) labelDefaultFontName = Lower(label->font.substr(label->font.rfind('/') + 1));
    _writtenIn = manager->CurrentLang();
    if (!manager->CurrentFont().empty() && CheckReplaceFont()) label->font = manager->CurrentFont();
    std::string text = _params.empty() ? manager->Translate(orgText) : manager->Translate(orgText, _params);
    label->text = GameUtils::LocalizationForStory(text);
}

bool VLocalizeLabel::CheckReplaceFont() const { return !notReplaceFontNames.Contains(labelDefaultFontName); }
