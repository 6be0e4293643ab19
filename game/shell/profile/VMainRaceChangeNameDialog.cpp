#include "game/shell/profile/VMainRaceChangeNameDialog.h"

#include "game/activities/pass/VBattlePassData.h"
#include "game/activities/pass/VBattlePassHelper.h"
#include "game/playerdata/VUserData.h"
#include "game/runtime/GameUtils/Data.h"
#include "game/runtime/GameUtils/Scene.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/shell/profile/VHeadIconManagerData.h"
#include "game/shell/profile/VMainNameChangeDialog.h"
#include "game/social/friends/VFriendHelper.h"
#include "game/tables/VGameTableTools.h"
#include "game/tables/queries/VTableEntryUtils.h"
#include "game/ui/text/PlayersText.h"
#include "game/ui/text/VLocalizeLabel.h"
#include "game/ui/widgets/VTabsDefault.h"

TYPE_NAME(VMainRaceChangeNameDialog, "Main_Race_Change_Name_Dialog");

using enum VDecoratorType;

// ---- opening ----
void VMainRaceChangeNameDialog::Init() {
    OnClickChange();
    PlayerLook::RepairIdsInUse();
    const bool isGolden = PlayerLook::IsNameGolden();
    GoldenName->object->SetActive(isGolden);
    PlayerName->object->SetActive(!isGolden);
    ShowBattlePass();
    _sculpture.startId = PlayerLook::IdInUse(HeadSculpture);
    _frame.startId = PlayerLook::IdInUse(HeadFrame);
    PlayerLook::Show(HeadSculpture, _sculpture.startId, headPic);
    PlayerLook::Show(HeadFrame, _frame.startId, framePic);
    ListSculptures();
    ListFrames();
    UpdateDescription();
    UpdateRedDot();
    Listen(object->Get<VTabsDefault>()->OnTabSelect, [this](int index) { OnTabSelect(index); });
}

void VMainRaceChangeNameDialog::Start() {
    ShowName();
    Listen<UserDataProps::Name>([this](auto&) { ShowName(); });
    Listen<ChangeNameDialogEvent::CheckRedDot>([this](auto&) { UpdateRedDot(); });
}

void VMainRaceChangeNameDialog::ShowName() {
    for (auto& label : {PlayerName, GoldenName}) {
        GameUtils::ReplaceSystemChsFont(label);
        label->text = PlayersText(VUserData::Current()->GetUserName());
    }
}

void VMainRaceChangeNameDialog::ShowBattlePass() {
    VLocalizeLabel::SetText(BattlePassTitle, "TID_CODE_BATTLEPASS_UNOPEN");
    auto pass = VBattlePassHelper::GetBattlePassEntry();
    if (!pass) return;
    std::string icon = pass->PassNoIcon, name = pass->PassNoName;
    if (VUserData::Current()->battlePassData->isBoughtCredit) {
        icon = pass->PassIcon;
        name = pass->PassName;
    } else if (VBattlePassHelper::IsActivityOpen()) {
        icon = pass->PassFreeIcon;
        name = pass->PassFreeName;
    }
    battlePassStateIcon->sprite = VResourceManager::CreateSync<Sprite>(icon);
    if (auto event = VBattlePassHelper::GetBattlePassEvtEntry())
        VLocalizeLabel::SetText(BattlePassTitle, name, GameUtils::Localization(event->Title));
}

// ---- the lists ----
template <class Entry> static bool isOnOffer(Row<Entry> row) {
    return VTableEntryUtils::IsUnlock(row) && VTableEntryUtils::IsInDisplay(row);
}

template <class Cell> static Ref<Cell> addCell(const Ref<Cell>& model, const Ref<SceneObject>& list) {
    Ref<Cell> cell = Clone(model, list);
    cell->object->SetActive(true);
    return cell;
}

void VMainRaceChangeNameDialog::ListSculptures() {
    auto rows = Where(VTableManager::GetHeadSculpture().entries,
                      [](auto row) { return PlayerLook::IsOwned(HeadSculpture, row) || isOnOffer(row); });
    std::ranges::stable_sort(rows, PlayerHeadEntryComparer());
    iconTemplate->object->SetActive(false);
    for (auto row : rows) {
        auto cell = addCell(iconTemplate, iconsRoot);
        cell->InitWithEntry(row, row->Id == _sculpture.startId);
        if (row->Id == _sculpture.startId) _sculpture.selected = cell;
        Listen(cell->object->Get<Button>()->onClick, [this, cell] { OnClickIcon(cell); });
    }
}

