/*
 * Tests the way from the game to the phone and back. Calls go through the native layer to a test
 * device that records them and can be told what to answer, and the answers return as events or
 * callbacks, many of them only in the next frame. The tests gather these in heard and compare the
 * text. Device().Called() empties its record as it is read, so a bare call to it clears away what
 * the setup caused.
 */
#include <thread>

#include "engine/io/Files.h"
#include "engine/scene/Application.h"
#include "engine/view/Screen.h"
#include "game/account/VChannelInfo.h"
#include "game/platform/PayCN.h"
#include "game/platform/VBacksSchemeIcon.h"
#include "game/platform/VSDKManager.h"
#include "game/platform/VelAdWrapper.h"
#include "game/platform/VelSDK_Connector.h"
#include "game/platform/VelSocialWrapper.h"
#include "game/platform/native/VPlatformUtilsAndroid.h"
#include "game/platform/native/VPlatformUtilsEditor.h"
#include "game/runtime/VMainThreadRunner.h"
#include "standin/device/Device.h"
#include "standin/device/PhoneScreen.h"
#include "tests/Looks.h"

using VelAd::VelAdWrapper;
using VelSDK::PayCN;
using VelSocial::VelSocialWrapper;

namespace {
struct Native : Game {
    // Answers are put off to the next frame by way of this runner, so it is set up before a test
    // makes its first call.
    Native() { VMainThreadRunner::Init(); }
    static VPlatformUtils& Phone() { return VPlatformUtils::Instance(); }
    // Fails if something was heard before the frame, which proves that the answer did not come
    // inside the call. The text is emptied on return, so the next check starts afresh.
    std::string HeardNextFrame() {
        EXPECT_EQ(heard, "") << "an answer came within the call";
        World::Frame();
        return std::exchange(heard, "");
    }
    std::string heard;
};
}  // namespace

// The device has no id at first, so one of 32 characters is made up. It is kept outside the
// object, since a new one returns it again, and it wins even when the device offers an id later.
TEST_F(Native, TheDeviceIdIsDrawnOnceAndKept) {
    Device().idWhenNoneIsStored = "";
    std::string id = VPlatformUtilsAndroid().GetUUID();
    EXPECT_EQ(id.size(), 32u);
    Device().idWhenNoneIsStored = "device";
    EXPECT_EQ(VPlatformUtilsAndroid().GetUUID(), id);
}

// An id of nothing but zeros counts as none. The replacement survives a reload of the preferences
// and a valid answer from the device, so the player's id does not change later.
TEST_F(Native, AnIdOfZerosIsReplacedForGood) {
    Device().On(standin::Device::Utils, "getUDID", "0000000000000000");
    std::string id = VPlatformUtilsAndroid().GetUUID();
    EXPECT_EQ(id.size(), 32u);
    Preferences.Reload();
    Device().On(standin::Device::Utils, "getUDID", "valid");
    EXPECT_EQ(VPlatformUtilsAndroid().GetUUID(), id);
}

// With one of them anybody signs in as that guest.
TEST_F(Native, NoTwoPhonesMakeUpTheSameId) {
    // So many draws make about 20 billion pairs. A generator with only 32 random bits, some 4.3
    // billion values, could be expected to repeat itself about five times here.
    constexpr int phones = 200'000;
    Set<std::string> ids;
    for (int i = 0; i < phones; ++i) ids.Add(VPlatformUtils::GenUUID(10));
    EXPECT_EQ(ids.Count(), phones);
}

TEST_F(Native, WhatCannotChangeIsAskedOnce) {
    for (int times = 0; times < 2; ++times) {
        EXPECT_EQ(Phone().GetSystemLanguage(), "CHS");
        EXPECT_EQ(Phone().GetTotalMemory(), 4096);
        EXPECT_GT(Phone().GetFileSystemFreeSize(), 0);
    }
    // Language and memory are asked for once and remembered, while the free space changes and is
    // asked for on both rounds.
    EXPECT_EQ(Device().Called(),
              "setActivity(activity); getLanguage(); getTotalMemory(); getFileSystemFreeSize(); "
              "getFileSystemFreeSize()");
}

