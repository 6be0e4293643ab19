// A picture on screen. When its name changes, the one before stays until the new one is painted.
#pragma once
#include <string>

#include "engine/core/Matrix.h"

class Pen;

class ShownPicture {
public:
    void Draw(Pen& pen, const std::string& name, const Box& area, float sharpness, float fill = 1);

private:
    std::string last_;  // that was seen
};
