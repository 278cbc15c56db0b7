#pragma once

class D_Canvas;

// Tells the chosen tab from the others: "ImgSelected" and "Img" take turns, and the name of the chosen one is bright
// and stands elsewhere:
//   constexpr TallTab Look{80, 70};
//   Look(tab, tab == chosen);
struct TallTab {
    int chosen, other;  // where "Label" stands, in points of the layout below the tab's upper edge
    void operator()(D_Canvas& tab, bool isChosen) const;
};
