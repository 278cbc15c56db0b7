// Growth: three plans for players who have fallen behind, each sold once.
#pragma once
#include "xml/XmlRow.h"

enum E_UpgradeSection : i32 {
    Upgrade_Heroes = 11,
    Upgrade_Pets = 21,
    Upgrade_Items = 31,
    Upgrade_Soldiers = 41,
    Upgrade_Spells = 51,
    Upgrade_Equipment = 61,
    Upgrade_Holy = 71,
    Upgrade_Nobility = 111,
    Upgrade_Map = 112,
};

struct T_UpgradeHeroItem {
    i32 HeroId = xml("HeroId");
    i32 Lv = xml("Lv");
    i32 SkillLv = xml("SkillLv");
    i32 Talent = xml("Talent");
    i32 Inscription = xml("Inscription");
    i32 TopLevel = xml("TopLevel");
    bool operator==(const T_UpgradeHeroItem&) const = default;
};

struct T_UpgradePair {
    i32 id = 0, amount = 0;
    bool operator==(const T_UpgradePair&) const = default;
};

// The part of a plan for one kind of thing.
struct T_UpgradeType {
    i32 TypeID = xml("TypeID");
    i32 Text1 = xml("Text1");
    i32 Text2 = xml("Text2");
    T_UpgradePair node{};  // an animated figure that replaces the picture
    std::string Icon{};
    std::vector<T_UpgradeHeroItem> heroes{};
    std::vector<T_UpgradePair> entries{};
    bool HasEntries() const { return !heroes.empty() || !entries.empty(); }
};

struct T_UpgradeInfo {
    i32 Type = xml("Type");
    i32 PowerMiss = xml("PowerMiss");  // the plan is for players below this battle power
    i32 Space = xml("Space");
    i32 HeroSpace = xml("HeroSpace");  // places for heroes that the plan adds
    i32 HeroLimit = xml("HeroLimit");  // free places for heroes that the plan needs
    i32 Price = xml("Price");
    i32 Mail = xml("Mail");
    i32 Text = xml("Text");
    std::vector<T_UpgradeType> types{};
};

namespace StaticDB {

const std::vector<T_UpgradeInfo>& GetUpgradeInfos();

}  // namespace StaticDB
