#pragma once
#include "engine/Geometry.h"

class D_Canvas;
class D_Control;

// The colours of the tabs' names, as the chosen tab's ground is darker.
struct TabNames {
    engine::Color chosen, other;
    bool hasFonts = false;  // only the chosen tab's name has an outline
    void operator()(D_Canvas& tab, bool isChosen) const;
};

// Tells the chosen tab from the others: by "ImageSelected" and "ImageNormal", or, in tabs that have no such marks, by
// the picture of one of their parts. For _bindTabClick, and for screens that draw their tabs themselves:
//   constexpr TabPictures Look{"Img", "ui/res/btn/friend_sel.png", "ui/res/btn/friend_nor.png"};
//   Look(tab, tab == chosen);
struct TabPictures {
    const char *part, *chosen, *other;
    std::optional<TabNames> names = {};
    void operator()(D_Control* tab, bool isChosen) const;
};

// Five brown tabs in a row, as of the achievements.
inline constexpr TabPictures BrownTabs{"Img", "ui/res/SevenDay/tipbk_select.png", "ui/res/SevenDay/tipbk.png",
                                       TabNames{{255, 235, 187}, {92, 54, 23}}};

// The button of a line-up: "ImgNormal", "ImgSelect" and a "LabelText", which is larger on the chosen one, and aside.
void MarkLineUp(D_Control* button, bool isChosen);
