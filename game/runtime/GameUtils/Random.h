// Picks, shuffles and groups. Picks and shuffles draw from the shared generator unless a seed is given.
#pragma once
#include "game/runtime/VRandom.h"

namespace GameUtils {
// ---- picks ----
int RandomIndexByWeight(const List<int>& weight, int customSeed = -1);  // a seed repeats the pick; -1 without weights
template <class T> T RandomElementByWeight(const List<T>& list, const List<int>& weight) {
    return list[RandomIndexByWeight(weight)];
}
int RandomDefaultHeadIcon(int openTime);  // the id of a picture that every player has; the same for the same time
template <class T> T RandomElement(const List<T>& list) { return list[Random::Range(0, list.Count())]; }

// ---- groups that a text always falls into ----
uint32_t HashString(std::string_view str);
int GroupByString(std::string_view str, int groupCount);
int GroupByStringWithWeights(std::string_view str, const List<int>& weights);

// ---- orders ----
template <class T> void ListShuffle(List<T>& list) {  // nothing of two or more stays where it was
    for (int i = list.Count() - 1; i > 0; --i) std::iter_swap(list.begin() + i, list.begin() + Random::Range(0, i));
}
template <class T> void ArrayShuffle(List<T>& list) { ListShuffle(list); }
// So many distinct numbers from 0 to Max - 1, ascending. None when that would be all of them, or more.
std::optional<List<int>> GetUnNegtiveNumbersUnderN(int Max, int Count);

// Numbers below `range`, from a generator of their own; a seed of -1 gives another list each time. With fewer than 3
// numbers to choose from, equal ones may meet all the same.
// No more than `sameCount` (from 1 on) equal ones stand side by side, and the last one differs from the first.
List<int> RandomRuleList(int range, int num, int sameCount, int seed);
// No two neighbours are equal, nor the last one and the first, nor the first one and `prevIndex`.
List<int> RandomListWithDiffNeighbor(int range, int randomCount, int prevIndex, int seed = -1);
// Differs from both values; after `maxTry` more draws it may equal `firstValue`.
int RandomNumDiff(SeededRandom& random, int range, int prevValue, int firstValue, int maxTry);
}  // namespace GameUtils
