// Quests, mail, album and achievements behind one entry, a page for each. What the pages hand out flies to the counters
// when it closes.
#pragma once
#include "game/activities/album/VAlbumProgressRewardNode.h"
#include "game/ui/VGameDialogBase.h"

NAMED_ENUM(VManageTab, Invalid, Quest, Inbox, Album, Achievement)
template <> const engine::Codec& engine::codec<VManageTab>();

class VMainManageDialog : public VGameDialogBase {
public:
    using FunctionType = VManageTab;
    static constexpr const char* NormalQuestPageName = "Main_Manage_Quest_Page";
    static constexpr const char* NoWeeklyQuestPageName = "Main_Manage_Quest_NoWeekly_Page";
    static constexpr const char* AlbumPageName = "Main_Manage_Album_Page";

    struct FunctionNode {
        PROP(FunctionType, NodeType) = FunctionType::Invalid;
        PROP(std::string, PageName);
        NODE(SceneObject, OnTab, DialogRoot);
        NODE(Button, OffTab);
        Ref<VGameDialogBase> Dialog;

        Ref<VGameDialogBase> GetDialog();  // made when it is first needed
    };

    static void Open(FunctionType tab);  // unless it is open
    void Init(FunctionType tab);         // Invalid: the first that is open to the player
    void RefreshTab();
    CALLED(OnClickChangeTab, typeName);
    CLICK(OnClickClose);
    void OnClose() override;
    void PreClose();

    void UpdateQuestRedDot();
    void UpdateAlbumRedDot();
    void UpdateAchievementRedDot();
    void UpdateInboxRedDot();

private:
    void Start() override;
    Ptr<FunctionNode> NodeOf(FunctionType type);
    bool IsReadyForClick() const;
    void SetUpPage(const Ref<VGameDialogBase>& page);
    void SetUpAlbum(const Ref<VGameDialogBase>& page);
    void ReplaceAlbumLoadingPage();
    void Leave(const GameEvents::CloseManageDialog& e);
    void UpdateRedDots();

    GROUPS(FunctionNode, NodeArray);
    NODE(VAlbumProgressRewardNode, AlbumRewardNode);
    NODE(SceneObject, NormalQuestRoot, NoWeeklyQuestRoot, AlbumRoot);
    NODE(SceneObject, QuestRedDot, AlbumGiftRedDot, InboxRedDot, AchievementRedDot);
    NODE(SceneObject, QuestLock, AlbumLock, AchievementLock);

    bool _canClick = true;  // not while a page plays an animation
    bool _hasOpenAlbum = false;
    FunctionType _currentType = FunctionType::Invalid;
    double _lastClickTime = 0;
    Set<int> _rewards;  // items that its pages have given
};

// The red dot of its entry on the home screen.
class VMainManageButton : public VComponentBase {
public:
    void UpdateRedDot();

private:
    void Start() override;
    NODE(SceneObject, RedDot);
};
