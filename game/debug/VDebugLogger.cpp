/*
 * Keeps the latest log lines, also while hidden, and joins them for the label. HandleLog prints
 * only while open, so Switch prints what came in between.
 */
#include "game/debug/VDebugLogger.h"

#include "engine/core/Text.h"

bool VDebugLogger::Switch(const Ref<Text>& label) {
    output = label;
    open = !open;
    output->object->SetActive(open);
    Print();
    return open;
}

void VDebugLogger::HandleLog(const std::string& logString) {
    log.push_back(logString);
    if (log.Count() > LongestLog) log.RemoveAt(0);
    if (open) Print();
}

void VDebugLogger::Print() const {
    if (output) output->text = Join(log, "\n");
}
