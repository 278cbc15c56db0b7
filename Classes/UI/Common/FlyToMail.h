#pragma once

class D_Control;
struct TypeResInfoBig;

// What was bought comes with the mail: its picture flies from its place on the screen to the letters in the city.
void FlyToMail(D_Control* screen, D_Control* place, const TypeResInfoBig& bought);
