// The marks of components. A marked declaration is all there is: no second list names the member again.
//
//   NODE(Text, title, price);            nodes of the template, found by these names
//   NODE(Text, lines[3]);                three nodes: lines[0], lines[1], lines[2]
//   NODES(SceneObject, unlimitedGos);    as many as the template has
//   OPTIONAL_NODE(Rect, maskArea);       empty when the template has none
//   GROUP(StepOffer, stepMore);          a struct with marks of its own, below the node "stepMore"
//   GROUPS(VTab, tabObjects);            as many as the template has
//   PROP(float, PushDelayTime) = 0;      a plain value that the template may set
//   CLICK(OnBuy);                        a method that its button, and tests, call by name
//   CALLED(OnShared, text);              a method that clip events and native callbacks call by name, with a text
//
// How: each mark adds an empty member (no bytes) whose initialiser tells its names and address while the *first*
// object of a type is being made; later objects pay one untaken branch for each mark. One mark a line.
#pragma once
#include <string>
#include <vector>

#include "engine/core/List.h"
#include "engine/core/Macros.h"
#include "engine/core/Object.h"
#include "engine/data/CodecFwd.h"

class SceneObject;
class Component;

namespace engine {
struct Marks;

struct Kind {
    enum What : char { Node, Group, Value } what;
    bool many;  // a List of them
    const char* (*type)();
    size_t size;
    void (*put)(void* ref, SceneObject& node);  // Node: take the T of this node; a node without one gets one
    SceneObject* (*node)(const void* ref);      // Node: what it points at now
    const Marks& (*inner)();                    // Group
    const Codec& (*codec)();                    // Value
    void (*copy)(void* to, const void* from);
    size_t (*count)(const void* list);
    void* (*at)(void* list, size_t i, bool append);
    bool optional = false;  // Node: a template may do without it
};

struct MarkedField {
    std::string name;
    uint32_t offset;
    const Kind* kind;
};
struct MarkedCall {
    std::string name;
    uint32_t self;
    void (*run)(void* self, const std::string& text);
    bool isClick;  // a template must tap it, or list it as unseen
};
struct Hook {  // runs once for each object, right after it woke
    uint32_t self;
    void (*run)(Component& on, void* self);
};

// All marks of one type, its bases' first, in the order of their declaration.
struct Marks {
    std::vector<MarkedField> fields;
    std::vector<MarkedCall> calls;
    std::vector<Hook> hooks;
    bool known = false;
    const MarkedCall* call(std::string_view name) const;
};

// Exists while an object is made: collects for the first one of its type, keeps marks of others away for the rest.
class Making {
public:
    explicit Making(Marks& m);
    ~Making();
    void done(const void* object, size_t size);  // addresses become offsets; what lies outside is not ours
    void field(const char* names, const void* first, const Kind& kind);
    void call(const char* name, const void* self, void (*run)(void*, const std::string&), bool isClick);
    void hook(const void* self, void (*run)(Component&, void*));

private:
    struct Seen {
        std::string name;
        const char* address;
        const Kind* kind;
        void (*call)(void*, const std::string&);
        void (*hook)(Component&, void*);
        bool isClick = false;
    };
    std::vector<Seen> seen_;
    Marks& into_;
    Making* outer_;
};
inline Making* making = nullptr;

template <class T> void make(Marks& m, T*& out) {
    Making now(m);
    out = new T;
    now.done(out, sizeof(T));
}
template <class T> const Marks& marksOf() {  // of a group: a plain struct, made once for a look at it
    static Marks m;
    if (!m.known) {
        T* t;
        make(m, t);
        delete t;
    }
    return m;
}

// The empty member. One type a line, so that two of them can share an address.
template <int Line> struct Mark {
    Mark(const char* names, const void* first, const Kind& kind) {
        if (making) [[unlikely]]
            making->field(names, first, kind);
    }
    Mark(const char* name, const void* self, void (*run)(void*, const std::string&), bool isClick) {
        if (making) [[unlikely]]
            making->call(name, self, run, isClick);
    }
    Mark(const void* self, void (*run)(Component&, void*)) {
        if (making) [[unlikely]]
            making->hook(self, run);
    }
};

SceneObject* nodeOf(const SceneObject* o);
SceneObject* nodeOf(const Component* c);
template <class T> T* componentOn(SceneObject& node);  // SceneObject.h

template <class T> struct RefKind {
    static_assert(std::is_convertible_v<T*, const Object*>,
                  "NODE: this class is no component, or its header is not included");
    static void put(void* ref, SceneObject& node) {
        if constexpr (std::is_same_v<T, SceneObject>)
            *static_cast<Ref<T>*>(ref) = &node;
        else
            *static_cast<Ref<T>*>(ref) = componentOn<T>(node);
    }
    static SceneObject* node(const void* ref) { return nodeOf(static_cast<const Ref<T>*>(ref)->get()); }
};
template <class F> void copy(void* to, const void* from) { *static_cast<F*>(to) = *static_cast<const F*>(from); }
template <class F> size_t count(const void* list) { return static_cast<const List<F>*>(list)->size(); }
template <class F> void* at(void* list, size_t i, bool append) {
    auto& l = *static_cast<List<F>*>(list);
    return append ? &l.emplace_back() : &l[i];
}
template <class T>
inline constexpr Kind nodeKind{Kind::Node, false,   typeText<T>,   sizeof(Ref<T>), &RefKind<T>::put, &RefKind<T>::node,
                               nullptr,    nullptr, &copy<Ref<T>>, nullptr,        nullptr};
constexpr Kind asOptional(Kind kind) {
    kind.optional = true;
    return kind;
}
template <class T> inline constexpr Kind optionalNodeKind = asOptional(nodeKind<T>);
template <class T> inline constexpr Kind nodesKind{
    Kind::Node, true,    typeText<T>,         sizeof(List<Ref<T>>), &RefKind<T>::put, &RefKind<T>::node,
    nullptr,    nullptr, &copy<List<Ref<T>>>, &count<Ref<T>>,       &at<Ref<T>>};
template <class T> inline constexpr Kind groupKind{Kind::Group, false,   typeText<T>, sizeof(T), nullptr, nullptr,
                                                   &marksOf<T>, nullptr, &copy<T>,    nullptr,   nullptr};
template <class T> inline constexpr Kind groupsKind{Kind::Group,    true,      typeText<T>, sizeof(List<T>),
                                                    nullptr,        nullptr,   &marksOf<T>, nullptr,
                                                    &copy<List<T>>, &count<T>, &at<T>};
template <class T> inline constexpr Kind valueKind{Kind::Value, false,     typeText<T>, sizeof(T), nullptr, nullptr,
                                                   nullptr,     &codec<T>, &copy<T>,    nullptr,   nullptr};

template <class S, void (S::*M)()> void run(void* self, const std::string&) { (static_cast<S*>(self)->*M)(); }
template <class S, void (S::*M)(const std::string&)> void runWith(void* self, const std::string& text) {
    (static_cast<S*>(self)->*M)(text);
}
}  // namespace engine

