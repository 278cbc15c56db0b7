// Rows that many stories of the guide need: ways to buildings, battle modes and places, and when a story may begin.
#pragma once
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/Features.h"
#include "Classes/UI/Guide/GuideStory.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

class Building;
enum BattleEntraceTab : int;
class INode;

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
GuideDeed PickBuilding(u16 baseId);              // selects it like a tap, so that its buttons show; 0: none
GuideTarget BuildingButton(E_BtnFuncType function);
std::vector<GuideRow> UseBuilding(u16 baseId, E_BtnFuncType function);
std::vector<GuideRow> RaiseBuilding(u16 baseId);    // raises a building by a level
GuideRow FinishBuilding(u16 baseId, int says = 0);  // finishes work that takes only moments

// ---- the shop
constexpr int InTheShop = 45499;
GuideRow OpenShop(int says = InTheShop, GuideFocusShape shape = GUIDE_FOCUS_RECT);
GuideRow ChooseTab(u16 baseId, int turn = 0);  // the tab with the building, unless it lies in another class
GuideRow ChooseCard(u16 baseId);               // the building's card, which isn't pressed
std::vector<GuideRow> PlaceBuilding(u16 baseId, int x = -1, int y = -1, GuideRow confirm = {});  // from its card on

// ---- elsewhere
// A text about a lit place: any touch continues the story. A framed place has moving marks at its corners.
GuideRow Note(int says, GuideTarget at, GuideFocusShape shape = GUIDE_FOCUS_RECT);
GuideRow FramedNote(int says, GuideTarget at, GuideFocusShape shape = GUIDE_FOCUS_RECT);
GuideRow Explain(int says, GuideTarget at);  // only a touch on the place continues the story, and doesn't press it
GuideTarget ListCell(const char* list, int row, const char* control);
// Enters a mode by its card in the hall of battles. Those of the alliance have a button of their own there.
std::vector<GuideRow> EnterMode(BattleEntraceTab tab, int function, GuideRow card = {});
GuideRow OpenAllianceModes();
std::vector<GuideRow> ChooseAllianceMode(int function, GuideRow card, GuideRow button);
std::vector<GuideRow> VisitPlace(int says, int area, int mapNode, int button);  // visits a place around the city
INode* ShowPlace(int mapNode);  // brings the place into view; null: the map has none of this number
