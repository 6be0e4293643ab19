// One of several values, between a button for the one before and one for the next.
#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

class CollectionControl : public Component {
public:
    NODE(Text, TxtStatus);
    NODE(Button, BtnPrev, BtnNext);
    List<std::string> Values;
    Callback<int> OnValueChanged;  // hears each index that is set, the first one too

    void Init(List<std::string> values, int index = 0);  // at least one value
    void SetIndex(int index);                            // the nearest that there is
    int Index() const { return _index; }
    const std::string& Value() const { return TxtStatus->text; }

private:
    int _index = 0;
};
