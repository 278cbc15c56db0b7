#pragma once
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Tools/Single.h"

struct ArtifactAttrInfo {
    u8 attribute, percent;  // attribute: a place of a hero's bonus; percent: of the attribute's highest value
};

// An artifact, as messages bring it. All forms of its hero have it.
struct ArtifactData {
    u16 id;
    u8 level, attributeCount;  // level 0: the player doesn't have the artifact yet
    std::array<ArtifactAttrInfo, 5> attributes;
    u8 star, filler;

    std::span<const ArtifactAttrInfo> GetAttributes() const {
        return {attributes.data(), std::min<size_t>(attributeCount, 5)};
    }
};
static_assert(sizeof(ArtifactData) == 16);

// Attributes that were drawn, and can replace those of an artifact.
struct ArtifactPrefreshData {
    u8 type, count;
    u16 filler;
    std::array<ArtifactAttrInfo, 5> attributes;

    std::span<const ArtifactAttrInfo> GetAttributes() const { return {attributes.data(), std::min<size_t>(count, 5)}; }
    bool HasPerfect() const {
        return std::ranges::any_of(attributes, [](ArtifactAttrInfo one) { return one.percent == 100; });
    }
};
static_assert(sizeof(ArtifactPrefreshData) == 14);

// What artifacts add to heroes. `values` has seven places, in the order of a hero's bonus.
class Player_Artifact {
  public:
    static inline Single<Player_Artifact> m_pThis;
    void Clear() { m_remindPerfect = m_remindRefresh = true; }

    static i32 GetArtifactAttrInfoValue(E_ArtifactType type, ArtifactAttrInfo attribute);
    static i32 GetStarAddition(const ArtifactData& data, ArtifactAttrInfo attribute);
    static void GetArtifactAttrAdd(const ArtifactData* data, u32* values);  // without what stars add
    static void GetAllArtifactAttrAdd(const ArtifactData* data, u32* values);
    static void GetArtifactAttrStarAdd(const ArtifactData* data, u32* values);  // adds what stars add to `values`
    static int GetTypeTextID(int attribute, bool longName);
    static std::string GetTypeIconID(int attribute);

    // Whether the player is asked before new attributes are drawn: over perfect ones, and over any.
    bool m_remindPerfect = true, m_remindRefresh = true;
};

// The kind of artifact that heroes of this quality have.
constexpr E_ArtifactType ArtifactTypeOf(int quality) {
    return quality == 3 ? Artifact_Red : quality == 2 ? Artifact_Purple : Artifact_None;
}
