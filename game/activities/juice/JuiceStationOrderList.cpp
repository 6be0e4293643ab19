#include "game/activities/juice/JuiceStationOrderList.h"

#include "engine/motion/Tween.h"
#include "game/activities/juice/VJuiceActiveHelper.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(JuiceOrderJuiceIcon, "JuiceOrderJuiceIcon");
TYPE_NAME(JuiceActiveOrderItem, "JuiceActiveOrderItem");
TYPE_NAME(JuiceStationOrderList, "JuiceStationOrderList");

using Helper = VJuiceActiveHelper;

// ---- a juice ----

void JuiceOrderJuiceIcon::Init(const JuiceCollection& juice, int needed) {
    icon->sprite = juice.iconPath;
    _needed = needed;
}

void JuiceOrderJuiceIcon::Refresh(int have) {
    VLocalizeLabel::SetText(num, "TID_CODE_ORDER_SHOW_NUM", have, _needed);
    filledRoot->SetActive(have >= _needed);
}

// ---- an order ----

void JuiceActiveOrderItem::Init(const JuiceOrder& newOrder, const Ref<JuiceStationOrderList>& list) {
    order = newOrder;
    _list = list;
    for (auto& [color, needed] : order.juices) {
        _icons[color] = Clone(iconBase);
        _icons[color]->Init(Helper::Menu().Juice(color), needed);
    }
    iconBase->object->SetActive(false);
    orderPriseText->text = std::to_string(order.rewardCount);
    Refresh();
}

void JuiceActiveOrderItem::Refresh() {
    const bool canBeMade = Helper::CheckCanCollect(order);
    for (auto& [color, have] : Helper::GetJuiceCount(order)) {
        _icons[color]->Refresh(have);
        if (canBeMade)
            PlayObjectAnimation(_icons[color]->object, "juice_cup");
        else
            StopObjectAnimation(_icons[color]->object);
    }
}

void JuiceActiveOrderItem::OnClick() { _list->OnClickOrder(this); }

// ---- the list ----

Vector3 JuiceStationOrderList::PlaceOf(int slot) const {
    const float way = static_cast<float>(slot) / (Helper::orderCount - 1);
    return startPos->position + (endPos->position - startPos->position) * way;
}

Ref<JuiceActiveOrderItem> JuiceStationOrderList::Add(const JuiceOrder& order) {
    auto item = Clone(orderBase);
    item->object->SetActive(true);
    item->object->position = PlaceOf(_items.Count());
    item->Init(order, this);
    item->OnBecomeSelect(false);
    _items.push_back(item);
    return item;
}

void JuiceStationOrderList::Init(Function<void(const JuiceOrder&)> onSelectChange) {
    _onSelectChange = std::move(onSelectChange);
    orderBase->object->SetActive(false);
    for (const JuiceOrder& order : Helper::NextOrders()) Add(order);
    if (_items.empty()) return;
    Ref<JuiceActiveOrderItem> selected = _items[0];
    for (auto& item : _items)
        if (!Helper::ShouldTriggerJuiceFTE() && item->order.id == Preferences.GetInt(LAST_SELECTED_KEY))
            selected = item;
    OnClickOrder(selected);
}

void JuiceStationOrderList::OnClickOrder(const Ref<JuiceActiveOrderItem>& item) {
    if (item == _selected) return;
    if (_selected) _selected->OnBecomeSelect(false);
    _selected = item;
    item->OnBecomeSelect(true);
    Preferences.SetInt(LAST_SELECTED_KEY, item->order.id);
    _onSelectChange(item->order);
}

void JuiceStationOrderList::AfterCollectOrder(const JuiceOrder& made) {
    Send(GameEvents::PlaySound::Create("juice_station_new_order"));
    for (auto& item : _items)
        if (item->order.id == made.id) Destroy(item->object);
    std::erase_if(_items, [](auto& item) { return !item; });
    for (int slot = 0; slot < _items.Count(); ++slot) {
        _items[slot]->Refresh();
        Tween::Move(_items[slot], PlaceOf(slot), 0.5f);
    }
    for (const JuiceOrder& order : Helper::NextOrders()) {
        const bool isShown = std::ranges::any_of(_items, [&](auto& item) { return item->order.id == order.id; });
        if (isShown) continue;
        Delay(0.5, [this, order] { OnClickOrder(Add(order)); });
        return;
    }
    if (!_items.empty()) OnClickOrder(_items[0]);
}
