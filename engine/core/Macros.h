// What the marks of components and records are built from.
#pragma once

#define ENGINE_CAT_(a, b) a##b
#define ENGINE_CAT(a, b) ENGINE_CAT_(a, b)
#define ENGINE_SELF std::remove_reference_t<decltype(*this)>
