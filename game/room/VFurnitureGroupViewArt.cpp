// Which furniture a group shows, and how its art gets into the room. An art is a template with a child "image", and
// perhaps "shadow", "fx" and "click".
#include "engine/ui/Canvas.h"
#include "engine/view/Painters.h"
#include "engine/view/Pictures.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/FurnitureTags.h"
#include "game/room/RoomPictures.h"
#include "game/room/VFurnitureGroupView.h"
#include "game/room/VRoomView.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Rects.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/tables/VGameTableTools.h"

using Furniture = VFurnitureGroupView::Furniture;

// Blank entries are dropped and the rest move up: "A", blank, "B" gives A at index 0 and B at
// index 1. SetFurnitureByName uses that index to pick the root.
static List<std::string> addOnsOf(Furniture furniture) {
    List<std::string> paths;
    if (!furniture) return paths;
    for (auto& path : furniture->ArtResAddons)
        if (!GameUtils::IsConfigStringNull(path)) paths.push_back(path);
    return paths;
}

// ---- which ----

Furniture VFurnitureGroupView::GetFurnitureEntry() const {
    if (!groupEntry()) return nullptr;
    if (Furniture chosen = _data->decoratedFurnitureEntry()) return chosen;
    // For someone else's home, where a look exists but the record names none, look 1 is taken. In
    // the player's own home the default below is used instead.
    if (HasLook() && !VRoomChapterHelper::IsInMySweetHome()) return _data->getDecoratedFurnitureEntry(1);
    return VTableManager::GetFurnitureByID(groupEntry()->DefaultShow);
}

void VFurnitureGroupView::SetFurniture(Furniture furniture, EffectType effect) {
    // Passing true lets art that is still to come be replaced by the fallback of
    // ShowNotReadyFurniture.
    ShowArtOf(furniture ? furniture : GetFurnitureEntry(), true, effect);
}

void VFurnitureGroupView::UpdateDecoratedFurniture(Furniture furniture, EffectType effect) {
    if (_data) SetFurniture(furniture, effect);
}

void VFurnitureGroupView::SetToDefaultFurniture() {
    // Passing false prevents a loop: ShowNotReadyFurniture calls this method, and a default that
    // is itself not downloaded would otherwise send it back there.
    if (groupEntry()) ShowArtOf(VTableManager::GetFurnitureByID(groupEntry()->DefaultShow), false, EffectType::NONE);
}

void VFurnitureGroupView::ShowPreviewDecoratedFuniture(const std::string& preview, EffectType effect) {
    if (!_data) return;
    if (preview.empty()) return SetFurniture(nullptr, effect);
    SetFurnitureByName(preview, addOnsOf(GetFurnitureEntry()), true, effect);
}

void VFurnitureGroupView::ShowArtOf(Furniture furniture, bool notReadyFallback, EffectType effect) {
    SetFurnitureByName(furniture ? furniture->ArtRes : "", addOnsOf(furniture), notReadyFallback, effect);
}

// ---- loading ----

void VFurnitureGroupView::SetFurnitureByName(std::string path, List<std::string> addOns, bool notReadyFallback,
                                             EffectType effect) {
    // Cleared even when the same art is asked for again, so an earlier awaited bundle no longer
    // causes a redraw.
    _downloadingBundleName.clear();
    auto state = path.empty() ? VResourceStatus::None : VResourceManagerEx::CheckAssetState(path);
    if (notReadyFallback && IsStillToCome(state)) return ShowNotReadyFurniture(path);
    // Art already shown or on its way is not loaded twice; only its entrance plays. The name is
    // set below before loading ends, so it means the art requested, not necessarily the art in
    // place.
    if (!path.empty() && path == _curFurnitureName) return PlayEntrance(effect);

    _curFurnitureName = path;
    _curAddOns = addOns;
    // Tells late arrivals apart. If request 4 is still loading when request 5 begins, the art of 4
    // finds a different number and is destroyed. An empty path counts too, so old art cannot
    // appear in a cleared spot.
    const int request = ++_artRequest;
    RefreshMaskNextFrame();
    if (path.empty()) {
        ClearArt();
        return _furnitureTrans->SetActive(false);
    }

    auto load = [&](const std::string& what, Function<void(Ref<SceneObject>)> place) {
        // The state of the main art decides for the add-ons as well: BundleUnuse loads in the
        // background, anything else at once. The inner callback copies the request number and
        // place, because this call's locals are gone when it runs.
        if (state != VResourceStatus::BundleUnuse) return place(VResourceManager::CreateSync<SceneObject>(what));
        VResourceManager::CreateAsync<SceneObject>(what, own([=, this](Ref<SceneObject> art) {
            if (gone() || request != _artRequest) return Destroy(art);
            place(art);
        }));
    };
    // The main art is requested first, since placing it runs ClearArt, which empties the add-on
    // roots and sizes _addOnsImages for the indexes used below.
    load(path, [=, this](Ref<SceneObject> art) { PlaceMainArt(art, effect); });
    for (int i = 0; i < addOns.Count(); ++i)
        if (addOnsRoots.Has(i) && addOnsRoots[i])
            load(addOns[i], [=, this](Ref<SceneObject> art) { PlaceAddOn(art, i, effect); });
}

