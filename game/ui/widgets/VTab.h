#pragma once

// One page of a tab bar.
struct VTab {
    PROP(std::string, TabName);
    NODE(SceneObject, TabObject);
};