// The minutes are cut towards zero: -3.5 hours gives UTC-3, where rounding down would give UTC-4.
// Zero gets a plus sign.
TEST_F(Native, TimeZonesDropTheirMinutes) {
    for (auto [hours, text] : {std::pair(8., "UTC+8"), {-5, "UTC-5"}, {0, "UTC+0"}, {5.5, "UTC+5"}, {-3.5, "UTC-3"}}) {
        Clock::zone = static_cast<int>(hours * 3600);
        EXPECT_EQ(Phone().GetTimeZone(), text);
    }
}

TEST_F(Native, NewNotificationsReplaceTheOldOnes) {
    Phone().ScheduleNotifications({{9, 5, "old", ""}});
    Device().Called();
    // The last field decides the call: 0 gives a single notification and 1 a repeating one that
    // passes the value on. The count of 2 below shows that the old notification was dropped.
    Phone().ScheduleNotifications({{1, 60, "a", "b", 0}, {2, 90, "c", "d", 1}});
    EXPECT_EQ(Device().Called(),
              "beginScheduleNotification(); addNotification(1, 60, a, b); "
              "addRepeatNotification(2, 90, c, d, 1); endScheduleNotification(null)");
    EXPECT_EQ(Device().notifications.Count(), 2);
    Phone().ClearNotifications();
    EXPECT_TRUE(Device().notifications.empty());
}

TEST_F(Native, ThePhonesAnswersBecomeEvents) {
    using namespace SDKManagerEvents;
    auto events = VEventManager::Instance();
    events->Listen<SDKManagerCB>([&](auto& e) { heard += NameOf(e.cbType) + " " + e.cbStr; });
    events->Listen<SaveImageToGalleryDone>([&](auto& e) { heard += Format("image {0}", e.successful); });
    events->Listen<SucceedInGrantingPermissionToGallery>([&](auto&) { heard += "granted"; });
    events->Listen<ChangeNetworkAccessibleState>([&](auto& e) { heard += NameOf(e.state); });

    Phone().NativeShare("", "", "", "");
    EXPECT_EQ(HeardNextFrame(), "VelSDK_NativeShareDone 0 success");
    for (auto [picture, answer] : {std::pair("content/theme.json", "image True"), {"none.png", "image False"}}) {
        Phone().SaveImageToGallery("album", picture);
        EXPECT_EQ(HeardNextFrame(), answer);
    }
    Phone().RequestGalleryPermission();
    // Permission and authorisation are answered within the call, unlike sharing and saving a
    // picture, so heard is read here without running a frame.
    EXPECT_EQ(std::exchange(heard, ""), "granted");
    Phone().GetNotificationAuthorization();
    EXPECT_EQ(std::exchange(heard, ""), "VelSDK_GetNotificationSettings authorized");
    // "2" is read as a state and sent on as an event. "soon" is no number, so it is logged and no
    // event follows, which leaves a single name in heard.
    for (auto* state : {"2", "soon"})
        NativeLayer::SendToObject("VSDKManager", "VelSdk_ChangeNetworkAccessibleState", state);
    EXPECT_EQ(heard, "VYNetworkAccessible");
    EXPECT_TRUE(Logged("soon is no state"));
}

TEST_F(Native, AnAnswerFromAnotherThreadWaitsForTheFrame) {
    PayCN::OnLoginFinished += loose([&](VPayResult code, auto data) { heard += NameOf(code) + data; });
    PayCN::ChannelName();
    constexpr int success = static_cast<int>(VPayResult::LOGIN_SUCCESS);
    // Joining first makes sure the answer has been given before the frame runs. If the handler ran
    // on that thread, heard would already be filled and HeardNextFrame would fail.
    std::thread([listener = Device().channelListener] { listener->Answer("onLoginFinished", {success, "{}"}); }).join();
    EXPECT_EQ(HeardNextFrame(), "LOGIN_SUCCESS{}");
}

