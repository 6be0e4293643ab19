#include "game/social/sharing/VShareLogic.h"

#include "engine/core/Digest.h"
#include "game/account/VChannelInfo.h"
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/platform/VPlatformUtils.h"
#include "game/platform/VelSocialWrapper.h"
#include "game/platform/analytics/VTrackingProviderLUX.h"
#include "game/playerdata/SamePlayer.h"
#include "game/playerdata/VM3UserData.h"
#include "game/playerdata/VUserData.h"
#include "game/resources/VResourceManagerEx.h"
#include "game/runtime/Clocks.h"
#include "game/runtime/GameUtils/Text.h"
#include "game/runtime/VGameConfig.h"
#include "game/runtime/VGameRuntime.h"
#include "game/shell/popup/OfferNotice.h"
#include "game/social/invitations/VInviteNewerData.h"
#include "game/social/sharing/VMainShareDialog.h"
#include "game/social/sharing/VShareData.h"
#include "game/tables/queries/Search.h"
#include "game/ui/VMainWaitingDialog.h"
#include "game/ui/VUIManager.h"

LOGIC(VShareLogic, 340);

using enum VSocialPlatformType;

// ---- what may be shared ----

bool VShareLogic::IsPhoto(const std::string& shareId) {
    return shareId == RoomPhoto || shareId == DecoratedRoomPhoto || shareId == StoryPhoto;
}

bool VShareLogic::IsShareUnlocked(Row<VTableShare::Entry> row) {
    return VChannelInfo::IsOurOwn() && VUserData::Current()->GetLevel() >= row->UnlockLevel;
}

bool VShareLogic::IsShareOtaResReady() {
    return IsThere(VResourceManagerEx::CheckAssetLatestStatus(VAssetBundleName("share_ota")), true);
}

std::string VShareLogic::GetImagePath(const std::string& file, bool fromBundle) {
    return (fromBundle ? "Share/ota/" : "Share/base/") + file.substr(0, file.rfind('.'));
}

std::optional<VSocialPlatformType> VShareLogic::CheckSharePlatform(const std::string& name) {
    struct App {
        VSocialPlatformType platform;
        const char* missing;
    };
    static const Dict<std::string, App> apps{
        {"Sina", {SocialPlatformType_Sina, "TID_CODE_WEIBO_NOT_INSTALLED"}},
        {"WechatSession", {SocialPlatformType_WechatSession, "TID_CODE_WEIXIN_NOT_INSTALLED"}},
        {"WechatTimeLine", {SocialPlatformType_WechatTimeLine, "TID_CODE_WEIXIN_NOT_INSTALLED"}},
        {"WechatFavorite", {SocialPlatformType_WechatFavorite, "TID_CODE_WEIXIN_NOT_INSTALLED"}},
        {"QQ", {SocialPlatformType_QQ, "TID_CODE_QQ_NOT_INSTALLED"}}};
    if (!apps.Has(name)) return SocialPlatformType_Sina;
    const App& app = apps.At(name);
    using VelSocial::VelSocialWrapper;
    if (VelSocialWrapper::IsInstall(app.platform) && VelSocialWrapper::IsSupport(app.platform)) return app.platform;
    GameUtils::Prompt(app.missing);
    return std::nullopt;
}

std::string VShareLogic::GetUrl(const std::string& id) const {
    std::string url = Format("{0}/{1}/{2}/{3}", VGameConfig::ShareServer, VGameConfig::GameName, id,
                             Lower(VLocalizationManager::Instance()->CurrentLang()));
    const bool hasPicture = id == RoomPhoto || id == WeeklyChallenge;
    if (hasPicture) url += "?image=" + _shareTexName;
    if (!_shareKey.empty()) url += (hasPicture ? "&key=" : "?key=") + UrlEncode(Replace(_shareKey, " ", "_"));
    Log::Info("share url {0}", url);
    return url;
}

// ---- from the occasion to the dialog ----

void VShareLogic::ShareAnew(Share share) {
    _shareKey.clear();
    ShowShareDialog(std::move(share));
}

