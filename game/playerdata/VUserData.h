// The player record. NOT THERE YET: one that stays new.
#pragma once
#include "engine/core/Object.h"
#include "game/story/StoryTypes.h"

class VUserData : public Object {
public:
    static constexpr const char* AB_TEST_PREF_KEY = "ABTestPrefKey";
    static constexpr const char* LEVEL_PREF_KEY = "LevelPrefKey";
    static constexpr const char* MOVIE_PLAYED_KEY = "MoviewPlayedKey";

    static Ref<VUserData> Current() { return _current; }  // none before start-up has made it
    void BecomeCurrent() { _current = this; }
    std::string GetUserName() const { return {}; }
    std::string PetName() const { return {}; }
    int GetLevel() const { return 1; }
    bool IsFTEPassed(VIntroGroup) const { return false; }
    void SetRencentLocalStableTime(int) {}

private:
    static inline Ref<VUserData> _current;
};
