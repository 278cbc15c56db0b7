/*
 * Fills the gate of the Domain with three entrances, the last report, the daily reward, the reward
 * for a first success or the button for the next attack, and a ranking. Most of it follows from
 * progress(), which compares the alliance's level with the player's own claims. _initData draws
 * all the panels from the alliance's present data. The buttons check what can be checked here and
 * then send a request; they change nothing on the panels themselves, which follow when the frame
 * is filled anew.
 */
#include "Classes/UI/AllianceCity/CD_GuildDefendFrame.h"

#include <ctime>

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "Classes/UI/AllianceCity/CityReward.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/InfoHelpFrame.h"

using StaticDB_Consortia::GetConsortiaDefend;

constexpr int OnlyInTheCity = 2331;
constexpr const char *Daily = "CanvsMain.GuideCanvas.DailyCanvas", *First = "CanvsMain.GuideCanvas.FRewardCanvas",
                     *Reporter = "CanvsMain.ReporterCanvas";

// Asked for at each use, so the frame keeps no copy of the levels and rewards that could grow old.
static MSG_RESP_CONSORTIAMYSELF* alliance() { return GetConsortiaPlayer()->GetConsortiaMySelf(); }
static bool isInCity() { return GameLogic::m_pThis->GetState() == State_AllianceDomain; }

namespace {
// While first < next, a reward is waiting; when first has reached next, all are claimed and the
// next attack can be fought; when next is also beyond last, nothing is left. With next 5 and the
// player's claims at 3, first is 4 and the reward of attack 4 is waiting.
struct Progress {
    int next;   // the next attack on the alliance
    int first;  // the first attack whose reward the player hasn't claimed
    int last;   // the last attack in the table
};
}  // namespace

static Progress progress() {
    GetConsortiaDefend(1);  // loads the table
    const auto& attacks = StaticDB_Consortia::GetConsortiaDefends();
    // The player's level is the last attack whose reward he has claimed, hence the 1 added to it.
    // An empty table gives 0 as the last attack.
    return {alliance()->domain.defenceLevel, my<Player_Domain>()->GetGuildDefendLevel() + 1,
            attacks.empty() ? 0 : attacks.rbegin()->first};
}

void CD_GuildDefendFrame::_initUI() {
    Click("HelpCanvas", [this] { InfoHelpFrame::m_pThis->Show(this, Help_AllianceDefence); });
    // The button isn't disabled outside the Domain; the click explains instead why no fight
    // starts.
    Click(std::string(First) + ".BtnChallenge", [this] { isInCity() ? _startFight() : ShowMsg(OnlyInTheCity); });
    Click(std::string(First) + ".BtnGetFReward", &CD_GuildDefendFrame::_getFirst);
    Click(std::string(Daily) + ".BtnGetDaily", &CD_GuildDefendFrame::_getDaily);
    Click(std::string(Reporter) + ".ImgPlay", [] { GetConsortiaPlayer()->MyRequestGuildDefendVideo(); });
    m_board.Bind(this, {.list = "#ListBoxRank", .loading = "#LabelLoading", .mostPages = 1, .name = "LabelName"},
                 &CD_GuildDefendFrame::_fillRank);
}

void CD_GuildDefendFrame::_setText() {
    TextId("TitleLabel", 115113);
    TextId("CanvsMain.CanvsRank.LabelTitle", 31755);
    const auto say = [this](const char* panel, std::initializer_list<std::pair<const char*, int>> texts) {
        for (const auto& [label, text] : texts) TextId(std::string(panel) + "." + label, text);
    };
    say(Reporter, {{"Title", 115121}, {"EmptyTip", 115106}, {"PassTitle", 34169}});
    say(Daily, {{"Title", 31335}, {"BtnGetDaily.Label", Phrase::Collect}});
    say(First, {{"Title", 115122},
                {"PassAllTip", 115128},
                {"BtnGetFReward.Label", Phrase::Collect},
                {"BtnChallenge.Label", Phrase::Challenge}});
}

void CD_GuildDefendFrame::Show() {
    // The panels read the alliance's domain data, so the frame doesn't open for a player without
    // an alliance.
    if (alliance()->consortiaId < 1) return ShowMsg(Phrase::NoAlliance);
    FormBase::Show(true);
}

