// Chooses an amount: buttons for one less, one more and all, which go on while they are held, and a box with the
// number:
//   m_count.Bind(*Get<D_Canvas>("CanvasInfo"), [this] { _refresh(); });
//   m_count.Offer({.most = 20});
#pragma once
#include "engine/Std.h"

class D_Control;
class D_Paths;

// Some layouts have no buttons for one less and one more.
struct CountControls {
    const char *minus = "minusBtn", *plus = "plusBtn", *most = "tomaxBtn", *box = "haveNum";  // a label or an edit box
    int digits = 5;      // the most digits that the box takes
    bool runs = true;    // held buttons go on
    bool clicks = true;  // with a sound
};

class CountEditor {
  public:
    struct Range {
        i64 least = 1, most = 1;  // if nothing can be chosen, most is below least: then the number stays at least
        int step = 1;             // the number is a multiple of the step
        int run = 0;              // a held button's step; 0: faster for larger numbers
    };
    void Bind(D_Paths& place, std::function<void()> changed, const CountControls& names = {});
    void Offer(const Range& range, int count = 0);
    int Get();  // reads a number that is still being typed, too
    int GetMost() const { return int(m_range.most); }
    void Set(i64 count);
    void TakeTyped();
    void EndTyping();  // drops what is being typed

  private:
    void _move(i64 by);
    void _keepLowering(D_Control*);
    void _keepRaising(D_Control*);

    D_Paths* m_place = nullptr;
    CountControls m_names;
    Range m_range;
    int m_count = 1;
    std::function<void()> m_changed;
};
