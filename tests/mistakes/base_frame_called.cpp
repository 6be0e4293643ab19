// says: is private within this context
struct D : Component {
    void Frame() override { Component::Frame(); }
};
