#pragma once
class D_Label;

// Gives a small dialog's message its room: all below the title, or less if a row with a box to tick stands below.
void PlaceMessage(D_Label* message, bool aboveCheck);
