#pragma once
#include "engine/Label.h"

// The bitmap label with our own line breaking: by words or, where the language has none, by characters; lines of the
// right-to-left language are brought into the order in which they are drawn.
class D_LabelBMFont : public engine::BitmapLabel {
  public:
    static D_LabelBMFont* create(const std::string& text, const std::string& fontFile, float width);  // null: no font

  protected:
    void updateLabel() override;

  private:
    std::u16string _wrap(const std::u16string& text) const;
    void _align();
};
