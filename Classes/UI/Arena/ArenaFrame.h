#pragma once
#include "Classes/Logic/Arena/SceneArenaInterface.h"
#include "Classes/Net/NetCenter/BattleHandler.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/UI/Battle/BattleCourseFrame.h"
#include "Classes/UI/Hero/HeroGroupMenu.h"
#include "map/INode.h"
#include "uitoolkit/D_ListBox_Binder.h"

struct CellTypeInfo;

enum E_ARANA_STATUS : int {
    Arena_Defence = 1,  // the player places his defenders
    Arena_Attack,       // the player places his attackers
    Arena_Battle,
    Arena_Result,
    Arena_Replay,
    Arena_Friend  // like an attack, but for fun
};

// The arena: the player places heroes on its map, they fight there, and the result is shown over the map.
class ArenaFrame : public BattleCourseFrame {
  public:
    static inline Single<ArenaFrame> m_pThis;
    ArenaFrame()
        : BattleCourseFrame("arenaNew.xml", 0,
                            {.style = {.goesOn = true},
                             .quietSpeed = 2,
                             .clock = Clock,
                             .endButton = "CanvasExit",
                             .endText = Leave}) {}
    using BattleCourseFrame::Show;
    D_Control* GetControl(std::string_view path) override;
    void Show(E_ARANA_STATUS status);
    void Close(bool animated) override;
    E_ARANA_STATUS GetStatus() const { return m_status; }

    void SendHero(int x, int y, const CellTypeInfo* place);  // a touch on the map
    void CheckFormation();                                   // saves the defenders
    void RemoveHero(int id);                                 // the player doesn't have the hero any more
    void RefreshPreferList();                                // the player's groups of heroes may have changed

    void Server_RespRacingBattleData(const MSG_RESP_BATTLE_HERO_DATA* m);
    void RespRacingBegin();
    void BattleEnd(bool attackersWon, bool isAttack);
    void RespFestivalBattleItem();  // shows the festival items that the battle has brought

    // ---- by camp, also in replays
    void InitProgressMax(u8 camp, int hp);  // hit points of the hall
    void SetProgress(u8 camp, int hp);
    void SetSendHeroInfo(u8 camp, u16 baseId, u8 level);  // a hero has entered

  private:
    static constexpr const char* Clock = "CanvasTop.CanvasTime";
    static constexpr int Leave = 67;
    struct Placed {
        int hero;
        engine::Ptr<INode> node, pet;
        u8 site;
    };
    using Fought = std::pair<u16, u8>;  // base id and level
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _timeOver() override;
    void _end() override;
    void _moveHalls(float);
    void _enterPhase(E_ARANA_STATUS status);
    void _placeButtons();
    bool _isPreparing() const { return m_status == Arena_Attack || m_status == Arena_Friend; }
    void _showPlayers();
    bool _attacks() const;  // false: the player defends in a replay
    void _listHeroes();
    void _offer(std::vector<Hero*> heroes);
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _updateHero(D_Canvas& cell, Hero* hero);
    bool _clickHero(Hero* hero);
    void _placeStored();
    void _place(Hero* copy, const CellTypeInfo& place, engine::Point at);
    void _takeBack(int hero);
    const Placed* _placed(int hero) const;  // null: the hero isn't on the map
    std::vector<Placed> _placedById() const;
    void _clear();
    void _refreshCount();
    void _begin();
    void _giveUp();
    void _join(SceneArenaInterface::Side& side, E_Game_Camp_State camp, Hero* hero, u8 site, engine::Point at);
    void _keepPlaces();
    bool _hasChanged() const;
    void _leave();
    void _playEnding(bool won);
    void _showRank(bool won);
    void _showDetails();
    void _fillResult(D_Canvas& cell, const Fought& hero);

    E_ARANA_STATUS m_status = Arena_Result;
    std::vector<Placed> m_placed;               // in the order in which they were placed
    std::map<int, engine::Point> m_lastPlaces;  // attackers' places by hero, for the next time
    int m_selected = 0;                         // a hero; 0: none
    bool m_hasBegun = false, m_won = false, m_isReplay = false;
    std::array<MSG_RESP_BATTLE_HERO_DATA, 2> m_teams{};  // by camp
    std::array<std::map<u16, u8>, 2> m_fighters;         // by camp: levels by base id
    float m_barY = 0;                                    // of the bar with the heroes
    HeroGroupMenu m_group;
    D_ListBox_Binder<Hero*> m_heroes;
    std::array<D_ListBox_Binder<Fought>, 2> m_results;
};
