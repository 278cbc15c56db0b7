// The alerts of AlertFrame by number: what each says and does. A feature lists its alerts beside its screens:
//   static const AlertTypes s_alerts({
//       {Alert_DeleteFriend, {.text = 34402, .ok = deleteFriend, .end = End_ShowCaller}},
//   });
#pragma once
#include "engine/Std.h"

class BaseFrame;

enum E_AlertType : int {
    Alert_Own = 0,  // the opener sets texts and actions

    // ---- connection
    Alert_Disconnected = 1,
    Alert_NoServerConfig = 8,
    Alert_NoAccount = 9,
    Alert_LoginRefused = 10,
    Alert_Banned = 13,
    Alert_Idle = 14,
    Alert_ServerClosed = 36,
    Alert_ReconnectCountdown = 40,
    Alert_UpdateFailed = 80,
    Alert_RestartForData = 147,
    Alert_Upgraded = 150,

    // ---- account
    Alert_ChangeToGuest = 18,
    Alert_Binding = 19,
    Alert_Bound = 20,
    Alert_BindFailed = 21,
    Alert_ChangingAccount = 22,
    Alert_ChangeFailed = 24,
    Alert_Authorise = 25,
    Alert_GameCenterBindFailed = 27,
    Alert_AccountChanged = 35,
    Alert_RoleName = 94,

    // ---- currencies, items and shops
    Alert_NoCredit = 2,
    Alert_NoDiamond = 3,
    Alert_UseItem = 60,
    Alert_SellMagicProps = 79,
    Alert_StoreReward = 96,
    Alert_GoToItem = 113,
    Alert_RecoverResources = 116,
    Alert_GiftBagHelp = 119,
    Alert_RefreshLuckMall = 123,
    Alert_UseItemAgain = 130,
    Alert_RewardLeft = 146,
    Alert_FirstCharge = 152,

    // ---- home city
    Alert_LoseProtection = 4,
    Alert_CancelBuilding = 5,
    Alert_NoBarracksRoom = 12,
    Alert_EvolveBuilding = 38,
    Alert_RemoveBuilding = 39,
    Alert_LeaveEditor = 44,
    Alert_ClearLayout = 45,
    Alert_CopyBase = 48,
    Alert_Goblins = 111,
    Alert_ExchangeBuildingSkin = 125,
    Alert_SpeedUpBuilding = 138,

    // ---- heroes
    Alert_HeroesFull = 11,
    Alert_HeroTrial = 49,
    Alert_UnlockHeroSlot = 58,
    Alert_NoPreference = 105,

    // ---- tasks
    Alert_DonateForTask = 50,
    Alert_UpdateTasks = 51,
    Alert_RefreshTasks = 55,
    Alert_OpenRewardTask = 56,
    Alert_GetHeroShards = 117,
    Alert_GiveHeroShards = 118,

    // ---- chat and friends
    Alert_Notice = 7,
    Alert_ChatCheck = 26,
    Alert_PlayerNotice = 37,
    Alert_AllianceBroadcast = 68,
    Alert_DeleteFriend = 70,
    Alert_JoinTeamDefence = 77,
    Alert_JoinTeamDungeon = 78,
    Alert_AllianceBroadcast2 = 93,
    Alert_WorldChat = 97,
    Alert_RefreshLoveDial = 114,

    // ---- alliance
    Alert_CancelResearchBuff = 90,
    Alert_AllianceName = 95,
    Alert_AllianceSalary = 107,
    Alert_RecruitForAlliance = 112,
    Alert_DonateHero = 127,
    Alert_PromoteAllianceHero = 128,
    Alert_RecruitAllianceHero = 129,
    Alert_GuildWarPrivilege = 136,

    // ---- battles and modes
    Alert_BattleFinished = 15,
    Alert_SandTableEvent = 65,
    Alert_LeaveWorldBossTrick = 82,
    Alert_AttackWorldBoss = 83,
    Alert_ResetWorldBossBuildings = 84,
    Alert_RacingTip = 104,
    Alert_MultiBattle = 108,
    Alert_MultiBattleReady = 109,
    Alert_ResetLeague = 115,
    Alert_CampDailyReward = 122,
    Alert_RefreshChallenge = 135,
    Alert_HolyFire = 141,
    Alert_LeaveHolyFireEditor = 142,
    Alert_CopyHolyFireBase = 143,
    Alert_TerritorySeason = 151,

    // ---- events
    Alert_SlotMachineCoins = 106,
    Alert_FestivalExchange = 124,
    Alert_WishTreeReward = 132,
    Alert_RefreshWishTree = 133,
    Alert_Prayer = 149,
};

// What the opener of an alert passes on.
struct T_AlertArguments {
    std::vector<int> parameters;
    std::string text;
    BaseFrame* caller = nullptr;  // comes back when the alert is dismissed

    int count() const { return int(parameters.size()); }
    int operator[](size_t i) const { return i < parameters.size() ? parameters[i] : 0; }
};

enum E_AlertLook : u8 {
    Alert_Plain,
    Alert_XOnly,      // a tap beside the alert doesn't close it
    Alert_NoClose,    // no X; a tap beside the alert still closes it
    Alert_Locked,     // only OK closes it
    Alert_NoButtons,  // a notice that the game closes by itself
};

// What happens after the action of OK.
enum E_AlertEnd : u8 {
    End_Normal,      // the opener's callbacks are called
    End_ShowCaller,  // the opener's screen comes back, then its callbacks are called
    End_NoCaller,    // as End_Normal, without the callback of the opener's screen
    End_Stop,        // nothing happens
};

// An alert's action: a lambda with or without the alert's arguments. It may return an ending that replaces the type's.
class T_AlertAction {
  public:
    T_AlertAction() = default;
    template <class F>
    T_AlertAction(F action)
        : m_run([action](const T_AlertArguments& arguments, E_AlertEnd end) {
              auto run = [&] {
                  if constexpr (std::is_invocable_v<F>)
                      return action();
                  else
                      return action(arguments);
              };
              if constexpr (std::is_void_v<decltype(run())>)
                  run();
              else
                  end = run();
              return end;
          }) {}
    E_AlertEnd operator()(const T_AlertArguments& arguments, E_AlertEnd end = End_Normal) const {
        return m_run ? m_run(arguments, end) : end;
    }

  private:
    std::function<E_AlertEnd(const T_AlertArguments&, E_AlertEnd)> m_run;
};

using AlertMessage = std::function<std::optional<std::string>(const T_AlertArguments&)>;
AlertMessage FormattedText(int id);  // a text in which "%%" stands for a percent sign

struct T_AlertType {
    int text = 0;
    int title = 68, button = 1;
    E_AlertLook look = Alert_Plain;
    int parameters = -1;  // if the opener gives another number of parameters, the alert has no texts; -1: any number
    AlertMessage message = {};       // in place of `text`
    std::pair<u16, int> spend = {};  // an item that can pay, and OK's text while the bag holds such items
    bool countsDown = false;         // its only parameter is a number of seconds that counts down
    T_AlertAction shown = {}, ok = {};
    E_AlertEnd end = End_Normal;
    T_AlertAction x = {};       // after the X or a tap beside the alert
    T_AlertAction closed = {};  // after every close
};

class AlertTypes {
  public:
    AlertTypes(std::initializer_list<std::pair<E_AlertType, T_AlertType>> types);
    static const T_AlertType& Get(E_AlertType type);  // an unlisted type has a title and OK
};
