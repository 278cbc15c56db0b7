#pragma once

// What is missing can be had for credit. The game shows these prices and the server takes them.
namespace Prices {

constexpr int OfResources(int missing) { return missing < 1 ? 0 : static_cast<int>(missing * 45.0f / 100000 + 1); }

// For tenths of hours; the far away ones cost down to half as much.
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

// Experience of the battle pass; a tenth buys `perTenth` of it.
constexpr int OfPassExp(int exp, int perTenth) { return (exp / (perTenth < 1 ? 1 : perTenth) + 9) / 10; }

}  // namespace Prices
