// Shared by all screens that call heroes: the price of a draw, and the checks before the request.
#pragma once
#include "Classes/DBC/StaticDB_Item.h"
#include "engine/Std.h"

class BaseFrame;
class D_Canvas;
enum E_PayAlertType : int;

// The pools, in the order of the tabs.
enum E_HeroFrameRecruitNewTab : int {
    Recruit_None,
    Recruit_Infinite,
    Recruit_Limited,  // paid with hero coins
    Recruit_Credit,   // paid with starlight or tickets
    Recruit_Honour,
    Recruit_Extraction,
    Recruit_Clips,  // exchanges name scraps for heroes; in the older hall alone
};

// The currency of a draw: the number of a player resource, or from 2000 on an item's id.
enum E_DrawCurrency : u16 {
    Draw_Credit = 3,
    Draw_Honour = 4,
    Draw_HeroClips = 5,
    Draw_Reputation = 56,
    Draw_Diamonds = 142,
    Draw_Extraction = 180,
    Draw_HeroCoins = ItemId_HeroPenny,
    Draw_Tickets = ItemId_Lantern,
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
struct CurrencyIcons {
    E_DrawCurrency currency;
    const char* icon;
    // In the older hall: beside what the player has, and on a card, which has a larger one for some.
    const char *held = icon, *card = "";
    float cardSize = 1;
};
const CurrencyIcons& IconsOf(E_DrawCurrency currency);
std::string IconOf(E_DrawCurrency currency);
E_DrawCurrency ExtractionCurrency();
// shows what the player has of the pool's currencies (RecruitTop.xml)
void ShowHeld(D_Canvas& boxes, E_HeroFrameRecruitNewTab pool);
void BuyMore(E_HeroFrameRecruitNewTab pool, BaseFrame* screen);  // offers more of the pool's first currency
// button: laid out by RecruitButton.xml. Beside the last draw's heroes some buttons look otherwise than in the halls.
void FillButton(D_Canvas& button, E_HeroFrameRecruitNewTab pool, int heroes, bool drawsAgain = false);
void Caption(D_Canvas& button, const std::string& text);
void ShowPrivilege(D_Canvas& cell, bool applies);  // the one that makes heroes cheaper; grey until the player holds it
void LightPrivilege(D_Canvas& tab);                // some halls show another picture once the player holds it
void SetPrice(D_Canvas& button, const std::string& icon, i64 price, i64 held);

// Requests one hero or ten. False: nothing was requested, and the player was told why. A draw for starlight is
// confirmed in a dialog first, unless the player has confirmed that kind of dialog before.
using Confirmed = std::set<E_PayAlertType>;
bool Request(E_HeroFrameRecruitNewTab pool, int heroes, BaseFrame* screen, const Confirmed& confirmed = {});

// True if there is room for so many heroes, or for their cards in the bag. If not, the player is told, or offered more
// room.
using HeroCards = std::vector<std::pair<int, int>>;  // heroes and how many of each; none: any
bool CheckHeroGridNum(bool asCards, int heroes, const HeroCards& cards, BaseFrame* screen);
// checks room for heroes or for cards, as the player chose
bool HasRoom(E_HeroFrameRecruitNewTab pool, int heroes, BaseFrame* screen);

}  // namespace HeroDraws
