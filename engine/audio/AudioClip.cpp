#include "engine/audio/AudioClip.h"

#include <deque>
#include <map>
#include <mutex>

#include "engine/audio/Speaker.h"
#include "engine/io/Resources.h"

namespace {
// Reads one after the other on a thread that lasts while there is something to read.
class Reader {
public:
    std::future<AudioClip::Samples> Read(const std::string& path) {
        std::packaged_task<AudioClip::Samples()> task([path] { return Speaker::Decode(path); });
        auto samples = task.get_future();
        std::lock_guard guard(lock_);
        waiting_.push_back(std::move(task));
        if (!std::exchange(reading_, true)) thread_ = std::async(std::launch::async, [this] { work(); });
        return samples;
    }

private:
    void work() {
        while (true) {
            std::packaged_task<AudioClip::Samples()> task;
            {
                std::lock_guard guard(lock_);
                reading_ = !waiting_.empty();
                if (!reading_) return;
                task = std::move(waiting_.front());
                waiting_.pop_front();
            }
            task();
        }
    }
    std::mutex lock_;
    std::deque<std::packaged_task<AudioClip::Samples()>> waiting_;
    bool reading_ = false;
    std::future<void> thread_;
};
}  // namespace

Shared<AudioClip> AudioClip::Load(const std::string& name) {
    static std::map<std::string, std::weak_ptr<AudioClip>> known;
    if (Shared<AudioClip> clip = known[name].lock()) return clip;
    std::string path = Resources::Path(name);
    if (path.empty()) return nullptr;
    Speaker::Prepare();
    static Reader reader;
    auto clip = Shared<AudioClip>::Make(name, reader.Read(path));
    known[name] = clip;
    return clip;
}

bool AudioClip::IsDone() const {
    if (!Speaker::IsOpen()) samples_.wait();  // nobody watches: the same in every run
    return samples_.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

float AudioClip::Length() const { return IsDone() ? static_cast<float>(Read().size()) / (2 * Rate) : 0; }
