#pragma once

class D_Canvas;
class D_Paths;

// Fills the battle hall's panel for a war: below, and on the chosen card.
void BindWarPanel(D_Paths& hall);
void ShowWarPanel(D_Paths& hall, D_Canvas& card);
void ShowWarSignUps(D_Canvas& card);  // members of the player's alliance who signed up
void RefreshWarScenes();              // how many alliances have chosen which side
