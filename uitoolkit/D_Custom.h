#pragma once
#include "uitoolkit/D_Canvas.h"

// A canvas built from a cell layout of its own: an item, a hero card, a ranking row. Classes with more to them derive
// from it and enter themselves in D_CustomCache.
class D_Custom : public D_Canvas {
  public:
    D_Custom(int width, int height, const std::string& templateName)
        : D_Canvas(Kind_Custom, width, height), m_templateName(templateName) {}
    D_Control* Clone() override;  // of the class that the layout's name stands for
    void cloneChildren(D_Custom* target);
    const std::string& GetTemplateName() const { return m_templateName; }

  private:
    std::string m_templateName;
};
