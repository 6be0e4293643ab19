/*
 * Drives the code that spreads work over frames: weighted start-up tasks, awaitable waits,
 * workflows made of nodes, and a state machine moved by commands. The tests write what happens
 * into a text log, advance the simulated world by frames or seconds, and compare the log, so order
 * and timing are both checked. Many checks empty the log as they read it, and the next one then
 * sees just what came since. A workflow runs inside a routine, so it depends on the object that
 * started that routine staying active.
 */
#include "game/runtime/InitTask.h"
#include "game/runtime/RoutineExtensions.h"
#include "game/runtime/StateMachine.h"
#include "game/runtime/WaitForTask.h"
#include "game/runtime/YieldWorkflow.h"

namespace {
struct Flow : Game {
    std::string log;
};

// Supplies routines that log their progress. Its log is separate from the one in the Flow fixture,
// so a test must read the right one.
struct Walker : Runner {
    Routine Stage(std::string name, double seconds) {
        co_await Seconds(seconds);
        log += name + " ";
    }
    Routine Waits() {
        // The wait hands out its completion callback, and the routine stays here until the test
        // calls it.
        co_await WaitForTask([this](Callback<> done) { finish = done; });
        log += "task ";
        // The object has no clip of this name, so the wait takes no time instead of blocking.
        co_await WaitForPlayAnimation(object->Get<Animation>(), "none");
        co_await WaitForPlayAnimation(object->Get<Animation>(), "open");
        log += "open ";
        List<Routine> steps;
        // The stages run side by side, so they log by duration as 1 2 3 and not in list order, and
        // together they take three seconds rather than six.
        for (int i : {3, 1, 2}) steps.push_back(Stage(std::to_string(i), i));
        co_await WaitForAllDone(std::move(steps));
        log += "all";
    }
    Callback<> finish;
    std::string log;
};

struct Workflows : Game {
    // Neither callback ends the node. A test has to set Done or Break itself, which lets it hold
    // the workflow at a chosen step.
    Shared<WorkflowNode> Easy(std::string name) {
        auto step = Shared<EasyWorkflowNode>::Make();
        step->DoWork = loose([this, name](Shared<WorkflowNode>) { walker->log += name + " "; });
        step->OnDone = loose([this, name] { walker->log += name + "-done "; });
        return step;
    }
    Ref<Walker> walker = Add<Walker>();
    YieldWorkflow workflow;
};

NAMED_ENUM(Command, Buy, Expire)
struct Offer : StateBase<int> {
    // Keeps a reference to the log, so the string must outlive the state.
    Offer(int id, std::string& log) : StateBase(id), log(log) {}
    void OnStateEnter(const std::any& args) override {
        // An argument of a type other than std::string would make the cast throw.
        log += "enter" + ToString() + (args.has_value() ? std::any_cast<std::string>(args) : "") + " ";
    }
    void OnStateUpdate() override { log += "update "; }
    void OnStateExit() override { log += "exit" + ToString() + " "; }
    std::string& log;
};
struct Offers : StateMachine<int, Command> {
    explicit Offers(std::string& log) {
        // The second 2 is refused with a log entry and the first one stays.
        for (int id : {1, 2, 2}) AddState(Shared<Offer>::Make(id, log));
        AddStateTransition(1, Command::Buy, 2);
        AddStateTransition(2, Command::Buy, 1);
        // State 2 already has a target for Buy, so this is logged and Buy still leads to 1.
        AddStateTransition(2, Command::Buy, 7);
        // The transition is accepted although no state 9 exists; the gap shows when the command is
        // used.
        AddStateTransition(1, Command::Expire, 9);
    }
    using StateMachine::RemoveState;
    using StateMachine::RemoveStateTransition;
};
}  // namespace

