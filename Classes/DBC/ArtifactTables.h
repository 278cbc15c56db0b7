// The tables of artifacts with what follows from them. The game has one set, the stand-in server another.
#pragma once
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/DBC/Table.h"

struct ArtifactTables {
    struct Type {
        T_ArtifactRules rules;
        Table<&T_Artifact::Lv> levels;
        std::vector<T_ArtifactStar> stars;
        Table<&T_ArtifactHeroCost::ID> owners;
        std::array<T_ArtifactClearAttr, 7> attributes;

        const T_ArtifactStar* star(int number) const;
    };

    ArtifactTables();  // from the file's root
    const Type& operator[](E_ArtifactType type) const;
    const T_ArtifactHeroCost* ownerOf(int artifact) const;
    const T_ArtifactHeroCost* ownerByMark(int mark) const;

  private:
    std::array<Type, Artifact_None + 1> m_types;  // the last one stays empty
};
