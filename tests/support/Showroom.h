#pragma once
#include "tests/support/Canvas.h"
#include "uitoolkit/D_Frame.h"

// A screen of the sample content, drawn in one window and language. At the end the showroom saves the picture, and
// fails for faults that can be found without looking: texts that are cut off, and missing layouts or pictures.
class Showroom {
  public:
    struct Window {
        const char* name;
        int width, height;
        u8 language;
        friend void PrintTo(const Window& window, std::ostream* out) { *out << window.name; }
    };
    explicit Showroom(const Window& window);
    ~Showroom();
    D_Frame* open(const std::string& file);

  private:
    std::string m_picture;
    Canvas m_canvas;
    D_Frame* m_frame = nullptr;
};
