// Steps that run one after another. Each begins with its work, and is over when somebody says so:
//
//   auto step = Shared<EasyWorkflowNode>::Make();
//   step->DoWork = own([this](Shared<WorkflowNode> step) { ShowStory(loose([step] { step->Done = true; })); });
//   workflow.Append(step);
//   if (!workflow.IsWorking()) StartRoutine(workflow.Wait());
#pragma once
#include "engine/core/Pointers.h"
#include "engine/scene/Routine.h"
#include "game/shell/popup/PopEnums.h"

// What others need to end a step.
class IWorkflowNodeController {
public:
    bool Done = false;
    bool Break = false;  // ends it, and drops the steps behind it
};

class WorkflowNode : public Object, public IWorkflowNodeController {
public:
    static Routine Run(Shared<WorkflowNode> node);
    std::string ToString() const;

    std::string Tag;  // for the log
    Callback<Shared<WorkflowNode>> DoWork;
    Callback<> OnDone;

protected:
    static void begin(const Shared<WorkflowNode>& node);
    virtual Routine Wait();
};
using EasyWorkflowNode = WorkflowNode;

class WaitYieldWorkflowNode : public WorkflowNode {
public:
    explicit WaitYieldWorkflowNode(double waitSecond) : WaitTimeSecond(waitSecond) {}
    double WaitTimeSecond;  // of game time

private:
    Routine Wait() override;
};

// Its maker or its work gives it routines; they run one after another.
class MultiYieldWorkflowNode : public WorkflowNode {
public:
    void PushStep(Routine step) { Steps.push_back(std::move(step)); }

private:
    Routine Wait() override;
    List<Routine> Steps;
};

class SequenceYieldWorkflowNode : public WorkflowNode {
public:
    void AppendJob(Shared<WorkflowNode> job) { SequenceJobs.push_back(std::move(job)); }  // also while it runs

private:
    Routine Wait() override;
    List<Shared<WorkflowNode>> SequenceJobs;
};

// All at once, for jobs that others end.
class ConcurrentYieldWorkflowNode : public WorkflowNode {
public:
    void AppendJob(Shared<WorkflowNode> job) { ConcurrentJobs.push_back(std::move(job)); }

private:
    Routine Wait() override;
    List<Shared<WorkflowNode>> ConcurrentJobs;
};

// Opens the dialogs that are due on this occasion, and is over when they are closed.
class WorkflowNodePopDialog : public WorkflowNode {
public:
    explicit WorkflowNodePopDialog(VPopCondition condition);
};

class YieldWorkflow {
public:
    void Append(Shared<WorkflowNode> node) { _workflow->jobs->AppendJob(std::move(node)); }  // also while it works
    Routine Wait() const { return run(_workflow); }
    bool IsWorking() const { return _workflow->isWorking; }  // only one Wait may run

private:
    struct Workflow {
        Shared<SequenceYieldWorkflowNode> jobs = Shared<SequenceYieldWorkflowNode>::Make();
        bool isWorking = false;
    };
    static Routine run(Shared<Workflow> workflow);
    Shared<Workflow> _workflow = Shared<Workflow>::Make();
};
