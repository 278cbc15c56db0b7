#pragma once
#include <span>

#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Net/NetCenter/CellHero.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Hero/HeroGroupMenu.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;
union MSG_RESP_SETHEROLINEUP;

enum E_HeroTeamFrameTab : int {
    TabHome,
    TabTeamDungeon,
    TabFriend,
    TabUncharted,
    TabMonopolyAttack,
    TabMonopolyDefend,
    TabIRFormation,
    TabIRTeammate,
};

// Somebody else's line-up. Its heroes were made for it, stand at their places of the first team, and go with it.
struct HeroTeamView {
    struct Member {
        Hero* hero;
        u16 pet = 0;  // its kind
    };
    std::vector<Member> members{};
    i64 power = 0;
};

// Where a game mode keeps its line-ups. A mode registers itself in a file of its own feature:
//   static const HeroTeamMode s_mode(TabUncharted, {.load = ..., .save = ...});
struct HeroTeamMode {
    using Team = CHeroTeamMgr::Team;
    static constexpr int Guest = 1111;  // in the place of a hero whom the mode lends: he can't be sent away
    struct Store {
        std::function<std::vector<Team>()> load{};  // one or three
        std::function<int()> active{};              // counted from 0
        std::function<void(const std::vector<Team>& teams, int changed)> save{};
        std::function<void(const std::vector<Team>& teams, int team)> activate{};  // none: there is no choice
        int most = 5;                                                              // heroes in a team
        std::function<bool()> isLocked{};                                          // with a toast
        std::function<Hero*()> guest{};        // made for this screen; null: there is none today
        std::function<HeroTeamView()> view{};  // alone: there is nothing to change
    };
    HeroTeamMode(E_HeroTeamFrameTab tab, Store store);
    static const Store* Find(E_HeroTeamFrameTab tab);

    // ---- for modes whose servers keep one team
    static Team TeamOf(std::span<const CellHero> heroes);
    static u8 Write(const Team& team, std::span<CellHero> heroes);       // how many they are
    static bool CanSend(const Team& team, const Hero* guest = nullptr);  // he is told when nobody stands there
};

// The screen for line-ups: a tap on a hero, then one on a cell places him; two cells swap.
class HeroTeamFrame : public FormBase {
  public:
    static inline Single<HeroTeamFrame> m_pThis;
    HeroTeamFrame() : FormBase("HeroTeamFrameNew.xml", Frame_Centred | Frame_Mutex) {}
    void Show(u16 hero, FormBase* from);  // the hero's team first; 0: the one in use
    void ShowTeamDungeonTeam(FormBase* from) { _show(TabTeamDungeon, from); }
    void ShowFriendTeam(i64 user, FormBase* from);  // against the sand table's boss
    void ShowUnchartedTeam() { _show(TabUncharted, nullptr); }
    void ShowMonopolyAttackTeam() { _show(TabMonopolyAttack, nullptr); }
    void ShowMonopolyDefendTeam() { _show(TabMonopolyDefend, nullptr); }
    void ShowTeam(E_HeroTeamFrameTab tab) { _show(tab, nullptr); }
    void ChangeTab(E_HeroTeamFrameTab tab);
    void RespMsgSetHeroLineup(MSG_RESP_SETHEROLINEUP* message);
    i64 GetFriend() const { return m_friend; }  // whose team is looked at
    Hero* GetGuest() const { return m_guest; }

    bool KeyBackClick() override;

    void SaveFormation();  // what the question about unsaved changes calls
    void BackFrame();
    bool IsToSave();  // asks, when there is something to save
    void ClearCell();
    void ResetHeroTeam();

  private:
    using Team = CHeroTeamMgr::Team;
    using FormBase::Show;
    void _show(E_HeroTeamFrameTab tab, FormBase* from);
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;
    void _closeClickEvt(D_Control* control) override;
    void _leave();

    // ---- the team in view
    Team& _team() { return m_teams[m_viewed]; }
    void _view(int team);
    void _turn(int step);
    void _makeActive();
    void _changed();
    void _setDirty(bool dirty);
    void _dropMissing();
    void _refresh();

    // ---- its cells
    void _clickCell(int cell);
    void _fillCell(D_Canvas& cell, int place);
    void _light(D_Control* cell);  // null: none
    Hero* _heroOf(int id) const;
    Hero* _heroAt(int cell) { return _heroOf(_team()[cell]); }
    bool _isGuest(int cell);  // with a toast
    void _showView();

    // ---- the heroes to choose from
    enum State { Free, InTeam, SameHero, Full };
    State _stateOf(const Hero* hero);
    void _fillHeroes();
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(Hero* hero);
    void _refreshHeroes();

    E_HeroTeamFrameTab m_tab = TabHome;
    const HeroTeamMode::Store* m_store = nullptr;
    FormBase* m_from = nullptr;
    u16 m_focus = 0;
    i64 m_friend = 0;
    Hero* m_guest = nullptr;
    std::vector<Team> m_teams;
    int m_active = 0, m_viewed = 0;
    int m_cell = -1;  // selected
    D_Control* m_lit = nullptr;
    Hero* m_picked = nullptr;  // waits for a cell
    bool m_dirty = false;
    int m_turn = 0;  // where the player was going when he was asked to save
    D_ListBox_Binder<Hero*> m_heroes;
    HeroGroupMenu m_group;
};
