// says: expected
struct R : SaveRecord<R> {
    SAVED(int, _level, 5);
};
