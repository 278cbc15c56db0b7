#pragma once
class D_Paths;

// Centres a price with its currency's sign, which may lie among other controls: CentreParts(button, 8, "Icon",
// "Label");
void CentreParts(D_Paths& place, float spacing, const char* first, const char* second);
