#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Hero/HolyData.h"
#include "Classes/UI/Common/BaseSubFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

union MSG_RESP_HOLY_DROP_GET;

// All relics, and the bonuses of the chosen one. Relics that can be improved come first.
class HolyFrame : public BaseSubFrame {
  public:
    static inline Single<HolyFrame> m_pThis;
    HolyFrame();
    static bool SortHoly(const T_HeroHoly_Data* relic, const T_HeroHoly_Data* other);
    void Refresh(bool) override;
    int SelNext(bool next);  // selects the next active relic, in a circle; -1: no relic is active
    size_t CountActive() const { return m_active.size(); }
    void ReflashFree();
    void ClearData();

    void Server_RespHolyDropGet(MSG_RESP_HOLY_DROP_GET* message);

  private:
    struct Line {
        u8 quality;  // quality of the group that begins with this line; 0: the line begins no group
        std::vector<const T_HeroHoly_Data*> relics;
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _useRow();

    void _build(bool keepOffset);
    void _addGroup(u8 quality);
    void _fillLine(D_Canvas& cell, int index);
    void _fillHeading(D_Canvas& heading, u8 quality);
    void _fillRelic(D_Canvas& cell, const T_HeroHoly_Data& relic);
    void _select(int id);
    void _bringIntoSight();
    void _showRelic();
    void _showPassive(const T_HeroHoly_Data& relic);
    void _showDrops();
    void _refreshCard();

    D_ListBox_Binder<int> m_list;  // indices of m_lines
    std::vector<Line> m_lines;
    size_t m_columns = 4;
    bool m_hasHeadingRows = false;  // headings stand in rows of their own
    std::vector<int> m_active;      // ids of the active relics, in the list's order
    u8 m_quality = 0;               // the quality that is listed; 0: all
    int m_selected = 0;
    std::vector<TypeResInfoBig> m_drops;  // chips that the player hasn't seen yet
    bool m_areDropsComplete = false;
};
