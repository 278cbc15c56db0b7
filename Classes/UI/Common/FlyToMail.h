#pragma once
#include "engine/Std.h"

class D_Control;
struct TypeResInfoBig;

void FlyPicture(const std::string& picture, D_Control* screen, D_Control* from, D_Control* to);

// The picture of a bought thing flies from its place on the screen to the letters in the city, because it comes by
// mail.
void FlyToMail(D_Control* screen, D_Control* place, const TypeResInfoBig& bought);
