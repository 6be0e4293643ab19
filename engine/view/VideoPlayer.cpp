/*
 * Plays a film with its sound as the clock. Play opens the reel, LateFrame starts the sound once
 * the reel has it and notices the end, and Draw shows the picture that belongs to the sound's
 * time.
 */
#include "engine/view/VideoPlayer.h"

#include "engine/audio/AudioSource.h"
#include "engine/io/Resources.h"
#include "engine/scene/Template.h"
#include "engine/view/FilmReel.h"
#include "engine/view/Pen.h"

TYPE_NAME(VideoPlayer, "VideoPlayer");

void VideoPlayer::Play(const std::string& file, int firstPicture) {
    const std::string path = Resources::Path(file);
    reel_ = Own<FilmReel>::Make(path.empty() ? file : path, firstPicture);
    sound_ = object->GetOrAdd<AudioSource>();
    // An empty clip marks a film that has not begun; LateFrame and Draw both go by it.
    sound_->clip = nullptr;
}

void VideoPlayer::Pause() {
    // The sound is set only by Play, so without a reel there may be none to pause.
    if (reel_) sound_->Pause();
}
void VideoPlayer::UnPause() {
    if (reel_) sound_->UnPause();
}

void VideoPlayer::LateFrame() {
    if (!reel_) return;
    if (!sound_->clip) {
        sound_->clip = reel_->Sound();
        sound_->Play();
    }
    if (!sound_->clip || sound_->Time() < sound_->clip->Length()) return;
    // All is cleared before the signal, so that a listener may call Play at once without its new
    // film being wiped.
    reel_ = nullptr;
    picture_ = nullptr;
    sound_->Stop();
    sound_->clip = nullptr;
    over();
}

void VideoPlayer::Draw(Pen& pen) {
    if (!reel_ || !sound_->clip) return;
    // When no new picture is due, the last one stays.
    if (auto next = reel_->TakePicture(sound_->Time())) picture_ = next;
    if (!picture_) return;
    const Box area = Rectangle().Area();
    const Vector2 size = picture_->Size();
    // The smaller ratio keeps the whole picture inside: 1920 by 1080 in a square of 400 becomes
    // 400 by 225.
    const Vector2 fitting = size * std::min(area.w / size.x, area.h / size.y);
    pen.Draw(*picture_, Box::Between(area.Center() - fitting * 0.5f, area.Center() + fitting * 0.5f));
}
