#pragma once
class D_Paths;

// The ribbon of a report that says who has won. parts: the paths of its "Img" and, if there is one, its "Label":
// "#%sResult" for instance
void ShowOutcome(D_Paths& report, const char* parts, bool won);
