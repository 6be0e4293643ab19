// The cells in which packs show their contents: a picture named "Icon" or "Image", and a label named "Text".
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/shop/VRewardData.h"

namespace ShopCells {
using Cell = Ref<SceneObject>;

// ---- what may be missing in a template ----
void Show(const Ref<SceneObject>& node, bool isShown);
void Show(const Ref<Component>& node, bool isShown);
void SetText(const Ref<Text>& label, const std::string& textId);
void SetSprite(const Ref<Image>& image, const std::string& path);       // one that does not load leaves it as it is
void SetWholeSprite(const Ref<Image>& image, const std::string& path);  // in its own shape, within the image's size

// What lies behind an offer. Once it is bought an effect stands on that.
struct Background {
    std::string column;  // as the table begins their names
    std::string before, after, effect;
};
void ShowBackground(const Ref<Image>& image, bool isBought, const Background& background);

// ---- a reward ----
std::string IconOf(Row<VTableItem::Entry> item);
std::string ShopIconOf(Row<VTableItem::Entry> item);  // the larger one, where it has one
using Wording = std::string (*)(int seconds);
std::string WholeHours(int seconds);
std::string OneOrMoreHours(int seconds);  // the one in words of its own
std::string AmountOf(const VRewardData& reward, Wording duration = WholeHours);

// ---- cells ----
Ref<Image> ImageOf(const Cell& cell);
Ref<Text> LabelOf(const Cell& cell);
Cell Add(const Cell& pattern);  // a shown copy, after its siblings
void Fill(const Cell& cell, const std::string& icon, const std::string& text);
void Fill(const Cell& cell, const VRewardData& reward, Wording duration = WholeHours);
// In place of all that stood beside the pattern, which is hidden.
List<Cell> ShowAll(const Cell& pattern, const List<VRewardData>& rewards, Wording duration = WholeHours);

// A picture once its bundle is there; `downloading` shows while that is on its way.
void ShowFromBundle(const Ref<Image>& image, const std::string& path, const Ref<SceneObject>& downloading);
// A piece of furniture once its bundle is there, with its name.
void FillFurniture(const Cell& cell, Row<VTableItem::Entry> item, const std::string& icon,
                   const Ref<SceneObject>& downloading);
}  // namespace ShopCells
