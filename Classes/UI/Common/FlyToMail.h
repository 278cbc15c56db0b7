#pragma once
#include "Classes/DBC/ResInfo.h"
#include "engine/Handler.h"

class D_Control;

struct Flight {
    float size = 0.18f;                       // of what flies
    int effect = 172;                         // events may have one of their own
    engine::Handler<void(int)> arrived = {};  // hears of the first of several
};

// Something that belongs to no screen flies from one control to another. Returns the effect, or -1.
int Fly(D_Control* thing, D_Control* screen, D_Control* from, D_Control* to, const Flight& flight = {});

// What comes by mail flies as an item cell from its place on the screen to the letters in the city. A place may have an
// "Effect" where the flight begins. -1: the reward has no picture.
int FlyToMail(D_Control* screen, D_Control* place, const TypeResInfoBig& reward, const Flight& flight = {});
int LightMail(D_Control* screen);  // once for all that fly together

struct Mailed {
    D_Control* place;
    TypeResInfoBig reward;
};
std::vector<int> FlyToMail(D_Control* screen, const std::vector<Mailed>& rewards, Flight flight = {});
// Each from its item cell in a canvas or list; those that have none from the middle.
std::vector<Mailed> FromItemsOf(D_Control* place, const std::vector<TypeResInfoBig>& rewards);

// For flights whose arrival is awaited: nobody hears of it then. The others end with their screen.
void EndFlights(std::vector<int>& flights);
