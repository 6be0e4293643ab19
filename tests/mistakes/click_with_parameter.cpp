// says: expected
struct D : VGameDialogBase {
    CLICK(OnBuy, int count);
};
