// Sharing: which occasion may show a picture, what others see on it, and its way to another app. Each occasion is a row
// of the table "share"; the player sees the VMainShareDialog first, unless he has just taken a photo.
#pragma once
#include "game/platform/PlatformTypes.h"
#include "game/playerdata/AnotherPlayer.h"
#include "game/social/sharing/VShareCapture.h"
#include "game/tables/defs/VTableShare.h"

class VShareLogic : public VLogicBase {
public:
    static constexpr int IMAGE_WIDTH = 1200, IMAGE_HEIGHT = 630;

    // ---- occasions that are more than a row ----
    static constexpr const char* WinConstant = "m3_win_constant";
    static constexpr const char* WinChallengeTimes = "m3_win_challenge_times";
    static constexpr const char* WinFewSteps = "m3_win_few_steps";
    static constexpr const char* WinCostGems = "m3_win_cost_gems";
    static constexpr const char* Settings = "settings";
    static constexpr const char* AnnualReview = "annual_review";
    static constexpr const char* InviteNewer = "invite_newer";
    static constexpr const char* TournamentRank = "tournament_reward_d";
    static constexpr const char* PalaceQuiz = "palace_quiz_share";
    static constexpr const char* WeeklyChallenge = "weekly_challenge";
    static constexpr const char* RoomPhoto = "room_photo_share";
    static constexpr const char* DecoratedRoomPhoto = "room_complete_photo_share";
    static constexpr const char* StoryPhoto = "album_photo_share";

    static bool IsPhoto(const std::string& shareId);  // it fills the picture, and needs no dialog
    static bool IsShareUnlocked(Row<VTableShare::Entry> row);
    static bool IsShareOtaResReady();
    static bool IsInBundle(Row<VTableShare::Entry> row) { return row->ResBundle == 0; }
    static std::string GetImagePath(const std::string& file, bool fromBundle);
    // None, and a tip, when the app is not there or cannot share. An unknown name means Weibo.
    static std::optional<VSocialPlatformType> CheckSharePlatform(const std::string& name);
    // Only the dialog of this one occasion is meant to stay.
    static bool StaysOpenAfterSharing(const std::string& shareId) { return shareId == WinFewSteps; }

    std::string GetUrl(const std::string& id) const;  // the page that shows the picture

private:
    // What a player may share, and how. Without a platform of its own he chooses one in the dialog.
    struct Share {
        std::string id;
        VSocialPlatformType platform = VSocialPlatformType::SocialPlatformType_QQ;
        bool useNative = false;  // the device's own sheet
        std::string photoId = {};
        std::string picture = {};  // says it all; else the row's, with what he has achieved
        bool forceShow = false;    // whatever his level and store
        List<std::string> descList = {};
        // Called once he has chosen an app, whatever comes of that; never when he only closes the dialog.
        Callback<> callback = {};
    };
    struct Offer {
        Share share;
        Row<VTableShare::Entry> row;
        VShareCapture::Contents contents;
    };
    void ShareAnew(Share share);  // its text tells no number, name or code
    void ShowShareDialog(Share share);
    Routine ShareLastPhoto(Share share);
    void ShareToPlatform(const Offer& offer, VSocialPlatformType platform, bool useNative);
    void HandOver(const Offer& offer, VSocialPlatformType platform, bool useNative, const std::string& message,
                  const std::string& path);

    // ---- after a won level ----
    void TryTriggerM3Share(const VMatch3::VEraseRuntimeData& play);
    bool TryTriggerM3ShareByEntry(Row<VTableShare::Entry> row, const VMatch3::VEraseRuntimeData& play);
    bool TryTriggerM3WinConstant(Row<VTableShare::Entry> row);

    // ---- new furniture: he sees it first ----
    struct NewFurniture {
        std::string shareId, title;
    };
    void registerEvents() override;
    void KeepFurniture(const std::string& kind, int id, const std::string& title);
    bool OfferToShareFurniture();

    // ---- VShareLogicPictures.cpp ----
    struct Form {
        std::string fileName;
        int width, height;
    };
    Routine PhotographRoom(Form form, bool hidesItsButtons, Callback<std::string> saved);
    Routine Develop(Shared<Texture> photo, Form form, std::string uploadName, Callback<std::string> saved);
    Routine Save(std::string fileName, Shared<Texture> picture, Callback<std::string> saved);
    void KeepPhoto(const Shared<Texture>& photo, const std::string& uploadName);
    Routine Upload(Shared<Texture> photo, std::string uploadName);

    ON(GameEvents::ShareCaptureImage, e);
    ON(GameEvents::ShareStoryPhoto, e);
    ON(GameEvents::ShareChallengeProgress, e);
    ON(GameEvents::ShowChallengeShare);
    ON(GameEvents::ShareNormal, e);
    ON(GameEvents::ShareM3WinConstant);
    ON(GameEvents::ShareTryM3Win, e);
    ON(GameEvents::ObtainFurniture, e);
    ON(GameEvents::ObtainFurnitureGroup, e);
    ON(GameEvents::VGH_ChangeFurniture) { _furnishedAt = Clock::time; }
    ON(GameEvents::ErasePrepare) { _newFurniture = std::nullopt; }
    ON(GameEvents::SharePhoto, e);
    ON(GameEvents::ShareInviteNewer, e);
    ON(SDKManagerEvents::SDKManagerCB, e);
    ON(GameEvents::ShareTournament, e);
    ON(GameEvents::SharePalaceChapterCollection, e);
    ON(GameEvents::SharePalaceQuiz, e);
    ON(GameEvents::CaptureScreen, e);

    static constexpr const char* PhotoName = "share_photo";  // of the last one, among the pictures
    int _failCount = 0;                                      // before the level was won
    int _rank = 0;
    std::string _shareKey;  // what the share's text tells: a number, a name, a code
    std::string _curShareId;
    RoutineHandle _photographing;
    PerPlayer<std::optional<NewFurniture>> _newFurniture;
    double _furnishedAt = 0;
    PerPlayer<Shared<Texture>> _shareTex;  // the last photo
    PerPlayer<std::string> _shareTexName;  // the last photo's name on the server
};
