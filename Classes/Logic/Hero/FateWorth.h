// What a hero's strengths add to his fate map. The game has one such table, the stand-in server another.
#pragma once
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "xml/XmlRow.h"

struct T_HeroInfo;

struct FateWorth {
    struct Rule {
        i32 FateValue = xml("FateValue");
        std::vector<i32> QualityFactor = xml("QualityFactor");  // in percent, by quality
    };
    std::array<std::map<i32, Rule>, HFCalc_Types> rules;  // by level
    std::array<std::array<int, 2>, HFCalc_Types> most{};  // of great heroes, and of others

    void read(XmlRow root);
    int of(const T_HeroInfo& hero, HFCalcType type, int level) const;
};
