// What all opponents with a city have in common.
#pragma once
#include "Classes/Logic/Player/Player_Profile.h"

class Building;
class CBaseObject;
class CBaseSoldier;
class Hero;
class PlayerBase;
struct SandTableMonster;
struct T_BuildInfo;

// Forgets an opponent whom the player leaves, before or in the battle, so that the next battle begins without them.
void LeaveOpponent(PlayerBase* opponent);
bool IsBattleRunning();  // true: leave the opponent before another battle is started

// Soldiers take their places at their barracks: on the map and, in a battle, among the defenders.
void StationSoldiers(PlayerBase* side, int building, int soldier, int count, bool isBattle);

// A building of the message, at its place and level; null when its kind is unknown or its id is taken.
Building* PlaceBuilding(PlayerBase* side, int baseId, int id, int level, u16 x, u16 y, float stored);

// A hero of the message, at his building; null when his kind is unknown.
Hero* PlaceHero(PlayerBase* side, u16 baseId, int id, int level, int site, int skillLevel);

// A copy of the player's hero serves on this side, too, with the pet. Null: the hero can't be copied.
Hero* EnlistCopy(PlayerBase* side, Hero* original);

// The first `count` heroes stand by the host.
void StationHeroes(PlayerBase* side, int host, std::array<u16, 3> heroes, size_t count);

void OfferStorage(PlayerBase* side, float scale);  // scale: the part of the stored resources that can be robbed

// Raises one attribute (an E_AddtionalAttribute) of a defender, before the battle begins; percentages are per ten
// thousand.
void Strengthen(const CBaseObject* defender, u8 attribute, bool isPercentage, i32 value);
void SoftenBlows(int percent);  // lowers the damage that defenders take; no effect from 100 on

int BindGroupOf(u8 subType);  // the group of heroes who strengthen this kind of defence building; -1: heroes can't
bool IsTower(const T_BuildInfo& info);  // true: heroes can strengthen this building
HeadInfo HeadOrDefault(HeadInfo head);
void SetMonsterData(Hero& hero, const SandTableMonster& entry);  // sets everything but the hero's place
void MakeBoss(CBaseSoldier* boss, int hp, int maxHP);            // a boss keeps the wounds of earlier battles