void CD_GuildDefendFrame::ShowFrame() {
    if (auto* main = CD_MainFrame::m_pThis.Shown()) main->Show();
    FormBase::ShowFrame();
    // What the frame showed before it was hidden may be out of date by now, for instance after a
    // battle.
    _fillAnew();
}

void CD_GuildDefendFrame::Refresh() {
    if (IsShow()) _fillAnew();
}

void CD_GuildDefendFrame::_initData() {
    constexpr int CityDefence = 9;
    _updateEntranceList();
    _updateReporterCanvas();
    _updateDailyCanvas();
    _updateFRewardCanvas();
    // Only the first filling opens the ranking; exchange returns the old flag and sets it in one
    // step. The flag is never set back, so later fillings, also after closing, just ask again and
    // leave the rows in place meanwhile.
    std::exchange(m_isRanked, true) ? m_board.Ask(0) : m_board.Open(CityDefence);
}

// ---- the attacks around the present one

void CD_GuildDefendFrame::_updateEntranceList() {
    const auto [next, first, last] = progress();
    // The middle gate is the attack that matters to the player now: the oldest unclaimed one,
    // otherwise the next, but at most the last in the table. With next 5, first 4 and last 20, the
    // gates are 3, 4 and 5, and 5 is grey. With next and first at 21, they are 19, 20 and 21, and
    // 21 is hidden because the table lacks it.
    const int middle = std::min({first, next, last});
    ForEach("CanvsMain.EntranceCanvas.Entrance%d", 0, 2, [=](D_Canvas& gate, int n) {
        const int level = middle - 1 + n;
        gate.setVisible(GetConsortiaDefend(u16(level)));
        gate.Text("Num", "%d", level);
        gate.Grey("bg", level > middle);
    });
}

void CD_GuildDefendFrame::_updateReporterCanvas() {
    const ConsortiaDomainInfo& domain = alliance()->domain;
    auto& panel = *Get<D_Canvas>(Reporter);
    // A replayId of 0 means that there is no report, so the panel shows only its tip.
    const bool isThere = domain.replayId;
    panel.Visible({{"EmptyTip", !isThere}, {"PassTitle", isThere}, {"PassNum", isThere}, {"Time", isThere}});
    panel.Enable("ImgPlay", isThere);
    if (!isThere) return;
    const time_t when = domain.reportTime;
    // localtime returns a buffer that its next call overwrites, so the result is copied. It counts
    // years from 1900 and months from 0, which the text below makes up for.
    const tm local = *localtime(&when);
    panel.Text("PassNum", "%d", int{domain.reportLevel});
    panel.Text("Time", "%d/%d/%d %02d:%02d", local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour,
               local.tm_min);
}

// ---- rewards

static void showReward(D_Canvas& cell, const TypeResInfo& reward) {
    // Needed because _updateFRewardCanvas hides each cell before it decides whether a reward
    // belongs there.
    cell.setVisible(true);
    ShowCityReward(cell, reward, CD_GuildDefendFrame::m_pThis);
    cell.Text("LabelNum", "%d", int{reward.amount});
}

void CD_GuildDefendFrame::_updateDailyCanvas() {
    const ConsortiaDomainInfo& domain = alliance()->domain;
    auto& panel = *Get<D_Canvas>(Daily);
    // With a rewardLevel the reward of that attack can be collected. At 0 the panel shows what the
    // highest attack held off brings, with the button disabled: a defenceLevel of 5 shows attack
    // 4.
    const int level = domain.rewardLevel ? domain.rewardLevel : domain.defenceLevel - 1;
    const ConsortiaDefend* held = GetConsortiaDefend(u16(level));
    panel.Visible("ItemCanvas", held);
    if (held) showReward(*panel.Get<D_Canvas>("ItemCanvas"), held->Everyday1);
    panel.Enable("BtnGetDaily", held && domain.rewardLevel);
}

