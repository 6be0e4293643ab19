// The pieces of the interface. Skins.cpp has their names, and the colours that they usually wear.
#pragma once
#include "engine/view/Theme.h"
#include "engine/view/paint/Skins.h"

namespace paint {
Skin Button(int w, int h, const Palette& p, float radius);
Skin Toggle(int w, int h, bool isOn);

// ---- what things lie on ----
Skin Panel(int w, int h, const Palette& rim);
Skin Card(int w, int h, const Palette& p, float radius);
Skin Tail(int w, int h, const Palette& p);  // below a card that speaks of something; its top hides the card's edge
Skin Well(int w, int h, const Palette& p, float radius);
Skin Pill(int w, int h, const Color& top, const Color& bottom, const Color& edge, float line);
Skin Ribbon(int w, int h, const Palette& p);
Skin Tool(int w, int h, const Palette& p);  // flat, for many small things side by side
Skin Fill(int w, int h, const Palette& p);
Skin Disc(int w, int h, const Palette& p);     // the same all round, so that it can be turned and cut into sectors
Skin Curtain(int w, int h, const Palette& p);  // in folds, with a golden border above the hem
Skin Roll(int w, int h, const Palette& p);     // upright, of paper, with the knobs of its rod at both ends

// ---- progress and scrolling ----
Skin Track(int w, int h, const Palette& p);
Skin Bar(int w, int h, const Palette& p);      // how far it has come, on a track
Skin Grip(int w, int h, const Palette& p);     // of a scrollbar
Skin FadeTop(int w, int h, const Palette& p);  // over the upper edge of what scrolls
Skin FadeBottom(int w, int h, const Palette& p);

// ---- light and shadow ----
Skin Glow(int w, int h);
Skin Rays(int w, int h);                     // behind a picture that matters; often nearly as large as the screen
Skin Focus(int w, int h, const Palette& p);  // a shining outline
Skin Shadow(int w, int h);                   // on the ground, below who stands there

// ---- signs on buttons ----
Skin Cross(int w, int h, const Palette& p);
Skin Plus(int w, int h, const Palette& p);
Skin Minus(int w, int h, const Palette& p);
Skin ArrowLeft(int w, int h, const Palette& p);
Skin ArrowRight(int w, int h, const Palette& p);
Skin Strike(int w, int h);  // a line through a text
}  // namespace paint
