// Pictures and letters take longer to paint than a frame may last, so threads paint them beside the game.
#pragma once
#include <future>

#include "engine/core/Pointers.h"
#include "engine/scene/Routine.h"

// While the painters are not started, which is headless and in tests, everything is painted by whoever asks for its
// result: pictures are complete, and the same in every run.
class Painters {
public:
    // Letters and pictures each have a thread for them alone: no letter waits behind a landscape, and nothing that
    // shows behind what will. A third thread paints ahead while no picture waits.
    enum Trade { OfLetters, OfPictures, OfPicturesAhead };

    static void Start();
    static void Stop();  // what they have not begun waits for them, or for somebody who asks
    static bool AreStarted();
    static bool AreBusy();
    static engine::Pause AtRest(double atMost);  // co_await it before something half painted would be seen; seconds

    // As long as there is one, a frame is being drawn: what it orders has a moment, and is then left for a later frame.
    struct Hurry {
        Hurry();
        ~Hurry();
    };

    class Job {
    public:
        virtual ~Job() = default;
        // For routines, which can wait: while (!photo->IsDone()) co_await NextFrame();  Without painters it is done
        // here.
        bool IsDone();

    protected:
        bool await();  // false: not done, and no time to wait

    private:
        friend class Painters;
        virtual void work() = 0;
        enum { Waiting, Begun, Done } state_ = Waiting;
        std::chrono::steady_clock::time_point due_;
    };
    static void Add(Trade trade, Shared<Job> job);  // may be added a second time, when it has become urgent

    // Leaves the end of large pictures to a painter: their memory goes back to the system, and a frame would wait.
    template <class T> static void Free(T unwanted) { throwAway(std::make_shared<T>(std::move(unwanted))); }

private:
    static void throwAway(std::shared_ptr<void> unwanted);
    struct Crew;
    static Crew& crew();
};

// A T that is being painted. What paints it takes values only, and touches nothing of the scene.
template <class T> class Painting : public Painters::Job {
public:
    template <class F> static Shared<Painting> Order(Painters::Trade trade, F paint) {
        auto painting = Shared<Painting>::Make(std::packaged_task<T()>(std::move(paint)));
        Painters::Add(trade, painting);
        return painting;
    }
    explicit Painting(std::packaged_task<T()> task) : task_(std::move(task)), result_(task_.get_future()) {}

    // None while a frame cannot wait for it. Raises what the painting has raised.
    const T* Result() { return await() ? &result_.get() : nullptr; }

private:
    void work() override { task_(); }
    std::packaged_task<T()> task_;
    std::shared_future<T> result_;
};
