#include "game/resources/loading/VTaskPool.h"

namespace {
struct Chore : ITask<Chore> {
    Chore(int priority, int frames) : frames(frames) { Priority = priority; }
    int frames;  // until it is done; 0: as soon as it is begun
};
struct Worker : ITaskAgent<Chore> {
    explicit Worker(std::string& heard) : heard(heard) {}
    Shared<Chore> Task() const override { return task; }
    void Start(Shared<Chore> one) override {
        task = one;
        heard += Format("{0} ", task->Priority);
        task->Done = task->frames == 0;
    }
    void Update(float, float) override { task->Done = --task->frames <= 0; }
    void Reset() override { task = nullptr; }
    void Shutdown() override { heard += "end "; }
    Shared<Chore> task;
    std::string& heard;
};
struct TaskPools : Game {
    void Hire(int workers) {
        for (int i = 0; i < workers; ++i) pool.AddAgent(Own<ITaskAgent<Chore>>(new Worker(heard)));
    }
    int Add(int priority, int frames) {
        auto task = Shared<Chore>::Make(priority, frames);
        pool.AddTask(task);
        return task->SerialId;
    }
    std::string HeardAfter(int frames) {
        for (; frames > 0; --frames) pool.Update(0, 0);
        return std::exchange(heard, "");
    }
    VTaskPool<Chore> pool;
    std::string heard;
};
}  // namespace

TEST_F(TaskPools, TheMostUrgentTaskIsNextAndNoneIsInterrupted) {
    for (int priority : {0, 5, 6, 5}) Add(priority, 2);
    EXPECT_EQ(HeardAfter(3), "");
    Hire(2);
    EXPECT_EQ(HeardAfter(1), "6 5 ");
    Add(9, 1);
    EXPECT_EQ(HeardAfter(2), "");
    EXPECT_EQ(HeardAfter(1), "9 5 ");
    EXPECT_EQ(pool.GetWorkIngTaskList().Count(), 2);
    EXPECT_EQ(pool.WaitingTaskCount(), 1);
}

TEST_F(TaskPools, OneThatIsDoneAtOnceLeavesItsAgentForTheNext) {
    Hire(1);
    for (int i = 0; i < 3; ++i) Add(i, 0);
    EXPECT_EQ(HeardAfter(1), "2 1 0 ");
    EXPECT_EQ(pool.FreeAgentCount(), 1);
}

TEST_F(TaskPools, TasksCanBeTakenBack) {
    Hire(1);
    const int running = Add(1, 100), waiting = Add(0, 100);
    HeardAfter(1);
    EXPECT_FALSE(pool.RemoveTask(waiting + 1));
    EXPECT_FALSE(pool.RemoveTask(running)->Done);
    EXPECT_EQ(pool.FreeAgentCount(), 1);
    EXPECT_EQ(HeardAfter(1), "0 ");
    pool.RemoveAllTasks();
    EXPECT_EQ(pool.FreeAgentCount(), 1);
    pool.Shutdown();
    EXPECT_EQ(heard, "end ");
    EXPECT_THROW(pool.AddAgent(nullptr), Error);
}
