#include "game/activities/extralevel/VMainExtraLevelPage.h"

#include "engine/motion/Tween.h"

TYPE_NAME(VMainExtraLevelPage, "VMainExtraLevelPage");

void VMainExtraLevelPage::ShowPages(int levelIndex) {
    pencilCom->SetActive(false);
    for (int i = 0; i < pageImages.Count(); ++i) {
        pageImages[i]->object->SetActive(i < levelIndex);
        pageImages[i]->fill = 1;
    }
}

Routine VMainExtraLevelPage::Draw(int levelIndex) {
    ShowPages(levelIndex);
    if (!pageImages.Has(levelIndex - 1)) co_return;
    const bool isLast = levelIndex == pageImages.Count();
    const Ref<Image> page = pageImages[levelIndex - 1];
    page->fill = 0;
    pencilCom->SetActive(true);
    Send(GameEvents::PlaySound::Create(isLast ? drawFinishAudioName : drawCommonAudioName));
    const Box area = page->object->Get<Rect>()->WorldArea();
    Tween::Value(page, 0.f, 1.f, PENCIL_SECONDS, [page, area, pencil = pencilCom](float part) {
        page->fill = part;
        const float stroke = std::sin(part * 40) * 0.3f;  // up and down while it draws
        pencil->SetWorldPosition({area.x + area.w * part, area.y + area.h * (0.5f + stroke), 0});
    });
    co_await Seconds(PENCIL_SECONDS);
    page->fill = 1;
    pencilCom->SetActive(false);
    page->object->scale = {1.15f, 1.15f, 1};
    Tween::Scale(page->object, 1, 0.5f).Ease(Ease::OutBack);
    co_await Seconds(isLast ? 2.5 : 0.8);
}

Routine VMainExtraLevelPage::Fade() {
    constexpr float seconds = 0.8f;
    for (auto& page : pageImages) Tween::Alpha(page->object, 0, seconds);
    co_await Seconds(seconds);
    ShowPages(0);
    for (auto& page : pageImages) Tween::Alpha(page->object, 1, 0);
}
