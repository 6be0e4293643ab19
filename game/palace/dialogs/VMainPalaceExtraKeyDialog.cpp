/*
 * Lists the side lines that are open but still locked, unlocks one for keys, and leads to where
 * more keys come from. Show fills the list and the key count, then SetBtn chooses between the ways
 * to more keys and the note that there are enough. While the room has no keys, a countdown runs,
 * and its end leads back to SetBtn. A tap on an item goes up to TryUnlockSubLine. The unlock
 * animation and the jump to the next level hang on ClosedEvent, so they start when the dialog
 * closes.
 */
#include "game/palace/dialogs/VMainPalaceExtraKeyDialog.h"

#include "game/events/Ask.h"
#include "game/home/records/VOwnedHousesData.h"
#include "game/palace/GoWhenDownloaded.h"
#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/room/EnterRoomReason.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/maindialog/VGameStartButton.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainPalaceExtraKeyDialog, "Main_Palace_Extra_Key_Dialog");
TYPE_NAME(VMainPalaceExtraKeyItem, "VMainPalaceExtraKeyItem");

using Dialog = VMainPalaceExtraKeyDialog;
using Item = VMainPalaceExtraKeyItem;

static VPalaceData& palace() { return VPalaceHelper::PalaceData(); }

// ---- a side line ----
void Item::SetItemData(const Line& line) {
    _data = line;
    auto chapter = VTableManager::GetPalaceChapterByID(line.ChapterID);
    auto row = VTableManager::GetPalaceExtraLineByID(line.ExtraLineID);
    VLocalizeLabel::SetText(chapterName, chapter->ChapterTitle);
    VLocalizeLabel::SetText(extraLineName, row->Title);
    VLocalizeLabel::SetText(textDesc,
                            line.Unlockable ? "TID_CODE_PALACE_EXTRA_UNLOCK" : "TID_CODE_PALACE_EXTRA_LOCKED");
    requiredKeys->text = std::to_string(row->UnlockKeyNum);
    icon->sprite = row->ExtraLineIcon;
}

void Item::PointOut() { PlayAnimation("Main_Palace_Extra_Key_view_tips"); }
// The item holds no link to the dialog but looks for it above itself, so it has to sit somewhere
// below one.
void Item::OnUnlock() { object->GetAbove<Dialog>()->TryUnlockSubLine(_data); }

// ---- all of them ----
Ref<Dialog> Dialog::Push() { return VPalaceDialogHelper::PushPalaceDialog<Dialog>("Main_Palace_Extra_Key_Dialog"); }
void Dialog::InitContentOffset(int chapterID, const Palace::NodeIndexKey& nodeIndex) {
    const auto lines = VPalaceHelper::GetSortedAllOpenButLockedExtraLine();
    int index = 0;
    for (; index < lines.Count(); ++index)
        if (lines[index].ChapterID == chapterID && lines[index].SectionIndex == nodeIndex.sectionIndex &&
            lines[index].MainlevelIndex == nodeIndex.mainIndex)
            break;
    // Without a match the index has run to the count and becomes -1, which points out no item.
    Show(index < lines.Count() ? index : -1);
}

void Dialog::Show(int selectIndex) {
    // Comes first, so that the key numbers read further down, in SetBtn too, take account of keys
    // that are due.
    PlaceNewKeys();
    _itemData = VPalaceHelper::GetSortedAllOpenButLockedExtraLine();
    keyNumber->text = std::to_string(palace().KeyData.KeyNum());
    constexpr float itemWidth = 280, margin = 28;
    // The view is as wide as one to three items: 2 lines give 28 + 280 * 2 = 588, 5 lines are held
    // at 3 and give 868, and an empty list still gets 308.
    scrollView->Rectangle().size.x = margin + itemWidth * static_cast<float>(std::clamp(_itemData.Count(), 1, 3));
    scrollView->Init(_itemData.Count(), [this, selectIndex](ListView& list, int i) {
        auto row = list.NewRow("Item");
        auto item = row->object->Get<Item>();
        item->SetItemData(_itemData[i]);
        if (i == selectIndex) item->PointOut();
        return row;
    });
    if (selectIndex > 0) scrollView->Center(selectIndex);  // the first one is in view anyway
    SetBtn();
}

