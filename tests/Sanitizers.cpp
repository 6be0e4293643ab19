// What the sanitizers are told. Memory that a process touches for the first time is what makes most tests slow.
#if __has_feature(address_sanitizer)
#include <cstdint>
#include <cstdio>
#include <cstdlib>

#include <link.h>
#include <sanitizer/lsan_interface.h>
#include <sys/mman.h>
#include <unistd.h>

// Memory that is freed is used again soon, and of new memory only the beginning is filled with what nobody would write.
extern "C" const char* __asan_default_options() {
    return "quarantine_size_mb=4:max_malloc_fill_size=256:detect_stack_use_after_return=0";
}

// A picture comes in few large pages, not in thousands of small ones.
extern "C" void __sanitizer_malloc_hook(const volatile void* memory, size_t size) {
    constexpr size_t hugePage = 2 << 20, page = 4096;
    if (size < 2 * hugePage) return;
    const uintptr_t begin = reinterpret_cast<uintptr_t>(memory) / page * page;
    madvise(reinterpret_cast<void*>(begin), size, MADV_HUGEPAGE);
}

// The search for leaks begins at all variables, as it would by itself. But it leaves out the sanitizers' own tables,
// which are larger than all the rest, and hold no pointer of the game.
extern "C" const char* __lsan_default_options() { return "use_globals=0"; }
extern "C" __attribute__((visibility("hidden"))) char __start_asan_globals, __stop_asan_globals, __bss_start;
extern "C" char __ubsan_vptr_type_cache;  // the last of the sanitizers' variables

static void searchFrom(const char* begin, const char* end) {
    if (begin < end) __lsan_register_root_region(begin, static_cast<size_t>(end - begin));
}

static int searchFromVariables(dl_phdr_info* file, size_t, void*) {
    for (int i = 0; i < file->dlpi_phnum; ++i) {
        const auto& segment = file->dlpi_phdr[i];
        if (segment.p_type != PT_LOAD || !(segment.p_flags & PF_W)) continue;
        const char* begin = reinterpret_cast<const char*>(file->dlpi_addr + segment.p_vaddr);
        const char* end = begin + segment.p_memsz;
        for (auto [from, to] : {std::pair(&__start_asan_globals, &__stop_asan_globals),
                                std::pair(&__bss_start, &__ubsan_vptr_type_cache)}) {
            if (from < begin || to > end) continue;
            searchFrom(begin, from);
            begin = to;
        }
        searchFrom(begin, end);
    }
    return 0;
}

// Comes after all variables of the game have ended. What the libraries and the sanitizers would do then is left out: to
// forget a hundred thousand names one by one takes a while.
static void searchAndEnd(int result, void*) {
    std::fflush(nullptr);
    dl_iterate_phdr(searchFromVariables, nullptr);
    __lsan_do_leak_check();  // ends the process itself when there are some
    _exit(result);
}
[[gnu::constructor(101)]] static void beforeAllVariables() { on_exit(searchAndEnd, nullptr); }
#endif