void VShareLogic::ShowShareDialog(Share share) {
    auto row = VTableManager::GetShareByID(share.id);
    if (!row || (!share.forceShow && !IsShareUnlocked(row))) return;
    if (IsInBundle(row) && !IsShareOtaResReady()) return;
    VTrackingProviderLUX::CustomEvent(
        VTrackingArgs("gt_share_click").Add("lev", VUserData::Current()->GetLevel()).Add("share_type", share.id));

    Offer offer{share, row, {share.id, PhotoName, _failCount, _rank, share.photoId, share.descList}};
    if (IsPhoto(share.id)) return ShareToPlatform(offer, share.platform, share.useNative);
    offer.contents.isComplete = !share.picture.empty();
    offer.contents.picture =
        offer.contents.isComplete
            ? share.picture
            : VResourceManagerEx::LoadImageOrRaw(GetImagePath("bg/" + row->Image, IsInBundle(row)));

    const bool isOfAnyStore = share.id == InviteNewer || share.id == AnnualReview;
    auto dialog = VUIManager::PushDialog<VMainShareDialog>(
        !VChannelInfo::IsOurOwn() && isOfAnyStore ? "Main_Share_Qudao_Dialog" : "Main_Share_Dialog");
    dialog->Init(offer.contents, own([this, offer](VSocialPlatformType platform, bool useNative) {
        ShareToPlatform(offer, platform, useNative);
    }));
}

void VShareLogic::ShareToPlatform(const Offer& offer, VSocialPlatformType platform, bool useNative) {
    const bool isForWeibo = platform == SocialPlatformType_Sina && !useNative;
    const std::string message = GameUtils::Localization(isForWeibo ? offer.row->WeiboDesc : offer.row->Desc, _shareKey);
    const SamePlayer same;
    Callback<std::string> saved = own([=, this, waiting = VMainWaitingDialog::Wait()](const std::string& path) {
        waiting.End();
        if (path.empty() && same) GameUtils::Prompt("TID_CODE_ERROR_NORMAL_DESC");
        if (!path.empty() && !gone()) HandOver(offer, platform, useNative, message, path);
        offer.share.callback();
    });
    if (const Shared<Texture> picture = VShareCapture::Capture(offer.contents))
        StartRoutine(Save("share.jpg", picture, saved));
    else
        saved("");
}

void VShareLogic::HandOver(const Offer& offer, VSocialPlatformType platform, bool useNative, const std::string& message,
                           const std::string& path) {
    _curShareId = offer.share.id;
    Send(BiEvents::VGB_SendShareSendBi::Create(_curShareId));
    if (useNative)
        VPlatformUtils::Instance().NativeShare(GameUtils::Localization(offer.row->Title), message, "", path);
    else
        Send(GameEvents::Test::ShareToPlatform::Create(platform, message, path));
}

// The device answers "0", or the number of an error, and behind one more character its message.
void VShareLogic::On(SDKManagerEvents::SDKManagerCB& e) {
    if (e.cbType != SDKManagerEvents::CBType::VelSDK_NativeShareDone) return;
    constexpr size_t beforeMessage = 2;
    const std::string& answer = e.cbStr;
    Send(GameEvents::ShareCompleted::Create(_curShareId, answer.starts_with('0'),
                                            answer.size() > beforeMessage ? answer.substr(beforeMessage) : ""));
}

// ---- the occasions ----

void VShareLogic::On(GameEvents::ShareNormal& e) {
    ShareAnew({.id = e.id, .forceShow = e.forceShow, .descList = e.desc, .callback = e.callback});
}

void VShareLogic::On(GameEvents::ShowChallengeShare&) { ShareAnew({.id = WeeklyChallenge}); }

void VShareLogic::On(GameEvents::ShareChallengeProgress& e) {
    KeepPhoto(e.texture, e.uploadName);
    _shareKey = std::to_string(e.messageParam);
    ShowShareDialog({.id = WeeklyChallenge, .picture = PhotoName});
}

void VShareLogic::On(GameEvents::SharePalaceChapterCollection& e) { ShareAnew({.id = e.id}); }

void VShareLogic::On(GameEvents::SharePalaceQuiz& e) { ShareAnew({.id = PalaceQuiz, .descList = {e.Question}}); }

void VShareLogic::On(GameEvents::ShareTournament& e) {
    _rank = e.rank;
    ShareAnew({.id = e.id});
}

void VShareLogic::On(GameEvents::SharePhoto& e) {
    StartRoutine(ShareLastPhoto({.id = e.id, .platform = e.platform, .useNative = e.useNative, .photoId = e.photoId}));
}

