// says: a routine takes its parameters by value
struct D : VGameDialogBase {
    Routine Go(const std::string& text) { co_await NextFrame(); dialogName = text; }
};
