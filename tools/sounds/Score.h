// Reads a line of content/Sounds/sounds.txt, which explains how.
#pragma once
#include <string>

#include "tools/sounds/Sound.h"

struct Piece {
    Sound sound;
    double seconds = 0;    // of its notes; what still sounds after them is longer
    float loud = 0;        // as its loudest layer
    bool isMusic = false;  // begins anew at its end
};
Piece PlayPiece(const std::string& text);
bool IsMusic(const std::string& text);
