#include "engine/view/VideoPlayer.h"

#include "engine/audio/AudioSource.h"
#include "engine/io/Resources.h"
#include "engine/scene/Template.h"
#include "engine/view/FilmReel.h"
#include "engine/view/Pen.h"

TYPE_NAME(VideoPlayer, "VideoPlayer");

void VideoPlayer::Play(const std::string& file, int firstPicture) {
    const std::string path = Resources::Path(file);
    _reel = Own<FilmReel>::Make(path.empty() ? file : path, firstPicture);
    _sound = object->GetOrAdd<AudioSource>();
    _sound->clip = nullptr;
}

void VideoPlayer::Pause() {
    if (_reel) _sound->Pause();
}
void VideoPlayer::UnPause() {
    if (_reel) _sound->UnPause();
}

void VideoPlayer::LateFrame() {
    if (!_reel) return;
    if (!_sound->clip) {
        _sound->clip = _reel->Sound();
        _sound->Play();
    }
    if (!_sound->clip || _sound->Time() < _sound->clip->Length()) return;
    _reel = nullptr;
    _picture = nullptr;
    _sound->Stop();
    _sound->clip = nullptr;
    over();
}

void VideoPlayer::Draw(Pen& pen) {
    if (!_reel || !_sound->clip) return;
    if (auto next = _reel->TakePicture(_sound->Time())) _picture = next;
    if (!_picture) return;
    const Box area = Rectangle().Area();
    const Vector2 size = _picture->Size();
    const Vector2 fitting = size * std::min(area.w / size.x, area.h / size.y);
    pen.Draw(*_picture, Box::Between(area.Center() - fitting * 0.5f, area.Center() + fitting * 0.5f));
}
