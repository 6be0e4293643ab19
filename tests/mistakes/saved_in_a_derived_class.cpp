// says: a class with SAVED fields derives from SaveRecord<ItsOwnName, ItsBase>
struct B : SaveRecord<B> {
    SAVED(int, _a) = 5;
};
struct R : B {
    SAVED(int, _level) = 5;
};
R r;
