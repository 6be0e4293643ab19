/*
 * Looks a key up in a list of pairs and follows the path found there from its own object.
 */
#include "game/ui/widgets/ControlGroupExtendNodes.h"

#include "engine/data/Codec.h"

TYPE_NAME(ControlGroupExtendNodes, "ControlGroupExtendNodes");

Ref<SceneObject> ControlGroupExtendNodes::FindNode(const std::string& key) const {
    // Of two nodes with the same key, the first is taken.
    auto found = std::ranges::find(nodes, key, &Node::Key);
    return found == nodes.end() ? nullptr : object->Find(found->Value);
}
