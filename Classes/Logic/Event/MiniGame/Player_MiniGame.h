#pragma once
#include <span>

#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/DreamLandHandler.h"
#include "Classes/Net/NetCenter/FishingHandler.h"
#include "Classes/Net/NetCenter/HeroPokerHandler.h"

enum E_FishingGear : u8;
union MSG_RESP_IR_SEASON_INFO;

// The player in the mini-games. The games share a pass, gifts, tasks and a clock; each game's own state has a source of
// its own. A game that the server hasn't told of yet is empty.
class Player_MiniGame {
  public:
    static inline Single<Player_MiniGame> m_pThis;
    void Clear() { *this = {}; }

    // ---- what all games have in common

    // Where a game's record keeps the shared values. The record never moves.
    struct Places {
        u8* flags = nullptr;  // bits of E_ACTIVITY_REWARD_FLAG
        ActivityCount* times = nullptr;
        ActivityBattlePass* pass = nullptr;
        std::span<ActivityGift> gifts{};
    };
    template <size_t Room>
    static std::span<ActivityGift> Gifts(ActivityGift (&room)[Room], size_t count) {
        return {room, std::min(count, Room)};
    }
    void Register(E_ACTIVITY_TYPEID activity, i64 seconds, const Places& places);  // seconds: until the game ends
    void SetTask(E_ACTIVITY_TYPEID activity, const ActivityAchievement& task);

    i64 GetActivityEndTime(E_ACTIVITY_TYPEID activity) const;  // 0: unknown
    void SetActivityEndTime(E_ACTIVITY_TYPEID activity, int seconds);
    // True if the game ends within `seconds`.
    bool IsInSettlement(E_ACTIVITY_TYPEID activity, int seconds = LastDay) const;
    static constexpr int LastDay = 86400;  // on the last day there is nothing left to play or buy

    int GetGameTimes(E_ACTIVITY_TYPEID activity) const;  // plays or energy that is left
    void UpdateMiniGameCommonUpdateRes(E_ACTIVITY_TYPEID activity, u16 times);
    // own: the game's own reward can't be claimed on the last day, like a gift.
    bool IsCommonRedTip(E_ACTIVITY_TYPEID activity, E_ACTIVITY_REWARD_FLAG flag, bool own = false) const;

    struct PassLevel {
        int level = 0;
        int exp = 0;  // beyond the table's last level: exp of the way to the next level
    };
    const ActivityBattlePass* GetBPData(E_ACTIVITY_TYPEID activity) const;  // null: the game has no pass
    bool IsBpVip(E_ACTIVITY_TYPEID activity) const;
    template <class Rules>  // rules of the game itself
    int GetMostPlays(E_ACTIVITY_TYPEID activity, const Rules& rules) const {
        return rules.PowerMax + (IsBpVip(activity) ? rules.BPPower : 0);
    }
    PassLevel CalcBPLvAndExp(E_ACTIVITY_TYPEID activity) const;

    int GetGiftNum(E_ACTIVITY_TYPEID activity, u8 gift) const;  // how often the gift was bought
    const ActivityAchievement* GetActivityAchievement(E_ACTIVITY_TYPEID activity, u8 task) const;  // null: no such task

    void Server_RespMiniGameCommonGiftBuy(MSG_RESP_AC_GIFT_BUY* message);
    void Server_RespMiniGameCommonBPVipBuy(MSG_RESP_AC_BP_VIP_BUY* message);
    void Server_RespMiniGameCommonBPReward(MSG_RESP_AC_BP_REWARD* message);
    void Server_RespMiniGameCommonTaskReward(MSG_RESP_AC_ACHIEVEMENT_REWARD* message);
    void Server_RespMiniGameCommonTaskInfo(MSG_RESP_AC_ACHIEVEMENT_INFO* message);
    void Server_RespMiniGameCommonUpdateRes(MSG_RESP_AC_UPDATE_RES* message);

    // ---- the infinity realm; Player_InfinityRealm keeps its record
    void Server_RespMiniGameInfinityRealmInfo(MSG_RESP_IR_SEASON_INFO& season);
    void SyncInfinityRealmBPInfo(MSG_RESP_IR_SEASON_INFO& season);