// Walls and floors take a while to paint, and a look that is tried shall be there at once.
void VFurnitureGroupView::PaintLooksAhead() const {
    // Makes a temporary copy of each look, asks for its images to be painted at their template's
    // size, and destroys the copy. Looks without a row or art are skipped.
    if (!groupEntry() || !Painters::AreStarted()) return;
    for (int id : groupEntry()->SelectShow) {
        auto furniture = VTableManager::GetFurnitureByID(id);
        auto art = furniture ? VResourceManager::CreateSync<SceneObject>(furniture->ArtRes) : nullptr;
        if (!art) continue;
        for (auto& image : art->GetBelow<Image>()) Pictures::PaintAhead(image->Shown(), image->Rectangle().Size());
        Destroy(art);
    }
}

std::optional<Box> VFurnitureGroupView::AreaOfLook(Furniture furniture, const Ref<SceneObject>& parent) const {
    // The copy is created under _furnitureTrans so that it is measured where it would really
    // stand.
    auto art = furniture ? VResourceManager::CreateSync<SceneObject>(furniture->ArtRes, _furnitureTrans) : nullptr;
    auto picture = art ? art->Find("image") : nullptr;
    std::optional<Box> area;
    // A look with VFurnitureInfo may move the group when placed, so its area cannot be told from
    // the present position and the result is empty.
    const bool isWhereTheGroupIs = picture && !art->Get<VFurnitureInfo>();
    if (isWhereTheGroupIs) area = GameUtils::GetRelativeBoundRect(parent, picture->Get<Rect>());
    Destroy(art);
    return area;
}

// ---- placing ----

void VFurnitureGroupView::ClearArt() {
    GameUtils::RemoveAllChildren(_furnitureTrans);
    for (auto& root : addOnsRoots) GameUtils::RemoveAllChildrenImmediate(root);
    _furnitureImage = nullptr;
    // One empty slot per add-on, so PlaceAddOn can write by index. _curAddOns must therefore be
    // set before this runs.
    _addOnsImages.assign(_curAddOns.size(), nullptr);
}

void VFurnitureGroupView::PlaceMainArt(const Ref<SceneObject>& art, EffectType effect) {
    // The root may have been switched off by an earlier empty path.
    _furnitureTrans->SetActive(true);
    ClearArt();
    _furnitureImage = ChangeTemplate(art, _furnitureTrans);
    // A first look starts fully transparent; this has to precede PlayEntrance, or it would be seen
    // before its entrance.
    if (art && effect == EffectType::FIRSTTIME) SetArtAlpha(art, 0);
    PlayEntrance(effect);
}

void VFurnitureGroupView::PlaceAddOn(const Ref<SceneObject>& art, int index, EffectType effect) {
    GameUtils::RemoveAllChildren(addOnsRoots[index]);
    _addOnsImages[index] = ChangeTemplate(art, addOnsRoots[index]);
    if (!_addOnsImages[index]) Log::Info("[VFurnitureGroupView] furniture addons maybe mask:" + groupName());
    // With forcePlayFirstTimeFx the add-ons are visible from the start instead of beginning
    // transparent.
    if (art && effect == EffectType::FIRSTTIME && !forcePlayFirstTimeFx) SetArtAlpha(art, 0);
}

// Fits loaded art into its root and returns the image of its "image" child, or null if the art,
// that child or its Image is absent. Art without the child still stays in the root.
Ref<Image> VFurnitureGroupView::ChangeTemplate(const Ref<SceneObject>& art, const Ref<SceneObject>& root) {
    if (!art) return nullptr;
    art->SetActive(true);
    art->SetParent(root);
    if (auto fx = art->Find("fx")) fx->SetActive(false);
    Ref<SceneObject> picture = art->Find("image");
    if (!picture) return nullptr;

    // PositionInfo counts only while the picture sits at its template's origin in x and y. Main
    // art then moves the whole group, an add-on just its own root.
    if (auto info = art->Get<VFurnitureInfo>(); info && Vector2(picture->position) == Vector2{}) {
        if (root == _furnitureTrans)
            MoveGroupTo(info->PositionInfo);
        else
            root->position = info->PositionInfo;
    }
    auto kind = art->Get<VFurnitureEffectType>();
    // While the finished room is presented, flat furniture other than the default starts hidden.
    bool unrollsInTheShow = _roomView && _roomView->isPlayingRoomFinish() && kind && kind->IsFlat() &&
                            !VGameTableTools::IsDeafultFurniture(_data->id(), _curFurnitureName);
    if (unrollsInTheShow) picture->SetActive(false);
    MakeTappable(art, picture);
    return picture->Get<Image>();
}

