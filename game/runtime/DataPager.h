// A list, page by page. Nobody uses it yet.
#pragma once
#include <algorithm>

#include "engine/core/List.h"

template <class T> struct DataPager {
    List<T> DataList;
    int CountPerPage = 1;

    // A full last page is followed by an empty one.
    int PageCount() const { return DataList.empty() ? 0 : DataList.Count() / CountPerPage + 1; }
    List<T> GetPageData(int pageIndex) const {  // empty when there is no such page
        if (pageIndex < 0 || pageIndex >= PageCount()) return {};
        auto first = DataList.begin() + pageIndex * CountPerPage;
        return {first, first + std::min<ptrdiff_t>(CountPerPage, DataList.end() - first)};
    }
};
