#include "game/palace/map/PalaceMapNode.h"

#include "game/palace/VPalaceData.h"
#include "game/palace/VPalaceDialogHelper.h"
#include "game/palace/VPalaceHelper.h"
#include "game/palace/dialogs/VMainPalaceExtraKeyDialog.h"
#include "game/palace/map/PalaceMapNodeBinder.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/story/VStoryTriggerType.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/rewards/VSimpleRewardBubble.h"

namespace Palace {
TYPE_NAME(PalaceMapNodeView, "PalaceMapNodeView");

using Status = PalaceMapNode::Status;

static void show(const Ref<SceneObject>& group, bool isShown) {
    if (group) group->SetActive(isShown);
}

// ---- a level of the main line ----
namespace {
class LevelNode : public PalaceMapNode {
protected:
    void Show() override {
        const PalaceMapNodeView& view = *ControlView();
        show(view.lockedGroup, _status == Status::Locked);
        show(view.activatedGroup, _status == Status::Activated);
        show(view.passedGroup, _status == Status::Passed);
        show(view.waitOpenGroup, _status == Status::WaitOpen);
        for (auto& text : view.txtContent) text->text = std::to_string(IndexKey().levelLineIndex);
    }
    void OnClick() override {
        if (_status == Status::Passed || _status == Status::Activated || _status == Status::Locked)
            PlayAnim(LevelNodeContentClick, _status == Status::Activated ? Idle() : "");
        if (_status == Status::Locked) GameUtils::Prompt("TID_CODE_PALACE_LOCKED_LEVEL");
    }
    virtual const char* Idle() const = 0;
};

class MainLevel : public LevelNode {
    const char* TemplateName() const override { return CommonMainLevelNodeTemplateName; }
    const char* Idle() const override { return AnimMainIdle; }
    void OnClick() override {
        LevelNode::OnClick();
        if (_status == Status::Activated) Send(PalaceEvents::PalaceClickMainLevel::Create(NodeKey()));
    }
};

// ---- a level of a side line; the first one wants the keys for all ----
class SubLevel : public LevelNode {
    const char* TemplateName() const override { return CommonSubLevelNodeTemplateName; }
    const char* Idle() const override { return SubLevelNodeActivatedIdle; }
    void OnClick() override {
        using enum VStoryTriggerType;
        LevelNode::OnClick();
        if (_status == Status::Activated)
            AfterStory(PalaceClickUnLockExtraLevel, own([this] {
                if (!gone()) OpenLevel();
            }));
        if (_status != Status::WaitOpen) return;
        Send(GameEvents::IntroClickTarget::Create({"intro_palace_extra_line_unlock_1"}, false));
        AfterStory(PalaceClickLockExtraLevel, own([this] {
            if (!gone()) OpenLine();
        }));
    }
    void AfterStory(VStoryTriggerType occasion, const Callback<>& then) const {
        Send(PalaceEvents::CheckClickSubTriggerStory::Create(NodeKey(), occasion, then));
    }
    void OpenLine() {
        const int chapterId = NodeKey().palaceChapterId;
        const NodeIndexKey& place = IndexKey();
        VPalaceData& palace = VPalaceHelper::PalaceData();
        auto line = VGameTableTools::GetPalaceSubLineCfg(chapterId, place.sectionIndex, place.mainIndex);
        if (line && palace.KeyData.KeyNum() < line->UnlockKeyNum)
            return VMainPalaceExtraKeyDialog::Push()->InitContentOffset(chapterId, place);
        if (palace.ProgressData.TryOpenSubLine(chapterId, place.sectionIndex, place.mainIndex, true))
            return Send(PalaceEvents::PalaceEventSubLineUnlockAnim::Create(chapterId, place, true, {}));
        Log::Error("can not open subLine:{0}", NodeKey().ToString());
        Refresh(Status::Activated);
        PlayAnim(SubLevelNodeActivatedIdle);
        OpenLevel();
    }
};

// ---- a chest: of a section, or at the end of a side line ----
class Chest : public PalaceMapNode {
    const char* TemplateName() const override { return CommonChestNodeTemplateName; }
    void Show() override {
        const PalaceMapNodeView& view = *ControlView();
        const bool isMain = IndexKey().IsMainChest(), isShown = _status != Status::Hide && _status != Status::None;
        show(view.mainChestGroup, isMain && isShown);
        show(view.subChestGroup, !isMain && isShown);
        show(view.waitOpenGroup, _status == Status::WaitOpen);
        show(view.imgContent, _status == Status::Locked || _status == Status::WaitOpen);
        show(view.imgSubContent, _status == Status::Done);
        view.btnClick->interactable = _status == Status::Locked || _status == Status::WaitOpen;
        if (_status == Status::WaitOpen)
            PlayAnim(isMain ? AnimChestMainAvailable : AnimChestSubAvailable);
        else
            StopAnim();
    }
    void OnClick() override {
        if (_status == Status::WaitOpen) Send(PalaceEvents::PalaceEventOnChestOpen::Create(NodeKey()));
        if (_status != Status::Locked) return;
        if (!_bubble) InitBubble();
        _bubble->Show();
    }
    // In front of the whole map, and scrolling with it.
    void InitBubble() {
        _bubble = Instantiate<VSimpleRewardBubble>("Widgets/Reward_Bubble", ControlView()->object);
        _bubble->object->position = {0, 60};
        _bubble->object->MoveBelow(object->GetAbove<PalaceMapNodeBinderSection>()->object->Parent());
        _bubble->InitReward(NodeKey().chestId);
    }
    Ref<VSimpleRewardBubble> _bubble;
};
}  // namespace

// ---- what all have ----
static Ref<PalaceMapNode> add(const PalaceMapNodeBinderObject& pos) {
    using Kind = PalaceMapNodeBinder::ENodeType;
    if (pos.NodeType() == Kind::Main) return pos.object->Add<MainLevel>();
    if (pos.NodeType() == Kind::Sub) return pos.object->Add<SubLevel>();
    return pos.object->Add<Chest>();
}

Ref<PalaceMapNode> PalaceMapNode::Factory(int palaceChapterId, const Ref<PalaceMapNodeBinderObject>& pos) {
    NodeIndexKey place = pos->IndexKey();
    if (pos->NodeType() == PalaceMapNodeBinder::ENodeType::Main)
        place.levelLineIndex = VPalaceHelper::CalcPassedLevelCount(palaceChapterId, place, false) + 1;
    const auto key = Palace::NodeKey::Gen(palaceChapterId, place);
    if (key == Palace::NodeKey::Error) return nullptr;
    auto node = add(*pos);
    node->Init(key, pos->SpecialTemplate);
    return node;
}

void PalaceMapNode::Init(const Palace::NodeKey& key, const std::string& specialTemplate) {
    _key = key;
    const std::string look = VPalaceDialogHelper::LoadChapterTemplate(
        key.palaceChapterId, specialTemplate.empty() ? TemplateName() : specialTemplate);
    _view = Instantiate<PalaceMapNodeView>(look, object);
    Listen(_view->btnClick->onClick, [this] { OnClick(); });
}

void PalaceMapNode::Refresh(Status status) {
    _status = status;
    _view->object->SetActive(status != Status::Hide && status != Status::None);
    Show();
}

void PalaceMapNode::Refresh() { Refresh(VPalaceHelper::NodeVisibleStatus(_key.palaceChapterId, IndexKey())); }

float PalaceMapNode::PlayAnim(const std::string& clip, const std::string& idle) {
    _next.Stop();
    auto player = Animation::For(_view->object, clip);
    const float length = player ? player->Length(clip) : 0;
    if (length > 0) player->Play(clip);
    if (!idle.empty()) _next = Delay(length + 0.01, [this, idle] { PlayAnim(idle); });
    return length;
}

void PalaceMapNode::StopAnim() {
    _next.Stop();
    StopObjectAnimation(_view->object);
}

void PalaceMapNode::ComeOut(float delay, const std::string& clip, const std::string& idle) {
    Delay(delay, [=, this] {
        Refresh();
        PlayAnim(clip, _status == Status::Activated ? idle : "");
    });
}

void PalaceMapNode::OpenLevel() const {
    Send(GameEvents::ErasePrepareLevel::Create(_key.subLevelId, VMatch3::VGameMode::PALACE, _key));
}
}  // namespace Palace
