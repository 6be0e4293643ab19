// Many small pictures that spread from one place and vanish.
#pragma once
#include "engine/view/Renderer.h"

class ParticleSystem : public Renderer {
public:
    ParticleSystem() { sortingLayer = SortingLayer::Effect; }  // effects of the interface name that layer and an order
    PROP(std::string, sprite);
    PROP(Vector2, tiles) = { 1, 1 };  // the sprite is a sheet of so many pictures; each particle shows them in turn
    PROP(bool, playAtStart) = true;   // whenever the object appears
    PROP(bool, emission) = true;      // new ones come while it plays
    PROP(bool, loop) = false;
    PROP(float, startDelay) = 0;   // seconds, like all times
    PROP(float, duration) = 1;     // new ones come for so long
    PROP(int, burst) = 12;         // so many come at the beginning
    PROP(float, rate) = 0;         // so many more come each second
    PROP(float, lifetime) = 0.8f;  // of each particle
    PROP(Vector2, area);           // in which they start
    PROP(float, direction) = 90;   // degrees; 90 is up
    PROP(float, spread) = 360;     // around the direction
    PROP(float, speed) = 300;      // units a second
    PROP(float, gravity) = 0;      // what the speed downwards gains in a second
    PROP(float, size) = 40;
    PROP(float, spin) = 180;    // degrees a second, to either side
    PROP(bool, trail) = false;  // they stay behind when the object moves on

    // These concern the systems below as well.
    void Play();
    void Pause();
    void Stop();   // no new ones; those that are there live on
    void Clear();  // all gone at once

    struct Particle {
        Vector2 at, speed;
        float age = 0, size = 0, turn = 0, spin = 0;
    };
    const std::vector<Particle>& Particles() const { return particles_; }

private:
    void Enabled() override;
    void Disabled() override;
    void Frame() override;
    void Draw(Pen& pen) override;
    void start();
    void emit(int count);
    float between(float from, float to);

    std::vector<Particle> particles_;
    bool playing_ = false, paused_ = false;
    double at_ = 0;           // seconds; below 0 while it waits
    int emitted_ = 0;         // since the burst; -1 until that has come
    int64_t startFrame_ = 0;  // its time passes from the frame after this one on
    uint32_t random_ = 0;
};