void Dialog::TryUnlockSubLine(const Item::Line& line) {
    const bool isOpened = VPalaceHelper::ImmediatelyOpenSubLineOutsideMap;  // else the map takes the keys
    // On failure the dialog stays open and nothing is sent.
    if (!palace().ProgressData.TryOpenSubLine(line.ChapterID, line.SectionIndex, line.MainlevelIndex, isOpened))
        return GameUtils::Prompt("TID_CODE_PALACE_EXTRA_UNLOCKED_TIPS");
    const Palace::NodeIndexKey place{line.SectionIndex, line.MainlevelIndex, 1, -1};
    // Added only after the line has opened, and before OnClose, which sets it off. The [=] copies
    // the line itself although it came as a reference, so the event does not depend on the item's
    // data.
    ClosedEvent +=
        loose([=] { Send(PalaceEvents::PalaceEventSubLineUnlockAnim::Create(line.ChapterID, place, isOpened, {})); });
    OnClose();
}

// ---- where keys come from ----
void Dialog::PlaceNewKeys() {
    if (VPalaceHelper::HasRefreshRoomKey()) VPalaceHelper::SetTotalKeyInRoom();
}

void Dialog::SetBtn() {
    // Holding exactly the total is enough: the buttons then give way to descUnlock.
    const bool needsKeys = palace().KeyData.KeyNum() < VPalaceHelper::GetExtraLineTotalKeyNumber();
    // Waiting takes both an empty room and time left. With no time left the collect node is shown,
    // even at zero keys.
    const bool isWaiting =
        palace().KeyData.RoomRemainKeyNum() < 1 && palace().KeyData.RoomKeyRefreshRemainingTime() > 0;
    btnLeft->SetActive(needsKeys);
    btnRight->SetActive(needsKeys);
    descUnlock->SetActive(!needsKeys);
    btnLeftKeyCollectNode->SetActive(!isWaiting);
    btnLeftKeyRefreshNode->SetActive(isWaiting);
    // Stopped before anything else is decided, so calling SetBtn again does not leave two
    // countdowns running.
    _countdown.Stop();
    if (!needsKeys) return;
    if (palace().KeyData.RoomRemainKeyNum() > 0)
        VLocalizeLabel::SetText(btnLeftKeyCollectDesc, "TID_CODE_PALACE_EXTRA_GOTO_ROOM1",
                                palace().KeyData.RoomTotalKeyNum(), palace().KeyData.RoomRemainKeyNum());
    else
        VLocalizeLabel::SetText(btnLeftKeyCollectDesc, "TID_CODE_PALACE_EXTRA_GOTO_ROOM3");
    // The first call draws the time at once instead of one tick later. If it returns true, the
    // time is already up and no repeat is started.
    if (isWaiting && !UpdateCountdown()) _countdown = Repeat(1, [this] { return UpdateCountdown(); });
}

bool Dialog::UpdateCountdown() {
    const int left = palace().KeyData.RoomKeyRefreshRemainingTime();
    // 3725 seconds are shown as 01 : 02 : 05, and a time below zero as zeros.
    btnLeftKeyRefreshDesc->text = Format("{0:00} : {1:00} : {2:00}", std::max(0, left) / 3600,
                                         std::max(0, left) / 60 % 60, std::max(0, left) % 60);
    if (left > 0) return false;
    PlaceNewKeys();
    Delay(0, [this] { SetBtn(); });  // not here: it ends the countdown that may be calling
    return true;
}

int Dialog::NewestRoom() {
    auto room = VUserData::Current()->ownedHouses->MainNewRoomData();
    // Without a newest room the first one is taken.
    return room ? room->id() : VOwnedHousesData::FIRST_ROOM_ID;
}

void Dialog::OnBtnCollectRoomKey() {
    const int roomId = NewestRoom();
    // Captures the room's id alone, so it can still be asked after this dialog has closed.
    auto isReady = [roomId] { return Ask<GameEvents::CheckRoomBundleIsReadyForId>(roomId); };
    Callback<> leave = loose([] { Send(PalaceEvents::ClosePalaceDialog::Create({}, true)); });
    if (isReady()) {
        VUIManager::PopDialog(this, leave);
        return;
    }
    // The bundle is not there yet, so the leave waits with GoWhenDownloaded while this dialog
    // closes.
    GoWhenDownloaded(isReady, leave);
    OnClose();
}

void Dialog::OnBtnRefreshRoomKey() { GameUtils::Prompt("TID_CODE_PALACE_EXTRA_KEY_REFRESH"); }
void Dialog::OnBtnMatch3() {
    // Has to be added before OnClose, or the closing would pass without it.
    ClosedEvent += loose([] {
        Send(PalaceEvents::ClosePalaceDialog::Create(loose(&VGameStartButton::PrepareNextLevel), false,
                                                     EnterRoomReason::PalaceJumpRoomShowDialog, true));
    });
    OnClose();
}
