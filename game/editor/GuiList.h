// The options of one menu, drawn as a toolbar or as a row of toggles.
#pragma once
#include "engine/core/List.h"

namespace VMatch3Editor {
template <class T> class GuiList {
public:
    struct Item {
        std::string name;
        std::string value;      // an element's parameter, a level, a count; its meaning depends on the menu
        bool selected = false;  // as a toggle
        T id{};
    };

    int currentIndex = 0;     // as a toolbar
    List<std::string> names;  // of all items, for drawing them at once
    List<Item> items;

    void Add(std::string name, T id, bool selected = false, std::string value = {}) {
        names.push_back(name);
        items.push_back({std::move(name), std::move(value), selected, id});
    }
    const Item& GetItem(int index) const { return items[static_cast<size_t>(index)]; }
    Item& GetItem(int index) { return items[static_cast<size_t>(index)]; }
    T GetId(int index) const { return GetItem(index).id; }
    T GetId() const { return GetId(currentIndex); }
    const std::string& GetValue(int index) const { return GetItem(index).value; }
    bool IsSelected(int index) const { return GetItem(index).selected; }
    int count() const { return items.Count(); }
};
}  // namespace VMatch3Editor
