#pragma once
#include "engine/Handler.h"

class D_Control;
struct TypeResInfoBig;

// Events may have an effect of their own for the flight.
void FlyPicture(const std::string& picture, D_Control* screen, D_Control* from, D_Control* to, int flight = 172,
                engine::Handler<void(int)> arrived = {});

// The picture of a bought thing flies from its place on the screen to the letters in the city, because it comes by
// mail.
void FlyToMail(D_Control* screen, D_Control* place, const TypeResInfoBig& bought);
