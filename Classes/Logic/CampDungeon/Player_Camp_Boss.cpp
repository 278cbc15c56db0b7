// The camps' boss of a season: who may fight it, how often, and what that brings.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_CampBoss.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/CampDungeon/CampBattleFrame.h"
#include "Classes/UI/CampDungeon/CampBattleReportFrame.h"
#include "Classes/UI/CampDungeon/CampBossFrame.h"
#include "Classes/UI/CampDungeon/CampRankNewFrame.h"

static constexpr int Camps = 5;

void Player_Camp::ShowCampBoss() {
    constexpr int NoCamp = 125643, NoProtector = 125668;
    // The building is checked first, so a player who lacks both is told about the building and not
    // about the protector.
    if (Refuse(!GetMainPlayer()->GetBuildingByBaseId(Base_HeroCamp), NoCamp)) return;
    if (Refuse(!IsCampProtectorActive(), NoProtector)) return;
    if (auto* hall = BattleEntraceFrame::m_pThis.Shown()) hall->Close(false);
    if (!CampBossFrame::m_pThis->IsShow()) CampBossFrame::m_pThis->Show();
}

// ---- the state of the boss

int Player_Camp::GetBossCamp() const { return m_boss.camp < Camps ? m_boss.camp + 1 : m_boss.camp; }

// Lists the camps whose CaRe holds the boss's camp, in rising order; an id without a table entry
// is skipped.
std::vector<u16> Player_Camp::GetBossReCamp() const {
    std::vector<u16> camps;
    for (u16 id = 1; id <= Camps; ++id)
        if (const T_HeroCamp* camp = StaticDB::GetHeroCampInfo(id);
            camp && std::ranges::count(camp->CaRe, GetBossCamp()))
            camps.push_back(id);
    return camps;
}

int Player_Camp::GetCampBossLv() const {
    // The step stops at the last level. With 10 levels, step 3 gives 30 and step 12 is cut to 9,
    // which gives 90. Step 0 counts as level 1, and so does a season that has no levels.
    const int step = std::min<int>(m_boss.level, std::max(m_boss.levels - 1, 0));
    return step ? 10 * step : 1;
}

// The marks come with the season, but the percentage comes with the battle. Until a battle message
// has arrived, even a marked hero gets 0.
int Player_Camp::GetCampBossHeroUp(const Hero* hero) const {
    for (u16 mark : m_boss.marks())
        if (hero->info && hero->info->Mark == mark) return int(m_bossBattle.heroUp);
    return 0;
}

std::string Player_Camp::GetStatusIcon() const {
    if (m_bossState == BossSeason_None) return "";
    return m_boss.rewardCount ? "ui/res/Protector/rewardbox.png" : "ui/res/Protector/entrance.png";
}

std::string Player_Camp::GetBuffUIRes(int buff) {
    constexpr int First = 18, Last = 20;
    // Buff 18 gives the picture lv1 and buff 20 gives lv3; any other number gives no picture.
    return buff < First || buff > Last ? "" : FormatText("ui/res/Protector/btn2_lv%d.png", {buff - First + 1});
}

std::string Player_Camp::GetFloorSilhouette(int camp) {
    return FormatText("ui/res/Protector/s%d.png", {camp > 1 && camp <= Camps ? camp : 1});
}

// ---- messages of the server

void Player_Camp::Server_RespCampBossSeasonInfo(const MSG_RESP_CAMP_BOSS_SEASON_INFO* message) {
    // Replaces the whole season record, while Server_RespCampBossSynInfo changes just four fields
    // of it and leaves camp, state, time and rewards as they were.
    m_boss = *message;
    m_bossState = E_BossSeason(message->state);
    m_bossTime = float(message->seconds);
    CampBossFrame::m_pThis->Refresh();
}

void Player_Camp::Server_RespCampBossSynInfo(const MSG_RESP_CAMP_BOSS_SYN_INFO* message) {
    m_boss.buff = message->buff;
    m_boss.left = message->left;
    m_boss.bought = message->bought;
    m_boss.level = message->level;
    CampBossFrame::m_pThis->Refresh();
}

