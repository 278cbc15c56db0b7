#pragma once
#include "engine/Director.h"
#include "tests/support/Finger.h"
#include "tests/support/Package.h"
#include "uitoolkit/D_Frame.h"

// Layouts in a window without a display, and a finger that touches them like a player's.
class Ui : public Finger {
  public:
    explicit Ui(engine::Size window = {1024, 768});
    ~Ui() override;

    // Shows a layout of the window's size with these controls.
    D_Frame& show(const std::string& controls, const std::string& rootAttributes = "R_W=\"1\" R_H=\"1\"");
    D_Frame& showFile(const std::string& file);
    template <class T>
    T& get(std::string_view path) {
        return *m_frame->Get<T>(path);
    }

    void frames(int count = 1);
    using Finger::tap;
    void tap(std::string_view path) { tap(m_frame->GetControl(path)); }

    // Writes a font whose lines are 30 points high and whose letters are 10 points wide.
    void writeFont(const std::string& file);

    Package package;
    std::vector<std::string> logged();  // log lines since the last call

  private:
    D_Frame* m_frame = nullptr;
};
