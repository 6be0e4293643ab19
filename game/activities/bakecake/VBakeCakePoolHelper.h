// The pool that levels draw their cakes from. A cake leaves it when it is baked, not when it is drawn; some enter it
// only after so many others. Once it is empty it is filled anew.
#pragma once

class VBakeCakePoolHelper {
public:
    static void InitPool();                        // with the cakes that may enter now
    static void FillAnew();                        // as at the start of a period
    static void UpdateCakePool(bool ignoreLevel);  // what may enter now; or all of it
    static void TakeCake(int cakeId);
    static bool IsPoolEmpty();
    static int PickCake();  // 0: none is there

    // ---- for testers ----
    static void DebugSetCakeWeight(int cakeId, int weight) { DebugCakeWeight[cakeId] = weight; }  // in the dump only
    static std::string DumpPick();  // fills the pool anew and draws all of it: the cakes in their order
    static std::string DumpPool();

private:
    static inline Dict<int, int> DebugCakeWeight;
};
