// A dialog that sells a pack, and tells whether the player wanted it.
#pragma once

class IClickBuyDialog {
public:
    virtual bool IsClickBuyPack() const = 0;  // the buy button was pressed, paid or not

protected:
    ~IClickBuyDialog() = default;
};
