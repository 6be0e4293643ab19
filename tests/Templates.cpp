/*
 * Registers templates from text; an empty dialog is a single node whose tap calls OnClose.
 */
#include "tests/Templates.h"

#include "engine/scene/TemplateNode.h"

void AddTemplate(const std::string& name, const std::string& yaml) { engine::defineTemplate(name, yaml); }

void AddEmptyDialogs(const List<std::string>& names) {
    for (const std::string& name : names) AddTemplate("Dialogs/" + name, "{Screen}: [{node, tap: OnClose}]");
}
