#pragma once
#include "uitoolkit/D_Image.h"

struct TypeResInfoBig;

// The icon of a resource, an item or a reward. A tap tells what the icon means, unless a click handler is bound.
class D_ResImage : public D_Image {
  public:
    D_ResImage(int width, int height) : D_Image(Kind_ResImage, width, height) {}
    D_Control* Clone() override;

    void SetResID(int id);
    int GetResID() const { return m_resId; }
    void SetItemID(int id);
    int GetItemID() const { return m_itemId; }
    void SetResInfo(const TypeResInfoBig* reward);
    void SetResImage();
    void onTouchEnded(engine::Touch* touch) override;

  private:
    void _tell();
    int m_resId = -1, m_itemId = -1;
};
