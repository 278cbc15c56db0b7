// What the screens of the Battle of Cards show alike: cards, their tabs, and their attributes.
#pragma once
#include "Classes/Logic/CardBattle/Player_Unearthly.h"

class D_Canvas;
class D_Control;
class D_ListBox;
class D_Paths;

enum E_UnearthlyBattleSetTab : int { CardTab_None, CardTab_All, CardTab_Heroes, CardTab_Soldiers, CardTab_Spells };

namespace CardCell {

void Fill(D_Canvas& cell, const T_UnearthlyCard& card);  // picture, frame, sign, and the cost if there is room for it
void ShowSign(D_Canvas& cell, const T_UnearthlyCard& card);
void ShowLevel(D_Canvas& cell, const T_Unearthly_CardData& card);
void SetGrey(D_Canvas& cell, bool grey);
// Shows in "Pro", "Up" and a text how many copies the next level needs. True: the player has enough.
bool ShowProgress(D_Canvas& block, const T_Unearthly_CardData& card, const char* text);

// ---- lists of cards
void ShowTabs(D_Paths& screen, int chosen);  // "Main...Tabs.Tab_1" to 4
bool IsInTab(const T_UnearthlyCard& card, int tab);
std::vector<T_Unearthly_CardData> CardsOf(int tab);  // the player's cards, the best first
void EachCell(D_ListBox& list, const std::function<void(D_Canvas& cell, size_t n)>& fill);

// ---- attributes of a card at a level
struct Attribute {
    const char* icon;
    int text, most, value;
    bool isPercent = false;
};
std::vector<Attribute> AttributesOf(const T_UnearthlyCard& card, int level);

}  // namespace CardCell
