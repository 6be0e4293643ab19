// says: nodiscard
struct D : VGameDialogBase {
    Routine Go() { co_await NextFrame(); }
    CLICK(OnBuy) { Go(); }
};
