// Stands where a payment store would ask for the money, and says that it takes none.
#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/Text.h"

namespace standin {
class PaymentSheet : public Component {
public:
    static void Show(const std::string& title, const std::string& price, Callback<bool> pays);

private:
    CLICK(OnPay) { Answer(true); }
    CLICK(OnCancel) { Answer(false); }
    void Answer(bool pays);

    NODE(Text, product, amount);
    Callback<bool> _pays;
};
}  // namespace standin
