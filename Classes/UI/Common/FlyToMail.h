#pragma once
#include "engine/Std.h"

class D_Control;
struct TypeResInfoBig;

void FlyPicture(const std::string& picture, D_Control* screen, D_Control* from, D_Control* to);

// What was bought comes with the mail: its picture flies from its place on the screen to the letters in the city.
void FlyToMail(D_Control* screen, D_Control* place, const TypeResInfoBig& bought);
