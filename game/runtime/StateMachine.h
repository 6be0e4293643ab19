// States, and the commands that lead from one to another. A machine adds both in its constructor.
#pragma once
#include <any>

#include "engine/core/Dict.h"
#include "engine/core/Log.h"
#include "engine/core/Pointers.h"

template <class TKey> class StateBase {
public:
    explicit StateBase(TKey type) : Type(type) {}
    virtual ~StateBase() = default;
    virtual void OnStateEnter(const std::any& /*args*/) {}  // what the mover hands over, or nothing
    virtual void OnStateUpdate() {}
    virtual void OnStateExit() {}
    virtual std::string ToString() const { return Format("{0}", Type); }
    const TKey Type;
};

template <class TKey, class TCommand> class StateMachine {
public:
    using State = Shared<StateBase<TKey>>;
    State CurrentState, PrevState;

    // Enters it without leaving the one before. Without such a state the machine has none.
    bool SetDefaultState(const TKey& key, const std::any& args = {}) {
        CurrentState = states.Get(key);
        if (!CurrentState) {
            Log::Error("[StateMachine] Can't find default state:{0}", key);
            return false;
        }
        CurrentState->OnStateEnter(args);
        Log::Info("[StateMachine] Set Default State {0}", key);
        return true;
    }
    void MoveNext(const TCommand& command, const std::any& args = {}) {
        if (!CurrentState) return Log::Error("[StateMachine] CurrentState is null,can't move to next state!");
        State from = PrevState = CurrentState;
        from->OnStateExit();
        State to = CurrentState = GetNext(command);
        if (!to) return Log::Info("[StateMachine] State {0} --{1}--> End", from->Type, command);
        to->OnStateEnter(args);
        Log::Info("[StateMachine] State {0} --{2}--> state {1}", from->Type, to->Type, command);
    }
    // None when the command ends the machine; an error when nothing is said about it.
    State GetNext(const TCommand& command) const {
        auto from = transitions.Find(CurrentState->Type);
        auto to = from ? from->Find(command) : nullptr;
        if (!to) throw Error(Format("[StateMachine] Invalid transition: {0} -> {1}", CurrentState->Type, command));
        return states.Get(*to);
    }
    void Update() {
        if (CurrentState) CurrentState->OnStateUpdate();
    }
    std::string Dump() const {  // what can follow, seven states deep
        std::string text = "\n";
        if (CurrentState)
            PrintNode(text, *CurrentState, "", 0);
        else
            text += "empty";
        return text;
    }

protected:
    void AddState(State state) {
        if (states.Has(state->Type)) return Log::Error("[StateMachine]State:{0} is aready added", state->Type);
        states[state->Type] = state;
    }
    void RemoveState(const State& state) {  // the transitions from and to it stay
        if (!states.Remove(state->Type)) Log::Error("[StateMachine]State:{0} is not exist", state->Type);
    }
    void RemoveStateTransition(const TKey& from, const TCommand& command) {
        if (!transitions[from].Remove(command))
            Log::Error("[StateMachine] Transitions for state:{0} with command:{1}", from, command);
    }
    void AddStateTransition(const TKey& from, const TCommand& command, const TKey& to) {
        if (transitions[from].Has(command))
            return Log::Error(
                "[StateMachine] Already have transitions for state:{0} with command:{1} to state:{2} -- in "
                "transitionList",
                from, command, to);
        transitions[from][command] = to;
    }

private:
    void PrintNode(std::string& text, const StateBase<TKey>& state, const std::string& arrow, size_t depth) const {
        if (depth == 7) return;
        text += std::string(depth, '-') + arrow + state.ToString() + "\n";
        for (auto& [command, to] : transitions.Get(state.Type)) {
            if (State next = states.Get(to))
                PrintNode(text, *next, Format("{0}->", command), depth + 1);
            else  // the machine ends there
                Log::Info("state:{0}-depth:{1}-from:{2}-cmd:{3}", to, depth, state.Type, command);
        }
    }
    Dict<TKey, State> states;
    Dict<TKey, Dict<TCommand, TKey>> transitions;
};
