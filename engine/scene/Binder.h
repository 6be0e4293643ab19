// Gives the marks of components their nodes and values. What does not fit is logged with file, line and node.
#pragma once
#include "engine/data/JsonFwd.h"
#include "engine/scene/SceneObject.h"

namespace engine {
// On a node of a template every mark must be placed, or named in its `unseen`. On an object that code has made, marks
// take what bears their name below it, and the others stay empty.
void bindMarks(Component& component);
void readProps(Component& component, const Json& props);

// Lives while a template is made, and learns which marks stand on which node.
class TemplateCheck {
public:
    TemplateCheck();
    ~TemplateCheck();
    static void NoteGroup(const SceneObject& node, const Marks& marks);
    void Run(const SceneObject& node);   // once all classes are there: its keys, pictures and handlers, and all below
    static inline bool isWanted = true;  // players have only templates that have passed it

private:
    List<const Marks*> marksOn(const SceneObject& node) const;
    void checkNames(const SceneObject& node) const;
    void checkHandlers(const SceneObject& node) const;

    static inline TemplateCheck* innermost_ = nullptr;
    TemplateCheck* outer_;
    List<std::pair<const SceneObject*, const Marks*>> groups_;
    List<std::pair<const SceneObject*, std::string>> tapped_;  // who answers, and with which method
};
}  // namespace engine
