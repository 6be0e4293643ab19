// says: no declaration matches
namespace { EVENT(Happened) {}; }
struct D : VGameDialogBase {
    ON(Happened, e);
};
void D::On(const Happened&) {}
