#pragma once
#include <algorithm>
#include <cmath>
#include <vector>

// Prices in starlight for what is missing. The game shows these prices and the server takes them.
namespace Prices {

constexpr int OfResources(int missing) { return missing < 1 ? 0 : static_cast<int>(missing * 45.0f / 100000 + 1); }

// For times in tenths of an hour; later hours cost down to half as much.
template <class Real>
constexpr int OfTenths(Real tenths, Real each) {
    return static_cast<int>(each * tenths * (1 - Real(0.5) * tenths / (tenths + 500)) + 1);
}

// The last minutes of building cost nothing.
constexpr int OfBuildingTime(int seconds) {
    constexpr int FreeSeconds = 300;
    const float rest = static_cast<float>(seconds - FreeSeconds);
    return rest < 1 ? 0 : OfTenths<double>(rest / 3600 * 10, 1);
}

constexpr int OfRevivals(int heroes) { return 10 * heroes; }

constexpr int OfTrainingTime(int seconds) { return OfTenths<float>(seconds / 3600.0f * 10, 2); }

// Coins for one sweep of a stage, by its difficulty and the coins that lie there.
constexpr int OfSweep(int type, int gold) { return type > 3 ? 2 * gold : type > 1 ? gold : int(gold * 0.5 + 0.5); }

constexpr int NewBounties = 10'000;  // coins for a new board
constexpr int BossAttack = 5;        // starlight for an attack on the Sand Table's boss when none are left

// Coins for the search for another opponent, by the battle power.
constexpr int OfSearch(unsigned power) { return power >= 45000 ? 500 : int(power / 100.0 + 50); }

// New heroes for starlight. A privilege makes the first ones cheaper still.
inline int OfHeroes(int each, int count, int percentOff, int privileged = 0, int privilegePercent = 0) {
    const double price = each * (1 - percentOff * 0.01);
    const int cheaper = std::clamp(privileged, 0, count);
    return static_cast<int>(std::ceil(price * (count - cheaper) + cheaper * price * (1 - privilegePercent * 0.01)));
}

// A price that a privilege lowers by so many percent.
inline unsigned Privileged(unsigned price, int percentOff) {
    return static_cast<unsigned>(std::floor(price * (percentOff * -0.01 + 1)));
}

// New heroes for tickets; ten at once cost a part less.
inline int OfHeroesInTickets(int each, int count, int percentOff) {
    return count == 10 ? static_cast<int>(std::ceil(each * (percentOff * -0.01 + 1) * 10)) : each * count;
}

// Experience of the season pass; a tenth of the price buys `perTenth` of it.
constexpr int OfPassExp(int exp, int perTenth) { return (exp / (perTenth < 1 ? 1 : perTenth) + 9) / 10; }

// Points of the tower defence's pass; one starlight buys `each` of them.
constexpr int OfTowerPass(int points, int each) { return points < 1 ? 0 : (points - 1) / (each < 1 ? 1 : each) + 1; }

// The price of the next level of an alliance's skill: points for a member's own skill, experience for a shared one. `c`
// holds the numbers of the table, in thousandths; its first entry isn't used.
inline int OfSkillGrowth(const std::vector<int>& c, int level, bool isShared) {
    if (c.size() < (isShared ? 6 : 5)) return 0;
    const auto whole = [](float value) {
        return std::isnan(value) ? 0 : static_cast<int>(std::clamp(value, -1e9f, 1e9f));
    };
    const float growth = std::pow(level + c[1] / 1000.0f, c[2] / 1000.0f) / (c[3] / 1000.0f);
    return isShared ? whole(c[5] / 1000.0f * whole(growth - c[4] / 1000.0f)) : whole(growth + c[4] / 1000.0f);
}

// Eggs that hatch at once; one starlight saves `each` seconds.
constexpr int OfHatching(int seconds, int each) { return each < 1 || seconds < 1 ? 0 : (seconds + each - 1) / each; }

// A bonus of certain pets together makes eggs hatch sooner and buildings cheaper.
constexpr int PercentOff(int amount, int percent) {
    return static_cast<int>(static_cast<float>(amount) * (static_cast<float>(100 - percent) / 100));
}

// The League's rewards in Reputation: for a tower, and for the box that opens after a number of towers. Stronger
// players get more.
inline int ForLeagueTower(int tower, unsigned power) {
    constexpr double Most = 1620;
    const double value = (tower * 0.06 + 0.67) * ((std::pow(power, 1.5) / 140000 + 200) * 3 * 0.6);
    return static_cast<int>(std::min(value + 0x1p-23, Most));
}
inline int ForLeagueBox(int towers, unsigned power) {
    const double value = (towers * 0.2 + 0.4) * ((power / 20000.0 + 1) * 200);
    return static_cast<int>(std::min(value + 0x1p-23, towers * 162.0));
}

}  // namespace Prices
