// says: is a private member of
struct D : Component {
    void Frame() override { Component::Frame(); }
};