void Player_Camp::Server_RespCampBossBuyInfo(const MSG_RESP_CAMP_BOSS_BUY_INFO* message) {
    constexpr int Sold = 125667;
    // Buying a buff is confirmed with a message; another kind of trade that succeeds shows nothing
    // here. The new numbers aren't taken from this message.
    if (!Refuse(message->result, Phrase::CantBeDone) && message->kind == Trade_SellBuff) ShowMsg(Sold);
}

void Player_Camp::_takeRank(const MSG_RESP_RANKINFO& page) {
    constexpr u32 BossRanking = 8;
    // The constructor registers this method for every ranking that arrives, so pages of other
    // rankings must be filtered out or they would overwrite the boss's rank.
    if (page.type == BossRanking) m_boss.rank = page.ownRank;
}

// ---- the reward of the last season's rank

void Player_Camp::RequestGetCampBossReward() const {
    constexpr int TooMuch = 125620, LastKind = 10;
    std::vector<TypeResInfoBig> rewards;
    for (const TypeResInfo reward : m_boss.rewards()) {
        // Kinds 1 to 10 are known. An unknown kind keeps resource 0 and isn't translated; the next
        // check refuses it.
        const bool isItem = reward.kind == GoodsKind::Item, isKnown = reward.kind > 0 && reward.kind <= LastKind;
        const u16 resource = isItem || !isKnown ? u16(0) : RewardTypeChangeResType(reward.kind);
        // One reward that fails stops the whole request. Items pass this check, because room for
        // them is judged for the complete list after the loop.
        if (Refuse(!isKnown || (!isItem && IsPlayerResFull(resource, reward.amount)), TooMuch)) return;
        rewards.push_back({u16(reward.kind), u16(reward.id), reward.amount});
    }
    // An empty list sends no request.
    if (!rewards.empty() && !IsPlayerRewardTypeResAndItemFull(rewards)) RequestCampBossRankReward();
}

void Player_Camp::Server_RespCampBossRankReward(const MSG_RESP_CAMP_BOSS_RANK_REWARD* message) {
    enum { Taken, Gone };
    ShowMsg(message->result == Taken ? Phrase::EnjoyIt : Phrase::CantBeDone);
    // Both results mean that nothing is left to collect, so the count drops to 0 and GetStatusIcon
    // stops showing the reward box. After any other result the count stays.
    if (message->result <= Gone) m_boss.rewardCount = 0;
}

// ---- the battle

void Player_Camp::Server_RespCampBossBattleResult(const MSG_RESP_CAMP_BOSS_BATTLE_RESULT* message) {
    if (auto* battle = CampBattleFrame::m_pThis.Shown())
        battle->ShowResult([=] { CampBattleReportFrame::m_pThis->ShowBossBattleResult(message); });
}

// ---- time

Player_Camp::Player_Camp() { NC::AddListener(RankingArrived, this, &Player_Camp::_takeRank); }

void Player_Camp::Clear() {
    // With -1 no floor from 0 up is the next one in the plain tower until the server has sent the
    // real numbers, whereas the forbidden tower starts at floor 0.
    SetNextFloors(-1, 0);
    m_daily.clear();
    m_refresh = m_bossTime = 0;
    m_bossState = BossSeason_None;
    m_boss = {};
    m_bossBattle = {};
}

void Player_Camp::Update(float seconds) {
    if (CountDown(m_refresh, seconds)) RequestUpdateCampDungeon();
    // When the time runs out, the state isn't advanced here. The server is asked, and its season
    // message sets the next state and its time; the two screens close because what they show has
    // ended.
    if (m_bossState != BossSeason_None && CountDown(m_bossTime, seconds)) {
        RequestCampBossSeasonInfo();
        if (auto* frame = CampBossFrame::m_pThis.Shown()) frame->Close(false);
        if (auto* frame = CampRankNewFrame::m_pThis.Shown()) frame->Close(true);
    }
    if (auto* frame = CampBossFrame::m_pThis.Shown()) frame->Update();
}

void Player_Camp::RefreshDailyData() {
    _refreshTowers();
    // The towers are refreshed in any state, but the attempts are reset only while the boss can be
    // fought. This happens at once, without waiting for a message from the server.
    if (!IsBossOpen()) return;
    m_boss.left = u8(StaticDB::GetCampBossSettings().Number);
    m_boss.bought = 0;
    CampBossFrame::m_pThis->Refresh();
}
