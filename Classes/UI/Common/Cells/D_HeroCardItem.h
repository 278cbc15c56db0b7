#pragma once
#include "uitoolkit/D_Custom.h"

struct T_MiniGame_HeroCardCommon;
struct T_MiniGame_HeroCardElement;

enum E_HeroCardKind : int { Card_Hero = 1, Card_Common };

// The face of a playing card in Hero poker.
class D_HeroCardItem : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetCardId(u8 id, E_HeroCardKind kind);  // an unknown card changes nothing
    void SetData_Num(const T_MiniGame_HeroCardCommon* card);
    void SetData_Hero(const T_MiniGame_HeroCardElement* card);
};

// Draws a common card into a canvas with two images, one for its picture and one for its number.
void ShowPokerCard(D_Canvas& at, const T_MiniGame_HeroCardCommon& card, const char* picture, const char* number);
