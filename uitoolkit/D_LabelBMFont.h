#pragma once
#include "engine/Label.h"

// A bitmap label that can also show the right-to-left language: it brings the lines into the order in which they are
// drawn.
class D_LabelBMFont : public engine::BitmapLabel {
  public:
    // Null if there is no such font.
    static D_LabelBMFont* create(const std::string& text, const std::string& fontFile, float width);
    static std::u16string createLabelStr(std::u16string_view text);  // the text as it is drawn, from left to right

  protected:
    void updateLabel() override;
};
