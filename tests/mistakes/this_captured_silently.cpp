// says: implicit capture of
struct D : VGameDialogBase {
    int n = 0;
    CLICK(OnBuy) { Delay(1, [=] { ++n; }); }
};
