// What many stories need: ways to buildings, battle modes and places, and when a story may begin.
#pragma once
#include "Classes/UI/Guide/GuideStory.h"
#include "Classes/UI/Main/E_BtnFuncType.h"

class Building;

enum E_GuideBuilding : u16 {
    Base_City = 1,
    Base_Altar = 2,
    Base_Barracks = 3,
    Base_MoneyMine = 4,
    Base_CrystalMine = 5,
    Base_CrystalStore = 7,
    Base_Tower = 8,
    Base_Arena = 11,
    Base_SpellRoom = 12,
    Base_HeroSite = 15,
    Base_TrainingGreen = 16,
    Base_AllianceHall = 21,
    Base_Smithy = 22,
    Base_Storehouse = 25,
    Base_Well = 26,
    Base_Totem = 76,
    Base_PetHouse = 77,
    Base_SoulArms = 78,
    Base_HeroCamp = 80,
    Base_AllianceHeroes = 226,
};

// ---- beginning
bool IsHomeFree();                                         // the player is in his city, and nothing asks for an answer
bool IsScreenBuilt(const char* screen);                    // stories of others wait for them
E_GuideStart WhenFree(bool isKnown);                       // in his city, with no screen over it
E_GuideStart WhenShown(const char* screen, bool isKnown);  // over a screen that has just opened

// ---- buildings
Building* FindBuilding(int baseId);  // the best of its kind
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
bool HasOtherTower();                            // the first one has become something else
engine::Node* LookAt(const Building* building);  // its node, brought into view; null: it has none
GuideTarget BuildingNode(u16 baseId);            // the best of its kind
GuideDeed PickBuilding(u16 baseId);              // as if it was tapped: its buttons show
GuideTarget BuildingButton(E_BtnFuncType function);
std::vector<GuideRow> UseBuilding(u16 baseId, E_BtnFuncType function, int says = 0, int saysAtButton = 0);
std::vector<GuideRow> BuyBuilding(u16 baseId, int x = -1, int y = -1, GuideRow confirm = {});  // to its place
std::vector<GuideRow> RaiseBuilding(u16 baseId);                                               // to its next level
GuideRow FinishBuilding(u16 baseId, int says = 0);  // work that takes only moments

// ---- elsewhere
GuideRow Note(int says, GuideTarget at);  // about what is lit: any touch goes on
GuideTarget ListCell(const char* list, int row, const char* control);
std::vector<GuideRow> EnterMode(int tab, int function, int says = 0);           // through the hall of battles
std::vector<GuideRow> VisitPlace(int says, int area, int mapNode, int button);  // around the city
