#pragma once
#include <string>

#include "engine/core/Pointers.h"

class SceneObject;
class Texture;
struct Box;
struct Vector2;

// Where all drawing goes: as much memory as the canvas has pixels, and a window that shows it, if somebody watches.
class Device {
public:
    static void OpenWindow(const std::string& title);
    static void OpenMemory();
    static void Close();
    static bool IsOpen();

    static void DrawWorld();                     // everything in the scene, as players see it
    static void Show();                          // in the window, as large as it fits, when something has changed
    static void ShowAnyway();                    // the next Show does so even when nothing has changed
    static Box PlaceInWindow(const Box& world);  // from its upper left corner
    static const Texture& Canvas();
    static Shared<Texture> Read();  // a copy of the canvas
    static bool Save(const std::string& pngFile);

    // An object with all below it, and nothing else: a part of the world on so many pixels. Between two frames it waits
    // until everything is painted. What was just made has no layout yet: LayoutGroup::Settle gives it one.
    static Shared<Texture> Photo(const SceneObject& object, const Box& view, Vector2 pixels);
    static void Photo(const SceneObject& object, const Box& view, Texture& onto);  // Photo::Paper makes a large one
};
