// At midnight the server begins a new day: daily limits start again.
#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/DBC/StaticDB_TeamDungeon.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/Player_Plunder.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/HolyFire/HolyFireThirdAtkOptFrame.h"
#include "Classes/UI/Main/SevenDayFrame.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"

// Calls RefreshDailyData from left to right; the comma fold guarantees the order.
template <class... Features>
static void refresh() {
    (Features::m_pThis->RefreshDailyData(), ...);
}

// Sets the day's numbers of advertisements from the static data. The counts change before the
// frames refresh, so that the frames can show the new ones.
static void resetAds() {
    constexpr int HeroDraws = 1, Buildings = 6;
    Player* player = my<Player>();
    player->setHeroAdsDrawNum(StaticDB::GetStaticAdsNum(HeroDraws));
    player->SetSpeedUpVideoNum(StaticDB::GetStaticAdsNum(Buildings));
    player->ResetAdsNums();
    AlertFrame::m_pThis->RefreshAdsCreditState();
    AlertFrame::m_pThis->RefreshAdsActionEnergyState();
    PayAlertFrame::m_pThis->RefreshAdsActionEnergyState(false);
    PetHatcheryFrame::m_pThis->RefreshAdsState();
}

// Starts the day's reputation from 0 and fixes the rank that it counts towards.
static void resetReputation() {
    Player* player = my<Player>();
    // The target is the rank after the present one: index 4 gives 5. Without a rank the target
    // stays as it was.
    if (const T_NobilityInfo* rank = player->GetNobilibyInfo()) player->SetReputationNobilityID(rank->index + 1);
    player->SetReputationDay(0);
    player->SetNobilityGainAward(0);
}

// The order matters: the steps raise events and send requests.
static void beginDay() {
    // Local counts are reset at once, without waiting for the server. The Request calls in between
    // only ask for data, so what they bring isn't there yet when the next step runs.
    Player* player = my<Player>();
    player->SetDailyGiftSnatchNum(0);
    CItemMgr::m_pThis->RespDailyRefresh();
    GetPuzzlePlayer()->SetBoughtSP(0);
    refresh<Player_Pet>();
    refresh<SevenDayFrame, Player_Plunder>();
    player->_setNeedReqSign();
    player->SetConsortiaCheckIn(0);
    player->refreshNpcDailyData();
    refresh<Player_Npc, Player_Frd, Player_Camp>();
    player->ClearGuildShopDB();
    player->refreshConsortiaDailyData();
    Player_Coop::m_pThis->SetEntries(Coop_Dungeon, true, StaticDB::GetTeamDungeonMaxEnterCount(true));
    Player_Coop::m_pThis->SetEntries(Coop_Defence, true, StaticDB::GetTeamDefendMaxEnterCount(true));
    Player_Rank::m_pThis->ReflashDailyData();
    resetAds();
    player->RefreshGiftDailyData();
    RequestGCSBPInfo();
    TaskCollectionFrame::m_pThis->RefershCashTask();
    resetReputation();
    // Shown() gives null unless the frame is open, so the request goes out only when somebody can
    // see the answer. Going through m_pThis-> instead could create the frame.
    if (auto* boss = ConsortiaBossFrame::m_pThis.Shown()) boss->DoRequestConsortiaBossInfo();
    NC::Notify(TalentsChanged, 1);
    // One request serves both screens, so it is enough that either of them is open.
    if (HolyFireFrame::m_pThis.Shown() || HolyFireThirdAtkOptFrame::m_pThis.Shown()) RequsetFlameInfoNew(0, 0, 0);
    player->SetHeroRecruitHonorNum(0);
    RequestGCSELInfo();
    if (FirstChargeFrame::m_pThis.Shown()) RequestFirstChargeInfo();
    // These two steps close the day's reset, so that features and listeners that react to the new
    // day find the counts above already renewed. Answers to the requests may still be on their
    // way.
    EachDay::Run();
    NC::Notify(DayBegun);
}

// The server starts the day; the client doesn't work out midnight by itself. Time and clock are
// set before beginDay, so that steps that compare dates already count in the new day.
HANDLER(1047, RespInitdailyData, MSG_RESP_INITDAILYDATA) {
    my<Player>()->SetServerTimeLong(u32(m->time));  // u32, because calendars can't show later dates
    my<Player>()->SetServerClock(i32(m->clock));
    beginDay();
}
