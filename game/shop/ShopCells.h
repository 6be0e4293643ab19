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

// The picture behind an offer, before and after it is bought, and the effect that then stands on the picture.
struct Background {
    std::string column;  // the table's columns begin with it: "IapPckBg" for "IapPckBgBefore"
    std::string before, after, effect;
};
void ShowBackground(const Ref<Image>& image, bool isBought, const Background& background);

// ---- a reward ----
std::string IconOf(Row<VTableItem::Entry> item);
std::string ShopIconOf(Row<VTableItem::Entry> item);  // the larger icon, where the item has one
using Wording = std::string (*)(int seconds);
std::string WholeHours(int seconds);
std::string OneOrMoreHours(int seconds);  // a single hour has a text of its own
std::string AmountOf(const VRewardData& reward, Wording duration = WholeHours);

// ---- cells ----
Ref<Image> ImageOf(const Cell& cell);
Ref<Text> LabelOf(const Cell& cell);
Cell Add(const Cell& pattern);  // a shown copy, after its siblings
void Fill(const Cell& cell, const std::string& icon, const std::string& text);
void Fill(const Cell& cell, const VRewardData& reward, Wording duration = WholeHours);
// Replaces all cells beside the pattern, which is hidden itself.
List<Cell> ShowAll(const Cell& pattern, const List<VRewardData>& rewards, Wording duration = WholeHours);

// Shows a picture, or only `downloading` when its bundle is on the way: nothing waits for that.
void ShowFromBundle(const Ref<Image>& image, const std::string& path, const Ref<SceneObject>& downloading);
// Shows a piece of furniture with its name, the picture as ShowFromBundle does.
void FillFurniture(const Cell& cell, Row<VTableItem::Entry> item, const std::string& icon,
                   const Ref<SceneObject>& downloading);
}  // namespace ShopCells
