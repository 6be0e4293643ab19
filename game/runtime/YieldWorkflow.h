// Steps that run one after another. Each begins with its work, and is over when somebody says so:
//
//   auto step = Shared<EasyWorkflowNode>::Make();
//   step->DoWork = own([this](Shared<WorkflowNode> step) { ShowStory(loose([step] { step->Done = true; })); });
//   workflow.Append(step);
//   if (!workflow.IsWorking()) StartRoutine(workflow.Wait());
//
// A step that fails ends alone. When the routine is stopped, as with its component, the steps that are left are
// dropped.
#pragma once
#include "engine/core/Pointers.h"
#include "engine/scene/Routine.h"
#include "game/shell/popup/VPopCondition.h"

// What others need to end a step.
class IWorkflowNodeController {
public:
    bool Done = false;
    bool Break = false;  // ends it, and drops the steps behind it
};

class WorkflowNode : public Object, public IWorkflowNodeController {
public:
    static void Begin(const Shared<WorkflowNode>& node);  // calls its work, once
    template <class Node> static Shared<Node> InitDoWork(Shared<Node> node, Callback<Shared<WorkflowNode>> work) {
        node->DoWork = std::move(work);
        return node;
    }
    virtual Routine Wait();
    std::string ToString() const;
    virtual std::string Dump(int layer) const;  // with all that is below it, a line each

    const std::string Id = NewId();
    std::string Tag;  // for the log
    Ref<WorkflowNode> Parent;
    Callback<Shared<WorkflowNode>> DoWork;
    Callback<> OnDone;

private:
    static std::string NewId();
};
using EasyWorkflowNode = WorkflowNode;

class WaitYieldWorkflowNode : public WorkflowNode {
public:
    explicit WaitYieldWorkflowNode(double waitSecond) : WaitTimeSecond(waitSecond) {}
    Routine Wait() override;
    double WaitTimeSecond;  // of game time
};

// Is over with its routine.
class YieldWorkflowNode : public WorkflowNode {
public:
    Routine Wait() override;
    std::optional<Routine> YieldHandle;
};

// Its maker or its work gives it routines; they run one after another.
class MultiYieldWorkflowNode : public WorkflowNode {
public:
    struct Step {
        std::string tag;
        Routine step;
    };
    void PushStep(Routine step, std::string tag = {}) { Steps.push_back({std::move(tag), std::move(step)}); }
    void PushSteps(List<Step> steps);
    int WaitingStepsCount() const { return Steps.Count(); }  // those that have run stay counted
    Routine Wait() override;
    std::string Dump(int layer) const override;

    List<Step> Steps;
};

class SequenceYieldWorkflowNode : public WorkflowNode {
public:
    void AppendJob(Shared<WorkflowNode> job);  // also while it runs
    Routine Wait() override;
    std::string Dump(int layer) const override;

private:
    List<Shared<WorkflowNode>> FinishedJobs, SequenceJobs;
};

// All at once, for jobs that others end.
class ConcurrentYieldWorkflowNode : public WorkflowNode {
public:
    void AppendJob(Shared<WorkflowNode> job);  // also while it runs
    Routine Wait() override;
    std::string Dump(int layer) const override;

private:
    bool GoOn();  // begins those that have not begun; false: it is over
    List<Shared<WorkflowNode>> ConcurrentJobs;
};

// Opens the dialogs that are due on this occasion, and is over when they are closed.
class WorkflowNodePopDialog : public WorkflowNode {
public:
    explicit WorkflowNodePopDialog(VPopCondition condition);
};

class YieldWorkflow {
public:
    void Append(Shared<WorkflowNode> node) { _workflow->nodes.push_back(std::move(node)); }  // also while it works
    Routine Wait() const { return run(_workflow); }
    bool IsWorking() const { return _workflow->isWorking; }                                // only one Wait may run
    void OnFinished(Callback<> callback) { _workflow->onFinished = std::move(callback); }  // once, when a run ends
    const List<Shared<WorkflowNode>>& Workflow() const { return _workflow->nodes; }  // the one at work is the first
    std::string ToString() const;

    std::string Tag;

private:
    struct Queue {  // a run may outlive its owner
        List<Shared<WorkflowNode>> nodes;
        Callback<> onFinished;
        bool isWorking = false;
    };
    static Routine run(Shared<Queue> workflow);
    Shared<Queue> _workflow = Shared<Queue>::Make();
};
