/*
 * Replaces the art that stands for a furniture group, together with its add-ons. Show numbers each
 * change and loads the arts, at once or in the background; PlaceMainArt and PlaceAddOn then put
 * them in through ChangeTemplate, which positions them and makes them tappable. PlaceMainArt
 * empties the add-on roots and sizes the list of their images, so it has to run before PlaceAddOn.
 * The former art may stay behind the new one until that is painted.
 */
#include "game/room/VFurnitureArt.h"

#include "engine/core/Clock.h"
#include "engine/ui/Mask.h"
#include "engine/view/Arrivals.h"
#include "engine/view/Painters.h"
#include "engine/view/Pictures.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/ArtImages.h"
#include "game/room/FurnitureTags.h"
#include "game/room/VLookEntrance.h"
#include "game/room/VRoomView.h"
#include "game/runtime/GameUtils/Rects.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/tables/VGameTableTools.h"

// New art is appended, so the last child is the current one even while a former look still stands
// before it.
static Ref<SceneObject> lastChildOf(const Ref<SceneObject>& root) {
    return root && root->ChildCount() > 0 ? root->Child(root->ChildCount() - 1) : nullptr;
}

void VFurnitureArt::Wake() {
    _furnitureTrans = object->Find("furniture");
    if (!_furnitureTrans) _furnitureTrans = SceneObject::Make("furniture", object);
}

// ---- what is there ----

List<Ref<Image>> VFurnitureArt::Pictures() const {
    List<Ref<Image>> pictures;
    for (auto& image : _addOnsImages)
        if (image) pictures.push_back(image);
    if (_furnitureImage) pictures.push_back(_furnitureImage);
    return pictures;
}

Ref<SceneObject> VFurnitureArt::Main() const { return lastChildOf(_furnitureTrans); }

List<Ref<SceneObject>> VFurnitureArt::MainAndAddOns() const {
    List<Ref<SceneObject>> arts;
    if (auto art = Main()) arts.push_back(art);
    for (auto& root : Group().addOnsRoots)
        if (auto art = lastChildOf(root)) arts.push_back(art);
    return arts;
}

Ref<SceneObject> VFurnitureArt::PutBehind(Furniture furniture) {
    auto behind = VResourceManager::CreateSync<SceneObject>(furniture->ArtRes, _furnitureTrans);
    // Index 0 keeps it from being the last child, which Main takes for the current art.
    if (behind) behind->SetSiblingIndex(0);
    return behind;
}

// ---- loading ----

void VFurnitureArt::Show(const std::string& path, const List<std::string>& addOns, VFurnitureEntrance entrance) {
    // The path alone decides whether something changed: with the same one only the entrance is
    // played, and the add-ons are not compared.
    if (!path.empty() && path == _curFurnitureName) return Group().Entrance()->Play(entrance);
    _curFurnitureName = path;
    _curAddOns = addOns;
    // If look A starts loading as change 4 and B follows as change 5, A finds 4 != 5 when it
    // arrives and is destroyed. An empty path counts as a change too, so late arrivals can't
    // refill a cleared place.
    const int change = ++_changes;
    RefreshMaskNextFrame();
    if (path.empty()) {
        ClearArt();
        return _furnitureTrans->SetActive(false);
    }

    // The state of the main art decides for the add-ons as well, so they are loaded the same way.
    // If it is loaded, everything is placed before Show returns.
    const bool isLoaded = VResourceManagerEx::CheckAssetState(path) != VResourceStatus::BundleUnuse;
    auto load = [&](const std::string& what, Function<void(Ref<SceneObject>)> place) {
        if (isLoaded) return place(VResourceManager::CreateSync<SceneObject>(what));
        VResourceManager::CreateAsync<SceneObject>(what, own([=, this](Ref<SceneObject> art) {
            if (gone() || change != _changes) return Destroy(art);
            place(art);
        }));
    };
    load(path, [=, this](Ref<SceneObject> art) { PlaceMainArt(art, entrance); });
    const auto& roots = Group().addOnsRoots;
    // Add-on i belongs to root i; one without a root is not loaded.
    for (int i = 0; i < addOns.Count(); ++i)
        if (roots.Has(i) && roots[i])
            load(addOns[i], [=, this](Ref<SceneObject> art) { PlaceAddOn(art, i, entrance); });
}

