// The next three orders. One is selected: the juice maker works on that.
#pragma once
#include "game/activities/juice/JuiceMenu.h"
#include "game/runtime/VComponentBase.h"

class JuiceStationOrderList;

class JuiceOrderJuiceIcon : public VComponentBase {  // a juice of an order
public:
    void Init(const JuiceCollection& juice, int needed);
    void Refresh(int have);

private:
    NODE(Image, icon);
    NODE(Text, num);
    NODE(SceneObject, filledRoot);

    int _needed = 0;
};

class JuiceActiveOrderItem : public VComponentBase {
public:
    void Init(const JuiceOrder& order, const Ref<JuiceStationOrderList>& list);
    void Refresh();
    void OnBecomeSelect(bool isSelected) { selectRoot->SetActive(isSelected); }
    CLICK(OnClick);

    JuiceOrder order;

private:
    NODE(Text, orderPriseText);
    NODE(JuiceOrderJuiceIcon, iconBase);
    NODE(SceneObject, selectRoot);

    Ref<JuiceStationOrderList> _list;
    Dict<std::string, Ref<JuiceOrderJuiceIcon>> _icons;
};

class JuiceStationOrderList : public VComponentBase {
public:
    static constexpr const char* LAST_SELECTED_KEY = "LastSelectJuiceItem";  // Preferences: an order's id

    void Init(Function<void(const JuiceOrder&)> onSelectChange);
    void OnClickOrder(const Ref<JuiceActiveOrderItem>& item);
    void AfterCollectOrder(const JuiceOrder& made);  // it leaves, the others move up, and the next one comes

private:
    Ref<JuiceActiveOrderItem> Add(const JuiceOrder& order);
    Vector3 PlaceOf(int slot) const;

    NODE(JuiceActiveOrderItem, orderBase);
    NODE(SceneObject, startPos, endPos);

    List<Ref<JuiceActiveOrderItem>> _items;
    Ref<JuiceActiveOrderItem> _selected;
    Function<void(const JuiceOrder&)> _onSelectChange;
};