TEST_F(Flow, StartUpTasksRunOneAfterTheOther) {
    Shared<InitTask> slow;
    InitTask::onProgresEvent += loose([&](float p) { log += Format("{0:F2} ", p); });
    InitTask::onFinishEvent += loose([&] { log += "finished"; });
    auto endAtOnce = loose([&](Shared<InitTask> task) {
        log += "a ";
        task->Done();
    });
    auto goOn = loose([&](Shared<InitTask> task) {
        log += "b ";
        slow = task;
    });
    // The numbers are weights. With 10, 20 and 10 the finished tasks bring the total to 10/40 =
    // 0.25, 30/40 = 0.75 and 1.
    InitTask::AddTask(endAtOnce, 10);
    InitTask::AddTask(goOn, 20);
    // A task that throws is logged and counted as done, so start-up still reaches its end.
    InitTask::AddTask(loose([&](Shared<InitTask>) { throw Error("no file"); }), 10);
    auto host = Add<Runner>();
    auto run = host->StartRoutine(InitTask::Execute());
    EXPECT_EQ(std::exchange(log, ""), "0.00 a ");
    World::Frame();
    EXPECT_EQ(std::exchange(log, ""), "0.25 ");
    World::Run(1);
    // The running task owns half of the total weight: 0.25 + 0.5 * 0.5 = 0.50.
    slow->SetProgress(0.5f);
    // The total is capped, not the task's share: 0.25 + 9 * 0.5 is reported as 1.00, and Done
    // later brings it back to 0.75.
    slow->SetProgress(9);
    EXPECT_EQ(std::exchange(log, ""), "b 0.50 1.00 ");
    slow->Done();
    World::Run(1);
    EXPECT_EQ(log, "0.75 1.00 finished");
    EXPECT_TRUE(Logged("start-up task: no file"));
    EXPECT_FALSE(run.Running());
}

TEST_F(Flow, RoutinesWaitForTasksAnimationsAndEachOther) {
    auto walker = Add<Walker>();
    walker->object->Add<Animation>()->AddClip("open", 1);
    walker->StartRoutine(walker->Waits());
    World::Run(1);
    EXPECT_EQ(walker->log, "");
    std::exchange(walker->finish, nullptr)();
    World::Run(0.9);
    EXPECT_EQ(walker->log, "task ");
    // 3.5 seconds have passed since the callback: the clip ended at 1, stage 1 at 2 and stage 2 at
    // 3, while stage 3 is due at 4.
    World::Run(2.6);
    EXPECT_EQ(walker->log, "task open 1 2 ");
    World::Run(1);
    EXPECT_EQ(walker->log, "task open 1 2 3 all");
}

TEST_F(Workflows, RunsStepByStepUntilOneBreaks) {
    auto first = Easy("first"), breaking = Easy("breaking"), inner = Easy("inner");
    auto sequence = Shared<SequenceYieldWorkflowNode>::Make();
    // The node receives itself as the argument, so the lambda need not capture sequence. The job
    // is added once the sequence has begun its work.
    sequence->DoWork = loose(
        [inner](Shared<WorkflowNode> self) { static_cast<SequenceYieldWorkflowNode*>(self.get())->AppendJob(inner); });
    auto steps = Shared<MultiYieldWorkflowNode>::Make();
    steps->PushStep(walker->Stage("s1", 1));
    steps->PushStep(walker->Stage("s2", 1));
    workflow.Append(first);
    workflow.Append(Shared<WaitYieldWorkflowNode>::Make(1));
    workflow.Append(steps);
    workflow.Append(sequence);
    workflow.Append(breaking);
    workflow.Append(Easy("dropped"));

    bool finished = false;
    RoutineExtensions::Execute(workflow.Wait(), loose([&] { finished = true; }));
    World::Run(1);
    EXPECT_EQ(std::exchange(walker->log, ""), "first ");
    EXPECT_TRUE(workflow.IsWorking());
    first->Done = true;
    // The pause takes one second and s1 another, so s1 logs at 2 and s2 is not due before 3.
    World::Run(2.5);
    EXPECT_EQ(std::exchange(walker->log, ""), "first-done s1 ");
    World::Run(1);
    EXPECT_EQ(std::exchange(walker->log, ""), "s2 inner ");
    inner->Break = true;  // ends its sequence only
    World::Frame();
    EXPECT_EQ(std::exchange(walker->log, ""), "inner-done breaking ");
    // A break in the workflow's own list ends the whole run: the node's OnDone still fires, the
    // finish callback is called, and the last node never starts.
    breaking->Break = true;
    World::Frame();
    EXPECT_EQ(std::exchange(walker->log, ""), "breaking-done ");
    EXPECT_TRUE(finished);
    EXPECT_FALSE(workflow.IsWorking());
}

