#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/view/Stroke.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

// Shows the canvas as large as it fits, between black bars. Mouse and fingers are reported in places of the canvas.
class Window {
public:
    Window(const std::string& title, const Texture& canvas);
    void Update(const std::vector<PixelBox>& changed);
    void Show();                               // only when it differs from what is there
    void ShowAnyway() { isOutdated_ = true; }  // the next time: the system has lost the picture, or stretched it

private:
    template <class T> using Held = std::unique_ptr<T, void (*)(T*)>;
    const Texture& canvas_;
    Held<SDL_Window> window_;
    Held<SDL_Renderer> renderer_;
    Held<SDL_Texture> copy_;  // of the canvas
    bool isOutdated_ = true;
};