// Each request is followed by a single answer in the next frame, and the empty frame at the end
// shows that no second one trails behind, even after a payment that failed.
TEST_F(Native, TheStoreAnswersEachCallOnce) {
    PayCN::OnInitFinished += loose([&](VPayResult code, auto) { heard += NameOf(code); });
    PayCN::OnReceiveProducts += loose([&](auto, auto data, auto) { heard += TextOf(ParseJson(data)[0], "price"); });
    PayCN::OnPayFinished += loose([&](auto store, VPayResult code, auto) { heard += store + " " + NameOf(code); });
    PayCN::Init("ignored", true);
    EXPECT_EQ(Device().Called("checkInit"), "checkInit()");
    EXPECT_EQ(HeardNextFrame(), "INIT_SUCCESS");
    LoadTexts();
    PayCN::RequestProducts(R"(["nookly_gem_1"])");
    EXPECT_EQ(HeardNextFrame(), "6000000");
    PayCN::Pay("Weixin", "{}");
    EXPECT_EQ(HeardNextFrame(), "Weixin PAY_INIT_FAIL") << "the server knows no such order";
    EXPECT_EQ(HeardNextFrame(), "");
}

// Without a channel object the calls fall back to fixed answers: -1, not logged in, the official
// channel. All three together ask for the object just once.
TEST_F(Native, WithoutAChannelObjectNothingReachesTheLayer) {
    Device().On(standin::Device::Channel, "getInstance", NativeValue());
    EXPECT_EQ(PayCN::CallFunctionReturnInt("any"), -1);
    EXPECT_FALSE(PayCN::IsLogin());
    EXPECT_EQ(VChannelInfo::ChannelType(), VChannelType::Official);
    EXPECT_EQ(Device().Called(), "getInstance()");
}

// Where the channel brings no advert or social module, asking is harmless: there is no video, the
// share only logs that its class is missing, and neither callback nor native call follows.
TEST_F(Native, AChannelWithoutAdvertsStartsNoModule) {
    Device().channel = "HuaWei";
    game::controller::VelSDK_Connector::OnBeforeSceneLoadRuntimeMethod();
    Device().Called();
    EXPECT_FALSE(VelAdWrapper::HasRewardedVideo("coins"));
    EXPECT_EQ(VelAdWrapper::GetAdInfo(), "adWrapperClass is null");
    auto answered = loose([&] { heard += "answered"; });
    VelSocialWrapper::ShareToPlatform(VSocialPlatformType::SocialPlatformType_QQ, "", "", answered, answered);
    EXPECT_TRUE(Logged("socialWrapperClass is missing"));
    EXPECT_EQ(HeardNextFrame() + Device().Called(), "");
}

TEST_F(Native, AnAdvertOpensAndClosesOrFails) {
    LoadTexts();
    game::controller::VelSDK_Connector::OnBeforeSceneLoadRuntimeMethod();
    VelAdWrapper::OnRewardedVideoAdOpenedWithCustomParams +=
        loose([&](auto e) { heard += "opened " + e.CustomParams; });
    VelAdWrapper::OnRewardedVideoAdOpenFailedWithCustomParams += loose([&](auto e) { heard += "failed " + e.Slot; });
    VelAdWrapper::OnRewardedVideoAdClosedWithCustomParams +=
        loose([&](auto e) { heard += Format(" {0}", e.IsRewarded); });
    VelAdWrapper::SetRewardedVideoEnabled("coins", true);
    VelAdWrapper::ShowRewardedVideo("coins");
    // Enabling the slot alone is not enough. The advert type has to be enabled as well, so this
    // first try is answered as failed.
    EXPECT_EQ(HeardNextFrame(), "failed coins");
    VelAdWrapper::SetAdTypeEnabled(VelAdWrapper::ADTYPE_RV, true);
    VelAdWrapper::ShowRewardedVideo("coins", "{}");
    // The extra 0.2 carries the run past the advert's end, so both the opening and the closing
    // with its reward are heard.
    World::Run(Device().advertSeconds + 0.2);
    EXPECT_EQ(std::exchange(heard, ""), "opened {} True");
    VelAdWrapper::ShowRewardedVideo("coins", R"({"clientId":"the-guests-device"})");
    World::Run(Device().advertSeconds + 0.2);
    // The custom parameters reach the handlers in full, client id included, but must stay out of
    // the log.
    EXPECT_NE(std::exchange(heard, "").find("the-guests-device"), std::string::npos);
    EXPECT_FALSE(Log::Has("the-guests-device")) << "it is all that he signs in with";

    Device().Called();
    VelAdWrapper::Init(true, "again");
    EXPECT_TRUE(Logged("already initialised"));
    EXPECT_EQ(Device().Called(), "");
}

