#pragma once
#include <string>

#include "engine/core/Pointers.h"

class Texture;

// Where all drawing goes: as much memory as the canvas has pixels, and a window that shows it, if somebody watches.
class Device {
public:
    static void OpenWindow(const std::string& title);
    static void OpenMemory();
    static void Close();
    static bool IsOpen();

    static void DrawWorld();   // everything in the scene, as players see it
    static void Show();        // in the window, as large as it fits, when something has changed
    static void ShowAnyway();  // at the next Show
    static const Texture& Canvas();
    static Shared<Texture> Read();  // a copy of it
    static bool Save(const std::string& pngFile);
};
