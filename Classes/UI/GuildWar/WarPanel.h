#pragma once

class D_Canvas;
class D_Paths;

// In the battle hall, below and on the card of the war that has been chosen there.
void BindWarPanel(D_Paths& hall);
void ShowWarPanel(D_Paths& hall, D_Canvas& card);
void ShowWarSignUps(D_Canvas& card);  // of the user's alliance
void RefreshWarScenes();              // how many alliances have chosen which