// The player may be quicker than the painters.
Routine VShareLogic::ShareLastPhoto(Share share) {
    if (_photographing.Running()) {
        const Hold waiting = VMainWaitingDialog::Wait();
        co_await Until([this] { return !_photographing.Running(); });
    }
    if (_shareTex) ShareAnew(std::move(share));
}

void VShareLogic::On(GameEvents::ShareInviteNewer& e) {
    _shareKey = VUserData::Current()->InviteNewerData->InviteNewerCode;
    ShowShareDialog({.id = InviteNewer, .forceShow = true, .callback = e.callback});
}

void VShareLogic::On(GameEvents::ShareM3WinConstant&) {
    _shareKey = std::to_string(VUserData::Current()->m3UserData->GetWinCount());
    ShowShareDialog({.id = WinConstant});
}

// ---- furniture ----

void VShareLogic::registerEvents() {
    OfferNotice(this, Notice::Share, [this] { return OfferToShareFurniture(); });
}

void VShareLogic::On(GameEvents::ObtainFurniture& e) {
    if (auto furniture = VTableManager::GetFurnitureByID(e.furnitureId))
        KeepFurniture("get_furniture", furniture->Id, furniture->Title);
}

void VShareLogic::On(GameEvents::ObtainFurnitureGroup& e) {
    if (auto group = VTableManager::GetFurnitureGroupByID(e.furnitureGroupId))
        KeepFurniture("get_group_furniture", group->Id, group->Title);
}

void VShareLogic::KeepFurniture(const std::string& kind, int id, const std::string& title) {
    auto row = First(VTableManager::GetShare().entries,
                     [&](auto share) { return share->Id.starts_with(kind) && share->Param == id; });
    if (row && IsShareUnlocked(row)) _newFurniture = NewFurniture{row->Id, title};
}

bool VShareLogic::OfferToShareFurniture() {
    constexpr double untilItIsSeen = 1.5;
    if (!_newFurniture || Clock::time - _furnishedAt < untilItIsSeen) return false;
    const NewFurniture furniture = *_newFurniture;
    _newFurniture = std::nullopt;
    _shareKey = GameUtils::Localization(furniture.title);
    ShowShareDialog({.id = furniture.shareId});
    return true;
}

// ---- a won level ----

void VShareLogic::On(GameEvents::ShareTryM3Win& e) {
    _failCount = e.failedTimes;
    TryTriggerM3Share(*e.runtimeData);
}

void VShareLogic::TryTriggerM3Share(const VMatch3::VEraseRuntimeData& play) {
    for (auto row : SortedBy(&VTableShare::Entry::Order, Where(VTableManager::GetShare().entries)))
        if (TryTriggerM3ShareByEntry(row, play)) return ShowShareDialog({.id = row->Id});
}

bool VShareLogic::TryTriggerM3ShareByEntry(Row<VTableShare::Entry> row, const VMatch3::VEraseRuntimeData& play) {
    if (!IsShareUnlocked(row)) return false;
    auto reached = [this](bool isReached, int number) {
        if (isReached) _shareKey = std::to_string(number);
        return isReached;
    };
    _shareKey.clear();
    if (row->Id == WinConstant) return TryTriggerM3WinConstant(row);
    if (row->Id == WinChallengeTimes) return reached(_failCount >= row->Param, _failCount);
    if (row->Id == WinFewSteps)
        return reached(!play.goal.IsCoinGoal && play.successMoveLeft <= row->Param, play.successMoveLeft);
    if (row->Id == WinCostGems) return reached(play.gemCost >= row->Param, play.gemCost);
    return false;
}

bool VShareLogic::TryTriggerM3WinConstant(Row<VTableShare::Entry> row) {
    const int wins = VUserData::Current()->m3UserData->GetWinCount();
    if (row->Param <= 0 || wins < row->Param || wins % row->Param != 0) return false;
    VShareData& record = *VUserData::Current()->shareData;
    const PhoneTime now = PhoneTime::Now();
    const int pause = VGameRuntime::GameConfig()->ShareWinConstantCd;
    if (Clocks::LeftOf(pause, record.lastWinShareTime + pause - now) > 0) return false;
    record.lastWinShareTime = now;
    _shareKey = std::to_string(wins);
    return true;
}
