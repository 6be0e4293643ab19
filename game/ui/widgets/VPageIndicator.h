// A row of dots, one for each page; that of the page which is shown is lit.
#pragma once
#include "game/runtime/VComponentBase.h"

class VPageIndicator : public VComponentBase {
public:
    int count() const { return _count; }
    void SetCount(int count);
    int index() const { return _index; }
    void SetIndex(int index);  // an error when there is no such dot

protected:
    NODE(Image, _icon);  // the first dot; the others are copies of it
    PROP(std::string, _enableSprite) = "@round.buy";
    PROP(std::string, _disableSprite) = "@well";

private:
    void Wake() override { Dots(); }
    List<Ref<Image>>& Dots();  // code may set it up before it wakes

    int _count = 0, _index = 0;
    List<Ref<Image>> _iconList;
};
