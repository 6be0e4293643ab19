// Beside a ControlGroup: its further parts, by keys. No screen has one yet.
#pragma once
#include "engine/scene/SceneObject.h"

class ControlGroupExtendNodes : public Component {
public:
    struct Node : JsonDataBase<Node> {
        SAVED(std::string, Key);
        SAVED(std::string, Value);  // the path from this object
    };
    PROP(List<Node>, nodes);

    Ref<SceneObject> FindNode(const std::string& key) const;  // or none
    template <class T> Ref<T> FindNode(const std::string& key) const {
        Ref<SceneObject> node = FindNode(key);
        return node ? node->Get<T>() : nullptr;
    }
};
