#pragma once
#include "Classes/Logic/CardBattle/Player_Unearthly.h"
#include "Classes/UI/Common/BaseFrame2.h"

enum E_UnearthlyStatus : int { Unearthly_None, Unearthly_Fight, Unearthly_Ending, Unearthly_Over };

// The screen over a Battle of Cards. The player holds four cards; a played card goes to the end of the waiting ones.
class UnearthlyBattleFrame : public BaseFrame2 {
  public:
    static inline Single<UnearthlyBattleFrame> m_pThis;
    UnearthlyBattleFrame() : BaseFrame2("UnearthlyBattle.xml", Frame_Centred | Frame_HoldsNotices) {}
    void InitBattle(const MSG_RESP_UNEARTHLY_VRELL_BATTLE& battle);  // call it before Show
    void Show() override;
    void Close(bool animated) override;

    void Update(float seconds);
    void SetStatus(E_UnearthlyStatus status);
    void Pause();
    void RequestFinishBattle(bool isWon);
    int SendCard(const int* x, const int* y);  // plays the chosen card at a place on the map; returns its type, or 0

    // ---- called by the battle. Bar 1 is the enemy's, any other the player's.
    void InitProgressMax(u8 bar, int most);
    void SetProgress(u8 bar, int value);
    void SetBattleNum(int wave);
    void SetCostNum(int tenths);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    void _speedUp();
    void _updateSpeedButton();
    void _showClock();
    void _playEnterAction();

    // ---- the hand
    void _reflashCards();
    void _bindItem(const std::string& path, size_t place);
    void _reflashCardCost();
    void _choose(D_Control* slot);
    void _reflashSel(D_Canvas* slot);
    void _showPreview(const T_UnearthlyCard& card);

    std::vector<T_Unearthly_CardData> m_queue;
    E_UnearthlyStatus m_status = Unearthly_None;
    float m_left = 0;  // seconds left
    int m_speed = 1, m_energy = 0;
    D_Canvas* m_selected = nullptr;  // its tag is the card's place in the queue
};
