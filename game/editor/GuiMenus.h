// How the editor draws its option lists, toggles and fields.
#pragma once
#include "engine/core/Number.h"
#include "engine/ui/Gui.h"
#include "game/editor/GuiList.h"

namespace VMatch3Editor {
template <class T> void ToolBarMenu(Gui& gui, GuiList<T>& menu, const GuiLook& look = {}) {
    menu.currentIndex = gui.Toolbar(menu.currentIndex, menu.names, look);
}

template <class T> void ToolbarWithFixItem(Gui& gui, GuiList<T>& menu, int rowLength) {
    menu.currentIndex = gui.SelectionGrid(menu.currentIndex, menu.names, rowLength);
}

// Of all toggles at most one is on.
template <class T> void SingleToggleMenu(Gui& gui, GuiList<T>& menu, int rowLength) {
    gui.Grid(rowLength, [&] {
        for (auto& item : menu.items) {
            const bool wasOn = item.selected;
            item.selected = gui.Toggle(wasOn, item.name);
            if (!item.selected || wasOn) continue;
            for (auto& other : menu.items) other.selected = &other == &item;
        }
    });
}

// Two toggles of which exactly one is on: pressing either changes both.
inline bool EitherToggle(Gui& gui, bool isFirst, const char* first, const char* second) {
    const bool stays = gui.Toggle(isFirst, first) == isFirst;
    const bool staysToo = gui.Toggle(!isFirst, second) == !isFirst;
    return stays && staysToo ? isFirst : !isFirst;
}

inline void TextFieldWithLabel(Gui& gui, const char* label, std::string& text, float width = 50) {
    gui.Label(label);
    text = gui.TextField(text, {.width = width});
}

// An emptied field becomes 0, so that a number can be typed anew.
inline void NumberField(Gui& gui, int& number, float width) {
    const std::string typed = gui.TextField(std::to_string(number), {.width = width});
    if (typed.empty())
        number = 0;
    else
        TryParse(typed, number);
}
}  // namespace VMatch3Editor
