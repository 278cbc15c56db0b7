/*
 * Gives the easing curves that effect steps use to turn elapsed time into a part of a change, and
 * the random factor that scatters nodes. Elastic checks its input, then calls one entry of Curves
 * with a time from 0 to 1.
 */
#include "map/EffectTool.h"

#include "engine/Std.h"

static float bounce(float t) {
    constexpr float Steepness = 7.5625f;
    if (t < 4 / 11.f) return Steepness * t * t;
    const auto [middle, rest] = t < 8 / 11.f    ? std::pair(6 / 11.f, 0.75f)
                                : t < 10 / 11.f ? std::pair(9 / 11.f, 0.9375f)
                                                : std::pair(10.5f / 11, 0.984375f);
    return Steepness * (t - middle) * (t - middle) + rest;
}

// Makes curve 2 rise about a tenth above 1 and curve 3 fall as far below 0.
static constexpr float Overshoot = 1.70158f;

using Curve = float (*)(float t);
// The index is what files store, so the order must stay; new curves go at the end.
static constexpr Curve Curves[] = {
    [](float t) { return 1 - std::pow(t - 1, 4.f); },                                         // Quart_out
    [](float t) { return std::pow(t, 4.f); },                                                 // Quart_in
    [](float t) { return (t - 1) * (t - 1) * ((Overshoot + 1) * (t - 1) + Overshoot) + 1; },  // Back_out
    [](float t) { return t * t * ((Overshoot + 1) * t - Overshoot); },                        // Back_in
    bounce,                                                                                   // Bounce_out
    [](float t) { return 1 - t < t ? 1 : bounce(t / (1 - t)); },                              // Bounce_in
    [](float t) { return 1 - std::sqrt(1 - t * t); },                                         // Circ_out
    [](float t) { return std::sqrt(1 - (t - 1) * (t - 1)); },                                 // Circ_in
    [](float t) { return t * t * t; },                                                        // Cubic_out
    [](float t) { return (t - 1) * (t - 1) * (t - 1) + 1; },                                  // Cubic_in
    [](float t) { return 1 - (t - 1) * (t - 1); },                                            // Back_out2
    [](float t) { return t * t; },                                                            // Back_in2
};

float EffectTool::Elastic(int curve, float duration, float elapsed) {
    // An unknown curve or no duration gives 1, so the change is finished at once. This also keeps
    // the division below from dividing by 0.
    if (curve < 0 || curve >= static_cast<int>(std::size(Curves)) || elapsed > duration || duration <= 0) return 1;
    return Curves[curve](elapsed / duration);
}

float RandomSide() { return static_cast<float>(rand()) / (1u << 31) * 2 - 1; }
