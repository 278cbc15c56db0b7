// Rows that many stories of the guide need: ways to buildings, battle modes and places, and when a story may begin.
#pragma once
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/UI/Guide/GuideStory.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

class Building;

// ---- when a story begins
bool IsHomeFree();  // true if the player is in his city, places no building, and neither a window nor the chat is open
E_GuideStart WhenFree(bool isKnown);                       // begins in the player's city, with no screen over it
E_GuideStart WhenShown(const char* screen, bool isKnown);  // begins over a screen that has just opened

// ---- buildings
Building* FindBuilding(int baseId);  // the best building of its kind
template <int Base>
bool IsBegun() {
    return FindBuilding(Base);
}
bool StandsAt(int baseId, int level);
template <int Base, int Level = 1>
bool Stands() {
    return StandsAt(Base, Level);
}
bool IsBusy(int baseId);
template <int Base>
bool IsWorkedOn() {
    return IsBusy(Base);
}
bool HasOtherTower();                            // true if the first tower has become another kind
engine::Node* LookAt(const Building* building);  // brings the building's node into view; null: it has none
GuideTarget BuildingNode(u16 baseId);            // the best building of its kind
GuideDeed PickBuilding(u16 baseId);              // selects the building like a tap, so that its buttons show
GuideTarget BuildingButton(E_BtnFuncType function);
std::vector<GuideRow> UseBuilding(u16 baseId, E_BtnFuncType function, int says = 0, int saysAtButton = 0);
constexpr int InTheShop = 45499;
std::vector<GuideRow> BuyBuilding(u16 baseId, int saysAtShop = InTheShop, int x = -1, int y = -1,
                                  GuideRow confirm = {});  // buys and places it
std::vector<GuideRow> RaiseBuilding(u16 baseId);           // raises a building by a level
GuideRow FinishBuilding(u16 baseId, int says = 0);         // finishes work that takes only moments

// ---- elsewhere
GuideRow Note(int says, GuideTarget at);        // a text about a lit place: any touch continues the story
GuideRow FramedNote(int says, GuideTarget at);  // the place has moving marks at its corners
GuideTarget ListCell(const char* list, int row, const char* control);
// Enters a mode through the hall of battles.
std::vector<GuideRow> EnterMode(int tab, int function, int says = 0, int saysAtButton = 0);
std::vector<GuideRow> VisitPlace(int says, int area, int mapNode, int button);  // visits a place around the city
