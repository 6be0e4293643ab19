#include "game/ui/text/VLocalizeLabel.h"

#include "engine/scene/TemplateStep.h"
#include "game/runtime/GameUtils/Text.h"

TYPE_NAME(VLocalizeLabel, "VLocalizeLabel");

static void LabelTextIds(SceneObject& root) {
    for (auto& text : root.GetBelow<Text>(true))
        if (std::string_view id = Trim(text->text); id.starts_with("TID_"))
            VLocalizeLabel::SetText(text, std::string(id));
}
TEMPLATE_STEP(LabelTextIds);

Ref<VLocalizeLabel> VLocalizeLabel::GetOrCreate(const Ref<Component>& component, std::string id) {
    Ref<VLocalizeLabel> label = component->object->GetOrAdd<VLocalizeLabel>();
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
    if (auto localized = label->object->Get<VLocalizeLabel>()) localized->orgText.clear();
    label->text = std::move(text);
}

void VLocalizeLabel::Wake() {
    orgText = std::string(Trim(orgText));
    Listen(VLocalizationManager::Instance()->LanguangeChangeEvent,
           [this](const std::string& code) { OnLanguageChange(code); });
    UpdateText();
}

void VLocalizeLabel::UpdateText() {
    Ref<Text> label = object->Get<Text>();
    if (!label || orgText.empty()) return;
    auto manager = VLocalizationManager::Instance();
    std::string text = _params.empty() ? manager->Translate(orgText) : manager->Translate(orgText, _params);
    label->text = GameUtils::LocalizationForStory(text);
}
