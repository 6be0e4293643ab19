// A picture to which each level won adds something. A pencil draws it, from one side to the other.
#pragma once
#include "game/runtime/VComponentBase.h"

class VMainExtraLevelPage : public VComponentBase {
public:
    void ShowPages(int levelIndex);  // how many levels were won
    Routine Draw(int levelIndex);    // adds what the last of so many levels has won
    Routine Fade();                  // the run is lost: back to the picture at its start

protected:
    virtual bool IsSeen(int page, int levelIndex) const { return page < levelIndex; }
    virtual float SeenPart(float drawn) const { return drawn; }  // of the page that is being drawn
    virtual Routine Admire(bool isLast);                         // the picture as it is now

private:
    static constexpr float PENCIL_APPEARS = 0.67f, PENCIL_SECONDS = 1.25f, PENCIL_LEAVES = 0.33f;
    NODES(Image, pageImages);
    NODE(SceneObject, pencilCom);
    PROP(std::string, drawCommonAudioName) = "extra_level_draw";
    PROP(std::string, drawFinishAudioName) = "ui_weekly_level_completed";
};

// The counters make way for the finished picture.
class VMainExtraLevelNewYear2021Page : public VMainExtraLevelPage {
protected:
    Routine Admire(bool isLast) override;
    PROP(float, secondsAlone) = 6;
};

// The picture is there from the start, but covered: each level takes one cover away.
class VMainExtraLevelSpringFestivalPage : public VMainExtraLevelNewYear2021Page {
public:
    VMainExtraLevelSpringFestivalPage() { secondsAlone = 4.2f; }

private:
    bool IsSeen(int page, int levelIndex) const override { return page >= levelIndex; }
    float SeenPart(float drawn) const override { return 1 - drawn; }
};
