// The steps of which effect files make their effects.
#pragma once
#include "engine/Node.h"
#include "engine/Std.h"

struct EP_Settings {
    float startTime = 0;  // seconds after the effect's start
    int kind = 0;
    std::vector<float> params;

    // A missing parameter is 0, or `none`.
    float operator()(size_t i, float none = 0) const { return i < params.size() ? params[i] : none; }
    engine::Point length(size_t i) const;  // two parameters, measured in the effect list's own units
    size_t count() const { return params.size(); }
};

struct EffectScale {
    static inline float base = 1;  // the unit of the effect list
};

// A running step: called each frame until it returns true. Empty: the step was done at once. Its state is stored in
// place, without allocating, since steps start in the middle of battles.
class RunningStep {
  public:
    RunningStep(std::nullptr_t = nullptr) {}
    template <std::invocable<float, engine::Node*> F>
    RunningStep(F step) {
        static_assert(sizeof step <= sizeof m_memory && std::is_trivially_copyable_v<F>);
        new (m_memory) F(step);
        m_call = [](void* memory, float dt, engine::Node* node) { return (*static_cast<F*>(memory))(dt, node); };
    }

    explicit operator bool() const { return m_call; }
    bool operator()(float dt, engine::Node* node) { return m_call(m_memory, dt, node); }

  private:
    bool (*m_call)(void*, float, engine::Node*) = nullptr;
    alignas(8) u8 m_memory[80];
};

RunningStep StartEffectStep(engine::Node* node, const EP_Settings& step);
