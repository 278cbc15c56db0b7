#pragma once

class BaseFrame;
class D_Canvas;
struct TypeResInfo;

// A reward or price in the alliance's city: only items have a cell. A tap explains it over the screen.
void ShowCityReward(D_Canvas& place, const TypeResInfo& reward, BaseFrame* screen);
