#pragma once
#include "uitoolkit/D_Canvas.h"

// A canvas built from a cell layout of its own: an item, a hero card, a ranking row. Classes that need more derive from
// this class and register in D_CustomCache.
class D_Custom : public D_Canvas {
  public:
    D_Custom(int width, int height, const std::string& templateName)
        : D_Canvas(Kind_Custom, width, height), m_templateName(templateName) {}
    D_Control* Clone() override;  // a copy of the class that belongs to the layout's name
    void cloneChildren(D_Custom* target);
    const std::string& GetTemplateName() const { return m_templateName; }
    // Most cells look the same in every language. A ranking's rows and a resource's bar are read, though, and a
    // picker's steps lead onwards.
    virtual bool ChangesSides() const { return false; }

  private:
    std::string m_templateName;
};
