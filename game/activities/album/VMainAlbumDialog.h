// The album: a tab for each kind, and the photos of the open spread. Its page stands in the manage dialog, as does the
// chest above it.
#pragma once
#include "game/activities/album/VAlbumProgressRewardNode.h"
#include "game/activities/album/VAlbumTabContent.h"
#include "game/ui/VGameDialogBase.h"

NAMED_ENUM(VAlbumType, Main, Extra, Event, Palace)
template <> const engine::Codec& engine::codec<VAlbumType>();

class VMainAlbumDialog : public VGameDialogBase {
public:
    using AlbumType = VAlbumType;
    struct TabNode {
        PROP(VAlbumType, type) = VAlbumType::Main;
        NODE(SceneObject, headOnObj);
        NODE(Button, headOffObj);
        NODE(VAlbumBaseTabContent, pageContent);
    };

    void Init(const Ref<VAlbumProgressRewardNode>& reward);
    CLICK(OnClickPrevPage);
    CLICK(OnClickNextPage);
    void OnClose() override;

private:
    void Start() override;
    void InitOnce();
    void ShowFirstAlbum();
    void ChangeAlbumType(AlbumType type);
    void OnClickChangeTable(AlbumType type);
    void UpdatePageBtnUi();
    bool TakeClick();
    TabNode& GetTabForType(AlbumType type);
    VAlbumBaseTabContent& Current() { return *GetTabForType(_currentType).pageContent; }

    GROUPS(TabNode, tabs);
    NODE(SceneObject, prevButton, nextButton);

    Ref<VAlbumProgressRewardNode> _compRewardNode;
    AlbumType _currentType = AlbumType::Main;
    double _lastClickTime = 0;
    bool _initialized = false;
};
