// The grid of a board page: cells, the elements in them, and what stands between and over cells.
#pragma once
#include "game/match3/model/DecorationArea.h"
#include "game/match3/model/LevelFileNames.h"
#include "game/match3/model/VEraseCell.h"
#include "game/match3/model/VEraseElementKinds.h"
#include "game/match3/model/VMapUtil.h"

namespace VMatch3 {
// A position is inside when it has a cell and lies in no decoration area that is yet to be cleared. `deco` false looks
// into these too.
class VEraseMapBase {
public:
    VEraseMapBase() = default;
    VEraseMapBase(const VEraseMapBase&) = delete;
    virtual ~VEraseMapBase() = default;
    virtual void InitMap(int w, int h);

    int width = 0, height = 0;
    VEraseElementFactory factory;  // owns every element that was ever on the page
    List<VCoordinate> airCells;    // no cells, but elements fall through them
    List<DecorationArea> decorationAreaList;
    BoardSummary summary;
    VMapUtil<VEraseElement*> bambooHList, bambooVList;  // on the bottom edge, on the left edge of the cell
    VMapUtil<VDirection> dropDirections;                // as loaded; NONE is unset

    VMapArea Area() const { return {0, 0, width, height}; }
    bool IsInBox(VCoordinate co) const { return co.IsInBox(width, height); }
    bool IsInDecorateArea(VCoordinate co) const;
    bool hasDecorationArea() const { return !decorationAreaList.empty(); }
    bool IsInside(VCoordinate co) const { return GetCell(co); }
    bool IsAirCell(VCoordinate co) const { return airCells.Contains(co); }

    VEraseCell* GetCell(VCoordinate co, bool deco = true) const {
        if (!IsInBox(co)) return nullptr;
        VEraseCell* cell = cells_[at(co)].get();
        return cell && deco && hasDecorationArea() && IsInDecorateArea(co) ? nullptr : cell;
    }
    VEraseElement* GetElement(VCoordinate co, VElementLayer layer, VCellShape shape = VCellShape::CENTER,
                              bool deco = true) const {
        VEraseCell* cell = GetCell(co, deco);
        return cell ? cell->Get(layer, shape) : nullptr;
    }
    VEraseElement* GetElementOrEmpty(VCoordinate co, VElementLayer layer, VCellShape shape = VCellShape::CENTER) const {
        VEraseCell* cell = GetCell(co);
        return cell ? cell->GetOrEmpty(layer, shape) : nullptr;
    }
    VEraseElement* GetElementCanBeLinked(VCoordinate co, VElementLayer layer,
                                         VCellShape shape = VCellShape::CENTER) const {
        return IsObjectCanLink(co) ? GetElement(co, layer, shape) : nullptr;
    }
    VEraseElement* GetTopElement(VCoordinate co, VEraseCell::Layers skip = {}) const;
    bool IsTopElement(const VEraseElement& e) const { return GetTopElement(e.coordinate) == &e; }
    bool IsObjectCanLink(VCoordinate co) const { return IsInside(co) && !GetCell(co)->isFrozen; }
    bool IsObjectCanDrop(VCoordinate co) const { return IsInside(co) && GetCell(co)->canDrop; }
    VDirection GetCellDirection(VCoordinate co, bool defaultBottom) const;  // NONE where nothing can be or pass

    void SetElement(VCoordinate co, VEraseElement* element, bool setCoordinate);
    void PlaceElement(VCoordinate co, VEraseElement* element);  // on every cell it covers from there
    VEraseElement* RemoveElement(VCoordinate co, VElementLayer layer, VCellShape shape = VCellShape::CENTER);
    void RemoveCell(VCoordinate co);
    void AddCell(VCoordinate co);

    // How many things on a layer a target counts, each at its own place; and how many cells have spreading
    // sand, or get it from a jar.
    int CountTarget(const VMapArea& area, VElementLayer layer, VLvTarget target) const;
    int CountCellWithSpreadSandInMapArea(const VMapArea& area) const;

protected:
    size_t fileIndex(VCoordinate co) const { return PlaceInFile(co, width); }
    void createBamboo(const List<bool>& there, VElementName name, VMapUtil<VEraseElement*>& grid);
    size_t at(VCoordinate co) const { return static_cast<size_t>(co.x * height + co.y); }
    std::vector<std::unique_ptr<VEraseCell>> cells_;  // column by column; none where the page has no cell
};
}  // namespace VMatch3
