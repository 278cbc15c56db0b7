#pragma once
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/KqRoundView.h"

class RoundMoveCanvasDelegate {
  public:
    virtual ~RoundMoveCanvasDelegate() = default;
    virtual void RoundMoveCanvasStartRotate() = 0;
    virtual void RoundMoveCanvasRotating() = 0;
    virtual void RoundMoveCanvasEndRotate() = 0;
};

// Copies of one cell on an ellipse, which the player turns by dragging. The cell in front is the largest.
class RoundMoveCanvas : public D_Canvas, public KqRoundViewDelegate {
  public:
    // The ring canvas's size divided by the divisors gives the ellipse's radii. `flatten` puts all cells on one line.
    RoundMoveCanvas(int width, int height, float startAngle, u8 xDivisor, u8 yDivisor, bool flatten, float yFactor);
    bool SetTemplate(D_Canvas* cell);     // call once
    bool SetRoundCanvas(D_Canvas* ring);  // call once; the ellipse fills the rectangle of `ring`
    void SetDelegate(RoundMoveCanvasDelegate* delegate) { m_delegate = delegate; }
    D_Control* Append(bool place);   // adds a cell; with the last one `place` is true
    D_Control* GetTopChild() const;  // the cell in front
    void RelocateContainer(bool animated) { m_view->relocateContainer(animated); }
    void ClockwiseRotate();
    void AnticlockwiseRotate();
    void setRotateOffset(float angle, bool animated) { m_view->setRotateOffset(angle, animated); }
    float getRotateOffset() const { return m_view->getRotateOffset(); }
    void SetRoundEnabled(bool enabled);
    void setVisible(bool visible) override;

    void relocateNode(const std::vector<engine::Point>& points) override;
    void roundViewStartRotate() override;
    void roundViewRotating() override;
    void roundViewEndRotate() override;

  private:
    engine::Ptr<D_Canvas> m_template;
    D_Canvas* m_ring = nullptr;
    KqRoundView* m_view = nullptr;
    RoundMoveCanvasDelegate* m_delegate = nullptr;
    float m_startAngle, m_xDivisor, m_yDivisor, m_yFactor;
    bool m_flatten;
    std::vector<D_Control*> m_items;
};
