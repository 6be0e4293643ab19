/*
 * Keeps one furniture group of a room in step with its record. SetData stores the record, and
 * UpdateUI decides from it, the room's mode and a running story what appears. Furniture goes
 * through SetFurniture to SetFurnitureByName, which hands the art on or, while its bundle is still
 * to come, shows the default look or nothing, with a download button. The awaited bundle's name is
 * kept until OnResourceDownloadDone matches it and draws anew. Taps end in OnClickButton, which
 * selects the group after the key, mode and download checks. Wake must run first, since it creates
 * the parts used throughout.
 */
#include "game/room/VFurnitureGroupView.h"

#include "game/events/Ask.h"
#include "game/festival/VFestivalGiftData.h"
#include "game/home/chapters/VRoomChapterHelper.h"
#include "game/home/records/FurniturePrices.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/room/FurnitureTags.h"
#include "game/room/RoomPictures.h"
#include "game/room/VDecorationMarks.h"
#include "game/room/VFurnitureArt.h"
#include "game/room/VFurnitureGroupIcon.h"
#include "game/room/VFurnitureHighlight.h"
#include "game/room/VFurniturePalaceKey.h"
#include "game/room/VLookEntrance.h"
#include "game/room/VRoomView.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Rects.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/ui/scroll/VSelectableUnit.h"

TYPE_NAME(VFurnitureGroupView, "VFurnitureGroupView");

void VFurnitureGroupView::Wake() {
    _art = object->Add<VFurnitureArt>();
    _entrance = object->Add<VLookEntrance>();
    _highlight = object->Add<VFurnitureHighlight>();
    _icon = object->Add<VFurnitureGroupIcon>();
    _marks = object->Add<VDecorationMarks>();
    _palaceKey = object->Add<VFurniturePalaceKey>();
    // Init has to come before Wake for the icon to be moved here. Without a room view the parts
    // still exist, but the icon is not given its new parent.
    if (!_roomView) return;
    Log::Info("Fur UpdateIconParent Start");
    _icon->UpdateIconParent(_roomView->IconParentTransform()->Find(groupName()));
}

// ---- the record ----

void VFurnitureGroupView::SetData(Ref<VFurnitureGroupData> data) {
    // Throws before the old record is replaced, so a failed call leaves the view as it was.
    if (!data) throw Error("家具组数据为空:" + groupName());
    _data = data;
    UpdateGift();  // nothing tells of it again when the room is loaded anew
    UpdateUI();
    _icon->SetIcon();
}

// Null both without a record and when the record has no row, so a caller that has tested
// groupEntry() may also use _data.
Row<VTableFurnitureGroup::Entry> VFurnitureGroupView::groupEntry() const { return _data ? _data->entry() : nullptr; }
bool VFurnitureGroupView::IsGroup(int groupId) const { return _data && _data->id() == groupId; }
bool VFurnitureGroupView::IsInDecorationMode() const { return _roomView && _roomView->IsDecorationMode(); }

void VFurnitureGroupView::On(GameEvents::ResourceBundleDownloadDone&) {
    // Which bundle arrived is not looked at; a visible download button is reason enough to check
    // the art's state again.
    if (_icon->IsDisplayDownloading()) Refresh();
}

void VFurnitureGroupView::On(GameEvents::FrunitureGroupViewUpdate& e) {
    if (IsGroup(e.furnitureGroupId)) Refresh();
}

void VFurnitureGroupView::Refresh() {
    // Stricter than UpdateUI, which only logs a missing row: an update for a group without one is
    // an error.
    if (!groupEntry()) throw Error("家具组配置为空:" + groupName());
    UpdateUI();
    _icon->UpdateRedPoint();
}

bool VFurnitureGroupView::CheckMoneyEnoughFurnitureGroup() const {
    auto row = groupEntry();
    // A special price is not compared with a balance here, so such a group never counts as
    // affordable.
    if (!row || _data->decorated() || IsInDecorationMode() || PriceKindOf(row) == PriceKind::Special) return false;
    int itemId = CurrencyItemOf(row);
    int64_t balance = Ask<GameEvents::GetCurrencyCount, int64_t>(itemId);
    Log::Info("CheckMoneyEnoughFurnitureGroup itemId:{0} currencyCount:{1} priceNum:{2} id:{3}", itemId, balance,
              row->PriceNum, row->Id);
    // The exact price is enough: with a price of 500, a balance of 500 gives true and 499 gives
    // false.
    return balance >= row->PriceNum;
}

