#pragma once
// Tweens for what can be seen, whatever its class: sprites, lines, texts, groups, elements of the interface.
//
//     FadeTo(*sprite, 0, 0.3f).Then(sprite.Get(), [this] { GetObject().Return(); });
//     ColorTo(*label, {1, 0, 0}, 0.2f).PingPong(2);
//     SlideTo(*panel, {0, 0}, 0.4f).Ease(Ease::OutBack).RealTime();

#include "engine/motion/Tween.h"

namespace engine {

namespace detail {

template <class T>
inline constexpr char colorFamily = 0;

template <class T>
inline constexpr Property<T, float> alpha{[](const T& what) {
                                              if constexpr (requires { what.opacity; })
                                                  return what.opacity;
                                              else
                                                  return what.color.a;
                                          },
                                          [](T& what, float to) {
                                              if constexpr (requires { what.opacity; })
                                                  what.opacity = to;
                                              else
                                                  what.color.a = to;
                                          },
                                          &colorFamily<T>, 2};
template <class T>
inline constexpr Property<T, Color> rgb{[](const T& what) { return what.color.WithAlpha(1); },
                                        [](T& what, Color to) { what.color = to.WithAlpha(what.color.a); },
                                        &colorFamily<T>, 1};
template <class T>
inline constexpr Property<T, Vec2> offset{[](const T& box) { return box.Offset(); },
                                          [](T& box, Vec2 to) { box.SetOffset(to); }};

}  // namespace detail

// Its opacity, when it is a group, or the alpha of its colour.
template <class T>
Tween FadeTo(T& what, float alpha, Span span) {
    return ChangeTo(what, detail::alpha<T>, alpha, span);
}
// Its colour; how much of it can be seen stays.
template <class T>
Tween ColorTo(T& what, Color color, Span span) {
    return ChangeTo(what, detail::rgb<T>, color.WithAlpha(1), span);
}
// An element of the interface, in design pixels from where its anchors put it.
template <class Box>
Tween SlideTo(Box& box, Vec2 offset, Span span) {
    return ChangeTo(box, detail::offset<Box>, offset, span);
}
template <class Box>
Tween SlideBy(Box& box, Vec2 by, Span span) {
    return ChangeBy(box, detail::offset<Box>, by, span);
}

}  // namespace engine
