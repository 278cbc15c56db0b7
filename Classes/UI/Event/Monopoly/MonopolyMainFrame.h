#pragma once
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"

class D_Canvas;
class INode;

// The long journey, a board game: a figure walks around the board as the dice say, and each place has something for the
// player.
class MonopolyMainFrame : public BaseFrame2 {
  public:
    static inline Single<MonopolyMainFrame> m_pThis;
    MonopolyMainFrame() : BaseFrame2("MonopolyMain.xml", Frame_Centred) {}
    using BaseFrame2::Show;
    void Show(int type, int activity);  // type and id of the event in the hub
    void ShowFrame() override;
    void Close(bool animated) override;
    void Refresh();
    bool CheckShow();  // false: the event is over, and the screen closes
    void AwaitRoll();  // another screen has sent a roll
    void EndRolls();   // the roll brought no answer, or was refused
    bool IsRolling() const { return m_roll != Roll_None; }

    void Server_RespAcMonopolyShakeDice(const MSG_RESP_MONOPOLY_ROLL& roll);
    void Server_RespAcMonopolyBuyDice();
    void Server_RespAcMonopolyExchange();

  private:
    enum E_Roll {
        Roll_None,
        Roll_Wanted,
        Roll_Asked,
        Roll_Dice = 4,
        Roll_Shown,
        Roll_Walking,
        Roll_Walked,
        Roll_Landed
    };
    struct Place {  // a place of the board; all null if the layout lacks it
        D_Canvas *canvas = nullptr, *landing = nullptr, *first = nullptr, *second = nullptr;
        D_Control *icon = nullptr, *label = nullptr;
        float iconY = 0;
    };
    void _initUI() override;
    void _initData() override;
    void _bindBoard();

    // ---- what the player has
    void _rest();
    void Update(float);
    void _refreshMapItems();
    void _refreshMapItemLv();
    void _refreshResItems();
    void _refreshDiceLabel();
    void _refreshRoundLabel();
    void _refreshBtnState(bool enabled);
    void _updateInitDailyData();
    bool _mayAct(bool alsoOnLastDay = false);
    void _onClickDice();
    void _onClickBuyDice();
    void _onClickCheckBox();

    // ---- dice and walk: MonopolyMainFrame_Walk.cpp
    void _goOn();
    void _playShakeDiceBegin();
    void _initRole();
    INode* _role();
    void _face(int action);
    void _stopWalk();
    engine::Point _centreOf(int place);
    void _playRoleMoving();
    void _playRoleMoveEnd();
    void _playRoleMoveEnd2();
    void _resume();

    // ---- what the places do: MonopolyMainFrame_Places.cpp
    void _land(int type);
    void _showBuffFirstGrid();
    void _showBuffAttriGrid(int type);
    void _showBuffPopGrid1(int type);
    void _showBuffPopGrid2();
    void _showBuffPopGrid3();
    void _closeCard();
    void _showLevel(int place, int level);
    void _fly(int type, int from, const char* to);
    void _flyPicture(const std::string& picture, int from, const char* to, float scale = 1);
    void _playEnd(int handle);
    void _raise(int place);
    void _playUIEffectUpGrid(int place);

    std::array<Place, MonopolyPlaces> m_places;
    MSG_RESP_AC_MONOPOLY_INFO m_info{};  // as it is shown
    MSG_RESP_MONOPOLY_ROLL m_last{};
    int m_place = 0, m_steps = 0;  // m_place counts from 0, like all places below
    bool m_isAuto = false, m_resumes = false;
    E_Roll m_roll = Roll_None;
    int m_type = 2, m_activity = 0;
    std::set<int> m_flights;  // effects that are flying
};