void VMainRaceChangeNameDialog::ListFrames() {
    auto rows = Where(VTableManager::GetHeadFrame().entries, [](auto row) {
        if (Lower(row->Type) == "brand") return false;  // those of clubs
        return PlayerLook::IsOwned(HeadFrame, row) || (isOnOffer(row) && VTableEntryUtils::IsPreGet(row));
    });
    std::ranges::stable_sort(rows, PlayerFrameEntryComparer());
    frameTemplate->object->SetActive(false);
    for (auto row : rows) {
        auto cell = addCell(frameTemplate, frameRoot);
        cell->Init(row);
        cell->SetSelected(row->Id == _frame.startId);  // no longer new then, unlike the picture in use
        if (row->Id == _frame.startId) _frame.selected = cell;
        Listen(cell->object->Get<Button>()->onClick, [this, cell] { OnClickFrame(cell); });
    }
}

void VMainRaceChangeNameDialog::Frame() {
    auto list = _selectTab == HeadSculpture ? headScroller : frameScroller;
    const bool scrolls = list->content->Size().y > list->ViewRect()->Size().y;
    goFade->SetActive(scrolls && list->NormalizedPosition().y >= 0.05f);
}

// ---- choosing ----
void VMainRaceChangeNameDialog::OnTabSelect(int index) {
    auto& tabs = object->Get<VTabsDefault>()->TabObjects();
    if (!tabs.Has(index)) return;
    _selectTab = ParseEnum<VDecoratorType>(tabs[index].TabName).value_or(HeadSculpture);
    UpdateDescription();
}

void VMainRaceChangeNameDialog::Select(Choice& choice, const Ref<VHeadDecoratorItem>& cell, const Ref<Image>& preview) {
    if (cell == choice.selected) return;
    if (choice.selected) choice.selected->SetSelected(false);
    choice.selected = cell;
    cell->SetSelected(true);
    PlayerLook::Show(choice.type, cell->Id(), preview);
    UpdateSubmitButton();
    UpdateDescription();
}

void VMainRaceChangeNameDialog::UpdateRedDot() {
    auto& collection = *VUserData::Current()->headIconManagerData;
    headRedDot->SetActive(collection.HasNew(HeadSculpture));
    frameRedDot->SetActive(collection.HasNew(HeadFrame));
}

void VMainRaceChangeNameDialog::UpdateSubmitButton() {
    SubmitButton->interactable = _sculpture.IsValid() && _frame.IsValid();
}

void VMainRaceChangeNameDialog::UpdateDescription() {
    auto cell = (_selectTab == HeadSculpture ? _sculpture : _frame).selected;
    if (cell && !GameUtils::IsConfigStringNull(cell->Description()))
        VLocalizeLabel::SetText(HeadDecoratorDescription, cell->Description());
    else
        VLocalizeLabel::SetPlainText(HeadDecoratorDescription, "");
}

void VMainRaceChangeNameDialog::OnSubmit() {
    if (!_sculpture.IsValid() || !_frame.IsValid()) return;
    if (_sculpture.IsChanged()) {
        VUserData::Current()->SetPlayerHeadIconId(_sculpture.selected->Id());
        Send(GameEvents::TournamentSetHeadPic::Create(_sculpture.selected->Id()));
        Report(_sculpture);
    }
    if (_frame.IsChanged()) {
        VUserData::Current()->SetPlayerHeadFrameId(_frame.selected->Id());
        Send(GameEvents::TournamentSetFramePic::Create(_frame.selected->Id()));
        Report(_frame);
    }
    OnClose();
}

void VMainRaceChangeNameDialog::Report(const Choice& choice) {
    const bool isFrame = choice.type == HeadFrame;
    const int id = choice.selected->Id();
    if (choice.selected->IsDefault()) {
        Send(BiEvents::VGB_HeadChange::Create(Format(isFrame ? "frame_{0}" : "head_{0}", id)));
        return;
    }
    const int item =
        isFrame ? VGameTableTools::GetItemIdForHeadFrame(id) : VGameTableTools::GetItemIdForHeadSculpture(id);
    if (item < 1)
        return Log::Error("<VMainRaceChangeNameDialog.OnSubmit> No valid item id for head {0} '{1}'",
                          isFrame ? "frame" : "sculpture", id);
    Send(BiEvents::VGB_HeadChange::Create(std::to_string(item)));
}

void VMainRaceChangeNameDialog::OnClickChangeName() { VMainNameChangeDialog::TryOpen(ChangeNameMode::UserNmae); }

// ---- the two views ----
void VMainRaceChangeNameDialog::OnClickInfo() {
    if (_curState == State::UserInfo) return;
    SwitchTo(State::UserInfo);
    ResetUserInfo();
}

void VMainRaceChangeNameDialog::OnClickChange() { SwitchTo(State::ChangeName); }

void VMainRaceChangeNameDialog::SwitchTo(State view) {
    _curState = view;
    for (auto& part : changeNameGos) part->SetActive(view == State::ChangeName);
    for (auto& part : userInfoGos) part->SetActive(view == State::UserInfo);
}

void VMainRaceChangeNameDialog::ResetUserInfo() { userInfoDialog->Init(VFriendHelper::SelfFriendInfo()); }

void VMainRaceChangeNameDialog::OnBackKey() {
    if (_curState == State::UserInfo) return OnClickChange();
    VGameDialogBase::OnBackKey();
}
