#pragma once
// Applies a macro to each argument of a list (up to some 300 of them), for the lists of fields, operations
// and enumeration names that the rest of the code declares.

#define ENGINE_PARENS ()
#define ENGINE_EXPAND(...) ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(ENGINE_EXPAND4(__VA_ARGS__))))
#define ENGINE_EXPAND4(...) ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(ENGINE_EXPAND3(__VA_ARGS__))))
#define ENGINE_EXPAND3(...) ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(ENGINE_EXPAND2(__VA_ARGS__))))
#define ENGINE_EXPAND2(...) ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(ENGINE_EXPAND1(__VA_ARGS__))))
#define ENGINE_EXPAND1(...) __VA_ARGS__

#define FOR_EACH(macro, ...) __VA_OPT__(ENGINE_EXPAND(ENGINE_FOR_EACH_STEP(macro, __VA_ARGS__)))
#define ENGINE_FOR_EACH_STEP(macro, item, ...) \
    macro(item) __VA_OPT__(ENGINE_FOR_EACH_AGAIN ENGINE_PARENS(macro, __VA_ARGS__))
#define ENGINE_FOR_EACH_AGAIN() ENGINE_FOR_EACH_STEP

// `Mark(x)` among plain names: ENGINE_IS_MARK tells which it is, so that `Unsaved(cache)` can stand in a list
// of fields. Known marks are Unsaved and Key.
#define ENGINE_SECOND(first, second, ...) second
#define ENGINE_CHECK(...) ENGINE_SECOND(__VA_ARGS__, 0, )
#define ENGINE_JOIN(a, b) ENGINE_JOIN2(a, b)
#define ENGINE_JOIN2(a, b) a##b
#define ENGINE_MARK_Unsaved(name) ~, 1
#define ENGINE_MARK_Key(name, key) ~, 1
#define ENGINE_IS_MARK(item) ENGINE_CHECK(ENGINE_MARK_##item)
