// A price with the sign of its currency, in the decoration panels.
#pragma once
#include "game/room/panels/LookOffer.h"

// A template has those of the currencies that it can ask for.
class VCurrencyMarks : public Component {
public:
    void Show(PriceKind kind, int festivalItemId = 0);
    bool HasFestivalMark() const { return bool(festivalIcon); }
    static void SetFestivalImageIcon(const Ref<Image>& image, int itemId);

private:
    OPTIONAL_NODE(SceneObject, coinIcon, gemIcon, ticketIcon, petCoinIcon);
    OPTIONAL_NODE(Image, festivalIcon);
};

class VDecorationPriceLine : public VCurrencyMarks {
public:
    void Show(const LookOffer& offer);
    void Hide();
    bool ShowsAmount() const { return price->object->ActiveItself(); }

private:
    void ShowFestivalPrice(const LookOffer& offer);

    NODE(Text, price);
    NODE(SceneObject, festivalAndGemIcon);  // in place of both, when gems make up for festival currency
    NODE(Image, festivalicon);
    NODE(Text, festivalnum, gemnum);
};
