#include "game/story/tutorials/VIntroTargetButton.h"

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "game/story/tutorials/VIntroHighlight.h"
#include "game/ui/scroll/VSelectableUnit.h"

TYPE_NAME(VIntroHighlight, "VIntroHighlight");
TYPE_NAME(VIntroTargetButton, "VIntroTargetButton");

void VIntroTargetButton::Start() {
    if (auto button = object->Get<Button>()) Listen(button->onClick, [this] { OnClick(); });
    auto unit = object->Get<VSelectableUnit>();
    if (!unit || !unit->IsEnabled()) return;
    unit->clickCallback = loose([target = Ref<VIntroTargetButton>(this)] {
        if (target) target->OnClick();
    });
}

void VIntroTargetButton::OnClick() { Send(GameEvents::IntroClickTarget::Create(bindIntroSteps, false)); }
