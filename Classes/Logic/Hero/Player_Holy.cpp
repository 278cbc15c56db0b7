/*
 * Holds the player's relics, the state of the free draws and the cards, and brings them up to date
 * from the server's answers. Records pass through _take, which finds the relic, stores the record
 * and keeps its level and star within the tables; listeners are told afterwards, so they read the
 * new values. The relic entries are made once from the static table and then stay where they are,
 * since other code holds pointers to them. Draws and cards are simple copies of what the server
 * sent, aged by a timer or tied to the server's clock.
 */
#include "Classes/Logic/Hero/Player_Holy.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "Classes/UI/Relics/HolyCardFrame.h"
#include "Classes/UI/Relics/HolyFrame.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"

static const EachSecond s_count([](float seconds) {
    Player_Holy::m_pThis->LessenFreeResidueTime(seconds);
    if (auto* lottery = HolyLotteryFrame::m_pThis.Shown()) lottery->Update(seconds);
});
static const EachDay s_ask([] { Player_Holy::m_pThis->RequestHolyCardInfoDaily(); });

Player_Holy::Player_Holy() { NC::AddListener(PlayerCleared, this, &Player_Holy::Clear); }

void Player_Holy::Clear() {
    BattleHolyClear();
    for (auto& [id, relic] : m_relics) {  // reset in place, because open screens point to the relics
        // Resets only the HolyRecord part, so the pointer to the static info survives. The id
        // belongs to that part and is put back from the key.
        static_cast<HolyRecord&>(relic) = {};
        relic.id = u16(id);
        relic.drops.clear();
    }
    m_cards.clear();
    m_freeWait = 0;
    m_freeDraws = 0;
    m_ladder = {};
}

// ---- relics

std::map<i32, T_HeroHoly_Data>& Player_Holy::_relics() {
    // Filled at the first use. Clear leaves the entries in the map, so this loop doesn't run again
    // after a logout and the addresses stay valid.
    if (m_relics.empty())
        for (const auto& [id, info] : StaticDB::GetHeroHolyInfos()) {
            T_HeroHoly_Data& relic = m_relics[id];
            relic.id = id;
            relic.info = &info;
        }
    return m_relics;
}

const T_HeroHoly_Data* Player_Holy::GetHeroHolyData(int id) { return Find(_relics(), id); }

std::vector<const T_HeroHoly_Data*> Player_Holy::GetHeroHolysByQuality(u8 quality, u32 leastChips) {
    std::vector<const T_HeroHoly_Data*> found;
    for (const auto& [id, relic] : _relics())
        if (relic.star >= StaticDB::GetHeroHolySettings().StarLimit && relic.amount >= leastChips &&
            (!quality || relic.info->Quality == quality))
            found.push_back(&relic);
    return found;
}

bool Player_Holy::HasActivate() {
    return std::ranges::any_of(_relics(), [](const auto& entry) { return entry.second.CanActivate(); });
}

bool Player_Holy::GetHolyAttrAll(u32* out) {
    constexpr size_t Count = 7;
    // Zeroed before the feature check, so that the caller can read all seven values even when the
    // result is false.
    std::fill_n(out, Count, 0u);
    if (!Player_Power::m_pThis->IsFeatureOpen(Feature_Relics)) return false;
    for (const auto& [id, relic] : _relics()) {
        if (!relic.level) continue;
        for (const auto& [type, value] : StaticDB::GetHeroHolyAttr(*relic.info, relic.star, relic.level))
            out[type] += u32(value);
        const T_HeroHolyStarInfo& star = relic.GetStar();
        if (star.BufferType) continue;
        const auto passives = star.GetPassives();
        // The position of the first passive that isn't 0 chooses the attribute. With passives 0,
        // 0, 5 the index is 2, so the star's passive value times the relic's stacks is added to
        // out[2].
        const auto raised = std::ranges::find_if(passives, [](i32 passive) { return passive != 0; });
        if (raised != passives.end()) out[raised - passives.begin()] += u32(star.GetPassive() * relic.stacks);
    }
    return std::any_of(out, out + Count, [](u32 value) { return value != 0; });
}

// Limits level and star to the tables' highest, because lookups would go past the end.
bool Player_Holy::_take(const HolyRecord& record) {
    const auto found = _relics().find(record.id);
    if (found == m_relics.end()) return false;
    T_HeroHoly_Data& relic = found->second;
    static_cast<HolyRecord&>(relic) = record;
    relic.level = u8(std::min<u16>(record.level, relic.info->MaxLv));
    // The highest star is the last index: six rows allow stars 0 to 5. The inner max keeps an
    // empty table at 0, where an unsigned 0 - 1 would wrap round to a huge limit.
    relic.star = u8(std::min<size_t>(record.star, std::max<size_t>(relic.info->stars.size(), 1) - 1));
    return true;
}

void Player_Holy::_take(const HolyDropRecord& drop) {
    const T_HeroHolyDrop* info = StaticDB::GetHeroHolyDrop(drop.id);
    // A drop doesn't name its relic; the drop table's MarkId does. Drops that are missing from the
    // table, or whose relic is unknown, are ignored.
    const auto relic = info ? _relics().find(info->MarkId) : m_relics.end();
    if (relic != m_relics.end()) relic->second.drops[drop.id] = drop;
}

void Player_Holy::Server_RespHolyInfo(MSG_RESP_HOLY_INFO* message) {
    for (const HolyRecord& relic : message->relics())
        if (_take(relic)) NC::Notify(HolyChanged, relic.id);
    NC::Notify(HolysChanged);  // also tells screens what was missed during a reconnection
}

