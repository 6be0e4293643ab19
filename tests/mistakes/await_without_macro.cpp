// says: use_AWAIT
struct D : VGameDialogBase {
    Routine Inner(std::string s) { co_await NextFrame(); dialogName = s; }
    Routine Go() { co_await Inner("x"); }
};
