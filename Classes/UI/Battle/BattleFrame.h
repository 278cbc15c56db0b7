#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/ReadingSide.h"
#include "Classes/UI/Main/PlayerInfoFrame.h"

class D_HeroNewCanvas;
class D_ListBox;
class Hero;
class INode;
struct BattleOperationPlace;
struct NodeData;
struct T_BuffInfo;
struct T_MagicInfo;

enum E_BattleStatus : int {
    BattleStatus_None,
    BattleStatus_Prepare,  // the player looks around; his first troops begin the fight
    BattleStatus_Fight,
    BattleStatus_Finishing,  // the player's game has asked for the end, and awaits the result
    BattleStatus_Ended,
};

// The kinds of cells in the lists.
enum E_BattleFrame_SelecteType : int { Select_Soldier, Select_Hero, Select_Magic, Select_BossMagic };

// The screen over battles that the player fights himself: the troops, heroes and spells that he sends by touching the
// map, the clock, the loot, and how the battle goes. Its parts stand in BattleFrame_*.cpp.
class BattleFrame : public PlayerInfoFrame {
  public:
    static inline Single<BattleFrame> m_pThis;
    BattleFrame();

    // ---- the battle's course
    void SetStatus(int status);
    int GetStatus() const { return m_status; }
    bool IsFighting() const { return IsShow() && m_battle.hasBegun; }  // true: heroes and troops that fall now are lost
    void RequestFinishBattle();
    void AwaitResult();  // the result was asked for, so nothing asks for it again
    void endBattle();    // leaves the battle without a result, for another battle
    void BattleReplayBegin();
    void Update(float seconds);
    bool HasReport() const { return IsShow(); }
    void Close(bool animated) override;

    // ---- sending troops and spells
    static constexpr int NotSent = -1;
    int SendSoldier(int* x,
                    int* y);  // sends the chosen unit there; returns its E_BattleFrame_SelecteType, or NotSent
    void SendSoldierByFps(int kind, int id, int x, int y);  // for replays
    void SelectItem(D_Control* cell, E_BattleFrame_SelecteType kind);
    void InitBattleHero(const std::vector<Hero*>& heroes);
    bool CheckUnPlaceSolfier() const;  // true: all troops have been sent
    void CheckBattle(bool force);      // reports the troops sent since the last time
    void MagicPlayBegin(int magic);
    void MagicPlayEnd();
    void PushBuff(int magic, int level);  // a spell of the battlefield itself
    void RespDomainBattleBuffer();

    // ---- how the battle goes
    void SetDamageStar(int percent, int stars);
    void HeroDead(int hero);
    void BattleHeroDead(int hero, bool recount);  // a defending hero has fallen
    void UpdateRob();                             // adds the loot since the last call
    void UpdatePlayerStorage(E_UpdatePlayerType kind, bool animate);
    void RefreshPlunderCoin();
    void AddBossId(int boss, int hero);
    void ClearBossId() { m_bosses.clear(); }
    void CreateHandAction();  // shows a beginner where to touch the map

    // ---- with a partner: a unit that the player sends stays pending until the server has told both games of it
    void UpdateUserPlaceInfoMgr(float);  // after each step: gives back units whose sending got no answer
    void ResumeAllPlace();               // gives back everything that the server hasn't confirmed
    void DealPlaceInfo(const BattleOperationPlace& place);
    void DealPlaceInfoWithHeroState(int hero);
    void CreateMagic(const BattleOperationPlace& place);
    bool IsMultiPveAllHeroDead();
    void ResetCanvasHeroHp();
    void SetLevelInfo(int round);
    bool IsRoundsTimeUp() const { return m_left < 2; }  // the clock moves once a second, and the server's is ahead
    void ReflashMultiPveFriendHeroNum(int count);
    void ShowMultiPveFriendLeaveClew(bool hasLeft);
    void SetFriendLeftPending(bool hasLeft) { m_friendLeftPending = hasLeft; }  // shown once the curtain has risen
    void ShowMultiPvePassClew(int passed);
    void UpdateMultiPveChatContent(bool isSelf, bool isEmoji, int value);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    // ---- course
    void _initReplay();
    void _initBattle(E_Game_State state);
    void _begin();
    bool _finish(int before);
    void _prepare();
    void _countDown(float step);
    void _clickEnd();
    void _clickNext();
    void _showNext();
    void _clickSpeed();
    void _showEndButton(bool shown);
    void _showSpeed();
    void _placeSpeed(E_Game_State state);

