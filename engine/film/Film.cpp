#include "engine/film/Film.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <optional>
#include <stdexcept>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace {
template <class T, void (*free)(T**)> struct Free {
    void operator()(T* t) const { free(&t); }
};
using Packet = std::unique_ptr<AVPacket, Free<AVPacket, av_packet_free>>;
using Frame = std::unique_ptr<AVFrame, Free<AVFrame, av_frame_free>>;
using File = std::unique_ptr<AVFormatContext, Free<AVFormatContext, avformat_close_input>>;
using Decoder = std::unique_ptr<AVCodecContext, Free<AVCodecContext, avcodec_free_context>>;
using Resampler = std::unique_ptr<SwrContext, Free<SwrContext, swr_free>>;

int checked(int result, const char* what) {
    if (result >= 0) return result;
    char why[AV_ERROR_MAX_STRING_SIZE]{};
    av_strerror(result, why, sizeof why);
    throw std::runtime_error(std::string(what) + ": " + why);
}

File open(const std::string& path) {
    AVFormatContext* opened = nullptr;
    checked(avformat_open_input(&opened, ("file:" + path).c_str(), nullptr, nullptr), "it cannot be opened");
    File file(opened);
    checked(avformat_find_stream_info(opened, nullptr), "it is damaged");
    return file;
}

// One of the film's tracks, and what makes frames of its packets.
class Track {
public:
    Track(AVFormatContext& file, AVMediaType type) {
        const AVCodec* codec = nullptr;
        const int index = av_find_best_stream(&file, type, -1, -1, &codec, 0);
        if (index < 0) return;
        stream_ = file.streams[index];
        decoder_.reset(avcodec_alloc_context3(codec));
        checked(avcodec_parameters_to_context(decoder_.get(), stream_->codecpar), "its format is damaged");
        decoder_->pkt_timebase = stream_->time_base;
        checked(avcodec_open2(decoder_.get(), codec, nullptr), "its format is not known");
    }
    explicit operator bool() const { return stream_; }
    AVStream& Stream() const { return *stream_; }
    bool Has(const AVPacket& packet) const { return stream_ && packet.stream_index == stream_->index; }
    double Seconds(int64_t time) const { return static_cast<double>(time) * av_q2d(stream_->time_base); }

    // What is damaged is left out, as all players do.
    void Send(const AVPacket* packet) { avcodec_send_packet(decoder_.get(), packet); }
    bool Receive(AVFrame& frame) { return avcodec_receive_frame(decoder_.get(), &frame) == 0; }

private:
    AVStream* stream_ = nullptr;
    Decoder decoder_;
};

class FilmFile : public Film {
public:
    FilmFile(const std::string& path, int firstPicture) : file_(open(path)), pictures_(*file_, AVMEDIA_TYPE_VIDEO) {
        if (!pictures_) throw std::runtime_error("it has no pictures");
        readThrough(firstPicture);
        checked(av_seek_frame(file_.get(), pictures_.Stream().index, first_, AVSEEK_FLAG_BACKWARD),
                "its beginning is not found");
        if (!decodeNext()) throw std::runtime_error("none of its pictures can be read");
    }
    ~FilmFile() override { sws_freeContext(colors_); }

    std::vector<int16_t> TakeSound() override { return std::move(sound_); }

    bool Read(Picture& next) override {
        if (!hasNext_) return false;
        next.at = pictures_.Seconds(frame_->best_effort_timestamp - first_);
        next.width = frame_->width;
        next.height = frame_->height;
        next.pixels.resize(static_cast<size_t>(next.width) * static_cast<size_t>(next.height));
        paint(next);
        decodeNext();
        return true;
    }

private:
    // Once through the whole file: to hear all of it, and to learn when its pictures come.
    void readThrough(int firstPicture) {
        Track heard(*file_, AVMEDIA_TYPE_AUDIO);
        std::vector<int64_t> times;
        int64_t end = 0;
        std::optional<double> soundBegins;
        while (av_read_frame(file_.get(), packet_.get()) == 0) {
            if (pictures_.Has(*packet_) && packet_->pts != AV_NOPTS_VALUE) {
                times.push_back(packet_->pts);
                end = std::max(end, packet_->pts + packet_->duration);
            }
            if (heard.Has(*packet_)) {
                heard.Send(packet_.get());
                addSound(heard, soundBegins);
            }
            av_packet_unref(packet_.get());
        }
        if (heard) {
            heard.Send(nullptr);
            addSound(heard, soundBegins);
        }
        if (firstPicture < 0 || static_cast<size_t>(firstPicture) >= times.size())
            throw std::runtime_error("it has only " + std::to_string(times.size()) + " pictures");
        std::sort(times.begin(), times.end());
        first_ = times[static_cast<size_t>(firstPicture)];
        fitSound(soundBegins.value_or(0), end);
    }

