#pragma once
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerMsgCache.h"
#include "Classes/Logic/SandTable/PuzzleMapRegion.h"
#include "Classes/Logic/SandTable/SandTableField.h"
#include "engine/Ref.h"

class D_Control;
class INode;
class PuzzleScene;
union MSG_RESP_SETHEROLINEUP;

// The holder of a field on the Sand Table.
struct SandTableOwnerInfo {
    std::string name, alliance;
    HeadInfo avatar{};
};

enum E_Puzzle_OpenUI : int { OpenUI_None, OpenUI_Boss };

inline constexpr NC::Event<> SandTableBossChanged{3005};
inline constexpr NC::Event<> SandTableChanged{4871};  // what the player has on the Sand Table, or what turned up

// Sand Table: a hero walks from plot to plot, fights and gathers. Holds the plots that the player's level opens, the
// hero's walks, and what the server has told. What comes while the hero walks or new plots come up waits until that is
// over.
//
// Files: PuzzlePlayer.cpp enters and leaves the map, _Move walks, _Records takes the server's messages, _Boss those
// about the boss.
class PuzzlePlayer : public PlayerBase {
  public:
    static constexpr u32 MostEssence = 50'000'000;
    PuzzlePlayer();
    static PuzzlePlayer* Instance();
    void ResetAll() override;
    void UpdatePlayerData(E_UpdatePlayerType) override {}

    // ---- the map
    void OnEnterForeground();
    void OnEnterBackground();
    void OnExit();
    void ReturnHome();
    void Update(float seconds);                                    // once a second while the map is shown
    void SetOpenUI(E_Puzzle_OpenUI screen) { m_openUI = screen; }  // opens when the player is back on the map
    PuzzleScene* GetScene() const { return m_scene; }              // null: another scene is shown
    bool CanMsgExcute() const { return m_scene && m_isReady && !m_isMoving && m_newPlots.empty(); }
    SandTableField* GetField(int plot);
    SandTableField* GetPicked() { return GetField(m_picked); }
    void PlayUpgradeSTL();  // lets the new plots come up
    const std::vector<const T_STL_PLOT*>& GetNewPlots() const { return m_newPlots; }

    // ---- what the player has
    int GetSP() const { return m_stamina; }
    void SetSp(int stamina);
    i64 GetStaminaTime() const { return m_staminaTime; }  // when there is more stamina
    int GetBoughtSP() const { return m_boughtStamina; }
    void SetBoughtSP(int bought) { m_boughtStamina = bought; }
    void BuySp();
    bool CanQuickUp() const { return m_canQuickUp; }
    bool HasRoomForEssence() const;

    // ---- walking
    enum E_Route { Route_Open, Route_Here, Route_None, Route_TooFar };
    E_Route MeasureMovePath(const SandTableField* field, std::vector<int>& path) const;
    void PickUpMapCell(int plot);
    void Pick(int plot);  // -1: none
    void MoveTo(int plot);
    int GetHeroPlot() const { return m_heroPlot; }
    const INode* GetHeroFigure() const { return m_marker ? m_marker->node : nullptr; }  // null: not on the map
    bool GainResource(SandTableField* field, bool isAutomatic);
    void CollectTouched(D_Control* tip);
    bool IsTouchable(D_Control*);

    // ---- what turns up
    const ChestInfo& GetChest() const { return m_chest; }
    i64 GetChestEnd() const { return m_chestEnd; }
    void ReplaceOldChest(bool isReplaced);
    const std::vector<RandomShopItem>& GetShop() const { return m_shop; }
    std::vector<RandomShopItem>& GetShop() { return m_shop; }
    i64 GetShopEnd() const { return m_shopEnd; }
    bool HasSandTableShopEvent() const;
    void ReplaceOldShop();
    int GetBattleBuff() const { return m_battleBuff; }
    // The spell that the player has found for the next battle, a row of the table of buffs. The battle begins with it.
    void SetBattleSpell(int buff) { m_battleSpell = buff; }
    void AutoUseSTMagic(engine::Ptr<INode>& caster);

    // ---- the boss
    struct Boss {
        u32 id = 0, maxHP = 0, hp = 0, points = 0;
        i64 end = 0;
        std::vector<u16> skills{};  // the pools from which the boss's strength is chosen
        std::array<u8, 10> boxes{};
    };
    const Boss& GetBoss() const { return m_boss; }
    bool HasBoss() const;
    static constexpr int MostAttacks = 5, AttackTime = 1200;
    int GetBossAttacks() const { return m_attacks; }
    i64 GetAttackTime() const { return m_attackTime; }  // when there is one more attack
    struct Ally {
        std::string name;
        i64 user;
        i32 power;
        i64 restsUntil;
        HeadInfo avatar;
    };
    const std::vector<Ally>& GetAllies() const { return m_allies; }
    void ConfirmAttackBoss(i64 friendId);

    // ---- friends' line-ups; null: not asked for yet
    const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* GetFrdLine(i64 user) const;
    const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* GetFrdLineEx(i64 user) const;

    const SandTableOwnerInfo* GetSandTableOwnerInfo(i64 user) const;

