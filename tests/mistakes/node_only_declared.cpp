// says: NODE: this class is no component, or its header is not included
class VOther;
struct D : VGameDialogBase {
    NODE(VOther, other);
};
