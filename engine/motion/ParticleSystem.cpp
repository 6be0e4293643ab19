/*
 * Emits, moves and draws short-lived particles. start sets the clock, which Frame advances; Frame
 * first ages and removes what is there, then calls emit for the burst and for what the rate has
 * made due. Draw derives size, opacity and tile from each particle's age. With trail, particles
 * live in world coordinates, otherwise in those of the object, and emit and Draw must agree on
 * this.
 */
#include "engine/motion/ParticleSystem.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/core/Clock.h"
#include "engine/scene/Template.h"
#include "engine/view/Pen.h"
#include "engine/view/Pictures.h"

TYPE_NAME(ParticleSystem, "ParticleSystem");

void ParticleSystem::Enabled() {
    if (playAtStart) start();
}
void ParticleSystem::Disabled() {
    playing_ = false;
    particles_.clear();
}

void ParticleSystem::Play() {
    for (auto& p : object->GetBelow<ParticleSystem>()) p->start();
}
void ParticleSystem::Pause() {
    for (auto& p : object->GetBelow<ParticleSystem>()) p->paused_ = true;
}
void ParticleSystem::Stop() {
    for (auto& p : object->GetBelow<ParticleSystem>()) p->playing_ = false;
}
void ParticleSystem::Clear() {
    for (auto& p : object->GetBelow<ParticleSystem>()) p->particles_.clear();
}

void ParticleSystem::start() {
    // A paused system that is still playing goes on where it was; any other begins anew, with its
    // delay and its burst.
    if (!std::exchange(paused_, false) || !playing_) {
        at_ = -startDelay;
        emitted_ = -1;
    }
    playing_ = true;
    startFrame_ = Clock::frame;
    random_ += static_cast<uint32_t>(object->id);  // two systems side by side look different
    // Room for the burst and for all that the rate adds within one lifetime, so that the list
    // seldom grows while playing.
    particles_.reserve(static_cast<size_t>(burst + rate * lifetime) + 2);
}

void ParticleSystem::Frame() {
    if (paused_ || startFrame_ == Clock::frame) return;
    float passed = Clock::delta;
    for (Particle& p : particles_) {
        p.age += passed;
        p.speed.y -= gravity * passed;
        p.at += p.speed * passed;
        p.turn += p.spin * passed;
    }
    // Comes before the check of playing_, so that particles still age and vanish after Stop.
    std::erase_if(particles_, [&](const Particle& p) { return p.age >= lifetime; });
    if (!playing_) return;
    at_ += passed;
    if (at_ < 0) return;
    if (emitted_ < 0) {
        emit(burst);
        emitted_ = 0;
    }
    // Counts from the start of the round, not per frame, so no fraction is lost: at rate 10, 0.25
    // s makes 2 due and 0.31 s makes 3, of which one is new.
    int due = static_cast<int>(std::min<double>(at_, duration) * rate);
    emit(due - emitted_);
    emitted_ = due;
    if (at_ < duration) return;
    // A loop starts its next round at 0, so the burst comes again but the delay does not.
    playing_ = loop;
    at_ = 0;
    emitted_ = -1;
}

void ParticleSystem::emit(int count) {
    // Frame counts these as emitted all the same, so switching emission on later releases no
    // backlog.
    if (!emission) return;
    Matrix home = trail ? object->World() : Matrix();
    for (int i = 0; i < count; ++i) {
        // Each particle gets its own slice, with chance only inside it: 12 over 360 degrees have
        // 30 degrees each.
        float part = (static_cast<float>(i) + between(0, 1)) / static_cast<float>(count) - 0.5f;  // evenly all around
        float way = (direction + spread * part) * std::numbers::pi_v<float> / 180;
        Particle p;
        p.at = home * Vector3{between(-area.x, area.x) / 2, between(-area.y, area.y) / 2};
        p.speed = home.Turn({std::cos(way), std::sin(way)}) * (speed * between(0.5f, 1));
        p.size = home.Scale().x * between(0.6f, 1);
        p.turn = spin == 0 ? 0 : between(0, 360);  // upright ones are cheaper to draw
        p.spin = between(-spin, spin);
        particles_.push_back(p);
    }
}

// Not the shared generator: how much is seen must not change the course of a game.
float ParticleSystem::between(float from, float to) {
    // Unsigned overflow wraps, which this generator needs; the upper 24 bits then make a fraction
    // from 0 to just below 1.
    random_ = random_ * 1664525 + 1013904223;
    return from + (to - from) * static_cast<float>(random_ >> 8) / (1 << 24);
}

// The part of the sheet's texture that is shown at this part of a life: row by row from the upper left.
static Box tileOf(const Painted& sheet, Vector2 tiles, float part) {
    // With 4 by 2 tiles, part 0.6 gives index 4: row 1, column 0. The part must stay below 1, or
    // the row would lie outside the sheet.
    const float index = std::floor(part * tiles.x * tiles.y), row = std::floor(index / tiles.x);
    const Vector2 all = sheet.size + sheet.overhang * 2, one{sheet.size.x / tiles.x, sheet.size.y / tiles.y};
    const Vector2 corner = sheet.overhang + Vector2{(index - row * tiles.x) * one.x, (tiles.y - 1 - row) * one.y};
    return {corner.x / all.x, corner.y / all.y, one.x / all.x, one.y / all.y};
}

void ParticleSystem::Draw(Pen& pen) {
    if (particles_.empty() || sprite.empty()) return;
    const bool isSheet = tiles.x >= 1 && tiles.y >= 1 && tiles != Vector2{1, 1};
    const Box area{-size / 2, -size / 2, size, size};
    const float sharpness = Sharpness(pen) * (pen.IsNear(area) ? pen.Zoom() : 1);  // a trail may be seen from afar
    // The size is asked for the whole sheet, so that each tile is as sharp as it is drawn: 4 by 2
    // tiles of 40 at sharpness 2 make 320 by 160.
    const Painted& picture = Pictures::Get(sprite, (isSheet ? tiles : Vector2{1, 1}) * (size * sharpness));
    if (!picture.texture) {
        pen.isWhole = false;
        return;
    }
    // The loop overwrites the pen's place and opacity, so both are taken beforehand.
    const Matrix place = trail ? Matrix() : pen.at;
    const float alpha = pen.tint.a;
    for (const Particle& p : particles_) {
        float rest = 1 - p.age / lifetime, shown = p.size * (0.3f + 0.7f * rest);
        pen.at = place * Matrix::Of(p.at, {0, 0, p.turn}, {shown, shown, 1});
        // Full until the last third of the life, then fading: at rest 0.2 it is 0.6.
        pen.tint.a = alpha * std::min(1.f, 3 * rest);
        if (isSheet)
            pen.Draw(*picture.texture, area, tileOf(picture, tiles, 1 - rest));
        else
            picture.Draw(pen, area);
    }
}
