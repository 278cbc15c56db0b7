#pragma once
class D_Control;
class D_Paths;

// The ribbon of a report that says who has won. parts: the paths of its "Img" and, if there is one, its "Label":
// "#%sResult" for instance
void ShowOutcome(D_Paths& report, const char* parts, bool won);

// Lights up a victory's banner, with one to three stars from the left. Each place has an effect of its own.
void PlayVictory(D_Control& banner, int stars = 3);
