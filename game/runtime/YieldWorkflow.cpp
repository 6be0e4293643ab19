#include "game/runtime/YieldWorkflow.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/events/VEventManager.h"
#include "game/events/catalogue/ShellEvents.h"

std::string WorkflowNode::ToString() const {
    return Format("FlowNode:{0} Tag:{1} Done:{2} Break:{3}", ClassName(), Tag, Done, Break);
}

void WorkflowNode::begin(const Shared<WorkflowNode>& node) { std::exchange(node->DoWork, nullptr)(node); }

Routine WorkflowNode::Run(Shared<WorkflowNode> node) {
    begin(node);
    co_await node->Wait();
    node->OnDone();
}

Routine WorkflowNode::Wait() {
    while (!Done && !Break) co_await NextFrame();
}

Routine WaitYieldWorkflowNode::Wait() {
    if (WaitTimeSecond > 0) co_await Seconds(WaitTimeSecond);
}

Routine MultiYieldWorkflowNode::Wait() {
    for (size_t i = 0; i < Steps.size(); ++i) co_await Steps[i];
}

Routine SequenceYieldWorkflowNode::Wait() {
    while (!SequenceJobs.empty()) {
        Shared<WorkflowNode> job = SequenceJobs.Take(0);
        co_await Run(job);
        if (!job->Break) continue;
        Log::Info("break {0}, because:\n {1}", ToString(), job->ToString());
        SequenceJobs.clear();
    }
}

Routine ConcurrentYieldWorkflowNode::Wait() {
    for (size_t i = 0; i < ConcurrentJobs.size(); ++i) begin(ConcurrentJobs[i]);
    auto broken = [](const Shared<WorkflowNode>& job) { return job->Break; };
    auto done = [](const Shared<WorkflowNode>& job) { return job->Done; };
    auto& all = ConcurrentJobs;
    while (std::none_of(all.begin(), all.end(), broken) && !std::all_of(all.begin(), all.end(), done))
        co_await NextFrame();
}

WorkflowNodePopDialog::WorkflowNodePopDialog(VPopCondition condition) {
    DoWork = loose([condition](Shared<WorkflowNode> self) {
        auto occasion = PopDialogEvents::PopCondition::Create(condition);
        occasion->onPopCompeletedHandle = loose([self] { self->Done = true; });
        Send(occasion);
    });
}

Routine YieldWorkflow::run(Shared<Workflow> workflow) {
    workflow->isWorking = true;
    co_await WorkflowNode::Run(workflow->jobs);
    workflow->isWorking = false;
}
