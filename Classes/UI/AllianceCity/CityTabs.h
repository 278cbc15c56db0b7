#pragma once

class D_Canvas;

// Colours the tabs' names, and places those whose place the layout leaves out.
void ShowTabNames(D_Canvas& tabs, int chosenTag);
