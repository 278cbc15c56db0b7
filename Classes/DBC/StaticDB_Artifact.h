// The artifacts of great heroes: what their levels and stars give and cost, and what can be drawn anew.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

// Files and messages count the types from 1.
enum E_ArtifactType : int { Artifact_Red, Artifact_Purple, Artifact_None };

struct T_Artifact {
    i32 Lv = xml("Lv");
    i32 Attack = xml("Attack");
    i32 Hp = xml("Hp");
    std::vector<TypeResInfoBig> OrdinaryCost = xml("OrdinaryCost").of(3);  // the price of the next level
    u16 ItemCost = xml("ItemCost");                                        // paid with the artifact's own item
    u16 HeroCost = xml("HeroCost");                                        // paid with other forms of the hero
    i32 GS = xml("GS");
};

struct T_ArtifactStar {
    struct Star {
        i32 number, percent;  // percent: what the star adds to a drawn attribute
    };
    i32 Lv = xml("Lv");  // the artifact's level that the star needs
    Star StarNum = xml("StarNum").from(2);
    std::vector<TypeResInfoBig> ItemCost1 = xml("ItemCost1").of(3);
};

// The hero of an artifact, and the item that stands for the hero.
struct T_ArtifactHeroCost {
    u32 ID = xml("ID");
    i32 HeroId = xml("HeroId");
    i32 Mark = xml("Mark");
    i32 Item = xml("Item");
    E_ArtifactType type = E_ArtifactType(int(xml.parent()("Type")) - 1);
};

struct T_ArtifactClearAttr {
    i32 Max = 0;
    std::vector<i32> Percentage;
};

struct T_ArtifactRules {
    i32 ClearCon = xml("ClearCon");  // the level at which attributes can be drawn
    i32 ClearNum = xml("ClearNum");  // number of attributes
    i32 Gem = xml("Gem");            // the price of a draw, in starlight
    i32 Awake = xml("Awake");        // the awakening that the hero must have reached
    i32 Star = xml("Star");
};

namespace StaticDB {

const T_ArtifactRules& GetArtifactRules(E_ArtifactType type);
const T_Artifact* GetArtifactByLevel(E_ArtifactType type, int level);
int GetArtifactMaxLevel(E_ArtifactType type);
const T_ArtifactStar* GetHerArtifactStarInfo(int star, E_ArtifactType type);
int GetTypeStarMax(E_ArtifactType type);
const T_ArtifactHeroCost* GetArtifactHeroCostByArtifactID(int id);
const T_ArtifactHeroCost* GetArtifactHeroCostByHeroMark(int mark);
E_ArtifactType GetArtifactTypeByID(int id);
int GetArtifactAttrLevel(E_ArtifactType type, int attribute, int percent);  // from 1; 0: no such percentage
const T_ArtifactClearAttr* GetArtifactAttrByType(E_ArtifactType type, int attribute);

}  // namespace StaticDB
