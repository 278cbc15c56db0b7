#pragma once
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

union MSG_RESP_FINISHBATTLE;

// The result of a battle of the Holy Fire: the player's own, or a video.
class HolyFireBattleReportFrame : public BaseFrame {
  public:
    static inline Single<HolyFireBattleReportFrame> m_pThis;
    HolyFireBattleReportFrame() : BaseFrame("HolyFireBattleReportNew.xml", Frame_Centred | Frame_Mutex) {}
    void Show(const MSG_RESP_FINISHBATTLE* message);
    void ShowVideo(const MSG_GVG_FLAME_REPORT_TEMP& report);
    void Close(bool animated) override;

  private:
    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    D_Control* _prize(size_t place);
    void _placePrizes(size_t count);
    void _open(bool isWon, const std::string& losses);
    void _leave();
    void _showDetail();

    bool m_isWon = false;  // true: the player has won
    std::string m_other;
    HeadInfo m_otherHead{};
    std::array<float, 3> m_places{};  // where the layout has the prizes
};
