#pragma once
#include "Classes/Net/NetCenter/TerritoryHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The rankings of the War for the Forts: the members of each alliance, and the alliances.
class TerritoryRankNewFrame : public FormBase {
  public:
    static inline Single<TerritoryRankNewFrame> m_pThis;
    TerritoryRankNewFrame() : FormBase("TerrtoryRankFrame.xml", Frame_Centred) {}
    using FormBase::Show;
    void RespPersonRankInfo(const MSG_RESP_TERRITORY_BATTLEFIELD_RANK& page);
    void RespAllianceRankInfo(const MSG_RESP_TERRITORY_CONSORTIA_RANK& page);

  private:
    struct Member {
        int rank;
        TerritorySelfRanker player;
        bool operator==(const Member& other) const { return player.user == other.player.user; }
    };
    struct Alliance : TerritoryConsortiaRanker {
        bool operator==(const Alliance& other) const { return id == other.id; }
    };
    void _initUI() override;
    void _initData() override;
    void _setListType(int type);
    void _setTouchType(int alliance);
    void _fillTabs(const std::vector<std::pair<u32, u8>>& alliances);  // alliances, with their banners
    void _fillMember(D_Canvas& cell, const Member& member);
    void _fillAlliance(D_Canvas& cell, const Alliance& alliance);

    D_ListBox_Binder<Member> m_members;
    D_ListBox_Binder<Alliance> m_alliances;
    MSG_RESP_TERRITORY_BATTLEFIELD_RANK m_last{};
    int m_shown = -1;  // the alliance whose members are shown; 0: the player's own
};
