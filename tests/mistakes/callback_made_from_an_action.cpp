// says: a parameter that is passed on as a Callback is one itself
void Ask(Action done) { World::Post(done); }
