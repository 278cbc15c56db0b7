#pragma once
#include <json/json.h>

#include "sample/referee/Hex.h"

class BattleTotal;

namespace referee {

std::string deedsOf(const BattleTotal& total);  // the record of what each hero did, as the client sends it

// {state, map, seed, attackers: {owner, heroes, health, spells, bonus}, defenders} in;
// {won, frames, attackers: {hero: [left, most]}, defenders, deeds} out
Json::Value duel(const Json::Value& question);

// An attack on a city or a dungeon. The game is told by messages who attacks whom, as the client is; what the player
// did comes in the client's batches. One fight a process.
void hear(std::string messages, i64 user);         // user: these tell him of himself; 0: of his opponent
void choose(const Json::Value& heroes, int boss);  // whom he takes along; boss: the game's state
void takeAlong(const Json::Value& heroes);         // the same for other battles, after the messages about him
void replay(const std::string& batch);
void storm();          // nobody plays: all attack at once, which is filmed
void layOut(int map);  // of a dungeon whose messages don't tell it

// In place of an attack: monsters come for the user's own city, wave after wave, or for a copy that he has laid out.
// layout: {building: [x, y, hero ...]}; null: it is his city itself
void defend(const Json::Value& layout);
// {came: those who were told are there, left: some of them, ms: since the first, fell: [buildings], deeds,
//  garrison: [[barracks, soldier]] who have fallen since the last one}
Json::Value assault();

// A round of a battle for two, up to this frame or its end: {frame, won, fighters: {hero: hit points}}. The client's
// messages tell it, too, who comes when.
Json::Value advance(int frame);
void run();  // where nobody does anything: to its end
// {buildings: [fallen], robbed: {building: amount}, heroes: [fallen], soldiers: {kind: fallen}, beatenHeroes,
//  beatenSoldiers, deeds: the record of what each hero did,
//  video: of a storm, reports: what the client tells of a boss, agrees: the client has seen the same,
//  won: nobody and nothing defends any more, stands: some buildings are left, frames: that it took}
Json::Value result();

// A battle of the newer tower defence: {tower: the line-up as it is told, group, seed} begins it; journey: on a stage
// of the endless one, with what that begins with.
void beginTower(const Json::Value& line);
void replayTower(const std::string& batch);
void buySpells(int spell, int count);
// {winner, monsters: that were left, awards: [[kind, id, count]], agrees: the client has seen the same,
//  journey: {score, what its next stage begins with}}
Json::Value endTower(bool gaveUp);

}  // namespace referee