void VFurnitureGroupView::MoveGroupTo(Vector3 position) {
    // The old position minus the new one, added to the buttons so that they stay put. Moving the
    // group from (100, 0) to (130, 20) gives (-30, -20); an icon at (0, 50) becomes (-30, 30),
    // still at (100, 50) in the group's parent.
    Vector3 back = std::exchange(object->position, position) - position;
    for (const char* name : {"outline_button", "icon_button"})
        if (auto stays = object->Find(name)) stays->position += back;
}

static bool isAnimated(const Ref<SceneObject>& picture) {
    auto tag = picture->Get<VFurnitureImgTag>();
    return tag && tag->isAnimImg == VFurnitureImgTag::InitedBool::True;
}

void VFurnitureGroupView::MakeTappable(const Ref<SceneObject>& art, const Ref<SceneObject>& picture) {
    // Taps are attached before the parts are lifted out below, while they can still be found under
    // the picture.
    for (auto& part : picture->GetBelow<Image>(true)) AddButton(part->object, true);
    AddButton(art->Find("click"), false);
    if (isAnimated(picture)) return;
    // Still parts become siblings directly behind the picture, in their old order: with the
    // picture at index 1, two of them get 2 and 3. Animated parts stay, as do all parts of an
    // animated picture.
    int index = picture->SiblingIndex();
    for (auto& part : picture->Children()) {
        if (isAnimated(part)) continue;
        part->MoveBelow(art);
        part->SetSiblingIndex(++index);
    }
}

// ---- art that is not downloaded ----

void VFurnitureGroupView::ShowNotReadyFurniture(const std::string& path) {
    if (!groupEntry()) return;
    if (groupEntry()->IsUseDefault == 1)
        SetToDefaultFurniture();
    else
        ShowArtOf(nullptr, false, EffectType::NONE);
    AddDownloadingIconButton();
    // The name is stored last because showing the default or nothing clears it.
    if (auto bundle = VResourceManagerEx::GetResourceInfoForAssetName(path))
        _downloadingBundleName = bundle->AssetBundleName.FullName();
}

void VFurnitureGroupView::AddDownloadingIconButton() {
    // Repeated calls keep the one button. It takes the icon's parent and position, so the icon
    // button must exist by now.
    if (_downloadingButtonTrans) return;
    _downloadingButtonTrans =
        VResourceManager::CreateSync<SceneObject>("Icon/Fur_Missing_Icon", _iconButtonTrans->Parent());
    if (!_downloadingButtonTrans) return;
    _downloadingButtonTrans->position = _iconButtonTrans->position;
    AddButton(_downloadingButtonTrans, false);
}

bool VFurnitureGroupView::IsDisplayDownloading() const {
    return _downloadingButtonTrans && _downloadingButtonTrans->ActiveItself();
}

void VFurnitureGroupView::OnResourceDownloadDone(const std::string& bundleName) {
    if (!bundleName.empty() && bundleName == _downloadingBundleName) {
        // The button and the pause must go before UpdateUI, so that the redraw starts without
        // either.
        Destroy(_downloadingButtonTrans);
        PauseUpdateUI(false);
        UpdateUI(true, false);
    }
    if (_iconDownloadTrans && _iconDownloadTrans->Active()) SetIconDownloadState(GetFurnitureGroupStatus());
}

// ---- masks of add-ons: two never nest ----

void VFurnitureGroupView::RefreshMaskNextFrame() {
    if (addOnsRoots.empty()) return;
    // Delayed so that add-ons loaded at once are already in their roots when these are examined.
    After(0, [this] {
        for (auto& root : addOnsRoots) RefreshFurnitureMask(root, false);
    });
}

void VFurnitureGroupView::RefreshFurnitureMask(const Ref<SceneObject>& root, bool removeAllChild) {
    if (!root) {
        return Log::Warning("VFurnitureGroupView RefreshFurnitureMask addOnsRoot is null furName {0}",
                            _data ? std::to_string(_data->id()) : "unknown");
    }
    auto mask = root->Get<Mask>();
    if (!mask) return;
    // Only the first child is examined, and it must be active. If it or anything below it has a
    // mask, the root's own is switched off; an empty root keeps its mask on.
    bool artHasItsOwn =
        root->ChildCount() > 0 && root->Child(0)->ActiveItself() && !root->Child(0)->GetBelow<Mask>().empty();
    mask->SetEnabled(removeAllChild || !artHasItsOwn);
}
