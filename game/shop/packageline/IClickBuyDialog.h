#pragma once

class IClickBuyDialog {
public:
    virtual bool IsClickBuyPack() const = 0;  // its button was pressed, whatever came of it

protected:
    ~IClickBuyDialog() = default;
};
