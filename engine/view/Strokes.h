// What the pens do in a frame. The picture is cut into tiles, and each keeps a hash of the strokes that are seen in it:
// only tiles whose hash is not that of the frame before are painted again.
#pragma once
#include <vector>

#include "engine/view/Stroke.h"

class Strokes {
public:
    void Add(const Stroke& s) { strokes_.push_back(s); }  // its texture has to last until it is painted
    size_t Count() const { return strokes_.size(); }
    void Hide(size_t first, size_t end);            // those between are not painted
    bool HaveScenery(const Texture& target) const;  // something behind all else, as a wall or a sky
    void Forget() { strokes_.clear(); }
    std::vector<PixelBox> Paint(Texture& target);  // and forget them; answers with what has changed

private:
    struct Tile {
        uint64_t hash = 0;
        size_t first = 0;  // of the strokes that are seen in it
    };
    std::vector<Tile> tilesOf(const Texture& target) const;
    void paint(const std::vector<PixelBox>& areas, Texture& target) const;
    void paint(const PixelBox& area, size_t first, uint32_t* pixels, int width) const;

    std::vector<Stroke> strokes_;
    std::vector<Tile> tiles_;  // row by row
    int64_t painted_ = 0;      // the picture that they belong to
};
