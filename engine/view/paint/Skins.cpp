#include "engine/view/paint/Skins.h"

#include <map>

#include "engine/view/Theme.h"
#include "engine/view/paint/Attic.h"
#include "engine/view/paint/Furniture.h"
#include "engine/view/paint/Ground.h"
#include "engine/view/paint/Pieces.h"
#include "engine/view/paint/Room.h"
#include "engine/view/paint/Scenery.h"
#include "engine/view/paint/Yard.h"

namespace paint {
namespace {
using Painter = Skin (*)(int w, int h, const Palette&);
template <auto paint, auto... patterns> Skin with(int w, int h, const Palette& p) {
    return paint(w, h, p, patterns...);
}

// Furniture is drawn for the size that it has in rooms. On the icons of panels it keeps its shape.
template <auto paint, int width, int height, auto... patterns> Skin piece(int w, int h, const Palette& p) {
    if (w * 10 > width * 7) return paint(w, h, p, patterns...);
    Skin large = paint(width, height, p, patterns...);
    const int border = std::min(40, large.margin);  // half of it is kept, for shadows and frames
    const float scale = std::min(static_cast<float>(w) / static_cast<float>(width + border),
                                 static_cast<float>(h) / static_cast<float>(height + border));
    auto scaled = [=](int pixels) { return static_cast<int>(static_cast<float>(pixels) * scale); };
    Skin small{Sheet(w, h)};
    small.sheet.Draw(large.sheet.Resized(scaled(large.sheet.w), scaled(large.sheet.h)), (w - scaled(large.sheet.w)) / 2,
                     (h - scaled(large.sheet.h)) / 2);
    return small;
}

struct Kind {
    Painter paint;
    const char* colors;
};
float half(int h) { return static_cast<float>(h) / 2; }

const std::map<std::string, Kind>& kinds() {
    static const std::map<std::string, Kind> all{
        {"button",
         {[](int w, int h, const Palette& p) { return Button(w, h, p, std::min(half(h) * 0.72f, 40.f)); }, "quiet"}},
        {"round", {[](int w, int h, const Palette& p) { return Button(w, h, p, half(h)); }, "second"}},
        {"panel", {Panel, "panel"}},
        {"card", {[](int w, int h, const Palette& p) { return Card(w, h, p, 32); }, "card"}},
        {"plate",
         {[](int w, int h, const Palette& p) { return Card(w, h, p, static_cast<float>(w) * 0.32f); }, "plate"}},
        {"well", {[](int w, int h, const Palette& p) { return Well(w, h, p, 30); }, "well"}},
        {"pill", {[](int w, int h, const Palette& p) { return Pill(w, h, p.top, p.bottom, p.lip, 4); }, "pill"}},
        {"badge", {[](int w, int h, const Palette& p) { return Pill(w, h, p.top, p.bottom, White, 4); }, "danger"}},
        {"dark",
         {[](int w, int h, const Palette&) {
              return Pill(w, h, Hex(0x5A2C50, 0.72f), Hex(0x3A1A3C, 0.72f), Hex(0xFFFFFF, 0.25f), 3);
          },
          "shade"}},
        {"track", {Track, "track"}},
        {"bar", {Bar, "primary"}},
        {"ribbon", {Ribbon, "ribbon"}},
        {"on", {[](int w, int h, const Palette&) { return Toggle(w, h, true); }, "quiet"}},
        {"off", {[](int w, int h, const Palette&) { return Toggle(w, h, false); }, "quiet"}},
        {"glow", {[](int w, int h, const Palette&) { return Glow(w, h); }, "shade"}},
        {"rays", {[](int w, int h, const Palette&) { return Rays(w, h); }, "shade"}},
        {"cross", {Cross, "danger"}},
        {"plus", {Plus, "primary"}},
        {"minus", {Minus, "primary"}},
        {"left", {ArrowLeft, "second"}},
        {"right", {ArrowRight, "second"}},
        {"roll", {Roll, "buy"}},
        {"strike", {[](int w, int h, const Palette&) { return Strike(w, h); }, "danger"}},
        {"shadow", {[](int w, int h, const Palette&) { return Shadow(w, h); }, "shade"}},
        {"tail", {Tail, "card"}},
        {"curtain", {Curtain, "ribbon"}},
        {"disc", {Disc, "paper"}},
        {"focus", {Focus, "buy"}},
        {"grip", {Grip, "wood"}},
        {"fill", {Fill, "paper"}},
        {"tool", {Tool, "tool"}},
        {"fadeTop", {FadeTop, "paper"}},
        {"fadeBottom", {FadeBottom, "paper"}},
        {"garden", {[](int w, int h, const Palette&) { return Garden(w, h); }, "shade"}},
        // Behind levels: a level's file names one of them, or "level_bg" of house.txt.
        {"background_1", {[](int w, int h, const Palette&) { return Garden(w, h); }, "shade"}},
        {"background_2", {[](int w, int h, const Palette&) { return Garden(w, h, Daytime::Evening); }, "shade"}},
        {"background_3", {[](int w, int h, const Palette&) { return Garden(w, h, Daytime::Dawn); }, "shade"}},
        {"hardLevel", {[](int w, int h, const Palette&) { return Garden(w, h, Daytime::Night); }, "shade"}},
        {"superHardLevel", {[](int w, int h, const Palette&) { return Garden(w, h, Daytime::Storm); }, "shade"}},
        {"lakeside", {[](int w, int h, const Palette&) { return Lakeside(w, h); }, "shade"}},
        {"lakesideEvening", {[](int w, int h, const Palette&) { return Lakeside(w, h, Daytime::Evening); }, "shade"}},
        {"room", {[](int w, int h, const Palette&) { return Room(w, h); }, "shade"}},
        {"ground", {BoardGround, "ground"}},
        {"puddle", {Puddle, "jam"}},
        {"wallStripes", {with<Wall, WallPattern::Stripes>, "mint"}},
        {"wallBlossoms", {with<Wall, WallPattern::Blossoms>, "peach"}},
        {"wallLattice", {with<Wall, WallPattern::Lattice>, "lilac"}},
        {"wallPeeling", {with<Wall, WallPattern::Peeling>, "dust"}},
        {"wallGingham", {with<Wall, WallPattern::Gingham>, "sky"}},
        {"wallLemons", {with<Wall, WallPattern::Lemons>, "mint"}},
        {"wallWaves", {with<Wall, WallPattern::Waves>, "peach"}},
        {"wallGreasy", {with<Wall, WallPattern::Greasy>, "dust"}},
        {"atticBoards", {with<AtticWall, AtticPattern::Boards>, "dusk"}},
        {"atticStars", {with<AtticWall, AtticPattern::Stars>, "night"}},
        {"atticMoons", {with<AtticWall, AtticPattern::Moons>, "plum"}},
        {"atticBare", {with<AtticWall, AtticPattern::Bare>, "driftwood"}},
        {"yardPickets", {with<Yard, Fence::Pickets>, "ivory"}},
        {"yardHedge", {with<Yard, Fence::Hedge>, "grass"}},
        {"yardStones", {with<Yard, Fence::Stones>, "sandstone"}},
        {"yardBroken", {with<Yard, Fence::Broken>, "driftwood"}},
        {"lawn", {with<Lawn, Turf::Mown>, "grass"}},
        {"lawnMeadow", {with<Lawn, Turf::Meadow>, "grass"}},
        {"lawnPath", {with<Lawn, Turf::Path>, "grass"}},
        {"lawnWeeds", {with<Lawn, Turf::Weeds>, "straw"}},
        {"floorBricks", {with<Floor, FloorPattern::Bricks>, "brick"}},
        {"floorPlanks", {with<Floor, FloorPattern::Planks>, "oak"}},
        {"floorTiles", {with<Floor, FloorPattern::Tiles>, "marble"}},
        {"floorCarpet", {with<Floor, FloorPattern::Carpet>, "moss"}},
        {"floorWorn", {with<Floor, FloorPattern::Worn>, "driftwood"}},
        {"window", {with<Window, WindowDress::Curtains, WindowView::Hills>, "cloth"}},
        {"windowAwning", {with<Window, WindowDress::Awning, WindowView::Hills>, "honey"}},
        {"windowShutters", {with<Window, WindowDress::Shutters, WindowView::Hills>, "denim"}},
        {"windowBoards", {with<Window, WindowDress::Boards, WindowView::Hills>, "driftwood"}},
        {"lakeCurtains", {with<Window, WindowDress::Curtains, WindowView::Lake>, "cloth"}},
        {"lakeAwning", {with<Window, WindowDress::Awning, WindowView::Lake>, "honey"}},
        {"lakeShutters", {with<Window, WindowDress::Shutters, WindowView::Lake>, "denim"}},
        {"lakeBoards", {with<Window, WindowDress::Boards, WindowView::Lake>, "driftwood"}},
        {"rug", {piece<Rug, 300, 300, RugPattern::Flower>, "cloth"}},
        {"rugRings", {piece<Rug, 300, 300, RugPattern::Rings>, "denim"}},
        {"rugChecks", {piece<Rug, 300, 300, RugPattern::Checks>, "honey"}},
        {"bed", {with<Bed, BedFrame::Wooden>, "denim"}},
        {"bedPainted", {with<Bed, BedFrame::Painted>, "cloth"}},
        {"bedWorn", {with<Bed, BedFrame::Worn>, "dust"}},
        {"skylightRound", {piece<SkylightWindow, 400, 400, Skylight::Round>, "oak"}},
        {"skylightArch", {piece<SkylightWindow, 400, 400, Skylight::Arch>, "ivory"}},
        {"skylightGable", {piece<SkylightWindow, 400, 400, Skylight::Gable>, "violet"}},
        {"skylightBoards", {piece<SkylightWindow, 400, 400, Skylight::Boarded>, "driftwood"}},
        {"bench", {piece<Bench, 300, 168>, "ivory"}},
        {"planter", {piece<Planter, 350, 84>, "oak"}},
        {"pond", {piece<Pond, 600, 170>, "sandstone"}},
        {"puddles", {piece<Puddles, 430, 110>, "driftwood"}},
        {"arbor", {piece<Arbor, 430, 420>, "cloth"}},
        {"stove", {piece<Stove, 270, 270, true>, "cherry"}},
        {"stoveCold", {piece<Stove, 270, 270, false>, "driftwood"}},
        {"fridge", {piece<Fridge, 240, 460>, "mint"}},
        {"lamps", {piece<Lamps, 410, 300, true>, "cherry"}},
        {"lampsOut", {piece<Lamps, 410, 300, false>, "driftwood"}},
        {"longTable", {piece<LongTable, 570, 200>, "denim"}},
        {"bookcase", {piece<Bookcase, 250, 400>, "wood"}},
        {"piano", {piece<Piano, 380, 290>, "walnut"}},
        {"beanbag", {piece<Beanbag, 290, 225>, "violet"}},
        {"sofa", {piece<Sofa, 600, 270>, "ocean"}},
        {"armchair", {piece<Sofa, 270, 250>, "forest"}},
        {"floorLamp", {piece<FloorLamp, 170, 450, true>, "honey"}},
        {"floorLampOut", {piece<FloorLamp, 170, 450, false>, "driftwood"}},
        {"sunlight", {Sunlight, "honey"}},
        {"tipi", {piece<Tipi, 370, 410>, "violet"}},
        {"lights", {piece<GarlandAcross, 220, 100, Garland::Bulbs>, "walnut"}},
        {"rope", {piece<GarlandAcross, 220, 100, Garland::Rope>, "driftwood"}},
        {"flags", {piece<GarlandAcross, 220, 100, Garland::Flags>, "walnut"}},
        {"lanterns", {piece<GarlandAcross, 220, 100, Garland::Lanterns>, "walnut"}},
        {"blueprint", {Blueprint, "second"}},
        {"shelf", {Shelf, "wood"}},
        {"cabinet", {Cabinet, "wood"}},
        {"table", {Table, "wood"}},
        {"logo", {[](int w, int h, const Palette&) { return Skin{Logo(w, h)}; }, "shade"}},
    };
    return all;
}
std::string kindOf(const std::string& name) { return name.substr(0, name.find('.')); }
}  // namespace

bool HasSkin(const std::string& name) { return kinds().contains(kindOf(name)); }

Skin PaintSkin(const std::string& name, int w, int h) {
    if (!HasSkin(name)) throw Error("the theme has no piece " + name);
    const Kind& k = kinds().at(kindOf(name));
    size_t dot = name.find('.');
    return k.paint(std::max(1, w), std::max(1, h), Theme::Colors(dot == name.npos ? k.colors : name.substr(dot + 1)));
}
}  // namespace paint