    // ---- the arms race: Player_MiniGame_ArmsRace.cpp
    const MSG_RESP_AC_ARMSRACE_INFO& GetArmsRaceInfo() const { return m_armsRace; }
    int GetArmsRaceCoreLevel() const;  // the lowest level of all chips
    static u16 ConvertArmsRaceChipID2ResID(int chip);
    static int CalcArmsRaceChipRewardNum(int race, int hits);
    void Server_RespMiniGameArmsRaceInfo(MSG_RESP_AC_ARMSRACE_INFO* message);
    void Server_RespMiniGameArmsRaceBegin(MSG_RESP_ARMSRACE_BEGIN* message);
    void Server_RespMiniGameArmsRaceEnd(MSG_RESP_ARMSRACE_END* message);
    void Server_RespMiniGameArmsRaceSweep(MSG_RESP_ARMSRACE_SWEEP* message);
    void Server_RespMiniGameArmsRaceUpgrade(MSG_RESP_ARMSRACE_UPGRADE* message);
    void Server_RespMiniGameArmsRaceOrder(MSG_RESP_ARMSRACE_ORDER* message);
    void Server_RespMiniGameArmsRaceTradeInfo(MSG_RESP_ARMSRACE_TRADEINFO* message);
    void Server_RespMiniGameArmsRaceOrderExchange(MSG_RESP_ARMSRACE_ORDER_EXCHANGE* message);
    void Server_RespMiniGameArmsRaceOrderReward(MSG_RESP_ARMSRACE_ORDER_REWARD* message);

    // ---- the lantern feast: Player_MiniGame_Carnival.cpp
    MSG_RESP_AC_CARNIVAL_INFO& GetCarnivalInfo() { return m_carnival; }
    void Server_RespMiniGameCarnivalInfo(MSG_RESP_AC_CARNIVAL_INFO* message);

    // ---- the bats' perch: Player_MiniGame_Bat.cpp
    const MSG_RESP_AC_TAG_SHEEP_INFO& GetBatInfo() const { return m_bat; }
    const std::vector<MsgSheepCardInfo>& GetBatCards() const { return m_batCards; }
    int GetBatCurLevel() const { return m_batLevel; }
    void Server_RespMiniGameBatInfo(MSG_RESP_AC_TAG_SHEEP_INFO* message);
    void Server_RespMiniGameBatCards(MSG_RESP_AC_SHEEP_CARD_INFO* message);
    void Server_RespMiniGameBatOperate(MSG_RESP_AC_SHEEP_OPERATE* message);

    // ---- the sleeper's garden: Player_MiniGame_DreamLand.cpp
    const MSG_RESP_AC_DREAMLAND_INFO& GetDreamLandInfo() const { return m_dreamLand; }
    int GetDreamLandGridData(int row, int column) const;  // 0: the cell lies outside the board
    bool IsDreamLandGridRewardGetAll(int kind) const;     // true: all parts of the treasure are dug up
    void Server_RespMiniGameDreamLandInfo(MSG_RESP_AC_DREAMLAND_INFO* message);
    void Server_RespMiniGameDreamLandRewardInfo(MSG_RESP_DREAMLAND_REWARD_INFO* message);

    // ---- the long line: Player_MiniGame_Fishing.cpp
    struct FishStars {
        int claimed = 0;                                  // the last box that was opened
        int level = 0;                                    // the highest box that can be opened
        int points = 0;                                   // stars of all caught fish
        bool hasAllFish = false, hasAllSundries = false;  // true: the reward for a complete book was claimed
    };
    const MSG_RESP_AC_TAG_DIVE_FISH_INFO& GetFishInfo() const { return m_fishing; }
    // Caught kinds, and whether each kind's reward was claimed.
    const std::map<int, bool>& GetFishKindData() const { return m_fishKinds; }
    const FishStars& GetFishStarReward() const { return m_fishStars; }
    int GetFishFreeNum(int resource) const;  // free uses of an item that are left
    int GetFishGearLevel(E_FishingGear gear) const;
    void Server_RespMiniGameFishInfo(MSG_RESP_AC_TAG_DIVE_FISH_INFO* message);
    void Server_RespMiniGameFishOperate(MSG_RESP_AC_DIVE_FISH_OPERATE* message);
    void Server_RespMiniGameFishOperateResult(MSG_RESP_AC_DIVE_FISH_OPERATE_RESULT* message);
    void Server_RespMiniGameFishUpgrade(MSG_RESP_AC_DIVE_FISH_UPGRADE* message);
    void Server_RespMiniGameFishReward(MSG_RESP_AC_DIVE_FISH_REWARD* message);
    void Server_RespMiniGameFishKind(MSG_RESP_AC_DIVE_FISH_KIND* message);

