#pragma once
#include <string>

#include "engine/core/Pointers.h"
#include "engine/core/Vector.h"

struct SDL_Renderer;
class Pen;
class Texture;

// Where all drawing goes: a window, or as much memory as the canvas has pixels. Without one nothing is drawn.
class Device {
public:
    static void OpenWindow(const std::string& title);
    static void OpenMemory();
    static void Close();
    static bool IsOpen() { return renderer_; }

    static void DrawWorld();        // everything in the scene, as players see it
    static void Show();             // what was drawn since the last time
    static Shared<Texture> Read();  // the canvas, pixel by pixel
    static bool Save(const std::string& pngFile);

private:
    friend class Pen;
    friend class Texture;
    static void opened(SDL_Renderer* r);
    static inline SDL_Renderer* renderer_ = nullptr;
    static inline int number_ = 0;  // of the devices so far: a texture's copy belongs to one
};
