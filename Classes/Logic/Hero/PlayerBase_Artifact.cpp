/*
 * Stores artifacts as the server's answers bring them and passes them to the heroes they belong
 * to. Info answers go through _keep, which stores first and binds afterwards. Freshly drawn
 * attributes wait in m_drawn, apart from the artifact, until UpdateArtifact writes the final ones
 * into it, binds it again and drops the draw.
 */
#include "Classes/Logic/Hero/PlayerBase_Artifact.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ArtifactHandler.h"

const ArtifactData* PlayerBase_Artifact::GetArtifateDataByID(int id) const { return Find(m_artifacts, u16(id)); }

const ArtifactData* PlayerBase_Artifact::GetArtifateDataByMark(int mark) const {
    const T_ArtifactHeroCost* owner = StaticDB::GetArtifactHeroCostByHeroMark(mark);
    return owner ? GetArtifateDataByID(int(owner->ID)) : nullptr;
}

const ArtifactPrefreshData* PlayerBase_Artifact::GetArtifactPreRefreshData(E_ArtifactType type) const {
    // The map counts types from 1 and the enum value is one lower: type 0 is found under key 1.
    return Find(m_drawn, u8(type + 1));
}

void PlayerBase_Artifact::BindArtifactToHero(const ArtifactData* artifact) {
    // An artifact without id or level is stored but not bound, so its hero goes without it.
    const T_ArtifactHeroCost* owner =
        artifact && artifact->id && artifact->level ? StaticDB::GetArtifactHeroCostByArtifactID(artifact->id) : nullptr;
    if (!owner) return;
    for (const auto& [id, hero] : static_cast<PlayerBase&>(*this).GetHeroList())
        if (hero->info && hero->info->Mark == owner->Mark) hero->SetArtifactData(artifact);
}

void PlayerBase_Artifact::_keep(const ArtifactData& artifact) {
    // Heroes get the address of the stored copy, not of the message's record. A std::map keeps
    // that address valid while other artifacts are added.
    BindArtifactToHero(&(m_artifacts[artifact.id] = artifact));
}

// ---- answers

void PlayerBase_Artifact::Server_RespArtifactInfo(MSG_RESP_ARTIFACT_INFO* message) {
    for (const ArtifactData& artifact : message->artifacts()) _keep(artifact);
}

void PlayerBase_Artifact::Server_RespUpdateArtifactInfo(MSG_UPDATE_ARTIFACT_INFO* message) { _keep(message->artifact); }

void PlayerBase_Artifact::Server_RespArtifactPreInfo(MSG_RESP_ARTIFACT_PRE_INFO* message) {
    for (const ArtifactPrefreshData& drawn : message->drawn()) m_drawn[drawn.type] = drawn;
}

void PlayerBase_Artifact::Server_RespArtifactPrefresh(MSG_RESP_ARTIFACT_PREFRESH* message) {
    ToastFor(message->result, {{1, Phrase::TooLittleCredit}});
    // After a refusal the earlier draw stays as it was.
    if (message->result) return;
    const auto attributes = message->attributes();
    // An entry that exists is kept and only its attributes are overwritten; a new one starts with
    // the type and the number of attributes.
    ArtifactPrefreshData& drawn =
        m_drawn.try_emplace(message->type, ArtifactPrefreshData{message->type, u8(attributes.size()), 0, {}})
            .first->second;
    for (size_t i = 0; i < attributes.size(); ++i) drawn.attributes[i] = attributes[i];
}

void PlayerBase_Artifact::UpdateArtifact(MSG_RESP_ARTIFACT_FORMAL_TURN* message) {
    ArtifactData* artifact = Find(m_artifacts, message->artifact);
    if (!artifact) return;
    const auto attributes = message->attributes();
    for (size_t i = 0; i < attributes.size(); ++i) artifact->attributes[i] = attributes[i];
    BindArtifactToHero(artifact);
    // The draw has been used up, so GetArtifactPreRefreshData finds nothing for this type until
    // the next one.
    DeletArtifactPreData(StaticDB::GetArtifactTypeByID(artifact->id));
}
