// says: write own([this] ...), or loose([x] ...) for plain values
struct D : VGameDialogBase {
    CLICK(OnBuy) { World::Post([this] { CloseDialog(); }); }
};
