#include "engine/view/Painters.h"

#include <malloc.h>

#include <condition_variable>
#include <deque>
#include <optional>
#include <thread>

#include "engine/core/Clock.h"
#include "engine/io/Resources.h"
#include "engine/view/PixelMemory.h"
#include "engine/view/SideBySide.h"
#include "engine/view/Writing.h"
#include "engine/view/paint/Picture.h"

using Time = std::chrono::steady_clock;

static std::optional<Time::time_point> deadline;  // of the frame that is being drawn

struct Painters::Crew {
    std::mutex lock;  // of the queues, the count, and the states of all jobs
    std::condition_variable_any changed;
    std::deque<Shared<Job>> queues[3];
    std::vector<std::shared_ptr<void>> rubbish;
    int working = 0;
    std::vector<std::jthread> threads;

    std::deque<Shared<Job>>* FirstWaiting(const std::vector<Trade>& trades) {
        for (Trade trade : trades)
            if (!queues[trade].empty()) return &queues[trade];
        return nullptr;
    }

    void Work(const std::stop_token& stop, const std::vector<Trade>& trades) {
        std::unique_lock hold(lock);
        while (AwaitJob(stop, trades, hold) && !stop.stop_requested()) {
            if (HasRubbishFor(trades)) {  // first, or it would pile up while there is much to paint
                auto unwanted = std::exchange(rubbish, {});
                hold.unlock();
                unwanted.clear();
                hold.lock();
                continue;
            }
            auto* queue = FirstWaiting(trades);
            Shared<Job> job = std::move(queue->front());
            queue->pop_front();
            if (job.use_count() > 1) Do(*job, hold);  // otherwise nobody wants it any more
        }
    }

    bool HasRubbishFor(const std::vector<Trade>& trades) const { return trades[0] == OfPictures && !rubbish.empty(); }

    // Who comes to rest gives back to the system what it has no more use for.
    bool AwaitJob(const std::stop_token& stop, const std::vector<Trade>& trades, std::unique_lock<std::mutex>& hold) {
        auto hasJob = [&] { return HasRubbishFor(trades) || FirstWaiting(trades); };
        if (changed.wait_for(hold, stop, std::chrono::seconds(1), hasJob)) return true;
        if (trades[0] == OfPictures && !stop.stop_requested()) {
            hold.unlock();
            PixelMemory::GiveBack();
            malloc_trim(0);
            hold.lock();
        }
        return changed.wait(hold, stop, hasJob);
    }

    void Do(Job& job, std::unique_lock<std::mutex>& hold) {
        if (job.state_ != Job::Waiting) return;
        job.state_ = Job::Begun;
        ++working;
        hold.unlock();
        job.work();
        hold.lock();
        job.state_ = Job::Done;
        --working;
        changed.notify_all();
    }
};

Painters::Crew& Painters::crew() {
    static Crew c;
    return c;
}

// Each of these first questions opens a file, and would cost the first dialog its frame.
static void openAhead() {
    Resources::Has("pictures");  // reads the folder; from then on any thread may ask
    for (const char* style : {"body", "heading"}) Writing::SizeOf("0", style);  // the two weights of the font
}

// Files that are read and sounds come and go, and the allocator would learn from such blocks to keep them.
static void returnLargeBlocks() {
    mallopt(M_MMAP_THRESHOLD, 1 << 20);
    mallopt(M_TRIM_THRESHOLD, 16 << 20);
    mallopt(M_MXFAST, 0);  // joins small blocks as they are freed: else one frame joins those of a whole home
    // With the sanitizers nobody has used this allocator yet, and two painters at once must not be the first.
    malloc_trim(0);
}

void Painters::Start() {
    if (AreStarted()) return;
    openAhead();
    returnLargeBlocks();
    for (const std::vector<Trade>& trades : {std::vector{OfLetters}, {OfPictures}, {OfPictures, OfPicturesAhead}})
        crew().threads.emplace_back([trades](const std::stop_token& stop) {
            if (trades[0] == OfPictures) paint::HasPicture("");  // reads the list of them, before a dialog has to
            crew().Work(stop, trades);
        });
    SideBySide::Start();
}

void Painters::Stop() {
    for (std::jthread& t : crew().threads) t.request_stop();
    crew().threads.clear();
    crew().rubbish.clear();
    SideBySide::Stop();
}

bool Painters::AreStarted() { return !crew().threads.empty(); }

bool Painters::AreBusy() {
    std::lock_guard hold(crew().lock);
    auto isWaitedFor = [](auto& queue) { return !queue.empty(); };
    return crew().working > 0 || std::ranges::any_of(crew().queues, isWaitedFor);
}

engine::Pause Painters::AtRest(double atMost) {
    const double latest = Clock::realTime + atMost;
    return Until([latest] { return !AreBusy() || Clock::realTime > latest; });
}

Painters::Hurry::Hurry() {
    constexpr std::chrono::microseconds patience(1500);  // enough for a few letters: a text that changes never blinks
    if (AreStarted()) deadline = Time::now() + patience;
}
Painters::Hurry::~Hurry() { deadline.reset(); }

void Painters::Add(Trade trade, Shared<Job> job) {
    if (!AreStarted()) return;
    job->due_ = deadline.value_or(Time::time_point());
    bool wasEmpty = false;
    {
        std::lock_guard hold(crew().lock);
        wasEmpty = crew().queues[trade].empty();
        crew().queues[trade].push_back(std::move(job));
    }
    if (wasEmpty) crew().changed.notify_all();  // otherwise they are awake, and a text has many letters
}

void Painters::throwAway(std::shared_ptr<void> unwanted) {
    if (!AreStarted()) return;
    std::lock_guard hold(crew().lock);
    auto& rubbish = crew().rubbish;
    rubbish.push_back(std::move(unwanted));
    if (rubbish.size() == 1) crew().changed.notify_all();
}

bool Painters::Job::IsDone() {
    if (!AreStarted()) return await();
    std::lock_guard hold(crew().lock);
    return state_ == Done;
}

bool Painters::Job::await() {
    std::unique_lock hold(crew().lock);
    auto done = [this] { return state_ == Done; };
    if (deadline) return done() || (Time::now() < due_ && crew().changed.wait_until(hold, due_, done));
    crew().Do(*this, hold);
    crew().changed.wait(hold, done);
    return true;
}
