#pragma once
#include "Classes/Logic/Hero/Player_Artifact.h"

union MSG_RESP_ARTIFACT_FORMAL_TURN;
union MSG_RESP_ARTIFACT_INFO;
union MSG_RESP_ARTIFACT_PREFRESH;
union MSG_RESP_ARTIFACT_PRE_INFO;
union MSG_UPDATE_ARTIFACT_INFO;

// A player's artifacts, and the attributes that were drawn but not taken over yet.
class PlayerBase_Artifact {
  public:
    const ArtifactData* GetArtifateDataByID(int id) const;
    const ArtifactData* GetArtifateDataByMark(int mark) const;  // mark: that of the artifact's hero
    void BindArtifactToHero(const ArtifactData* artifact);      // to all forms of the hero
    const ArtifactPrefreshData* GetArtifactPreRefreshData(E_ArtifactType type) const;
    void DeletArtifactPreData(E_ArtifactType type) { m_drawn.erase(u8(type + 1)); }

    void Server_RespArtifactInfo(MSG_RESP_ARTIFACT_INFO* message);
    void Server_RespUpdateArtifactInfo(MSG_UPDATE_ARTIFACT_INFO* message);
    void Server_RespArtifactPreInfo(MSG_RESP_ARTIFACT_PRE_INFO* message);
    void Server_RespArtifactPrefresh(MSG_RESP_ARTIFACT_PREFRESH* message);
    void UpdateArtifact(MSG_RESP_ARTIFACT_FORMAL_TURN* message);

  protected:
    void _initArtifact() { m_artifacts.clear(); }

  private:
    void _keep(const ArtifactData& artifact);

    std::map<u16, ArtifactData> m_artifacts;     // by id
    std::map<u8, ArtifactPrefreshData> m_drawn;  // by type, from 1
};
