/*
 * Puts the two blueprint images of a room behind an ordinary story page and releases them when the
 * page is removed.
 */
#include "game/story/dialogs/VStoryDialog7.h"

#include "game/resources/VResourceManagerEx.h"

TYPE_NAME(VStoryDialog7, "Main_Story_Type_7_Dialog");

void VStoryDialog7::Init(StoryRow story, StepRow cfg, const List<Box>& highlightRects, bool newPhotoGot) {
    VStoryDialogBase::Init(story, cfg, highlightRects, newPhotoGot);
    int roomId = 0;
    if (!TryParse(cfg->UiBgRes, roomId))  // the text calls the page's id the story's
        throw Error(Format("剧情配置错误，剧情ID：{0}，房间ID：{1}", cfg->Id, cfg->UiBgRes));
    // UiBgRes holds a room number here: 12 gives Rooms/room12/blueprint/blueprint_12, with _0
    // added for bg0 and _1 for bg1.
    std::string path = Format("Rooms/room{0}/blueprint/blueprint_{0}", roomId);
    bg0->sprite = VResourceManagerEx::LoadImageOrRaw(path + "_0");
    bg1->sprite = VResourceManagerEx::LoadImageOrRaw(path + "_1");
}

void VStoryDialog7::OnClose() {
    PlaySound("ui_blueprint_out");
    VStoryDialogBase::OnClose();
}

void VStoryDialog7::Removed() {
    VStoryDialogBase::Removed();
    // The base releases only imgBg and imgMid, so this page's own images are released here.
    for (const Ref<Image>& image : {bg0, bg1})
        if (image) VResourceManagerEx::DestroyRawImageTexture(image);
}