VResourceStatus VFurnitureGroupView::GetFurnitureGroupStatus() const {
    if (!groupEntry()) return VResourceStatus::None;
    // The least ready look decides. Ready, waiting, ready gives DownloadWait; ready, waiting,
    // downloading gives Downloading, which ends the search at once. Ids without a furniture row
    // are skipped, and other states do not change the result.
    auto all = VResourceStatus::BundleReady;
    for (int id : groupEntry()->SelectShow) {
        auto furniture = VTableManager::GetFurnitureByID(id);
        if (!furniture) continue;
        VResourceStatus one = VResourceManagerEx::CheckAssetState(furniture->ArtRes);
        if (one == VResourceStatus::Downloading) return one;
        if (one == VResourceStatus::DownloadWait) all = one;
    }
    return all;
}

// ---- a festival's gift ----

void VFurnitureGroupView::On(FestivalGiftPorp::FestivalGiftInfo& e) {
    if (!groupEntry() || !VRoomChapterHelper::IsInMySweetHome()) return;
    // A room id below 1 addresses every room, and the furniture group id is then ignored. With
    // room 3 and group 12, only group 12 of room 3 goes on.
    const bool isOfAllRooms = e.roomId < 1;
    if (!isOfAllRooms && (e.roomId != groupEntry()->RoomId || !IsGroup(e.furnitureGroupId))) return;
    UpdateGift();
    UpdateUI(false);  // a look may be on trial
}

void VFurnitureGroupView::UpdateGift() {
    const Ptr<VFestivalGiftData> gifts = VUserData::Current()->festivalGiftData.get();
    // The row is tested first because _data is used further along the same condition. The result
    // is only stored; UpdateUI is what draws it.
    _showGift = groupEntry() && VRoomChapterHelper::ShowsGifts(gifts) &&
                gifts->IsGiftFurnitureGroup(groupEntry()->RoomId, _data->id());
}

// Hides the mark but leaves _showGift as it is, so the next UpdateUI brings the mark back if the
// gift still waits.
void VFurnitureGroupView::HideGift() { _icon->ShowGift(false); }

// ---- what it shows ----

void VFurnitureGroupView::UpdateUI(bool needRefreshFurniture, bool hideIcon) {
    // A pause holds back everything below, even whether the group is visible. Nothing is queued:
    // the caller that lifts the pause has to call UpdateUI itself.
    if (pauseUpdateUI) return;
    if (!groupEntry()) return Log::Info("The furniture group view {0} has no group data.", groupName());
    // Decoration mode shows groups that their record would hide. A group that stays hidden returns
    // below, before any furniture is loaded for it.
    object->SetActive(_data->visible() || IsInDecorationMode());
    if (!object->ActiveItself()) return;
    // This puts the record's furniture back, replacing a look on trial, which is why callers can
    // decline it. It must precede the outline's test below, because it may add the download button
    // and take the picture away.
    if (needRefreshFurniture) SetFurniture(nullptr, EffectType::NONE);
    _icon->ShowGift(_showGift);

    if (VRoomChapterHelper::IsInMySweetHome()) {
        const bool storyRunning = Ask<GameEvents::HasStoryRunning>();
        const bool shows = !storyRunning && !hideIcon;
        // The outline needs a spot with no furniture at all, not even a default one, that is not
        // locked and whose preceding furniture is in place.
        const bool isEmptySpot = !GetFurnitureEntry() && !_data->locked() && _data->PreFurDecorated();
        // Missing art brings the outline regardless of story or hideIcon. With a story running,
        // shows is false, yet a group with a download button and no picture is still outlined.
        const bool artIsMissing = _icon->HasDownloadingIconButton() && !_art->Picture();
        _icon->SetIconVisible({.icon = shows && (_showGift || _data->iconVisible()),
                               .outline = (shows && isEmptySpot) || artIsMissing,
                               .download = true});
        _marks->UpdateInDecorationUi();
        _palaceKey->SetPalaceKeyVisible(!storyRunning && !IsInDecorationMode());
    } else {
        // In someone else's home there is nothing to buy or choose, so icon and outline stay off
        // and only the download button is allowed.
        _icon->SetIconVisible({.download = true});
        _palaceKey->SetPalaceKeyVisible(false);
    }
    _icon->UpdateCanBuyUi();
}

void VFurnitureGroupView::UpdateRoomView() { _roomView->UpdateFurnitureGroups(this); }

void VFurnitureGroupView::HideAllUIs() {
    _icon->SetIconVisible({});
    if (IsInDecorationMode()) _marks->AppearAnew();
}

Vector3 VFurnitureGroupView::GetIconWorldPos() const {
    // Without an icon button the answer is the origin, which a caller cannot tell from a real
    // position there.
    return _icon->Button() ? _icon->Button()->WorldPosition() : Vector3{};
}

// A visible icon takes precedence: even with a picture loaded, the group then counts as
// represented by its icon.
bool VFurnitureGroupView::ShowsFurniture() const { return !_icon->IsShown() && _art->Picture(); }

