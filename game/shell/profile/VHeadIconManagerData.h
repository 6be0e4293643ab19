// The head pictures ("sculptures") and frames that the player has collected, and which of them he has not looked at.
// Those that everybody owns are not in it, nor is the choice that he made.
#pragma once
#include "game/playerdata/PlayerRecord.h"
#include "game/shell/VDecoratorType.h"

class VHeadIconData : public SaveRecord<VHeadIconData> {
public:
    bool Add(int id);                                       // false when he has it
    bool Check(int id) { return _newIconList.Remove(id); }  // it was seen; false when it was not new
    bool IsNew(int id) const { return _newIconList.Contains(id); }
    bool IsCollected(int id) const { return _ownIconList.Contains(id); }
    bool HasNew() const { return !_newIconList.empty(); }
    void Remove(int id);
    void Clear();
    const List<int>& OwnIconList() const { return _ownIconList; }
    const List<int>& NewIconList() const { return _newIconList; }

private:
    SAVED(List<int>, _ownIconList);
    SAVED(List<int>, _newIconList);
};

class VHeadIconManagerData : public SaveRecord<VHeadIconManagerData, OfPlayer> {
public:
    using DecoratorType = VDecoratorType;
    explicit VHeadIconManagerData(Ref<VUserData> userData = nullptr);

    void Add(DecoratorType type, int id);
    void Check(DecoratorType type, int id);
    bool IsNew(DecoratorType type, int id) const;
    bool IsCollected(DecoratorType type, int id) const;
    bool HasNew(DecoratorType type) const;
    bool HasNewDecorator() const;
    void Remove(DecoratorType type, int id);
    void Clear();  // and he wears the usual ones again

private:
    bool Knows(DecoratorType type, const char* operation) const;  // a damaged save may lack a type
    SAVED(Dict<int, VHeadIconData>, _dataMap);
};
