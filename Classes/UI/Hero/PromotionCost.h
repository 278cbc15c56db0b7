#pragma once
#include "Classes/Logic/Player/Player_Res.h"

class BaseFrame;
class Hero;
struct T_HeroInfo;

// What a hero's next star costs: gold, honour, and stars won in the dungeons, which he keeps.
std::array<Player_Res::ResItem, 3> PromotionCosts(const T_HeroInfo& hero);
bool CanPay(const Player_Res::ResItem& cost);
// True when all can be paid. Otherwise the player is offered what may make up for it, or told that something is
// missing.
bool CheckPromotionCosts(const Hero& hero, BaseFrame* caller);
