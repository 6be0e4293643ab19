// What houses, rooms and groups do alike with the records that they hold.
#pragma once

template <class Record> List<Ref<Record>> RefsOf(const List<Own<Record>>& records) {
    List<Ref<Record>> refs;
    refs.reserve(records.size());
    for (auto& record : records) refs.push_back(record.get());
    return refs;
}

template <class Record> Ref<Record> RecordAt(const List<Own<Record>>& records, int index) {  // none outside
    return records.Has(index) ? records[static_cast<size_t>(index)].get() : nullptr;
}

template <class Record> int IndexOfId(const List<Own<Record>>& records, int id) {  // -1: none
    auto found = std::ranges::find_if(records, [id](auto& record) { return record->id() == id; });
    return found == records.end() ? -1 : static_cast<int>(found - records.begin());
}

template <class Record> void DropRepeatedIds(List<Own<Record>>& records) {  // the first one stays
    Set<int> seen;
    List<Own<Record>> unique;
    for (auto& record : records)
        if (seen.Add(record->id())) unique.push_back(std::move(record));
    records = std::move(unique);
}
