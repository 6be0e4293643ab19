#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/view/Stroke.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

// The canvas takes the shape that the window has at first. Later it is shown as large as it fits, between black bars.
// Mouse and fingers are reported in places of the canvas.
class Window {
public:
    explicit Window(const std::string& title);
    void Update(const Texture& canvas, const std::vector<PixelBox>& changed);
    void Show();                               // only when it differs from what is there
    void ShowAnyway() { isOutdated_ = true; }  // the next time: the system has lost the picture, or stretched it
    Box PlaceOf(const Box& onCanvas) const;    // in the system's own measure; both count from the upper left corner

private:
    template <class T> using Held = std::unique_ptr<T, void (*)(T*)>;
    Held<SDL_Window> window_;
    Held<SDL_Renderer> renderer_;
    Held<SDL_Texture> copy_;  // of the canvas
    bool isOutdated_ = true;
};