    // ---- lists
    void _initMagic();
    void _addMagic(u16 magic, u8 level, bool isBoss);
    void _initSoldier();
    void _addHero(Hero* hero, bool isDead = false);
    D_Canvas* _appendUnit(int id, E_BattleFrame_SelecteType kind);
    D_Canvas* _heroRow(int hero, int* index = nullptr) const;
    void _initConsortiaBuff();
    void _autoUseConsortiaBuff();
    void _autoSelectNext();
    void _clickUnit(D_Control* item, E_BattleFrame_SelecteType kind);
    void _clickMagic(D_Control* row, bool isBoss);
    void _select(D_Control* cell);
    void _markSpent(D_Control* item);

    // ---- sending
    int _sendSoldier(int id, int* x, int* y);
    int _sendHero(int id, int* x, int* y);
    int _sendMagic(int id, int x, int y);
    bool _checkSendHero(int hero);
    const struct T_MagicLvlInfo* _levelOf(int magic) const;  // as it is in this battle
    void _coolDown(int magic, bool runs);
    void _coolDownCallBack(D_Control* timer);
    void _playBossMagic(int magic);

    // ---- with a partner
    void _initUI_multiPve();
    void _initMultiPve();
    void _placeBar();
    void _initMultiPveMagic();
    void _initMultiChatInfo();
    void _fillQuickMessages();
    void _sendQuickChat(int kind, D_Control* cell, const char* list);
    void _initBattleHero_multiPve(const std::vector<Hero*>& heroes);
    void _updateMultiPveHeroCanvas(int slot, Hero* hero);
    void _drawNextHero();
    void _multiPveHeroDead(int hero);
    void _updateMultiPveHeroHp(int hero, i32 most, i32 hp, i32 shield);
    int _multiPveSendSoldier(int* x, int* y, int hero);
    int _multiPveSendMagic(int x, int y, int magic);
    void _sendPlace(int object, u8 kind, int x, int y);
    void _selectNextSlot(int after);
    void _showMagicReady();
    void _multiPveCoolDownCallBack(D_Control*) { _showMagicReady(); }
    void _updateMultiPve(float step);
    D_Canvas* _heroSlot(int slot);      // from 0; the last slot shows the next hero
    D_Canvas* _activeSlotOf(int hero);  // null: the hero isn't there

    // ---- heroes, by events of a replay
    void InitHeroHp(u32 hero, i32 most);
    void ModifyHeroHp(u32 hero, i32 most, i32 hp, i32 shield);
    void ModifyProtector(i32 value);
    void PlayProtectorSkill();

    // ---- loot and bosses
    void _initRightTop();
    void _initRating();
    void _initBossCanvas();
    void _updateBossCanvas();
    void _showLoot(const char* label, int amount, RunningNumber& running, bool animate);

    struct Magic {
        u8 level;
        D_Canvas* row;
    };
    // All state that begins anew with each battle.
    struct Battle {
        bool hasBegun = false;
        float elapsed = 0, reported = 0;  // seconds of the battle
        int percent = 0, stars = 0;       // as the screen shows them
        float lootBonus = 0;
        bool isLootLost = false;        // some of the loot found no room in the stores
        D_Control* selected = nullptr;  // a unit's item, or a spell's row
        E_BattleFrame_SelecteType kind = Select_Soldier;
        std::map<u16, int> soldiers;      // troops that can still be sent, by kind
        std::map<u16, u16> sentSoldiers;  // troops whose sending isn't reported yet
        std::map<u32, Hero*> heroes;      // heroes that can still be sent
        std::map<u16, Magic> magics;      // spells that can still be cast
        std::map<u16, u8> magicLevels;    // levels of all spells, even of those that were cast
    };

    struct PendingPlace {
        u16 frame, deadline, object;
        u8 kind;
        bool isDone = false;
    };

    std::vector<PendingPlace> m_pendingPlaces;
    std::vector<Hero*> m_undrawnHeroes;
    Hero* m_nextHero = nullptr;
    bool m_friendLeftPending = false;
    int m_status = BattleStatus_None;
    float m_left = 0;  // seconds left
    bool m_replayFights = false;
    int m_speed = 1;
    engine::Point m_speedHome;
    ReadingSide m_readingSide;
    Battle m_battle;
    PlayerBase* m_side = nullptr;  // the opponent
    float m_nextWait = 0;          // seconds until the player can ask for another opponent
    int m_defenders = 0, m_deadDefenders = 0;
    std::vector<BattleScreen::Boss> m_bosses;
    RunningNumber m_lootMoney, m_lootCrystal;
    engine::Ptr<INode> m_caster;  // casts the battlefield's spells
    engine::Ptr<INode> m_hand;
};
