#pragma once
#include "uitoolkit/D_Control.h"

namespace engine {
class BitmapLabel;
}

// One line in a bitmap font that fills the control's height.
class D_LabelBMP : public D_Control {
  public:
    D_LabelBMP(int width, int height, const std::string& fontFile);
    void SetText(const std::string& text);
    std::string GetText() const;
    const std::string& getFntFile() const { return m_fontFile; }

  private:
    engine::BitmapLabel* m_label;  // null if there is no such font
    std::string m_fontFile;
};