    // ---- the server
    void Server_RespSandTableInfo(MSG_RESP_SP_INFO* message);
    void Server_RespSandTableBuildInfo(MSG_RESP_SANDTABLEBUILDINFO* message);
    void Server_RespSandTableEvent(MSG_RESP_SANDTABLEVENT* message);
    void Server_RespSandTableEctype(MSG_RESP_SANDTABLEECTYPE* message);
    void Server_RespSandTableLvlQuickUp(MSG_RESP_SAND_TABLE_LEVEL_QUICKUP* message);
    void Server_RespGetSandTableEvent(MSG_RESP_GETCURRENTEVENT* message);
    void Server_RespSetHeroLineup(MSG_RESP_SETHEROLINEUP* message);
    void Server_RespSandTablePvpField(MSG_RESP_SANDTABLEPVPFIELD* message);
    void Server_RespCollectPvpField(MSG_RESP_COLLECTPVPFIELD* message);
    void Server_RespSandTableOwnerInfo(MSG_RESP_SANDTABLEOWNERINFO* message);
    void Server_RespFinishPvpField(MSG_RESP_FINISHPVPFIELD* message);
    void Server_RespUpdateSandTableScene(MSG_RESP_UPDATESANDTABLEESSENCE* message);
    void Server_RespGainRes(MSG_RESP_GAINSANDTABLEBUILDRES* message);
    void Server_RespUpgradeResBuild(MSG_RESP_UPGRADESANDTABLERESBUILD* message);
    void Server_RespUpdateSandTableOwnerInfo(MSG_RESP_UPDATESANDTABLEOWNERINFO* message);
    void Server_RespUpdatePvpField(MSG_RESP_UPDATE_PVPFIELD* message);
    void Server_RespInitAdvancedEvent(MSG_RESP_SANDTABLEADVANCEDEVENT* message);
    void Server_RespEventTrigger(MSG_RESP_SANDTABLEADVANCEDEVENT_TRIGGER* message);
    void Server_RespUpdateChestInfo(MSG_RESP_UPDATECHESTINFO* message);
    void Server_RespUpdateAdvancedEvent(MSG_RESP_UPDATEADVANCEDEVENT* message);
    void Server_RespUpdateShopInfo(MSG_RESP_UPDATERANDOMSHOPINFO* message);
    void Server_RespChestOpen(MSG_RESP_CHESTOPEN* message);
    void Server_RespAttackBossNum(MSG_RESP_ADDATTACKBOSSNUM* message);
    void Server_RespUpdateBossInfo(MSG_RESP_UPDATESANDTABLEBOSSINFO* message);
    void Server_RespBossInviteFirend(MSG_RESP_SANDTABLEBOSSATTACKFRIENDINFO* message);
    void Server_RespBossFriendLineUp(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* message);
    void Server_RespBossFriendLineUpEx(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* message);
    void Server_RespSandTableossReward(MSG_RESP_SAND_TABLE_BOSS_REWARD* message);
    void Server_RespSandTableBattleResult(MSG_RESP_SAND_TABLE_BATTLE_RESULT* message);

  private:
    template <class Message>
    bool _waits(Message* message);  // true: the message has to wait, because the map can't take it yet
    void _request();
    void _build();
    SandTableField& _addField(const T_STL_PLOT& plot);
    void _bind();  // passes what the server has told on to the plots
    void _open();  // shows the map, for the first time or again
    void _showAll();
    void _showChanges();
    void _showNewLevel();
    void _reach();
    void _placeHero();
    int _heroHead() const;
    void _changePvpField(const MSG_RESP_SANDTABLEPVPFIELD_TEMP& record);
    MSG_RESP_SANDTABLEPVPFIELD_TEMP* _pvpField(i64 id);
    void _setChest(const ChestInfo& chest);

    void _step();
    bool _onRoleMoveEnd(INode* figure);
    void _arrive();
    void _visitPlot();
    void _stopMove();
    void _sweep();
    void _refreshBossHp(int left, int most);

    // ---- the map
    PuzzleScene* m_scene = nullptr;
    bool m_isReady = false, m_isAsked = false;
    std::map<int, std::unique_ptr<SandTableField>> m_fields;
    PuzzleMapRegion m_region;
    std::vector<const T_STL_PLOT*> m_newPlots;
    bool m_isGrowing = false;  // the new plots come up
    int m_growth = 1;          // how fast they do
    PlayerMsgCache m_cache;
    E_Puzzle_OpenUI m_openUI = OpenUI_None;
    int m_picked = -1, m_shownLevel = 0;

    // ---- the hero
    std::unique_ptr<GameObject> m_marker;
    int m_heroPlot = 0;
    bool m_spreads = false;   // ground that comes into reach lights up ring by ring
    std::vector<int> m_path;  // plots that the hero still has to walk
    bool m_isMoving = false;
    int m_sweepNext = -1;  // the next plot when several are collected in turn; -1: none

    // ---- what the server has told
    int m_stamina = 0, m_boughtStamina = 0;
    i64 m_staminaTime = 0;
    bool m_canQuickUp = false;
    std::map<int, Told<MSG_RESP_SANDTABLEBUILDINFO_TEMP>> m_builds;
    std::map<int, Told<MSG_RESP_SANDTABLEVENT_TEMP>> m_events, m_monsters;
    std::map<int, Told<MSG_RESP_SANDTABLEPVPFIELD_TEMP>> m_pvpFields;
    std::map<i64, SandTableOwnerInfo> m_owners;
    int m_fixedPlot = -1;
    ChestInfo m_chest{};
    i64 m_chestEnd = 0, m_shopEnd = 0;
    std::vector<RandomShopItem> m_shop;
    bool m_newsWait = false;  // until the player has read what is shown
    int m_battleBuff = 0, m_battleSpell = 0;
    Boss m_boss;
    int m_attacks = 0;
    i64 m_attackTime = 0;
    std::vector<Ally> m_allies;
    std::map<i64, std::shared_ptr<const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO>> m_friends;
    std::map<i64, std::shared_ptr<const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX>> m_friendsMore;
};

inline PuzzlePlayer* GetPuzzlePlayer() { return PuzzlePlayer::Instance(); }
