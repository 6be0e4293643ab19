// A price with the sign of its currency, in the decoration panels.
#pragma once
#include "game/room/panels/LookOffer.h"

// One sign for each currency. A template only has the signs of those that it can ask for.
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
    // Shown in place of the price when gems make up for missing festival currency.
    NODE(SceneObject, festivalAndGemIcon);
    NODE(Image, festivalicon);  // in festivalAndGemIcon; the sign beside a price is festivalIcon
    NODE(Text, festivalnum, gemnum);
};
