#pragma once
#include "Classes/Logic/Player/Player_Res.h"

class BaseFrame;
class Hero;
struct T_HeroInfo;

// The price of a hero's next star: coins and honour, and campaign stars, which the player keeps.
std::array<Player_Res::ResItem, 3> PromotionCosts(const T_HeroInfo& hero);
bool CanPay(const Player_Res::ResItem& cost);
// True if the player can pay. Otherwise he is offered what may make up for the lack, or told that something is missing.
bool CheckPromotionCosts(const Hero& hero, BaseFrame* caller);
