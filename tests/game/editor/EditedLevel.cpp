/*
 * Sets up an editor controller on a bare area with a default page, and compares levels by their
 * printed text. Read takes a level from the resources, while Save prints the settings and page and
 * parses that text again, so tests see what survives the file format.
 */
#include "tests/game/editor/EditedLevel.h"

#include "engine/ui/Rect.h"
#include "game/level/VEraseManager.h"

namespace VMatch3Editor {
std::string FirstDifference(const VEraseMapData& a, const VEraseMapData& b) {
    const std::string one = a.Print(), other = b.Print();
    const auto at = static_cast<size_t>(std::ranges::mismatch(one, other).in1 - one.begin());
    if (one == other) return "";
    // A mismatch at 120 shows both texts from character 20 on.
    const size_t from = at > 100 ? at - 100 : 0;
    return one.substr(from, 250) + "\n---- and not ----\n" + other.substr(from, 250);
}

EditedLevel::EditedLevel() {
    LoadBoardTables();
    VEraseManager::MarkEditor();
    auto area = SceneObject::Make("mapArea")->Add<Rect>();
    area->size = {1160, 940};
    controller = Own<VEditorEraseMapController>::Make(area);
    controller->FillDefaultMap();
}
// The flag is static and would outlast this test.
EditedLevel::~EditedLevel() { VEraseManager::isEditor = false; }

Shared<VEraseMapData> EditedLevel::Read(const std::string& file) {
    return VEraseMapData::Read(Resources::Text("Levels/" + file).value(), file);
}
Shared<VEraseMapData> EditedLevel::Save() const {
    return VEraseMapData::Read(settings.Save(*controller)->Print(), "saved");
}
VElementName EditedLevel::At(VCoordinate co, VElementLayer layer) const {
    const VEraseElement* e = map().GetElement(co, layer);
    return e ? e->name : VElementName::NULL_;
}
}  // namespace VMatch3Editor
