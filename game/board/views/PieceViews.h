// The views of what one picture shows, with a badge or a number at most.
#pragma once
#include "engine/ui/Canvas.h"
#include "engine/view/SpriteRenderer.h"
#include "game/board/views/VEraseElementView.h"

namespace VMatch3 {
class VErasePlainElementView : public VEraseElementView {
public:
    NODE(SpriteRenderer, icon);
    void InitElement(VEraseElement& element) override;
};

// A piece that carries a festival's currency or a fork.
class VEraseCurrencyElementView : public VErasePlainElementView {
public:
    NODE(SpriteRenderer, currencyIcon);
    void InitElement(VEraseElement& element) override;
};

// A special piece: it has a shine, and stands above the plain pieces around it.
class VEraseSpecialElementView : public VErasePlainElementView {
public:
    void InitElement(VEraseElement& element) override;
};

class VEraseHasGroundElementView : public VEraseElementView {
public:
    NODE(SpriteRenderer, elementImg, groundImg);
    void InitElement(VEraseElement& element) override;
};

// In the editor: a place for one of the colours that are drawn when the level starts.
class VEraseLimitedRandomNormalView : public VErasePlainElementView {
public:
    void InitElement(VEraseElement& element) override;

private:
    NODE(Text, txt);
    NODE(Canvas, canvas);
    PROP(List<std::string>, RandomSprites);
};

// One or two digits.
class VEraseNumView : public Component {
public:
    NODE(SpriteRenderer, tenDigit, unitDigit);
    void SetNum(int num);
};

class VEraseEnergyBombView : public VErasePlainElementView {
public:
    NODE(VEraseNumView, numView, uperNumView);  // uperNumView is seen above a cirrus

    void InitElement(VEraseElement& element) override;
    void EnergyChanged();
    void RefreshNumShow(bool cirrusCover);
};

class VEraseCirrusView : public VErasePlainElementView {
public:
    void InitElement(VEraseElement& element) override;
};
}  // namespace VMatch3
