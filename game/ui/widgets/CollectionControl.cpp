/*
 * Sends Init and both buttons through SetIndex, which keeps index, text and buttons in step.
 */
#include "game/ui/widgets/CollectionControl.h"

TYPE_NAME(CollectionControl, "CollectionControl");

void CollectionControl::Init(List<std::string> values, int index) {
    Values = std::move(values);
    // Without this a second Init would make one click step twice.
    BtnPrev->onClick.Clear();
    BtnNext->onClick.Clear();
    Listen(BtnPrev->onClick, [this] { SetIndex(_index - 1); });
    Listen(BtnNext->onClick, [this] { SetIndex(_index + 1); });
    SetIndex(index);
}

void CollectionControl::SetIndex(int index) {
    int last = Values.Count() - 1;
    // Of three values, index 5 gives 2 and -1 gives 0.
    _index = std::min(std::max(index, 0), last);
    TxtStatus->text = Values[_index];
    BtnPrev->interactable = _index > 0;
    BtnNext->interactable = _index < last;
    OnValueChanged(_index);
}
