// The news of a chapter: it is announced, with the time until it starts; or it has started.
#pragma once
#include "engine/ui/Text.h"
#include "game/ui/VGameDialogBase.h"

class VMainPalaceChapterPreviewDialog : public VGameDialogBase {
public:
    void Init(int preNoticeChapter, int showChapterId);  // showChapterId: on the map; -1 elsewhere
    CLICK(OnClickJump);

private:
    void Start() override;
    ON(PalaceEvents::PalaceChapterStateUpdated) { UpdateUi(); }
    void UpdateUi();
    int ChapterToEnter() const;  // -1 over the map: there the button only closes

    NODE(Text, titleText, descText, countDownText, goText);
    NODE(SceneObject, countDownObj);
    int _preNoticeChapterId = -1, _showChapterId = -1;
};

class VMainPalaceChapterStartDialog : public VGameDialogBase {
public:
    void Init(int chapterId);
    CLICK(OnClickStart);

private:
    NODE(Text, titleText, descText);
    int _chapterId = -1;
};
