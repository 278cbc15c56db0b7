/*
 * Reads the artifact file into one set of tables per type and answers lookups by level, star,
 * owner or attribute. The constructor picks the type's entry and readRow sorts the child rows into
 * it by their names. The StaticDB functions reach the game's own set through tables(), which loads
 * the file first; the indexing operator then sends unknown types to an empty entry, so their
 * lookups need no check of their own.
 */
#include "Classes/DBC/ArtifactTables.h"

static void readRow(ArtifactTables::Type& type, XmlRow row) {
    if (row.name() == "Level") {
        type.levels.add(Read<T_Artifact>(row));
        // A star has no row of its own: it is read from the level row that carries StarNum.
        if (row.has("StarNum")) type.stars.push_back(Read<T_ArtifactStar>(row));
    } else if (row.name() == "Relationship") {
        type.owners.add(Read<T_ArtifactHeroCost>(row));
    } else if (row.name() == "Clear") {
        // The cast turns a negative number into a huge one, so a single comparison leaves only 0
        // to 6.
        const size_t attribute = u32(int(row("AttributeType")));
        if (attribute >= type.attributes.size()) return;
        T_ArtifactClearAttr& clear = type.attributes[attribute];
        const std::vector<i32> more = row("Percentage");
        clear.Max = row("Max");
        // Several rows may describe one attribute: their percentages are joined in file order,
        // while Max is that of the last row.
        clear.Percentage.insert(clear.Percentage.end(), more.begin(), more.end());
    }
}

ArtifactTables::ArtifactTables() {
    for (XmlRow row : xml) {
        // Type 1 becomes index 0, Artifact_Red. Type 0 wraps round to the largest u32 and is
        // skipped like those above 2.
        const size_t index = u32(int(row("Type")) - 1);
        if (index >= Artifact_None) continue;
        Type& type = m_types[index];
        type.rules = Read<T_ArtifactRules>(row);
        for (XmlRow one : row) readRow(type, one);
    }
}

const ArtifactTables::Type& ArtifactTables::operator[](E_ArtifactType type) const {
    return m_types[type == Artifact_Red || type == Artifact_Purple ? type : Artifact_None];
}

const T_ArtifactStar* ArtifactTables::Type::star(int number) const {
    // The number lies inside StarNum, out of reach of First, which takes a direct member.
    const auto found = std::ranges::find(stars, number, [](const T_ArtifactStar& one) { return one.StarNum.number; });
    return found == stars.end() ? nullptr : &*found;
}

const T_ArtifactHeroCost* ArtifactTables::ownerOf(int artifact) const {
    // An id listed under both types belongs to the red one.
    const T_ArtifactHeroCost* red = m_types[Artifact_Red].owners[u32(artifact)];
    return red ? red : m_types[Artifact_Purple].owners[u32(artifact)];
}

const T_ArtifactHeroCost* ArtifactTables::ownerByMark(int mark) const {
    for (const Type& type : m_types)
        for (const auto& [id, owner] : type.owners)
            if (owner.Mark == mark) return &owner;
    return nullptr;
}

static ArtifactTables s_tables;
static DataFile _loadArtifactUpGradeInfo("kq_data/Artifact.xml",
                                         [](XmlRow root) { s_tables = Read<ArtifactTables>(root); });
static const ArtifactTables& tables() { return _loadArtifactUpGradeInfo(s_tables); }

const T_ArtifactRules& StaticDB::GetArtifactRules(E_ArtifactType type) { return tables()[type].rules; }
const T_Artifact* StaticDB::GetArtifactByLevel(E_ArtifactType type, int level) { return tables()[type].levels[level]; }
int StaticDB::GetArtifactMaxLevel(E_ArtifactType type) { return int(tables()[type].levels.size()); }
int StaticDB::GetTypeStarMax(E_ArtifactType type) { return int(tables()[type].stars.size()); }
const T_ArtifactStar* StaticDB::GetHerArtifactStarInfo(int star, E_ArtifactType type) {
    return tables()[type].star(star);
}
const T_ArtifactHeroCost* StaticDB::GetArtifactHeroCostByArtifactID(int id) { return tables().ownerOf(id); }
const T_ArtifactHeroCost* StaticDB::GetArtifactHeroCostByHeroMark(int mark) { return tables().ownerByMark(mark); }

E_ArtifactType StaticDB::GetArtifactTypeByID(int id) {
    const T_ArtifactHeroCost* owner = tables().ownerOf(id);
    return owner ? owner->type : Artifact_None;
}

int StaticDB::GetArtifactAttrLevel(E_ArtifactType type, int attribute, int percent) {
    const T_ArtifactClearAttr* info = GetArtifactAttrByType(type, attribute);
    if (!info) return 0;
    // Searches from the top, so a repeated percentage gives its highest level: with 5, 10, 10, a
    // percentage of 10 gives 3.
    for (size_t level = info->Percentage.size(); level > 0; --level)
        if (info->Percentage[level - 1] == percent) return int(level);
    return 0;
}

const T_ArtifactClearAttr* StaticDB::GetArtifactAttrByType(E_ArtifactType type, int attribute) {
    const auto& attributes = tables()[type].attributes;
    // Null only for an attribute outside 0 to 6. An unknown type still gives a record, with Max 0
    // and no percentages.
    return u32(attribute) < attributes.size() ? &attributes[u32(attribute)] : nullptr;
}