// Walls and floors take a while to paint, and a look that is tried shall be there at once.
void VFurnitureArt::PaintLooksAhead() const {
    auto group = Group().groupEntry();
    if (!group || !Painters::AreStarted()) return;
    for (int id : group->SelectShow) {
        auto furniture = VTableManager::GetFurnitureByID(id);
        // The copy is made only to learn which pictures it shows and at what size, and goes away
        // again.
        auto art = furniture ? VResourceManager::CreateSync<SceneObject>(furniture->ArtRes) : nullptr;
        if (!art) continue;
        for (auto& image : art->GetBelow<Image>()) Pictures::PaintAhead(image->Shown(), image->Rectangle().Size());
        Destroy(art);
    }
}

std::optional<Box> VFurnitureArt::AreaOfLook(Furniture furniture, const Ref<SceneObject>& parent) const {
    // Stands under the real parent for a moment, so that its rectangle is measured where the look
    // would be.
    auto art = furniture ? VResourceManager::CreateSync<SceneObject>(furniture->ArtRes, _furnitureTrans) : nullptr;
    auto picture = art ? art->Find("image") : nullptr;
    std::optional<Box> area;
    const bool isWhereTheGroupIs = picture && !art->Get<VFurnitureInfo>();
    if (isWhereTheGroupIs) area = GameUtils::GetRelativeBoundRect(parent, picture->Get<Rect>());
    Destroy(art);
    return area;
}

// ---- placing ----

void VFurnitureArt::ClearAddOns() {
    for (auto& root : Group().addOnsRoots) GameUtils::RemoveAllChildrenImmediate(root);
    // One empty slot for each wanted add-on, so PlaceAddOn can write by index in whatever order
    // they arrive. Pictures skips the slots that are still empty.
    _addOnsImages.assign(_curAddOns.size(), nullptr);
}

void VFurnitureArt::ClearArt() {
    GameUtils::RemoveAllChildren(_furnitureTrans);
    _furnitureImage = nullptr;
    ClearAddOns();
}

// A floor takes a while to paint, and behind it there is nothing.
static void removeWhenSeen(const List<Ref<SceneObject>>& former, const Ref<SceneObject>& next) {
    auto remove = [former] {
        for (auto& look : former) Destroy(look);
    };
    if (!next || !IsStillComing(*next)) return remove();
    constexpr double patience = 3;
    // Started at real time 10, the wait ends when the new art is painted or destroyed, or once the
    // clock is past 13, so a picture that never comes can't keep the former looks forever.
    auto isSeen = [next, latest = Clock::realTime + patience] {
        return !next || !IsStillComing(*next) || Clock::realTime > latest;
    };
    RoutineExtensions::DoUntil(loose(remove), loose(isSeen));
}

void VFurnitureArt::PlaceMainArt(const Ref<SceneObject>& art, VFurnitureEntrance entrance) {
    _furnitureTrans->SetActive(true);
    ClearAddOns();
    // Listed before the new art joins them, or it would be removed along with the former ones.
    const List<Ref<SceneObject>> former = _furnitureTrans->Children();
    _furnitureImage = ChangeTemplate(art, _furnitureTrans);
    // Made invisible before the entrance starts, which fades it in.
    if (art && entrance == VFurnitureEntrance::FIRSTTIME) SetArtAlpha(art, 0);
    removeWhenSeen(former, art);
    Group().Entrance()->Play(entrance);
}

void VFurnitureArt::PlaceAddOn(const Ref<SceneObject>& art, int index, VFurnitureEntrance entrance) {
    const Ref<SceneObject> root = Group().addOnsRoots[index];
    GameUtils::RemoveAllChildren(root);
    _addOnsImages[index] = ChangeTemplate(art, root);
    if (!_addOnsImages[index]) Log::Info("[VFurnitureGroupView] furniture addons maybe mask:" + Group().groupName());
    // With forcePlayFirstTimeFx the others have begun to fade in, and nothing would bring this one back.
    if (art && entrance == VFurnitureEntrance::FIRSTTIME && !Group().forcePlayFirstTimeFx) SetArtAlpha(art, 0);
}

