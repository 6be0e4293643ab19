// A short list of like widgets: one for each item, copied from a template when there are too few, the rest hidden.
//
//   cells.template_ = rewardCell;
//   cells.Display(rewards, row, [](auto cell, auto& reward, int) { return cell->Show(reward), true; });
#pragma once
#include "engine/scene/Template.h"

// Interface of widgets that let go of their item when they are hidden.
class IClear {
public:
    virtual ~IClear() = default;
    virtual void Clear() = 0;
};

enum class EPredicateResult { Unknown, Match, Discard };  // Unknown: the next processor is asked

template <class TMono, class TArgs> class ComponentEasyCache {
public:
    using Widget = Ref<TMono>;
    using Widgets = List<Widget>;

    // ---- with one template ----
    Widget template_;
    bool UseTemplate = true;  // it is the first widget itself; otherwise it stays hidden
    Signal<Widget> onInstantiate;
    std::optional<Widgets> Caches;  // none before the first use

    // A widget for which `eachIniter` answers false is offered the next item.
    void Display(const List<TArgs>& list, const Ref<SceneObject>& parent,
                 const Function<bool(Widget, const TArgs&, int index)>& eachIniter) {
        if (!Caches) {
            Caches = UseTemplate ? Widgets{template_} : Widgets{};
            if (!UseTemplate) template_->object->SetActive(false);
        }
        int index = 0;
        for (const TArgs& item : list) {
            Widget widget = PopByIndex(*Caches, index, parent, template_, [this](Widget w) { onInstantiate(w); });
            widget->object->SetActive(true);
            if (eachIniter(widget, item, index)) ++index;
        }
        HideFrom(*Caches, index);
    }
    void InitCaches(const Widgets& components) {
        if (!Caches) Caches.emplace();
        Caches->insert(Caches->end(), components.begin(), components.end());
    }
    void HideAll() {
        if (IsInit()) HideFrom(*Caches, 0);
    }
    Widgets GetActiveComponent() const {
        return SelectActive([](const Widget& widget) { return widget; });
    }
    template <class F> auto SelectActive(F selector) const {
        List<std::decay_t<std::invoke_result_t<F&, const Widget&>>> selected;
        if (!IsInit()) return selected;
        for (const Widget& widget : *Caches)
            if (widget->object->ActiveItself()) selected.push_back(selector(widget));
        return selected;
    }

    // ---- with several: an item goes to the first that wants it ----
    // `shown` counts the widgets of all processors, `counter` those of this one.
    using Predicate = Function<EPredicateResult(const TArgs&, int shown, int counter)>;
    using Process = Function<void(const TArgs&, Widget, int shown, int counter)>;

    ComponentEasyCache& RegMultiProcessor(const Widget& ownTemplate, bool useTemplate, Predicate predicate,
                                          Process process, Function<void(Widget)> onMade = {}) {
        if (template_) template_->object->SetActive(false);
        _processors.push_back({ownTemplate, std::move(predicate), std::move(process), std::move(onMade)});
        if (useTemplate) _processors.back().caches.push_back(ownTemplate);
        return *this;
    }
    Widgets MultiDisplay(const List<TArgs>& list, const Ref<SceneObject>& parent) {
        for (Processor& p : _processors) p.counter = 0;
        Widgets shown;
        for (const TArgs& item : list) {
            Ptr<Processor> p = ProcessorOf(item, shown.Count());
            if (!p) continue;
            Widget widget = PopByIndex(p->caches, p->counter, parent, p->template_, p->onInstantiate);
            widget->object->SetActive(true);
            p->process(item, widget, shown.Count(), p->counter++);
            shown.push_back(widget);
        }
        for (Processor& p : _processors) HideFrom(p.caches, p.counter);
        return shown;
    }

    static Widget PopByIndex(Widgets& caches, int index, const Ref<SceneObject>& parent, const Widget& from,
                             const Function<void(Widget)>& onMade = {}) {
        if (index < caches.Count()) return caches[index];
        Widget made = Clone(from, parent);
        made->object->scale = {1, 1, 1};
        caches.push_back(made);
        onMade(made);
        return made;
    }

private:
    struct Processor {
        Widget template_;
        Predicate predicate;
        Process process;
        Function<void(Widget)> onInstantiate;
        int counter = 0;
        Widgets caches{};
    };

    Ptr<Processor> ProcessorOf(const TArgs& item, int shown) {
        for (Processor& p : _processors) {
            EPredicateResult result = p.predicate(item, shown, p.counter);
            if (result != EPredicateResult::Unknown) return result == EPredicateResult::Match ? &p : nullptr;
        }
        return nullptr;
    }
    static void HideFrom(const Widgets& caches, int first) {
        for (int i = first; i < caches.Count(); ++i) {
            if (auto* clearable = dynamic_cast<IClear*>(caches[i].get())) clearable->Clear();
            caches[i]->object->SetActive(false);
        }
    }
    bool IsInit() const {
        if (!Caches) Log::Error("cache is not init");
        return Caches.has_value();
    }

    List<Processor> _processors;
};
