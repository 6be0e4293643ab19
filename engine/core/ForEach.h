// FOR_EACH(M, a, b, c) is M(a) M(b) M(c); FOR_EACH_COMMA parts them with commas. Up to 48 names.
#pragma once

#define FOR_EACH(M, ...) __VA_OPT__(ENGINE_EVAL(ENGINE_EACH1(ENGINE_NOTHING, M, __VA_ARGS__)))
#define FOR_EACH_COMMA(M, ...) __VA_OPT__(ENGINE_EVAL(ENGINE_EACH1(ENGINE_COMMA, M, __VA_ARGS__)))
#define ENGINE_NOTHING()
#define ENGINE_COMMA() ,

// A macro cannot call itself within one scan: eight take turns, and each further scan gives them another turn.
#define ENGINE_EACH1(part, M, a, ...) M(a) __VA_OPT__(part() ENGINE_EACH2(part, M, __VA_ARGS__))
#define ENGINE_EACH2(part, M, a, ...) M(a) __VA_OPT__(part() ENGINE_EACH3(part, M, __VA_ARGS__))
#define ENGINE_EACH3(part, M, a, ...) M(a) __VA_OPT__(part() ENGINE_EACH4(part, M, __VA_ARGS__))
#define ENGINE_EACH4(part, M, a, ...) M(a) __VA_OPT__(part() ENGINE_EACH5(part, M, __VA_ARGS__))
#define ENGINE_EACH5(part, M, a, ...) M(a) __VA_OPT__(part() ENGINE_EACH6(part, M, __VA_ARGS__))
#define ENGINE_EACH6(part, M, a, ...) M(a) __VA_OPT__(part() ENGINE_EACH7(part, M, __VA_ARGS__))
#define ENGINE_EACH7(part, M, a, ...) M(a) __VA_OPT__(part() ENGINE_EACH8(part, M, __VA_ARGS__))
#define ENGINE_EACH8(part, M, a, ...) M(a) __VA_OPT__(part() ENGINE_AGAIN ENGINE_PARENS(part, M, __VA_ARGS__))
#define ENGINE_AGAIN() ENGINE_EACH1
#define ENGINE_PARENS ()
#define ENGINE_EVAL(...) ENGINE_SCAN(ENGINE_SCAN(ENGINE_SCAN(ENGINE_SCAN(__VA_ARGS__))))
#define ENGINE_SCAN(...) __VA_ARGS__
