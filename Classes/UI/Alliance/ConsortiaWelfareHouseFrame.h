#pragma once
#include "Classes/Net/NetCenter/ConsortiaWelfareRecords.h"
#include "Classes/UI/Alliance/ConsortiaWelfareHelpFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The alliance's welfare house: chests that all members have earned, red packets that members share, and the player's
// salary. Its opener passes on what the server sends; the salary comes from Player_Welfare.
class ConsortiaWelfareHouseFrame : public FormBase {
  public:
    static inline Single<ConsortiaWelfareHouseFrame> m_pThis;
    ConsortiaWelfareHouseFrame() : FormBase("ConsortiaWelfareHouse.xml", Frame_Centred) {}
    using FormBase::Show;
    void Show() override { Show(true); }
    void ShowType(int page);
    void Close(bool animated) override;
    void ChangeTab(E_ConsortiaWelfareHouseFrameTab page);
    void Update(float seconds);

    void ShowBoxList(const MSG_RESP_DOMAIN_GUILDCHEST* message);
    void ShowRedPacketList(const MSG_RESP_DOMAIN_REDPACKET* page);
    void RespDomainBroadcast(const MSG_RESP_DOMAIN_BROADCAST* message);
    void RespDomainGainWelfare(const MSG_RESP_DOMAIN_GAINWELFARE* message);
    void RespGuildSalaryReward(const MSG_RESP_GUILD_SALARY_REWARD* message);

  private:
    struct Box {
        i64 end;  // server time
        u16 id, level;
    };
    struct Packet {
        RedPacket data;
        i64 end;
    };
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _choosePage(E_ConsortiaWelfareHouseFrameTab page);
    bool _isLocked(BaseFrame* caller);  // if so, the house closes and says for how long

    void _showRing(int level, int activity, int percent);
    void _showProgress(int percent);
    void _showOwnActivity();
    bool _addBox(const GuildChest& chest);  // false: the box is in the list already
    void _showBoxes();
    void _showFewerBoxes();  // some were opened, or are gone
    void _fillBox(D_Canvas& cell, int box);
    void _fillPacket(D_Canvas& cell, int packet);
    void UpdateSalaryData();
    void _takeSalary();

    static constexpr int Unknown = -1;
    E_ConsortiaWelfareHouseFrameTab m_page = WelfareHouse_None;
    std::vector<Box> m_boxes;  // the box that expires first in front
    std::vector<Packet> m_packets;
    int m_activity = Unknown;  // the player's activity today
    D_ListBox_Binder<int> m_boxRows, m_packetRows;
};
