// Questions and answers under titles, from the table faqs.
#pragma once
#include "game/tables/defs/VTableFaqs.h"
#include "game/ui/VGameDialogBase.h"

class VMainFaqsItem : public VComponentBase {
public:
    void Init(Row<VTableFaqs::Entry> questionEntry, Row<VTableFaqs::Entry> answerEntry);

private:
    NODE(SceneObject, goQuestion, goAnswer);
    NODE(Text, txtQuestion, txtAnswer);
};

class VMainFaqsGroup : public VComponentBase {
public:
    void Init(Row<VTableFaqs::Entry> titleEntry);
    void InitUntitled();
    void AddItem(Row<VTableFaqs::Entry> questionEntry, Row<VTableFaqs::Entry> answerEntry);

private:
    NODE(SceneObject, goTitle, rtfDescription);
    NODE(Text, txtTitle);
    NODE(VMainFaqsItem, compTemplate);
};

class VMainFaqsDialog : public VGameDialogBase {
public:
    void Init();

private:
    Ref<VMainFaqsGroup> AddGroup();

    NODE(SceneObject, rtfContent);
    NODE(VMainFaqsGroup, compTemplate);
};
