#include "engine/view/Pictures.h"
#include "game/activities/VEventLocalizationImage.h"
#include "tests/game/resources/images/PhotoFiles.h"

struct EventPicture : Game {};

TEST_F(EventPicture, FollowsTheLanguageAndFallsBackToChinese) {
    UseContentWithPhotos(dataFolder + "/content",
                         {"Event/picnic/Localize/chs/chs_title", "Event/picnic/Localize/en/en_title"});
    auto image = Add<Image>();
    auto picture = image->object->Add<VEventLocalizationImage>();
    picture->folderName = "picnic";
    picture->imageName = "chs_title";
    World::Frame();
    const std::string chinese = image->Shown();
    EXPECT_TRUE(chinese.ends_with("chs/chs_title"));
    picture->OnLanguageChange("EN");
    EXPECT_TRUE(image->Shown().ends_with("en/en_title"));
    EXPECT_FALSE(Pictures::IsAdded(chinese));
    picture->OnLanguageChange("FR");
    EXPECT_EQ(image->Shown(), chinese);
    Destroy(image->object);
    EXPECT_FALSE(Pictures::IsAdded(chinese));
}