void CD_GuildDefendFrame::_updateFRewardCanvas() {
    const auto [next, first, last] = progress();
    // With last 20, next 21 and first 20 one reward is still waiting; only when first is 21 too
    // does the tip that all is passed appear.
    const bool isRewarded = first >= next, isOver = isRewarded && next > last;
    auto& panel = *Get<D_Canvas>(First);
    panel.Visible({{"Title", !isOver},
                   {"PassAllTip", isOver},
                   {"BtnGetFReward", !isRewarded},
                   {"BtnChallenge", isRewarded && !isOver}});
    const int attempts = StaticDB::GetCorpsSettings().BattleNUM;
    // Never below 0, should more challenges be counted than the settings allow.
    const int left = std::max(attempts - alliance()->domain.challengesToday, 0);
    panel.Text("BtnChallenge.Times", "%d/%d", left, attempts);
    panel.Enable("BtnChallenge", left > 0);
    panel.Enable("BtnGetFReward");
    // An unclaimed reward comes first; once all are claimed, the cells show what the next attack
    // would bring.
    const ConsortiaDefend* attack = isOver ? nullptr : GetConsortiaDefend(u16(isRewarded ? next : first));
    panel.ForEach("ItemCanvas%d", 0, 1, [&](D_Canvas& cell, int n) {
        cell.setVisible(false);
        if (attack && n < int(attack->Reward.size())) showReward(cell, attack->Reward[n]);
    });
}

// Says for which rewards there is no room.
bool CD_GuildDefendFrame::_hasRoomFor(const std::vector<TypeResInfo>& rewards) {
    // Items are collected and checked together, as each might fit into the bag alone but not all
    // of them. Other goods are checked one by one, and the first full store ends the check with
    // its message.
    std::vector<ItemInfo> items;
    for (const TypeResInfo& reward : rewards) {
        if (reward.kind == GoodsKind::Item)
            items.push_back({u16(reward.id), u16(reward.amount)});
        else if (IsPlayerRewardTypeResFull(u8(reward.kind), u32(reward.amount)))
            return ShowMsg(Phrase::StoresFull), false;
    }
    const ADDITEM_ERROR error = CItemMgr::m_pThis->CheckAddBunchItemToBagValid(items);
    if (error) CItemMgr::m_pThis->ShowAddItemErrorTip(error, this, false);
    return !error;
}

void CD_GuildDefendFrame::_getDaily() {
    const int level = alliance()->domain.rewardLevel;
    const ConsortiaDefend* held = level ? GetConsortiaDefend(u16(level)) : nullptr;
    // Without a rewardLevel, or without room, nothing is sent.
    if (held && _hasRoomFor({held->Everyday1})) RequestGuildDefendGetReward(level, DefendReward_Daily);
}

void CD_GuildDefendFrame::_getFirst() {
    // Claims one attack at a time, the oldest first: with next 5 and first 3, this asks for 3, and
    // 4 remains for another click.
    const auto [next, first, last] = progress();
    const ConsortiaDefend* held = first < next ? GetConsortiaDefend(u16(first)) : nullptr;
    if (held && _hasRoomFor(held->Reward)) RequestGuildDefendGetReward(first, DefendReward_First);
}

// ---- battles

void CD_GuildDefendFrame::_startFight() {
    constexpr int OnlyTheLeader = 115126;
    if (!my<Player_Domain>()->HaveConsortiaAuthority(Alliance_Defend)) return ShowMsg(OnlyTheLeader);
    // The same level that progress() calls next, so the fight is the one whose reward the panel
    // shows.
    GetConsortiaPlayer()->MyRequestGuildDefend(alliance()->domain.defenceLevel);
}

void CD_GuildDefendFrame::ReplayBack(int failed) {
    // The interlude ends in either case; only a failed replay brings this frame back, with a
    // message.
    InterludeFrame::m_pThis->PlayEnd(0.3f);
    if (!failed) return;
    Show();
    ShowMsg(Phrase::NoVideo);
}

// ---- the ranking by attacks held off, and by time

void CD_GuildDefendFrame::_fillRank(D_Canvas& row, const Ranked& alliance) {
    constexpr int LongestTime = 1'199'999;
    const int ms = std::max(alliance.value, 0);
    row.Text("LabelRankNum", "%d.", alliance.rank);
    row.Text("LabelName", alliance.secondName);
    row.Visible("LabelTime", ms <= LongestTime);
    // The value is in milliseconds, and tenths are cut off, not rounded: 83456 gives 01:23.4.
    // Times of 20 minutes or more are hidden by the line above.
    row.Text("LabelTime", "%02d:%02d.%01d", ms / 60'000, ms % 60'000 / 1000, ms % 1000 / 100);
    row.Text("LabelRecordNum", "%d", int(alliance.secondValue));
}
