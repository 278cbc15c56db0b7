// The steps that effect files put their effects together from.
#pragma once
#include "engine/Node.h"
#include "engine/Std.h"

struct EP_Settings {
    float startTime = 0;  // seconds after the effect's start
    int kind = 0;
    std::vector<float> params;

    // A parameter that isn't given is 0, unless told otherwise.
    float operator()(size_t i, float none = 0) const { return i < params.size() ? params[i] : none; }
    engine::Point length(size_t i) const;  // two parameters that are measured in the effect list's own units
    size_t count() const { return params.size(); }
};

struct EffectScale {
    static inline float base = 1;  // of the effect list
};

// A step under way: called each frame until it returns true. Empty: the step was done at once.
using RunningStep = std::function<bool(float dt, engine::Node* node)>;

RunningStep StartEffectStep(engine::Node* node, const EP_Settings& step);
