/*
 * Checks that Spares makes objects before they are needed and that Instantiate hands one out as if
 * it were new. Ids rise with each object made, so MadeSoFar makes one and uses its id as a mark: a
 * guest with a lower id stood ready, one with a higher id was made on demand. Spares are made in
 * the frames after Keep, so the tests run the world for a moment before they expect one.
 */
#include "engine/scene/Spares.h"

#include "engine/io/Files.h"
#include "engine/io/Resources.h"
#include "engine/scene/TemplateNode.h"
#include "engine/ui/Text.h"
#include "tests/Templates.h"

namespace {
struct Guest : Component {
    NODE(Text, welcome);
    void Wake() override { ++woken; }
    void Removed() override { ++gone; }
    static inline int woken = 0, gone = 0;
};
TYPE_NAME(Guest, "Spare_Guest");

struct ASpare : Game {
    static void SetUpTestSuite() { AddTemplate("Spare_Guest", "{column}: [{label: welcome, text: hello}]"); }
    static Ref<Guest> Make() { return Instantiate<Guest>("Spare_Guest"); }
    static int MadeSoFar() { return SceneObject::Make("number")->id; }
};
}  // namespace

TEST_F(ASpare, IsLikeAnyNewObject) {
    Make();
    Spares::Keep("test", {"Spare_Guest"});
    World::Run(0.1);
    // The one wake belongs to the guest made above. The spare wakes only when it is handed out.
    EXPECT_EQ(Guest::woken, 1) << "it has to wait";
    EXPECT_EQ(World::FindAll<Guest>(true).Count(), 1) << "nobody meets it";

    Ref<SceneObject> parent = SceneObject::Make("parent");
    const int before = MadeSoFar();
    Ref<Guest> guest = Instantiate<Guest>("Spare_Guest", parent);
    EXPECT_LT(guest->object->id, before) << "it stood ready";
    EXPECT_TRUE(guest->Running());
    EXPECT_EQ(Guest::woken, 2);
    EXPECT_EQ(guest->object->Parent(), parent);
    EXPECT_EQ(guest->welcome->text, "hello");
    EXPECT_GT(Make()->object->id, before) << "there was only one";
    World::Run(0.1);
    const int now = MadeSoFar();
    EXPECT_LT(Make()->object->id, now) << "until another one was made";
}

TEST_F(ASpare, OfAnOlderTemplateIsNotTaken) {
    Make();
    Spares::Keep("test", {"Spare_Guest"});
    World::Run(0.1);
    AddTemplate("Spare_Guest", "{column}: [{label: welcome, text: good evening}]");
    Make();
    // The spare made from the old text would still say "hello".
    EXPECT_EQ(Make()->welcome->text, "good evening");
}

TEST_F(ASpare, GoesWhenItIsKeptNoLonger) {
    Spares::Keep("test", {"Spare_Guest"});
    World::Run(0.1);
    Spares::Keep("test", {});
    // The empty list drops the spare at once, and its Removed runs although it was never handed
    // out.
    EXPECT_EQ(Guest::gone, 1);
    const int before = MadeSoFar();
    Make();
    World::Run(0.1);
    EXPECT_GT(Make()->object->id, before);
}

TEST_F(ASpare, IsNotNeededForWhatWasCompiledAhead) {
    Files::Write(dataFolder + "/content/Dialogs/Early.yaml", "{node: early}");
    Resources::SetFolder(dataFolder + "/content");
    Spares::CompileAhead({"Dialogs"});
    World::Run(0.1);
    Files::Write(dataFolder + "/content/Dialogs/Early.yaml", "{node: late}");
    // The file has changed since, so "early" can only come from what was compiled before.
    EXPECT_EQ(Instantiate("Dialogs/Early")->written->name, "early");
}
