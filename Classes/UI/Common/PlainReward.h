#pragma once
#include "engine/Std.h"

class BaseFrame;
class D_Paths;
struct TypeResInfoBig;

// The picture of something that the player gets or pays; empty: it has none.
std::string PictureOf(const TypeResInfoBig& reward);

// For rewards drawn as a picture and a number, in place of an item cell. null: hides both. With a screen, a tap on the
// picture explains the reward over it.
void ShowPlainReward(D_Paths& canvas, std::string_view picture, std::string_view number, const TypeResInfoBig* reward,
                     BaseFrame* screen = nullptr);
