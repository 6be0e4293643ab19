// says: duplicate member 'one_mark_a_line
struct D : VGameDialogBase { NODE(Text, title); NODE(Text, price); };
