// The home screen's button of the palace: it shows while a season is announced or runs, counts down to its start or its
// end, and leads to its preview or onto its map.
#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/resources/download/BundleShares.h"
#include "game/runtime/VComponentBase.h"

class VPalaceButton : public VComponentBase {
public:
    CLICK(OnClickIcon);

private:
    void Start() override;
    ON(PalaceEvents::PalaceStateUpdated) { Init(); }
    ON(PalaceEvents::PalaceChapterStateUpdated) { Init(); }
    ON(PalaceEvents::PalaceMainDialogClosed) { Init(); }
    ON(PalaceEvents::CollectPalaceKeyInRoom) { Init(); }
    ON(PalaceEvents::PalacePreloadBundleLoaded) { Init(); }
    void Init();
    void UpdateCountdown();
    void ShowTime(const Ref<SceneObject>& node, const Ref<Text>& label, int seconds);
    void CheckNewChapterHint();

    void FindDownloads();
    void OnResourceUpdateChange(const VUpdateTask& task);

    NODE(Image, iconImage, progressImg);
    NODE(SceneObject, downloadNode, openTimeNode, preTimeNode, newHintObj, redTipObj);
    NODE(Text, openTxtTime, preTextTime);
    BundleShares _download;
};
