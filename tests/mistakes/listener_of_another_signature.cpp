// says: does not match any declaration
namespace { EVENT(Happened) {}; }
struct D : VGameDialogBase {
    ON(Happened, e);
};
void D::On(const Happened&) {}
