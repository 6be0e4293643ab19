/*
 * Keeps a list of dots that grows on demand and does not shrink: surplus dots are hidden, and come
 * back when the count rises.
 */
#include "game/ui/widgets/VPageIndicator.h"

TYPE_NAME(VPageIndicator, "VPageIndicator");

List<Ref<Image>>& VPageIndicator::Dots() {
    if (_iconList.empty()) {
        _icon->sprite = _disableSprite;
        _iconList = {_icon};
    }
    return _iconList;
}

void VPageIndicator::SetCount(int count) {
    _count = count;
    List<Ref<Image>>& dots = Dots();
    while (dots.Count() < count) {
        dots.push_back(Clone(_icon, object));
        dots.back()->sprite = _disableSprite;  // the first one may be lit
    }
    for (int i = 0; i < dots.Count(); ++i) dots[i]->object->SetActive(i < count);
}

void VPageIndicator::SetIndex(int index) {
    // Looked up first, so that a bad index raises its error before _index or a sprite has changed.
    Ref<Image> lit = Dots()[index];
    Dots()[std::exchange(_index, index)]->sprite = _disableSprite;
    // Lit last, so that choosing the same dot again leaves it lit.
    lit->sprite = _enableSprite;
}
