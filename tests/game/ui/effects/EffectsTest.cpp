/*
 * Plays effects, clip relays, render textures and skeleton figures in a simulated world and checks
 * what can be observed afterwards. The tests move time on with World::Run and World::Frame, so the
 * durations below decide what has already ended at each check. Effects::Play asks the shared
 * manager for an effect and collects the result in `played`; comparing its entries and counting
 * loads in the log tells a reused effect from a new one. The figure tests compare the sprites worn
 * before and after a change.
 */
#include "engine/io/Files.h"
#include "engine/view/Device.h"
#include "engine/view/SpriteRenderer.h"
#include "game/ui/effects/AnimationRelays.h"
#include "game/ui/effects/RenderTextureManager.h"
#include "game/ui/effects/VFXManager.h"
#include "game/ui/effects/VSkeletonAttachment.h"
#include "game/ui/effects/VSkeletonPlayer.h"
#include "tests/Looks.h"

namespace {
struct Effects : Game {
    Effects() {
        // The root lasts 1 s, but its child starts at 1 s and lasts 0.5 s, so the whole effect is
        // over only after 1.5 s. The tests pick their times around that sum.
        Files::Write(dataFolder + "/content/spark.yaml", R"(
{node, class: ParticleSystem, duration: 1}:
- {node: late, class: ParticleSystem, startDelay: 1, duration: 0.5})");
        Resources::SetFolder(dataFolder + "/content");
    }
    void Play(const Ref<SceneObject>& parent = nullptr, bool loop = false, const char* name = "spark") {
        manager->PlayAsync(name, loop, parent, loose([this](Ref<VFxObject> fx) { played.push_back(fx); }));
    }
    // Counts log lines, so an effect that is taken from the finished ones shows up as a count that
    // did not grow.
    static int Loads() { return Log::Count("Create resource async"); }

    Ref<VFXManager> manager = VFXManager::Instance();
    List<Ref<VFxObject>> played;
};

struct Figures : Game {
    static std::string Worn(const Ref<Skeleton>& figure) {
        std::string all;
        for (auto& image : figure->object->GetBelow<Image>()) all += image->sprite + " ";
        return all;
    }
};
struct Relays : Game {};
struct RenderTextures : Game {};
}  // namespace

TEST_F(Effects, EndWithWhatTheyWereFor) {
    auto dialog = SceneObject::Make("dialog");
    Play(dialog, true);
    // The dialog goes before the effect has been handed over, so the callback must not run and no
    // particles may be left.
    Destroy(dialog);
    World::Run(1);
    EXPECT_TRUE(played.empty());
    EXPECT_TRUE(World::FindAll<ParticleSystem>().empty()) << "it sparkles where the dialog was";
    Play();
    // No time passes after this Play, so the effect must already be there, left over from the
    // request whose dialog is gone.
    EXPECT_EQ(played.Count(), 1) << "it waits for the next";
}

TEST_F(Effects, ThoseThatAreOverArePlayedAgain) {
    auto parent = SceneObject::Make("parent");
    parent->position = {50, 60};
    parent->scale = {2, 2, 2};
    Play(parent);
    Play();
    // At 1.4 s the root's own second is over but the late child still runs until 1.5 s, so the
    // effect must stay active; the 0.2 s below take it past the end.
    World::Run(1.4);
    ASSERT_EQ(played.Count(), 2);
    EXPECT_EQ(played[0]->object->WorldPosition(), parent->position);
    // The parent's scale of 2 stays out of the effect's local scale.
    EXPECT_EQ(played[0]->object->scale, Vector3(1, 1, 1));
    EXPECT_FALSE(played[1]->object->Parent());
    EXPECT_TRUE(played[0]->object->Active());

    World::Run(0.2);
    EXPECT_FALSE(played[0]->object->Active());
    Play();
    Play();
    // Four plays with two loads: the last two took the two finished effects, and each got a
    // different one.
    EXPECT_EQ(Loads(), 2);
    ASSERT_EQ(played.Count(), 4);
    EXPECT_NE(played[2], played[3]);
    EXPECT_EQ(played[2]->object->Parent(), manager->object);
    World::Run(0.1);
    EXPECT_FALSE(played[2]->object->Get<ParticleSystem>()->Particles().empty());
}

