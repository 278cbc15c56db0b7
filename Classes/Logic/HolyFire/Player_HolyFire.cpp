/*
 * Keeps the player's picture of the Holy Fire from the server's messages and tells the screens
 * when it changes. Server_RespFlameInfoNew sets the stage and its clock, Update counts that clock
 * down each second and asks for the next stage, and the other handlers fill the lists of heroes,
 * alliances, reports and layouts. Lists in several parts are emptied by the part marked first, and
 * listeners hear of them at the last. The stage decides which answers reach the defence screen,
 * and whether a lent hero still counts as lent.
 */
#include "Classes/Logic/HolyFire/Player_HolyFire.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/HolyFire/HolyFireSecondVistFrame.h"

// The fresh object starts in the closed stage, because m_info is initialised by _closed, so Update
// asks for nothing until the server names a stage.
static const AtLogin s_clear([] { *Player_HolyFire::m_pThis = {}; });
static const EachSecond s_update([](float seconds) { Player_HolyFire::m_pThis->Update(seconds); });
static const OnConsortiaNews s_out({News_Out}, [](const auto&) { Player_HolyFire::m_pThis->LeaveAlliance(); });

MSG_RESP_FLAME_INFO_NEW Player_HolyFire::_closed() {
    MSG_RESP_FLAME_INFO_NEW info{};
    info.stage = HolyFire_Closed;
    info.difficulty = info.NoDifficulty;
    return info;
}

// After a stage's end the server is asked for the next one until it tells it. Not too often while it doesn't answer: of
// a silent connection only a limited number of requests is kept, and without them it can't be resumed.
void Player_HolyFire::Update(float seconds) {
    constexpr float Patience = 10;
    m_left = std::max(m_left - seconds, 0.f);
    m_untilAsked = std::max(m_untilAsked - seconds, 0.f);
    // Both clocks must have run out. If a stage ends and no answer comes, the next request follows
    // 10 seconds later; an answer sets m_untilAsked to 0, so the new stage's end is asked for
    // without that delay.
    if (m_left > 0 || m_untilAsked > 0 || GetStage() < HolyFire_Climb || GetStage() >= HolyFire_Closed) return;
    m_untilAsked = Patience;
    RequsetFlameInfoNew(Flame_Overview, 0, 0);
}

// The player's heroes are free again, and the arranged defence no longer has an alliance.
void Player_HolyFire::LeaveAlliance() {
    m_usable.clear();
    m_allies.clear();
    m_defenders.clear();
    m_records.clear();
    m_layouts.clear();
    const MSG_RESP_FLAME_INFO_NEW closed = _closed();
    // Goes through the server's handler, so that an arranging screen is left and the listeners are
    // told just as when the server closes the stage.
    Server_RespFlameInfoNew(&closed);
    NC::Notify(HolyFireHeroesChanged);
}

static void showAlly(const MSG_BATTLE_HERO_INFO& ally) {
    ChatHeroInfoFrame::m_pThis->Show(ally);
    ChatHeroInfoFrame::m_pThis->SetImageAllyVisible(true);
}

void Player_HolyFire::Server_RespFlameInfoNew(const MSG_RESP_FLAME_INFO_NEW* message) {
    constexpr int Refused = 36287, TakesNoPart = 36281, Lent = 36283;
    m_info = *message;
    m_left = float(m_info.seconds);
    m_untilAsked = 0;
    const E_Game_State state = GameLogic::m_pThis->GetState();
    const bool isArranging = state == State_Editing || state == State_HolyFireEditing;
    // The layout can only be arranged in the defence stage, so an editor that is still open when
    // the stage changes is left.
    if (isArranging && GetStage() != HolyFire_Defence) HolyFireSecondVistFrame::m_pThis->Leave();
    if (auto* hall = BattleEntraceFrame::m_pThis.Shown()) hall->Reflash(Function_HolyFire);
    const bool isHeard = BattleEntraceFrame::m_pThis.Shown() || HolyFireFrame::m_pThis.Shown();
    // The second check runs only if the first refused nothing, so the player gets at most one of
    // the two reasons.
    if (isHeard && m_info.kind != Flame_Silent && GetStage() < HolyFire_Closed)
        Refuse(m_info.result == 1, Refused) || Refuse(!m_info.takesPart, TakesNoPart);
    if (!m_info.result && m_info.kind == Flame_Lend && GetStage() == HolyFire_Climb) ShowMsg(Lent);
    if (!m_info.result && m_info.kind == Flame_Ally && GetStage() != HolyFire_Defence) {
        m_records[m_info.ally.id] = m_info.ally;
        showAlly(m_info.ally);
    }
    NC::Notify(HolyFireChanged);
}

