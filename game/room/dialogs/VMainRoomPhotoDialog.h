// A photo that was just taken, of a room or of a picture of the album: to be saved to the gallery, and shared.
#pragma once
#include "game/ui/VGameDialogBase.h"

class VMainRoomPhotoDialog : public VGameDialogBase {
public:
    // Calls back when it is gone.
    void Init(bool decorateFinished, Callback<> callback, bool isOwnedPermission);
    void InitForStoryPhotoShare(bool isOwnedPermission, const std::string& photoSpr, std::string storyPhotoId);

    CLICK(onSave);
    CLICK(OnShareButton) { onShare(""); }
    CALLED(onShare, platformName);  // none: the device's own sheet
    void OnClose() override;
    void OnDisappearFinished() override;

private:
    ON(SDKManagerEvents::SaveImageToGalleryDone, e);
    void Wake() override;
    void Removed() override;
    void Begin(bool isOwnedPermission, const std::string& sloganFile);
    void Keep(const std::string& path, bool savesItself);  // the file of the photo that was taken
    Routine ShowPhoto(std::string path);
    void FitPhoto();
    void SaveSoon();
    void SaveToGallery();
    std::string getNewFilePath() const;
    std::string ShareId() const;

    NODE(Image, roomPhoto, slogan);
    NODE(SceneObject, saveBtn, shareBtn);
    NODE(Text, shareDesc);
    OPTIONAL_NODE(Text, tipText);

    std::string m_filePath;  // of the photo that was taken; empty when the disk was full
    std::string _storyPhotoId;
    int m_photoIndex = 0;
    bool _isTaken = false, m_isSavingPhoto = false, _isDecorateFinished = false, _isStoryPhoto = false;
    std::optional<Owed<>> _callback;
};

// Tells that the gallery may not be used, and leads to where that is changed.
class VMainRoomPhotoRequestDialog : public VGameDialogBase {
public:
    CLICK(OnClickOpenSetting);

private:
    void Start() override;

    NODE(SceneObject, androidObj, iosObj);
};
