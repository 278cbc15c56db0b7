#include "Classes/DBC/StaticDB_Artifact.h"

#include "Classes/DBC/Table.h"

namespace {

struct Kind {
    T_ArtifactRules rules{};
    Table<&T_Artifact::Lv> levels{};
    std::vector<T_ArtifactStar> stars{};
    Table<&T_ArtifactHeroCost::ID> owners{};
    std::array<T_ArtifactClearAttr, 7> attributes{};
};

}  // namespace

static std::array<Kind, 2> s_kinds;

static void readRow(Kind& kind, XmlRow row) {
    if (row.name() == "Level") {
        kind.levels.add(Read<T_Artifact>(row));
        if (row.has("StarNum")) kind.stars.push_back(Read<T_ArtifactStar>(row));
    } else if (row.name() == "Relationship") {
        kind.owners.add(Read<T_ArtifactHeroCost>(row));
    } else if (row.name() == "Clear") {
        const size_t attribute = u32(int(row("AttributeType")));
        if (attribute < kind.attributes.size()) kind.attributes[attribute] = {row("Max"), row("Percentage")};
    }
}

static DataFile _loadArtifactUpGradeInfo("kq_data/Artifact.xml", [](XmlRow root) {
    for (XmlRow type : root) {
        const size_t index = u32(int(type("Type")) - 1);
        if (index >= s_kinds.size()) continue;
        Kind& kind = s_kinds[index] = {.rules = Read<T_ArtifactRules>(type)};
        for (XmlRow row : type) readRow(kind, row);
    }
});

static const Kind& of(E_ArtifactType type) {
    static const Kind none;
    _loadArtifactUpGradeInfo();
    return type == Artifact_Red || type == Artifact_Purple ? s_kinds[type] : none;
}

const T_ArtifactRules& StaticDB::GetArtifactRules(E_ArtifactType type) { return of(type).rules; }
const T_Artifact* StaticDB::GetArtifactByLevel(E_ArtifactType type, int level) { return of(type).levels[level]; }
int StaticDB::GetArtifactMaxLevel(E_ArtifactType type) { return int(of(type).levels.size()); }
int StaticDB::GetTypeStarMax(E_ArtifactType type) { return int(of(type).stars.size()); }

const T_ArtifactStar* StaticDB::GetHerArtifactStarInfo(int star, E_ArtifactType type) {
    const auto& stars = of(type).stars;
    const auto found = std::ranges::find(stars, star, [](const T_ArtifactStar& one) { return one.StarNum.number; });
    return found == stars.end() ? nullptr : &*found;
}

const T_ArtifactHeroCost* StaticDB::GetArtifactHeroCostByArtifactID(int id) {
    const T_ArtifactHeroCost* red = of(Artifact_Red).owners[u32(id)];
    return red ? red : of(Artifact_Purple).owners[u32(id)];
}

const T_ArtifactHeroCost* StaticDB::GetArtifactHeroCostByHeroMark(int mark) {
    for (E_ArtifactType type : {Artifact_Red, Artifact_Purple})
        for (const auto& [id, owner] : of(type).owners)
            if (owner.Mark == mark) return &owner;
    return nullptr;
}

E_ArtifactType StaticDB::GetArtifactTypeByID(int id) {
    for (E_ArtifactType type : {Artifact_Red, Artifact_Purple})
        if (of(type).owners.contains(u32(id))) return type;
    return Artifact_None;
}

int StaticDB::GetArtifactAttrLevel(E_ArtifactType type, int attribute, int percent) {
    const T_ArtifactClearAttr* info = GetArtifactAttrByType(type, attribute);
    if (!info) return 0;
    for (size_t level = info->Percentage.size(); level > 0; --level)
        if (info->Percentage[level - 1] == percent) return int(level);
    return 0;
}

const T_ArtifactClearAttr* StaticDB::GetArtifactAttrByType(E_ArtifactType type, int attribute) {
    const auto& attributes = of(type).attributes;
    return u32(attribute) < attributes.size() ? &attributes[u32(attribute)] : nullptr;
}