TEST_F(Effects, ALoopRunsUntilItIsStopped) {
    Play();
    World::Run(1);
    played[0]->StopAndDisable();
    World::Frame();
    Play(nullptr, true);
    World::Run(5);
    // The stopped object comes back as a loop. Five seconds are more than three full lengths of
    // 1.5 s, and the loop setting has to reach the child as well.
    EXPECT_EQ(played[1], played[0]);
    EXPECT_FALSE(played[0]->IsDie());
    EXPECT_TRUE(played[0]->object->FindBelow<ParticleSystem>("late")->loop);
}

TEST_F(Effects, WhatIsDestroyedIsForgotten) {
    auto parent = SceneObject::Make("parent");
    Play(parent);
    Play();
    World::Run(1);
    // One effect dies with its parent, the other is destroyed by hand after it has ended. Neither
    // may be handed out again, so the third play needs a third load.
    Destroy(parent);
    World::Run(1);
    Destroy(played[1]->object);
    Play();
    World::Run(0.1);
    EXPECT_TRUE(played[2]);
    EXPECT_EQ(Loads(), 3);
}

TEST_F(Effects, AFailedLoadEndsItsRoutine) {
    // Both callbacks hold a copy of this pointer. A use count back at 1 proves that the failed
    // requests released them, not just that they never called them.
    auto witness = Shared<int>::Make();
    for (const char* name : {"none", ""})
        manager->PlayAsync(name, false, nullptr, loose([witness](auto) { ++*witness; }));
    World::Run(0.1);
    EXPECT_TRUE(Logged("can't load fx named "));
    EXPECT_EQ(Log::Count("can't load fx named "), 2);
    EXPECT_EQ(*witness, 0);
    EXPECT_EQ(witness.use_count(), 1);
}

TEST_F(Relays, PassOnWhatAClipCalls) {
    std::string heard;
    auto o = SceneObject::Make("relays");
    auto events = SceneObject::Make("inner", o)->Add<VAnimationEvent>();
    events->AddEvent(loose([&] { heard += "first "; }));
    // The null event keeps its place in the list, so "third" has index 2 and index 1 calls
    // nothing.
    events->AddEvent(nullptr);
    events->AddEvent(loose([&] { heard += "third "; }));
    o->Add<VAniEventTrigger>();
    VEventManager::Instance()->Listen<GameEvents::AniEvent>([&](auto& e) { heard += Format("{0} ", e.valueInt); });
    o->Add<VAnimCallDeliver>()->_events = {{"inner/LinkEvent 2", "OnTrigger 7"},
                                           {"inner/LinkEvent -1", "inner/LinkEvent 1", "inner/LinkEvent 0"}};
    // Index 0 gives "third 7", 3 and -1 are outside the two lists and do nothing, and 1 skips its
    // calls to -1 and to the null event before it reaches "first".
    for (const char* index : {"0", "3", "-1", "1"}) o->Call("CallByIndex", index);
    EXPECT_EQ(heard, "third 7 first ");
    events->ClearEvent();
    events->LinkEvent(0);
    EXPECT_EQ(heard, "third 7 first ");
}

TEST_F(RenderTextures, EachTargetHasACameraFarFromTheOthers) {
    using Manager = RenderTextureManager;
    auto a = SceneObject::Make("a"), b = SceneObject::Make("b"), c = SceneObject::Make("c");
    auto texture = Manager::AddRenderObject(a, 64, 32, {2, 3}, {0, 0, 90}, 0.5f);
    // A second request for the same object returns the existing texture and ignores the new size,
    // as the 64 by 32 below shows.
    EXPECT_EQ(Manager::AddRenderObject(a, 1, 1, {}, {}, 1), texture);
    EXPECT_EQ(texture->Size(), (Vector2{64, 32}));
    EXPECT_EQ(a->WorldPosition(), Vector3(-9998, -9996, 10));
    EXPECT_EQ(a->scale.x, 0.5f);
    Manager::AddRenderObject(b, 1, 1, {}, {}, 1);
    EXPECT_EQ(Manager::GetRenderCameraByTarget(b)->object->WorldPosition(), Vector3(-9900, -9900));

    // `c` was never added, so removing it must leave the others alone. Removing `a` destroys the
    // object together with its camera, which leaves the one of `b`.
    Manager::RemoveRenderObject(c);
    Manager::RemoveRenderObject(a);
    EXPECT_FALSE(a);
    EXPECT_EQ(World::FindAll<Camera>().Count(), 1);
    Manager::AddRenderObject(c, 1, 1, {}, {}, 1);
    // With one target left, a place chosen by counting targets would be the one `b` already holds.
    EXPECT_NE(c->WorldPosition(), b->WorldPosition());
}

