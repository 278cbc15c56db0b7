#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/UI/Event/WorldTree/WorldTreeBaseFrame.h"

// The base of Enemies at the gates and The relics' guardians, which take place on a battle's ground. The rewards of
// strikes come by letter.
class ThemeBattleFrame : public WorldTreeBaseFrame {
  public:
    void Show() override;  // opens only over the city, because the battle opens with it
    void Close(bool animated) override;
    void Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) override;

  protected:
    ThemeBattleFrame(std::string layout, T_ThemeActivityMode mode, E_Game_State state)
        : WorldTreeBaseFrame(std::move(layout), mode), m_state(state) {}
    bool _isOpen() const override;
    void _water(int times) override;
    virtual void _openBattle() = 0;
    virtual u8 _boss() const { return 0; }  // the guardian whom the strikes hit

  private:
    void _fly(const MSG_RESP_WORLDTREE_POUR& pour);
    void _strike(bool isGreat);
    const E_Game_State m_state;
};
