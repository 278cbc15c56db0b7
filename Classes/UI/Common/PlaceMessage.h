#pragma once
class D_Label;

// Gives a small dialog's message its room: all below the title, or less above a row with a box to tick.
void PlaceMessage(D_Label* message, bool aboveCheck);
