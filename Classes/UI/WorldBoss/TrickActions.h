// Animations for the Trickster's screen that can be cut short: each knows its first and its last state.
#pragma once
#include "engine/Geometry.h"
#include "engine/Std.h"

class D_Canvas;
class D_Control;

namespace UI_ACT {

// Moves one control between several places. The first place is the control's own.
class OneAction {
  public:
    using Phase = std::function<void(D_Control& control, const std::vector<engine::Point>& points)>;
    struct Phases {
        Phase prep, act, end;
    };
    void Init(D_Control* control, Phases phases);  // also lets the control turn and grow around its middle
    void AddPoint(engine::Point point) { m_points.push_back(point); }
    const std::vector<engine::Point>& Points() const { return m_points; }
    void DoPrep() { _do(m_phases.prep, true); }
    void DoAction() { _do(m_phases.act, false); }
    void DoEnd() { _do(m_phases.end, true); }

  private:
    void _do(const Phase& phase, bool stops);
    D_Control* m_control = nullptr;
    std::vector<engine::Point> m_points;
    Phases m_phases;
};

// Fades in many controls together.
class BatchSameAction {
  public:
    static constexpr float Seconds = 0.35f;
    void Add(D_Control* control);
    void AddChildren(D_Canvas* canvas);  // adds the canvas's texts and pictures
    void DoPrep();
    void DoAction();
    void DoEnd();

  private:
    std::vector<D_Control*> m_controls;
};

}  // namespace UI_ACT
