// Which running event the second confirmation speaks of, and where its template lies.
#pragma once
#include "game/match3/game/VEraseRuntimeData.h"
#include "game/tables/defs/VTableGameContinueConfirm.h"

class VGameContinueHelper {
public:
    using Confirm = Row<VTableGameContinueConfirm::Entry>;
    using Play = VMatch3::VEraseRuntimeData;

    static inline int DebugPriorConfirmId = -1;             // for testers: the row that is asked about, whatever runs
    static Confirm GetPromptActivity(const Play& runtime);  // none when nothing is at stake
    static bool IsEventPromptAvailable(Confirm row, const Play& runtime);
    static std::string EventKindOf(Confirm row);  // "battle_pass"; empty, and an error, without its event
    static std::string GetTemplatePath(Confirm row);
    static Ref<SceneObject> LoadTemplate(Confirm row);
};
