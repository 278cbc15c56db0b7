#pragma once
#include "Classes/Net/NetCenter/ConsortiaServices.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Today's gift for each member of the alliance: the more members bargain, the less it costs.
class ConsortiaNewDiscountFrame : public BaseFrame2 {
  public:
    static inline Single<ConsortiaNewDiscountFrame> m_pThis;
    ConsortiaNewDiscountFrame() : BaseFrame2("ConsortiaNewDiscountFrame.xml", Frame_Centred) {}
    void Show() override;
    void Close(bool animated) override;
    bool CheckShow();  // false in the first minutes of a day, when nobody can bargain; tells the player so
    void Server_RespGuild_Bargain(MSG_RESP_GUILD_BARGAIN* message);
    void Server_RespGuild_BargainBuy(MSG_RESP_GUILD_BARGAIN_BUY_GIFT* message);
    void Server_RespGuild_BargainList(MSG_RESP_GUILD_BARGAIN_LIST* message);
    void Server_RespConsortiaChatBro(const MsgGuildBargainLog& entry);

  private:
    void _initUI() override;
    void _initData() override;
    void _update();
    void _refreshBargainData();
    void _flashOldPrice(int before);
    void _refreshRes();
    void _onClickBuy();
    void _playBargainAction(int amount);
    void _playStarsAction(bool play);

    D_ListBox_Binder<MsgGuildBargainLog> m_log;
    int m_shownPrice = 0;
};
