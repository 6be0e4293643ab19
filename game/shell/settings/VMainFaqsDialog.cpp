#include "game/shell/settings/VMainFaqsDialog.h"

#include "game/festival/FestivalNow.h"
#include "game/tables/VGameTableTools.h"
#include "game/ui/text/VLocalizeLabel.h"

TYPE_NAME(VMainFaqsDialog, "Main_Faqs_Dialog");

using Line = Row<VTableFaqs::Entry>;

static void show(Line line, const Ref<SceneObject>& node, const Ref<Text>& label, const char* whenMissing) {
    node->SetActive(bool(line));
    if (line)
        VLocalizeLabel::SetText(label, line->Text);
    else
        Log::Error(whenMissing);
}

void VMainFaqsItem::Init(Line questionEntry, Line answerEntry) {
    show(questionEntry, goQuestion, txtQuestion, "<FAQ> Initialize FAQ Item with a Null Question Entry!");
    show(answerEntry, goAnswer, txtAnswer, "<FAQ> Initialize FAQ Item with a Null Answer Entry!");
}

void VMainFaqsGroup::Init(Line titleEntry) {
    show(titleEntry, goTitle, txtTitle, "<FAQ> Initialize FAQ Group with a Null Title Entry!");
    compTemplate->object->SetActive(false);
}

void VMainFaqsGroup::InitUntitled() {
    goTitle->SetActive(false);
    compTemplate->object->SetActive(false);
}

void VMainFaqsGroup::AddItem(Line questionEntry, Line answerEntry) {
    Ref<VMainFaqsItem> item = Clone(compTemplate, rtfDescription);
    item->object->SetActive(true);
    item->Init(questionEntry, answerEntry);
}

// By group, in their order, and there by type: "T" a title, "Q" a question, "A" its answer.
static Dict<int, Dict<std::string, Line>> linesToShow() {
    const std::string running = FestivalNow::CurrentRunningFestival();
    auto festival = running.empty() ? nullptr : VGameTableTools::GetFestivalByFestivalId(running);
    Dict<int, Dict<std::string, Line>> groups;
    for (Line line : SortedBy(&VTableFaqs::Entry::FaqGroup, Where(VTableManager::GetFaqs().entries))) {
        auto& group = groups[line->FaqGroup];
        if (line->FestivalFaq > 0 && (!festival || line->FestivalFaq != festival->Id)) continue;
        if (!group.Has(line->Type))
            group[line->Type] = line;
        else if (line->Type == "T" || line->Type == "Q" || line->Type == "A")
            Log::Error("<FAQ> In FAQ Group {0}, There Exist Multiple {1}-Type Entries.", line->FaqGroup, line->Type);
    }
    return groups;
}

void VMainFaqsDialog::Init() {
    constexpr const char* invalid = "<FAQ> Invalid FAQ Group {0}!";
    compTemplate->object->SetActive(false);
    Ref<VMainFaqsGroup> current;
    for (auto& [number, lines] : linesToShow()) {
        const Line title = lines.Get("T"), question = lines.Get("Q"), answer = lines.Get("A");
        if (lines.Empty()) {
            Log::Info(invalid, number);  // all of it is about another festival
            continue;
        }
        if (bool(question) != bool(answer) || (!title && !question)) {
            Log::Error(invalid, number);
            continue;
        }
        if (title) {
            current = AddGroup();
            current->Init(title);
        } else if (!current) {
            current = AddGroup();
            current->InitUntitled();
        }
        if (question) current->AddItem(question, answer);
    }
}

Ref<VMainFaqsGroup> VMainFaqsDialog::AddGroup() {
    Ref<VMainFaqsGroup> group = Clone(compTemplate, rtfContent);
    group->object->SetActive(true);
    return group;
}