TEST_F(Workflows, GoesOnWhenAllJobsOfAStepAreDone) {
    auto both = Shared<ConcurrentYieldWorkflowNode>::Make();
    auto a = Easy("a"), b = Easy("b");
    both->AppendJob(a);
    both->AppendJob(b);
    workflow.Append(both);
    workflow.Append(Easy("after"));
    walker->StartRoutine(workflow.Wait());
    // Both jobs start together, and the one that finishes first must not release the step.
    b->Done = true;
    World::Frame();
    EXPECT_EQ(walker->log, "a b ");
    a->Done = true;
    World::Frame();
    EXPECT_EQ(walker->log, "a b after ");
}

TEST_F(Flow, AStepThatFailsEndsAloneAndAStoppedWorkflowIsEmpty) {
    auto walker = Add<Walker>();
    YieldWorkflow workflow;
    auto append = [&](Callback<Shared<WorkflowNode>> work) {
        workflow.Append(WorkflowNode::InitDoWork(Shared<EasyWorkflowNode>::Make(), std::move(work)));
    };
    // The error is logged and ends this node, and the workflow goes on to the next.
    append([](Shared<WorkflowNode>) { throw Error("no page"); });
    append(loose([&](Shared<WorkflowNode>) { log += "next "; }));
    append(loose([&](Shared<WorkflowNode>) { log += "dropped "; }));
    workflow.OnFinished(loose([&] { log += "over "; }));
    walker->StartRoutine(workflow.Wait());
    World::Frame();
    EXPECT_TRUE(Logged("no page"));
    EXPECT_EQ(log, "next ");

    // Deactivating the object stops its routines. The workflow then drops its remaining nodes, so
    // the third one never logs.
    walker->object->SetActive(false);
    EXPECT_FALSE(workflow.IsWorking());
    walker->object->SetActive(true);
    append(loose([&](Shared<WorkflowNode>) { log += "again "; }));
    walker->StartRoutine(workflow.Wait());
    // The finish callback has run for the stopped workflow too, as its entry stands before that of
    // the new node.
    EXPECT_EQ(log, "next over again ");
}

TEST_F(Flow, AWorkflowWaitsForTheDialogsOfAnOccasion) {
    Callback<> closed;
    Add<VGameEventComponent>()->Listen<PopDialogEvents::PopCondition>([&](PopDialogEvents::PopCondition& e) {
        log += NameOf(e.condition);
        // The event carries the callback that ends the node. Without a call to it the workflow
        // keeps waiting.
        closed = e.onPopCompeletedHandle;
    });
    YieldWorkflow workflow;
    workflow.Append(Shared<WorkflowNodePopDialog>::Make(VPopCondition::enter_palace));
    Add<Runner>()->StartRoutine(workflow.Wait());
    World::Run(1);
    EXPECT_EQ(log, "enter_palace");
    EXPECT_TRUE(workflow.IsWorking());
    closed();
    World::Frame();
    EXPECT_FALSE(workflow.IsWorking());
}

