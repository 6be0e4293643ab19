// says: a routine takes its parameters by value and is a method of a component, never a lambda
struct D : VGameDialogBase {
    CLICK(OnBuy) { StartRoutine([this]() -> Routine { co_await NextFrame(); CloseDialog(); }()); }
};
