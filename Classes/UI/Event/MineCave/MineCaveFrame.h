#pragma once
#include "Classes/Net/NetCenter/MineCaveHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"

// The mine cave: a miner digs through the ore before him, finds rewards and boxes, and walks on.
class MineCaveFrame : public BaseFrame2 {
  public:
    static inline Single<MineCaveFrame> m_pThis;
    MineCaveFrame() : BaseFrame2("MineCave.xml", Frame_Centred) {}
    void Show() override;
    void ShowFrame() override;
    void Close(bool animated) override;
    void SetEffectPlaying(bool playing) override;  // while an effect plays, the miner doesn't dig
    bool CheckShow();                              // whether the screen is shown; closes it when the event is over
    void Refresh();

    void Server_RespMineCaveDig(const MSG_RESP_AC_MINECAVE_DIG* message);
    void Server_RespMineCaveBoxBuy();
    void Server_RespMineCaveReward(const MSG_RESP_AC_MINECAVE_CUM_REWARD* message);

  private:
    enum E_Miner { Stands, Digs, Walks };
    void _initUI() override;
    void _initData() override;
    void _update();
    void _showButtons();
    void _showProgress(bool animated);
    void _onClickSubmit(D_Control* button);
    void _onClickGoal();

    void _settle();  // puts up fresh ore and the waiting miner
    void _stop();
    void _let(E_Miner miner);
    void _nextPicture();
    void _showFinds();
    void _walk();
    void _arrive();
    float _stepLength();
    void _flyRewards(const std::vector<TypeResInfoBig>& rewards, engine::Point from, int gap);
    void _throwBox(int effect, int place);  // place: -1 at the left, 0 in the middle, 1 at the right
    void _gleam(int = 0);                   // at the letters, when something has arrived

    MSG_RESP_AC_MINECAVE_DIG m_dig{};  // the server's last answer to a dig
    E_Miner m_miner = Stands;
    int m_picture = 0;
    float m_findsY = 0;          // where finds begin to fly
    std::vector<int> m_flights;  // effects of finds and boxes on their way to the letters
};