Ref<Image> VFurnitureArt::ChangeTemplate(const Ref<SceneObject>& art, const Ref<SceneObject>& root) {
    if (!art) return nullptr;
    art->SetActive(true);
    art->SetParent(root);
    if (auto fx = art->Find("fx")) fx->SetActive(false);
    Ref<SceneObject> picture = art->Find("image");
    if (!picture) return nullptr;

    // A picture that was moved within its art already stands where it belongs.
    if (auto info = art->Get<VFurnitureInfo>(); info && Vector2(picture->position) == Vector2{}) {
        // The main art takes the whole group to its place, an add-on only its own root.
        if (root == _furnitureTrans)
            MoveGroupTo(info->PositionInfo);
        else
            root->position = info->PositionInfo;
    }
    // Only the picture is hidden; the art stays active.
    if (WaitsForItsShow(art)) picture->SetActive(false);
    MakeTappable(art, picture);
    return picture->Get<Image>();
}

// In the show of a finished room it is unrolled later.
bool VFurnitureArt::WaitsForItsShow(const Ref<SceneObject>& art) const {
    auto room = Group().GetRoomView();
    auto kind = art->Get<VFurnitureEffectType>();
    // Applies to floors, rugs and walls, but not to the default look of the group.
    return room && room->isPlayingRoomFinish() && kind && kind->IsFlat() &&
           !VGameTableTools::IsDeafultFurniture(Group().GetData()->id(), _curFurnitureName);
}

void VFurnitureArt::MoveGroupTo(Vector3 position) {
    // Moving the group would drag its two buttons along, so they are shifted back by the same
    // amount. From x 100 to x 130, back is -30, and a button at local x 20 goes to -10, where it
    // was before in an unscaled group.
    Vector3 back = std::exchange(object->position, position) - position;
    for (const char* name : {"outline_button", "icon_button"})
        if (auto stays = object->Find(name)) stays->position += back;
}

static bool isAnimated(const Ref<SceneObject>& picture) {
    auto tag = picture->Get<VFurnitureImgTag>();
    return tag && tag->isAnimImg == VFurnitureImgTag::InitedBool::True;
}

void VFurnitureArt::MakeTappable(const Ref<SceneObject>& art, const Ref<SceneObject>& picture) {
    // Has to come before the parts move out below, as it looks for them under the picture.
    for (auto& part : picture->GetBelow<Image>(true)) Group().AddButton(part->object, true);
    Group().AddButton(art->Find("click"), false);
    if (isAnimated(picture)) return;
    // Parts follow the picture in their old order: with the picture at 1, two parts go to 2 and 3.
    // Animated parts stay under it and use up no index.
    int index = picture->SiblingIndex();
    for (auto& part : picture->Children()) {
        if (isAnimated(part)) continue;
        part->MoveBelow(art);
        part->SetSiblingIndex(++index);
    }
}

// ---- masks of add-ons: two never nest ----

void VFurnitureArt::RefreshMaskNextFrame() {
    if (Group().addOnsRoots.empty()) return;
    // Show calls this before it loads; a frame later, art that was loaded at once already stands
    // in its root.
    After(0, [this] {
        for (auto& root : Group().addOnsRoots) RefreshFurnitureMask(root);
    });
}

void VFurnitureArt::RefreshFurnitureMask(const Ref<SceneObject>& root) {
    if (!root) {
        auto group = Group().GetData();
        return Log::Warning("VFurnitureGroupView RefreshFurnitureMask addOnsRoot is null furName {0}",
                            group ? std::to_string(group->id()) : "unknown");
    }
    auto mask = root->Get<Mask>();
    if (!mask) return;
    // A root whose first child is active and has a mask somewhere below turns its own off. It is
    // on again when that child has none or the root is empty.
    bool artHasItsOwn =
        root->ChildCount() > 0 && root->Child(0)->ActiveItself() && !root->Child(0)->GetBelow<Mask>().empty();
    mask->SetEnabled(!artHasItsOwn);
}
