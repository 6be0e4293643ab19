#include "game/activities/extralevel/VMainExtraLevelPage.h"

#include "engine/motion/Tween.h"
#include "engine/ui/Rect.h"
#include "game/activities/extralevel/VMainExtraLevelDialog.h"

TYPE_NAME(VMainExtraLevelPage, "VMainExtraLevelPage");
TYPE_NAME(VMainExtraLevelNewYear2021Page, "VMainExtraLevelNewYear2021Page");
TYPE_NAME(VMainExtraLevelSpringFestivalPage, "VMainExtraLevelSpringFestivalPage");

void VMainExtraLevelPage::ShowPages(int levelIndex) {
    pencilCom->SetActive(false);
    for (int i = 0; i < pageImages.Count(); ++i) {
        pageImages[i]->object->SetActive(IsSeen(i, levelIndex));
        pageImages[i]->fill = 1;
    }
}

Routine VMainExtraLevelPage::Draw(int levelIndex) {
    if (!pageImages.Has(levelIndex - 1)) co_return ShowPages(levelIndex);
    ShowPages(levelIndex - 1);
    const bool isLast = levelIndex == pageImages.Count();
    const Ref<Image> page = pageImages[levelIndex - 1];
    page->object->SetActive(true);
    pencilCom->SetActive(true);
    Send(GameEvents::PlaySound::Create(isLast ? drawFinishAudioName : drawCommonAudioName));
    const Box area = page->object->Get<Rect>()->WorldArea();
    auto draw = [this, page, area](float drawn) {
        page->fill = SeenPart(drawn);
        const float stroke = std::sin(drawn * 40) * 0.3f;  // up and down while it draws
        pencilCom->SetWorldPosition({area.x + area.w * page->fill, area.y + area.h * (0.5f + stroke), 0});
    };
    draw(0);
    co_await Seconds(PENCIL_APPEARS);
    Tween::Value(page, 0.f, 1.f, PENCIL_SECONDS, draw);
    co_await Seconds(PENCIL_SECONDS + PENCIL_LEAVES);
    ShowPages(levelIndex);
    page->object->scale = {1.15f, 1.15f, 1};
    Tween::Scale(page->object, 1, 0.5f).Ease(Ease::OutBack);
    co_await Admire(isLast);
}

Routine VMainExtraLevelPage::Admire(bool isLast) { co_await Seconds(isLast ? 4.5 : 1.5); }

Routine VMainExtraLevelNewYear2021Page::Admire(bool isLast) {
    if (!isLast) co_return co_await VMainExtraLevelPage::Admire(false);
    co_await Seconds(1);
    auto screen = object->GetAbove<VMainExtraLevelDialog>();
    screen->ShowCounters(false);
    co_await Seconds(secondsAlone);
    screen->ShowCounters(true);
    co_await Seconds(0.5);
}

Routine VMainExtraLevelPage::Fade() {
    constexpr float seconds = 0.8f;
    for (int i = 0; i < pageImages.Count(); ++i) {
        const Ref<SceneObject>& page = pageImages[i]->object;
        if (IsSeen(i, 0) && !page->ActiveItself()) {
            page->SetActive(true);
            Tween::Alpha(page, 0, 0);
        }
        Tween::Alpha(page, IsSeen(i, 0) ? 1 : 0, seconds);
    }
    co_await Seconds(seconds);
    ShowPages(0);
    for (auto& page : pageImages) Tween::Alpha(page->object, 1, 0);
}
