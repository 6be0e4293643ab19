// The year in review: a book whose pages a swipe turns. Who shares its last page is rewarded, once a period.
#pragma once
#include "engine/motion/Skeleton.h"
#include "engine/ui/Pointer.h"
#include "game/activities/review/VMainReviewPage.h"
#include "game/ui/VGameDialogBase.h"

class VReviewData;

class VMainReviewDialog : public VGameDialogBase, public DragHandler {
public:
    static constexpr const char* TEMPLATE = "Main_Review_Dialog";
    void Init();
    CLICK(CustomClose);
    void OnClose() override;
    float Appear(Callback<> callback) override;
    float Disappear(Callback<> callback, bool needDestroy) override;
    void OnBackKey() override { CustomClose(); }

    void OnBeginDrag(const Pointer& finger) override;
    void OnEndDrag(const Pointer& finger) override;

private:
    // ---- what the pages say ----
    void InitPages();
    void InitBrandPage();
    void InitLastPage();
    void ShowReward(const Ref<SceneObject>& preview) const;

    // ---- the book ----
    void PlaySkeletonAnimation(const std::string& animationName, Callback<> onComplete = {});
    void PlayOnPages(const std::string& clip, Action callback) {
        PlayObjectAnimation(Middle, clip, std::move(callback));
    }
    void ShowPage(bool isShown) { pages[_curPage]->object->SetActive(isShown); }
    void TurnTo(int page, const std::string& bookAnimation);

    // ---- sharing ----
    void OnShareClick();
    void OnShared();
    void GiveReward();

    NODE(Skeleton, SkeletonRoot);
    NODE(SceneObject, Middle);
    NODES(VMainReviewPage, pages);
    int _curPage = 0;
    bool _moving = false;      // a page turns, or the book closes
    float _startPosition = 0;  // where the swipe began
};
