/*
 * Switches the two fades by scroll position, 1 being the top: at 0.5 both show, at 0.995 only the
 * lower one.
 */
#include "game/ui/scroll/VScrollRectFadeController.h"

TYPE_NAME(VScrollRectFadeController, "VScrollRectFadeController");

void VScrollRectFadeController::Frame() {
    bool scrolls = Scroller->ViewRect()->Size().y <= Scroller->content->Size().y;  // one that just fits keeps a fade
    float position = Scroller->NormalizedPosition(1);
    FadeTop->SetActive(scrolls && position < 0.99f);
    FadeBottom->SetActive(scrolls && position > 0.01f);
}