    // The sound begins and ends with the pictures that are shown.
    void fitSound(double begins, int64_t end) {
        auto samples = [](double seconds) { return 2 * static_cast<ptrdiff_t>(std::llround(seconds * SoundRate)); };
        const ptrdiff_t missed = samples(pictures_.Seconds(first_) - begins);
        if (missed < 0) sound_.insert(sound_.begin(), static_cast<size_t>(-missed), 0);
        if (missed > 0) sound_.erase(sound_.begin(), sound_.begin() + std::min(missed, std::ssize(sound_)));
        sound_.resize(static_cast<size_t>(samples(pictures_.Seconds(end - first_))));
    }

    void addSound(Track& heard, std::optional<double>& begins) {
        while (heard.Receive(*frame_)) {
            if (!begins) begins = heard.Seconds(frame_->best_effort_timestamp);
            if (!resampler_) makeResampler();
            const int most = swr_get_out_samples(resampler_.get(), frame_->nb_samples);
            const size_t before = sound_.size();
            sound_.resize(before + 2 * static_cast<size_t>(std::max(most, 0)));
            auto* to = reinterpret_cast<uint8_t*>(sound_.data() + before);
            const int count = swr_convert(resampler_.get(), &to, most,
                                          const_cast<const uint8_t**>(frame_->extended_data), frame_->nb_samples);
            sound_.resize(before + 2 * static_cast<size_t>(std::max(count, 0)));
        }
    }

    void makeResampler() {
        AVChannelLayout ears;
        av_channel_layout_default(&ears, 2);
        SwrContext* resampler = nullptr;
        swr_alloc_set_opts2(&resampler, &ears, AV_SAMPLE_FMT_S16, SoundRate, &frame_->ch_layout,
                            static_cast<AVSampleFormat>(frame_->format), frame_->sample_rate, 0, nullptr);
        resampler_.reset(resampler);
        checked(swr_init(resampler), "its sound is damaged");
    }

    // Earlier pictures than the first that is shown are decoded too: later ones build upon them.
    bool decodeNext() {
        while (true) {
            while (pictures_.Receive(*frame_))
                if (frame_->best_effort_timestamp >= first_) return hasNext_ = true;
            if (isRead_) return hasNext_ = false;
            isRead_ = av_read_frame(file_.get(), packet_.get()) != 0;
            if (isRead_ || pictures_.Has(*packet_)) pictures_.Send(isRead_ ? nullptr : packet_.get());
            av_packet_unref(packet_.get());
        }
    }

    void paint(Picture& picture) {
        const int width = frame_->width, height = frame_->height;
        colors_ = sws_getCachedContext(colors_, width, height, static_cast<AVPixelFormat>(frame_->format), width,
                                       height, AV_PIX_FMT_RGB32, SWS_BILINEAR, nullptr, nullptr, nullptr);
        if (!colors_) throw std::runtime_error("its colours are not known");
        sws_setColorspaceDetails(colors_, sws_getCoefficients(frame_->colorspace),
                                 frame_->color_range == AVCOL_RANGE_JPEG, sws_getCoefficients(SWS_CS_DEFAULT), 1, 0,
                                 1 << 16, 1 << 16);
        auto* to = reinterpret_cast<uint8_t*>(picture.pixels.data());
        const int row = 4 * width;
        sws_scale(colors_, frame_->data, frame_->linesize, 0, height, &to, &row);
    }

    File file_;
    Track pictures_;
    Packet packet_{av_packet_alloc()};
    Frame frame_{av_frame_alloc()};  // the next picture
    Resampler resampler_;
    SwsContext* colors_ = nullptr;
    std::vector<int16_t> sound_;
    int64_t first_ = 0;  // when the first picture that is shown comes, in the track's own time
    bool isRead_ = false, hasNext_ = false;
};
}  // namespace

Film* openFilm(const std::string& path, int firstPicture) {
    av_log_set_level(AV_LOG_QUIET);  // who opens it says what is wrong
    return new FilmFile(path, firstPicture);
}
