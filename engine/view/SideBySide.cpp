#include "engine/view/SideBySide.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

namespace {
class Helpers {
public:
    void Start() {
        const unsigned cores = std::thread::hardware_concurrency(), most = 3;  // the painters want some too
        while (threads_.size() < std::min((std::max(cores, 1U) - 1) / 2, most))
            threads_.emplace_back([this](const std::stop_token& stop) { Help(stop); });
    }

    void Stop() {
        for (std::jthread& thread : threads_) thread.request_stop();
        threads_.clear();
    }

    bool Do(size_t count, const std::function<void(size_t)>& part) {
        std::unique_lock isAsked(asking_, std::try_to_lock);
        if (threads_.empty() || !isAsked) return false;
        {
            std::lock_guard hold(lock_);
            part_ = &part;
            count_ = count;
            next_ = 0;
        }
        changed_.notify_all();
        DoWhatIsLeft();
        std::unique_lock hold(lock_);
        changed_.wait(hold, [this] { return helping_ == 0; });
        return true;
    }

private:
    void Help(const std::stop_token& stop) {
        std::unique_lock hold(lock_);
        while (changed_.wait(hold, stop, [this] { return next_ < count_; }) && !stop.stop_requested()) {
            ++helping_;
            hold.unlock();
            DoWhatIsLeft();
            hold.lock();
            if (--helping_ == 0) changed_.notify_all();
        }
    }

    void DoWhatIsLeft() {
        for (size_t i = next_++; i < count_; i = next_++) (*part_)(i);
    }

    std::mutex asking_;
    std::mutex lock_;  // of what follows, which stays as it is while somebody helps
    std::condition_variable_any changed_;
    const std::function<void(size_t)>* part_ = nullptr;
    size_t count_ = 0;
    std::atomic<size_t> next_ = 0;
    int helping_ = 0;
    std::vector<std::jthread> threads_;
};

Helpers& helpers() {
    static Helpers all;
    return all;
}
}  // namespace

void SideBySide::Start() { helpers().Start(); }
void SideBySide::Stop() { helpers().Stop(); }

void SideBySide::Do(size_t count, const std::function<void(size_t)>& part) {
    if (helpers().Do(count, part)) return;
    for (size_t i = 0; i < count; ++i) part(i);
}