TEST_F(Flow, AStateMachineFollowsItsCommands) {
    Offers offers(log);
    EXPECT_TRUE(Logged("[StateMachine]State:2 is aready added"));
    EXPECT_TRUE(Logged("Already have transitions for state:2 with command:Buy to state:7 -- in transitionList"));
    EXPECT_EQ(offers.Dump(), "\nempty");
    // Without a current state the command is logged and has no other effect.
    offers.MoveNext(Command::Buy);
    EXPECT_TRUE(Logged("CurrentState is null,can't move to next state!"));
    EXPECT_TRUE(offers.SetDefaultState(1));
    offers.MoveNext(Command::Buy, std::string("!"));
    offers.Update();
    EXPECT_EQ(log, "enter1 exit1 enter2! update ");
    EXPECT_TRUE(Log::Has("[StateMachine] State 1 --Buy--> state 2"));
    // Each step adds a dash. States 1 and 2 lead to each other without end, so the output stops
    // after six steps. The transition to the absent state 9 is not listed.
    EXPECT_EQ(offers.Dump(), "\n2\n-Buy->1\n--Buy->2\n---Buy->1\n----Buy->2\n-----Buy->1\n------Buy->2\n");
    // State 2 has no transition for Expire, so this throws and the current state stays as it was.
    EXPECT_THROW(offers.MoveNext(Command::Expire), Error);
    EXPECT_EQ(offers.CurrentState->Type, 2);
    offers.MoveNext(Command::Buy);
    offers.MoveNext(Command::Expire);  // nobody is state 9
    EXPECT_FALSE(offers.CurrentState);
    EXPECT_EQ(offers.PrevState->Type, 1);
    EXPECT_FALSE(offers.SetDefaultState(9));
    EXPECT_TRUE(Logged("[StateMachine] Can't find default state:9"));
}

TEST_F(Flow, StatesAndTransitionsCanBeRemoved) {
    Offers offers(log);
    EXPECT_TRUE(Logged("is aready added") && Logged("Already have transitions"));
    offers.SetDefaultState(2);
    offers.RemoveStateTransition(1, Command::Buy);
    EXPECT_EQ(offers.Dump(), "\n2\n-Buy->1\n");
    // Removes state 1 but not the transition from 2 that leads to it, so the move below ends
    // without a current state.
    offers.RemoveState(offers.GetNext(Command::Buy));
    offers.MoveNext(Command::Buy);
    EXPECT_FALSE(offers.CurrentState);
    offers.RemoveStateTransition(1, Command::Buy);
    EXPECT_TRUE(Logged("[StateMachine] Transitions for state:1 with command:Buy"));
}

// Checks nodes that need no outside signal. The pause of 0 is done during the start itself, while
// the empty step list behind it is done one frame later.
TEST_F(Flow, NodesThatEndByThemselvesAreDoneAFrameApart) {
    auto walker = Add<Walker>();
    auto pause = Shared<WaitYieldWorkflowNode>::Make(0);
    auto steps = Shared<MultiYieldWorkflowNode>::Make();
    auto together = Shared<ConcurrentYieldWorkflowNode>::Make();
    auto sequence = Shared<SequenceYieldWorkflowNode>::Make();
    auto early = Shared<EasyWorkflowNode>::Make();
    auto late = WorkflowNode::InitDoWork(Shared<EasyWorkflowNode>::Make(),
                                         [](Shared<WorkflowNode> self) { self->Done = true; });
    together->AppendJob(early);
    sequence->AppendJob(pause);
    sequence->AppendJob(steps);
    sequence->AppendJob(together);
    YieldWorkflow workflow;
    workflow.Append(sequence);
    // The callback has to run while the workflow still counts as working.
    workflow.OnFinished(loose([&] { log += workflow.IsWorking() ? "finished" : "too late"; }));

    walker->StartRoutine(workflow.Wait());
    EXPECT_TRUE(pause->Done && !steps->Done);
    World::Frame();
    EXPECT_TRUE(steps->Done);
    World::Run(1);
    // A job may join while the node is already running, and it must finish as well before the node
    // is done.
    together->AppendJob(late);
    early->Done = true;
    World::Run(1);
    EXPECT_TRUE(together->Done && sequence->Done);
    // Waiting again on the emptied workflow does not call the finish callback a second time.
    walker->StartRoutine(workflow.Wait());
    EXPECT_EQ(log, "finished");
}
