// An agent that leaves the transfer of its task to a helper.
#pragma once
#include "game/resources/download/VDownloadAgentHelper.h"
#include "game/resources/loading/VTaskPool.h"

template <class T, class Helper> class VTransferAgent : public ITaskAgent<T> {
protected:
    using Args = VDownloadAgentHelperEventArgs;

public:
    explicit VTransferAgent(const Ref<Helper>& helper) : m_Helper(helper) {
        if (!m_Helper) throw Error("Download agent helper is invalid.");
    }
    Shared<T> Task() const override { return m_Task; }

    void Initialize() override {
        _listeners = {
            m_Helper->DownloadAgentHelperUpdate.Add(m_Helper, [this](const Args& args) { OnUpdate(args); }),
            m_Helper->DownloadAgentHelperComplete.Add(m_Helper, [this](const Args& args) { OnComplete(args); }),
            m_Helper->DownloadAgentHelperError.Add(m_Helper, [this](const Args& args) { OnError(args); })};
    }

    void Start(Shared<T> task) override {
        if (!task) throw Error("Task is invalid.");
        m_Task = task;
        try {
            Begin();
        } catch (const Error& error) {
            OnError({.ErrorMessage = error.what()});
        }
    }

    void Reset() override {
        if (m_Helper) m_Helper->Reset();
        m_Task = nullptr;
    }

    void Shutdown() override {
        if (!m_Helper) return;
        m_Helper->DownloadAgentHelperUpdate -= _listeners[0];
        m_Helper->DownloadAgentHelperComplete -= _listeners[1];
        m_Helper->DownloadAgentHelperError -= _listeners[2];
    }

protected:
    virtual void Begin() = 0;
    virtual void OnUpdate(const Args& args) = 0;
    virtual void OnComplete(const Args& args) = 0;
    virtual void OnError(const Args& args) = 0;

    Ref<Helper> m_Helper;
    Shared<T> m_Task;

private:
    std::array<int, 3> _listeners{};
};
