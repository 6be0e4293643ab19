// What everybody asks about the juice station: whether it is open, what levels shall bring, and what can be made of it.
#pragma once
#include "game/activities/juice/VJuiceActiveData.h"
#include "game/match3/model/BoardEnumsFwd.h"
#include "game/playerdata/AnotherPlayer.h"

class VJuiceActiveHelper {
public:
    using ElementName = VMatch3::VElementName;
    using Elements = Dict<ElementName, int>;  // fruits on the board, by piece
    using Colors = Dict<std::string, int>;    // fruits or glasses, by colour
    static constexpr const char *ActivityTag = "collection_cooking", *JuiceCommonType = "juice";

    static VJuiceActiveData& JuiceActiveData();
    static const JuiceMenu& Menu() { return _menu; }  // of the player's period
    static Row<VTableCollectionCooking::Entry> JuiceActiveEntry();

    // ---- the period ----
    static bool IsJuiceOpen();  // not before its first story was told
    static bool IsJuiceActivityFinished();
    static int GetEndCountdown();
    static bool NeedPlayEndStory() { return _needPlayEndStory; }  // it closed just now
    static bool IsJuiceStoryPassed();

    // ---- its bundle ----
    static std::string GetJuiceBundleName();  // may be empty
    static std::string GetJuiceBundlePath();
    static std::string GetJuiceResourceIconPath(ElementName fruit);
    static std::string GetJuiceResourceIconPath(const std::string& color);
    static bool IsResourceReady(const std::string& bundle);

    // ---- orders ----
    static constexpr int orderCount = 3;
    static List<JuiceOrder> NextOrders();  // that the station shows
    static int CurrentScore();
    static Colors GetJuiceCount(const JuiceOrder& order);  // glasses that can be filled, of its kinds
    static bool CheckCanCollect(const JuiceOrder& order);
    static bool HasCanClaimOrder();
    static bool HasFinishedOrder();       // one was made, or can be
    static bool ShouldTriggerJuiceFTE();  // the first order can be made

    // ---- fruits ----
    static std::string ResourceTypeOf(ElementName fruit);  // "blue"; empty: it is none
    static Colors GetNeedCollectElementCount();            // that all open orders still need
    static List<ElementName> NeedCollectElements();
    static Elements SortJuiceElements(const Elements& fruits);

    // What the last level has brought, until the home screen has shown it.
    static void AddLastCollectElements(const Elements& fruits) { _lastCollectElements = fruits; }
    static bool HasLastCollectElements() { return !_lastCollectElements.Empty(); }
    static Elements CopyLastCollectedElementCount();  // answers with it, and forgets it

private:
    friend class VJuiceActiveLogic;  // opens and closes it
    static inline PerPlayer<JuiceMenu> _menu;
    static inline PerPlayer<bool> _needPlayEndStory = false;
    static inline PerPlayer<Elements> _lastCollectElements;
};
