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

// Whoever the user turns away from, before or in the battle, isn't there for the next one.
void LeaveOpponent(PlayerBase* opponent);
bool IsBattleRunning();  // whoever asks for another one has left it first

// Soldiers take their places at their barracks: on the map and, in a battle, among the defenders.
void StationSoldiers(PlayerBase* side, int building, int soldier, int count, bool isBattle);

// A building of the message, at its place and level; null when its kind is unknown or its id is taken.
Building* PlaceBuilding(PlayerBase* side, int baseId, int id, int level, u16 x, u16 y, float stored);

// A hero of the message, at his building; null when his kind is unknown.
Hero* PlaceHero(PlayerBase* side, u16 baseId, int id, int level, int site, int skillLevel);

// The user's hero serves on this side, too, with his pet. Null: he can't be copied.
Hero* EnlistCopy(PlayerBase* side, Hero* original);

// The first of them stand by the host.
void StationHeroes(PlayerBase* side, int host, std::array<u16, 3> heroes, size_t count);

void OfferStorage(PlayerBase* side, float scale);  // so much of what its buildings hold can be robbed

// One of a defender's figures, by its E_AddtionalAttribute; percentages are per ten thousand. Before the battle begins.
void Strengthen(const CBaseObject* defender, u8 attribute, bool isPercentage, i32 value);
void SoftenBlows(int percent);  // that hit the defenders; nothing from 100 on

int BindGroupOf(u8 subType);            // in which the heroes strengthen a defence building; -1: they can't
bool IsTower(const T_BuildInfo& info);  // which heroes can strengthen
HeadInfo HeadOrDefault(HeadInfo head);
void SetMonsterData(Hero& hero, const SandTableMonster& entry);  // all but his place
void MakeBoss(CBaseSoldier* boss, int hp, int maxHP);            // he keeps his wounds from one battle to the next