void Player_Holy::Server_RespHolyDropInfo(MSG_RESP_HOLY_DROP_INFO* message) {
    for (const HolyDropRecord& drop : message->drops()) _take(drop);
}

void Player_Holy::Server_UpdateHolyInfo(MSG_UPDATE_HOLY_INFO* message) {
    enum { Level = 1, Star = 2 };
    constexpr int Stronger = 34331, NewStar = 160377, Awakened = 175128;
    // A set, so that an id which occurs several times in the message is announced once.
    std::set<u16> changed;
    bool hasAwakened = false;
    for (const HolyDropRecord& drop : message->drops()) {
        _take(drop);
        changed.insert(u16(drop.id));
    }
    for (const HolyRecord& record : message->relics()) {
        const T_HeroHoly_Data* relic = GetHeroHolyData(record.id);
        // Read before _take, because the pointer leads to the very entry that _take overwrites. An
        // unknown id leaves the pointer null, but then _take returns false and the loop moves on
        // before it is used.
        const int before = relic ? relic->star : 0;
        if (!_take(record)) continue;
        hasAwakened |= relic->star != before && relic->IsAwakened();
        changed.insert(record.id);
    }
    // Told only after the whole message is stored, so that a listener who looks at other relics
    // doesn't see a half-applied state.
    for (u16 id : changed) NC::Notify(HolyChanged, id);
    // An update can be spread over several messages; the toast and the general event wait for the
    // last one.
    if (message->isLast != 1) return;
    ToastFor(message->kind, {{Level, Stronger}, {Star, hasAwakened ? Awakened : NewStar}});
    NC::Notify(HolysChanged);
}

void Player_Holy::Server_RespHolyUpGrade(MSG_RESP_HOLY_UPGRAGE* message) {
    ToastFor(message->result, {{1, Phrase::TooLittle}});
}

void Player_Holy::Server_RespHolyActivate(MSG_RESP_HOLY_ACTIVATE* message) {
    const HolyRecord relic = message->relics()[0];
    ToastFor(message->result, {{0, 36632}, {2, Phrase::TooLittle}});
    if (message->result || !_take(relic)) return;
    NC::Notify(HolyChanged, relic.id);
    NC::Notify(HolysChanged);
}

// ---- draws

static void tellDraws() {
    if (auto* lottery = HolyLotteryFrame::m_pThis.Shown()) lottery->RefreshButtonInfo();
    if (auto* relics = HolyFrame::m_pThis.Shown()) relics->ReflashFree();
    GetSelfScene()->UpDateSmithyTask();
}

void Player_Holy::SetFreeResidueTime(int draws, int seconds) {
    m_freeDraws = draws;
    m_freeWait = float(std::max(seconds, 0));
    tellDraws();
}

void Player_Holy::LessenFreeResidueTime(float seconds) {
    // Stopping here at 0 makes the request below go out once, when the wait runs out, and not
    // again each second. It is skipped while free draws are left.
    if (m_freeWait <= 0) return;
    m_freeWait = std::max(m_freeWait - seconds, 0.f);
    if (!m_freeWait && !m_freeDraws) RequestHolyDrawInfo();
}

void Player_Holy::Server_RespHolyLoopDrawLottery(const MsgLoopDrawLottery& ladder) {
    m_ladder = {ladder.ready, ladder.draws, ladder.step};
    if (auto* lottery = HolyLotteryFrame::m_pThis.Shown()) lottery->RefreshButtonInfo();
}

void Player_Holy::Server_RespHolyDrawLottery(MSG_RESP_DRAW_LOTTERY* message) {
    HolyLotteryFrame* lottery = HolyLotteryFrame::m_pThis;
    // Only a successful draw that isn't silent takes this way. Failures and silent draws share the
    // second one, where result 0 can only mean a silent draw and gets its own message.
    if (!message->result && !message->isSilent) return lottery->Server_RespRefreshHolyLotteryInfo(message);
    lottery->Server_RespRefreshHolyLotteryInfo2(message);
    message->result
        ? ToastFor(message->result, {{2, Phrase::ThatWasAll}, {3, Phrase::BagFull}, {5, Phrase::MoreThanHeld}})
        : ShowMsg(Phrase::AlreadyCollected);
}

// ---- cards

bool Player_Holy::IsHolyCardRebate() const {
    return std::ranges::any_of(m_cards, [](const HolyCardInfo& card) { return card.IsRunning() && !card.IsClaimed(); });
}

void Player_Holy::RequestHolyCardInfoDaily() {
    // Without a running card nothing is asked.
    if (std::ranges::any_of(m_cards, &HolyCardInfo::IsRunning)) RequestHolyCardInfo();
}

void Player_Holy::Server_RespHolyCardInfo(MSG_RESP_HOLY_CARD_INFO* message) {
    constexpr int NotNow = 113;
    if (message->result) return ToastFor(message->result, {{4, NotNow}});
    ToastFor(message->operation, {{2, Phrase::EnjoyIt}});
    // Taken before the list is replaced, so that the city is refreshed only if the answer changes
    // whether a card pays.
    const bool before = IsHolyCardRebate();
    m_cards.clear();
    for (HolyCardInfo card : message->cards()) {
        // The server sends the seconds that are left; they become a point in server time. 3600
        // received at 1,000,000 is stored as 1,003,600. An end of 0 stays 0 and so remains
        // recognisable.
        if (card.end) card.end += u32(ServerNow());
        m_cards.push_back(card);
    }
    if (IsHolyCardRebate() != before) GetSelfScene()->UpDateSmithyTask();
    if (auto* screen = HolyCardFrame::m_pThis.Shown()) screen->Refresh();
}
