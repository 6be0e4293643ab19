#include "game/shell/profile/VMainChangeNewAvatarDialog.h"

#include "game/level/VEraseManager.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VUserDataUtils.h"
#include "game/resources/VResourceManager.h"
#include "game/room/EnterRoomReason.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/VTimerManager.h"
#include "game/shell/popup/AfterDisappearing.h"
#include "game/shell/profile/VMainRaceChangeNameDialog.h"
#include "game/ui/ProtectScreen.h"
#include "game/ui/VCommonEmptyDialog.h"
#include "game/ui/VUIManager.h"
#include "game/ui/widgets/VTabsDefault.h"

TYPE_NAME(VMainChangeNewAvatarDialog, "Main_Change_New_Avatar_Dialog");
TYPE_NAME(VMainChangeNewAvatarDialog, "Main_Change_New_Frame_Dialog");

void VMainChangeNewAvatarDialog::ShowNewOf(const Set<int>& itemIds, double secondsUntilFirst) {
    List<Item> items;
    for (int itemId : itemIds) {
        auto item = VTableManager::GetItemByID(itemId);
        const VItemType kind = VUserDataUtils::GetSubType(item);
        if (kind == VItemType::HEAD_SCULPTURE || kind == VItemType::HEAD_FRAME) items.push_back(item);
    }
    if (items.empty()) return;
    Set<std::string> screens;
    for (auto& dialog : VUIManager::Dialogs()) screens.Add(dialog->dialogName);
    RoutineExtensions::Execute(ShowWhenBack(std::move(items), std::move(screens), secondsUntilFirst));
}

// Who has gone on meanwhile, perhaps into a level, sees them when he is back on one of these.
Routine VMainChangeNewAvatarDialog::ShowWhenBack(List<Item> items, Set<std::string> screens, double secondsUntilFirst) {
    auto isBack = [&] {
        auto top = VUIManager::GetTop();
        return top && screens.Has(top->dialogName) && !VMatch3::VEraseManager::IsInM3() && !IsScreenProtected();
    };
    const SamePlayer same;
    co_await Seconds(secondsUntilFirst);
    while (same && !isBack()) co_await NextFrame();
    if (same) PopHeadOrFrame(std::move(items));
}

void VMainChangeNewAvatarDialog::Show(const List<Item>& items, Callback<> whenClosed) {
    bool isPicture = VUserDataUtils::GetSubType(items.front()) == VItemType::HEAD_SCULPTURE;
    auto name = isPicture ? "Main_Change_New_Avatar_Dialog" : "Main_Change_New_Frame_Dialog";
    auto dialog = VUIManager::PushDialog<VMainChangeNewAvatarDialog>(name);
    dialog->_whenClosed = std::move(whenClosed);
    dialog->Init(items);
}

void VMainChangeNewAvatarDialog::ShowNewAvatarDialog(double delay, List<Item> items) {
    auto cover = VUIManager::PushDialog<VCommonEmptyDialog>("Common_Empty_Dialog");
    cover->TurnOnBlockClick();
    auto once = loose([cover, items] {
        engine::guard("ShowNewAvatarDialog", [&] { Show(items); });  // the cover must go in any case
        if (cover) cover->OnClose();
        return true;
    });
    VelSDK::VTimerManager::Instance()->ScheduleTimedCallback(delay, once);
}

void VMainChangeNewAvatarDialog::PopHeadOrFrame(List<Item> items) {
    if (items.empty()) return;
    auto item = items.Take(items.size() - 1);
    Show({item}, loose([items] { PopHeadOrFrame(items); }));
}

void VMainChangeNewAvatarDialog::Wake() {
    // Its own signals call this, so the dialog is still there.
    AfterDisappearing(this, loose([this] { std::exchange(_whenClosed, nullptr)(); }));
}

void VMainChangeNewAvatarDialog::Init(const List<Item>& items) {
    if (items.Count() > AvatarList.Count())
        Log::Error("<ChangeAvatar> Dialog Doesn't Support {0} Items, Only {1} Slots Available!", items.Count(),
                   AvatarList.Count());
    for (int i = 0; i < AvatarList.Count(); ++i) {
        if (items.Has(i))
            InitAvatar(AvatarList[i], items[i]);
        else
            HideAvatar(AvatarList[i]);
    }
}

void VMainChangeNewAvatarDialog::InitAvatar(const AvatarNode& slot, Item item) {
    slot.AvatarRoot->SetActive(true);
    int id = 0;
    TryParse(item->TypeParam, id);
    const VItemType kind = VUserDataUtils::GetSubType(item);
    (kind == VItemType::HEAD_FRAME ? _frameId : _avatarId) = id;
    if (kind == VItemType::HEAD_SCULPTURE)
        PlayerLook::Show(VDecoratorType::HeadSculpture, id, slot.AvatarIcon);
    else if (kind == VItemType::HEAD_FRAME)
        PlayerLook::Show(VDecoratorType::HeadFrame, id, slot.AvatarIcon);
    else
        slot.AvatarIcon->overrideSprite = VResourceManager::CreateSync<Sprite>(item->Icon);
}

void VMainChangeNewAvatarDialog::OnChangeAvatar() {
    if (_avatarId < 0 && _frameId < 0) return;
    Callback<> open = loose([onFrames = _frameId > 0, whenClosed = std::exchange(_whenClosed, nullptr)] {
        OpenProfile(onFrames, whenClosed);
    });
    VUIManager::PopDialog(this, loose([open] {
        const bool isInPalace = VUIManager::FindDialogByName("Main_Palace_Dialog") ||
                                VUIManager::FindDialogByName("Main_Palace_Room_Dialog");
        if (isInPalace)
            Send(PalaceEvents::ClosePalaceDialog::Create(open, false, EnterRoomReason::PalaceJumpRoomShowDialog, true));
        else
            open();
    }));
}

void VMainChangeNewAvatarDialog::OpenProfile(bool onFrames, const Callback<>& whenClosed) {
    auto profile =
        VUIManager::PushDialog<VGameDialogBase>("Main_Race_Change_Name_Dialog").as<VMainRaceChangeNameDialog>();
    if (!profile)
        return Log::Error("<VMainChangeNewAvatarDialog.OnChangeAvatar> Open Main_Race_Change_Name_Dialog Failed!");
    if (onFrames) profile->object->Get<VTabsDefault>()->DefaultTabName = NameOf(VDecoratorType::HeadFrame);
    profile->Init();
    profile->ClosedEvent += whenClosed;
    if (auto battlePass = VUIManager::FindDialogByName("Main_Battle_Pass_Dialog")) {  // the profile leads straight home
        battlePass->object->SetActive(false);
        battlePass->OnClose();
    }
}