Box VFurnitureGroupView::GetBoundRect(const Ref<SceneObject>& parent) const {
    const Ref<SceneObject> shown = ShowsFurniture() ? _art->Picture()->object : _icon->ButtonOrOutline();
    return GameUtils::GetRelativeBoundRect(parent, shown->Get<Rect>());
}

// ---- its furniture ----

static List<std::string> addOnsOf(VFurnitureGroupView::Furniture furniture) {
    List<std::string> paths;
    if (!furniture) return paths;
    for (auto& path : furniture->ArtResAddons)
        if (!GameUtils::IsConfigStringNull(path)) paths.push_back(path);
    return paths;
}

VFurnitureGroupView::Furniture VFurnitureGroupView::GetFurnitureEntry() const {
    if (!groupEntry()) return nullptr;
    // The chosen look comes first, then the first look for a decorated group in someone else's
    // home, and last the group's default, which may not exist.
    if (Furniture chosen = _data->decoratedFurnitureEntry()) return chosen;
    constexpr int firstLook = 1;  // for a friend's furniture whose look was never chosen
    if (_data->decorated() && !VRoomChapterHelper::IsInMySweetHome())
        return _data->getDecoratedFurnitureEntry(firstLook);
    return VTableManager::GetFurnitureByID(groupEntry()->DefaultShow);
}

void VFurnitureGroupView::UpdateDecoratedFurniture(Furniture furniture, EffectType effect) {
    if (_data) SetFurniture(furniture, effect);
}

void VFurnitureGroupView::SetFurniture(Furniture furniture, EffectType effect) {
    // Null asks for the record's furniture. If that is null too, the path is empty and the art
    // part is told to show nothing.
    if (!furniture) furniture = GetFurnitureEntry();
    SetFurnitureByName(furniture ? furniture->ArtRes : "", addOnsOf(furniture), effect);
}

void VFurnitureGroupView::ShowPreviewDecoratedFuniture(const std::string& preview, EffectType effect) {
    if (!_data) return;
    // An empty preview ends the trial and returns to the record's furniture. Otherwise just the
    // main art is exchanged: the add-ons remain those of the current furniture, and the record is
    // untouched.
    if (preview.empty()) return SetFurniture(nullptr, effect);
    SetFurnitureByName(preview, addOnsOf(GetFurnitureEntry()), effect);
}

void VFurnitureGroupView::SetFurnitureByName(const std::string& path, const List<std::string>& addOns,
                                             EffectType effect) {
    // Each new request forgets the bundle awaited before, so its late arrival does not trigger a
    // redraw for furniture no longer wanted.
    _downloadingBundleName.clear();
    if (!path.empty() && IsStillToCome(VResourceManagerEx::CheckAssetState(path))) return ShowNotReadyFurniture(path);
    _art->Show(path, addOns, effect);
}

// Goes to the art part directly, without asking whether the art is downloaded. Through
// SetFurnitureByName, a default that is itself still to come would lead back to
// ShowNotReadyFurniture and here again without end.
void VFurnitureGroupView::SetToDefaultFurniture() {
    if (!groupEntry()) return;
    _downloadingBundleName.clear();
    const Furniture furniture = VTableManager::GetFurnitureByID(groupEntry()->DefaultShow);
    _art->Show(furniture ? furniture->ArtRes : "", addOnsOf(furniture), EffectType::NONE);
}

void VFurnitureGroupView::ShowNotReadyFurniture(const std::string& path) {
    if (!groupEntry()) return;
    if (groupEntry()->IsUseDefault == 1)
        SetToDefaultFurniture();
    else
        _art->Show("", {}, EffectType::NONE);
    _icon->AddDownloadingIconButton();
    // Stored last, because SetToDefaultFurniture above clears the name.
    if (auto bundle = VResourceManagerEx::GetResourceInfoForAssetName(path))
        _downloadingBundleName = bundle->AssetBundleName.FullName();
}

void VFurnitureGroupView::OnResourceDownloadDone(const std::string& bundleName) {
    // No awaited bundle is kept as an empty name, so an empty argument must be ruled out or it
    // would match.
    if (!bundleName.empty() && bundleName == _downloadingBundleName) {
        // The button goes before UpdateUI, which takes its presence as a sign of missing art. The
        // pause is lifted for the same call, which would otherwise return at once.
        _icon->RemoveDownloadingIconButton();
        PauseUpdateUI(false);
        UpdateUI();
    }
    // Runs for any finished bundle, since the icon's state depends on all looks of the group, not
    // just the awaited one.
    _icon->RefreshDownloadState();
}

const std::string& VFurnitureGroupView::ShownArt() const { return _art->Path(); }

