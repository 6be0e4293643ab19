// Makes a film of a template whose root plays a clip.  film TEMPLATE SOUND FILE.mp4
//
// The pictures hold what any screen shows, and each player sees the part that fits his.
#include <cstdio>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libavutil/opt.h>
#include <libswscale/swscale.h>
}

#include "engine/audio/AudioClip.h"
#include "engine/core/Log.h"
#include "engine/host/Host.h"
#include "engine/motion/Animation.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"
#include "engine/view/Device.h"
#include "engine/view/Screen.h"
#include "engine/view/Texture.h"

static constexpr int picturesASecond = 30;
static constexpr int leader = 100;  // black pictures, which VGameRuntime::PlayMovie skips

static int checked(int result, const char* what) {
    if (result >= 0) return result;
    char why[AV_ERROR_MAX_STRING_SIZE]{};
    av_strerror(result, why, sizeof why);
    throw Error(std::string(what) + ": " + why);
}

class FilmWriter {
public:
    FilmWriter(const std::string& path, int width, int height) {
        checked(avformat_alloc_output_context2(&_file, nullptr, "mp4", path.c_str()), "no film");
        AddPictures(width, height);
        AddSound();
        checked(avio_open(&_file->pb, path.c_str(), AVIO_FLAG_WRITE), path.c_str());
        checked(avformat_write_header(_file, nullptr), "no film");
    }
    ~FilmWriter() {
        sws_freeContext(_colors);
        av_packet_free(&_packet);
        for (Track* track : {&_pictures, &_sound}) {
            av_frame_free(&track->frame);
            avcodec_free_context(&track->encoder);
        }
        avio_closep(&_file->pb);
        avformat_free_context(_file);
    }
    FilmWriter(const FilmWriter&) = delete;
    FilmWriter& operator=(const FilmWriter&) = delete;

    void Add(const Texture& picture) {
        checked(av_frame_make_writable(_pictures.frame), "no picture");
        auto* from = reinterpret_cast<const uint8_t*>(picture.Read().data());
        const int row = 4 * picture.width;
        sws_scale(_colors, &from, &row, 0, picture.height, _pictures.frame->data, _pictures.frame->linesize);
        Write(_pictures, _pictures.frame);
        ++_pictures.frame->pts;
    }

    void Add(const std::vector<int16_t>& sound) {
        const int count = _sound.encoder->frame_size;
        for (size_t at = 0; at < sound.size(); at += 2 * static_cast<size_t>(count)) {
            checked(av_frame_make_writable(_sound.frame), "no sound");
            for (size_t i = 0; i < 2 * static_cast<size_t>(count); ++i) {
                auto* ear = reinterpret_cast<float*>(_sound.frame->data[i % 2]);
                ear[i / 2] = at + i < sound.size() ? static_cast<float>(sound[at + i]) / 32768 : 0;
            }
            Write(_sound, _sound.frame);
            _sound.frame->pts += count;
        }
    }

    void Finish() {
        for (Track* track : {&_pictures, &_sound}) Write(*track, nullptr);
        checked(av_write_trailer(_file), "no end");
    }

private:
    struct Track {
        AVCodecContext* encoder = nullptr;
        AVStream* stream = nullptr;
        AVFrame* frame = av_frame_alloc();
    };

    void AddPictures(int width, int height) {
        AVCodecContext& encoder = NewEncoder(_pictures, avcodec_find_encoder_by_name("libx264"));
        encoder.width = width;
        encoder.height = height;
        encoder.pix_fmt = AV_PIX_FMT_YUV420P;
        encoder.time_base = {1, picturesASecond};
        encoder.framerate = {picturesASecond, 1};
        encoder.gop_size = leader;  // so that the film can begin right after the leader
        encoder.colorspace = AVCOL_SPC_BT709;
        encoder.color_range = AVCOL_RANGE_MPEG;
        av_opt_set(encoder.priv_data, "preset", "veryfast", 0);
        av_opt_set(encoder.priv_data, "tune", "animation", 0);
        av_opt_set(encoder.priv_data, "crf", "24", 0);
        Open(_pictures);
        _pictures.frame->width = width;
        _pictures.frame->height = height;
        _pictures.frame->format = encoder.pix_fmt;
        checked(av_frame_get_buffer(_pictures.frame, 0), "no picture");
        _pictures.frame->pts = 0;

        _colors = sws_getContext(width, height, AV_PIX_FMT_RGB32, width, height, encoder.pix_fmt, SWS_BILINEAR, nullptr,
                                 nullptr, nullptr);
        constexpr int brightness = 0, contrast = 1 << 16, saturation = 1 << 16;  // as they are
        sws_setColorspaceDetails(_colors, sws_getCoefficients(SWS_CS_DEFAULT), 1, sws_getCoefficients(SWS_CS_ITU709), 0,
                                 brightness, contrast, saturation);
    }

