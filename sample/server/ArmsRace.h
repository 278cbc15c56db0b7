// The arms race: cards open in waves, those that show the run's chip bring some, and chips become levels. What a player
// has of it lies in state["race"] of his season:
//   {used: plays of the day, more: plays besides, chips: {kind: {count, level}}, items, protections,
//    sweep: chips that a repeated run brings, run: {race, target, cards, protected} until it has ended,
//    end: its answer, settled: [...]}
#pragma once
#include "sample/server/MiniGames.h"

namespace sample {

struct ArmsRace {
    static constexpr int Activity = 1, Hub = 178, Kinds = 3;
    explicit ArmsRace(Client& client);

    static Row table() { return sample::table("ArmsRace"); }
    static bool isKind(int chip) { return chip >= 1 && chip <= Kinds; }

    int chips(int kind) const { return state["chips"][std::to_string(kind)]["count"].asInt(); }
    int level(int kind) const { return state["chips"][std::to_string(kind)]["level"].asInt(); }
    void addChips(int kind, int count) { state["chips"][std::to_string(kind)]["count"] = chips(kind) + count; }
    ArmsRaceChip chip(int kind) const { return {.count = chips(kind), .id = u8(kind), .level = u8(level(kind))}; }
    template <class Record>
    void fillChips(Record& record) const {
        for (int kind = 1; kind <= Kinds; ++kind) record.chips[kind - 1] = chip(kind);
        if constexpr (requires { record.chipCount; }) record.chipCount = Kinds;
    }

    int plays() const;
    bool spendPlay();

    void tell() const;  // the player's whole record

    Client& client;
    MiniGame game;
    Json::Value& state;
};

// ---- the market: ArmsRaceMarket.cpp
bool hasSettled(const ArmsRace& race);  // true if the player hasn't heard yet of a settled order

}  // namespace sample