// There is one place for the callback and the second request takes it over, so both answers go to
// "second". The name is captured by value because the loop variable is gone when the answers come.
TEST_F(Native, ASharesAnswerGoesToTheLastRequest) {
    VelSocialWrapper::Init(true);
    for (std::string name : {"first", "second"})
        VelSocialWrapper::ShareToPlatform(VSocialPlatformType::SocialPlatformType_Sina, "", "",
                                          loose([&, name] { heard += name + " "; }), {});
    EXPECT_EQ(HeardNextFrame(), "second second ");
}

TEST_F(Native, TheWayBackShowsWhileThereIsOne) {
    LoadTexts();
    std::string scheme;
    // Both functions share the scheme variable: the icon asks for it, and going back clears it,
    // which is what hides the icon after the press.
    Device().functions["getBackScheme"] = [&](auto&) { return NativeValue(scheme); };
    Device().functions["backToJumpApp"] = [&](auto&) { return NativeValue(scheme = ""); };
    auto icon = Instantiate<VBacksSchemeIcon>("Widgets/Back_To_App");
    World::Frame();
    EXPECT_FALSE(icon->object->Active());

    constexpr int notice = static_cast<int>(VPayResult::GAME_SERVICE_COMMON);
    scheme = "sisternews://home";
    // The scheme is set already, but a notice that does not mention backScheme must not bring up
    // the icon.
    Device().channelListener->Answer("onGameServiceCallBack", {notice, "{}"});
    EXPECT_FALSE(icon->object->Active());
    Device().channelListener->Answer("onGameServiceCallBack", {notice, R"({"backScheme":"1"})"});
    World::Frame();
    EXPECT_TRUE(IsShown("返回资讯"));
    EXPECT_TRUE(Press(icon->object, "OnClickBack"));
    EXPECT_FALSE(icon->object->Active());
}

// The notch of 90 is taken off both ends: 2340 - 2 * 90 leaves 2160, starting at 90.
// Screen::safeArea measures from the middle of the screen, so the same box starts at 90 - 1170 =
// -1080 and 0 - 540 = -540.
TEST_F(Native, BothEndsOfAScreenWithANotchStayFree) {
    standin::PhoneScreen{.pixels = {2340, 1080}, .notch = 90}.PutInto(Device());
    EXPECT_EQ(Phone().GetSafeArea(), Box(90, 0, 2160, 1080));
    EXPECT_EQ(Screen::safeArea, Box(-1080, -540, 2160, 1080));
}

TEST_F(Native, WithoutALayerTheEditorAnswers) {
    NativeLayer::Use(nullptr);
    Application::openUrl = loose([&](auto url) { heard = url; });
    EXPECT_EQ(Phone().GetUUID(), "NooklyCN." + Preferences.GetString("udid"));
    // The prefix has 9 characters, so 16 are left for the stored id.
    EXPECT_EQ(Phone().GetUUID().size(), 25u);
    Phone().SendEmail("a b", "1+1&好", "me@game.invalid");
    // Subject and body are percent-encoded. A bare & would start a new field of the link, and the
    // Chinese character becomes its three UTF-8 bytes.
    EXPECT_EQ(heard, "mailto:me@game.invalid?subject=a%20b&body=1%2B1%26%E5%A5%BD");
    // The editor's safe area takes 200 off the width, 2436 to 2236, and leaves the height alone.
    EXPECT_EQ(VPlatformUtilsEditor::SafeAreaOf(2436, 1125).Size(), Vector2(2236, 1125));
}