    void AddSound() {
        AVCodecContext& encoder = NewEncoder(_sound, avcodec_find_encoder(AV_CODEC_ID_AAC));
        encoder.sample_fmt = AV_SAMPLE_FMT_FLTP;
        encoder.sample_rate = AudioClip::Rate;
        encoder.time_base = {1, AudioClip::Rate};
        encoder.bit_rate = 128000;
        av_channel_layout_default(&encoder.ch_layout, 2);
        Open(_sound);
        _sound.frame->nb_samples = encoder.frame_size;
        _sound.frame->format = encoder.sample_fmt;
        av_channel_layout_copy(&_sound.frame->ch_layout, &encoder.ch_layout);
        checked(av_frame_get_buffer(_sound.frame, 0), "no sound");
        _sound.frame->pts = 0;
    }

    AVCodecContext& NewEncoder(Track& track, const AVCodec* codec) {
        if (!codec) throw Error("an encoder is missing");
        track.encoder = avcodec_alloc_context3(codec);
        if (_file->oformat->flags & AVFMT_GLOBALHEADER) track.encoder->flags |= AV_CODEC_FLAG_GLOBAL_HEADER;
        return *track.encoder;
    }

    void Open(Track& track) {
        checked(avcodec_open2(track.encoder, nullptr, nullptr), "no encoder");
        track.stream = avformat_new_stream(_file, nullptr);
        track.stream->time_base = track.encoder->time_base;
        checked(avcodec_parameters_from_context(track.stream->codecpar, track.encoder), "no track");
    }

    void Write(Track& track, const AVFrame* frame) {
        checked(avcodec_send_frame(track.encoder, frame), "cannot encode");
        while (avcodec_receive_packet(track.encoder, _packet) == 0) {
            if (&track == &_pictures) _packet->duration = 1;  // else the last one has none, and is not seen
            _packet->stream_index = track.stream->index;
            av_packet_rescale_ts(_packet, track.encoder->time_base, track.stream->time_base);
            checked(av_interleaved_write_frame(_file, _packet), "cannot write");
        }
    }

    AVFormatContext* _file = nullptr;
    AVPacket* _packet = av_packet_alloc();
    SwsContext* _colors = nullptr;
    Track _pictures, _sound;
};

static void shoot(const std::string& name, const std::string& soundName, const std::string& path) {
    Screen::ShowAll();
    Host::OpenMemory();
    const Texture& seen = Device::Canvas();
    FilmWriter film(path, seen.width, seen.height);
    for (int i = 0; i < leader; ++i) film.Add(seen);

    const Ref<SceneObject> stage = SceneObject::Make("stage");
    stage->Add<Rect>()->Fill();
    const auto action = Instantiate(name, stage)->Get<Animation>();
    while (action->IsPlaying()) {
        World::Frame(1.0 / picturesASecond);
        Device::DrawWorld();
        film.Add(seen);
    }

    std::vector<int16_t> sound(2 * AudioClip::Rate * leader / picturesASecond);  // silence for both ears
    const Shared<AudioClip> clip = AudioClip::Load(soundName);
    const AudioClip::Samples played = clip->Read();
    sound.insert(sound.end(), played.begin(), played.end());
    film.Add(sound);
    film.Finish();
}

int main(int count, char** arguments) {
    if (count != 4) {
        std::fputs("usage: film TEMPLATE SOUND FILE.mp4\n", stderr);
        return 2;
    }
    av_log_set_level(AV_LOG_ERROR);
    const bool isMade = engine::guard("film", [&] { shoot(arguments[1], arguments[2], arguments[3]); });
    World::Reset();
    Host::Close();
    return !isMade || Log::errors > 0;
}
