// What the screens of the night alarm show alike.
#pragma once
#include <string_view>

class BaseFrame;
class D_ItemNewCanvas;
struct T_HeroInfo;

constexpr int TheEmergency = 1;  // the only event of the table
void ShowEmergencyRules();
void ShowGiftsOnTap(BaseFrame& screen, D_ItemNewCanvas& cell);  // what is in a gift, not only its description
void ShowEmergencyBoss(BaseFrame& screen, std::string_view picture, const T_HeroInfo& hero);
