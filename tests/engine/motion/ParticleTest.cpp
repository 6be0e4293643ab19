/*
 * Runs particle systems through time and counts the particles that live, then draws one into
 * memory to see where it lands. Make hands out each system on a hidden object, so that a test can
 * set its fields first; showing the object is what starts it, unless playAtStart is off.
 */
#include "engine/motion/ParticleSystem.h"

#include "engine/view/Device.h"

namespace {
struct Particles : Game {
    Ref<ParticleSystem> Make(const char* name, Ref<SceneObject> parent = nullptr) {
        auto o = SceneObject::Make(name, parent);
        o->SetActive(false);
        auto p = o->Add<ParticleSystem>();
        p->lifetime = 0.5f;
        return p;
    }
    static size_t Count(const Ref<ParticleSystem>& p) { return p->Particles().size(); }
};
}  // namespace

TEST_F(Particles, ComeSpreadAndVanish) {
    auto p = Make("star");
    p->startDelay = 0.1f;
    auto generator = Random::state;
    p->object->SetActive(true);
    World::Run(0.05);
    EXPECT_EQ(Count(p), 0u);
    World::Run(0.2);
    EXPECT_EQ(Count(p), 12u);
    // The burst came at 0.1, so at 0.25 each particle has flown for about 0.15 seconds; the bound
    // of 0.2 leaves room for whole frames.
    for (auto& one : p->Particles()) {
        EXPECT_GT(one.at.Length(), 5);
        EXPECT_LT(one.at.Length(), 0.2f * p->speed);
    }
    World::Run(0.4);
    EXPECT_EQ(Count(p), 0u);
    EXPECT_EQ(Random::state, generator);  // what is seen leaves the play alone
}

TEST_F(Particles, ComeEvenlyWhileItPlays) {
    auto p = Make("rain");
    p->burst = 0;
    p->rate = 20;
    p->duration = 2;
    p->loop = true;
    p->object->SetActive(true);
    World::Run(5);
    // 20 a second, each living 0.5 seconds, makes 10 at a time.
    EXPECT_NEAR(static_cast<double>(Count(p)), 10, 1);
    p->emission = false;
    World::Run(0.6);
    EXPECT_EQ(Count(p), 0u);
    p->emission = true;
    p->loop = false;
    World::Run(0.3);
    EXPECT_GT(Count(p), 0u);
    // Without the loop, at most one duration of 2 and a last lifetime of 0.5 remain, less than the
    // 3 seconds run here.
    World::Run(2.7);
    EXPECT_EQ(Count(p), 0u);
}

TEST_F(Particles, AreSteeredWithThoseBelow) {
    auto p = Make("chest"), below = Make("lid", p->object);
    below->playAtStart = false;
    below->object->SetActive(true);
    p->object->SetActive(true);
    // Starting by itself does not start those below; the call to Play does.
    World::Run(0.1);
    EXPECT_EQ(Count(below), 0u);
    p->Play();
    World::Run(0.1);
    EXPECT_EQ(Count(below), 12u);
    p->Pause();
    auto before = below->Particles()[0].at;
    World::Run(5);
    EXPECT_EQ(below->Particles()[0].at, before);
    p->Play();  // goes on
    World::Run(0.1);
    // Still 12 and not 24: Play after Pause resumes without a new burst.
    EXPECT_EQ(Count(below), 12u);
    p->Stop();
    EXPECT_EQ(Count(below), 12u);
    p->Clear();
    EXPECT_EQ(Count(below), 0u);
    p->Play();
    World::Run(0.1);
    p->object->SetActive(false);
    EXPECT_EQ(Count(p), 0u);
}

TEST_F(Particles, AreSeenWhereTheyAre) {
    auto brightest = [](float x) {  // on the middle line of the canvas, around x
        Device::DrawWorld();
        Shared<Texture> canvas = Device::Read();
        uint32_t most = 0;
        for (int i = -20; i < 20; ++i) {
            auto at =
                static_cast<size_t>(canvas->height / 2 * canvas->width + canvas->width / 2 + static_cast<int>(x) + i);
            most = std::max(most, canvas->Read()[at] >> 16 & 255);  // red, of a golden star
        }
        return most;
    };
    Device::OpenMemory();
    auto p = Make("star");
    p->sprite = "star";
    p->burst = 1;
    p->speed = 0;
    p->size = 100;
    p->lifetime = 9;
    // Without a trail the star moves along with its object to 500; with one it stays at 0, where
    // it was born.
    for (bool trail : {false, true}) {
        p->trail = trail;
        p->object->position = {};
        p->object->SetActive(true);
        World::Run(0.05);
        p->object->position = {500, 0};
        EXPECT_EQ(brightest(500) > 100, !trail);
        EXPECT_EQ(brightest(0) > 100, trail);
        p->object->SetActive(false);
    }
    Device::Close();
}
