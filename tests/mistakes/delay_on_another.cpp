// says: is a protected member of
struct D : VGameDialogBase {
    Ref<VGameDialogBase> other;
    CLICK(OnBuy) { other->Delay(1, [this] { CloseDialog(); }); }
};
