#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct T_DrawSettingInfo;

// The smithy's two chests, from which the player draws equipment for reels; some draws are free.
class EquipExtraFrame : public BaseFrame {
  public:
    static inline Single<EquipExtraFrame> m_pThis;
    EquipExtraFrame() : BaseFrame("EquipExtraFrame.xml", Frame_Centred | Frame_Mutex | Frame_HoldsNotices) {}
    void Close(bool animated) override;

    // ---- state of the chests, kept even while the screen is closed
    void Update(float seconds);
    void ClearAll();  // another player has logged in
    bool GetIsFree() const;
    void SetTopLabel();  // after the bag has changed
    int GetReelPrice(u16 reel) const;
    int GetReelRoom() const;  // room for reels in the bag
    void BuyReels(int count);

    void RefreshAdsState(bool canWatch);
    void Server_RespDrawlotteryInfo(const DRAWLOTTERY_INFO& info);
    void SetKnown();  // the server has told what there is to tell, perhaps nothing
    void Server_RespCreateEquipMent(MSG_RESP_CREATE_EQUIPMENT* message);
    void Server_RespBuyDrawNum(MSG_RESP_BUY_DRAW_NUM* message);

  private:
    enum E_Box { Box_Silver, Box_Gold, Boxes };
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _showStage(bool visible);
    void _openTab(E_Box box);

    // ---- a chest
    static const T_DrawSettingInfo& _setting(E_Box box);
    static int _reels(E_Box box);
    bool _isFree(E_Box box) const;

    // ---- drawing
    void _draw(int count);
    void _watch();
    bool _hasRoom(int count);
    void _buyReels(int count);

    // ---- the drawn equipment
    static bool _skipsAnimation();
    void _reveal(const std::vector<TypeResInfoBig>& rewards);
    void _announce(int place);  // lights tell how good it will be
    void _stopLights();
    bool _isOne() const { return m_drawsOne && m_rewards.size() == 1; }
    D_Canvas* _placeOf(int n);  // null: its list is still being built
    void _fillResult(D_Canvas& cell, const TypeResInfoBig& reward);
    void _fadeIn();
    void _showLine();
    void _showAll();

    E_Box m_box = Box_Silver;
    std::array<DRAWLOTTERY_INFO, Boxes> m_lotteries{};
    bool m_isKnown = false;  // the state has come since the login
    bool m_drawsOne = true;  // the last draw wasn't one of ten
    std::vector<TypeResInfoBig> m_rewards;
    std::vector<int> m_lights;  // handles of their effects
    D_ListBox_Binder<TypeResInfoBig> m_results;
};