void Player_HolyFire::Server_RespFlameDataSync(const MSG_RESP_FLAME_DATA_SYNC* message) {
    // Heroes who aren't in the new list become free again, since IsCanAtk takes a missing entry
    // for a free hero.
    m_usable.clear();
    for (const u16 hero : message->used()) m_usable[hero] = false;
    m_info.attacks = message->attacks;
    m_info.fires = u16(message->fires);
    m_info.flames = message->flames;
    m_info.level = message->level;
    NC::Notify(HolyFireHeroesChanged);
    NC::Notify(HolyFireChanged);
}

// ---- heroes

bool Player_HolyFire::IsAllyHero(int hero) const { return GetStage() < HolyFire_Over && m_info.lentHero == hero; }

bool Player_HolyFire::IsCanAtk(int hero) const {
    // Lending and defending bar a hero whatever his mark in m_usable says.
    if (IsAllyHero(hero) || IsDefHero(hero)) return false;
    const auto mark = m_usable.find(hero);
    return mark == m_usable.end() || mark->second;
}

const MSG_BATTLE_HERO_INFO* Player_HolyFire::GetAssistHeroInfoById(int hero) const { return Find(m_records, hero); }

Hero* MakeHero(const FlameAssistHero& ally) {
    auto* hero = GameObjectManager::m_pThis->Create<Hero>(ally.baseId);
    if (!hero) return nullptr;
    hero->id = ally.id;
    hero->level = ally.level;
    hero->SetTalentID(ally.talent);
    hero->SetTopLevel(ally.topLevel);
    return hero;
}

void Player_HolyFire::Server_RespFlameAssistHeroInfo(const MSG_RESP_FLAME_ASSIST_HERO_INFO* message) {
    if (message->isFirst == 1) m_allies.clear();
    for (const FlameAssistHero ally : message->heroes()) {
        m_allies.push_back(ally);
        // Lent heroes share this map with the player's own, so IsCanAtk answers for both by id
        // alone.
        m_usable[ally.id] = ally.isFree == 1;
    }
    // Told only after the last part, so that the screens don't draw half a list.
    if (message->isLast == 1) NC::Notify(HolyFireHeroesChanged);
}

void Player_HolyFire::Server_RespFlameHeroInfo(const MSG_RESP_FLAME_HERO_INFO* message) {
    // The same message serves for other users' defences. Those go to the defence screen alone and
    // must not touch the player's own marks and defenders.
    if (message->owner != GetUserId()) {
        if (GetStage() == HolyFire_Defence) HolyFireSecondVistFrame::m_pThis->Server_RespFlameHeroInfo(message);
        return;
    }
    for (const u16 hero : message->used()) m_usable[hero] = false;
    // The message names the whole defence, so the former set goes. The records stay, because they
    // also hold heroes who don't defend, such as allies looked at.
    m_defenders.clear();
    for (const MSG_BATTLE_HERO_INFO& hero : message->heroes()) {
        m_defenders.insert(hero.id);
        m_records[hero.id] = hero;
    }
    NC::Notify(HolyFireHeroesChanged);
}

// ---- other alliances

