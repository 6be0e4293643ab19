#include "game/runtime/YieldWorkflow.h"

#include "engine/core/Digest.h"
#include "engine/core/Log.h"
#include "game/events/VEventManager.h"
#include "game/events/catalogue/ShellEvents.h"

static std::string indent(int layer) { return std::string(2 * static_cast<size_t>(layer), ' '); }

static std::string dumpBelow(const List<Shared<WorkflowNode>>& jobs, int layer) {
    std::string text;
    for (auto& job : jobs) text += "\n" + job->Dump(layer + 1);
    return text;
}

static void beginJob(const Shared<WorkflowNode>& job) {
    if (job->DoWork) Log::Info("do {0}", job->ToString());
    WorkflowNode::Begin(job);
}

std::string WorkflowNode::NewId() {
    std::string id = RandomId();
    for (size_t place : {20, 16, 12, 8}) id.insert(place, "-");
    return id;
}

std::string WorkflowNode::ToString() const {
    return Format("FlowNode:{0} Tag:{1} Done:{2} Break:{3} Guid:{4}", ClassName(), Tag, Done, Break, Id);
}

std::string WorkflowNode::Dump(int layer) const { return indent(layer) + ToString(); }

void WorkflowNode::Begin(const Shared<WorkflowNode>& node) { std::exchange(node->DoWork, nullptr)(node); }

Routine WorkflowNode::Wait() {
    while (!Done && !Break) co_await NextFrame();
    OnDone();
}

Routine WaitYieldWorkflowNode::Wait() {
    if (WaitTimeSecond > 0) co_await Seconds(WaitTimeSecond);
    Done = true;
    OnDone();
}

Routine YieldWorkflowNode::Wait() {
    if (YieldHandle) co_await std::move(*YieldHandle);
    YieldHandle.reset();
    Done = true;
    OnDone();
}

void MultiYieldWorkflowNode::PushSteps(List<Step> steps) {
    for (Step& step : steps) Steps.push_back(std::move(step));
}

Routine MultiYieldWorkflowNode::Wait() {
    for (size_t i = 0; i < Steps.size(); ++i) {
        Routine step = std::move(Steps[i].step);
        co_await step;
    }
    Done = true;
    OnDone();
}

std::string MultiYieldWorkflowNode::Dump(int layer) const {
    std::string text = WorkflowNode::Dump(layer);
    if (!Steps.empty()) text += "\n";
    for (const Step& step : Steps) text += indent(layer) + step.tag + "\n";
    return text;
}

void SequenceYieldWorkflowNode::AppendJob(Shared<WorkflowNode> job) {
    job->Parent = this;
    SequenceJobs.push_back(std::move(job));
}

Routine SequenceYieldWorkflowNode::Wait() {
    while (!SequenceJobs.empty()) {
        Shared<WorkflowNode> job = SequenceJobs[0];
        beginJob(job);
        co_await job->Wait();
        if (job->Break) {
            Log::Info("break {0}, because:\n {1}", ToString(), job->ToString());
            OnDone();
            co_return;
        }
        if (job->Done) FinishedJobs.push_back(SequenceJobs.Take(0));
        co_await NextFrame();
    }
    Done = true;
    OnDone();
}

std::string SequenceYieldWorkflowNode::Dump(int layer) const {
    return WorkflowNode::Dump(layer) + dumpBelow(FinishedJobs, layer) + dumpBelow(SequenceJobs, layer);
}

void ConcurrentYieldWorkflowNode::AppendJob(Shared<WorkflowNode> job) {
    job->Parent = this;
    ConcurrentJobs.push_back(std::move(job));
}

bool ConcurrentYieldWorkflowNode::GoOn() {
    bool areAllDone = true;
    for (size_t i = 0; i < ConcurrentJobs.size(); ++i) {  // their work may append more
        Shared<WorkflowNode> job = ConcurrentJobs[i];
        beginJob(job);
        if (job->Break) {
            Log::Info("break {0}, because: {1}", ToString(), job->ToString());
            return false;
        }
        areAllDone &= job->Done;
    }
    Done |= areAllDone;
    return !areAllDone;
}

Routine ConcurrentYieldWorkflowNode::Wait() {
    while (GoOn()) co_await NextFrame();
    OnDone();
}

std::string ConcurrentYieldWorkflowNode::Dump(int layer) const {
    return WorkflowNode::Dump(layer) + dumpBelow(ConcurrentJobs, layer);
}

WorkflowNodePopDialog::WorkflowNodePopDialog(VPopCondition condition) {
    DoWork = loose([condition](Shared<WorkflowNode> self) {
        auto occasion = PopDialogEvents::PopCondition::Create(condition);
        occasion->onPopCompeletedHandle = loose([self] { self->Done = true; });
        Send(occasion);
    });
}

Routine YieldWorkflow::run(Shared<Queue> workflow) {
    workflow->isWorking = true;
    const Hold atWork(loose([workflow] {
        workflow->nodes.clear();  // some are left when it was stopped
        engine::guard("the end of a workflow", [&] { std::exchange(workflow->onFinished, nullptr)(); });
        workflow->isWorking = false;
    }));
    auto& nodes = workflow->nodes;
    while (!nodes.empty()) {
        Shared<WorkflowNode> node = nodes[0];
        try {
            WorkflowNode::Begin(node);
            co_await node->Wait();
        } catch (...) {
            const std::string step = node->ToString();
            engine::caught("workflow", &step);
        }
        if (node->Break)
            nodes.clear();
        else
            nodes.Take(0);
    }
}

std::string YieldWorkflow::ToString() const {
    std::string text = Format("{0} IsWorking:{1}\n", Tag, IsWorking());
    for (auto& node : _workflow->nodes) text += node->Dump(0) + "\n";
    return text;
}
