// Limits, times and values that the game shows and the server keeps. Prices stand in Prices.h.
#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>
#include <vector>

namespace Rules {

constexpr std::int64_t MostFateDice = 65'000, MostGreedChips = 500'000'000, MostGreedAsh = 50'000'000;
constexpr int ErasersForName = 10;      // of an alliance
constexpr int LevelsOfASoulStage = 20;  // the next ones of soul arms open with each stage
constexpr int MostLetters = 80;         // with goods
constexpr int MostJourneySpells = 200;  // of one spell
constexpr int FortMarch = 10;           // seconds from a fort to the next
constexpr int LeagueTowers = 10, DisputeHeroes = 20;
constexpr int AllysRest = 1800;  // seconds, after an attack on the Sand Table's boss

// Only great heroes fight for forts.
constexpr bool IsGreat(int level, bool isAwakened) { return level > 99 || isAwakened; }

// The stars of an attack, by the part of the city that has fallen. Its centre wins it.
constexpr int StarsOf(int percent, bool isWon) {
    return percent >= 100 ? 3 : percent >= 90 ? 2 : percent >= 50 ? 1 + isWon : 0;
}

// Who has too little merit pays in reputation.
constexpr int InReputation(int merit) { return merit / 50; }

// A unit's training, which the barracks shorten.
constexpr int TrainingSeconds(int usual, int percentOff) { return int(usual * (1 - percentOff / 100.0 + 0.0000001)); }

// How long a fallen hero is away. The heroes' altar and certain pets call him back sooner.
constexpr float RevivalSeconds(int usual, int altarPercent, int petPercent) {
    return static_cast<float>(usual) * (1 - altarPercent / 100.0f) * static_cast<float>(100 - petPercent) / 100;
}

// The ladder rests for a part of the day. Both times are seconds of the day; it is open at neither.
constexpr bool IsLadderOpen(int second, int rests, int opens) {
    return opens < rests ? second > opens && second < rests : second < rests || second > opens;
}

// What a hero's level, or another of his strengths, adds to his fate map. percents: by quality
inline int FatePoints(int value, const std::vector<int>& percents, int quality, int awakenings) {
    constexpr int Red = 3;
    const size_t place = size_t(quality + awakenings + (quality == Red ? 2 : 0));
    if (place >= percents.size()) return 0;
    const auto percent = static_cast<unsigned char>(percents[place]);  // tables have bytes
    return int(std::floor(percent / 100.0f * float(value)));
}

// What a hero adds to his tower's bond by the level of his skill.
constexpr int BondOfSkill(int level) {
    constexpr int Levels[] = {0, 1, 36, 90, 183, 356, 629, 1060, 2095, 3728};
    return Levels[std::clamp(level, 0, 9)];
}

constexpr int MostStars = 3;

// What an attacker wins of the stake, in percent.
constexpr int ShareOfStake(int stars) {
    constexpr int Shares[] = {0, 50, 70, 100};
    return Shares[std::clamp(stars, 0, MostStars)];
}

// Where a talent of nobility, from 1 to 7, stands among a hero's attributes.
constexpr int TalentsOfNobility = 7;
constexpr int PlaceOfNobility(int talent) {
    constexpr int Places[TalentsOfNobility] = {1, 0, 5, 4, 6, 3, 2};
    return Places[talent - 1];
}

// A relic's attribute at a level; its stars add a part.
constexpr int RelicValue(int base, int growth, int level, int percentMore) {
    return base ? (base + growth * (level - 1)) * (percentMore + 100) / 100 : 0;
}

}  // namespace Rules