#define ENGINE_FIRST_(a, ...) a
#define ENGINE_FIRST(...) ENGINE_FIRST_(__VA_ARGS__, )
#define ENGINE_MARK [[no_unique_address]] ::engine::Mark<__LINE__> ENGINE_CAT(one_mark_a_line_, __LINE__)
#define ENGINE_FIELDS(Kind, Type, ...)                                           \
    ENGINE_MARK{#__VA_ARGS__, &this->ENGINE_FIRST(__VA_ARGS__), ::engine::Kind}; \
    Type __VA_ARGS__

#define NODE(T, ...) ENGINE_FIELDS(nodeKind<T>, Ref<T>, __VA_ARGS__)
#define OPTIONAL_NODE(T, ...) ENGINE_FIELDS(optionalNodeKind<T>, Ref<T>, __VA_ARGS__)
#define NODES(T, ...) ENGINE_FIELDS(nodesKind<T>, List<Ref<T>>, __VA_ARGS__)
#define GROUP(T, ...) ENGINE_FIELDS(groupKind<T>, T, __VA_ARGS__)
#define GROUPS(T, ...) ENGINE_FIELDS(groupsKind<T>, List<T>, __VA_ARGS__)
#define PROP(T, name) ENGINE_FIELDS(valueKind<T>, T, name)
// A virtual one is written CLICK(OnClose, virtual) { ... }
#define CLICK(name, ...)                                                             \
    ENGINE_MARK{#name, this, &::engine::run<ENGINE_SELF, &ENGINE_SELF::name>, true}; \
    __VA_ARGS__ void name()
#define CALLED(name, text)                                                                \
    ENGINE_MARK{#name, this, &::engine::runWith<ENGINE_SELF, &ENGINE_SELF::name>, false}; \
    void name([[maybe_unused]] const std::string& text)
