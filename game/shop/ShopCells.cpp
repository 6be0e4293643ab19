#include "game/shop/ShopCells.h"

#include "game/playerdata/VUserDataUtils.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/text/VLocalizeLabel.h"

namespace ShopCells {
void Show(const Ref<SceneObject>& node, bool isShown) {
    if (node) node->SetActive(isShown);
}

void Show(const Ref<Component>& node, bool isShown) {
    if (node) node->object->SetActive(isShown);
}

void SetText(const Ref<Text>& label, const std::string& textId) {
    if (label) VLocalizeLabel::SetText(label, textId);
}

void SetSprite(const Ref<Image>& image, const std::string& path) {
    if (!image || path.empty()) return;
    if (std::string sprite = VResourceManager::CreateSync<Sprite>(path); !sprite.empty()) image->sprite = sprite;
}

void SetWholeSprite(const Ref<Image>& image, const std::string& path) {
    if (!image) return;
    SetSprite(image, path);
    const Vector2 room = image->Rectangle().Size(), own = image->PreferredSize();
    if (own.x > 0 && own.y > 0) image->Rectangle().SetSize(own * std::min(room.x / own.x, room.y / own.y));
}

void ShowBackground(const Ref<Image>& image, bool isBought, const Background& background) {
    for (const auto& [when, path] : {std::pair("Before", background.before), {"After", background.after}})
        if (GameUtils::IsConfigStringNull(path))
            Log::Error("折扣礼包的购买背景图没有配置{0}{1}", background.column, when);
    SetSprite(image, isBought ? background.after : background.before);
    if (!isBought || GameUtils::IsConfigStringNull(background.effect)) return;
    if (!VResourceManager::CreateSync<SceneObject>(background.effect, image->object))
        Log::Error("cant load SalePackage effect:{0}", background.effect);
}

// ---- a reward ----

std::string IconOf(Row<VTableItem::Entry> item) {
    // Unlimited energy has a row among the boosters for its picture, under the name of its type.
    bool isBooster = VUserDataUtils::GetSubType(item) == VItemType::BOOSTER;
    auto booster = VTableManager::GetBoosterByID(isBooster ? item->TypeParam : item->Type);
    return booster ? booster->Resource : item->Icon;
}

std::string ShopIconOf(Row<VTableItem::Entry> item) {
    std::string larger = item->Icon + "_shop";
    return VResourceManager::CreateSync<Sprite>(larger).empty() ? item->Icon : larger;
}

std::string WholeHours(int seconds) {
    if (seconds < GameUtils::ONE_HOUR) return GameUtils::DurationToHMSUnified(seconds);
    return GameUtils::Localization("TID_CODE_HOUR", seconds / GameUtils::ONE_HOUR);
}

std::string OneOrMoreHours(int seconds) {
    const int hours = seconds / GameUtils::ONE_HOUR;
    return hours < 2 ? GameUtils::Localization("TID_CODE_ONE_HOUR") : GameUtils::Localization("TID_CODE_HOURS", hours);
}

std::string AmountOf(const VRewardData& reward, Wording duration) {
    VItemType kind = VUserDataUtils::GetSubType(reward.Item);
    bool isTime = kind == VItemType::UNLIMITED_ENERGY || kind == VItemType::UNLIMITED_BOOSTER ||
                  reward.Item->TypeParam == "unlimited_energy";
    return isTime ? duration(reward.Count) : GameUtils::FormatX(reward.Count);
}

// ---- cells ----

Ref<Image> ImageOf(const Cell& cell) {
    auto icon = cell->FindBelow<Image>("Icon");
    return icon ? icon : cell->FindBelow<Image>("Image");
}

Ref<Text> LabelOf(const Cell& cell) { return cell->FindBelow<Text>("Text"); }

Cell Add(const Cell& pattern) {
    Cell cell = Clone(pattern, pattern->Parent());
    cell->SetActive(true);
    return cell;
}

void Fill(const Cell& cell, const std::string& icon, const std::string& text) {
    SetSprite(ImageOf(cell), icon);
    VLocalizeLabel::SetPlainText(LabelOf(cell), text);
}

void Fill(const Cell& cell, const VRewardData& reward, Wording duration) {
    Fill(cell, IconOf(reward.Item), AmountOf(reward, duration));
}

List<Cell> ShowAll(const Cell& pattern, const List<VRewardData>& rewards, Wording duration) {
    pattern->SetActive(false);
    for (const Cell& earlier : pattern->Parent()->Children())
        if (earlier != pattern) Destroy(earlier);
    List<Cell> cells;
    for (const VRewardData& reward : rewards) Fill(cells.emplace_back(Add(pattern)), reward, duration);
    return cells;
}

void ShowFromBundle(const Ref<Image>& image, const std::string& path, const Ref<SceneObject>& downloading) {
    using enum VResourceStatus;
    image->overrideSprite = "";
    const VResourceStatus state = VResourceManagerEx::CheckAssetState(path);
    const bool isOnItsWay = state == DownloadWait || state == Downloading;
    Show(downloading, isOnItsWay);
    if (isOnItsWay) return;
    if (state == BundleUnuse)
        return VResourceManager::CreateAsync<Sprite>(path, loose([image](std::string sprite) {
            if (image) image->overrideSprite = sprite;
        }));
    image->overrideSprite = VResourceManager::CreateSync<Sprite>(path);
    if (image->overrideSprite.empty()) Log::Error("icon not found:" + path);
}

void FillFurniture(const Cell& cell, Row<VTableItem::Entry> item, const std::string& icon,
                   const Ref<SceneObject>& downloading) {
    const int id = GameUtils::TryToConvertStringToInt(item->TypeParam);
    const bool isGroup = VUserDataUtils::GetSubType(item) == VItemType::FURNITURE_GROUP;
    SetText(LabelOf(cell),
            isGroup ? VTableManager::GetFurnitureGroupByID(id)->Title : VTableManager::GetFurnitureByID(id)->Title);
    ShowFromBundle(ImageOf(cell), icon, downloading);
}
}  // namespace ShopCells
