#pragma once

class D_Control;

// Tells the chosen tab from the others: by "ImageSelected" and "ImageNormal", or, in tabs that have no such marks, by
// the picture of one of their parts. For _bindTabClick, and for screens that draw their tabs themselves:
//   constexpr TabPictures Look{"Img", "ui/res/btn/friend_sel.png", "ui/res/btn/friend_nor.png"};
//   Look(tab, tab == chosen);
struct TabPictures {
    const char *part, *chosen, *other;
    void operator()(D_Control* tab, bool isChosen) const;
};
