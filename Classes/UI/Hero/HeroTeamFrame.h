#pragma once
#include <span>

#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Net/NetCenter/CellHero.h"
#include "Classes/UI/Common/FormBase.h"
#include "Classes/UI/Hero/HeroFigure.h"
#include "Classes/UI/Hero/HeroGroupMenu.h"
#include "Classes/UI/Hero/TeamCells.h"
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

// Another player's line-up. Its heroes exist only for this view, and stand at their places of the first team.
struct HeroTeamView {
    struct Member {
        Hero* hero;
        u16 pet = 0;  // kind of the pet
    };
    std::vector<Member> members{};
    i64 power = 0;
};

// Where a game mode keeps its line-ups. A mode registers its store in a file of its own feature:
//   static const HeroTeamMode s_mode(TabUncharted, {.load = ..., .save = ...});
struct HeroTeamMode {
    using Team = CHeroTeamMgr::Team;
    static constexpr int Guest = 1111;  // stands for a hero whom the mode lends: the player can't remove him
    struct Store {
        std::function<std::vector<Team>()> load{};  // returns one team, or three
        std::function<int()> active{};              // the team in use, from 0
        std::function<void(const std::vector<Team>& teams, int changed)> save{};
        std::function<void(const std::vector<Team>& teams, int team)> activate{};  // none: there is only one team
        int most = 5;                                                              // heroes in a team
        std::function<bool()> isLocked{};                                          // if so, tells the player
        std::function<Hero*()> guest{};        // the lent hero, made for this screen; null: there is none today
        std::function<HeroTeamView()> view{};  // set for line-ups that can only be looked at
    };
    HeroTeamMode(E_HeroTeamFrameTab tab, Store store);
    static const Store* Find(E_HeroTeamFrameTab tab);

    // ---- for modes whose server keeps a single team
    static Team TeamOf(std::span<const CellHero> heroes);
    static u8 Write(const Team& team, std::span<CellHero> heroes);       // returns the number of heroes
    static bool CanSend(const Team& team, const Hero* guest = nullptr);  // tells the player if the team is empty
};

// The screen for line-ups: a tap on a hero, then a tap on a cell places him; two taps on cells swap their heroes.
class HeroTeamFrame : public FormBase {
  public:
    static inline Single<HeroTeamFrame> m_pThis;
    HeroTeamFrame() : FormBase("HeroTeamFrameNew.xml", Frame_Centred | Frame_Mutex) {}
    void Show(u16 hero, FormBase* from);  // opens the hero's team; hero 0: the team in use
    void ShowTeamDungeonTeam(FormBase* from) { _show(TabTeamDungeon, from); }
    void ShowFriendTeam(i64 user, FormBase* from);  // a friend's team against the boss of the Sand Table
    void ShowUnchartedTeam() { _show(TabUncharted, nullptr); }
    void ShowMonopolyAttackTeam() { _show(TabMonopolyAttack, nullptr); }
    void ShowMonopolyDefendTeam() { _show(TabMonopolyDefend, nullptr); }
    void ShowTeam(E_HeroTeamFrameTab tab) { _show(tab, nullptr); }
    void ChangeTab(E_HeroTeamFrameTab tab);
    void RespMsgSetHeroLineup(MSG_RESP_SETHEROLINEUP* message);
    i64 GetFriend() const { return m_friend; }  // the friend whose team is shown
    Hero* GetGuest() const { return m_guest; }

    void SaveFormation();  // called after the question about unsaved changes
    void BackFrame();
    bool IsToSave();  // asks the player if there are changes to save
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
    void _goOn(std::function<void()> next);  // asks first if there are changes to save
    void _leave();

    // ---- the shown team
    Team& _team() { return m_teams[m_viewed]; }
    void _view(int team);
    void _turn(int step);
    void _makeActive();
    void _changed();
    void _setDirty(bool dirty);
    void _dropMissing();
    void _refresh();

    // ---- the cells of the team
    void _clickCell(int place);
    void _deselect();
    void _fillCell(D_Canvas& cell, int place);
    Hero* _heroOf(int id) const;
    Hero* _heroAt(int cell) { return _heroOf(_team()[cell]); }
    bool _isGuest(int cell);  // if so, tells the player that the hero stays
    bool _isLocked() const { return m_store->isLocked && m_store->isLocked(); }  // so does this
    void _showView();

    // ---- the heroes to choose from
    enum State { Free, InTeam, SameHero, Full };
    State _stateOf(const Hero* hero);
    void _fillHeroes();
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
    int m_cell = -1;  // the selected cell; -1: none
    TeamCells m_cells;
    Hero* m_picked = nullptr;  // the hero who will go to the next tapped cell
    bool m_dirty = false;
    std::function<void()> m_next;  // what the player wanted when he was asked to save
    D_ListBox_Binder<Hero*> m_heroes;
    HeroGroupMenu m_group;
};
