#include "game/shell/start/VMainSplashDialog.h"

#include "engine/motion/AnimationClip.h"
#include "engine/motion/Tween.h"
#include "engine/scene/TemplateNode.h"
#include "engine/view/Pictures.h"
#include "engine/view/Screen.h"
#include "game/account/VChannelInfo.h"

static const bool splashScene = [] {
    Scenes::Define("Splash", [] { Instantiate<VMainSplashDialog>("Scenes/Splash"); });
    return true;
}();

static void fade(const Ref<CanvasGroup>& what, float to, float seconds, float delay = 0) {
    Tween::Alpha(what, to, seconds).Delay(delay).Ease(Ease::OutSine);
}

void VMainSplashDialog::Start() {
    object->SurviveScenes();
    object->GetOrAdd<CanvasGroup>();
    for (auto& part : {logo, copyRightBg, bilibiliLogo})
        if (part) part->alpha = 0;
    for (auto& image : object->GetBelow<Image>()) Pictures::PaintAhead(image->Shown(), image->Rectangle().Size());
    Pictures::ReadyScenery("@garden", Screen::world.Size());  // of the login screen, and then of levels
    StartRoutine(Show());
    StartRoutine(ReadAhead());
}

// What the login screen is made of, while only the logo is to be seen.
Routine VMainSplashDialog::ReadAhead() {
    co_await Seconds(1);
    engine::compiledTemplate("Dialogs/Main_Login_Dialog");
    co_await NextFrame();
    AnimationClip::Find("");  // reads them all
}

Routine VMainSplashDialog::Show() {
    if (bilibiliLogo && VChannelInfo::ChannelType() == VChannelType::Bilibili) {
        fade(bilibiliLogo, 1, 0.5f, 0.2f);
        co_await Seconds(2);
        fade(bilibiliLogo, 0, 0.2f);
        co_await Seconds(0.2);
    }
    fade(logo, 1, 0.5f, 0.3f);
    fade(copyRightBg, 1, 0.5f, 0.3f);
    co_await Seconds(2);
    auto main = Scenes::LoadAsync("Main");
    co_await Finished(main);
    fade(object->Get<CanvasGroup>(), 0, 0.5f);
    co_await Seconds(0.5);
    Destroy(object);
}
