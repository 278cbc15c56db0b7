#pragma once

class D_Paths;

// In Arabic the plate "ImageName" is as long as the name on it.
void FitNamePlate(D_Paths& place, const char* name);
