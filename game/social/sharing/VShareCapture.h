// The picture that players share, 1200 x 630: what it shows, a slogan, and what they have achieved. The share dialog
// has one too, so they see what others will.
#pragma once
#include "game/runtime/VComponentBase.h"

class VShareCapture : public VComponentBase {
public:
    struct Contents {
        std::string shareId;
        std::string picture;
        int failCount = 0;
        int rank = 0;
        std::string photoId;      // of the album
        List<std::string> lines;  // of the year in review, or a quiz's question
        bool isComplete = false;  // nothing else stands on the picture
    };
    static Shared<Texture> Capture(const Contents& contents);
    void Init(const Contents& contents);

private:
    void InitText(const Contents& contents);
    void ShowLevel();
    void ShowReview(const List<std::string>& lines);

    NODE(Image, shareImage, furImage, logo);  // the second is the slogan
    NODE(SceneObject, achievement, goLevelBg, goReviewRoot);
    NODE(Text, title);
    NODE(Text, txtConstantWin, txtFailCount, txtLevel, txtRoomInfo, txtInviteNewerCode, txtTourRank, txtPalaceQuiz);
    NODES(Text, Messages);
};
