// says: is protected within this context
struct D : VGameDialogBase {
    Ref<VGameDialogBase> other;
    CLICK(OnBuy) { other->Delay(1, [this] { CloseDialog(); }); }
};
