#include "game/hotupdate/VMainOTAResDownloadDialog.h"

#include "engine/scene/Application.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/VLocalizationManager.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainOTAResDownloadDialog, "Main_Ota_Res_Download_Dialog");

void VMainOTAResDownloadDialog::Init(Shared<VDownloadingTaskInfo> info, Function<bool()> resCheckFunc,
                                     Callback<> callback) {
    _curInfo = std::move(info);
    _curInfo->Update();
    _resCheckFunc = std::move(resCheckFunc);
    _callback = std::move(callback);
    UpdateProgress();
}

void VMainOTAResDownloadDialog::Start() {
    Repeat(1, [this] { return UpdateProgress(); });
}

void VMainOTAResDownloadDialog::On(SDKManagerEvents::ChangeNetworkAccessibleState& e) {
    _networkAccessible = e.state == SDKManagerEvents::VelNetworkAccessibleState::VYNetworkAccessible;
}

void VMainOTAResDownloadDialog::Frame() {
    if (!_curInfo) return;
    _curInfo->Update();
    ImgProgressBar->fill = _curInfo->Progress;
    TxtProgress->text = Format("{0:F0}%", _curInfo->Progress * 100);
}

bool VMainOTAResDownloadDialog::UpdateProgress() {
    if (!_curInfo) return false;
    if (_resCheckFunc && _resCheckFunc()) {
        _curInfo = nullptr;
        OnClose();
        std::exchange(_callback, nullptr)();
        return true;
    }
    if (VDownloadingTaskInfo::IsCheckingRes())
        ShowChecking();
    else
        ShowDownloading();
    return false;
}

void VMainOTAResDownloadDialog::ShowChecking() {
    VLocalizeLabel::SetText(TxtTitle, "TID_CODE_OTA_RES_DOWNLOAD_TITLE1");
    VLocalizeLabel::SetText(TxtState, "TID_CODE_OTA_RES_DOWNLOAD_STAGE1");
    for (const Ref<Text>& label : {TxtTaskCount, TxtCurDownDesc, TxtDownloadSpeed, TxtError})
        label->object->SetActive(false);

    const auto room = VTableManager::GetRoomByID(_curInfo->TopRoomId);
    const auto house = room ? VGameTableTools::FindHouseForRoom(room->Id) : nullptr;
    TxtOtherDesc->object->SetActive(bool(house));
    if (!house) return;
    const auto languages = VLocalizationManager::Instance();
    VLocalizeLabel::SetText(TxtOtherDesc, "TID_CODE_OTA_RES_DOWNLOAD_PRIORITY", languages->Translate(house->Title),
                            languages->Translate(room->Title));
}

void VMainOTAResDownloadDialog::ShowDownloading() {
    VLocalizeLabel::SetText(TxtTitle, "TID_CODE_OTA_RES_DOWNLOAD_TITLE2");
    VLocalizeLabel::SetText(TxtState, "TID_CODE_OTA_RES_DOWNLOAD_STAGE2");
    for (const Ref<Text>& label : {TxtTaskCount, TxtCurDownDesc, TxtDownloadSpeed}) label->object->SetActive(true);
    TxtOtherDesc->object->SetActive(false);

    TxtTaskCount->text = Format("{0}/{1}", _curInfo->FinishedCount, _curInfo->TotalCount);
    const auto type = static_cast<int>(VDownloadingTaskInfo::TypeOf(_curInfo->BundleName()));
    VLocalizeLabel::SetText(TxtCurDownDesc, "TID_CODE_OTA_RES_DOWNLOAD_DESC1",
                            VLocalizationManager::Instance()->Translate(Format("TID_CODE_OTA_RES{0}", type)));
    ShowSpeed();
    CheckErrorState();
}

void VMainOTAResDownloadDialog::ShowSpeed() {
    constexpr float kilo = 1024;
    const float kilobytes = _curInfo->DownloadSpeed / kilo;
    if (kilobytes > kilo)
        VLocalizeLabel::SetText(TxtDownloadSpeed, "TID_CODE_OTA_RES_DOWNLOAD_SIZE2",
                                Format("{0:F1}", kilobytes / kilo));
    else
        VLocalizeLabel::SetText(TxtDownloadSpeed, "TID_CODE_OTA_RES_DOWNLOAD_SIZE1", Format("{0:F1}", kilobytes));
}

void VMainOTAResDownloadDialog::CheckErrorState() {
    const char* trouble = nullptr;
    if (!_networkAccessible)
        trouble = "TID_CODE_OTA_RES_DOWNLOAD_NETWORK3";
    else if (!Application::hasNetwork)
        trouble = "TID_CODE_OTA_RES_DOWNLOAD_NETWORK2";
    else if (!VResourceManagerEx::CheckStorageEnoughSilently())
        trouble = "TID_CODE_OTA_RES_DOWNLOAD_NETWORK1";
    TxtError->object->SetActive(trouble != nullptr);
    if (trouble) VLocalizeLabel::SetText(TxtError, trouble);
}
