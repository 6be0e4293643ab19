// says: a class with SAVED fields derives from SaveRecord<ItsOwnName, ItsBase>
struct R {
    SAVED(int, _level) = 5;
};
R r;
