// What all recruitment screens share: what a draw costs, and what is looked at before it is asked for.
#pragma once
#include "engine/Std.h"

class BaseFrame;
class D_Canvas;
enum E_PayAlertType : int;

// The pools, as the halls' tabs show them.
enum E_HeroFrameRecruitNewTab : int {
    Recruit_None,
    Recruit_Infinite,
    Recruit_Limited,  // for hero coins
    Recruit_Credit,   // or tickets
    Recruit_Honour,
    Recruit_Extraction,
    Recruit_Clips,  // an exchange
};

// What is paid with, by the numbers of player resources; from 2000 on by items.
enum E_DrawCurrency : u16 {
    Draw_Credit = 3,
    Draw_Honour = 4,
    Draw_HeroClips = 5,
    Draw_Reputation = 56,
    Draw_Diamonds = 142,
    Draw_Extraction = 180,
    Draw_HeroCoins = 2234,
    Draw_Tickets = 3326,
};

struct DrawPrice {
    E_DrawCurrency currency{};
    int amount = 0, held = 0;
    bool isFree = false;
    bool CanPay() const { return isFree || held >= amount; }
};

namespace HeroDraws {

DrawPrice PriceOf(E_HeroFrameRecruitNewTab pool, int heroes);
int HeldOf(E_DrawCurrency currency);
std::string IconOf(E_DrawCurrency currency);
E_DrawCurrency ExtractionCurrency();
void ShowHeld(D_Canvas& boxes, E_HeroFrameRecruitNewTab pool);  // what the pool takes: RecruitTop.xml
void BuyMore(E_HeroFrameRecruitNewTab pool, BaseFrame* screen);  // of what it takes first
void FillButton(D_Canvas& button, E_HeroFrameRecruitNewTab pool, int heroes);  // laid out by RecruitButton.xml

// Asks for one hero or ten. False: nothing was asked for, and the player knows why. What costs credit is confirmed in a
// dialog first, unless he has confirmed one of its kind.
using Confirmed = std::set<E_PayAlertType>;
bool Request(E_HeroFrameRecruitNewTab pool, int heroes, BaseFrame* screen, const Confirmed& confirmed = {});

// Whether so many heroes find a place, or their cards one in the bag. If not, the player is told, or offered more.
using HeroCards = std::vector<std::pair<int, int>>;  // heroes and how many of each; none: any
bool CheckHeroGridNum(bool asCards, int heroes, const HeroCards& cards, BaseFrame* screen);
bool HasRoom(E_HeroFrameRecruitNewTab pool, int heroes, BaseFrame* screen);  // in the form that he chose

}  // namespace HeroDraws
