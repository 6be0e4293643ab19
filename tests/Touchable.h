// What on the screen answers a finger.
#pragma once
#include <random>

#include "engine/core/List.h"
#include "engine/core/Vector.h"
#include "engine/scene/SceneObject.h"

struct Touchable {
    Ref<SceneObject> object;  // a button, a toggle, a row of a list ...
    Vector2 at;               // in the world
};
std::string HandlerOf(const Touchable& one);  // what it calls, if it is a button
List<Touchable> WhatWantsTouches();           // also what lies under something else
bool IsReached(const Touchable& one);         // nothing lies on it
std::optional<Touchable> FirstReached(const List<Touchable>& all);
List<Touchable> EverythingTouchable();
bool IsAnyButtonTouchable();
std::optional<Touchable> SomethingTouchable(std::mt19937& generator);  // any of them

// The object that a press on this one goes to; none when nobody wants it.
const SceneObject* PressedBy(const SceneObject& hit);