    // ---- hero card poker: Player_MiniGame_HeroPoker.cpp
    const MSG_RESP_HEROPOKER_ENTER& GetHeroCardInfo() const { return m_poker; }
    const MsgHeroPokerGame& GetHeroPokerGame() const { return m_pokerGame; }
    const MsgHeroPokerGame& GetOldHeroPokerGame() const { return m_oldPokerGame; }  // the game before the last move
    const MSG_RESP_HEROPOKER_JOKER_INFO& GetHeroPokerInfo() const { return m_pokerHeroes; }
    int GetHeroPokerCurBlindId() const { return m_pokerBlind; }
    MsgHeroPokerPatternLevel GetHeroPokerLevelInfo(int pattern) const;  // level 1 where the server told none
    static i64 GetHeroCardCurBlindBossHp(int blind, int boss);          // 0: there is no such boss
    void Server_RespMiniGameHeroCardEnter(MSG_RESP_HEROPOKER_ENTER* message);
    void Server_RespMiniGameHeroCardStart(MSG_RESP_HEROPOKER_GAME_START* message);
    void Server_RespMiniGameHeroCardGameSelectBlindID(MSG_RESP_HEROPOKER_SELECT_BLINDID* message);
    void Server_RespMiniGameHeroCardPlay(MSG_RESP_HEROPOKER_CARD_PLAYDISCARD* message);
    void Server_RespMiniGameHeroCardSelectShop(MSG_RESP_HEROPOKER_SELECT_SHOP* message);
    void Server_RespMiniGameHeroCardInfo(MSG_RESP_HEROPOKER_JOKER_INFO* message);
    void Server_RespMiniGameHeroCardUpgrade(MSG_RESP_HEROPOKER_CARDCOMBINATION_UPGRADE* message);
    void Server_RespMiniGameHeroCardDeckInfo(MSG_RESP_HEROPOKER_DECK_INFO* message);
    void Server_RespMiniGameHeroCardBossReset(MSG_RESP_HEROPOKER_BOSSRETHROW* message);
    void Server_RespMiniGameHeroCardAdjustPos(MSG_RESP_HEROPOKER_ADJUST_JOKERPOS* message);

  private:
    struct Activity {
        i64 end = 0;  // in server time
        Places places{};
        std::map<int, ActivityAchievement> tasks{};
    };
    const Activity& _of(E_ACTIVITY_TYPEID activity) const;
    void _setFlags(E_ACTIVITY_TYPEID activity, u8 flags);
    void _setCommonRedTip(E_ACTIVITY_TYPEID activity, E_ACTIVITY_REWARD_FLAG flag, bool on);
    bool _checkCommonBPRedTip(E_ACTIVITY_TYPEID activity) const;
    bool _checkCommonGiftRedTip(E_ACTIVITY_TYPEID activity) const;
    bool _checkCommonTaskRedTip(E_ACTIVITY_TYPEID activity) const;
    void _refreshInfintyRealmRed();
    void _keepChips(const ArmsRaceChip* chips, size_t copied, u8 count);
    void _keepArmsRaceItems(u16 items, u16 protections);

    std::map<E_ACTIVITY_TYPEID, Activity> m_activities;
    u8 m_realmFlags = 0;
    MSG_RESP_AC_ARMSRACE_INFO m_armsRace{};
    MSG_RESP_AC_CARNIVAL_INFO m_carnival{};
    MSG_RESP_AC_TAG_SHEEP_INFO m_bat{};
    std::vector<MsgSheepCardInfo> m_batCards;
    u8 m_batLevel = 0;

    void _keepFishingPay(i32 currency, i32 points);
    void _reflashFishingStar();
    MSG_RESP_AC_DREAMLAND_INFO m_dreamLand{};
    MSG_RESP_AC_TAG_DIVE_FISH_INFO m_fishing{};
    std::map<int, bool> m_fishKinds;
    FishStars m_fishStars;

    void _takeHeroPokerGame(const MsgHeroPokerGame& game);
    void _keepHeroPokerStock(const HeroPokerStock& stock);
    void _keepHeroPokerLevel(const MsgHeroPokerPatternLevel& level);
    void _reflashHeroCardRed();
    MSG_RESP_HEROPOKER_ENTER m_poker = MSG_RESP_HEROPOKER_ENTER::NotEntered();
    MsgHeroPokerGame m_pokerGame{}, m_oldPokerGame{};
    MSG_RESP_HEROPOKER_JOKER_INFO m_pokerHeroes{};
    int m_pokerBlind = 0;
};
