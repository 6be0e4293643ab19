// says: redeclaration of
struct D : VGameDialogBase { NODE(Text, title); NODE(Text, price); };
