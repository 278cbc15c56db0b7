#pragma once
#include "engine/Label.h"

// The bitmap label that also shows the right-to-left language: its lines are brought into the order in which they are
// drawn.
class D_LabelBMFont : public engine::BitmapLabel {
  public:
    static D_LabelBMFont* create(const std::string& text, const std::string& fontFile, float width);  // null: no font
    static std::u16string createLabelStr(std::u16string_view text);  // as it is drawn, from left to right

  protected:
    void updateLabel() override;
};
