/*
 * Checks the geometry beneath contacts with tables of cases: whether two shapes overlap, and how
 * far a moving point or circle gets before it meets a shape. Shapes are circles, boxes and edges,
 * some of them swept along a path. Overlap is asked in both orders, and the fraction that Cast
 * returns is turned back into a place before it is compared.
 */
#include "engine/contact/Shape.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

// Turns the box about its own centre, which lies at the given place.
Shape Turned(float degrees, Vec2 at, Vec2 size) {
    return Shape::Box(Affine::Of(at, degrees, {1, 1}), {}, size);
}

TEST(Shapes, OverlapWhenTheyTouch) {
    // A box is given by its centre and full size, so {4, 4} around zero ends at 2. A circle of
    // radius 1 at 2.9 reaches its side, but one at {2.8, 2.8} is about 1.13 from the corner and
    // does not.
    const struct {
        const char* what;
        Shape a, b;
        // The box turned by 45 degrees has its corner about 1.41 from its centre: from 2.3 it
        // reaches 0.89, inside the side at 1. Moved to {1.9, 1.9} it turns a flat side to the
        // other's corner and stays clear, though their bounds overlap. The swept cases touch
        // nothing at either end of their path; what counts is the way between.
        bool overlap;
    } cases[] = {
        {"circles that just touch", Shape::Circle({0, 0}, 1), Shape::Circle({1.5f, 0}, 0.5f), true},
        {"circles apart, though their bounds overlap", Shape::Circle({0, 0}, 1),
         Shape::Circle({1.5f, 1.5f}, 1), false},
        {"a circle inside a box", Shape::Circle({0, 0}, 0.1f), Shape::Box({0, 0}, {4, 4}), true},
        {"a circle at a box's side", Shape::Circle({2.9f, 0}, 1), Shape::Box({0, 0}, {4, 4}), true},
        {"a circle off a box's corner", Shape::Circle({2.8f, 2.8f}, 1), Shape::Box({0, 0}, {4, 4}), false},
        {"boxes of which one is turned", Turned(45, {2.3f, 0}, {2, 2}), Shape::Box({0, 0}, {2, 2}), true},
        {"the same two, corner beside corner", Turned(45, {1.9f, 1.9f}, {2, 2}), Shape::Box({0, 0}, {2, 2}),
         false},
        {"an edge through a box", Shape::Edge({-3, 1}, {3, -1}), Shape::Box({0, 0}, {2, 2}), true},
        {"an edge that ends before a box", Shape::Edge({-3, 0}, {-1.1f, 0}), Shape::Box({0, 0}, {2, 2}),
         false},
        {"edges in one line, apart", Shape::Edge({0, 0}, {1, 1}), Shape::Edge({2, 2}, {3, 3}), false},
        {"edges that cross", Shape::Edge({-1, -1}, {1, 1}), Shape::Edge({-1, 1}, {1, -1}), true},
        {"a circle beyond an edge's end", Shape::Circle({1.6f, 0}, 0.5f), Shape::Edge({-1, 0}, {1, 0}),
         false},
        {"a circle at an edge's end", Shape::Circle({1.4f, 0}, 0.5f), Shape::Edge({-1, 0}, {1, 0}), true},
        {"nothing", Shape(), Shape::Circle({0, 0}, 5), false},
        {"a fast circle over a thin edge", Shape::Circle({0, -5}, 0.1f).Swept({0, 10}),
         Shape::Edge({-1, 0}, {1, 0}), true},
        {"a fast circle past a small one", Shape::Circle({0, -5}, 0.1f).Swept({0, 10}),
         Shape::Circle({0.3f, 0}, 0.1f), false},
        {"a fast box over a point", Shape::Box({-5, -5}, {1, 1}).Swept({10, 10}),
         Shape::Circle({0.4f, -0.4f}, 0.01f), true},
        {"a fast box past a point within its bounds", Shape::Box({-5, -5}, {1, 1}).Swept({10, 10}),
         Shape::Circle({2, -2}, 0.1f), false},
        {"a fast box to the lower right", Shape::Box({-5, 5}, {1, 1}).Swept({10, -10}),
         Shape::Circle({0.4f, 0.4f}, 0.01f), true},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(Overlap(c.a, c.b), c.overlap) << c.what;
        // The answer must not depend on which kind of shape comes first.
        EXPECT_EQ(Overlap(c.b, c.a), c.overlap) << c.what << ", the other way round";
    }
}

TEST(Shapes, AreMetByCastsWhereTheyBegin) {
    const Shape box = Shape::Box({0, 0}, {2, 2}), circle = Shape::Circle({0, 0}, 1),
                edge = Shape::Edge({-1, 0}, {1, 0});
    // Can mark a miss because no case stops at a height of -1.
    constexpr float none = -1;
    const struct {
        const char* what;
        const Shape& shape;
        Vec2 from, to;
        // The height of the moving centre, not of the point that touches. On the box's corner at
        // {1, 1}, a circle at x 1.3 stops sqrt(0.25 - 0.09) = 0.4 above it, at 1.4. On the side of
        // the circle it is sqrt(2.25 - 0.81) = 1.2. A cast that starts inside stops where it
        // starts.
        float radius, y;  // where it stops
    } cases[] = {
        {"a ray down on a box", box, {0.5f, 5}, {0.5f, -5}, 0, 1},
        {"a ray past a box", box, {1.1f, 5}, {1.1f, -5}, 0, none},
        {"a circle down on a box", box, {0, 5}, {0, -5}, 0.5f, 1.5f},
        {"a circle on a box's corner", box, {1.3f, 5}, {1.3f, -5}, 0.5f, 1.4f},
        {"a ray down on a circle", circle, {0, 5}, {0, -5}, 0, 1},
        {"a circle down on a circle's side", circle, {0.9f, 5}, {0.9f, -5}, 0.5f, 1.2f},
        {"a ray that ends before it", circle, {0, 5}, {0, 1.1f}, 0, none},
        {"a ray that starts inside", circle, {0, 0.5f}, {0, -5}, 0, 0.5f},
        {"a ray on an edge", edge, {0.2f, 5}, {0.2f, -5}, 0, 0},
        {"a circle on an edge from below", edge, {0.2f, -5}, {0.2f, 5}, 0.25f, -0.25f},
    };
    for (const auto& c : cases) {
        const auto at = Cast(c.shape, c.from, c.to, c.radius);
        ASSERT_EQ(at.has_value(), c.y != none) << c.what;
        // Cast gives a fraction of the way: from 5 to -5, a result of 0.4 is the height 1.
        if (at) EXPECT_NEAR(Lerp(c.from, c.to, *at).y, c.y, 1e-4) << c.what;
    }
}

}  // namespace
}  // namespace engine