void Player_HolyFire::Server_RespFlameGuildInfo(const MSG_RESP_FLAME_GUILD_INFO* message) {
    if (message->isFirst == 1) m_targets.clear();
    for (const MsgFlameGuildInfo alliance : message->alliances()) m_targets.push_back(alliance);
    if (message->isLast == 1) NC::Notify(HolyFireTargetsChanged);
}

void Player_HolyFire::Server_RespFlameGuildMemberInfo(const MSG_RESP_FLAME_GUILD_MEMBER_INFO* message) {
    // Members of several alliances gather here, as nothing is cleared for a new one. A later entry
    // for the same user replaces the earlier one.
    for (const MsgFlameGuildMemberInfo member : message->members()) m_members[member.user] = member;
    NC::Notify(HolyFireMembersCame, message);
}

const MsgFlameGuildMemberInfo* Player_HolyFire::GetUserInfo(i64 user) const { return Find(m_members, user); }

void Player_HolyFire::Server_RespFlameReport(const MSG_RESP_GVG_FLAME_REPORT* message) {
    if (message->isFirst == 1) m_reports.clear();
    for (const MSG_GVG_FLAME_REPORT_TEMP report : message->reports()) m_reports.push_back(report);
    if (message->isLast != 1) return;
    // Turned round only once the list is complete; doing so after each part would mix up the
    // order.
    std::ranges::reverse(m_reports);
    NC::Notify(HolyFireReportsChanged);
}

const MSG_GVG_FLAME_REPORT_TEMP* Player_HolyFire::GetReportInfoByUser(i64 user) const {
    // With the newest report first, the search finds the user's latest one.
    const auto found =
        std::ranges::find_if(m_reports, [=](const MSG_GVG_FLAME_REPORT_TEMP& report) { return report.user == user; });
    return found == m_reports.end() ? nullptr : &*found;
}

// ---- the defence

const std::vector<BuildInfoEntry>& Player_HolyFire::GetLayout(i64 user) const {
    static const std::vector<BuildInfoEntry> s_none;
    // The user's layout is tried first, then the player's own. The result is a reference, so the
    // empty list must be static to outlive the call.
    for (i64 owner : {user, GetUserId()})
        if (const auto* layout = Find(m_layouts, owner)) return *layout;
    return s_none;
}

// The server tells the player's layout only once, when the stage begins. Later changes are recorded here.
void Player_HolyFire::Arrange(const BuildingLayout& places) {
    // Only buildings that the layout already has are moved; places for other ids are ignored, and
    // with an unknown layout nothing happens.
    for (BuildInfoEntry& building : m_layouts[GetUserId()])
        if (const BuildingPosInfo* place = Find(places, building.id)) {
            building.x = u16(place->x);
            building.y = u16(place->y);
        }
}

void Player_HolyFire::Server_RespBattleBuildInfo(const MSG_RESP_BATTLE_BUILDINFO* message) {
    std::vector<BuildInfoEntry>& layout = m_layouts[message->owner];
    if (message->isFirst == 1) layout.clear();
    for (const BuildInfoEntry building : message->buildings()) layout.push_back(building);
    // The screen is told after the layout is stored, so it can already read the whole of it
    // through GetLayout.
    if (message->isLast == 1 && GetStage() == HolyFire_Defence)
        HolyFireSecondVistFrame::m_pThis->Server_RespBattleBuildInfo(message);
}

void Player_HolyFire::Server_RespFlameSetHeroBase(const MSG_RESP_FLAME_SETHEROBASE* message) {
    // The screen hears of a refusal too, so this comes before the check. The layout below changes
    // only on success.
    HolyFireSecondVistFrame::m_pThis->RespSetHeroInBuild(message);
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    for (BuildInfoEntry& building : m_layouts[GetUserId()])
        if (building.id == message->building) building.stored = message->hero;
    // A hero of 0 empties the building: it is written to stored above, but there is no record to
    // keep.
    if (message->hero > 0) m_records[message->hero] = message->record;
}
