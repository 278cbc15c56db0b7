#pragma once
#include "map/INode.h"

// Shows whom the player has chosen among the heroes that he places: the figure grows for a moment, flashes, and has a
// marker above it.
class ChosenFigure {
  public:
    void Choose(INode* figure);  // null: nobody

  private:
    engine::Ptr<INode> m_figure, m_marker;
    float m_scale = 1;  // the figure's usual one
};
