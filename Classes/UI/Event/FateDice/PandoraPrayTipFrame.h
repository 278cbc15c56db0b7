#pragma once
#include "Classes/UI/Common/BaseFrame.h"

enum E_PlayerResType : int;
struct T_PandoraDice;
union MSG_RESP_FATE_DICE_PRAY;

// The result of a prayer: up to two dice roll in. Then the player may pray with the first die, or an automatic run goes
// on until the chosen die has come.
class PandoraPrayTipFrame : public BaseFrame {
  public:
    static inline Single<PandoraPrayTipFrame> m_pThis;
    PandoraPrayTipFrame() : BaseFrame("PandoraPrayTip.xml", Frame_Centred | Frame_Form) {}
    using BaseFrame::Show;
    void Show(const MSG_RESP_FATE_DICE_PRAY* answer);
    void SetAuto(bool isAuto, int baseDice, int targetDice);  // called before the first prayer of a run, or to end it
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _rest();
    void _playDice(D_Canvas& place, const T_PandoraDice& prayed, const T_PandoraDice& won, float delay, float scale);
    void _delayPlay(D_Canvas& place, const T_PandoraDice& prayed, const T_PandoraDice& won, float scale);
    void _judge(const T_PandoraDice& prayed, const T_PandoraDice& won, int results);
    void _offerNext(const T_PandoraDice& won);
    void _playDelayShow(const char* path);
    void _refreshRes(E_PlayerResType type);
    void _prayAgain();

    // ---- an automatic run
    void _delayAutoNext();
    void _doAutoNext();
    bool _isOver() const;
    void _showResult();

    const T_PandoraDice* m_won = nullptr;  // the first die of the result
    bool m_isAuto = false, m_stops = false;
    int m_base = 0, m_target = 0;
    int m_spent = 0;               // won dice that the run's present prayer uses up
    std::map<int, int> m_tally{};  // dice that the run has brought, by kind
};