// ---- taps ----

void VFurnitureGroupView::AddButton(const Ref<SceneObject>& root, bool pixelClick) {
    Ref<Graphic> graphic = root ? root->Get<Graphic>() : nullptr;
    // Roots without a graphic are passed over silently, so callers may hand in optional children
    // unchecked.
    if (!graphic) return;
    try {
        ListenForTaps(graphic, pixelClick);
    } catch (const std::exception& error) {
        // Rethrown with the group's id, or -1 before there is a record, so that the faulty
        // configuration can be found.
        throw Error(Format("家具组{0}的配置或者资源有错! Message:{1}", _data ? _data->id() : -1, error.what()));
    }
}

void VFurnitureGroupView::ListenForTaps(const Ref<Graphic>& graphic, bool pixelClick) {
    const Ref<SceneObject> root = graphic->object;
    graphic->raycastTarget = true;
    auto tag = root->Get<VFurnitureTag>();
    // A tag on the object can ask for pixel clicks even where the caller did not.
    if (!pixelClick && !(tag && tag->pixelClick)) {
        Listen(root->GetOrAdd<Button>()->onClick, [this] { OnClickButton(); });
        return;
    }
    if (auto image = graphic.as<Image>()) image->hitAlpha = 0.1f;
    // A plain button goes, leaving the selectable unit to answer the tap.
    if (auto button = root->Get<Button>()) Destroy(button);
    // In decoration mode the marks are tapped, not the furniture.
    root->GetOrAdd<VSelectableUnit>()->clickCallback = loose([view = Ref(this)] {
        if (view && !view->IsInDecorationMode()) view->OnClickButton();
    });
}

void VFurnitureGroupView::OnClickButton() {
    if (!_data) return;
    // A key that can be taken uses up the tap. Below, the download check runs only for a
    // selectable group, so a locked one brings no download prompt.
    if (_palaceKey->CanBeTaken()) return _palaceKey->CollectPalaceKey();
    if (IsSelectableOrTell() && IsDownloadedOrTell()) _roomView->SelectFurniture(this);
}

// A group that cannot be selected does what else a tap means in this mode.
bool VFurnitureGroupView::IsSelectableOrTell() {
    const bool hasLook = _data->decorated();
    if (IsInDecorationMode()) {
        if (!hasLook) ShowTipWithTitle(_data->unlocked() ? "TID_CODE_NOT_BOUGHT_TIPS" : "TID_CODE_LOCK_TIPS");
        return hasLook;
    }
    // Outside toy mode a group needs no look to be selected; being unlocked for purchase is
    // enough. In toy mode the answer is always false, and a tap plays with the toy or explains why
    // not.
    if (!_roomView->IsToyMode()) return !_data->locked();
    if (!hasLook)
        ShowTipWithTitle(_roomView->RoomType() == "pet" ? "TID_CODE_PET_ROOM_TIPS" : "TID_CODE_LOCK_TIPS");
    else if (auto toy = _data->decoratedFurnitureEntry())
        Send(GameEvents::PlayPetToyAnimation::Create(toy->Id, _data->id()));
    return false;
}

// When its bundles are still to come they go first now, and the player is told.
bool VFurnitureGroupView::IsDownloadedOrTell() {
    if (!_icon->HasDownloadingIconButton()) {
        // A group not yet bought can be selected without its looks being downloaded.
        if (!_data->unlocked()) return true;
        bool waits = IsStillToCome(GetFurnitureGroupStatus());
        // The icon shows Downloading even if the bundles merely wait, because the request below
        // moves them to the front.
        _icon->SetIconDownloadState(waits ? VResourceStatus::Downloading : VResourceStatus::BundleReady);
        if (!waits) return true;
    }
    Send(GameEvents::ResourceSetFurnitureGroupBundlesToTop::Create(_data->id()));
    GameUtils::Prompt("TID_CODE_FURNITURE_RESOURCE_DOWNLOADING");
    return false;
}

void VFurnitureGroupView::ShowTipWithTitle(const std::string& tip) const {
    // The group's title is localized first and then inserted into the localized tip. The row must
    // exist.
    GameUtils::Prompt(GameUtils::Localization(tip, GameUtils::Localization(groupEntry()->Title)));
}

void VFurnitureGroupView::SetSelected(bool selected) {
    // Painting ahead happens only on the change to selected; repeated calls restart just the
    // breathing.
    if (selected && !_isSelected) _art->PaintLooksAhead();
    _isSelected = selected;
    if (selected)
        _highlight->PlayImageBreathingAnim();
    else
        _highlight->StopImageBreathingAnim();
}

void VFurnitureGroupView::ShowFurnitureOutline() {
    if (_isSelected) _highlight->PlayImageBreathingAnim();
}
