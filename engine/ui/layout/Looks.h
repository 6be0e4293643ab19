// As what an object and its fields can be shown.
#pragma once
#include "engine/ui/layout/Pile.h"

namespace layout {
struct Subject {
    Field self;  // what its own name says
    Pile pile;
    Fit fit;
};

// Panel.cpp
struct Panel {
    Cell cell;
    float zoom = 1;  // less for what cannot be squeezed onto the screen
};
Panel AsDialog(const Subject& s, bool shaded);
Cell Ribbon(Cell title);

// Regions.cpp
Cell AsScreen(Subject s);
bool HasMenus(const List<Field>& fields);  // at several edges: then it is a screen, whatever its folder says
void GiveScreenLooks(const List<Field>& fields);
void GiveMenus(const List<Field>& fields);

// Widgets.cpp
Cell AsCard(Subject s);
Cell AsCell(Subject s);
Cell AsRow(Subject s);
Cell AsPurse(Subject s);
Cell AsTile(Subject s);
Cell AsPortrait(Subject s);

// Controls.cpp
Cell AsButton(Subject s);
Cell AsPlay(Subject s);
Cell AsClose(Subject s);
Cell AsRound(Subject s);
Cell AsOption(Subject s);
Cell AsSwitch(Subject s);
Cell AsSign(Subject s);
Cell AsMore(Subject s);
}  // namespace layout