TEST_F(RenderTextures, ShowAToyInTheInterface) {
    auto toy = Add<SpriteRenderer>("toy");
    toy->sprite = "teddy";
    toy->size = {400, 400};
    toy->pixelsPerUnit = 100;
    auto image = Add<Image>();
    image->texture = RenderTextureManager::AddRenderObject(toy->object, 640, 640, {0, -1}, {}, 1);
    image->SetNativeSize();
    Device::OpenMemory();
    Device::DrawWorld();
    Device::Close();
    // The toy is 400 / 100 = 4 units wide, so it covers the middle of the texture, while a tenth
    // from the left edge nothing is drawn and alpha stays 0.
    EXPECT_GT(image->texture->ColorAt({0.5f, 0.5f}).a, 0.99f);
    EXPECT_EQ(image->texture->ColorAt({0.1f, 0.5f}).a, 0);
    Shot("toy");
}

TEST_F(Figures, AnAttachmentTakesThePlaceOfWhatTheSkinHas) {
    auto figure = Instantiate<Skeleton>("Vehicles/Level_Finish_motor");
    auto attachment = figure->object->Get<VSkeletonAttachment>();
    EXPECT_EQ(Worn(figure), "mascot scooter ");
    for (const char* path : {"gem", "ticket", "no/such"}) attachment->SetAttachAllSprite(path);
    // The ticket replaced the gem instead of joining it, and the unknown path left the ticket in
    // place.
    EXPECT_EQ(Worn(figure), "mascot scooter ticket ");
    figure->Initialize();
    EXPECT_EQ(Worn(figure), "mascot scooter ");
}

TEST_F(Figures, FaultyAttachmentsChangeNothing) {
    // Each row is slot, key, sprite and the expected message. The last row has an unknown key, for
    // which the figure must stay as it is but no message is demanded.
    const std::array<const char*, 4> cases[] = {{"hand", "coin", "", "attachSprite is null"},
                                                {"", "coin", "gem", "slot is null"},
                                                {"hand", "", "gem", "key is null"},
                                                {"hand", "star", "gem", ""}};
    auto figure = Instantiate<Skeleton>("Vehicles/Level_Finish_motor");
    auto attachment = figure->object->Get<VSkeletonAttachment>();
    for (auto [slot, key, sprite, logged] : cases) {
        // A reference is needed here, since the changes must reach the component's own entry.
        auto& data = attachment->skeletonAttachDatas[0];
        data.slot = slot;
        data.key = key;
        data.attachSprite = sprite;
        attachment->SetAttachSprite();
        EXPECT_EQ(Worn(figure), "mascot scooter ") << logged;
        EXPECT_TRUE(!*logged || Logged(logged)) << logged;
    }
    attachment->sourceMaterial = nullptr;
    attachment->SetAttachSprite();
    EXPECT_TRUE(Logged("sourceMaterial is null"));
}

TEST_F(Figures, WhoWaitsForAnAnimationIsAlwaysCalled) {
    auto player = Add<VSkeletonPlayer>();
    int calls = 0;
    Callback<> counted = loose([&] { ++calls; });
    player->OnPlay("wave", counted);
    player->SkeletonAnimation = Add<Skeleton>();
    player->OnPlay("wave", counted);
    // Without a skeleton, and then without the clip, the callback runs at once, so a waiting
    // caller is not left hanging.
    EXPECT_EQ(calls, 2);
    EXPECT_TRUE(Logged("cannot play wave"));

    player->SkeletonAnimation->Body()->AddClip("wave", 0.5f);
    player->OnPlay("wave", counted);
    World::Run(0.4);
    EXPECT_EQ(calls, 2);
    World::Run(2);
    // The 0.5 s clip is still running at 0.4 s. At 2.4 s it is long over, and the callback has
    // come exactly once.
    EXPECT_EQ(calls, 3);
}
