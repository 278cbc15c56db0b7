#pragma once
#include "Classes/UI/Arena/TeamWheelFrame.h"

enum E_Best3TeamFrameTab : int {
    Best3Tab_Edit,
    Best3Tab_Attack,      // the order in which the player's teams fight
    Best3Tab_Opponent,    // the opponent's teams
    Best3Tab_City,        // the opponent's teams in the Season battle
    Best3Tab_CityAttack,  // the order of the player's teams in the Season battle
};

enum E_Best3SaveType : int { Best3Save_Ring, Best3Save_SeasonAttack, Best3Save_SeasonDefence };

// The three teams of the player, or of an opponent, in Best of Three and in the alliances' Season battle.
class Best3TeamFrame : public TeamWheelFrame {
  public:
    static inline Single<Best3TeamFrame> m_pThis;
    Best3TeamFrame() : TeamWheelFrame("Best3TeamNew.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(E_Best3TeamFrameTab tab, FormBase* parent, i64 opponent);  // the parent shows again afterwards
    void ShowNGB(E_Best3TeamFrameTab tab, BaseFrame* parent, i64 opponent, E_Best3SaveType teams);
    void SetSaveType(E_Best3SaveType teams);
    void Refresh();  // the server has sent the player's teams
    bool KeyBackClick() override;

    // ---- leaving with changes
    bool IsToSave();  // asks the player if there are changes to save
    void SaveFormation();
    void BackFrame();
    void RespInitdailyData();

  private:
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    int _mostHeroes() const override;
    bool _darkensTiles() const override { return true; }
    D_Canvas* _orderOf(int team) override;
    void _tellTeam(int team, size_t heroes, int power, bool isFront) override;
    void _setText() override;
    void _hasChanged() override;
    void _open(E_Best3TeamFrameTab tab, BaseFrame* parent, i64 opponent, E_Best3SaveType teams);
    void _formatTeamLineUp();
    void _changeTab(E_Best3TeamFrameTab tab);
    bool _isToSave() const;
    bool _commitLineup();
    bool _accept(const Best3Teams& teams);

    // ---- the opponent's teams
    void _showOpponent();
    void _showCity();
    void _toggleFocus();
    void _openCityAttack();

    void _attack();
    void _doAttack();

    E_Best3TeamFrameTab m_tab = Best3Tab_Edit;
    E_Best3SaveType m_saveType = Best3Save_Ring;
    BaseFrame* m_parent = nullptr;
    i64 m_opponent = 0;
};
