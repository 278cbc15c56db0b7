// War for the Forts while it is on, whatever the time at the server.
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Forts/TerritoryBattleWatchFrame.h"
#include "Classes/UI/Forts/TerritoryEnrollFrame.h"
#include "Classes/UI/Forts/TerritoryFrame.h"
#include "Classes/UI/Forts/TerritoryHelpFrame.h"
#include "Classes/UI/Forts/TerritoryItemInfoFrame.h"
#include "Classes/UI/Forts/TerritoryRankNewFrame.h"
#include "Classes/UI/Forts/TerritoryRankRewardFrame.h"
#include "Classes/UI/Forts/TerritoryResultFrame.h"
#include "Classes/UI/Forts/Ty_UI_Fort.h"
#include "desktop/studio/Shots.h"
#include "uitoolkit/D_Canvas.h"

// The user's own alliance, which is also the first in the list below.
constexpr int HearthAndHome = 2;
// The names below follow the same order, and an index from 0 to 3 means the same alliance
// throughout.
constexpr u32 Alliances[] = {HearthAndHome, 101, 102, 103};
constexpr const char* Names[] = {"Hearth and Home", "Open Door", "Tall Ships", "The Long Table"};

static ConsortiaTerritoryMgr* war() { return ConsortiaTerritoryMgr::m_pThis; }

// Writes an entry into a message's bytes, where first is the offset of the list and place the
// index in it. The step is the size of the entry's type, so passing another type would shift
// everything after place 0. The range isn't checked.
template <class Message, class Entry>
static void put(Message& message, size_t first, size_t place, const Entry& entry) {
    std::memcpy(message.bytes + first + place * sizeof entry, &entry, sizeof entry);
}

// The pointers belong to the player; only the vector is new.
static std::vector<Hero*> heroes() {
    std::vector<Hero*> all;
    GetMainPlayer()->GetSortedHeroes(all);
    return all;
}

static void tellTime() {
    MSG_RESP_TERRITORY_TIME time{};
    time.isThere = 1;
    time.seconds = 1104;
    time.stage = Territory_Running;
    time.enrolled = {4, 5, 3};
    war()->Server_RespTerritoryTime(&time);
}

static void tellScores() {
    MSG_RESP_TERRITORY_BATTLEFIELDINFO scores{};
    constexpr u32 Points[] = {1240, 1710, 430, 880};
    // The points stand in the order of the alliances, so the user's own comes second with 1240
    // after 1710.
    for (size_t i = 0; i < 4; ++i) put(scores, 16, i, ConsortiaBattlefieldInfo{Alliances[i], Points[i]});
    war()->Server_RespTerritoryInfo(&scores);
}

// Sends three lineups made from the player's own heroes, one at a fort, one on its way from fort 2
// to fort 3, and one at fort 5.
static void tellLineUps() {
    constexpr u8 Places[][3] = {{1, 0, 0}, {2, 3, 7}, {5, 0, 0}};  // fort, target, seconds
    MSG_RESP_TERRITORY_LINEUP lineups{};
    MSG_RESP_TERRITORY_LINEUP_PETINFO pets{};
    lineups.isThere = 1;
    lineups.count = pets.count = 3;
    const std::vector<Hero*> all = heroes();
    // Runs on across the lineups, so no hero stands in two of them.
    size_t next = 0;
    for (u8 i = 0; i < 3; ++i) {
        TerritoryLineup lineup{};
        lineup.index = i;
        lineup.fort = Places[i][0];
        lineup.target = Places[i][1];
        lineup.seconds = Places[i][2];
        // Stops at three heroes or when none are left, so a player with four gets lineups of
        // three, one and none.
        for (; lineup.count < 3 && next < all.size(); ++next) {
            TerritoryPlace& place = lineup.heroes[lineup.count++];
            place.hero = u8(all[next]->id);
            // The count has already grown by one, which gives the cells 2, 4 and 6.
            place.cell = u8(2 * lineup.count);
        }
        put(lineups, 18, i, lineup);
    }
    // The next hero left over counts as dead; if all are placed there is none.
    lineups.deadCount = next < all.size();
    if (lineups.deadCount) lineups.dead[0] = u8(all[next]->id);
    // The pets are told first, with the same count as the lineups that follow.
    war()->RespTerritoryLineupPetinfo(&pets);
    war()->RespTerritoryLineUp(&lineups);
}

static void tellMap() {
    // Fort ids start at 1, so the first owner is never read. An owner of 0 means nobody, and other
    // numbers are one more than the index of the alliance: fort 4 has 3, which is Alliances[2].
    constexpr u8 Camps[] = {1, 16, 4, 13}, Owners[] = {0, 1, 1, 0, 3, 1, 0, 2, 3, 2, 0, 4, 2, 0, 4, 4, 2};  // by fort
    MSG_RESP_TERRITORY_ENTER entered{};
    entered.isThere = 1;
    entered.map = 1;
    entered.rally = 6;
    entered.allianceCount = 4;
    entered.fortCount = 16;
    entered.revivals = 1;
    entered.interval = 60;
    entered.nextRevival = 420;
    for (size_t i = 0; i < 4; ++i) {
        TerritoryConsortia alliance{
            .id = Alliances[i], .name = {}, .banner = u8(i + 1), .camp = Camps[i], .filler38 = {}};
        std::string_view(Names[i]).copy(alliance.name.data(), alliance.name.size() - 1);
        // The forts begin at 196, which leaves 160 bytes for four alliances. An entry of more than
        // 40 bytes would be partly overwritten by them.
        put(entered, 36, i, alliance);
    }
    for (u8 id = 1; id <= 16; ++id) {
        const u32 owner = Owners[id] ? Alliances[Owners[id] - 1] : 0;
        MsgTerritoryFort fort{
            .id = id, .inBattle = id == 6 || id == 11, .countdown = 0, .filler3 = 0, .attacker = 0, .owner = owner};
        // Fort 6 is attacked by the second alliance and fort 11 by the user's own.
        if (fort.inBattle) fort.attacker = id == 6 ? Alliances[1] : Alliances[0];
        if (id == 7) fort.countdown = 8;
        // Ids are counted from 1 but places in the message from 0.
        put(entered, 196, id - 1u, fort);
    }
    war()->RespTerritoryEnter(&entered);
}

// Brings the war onto the screen. The replies go straight to the manager in a fixed order: the
// time, then the map, then the lineups, and the scores once the frame is there.
static void enter() {
    shots::joinAlliance();
    tellTime();
    *war() = {};
    // The manager has just been put back to its initial state, which also drops the time told
    // before, so it is told again.
    tellTime();
    war()->OnTYEnterForeground();
    tellMap();
    tellLineUps();
    // The frame isn't opened here but comes up in answer to the replies, so the code waits for it.
    shots::waitFor([] { return TerritoryFrame::m_pThis->IsShow(); });
    shots::play(1);
    tellScores();
    shots::play(0.5f);
}

template <class Screen>
static void openOverMap() {
    enter();
    Screen::m_pThis->Show(true);
    shots::play(1);
}

// Both kinds of ranking and the final result share these rows. They fall from 34 attacks and 2400
// points to 13 and 870, so ranks 1 to 4 agree with the points.
static TerritoryConsortiaRanker ranker(size_t i) {
    TerritoryConsortiaRanker one{};
    one.id = Alliances[i];
    std::string_view(Names[i]).copy(one.name.data(), one.name.size() - 1);
    one.attack = u32(34 - 7 * i);
    one.points = u32(2400 - 510 * i);
    one.banner = one.rank = u8(i + 1);
    return one;
}

static void rankMembers() {
    openOverMap<TerritoryRankNewFrame>();
    MSG_RESP_TERRITORY_BATTLEFIELD_RANK page{};
    page.allianceCount = 4;
    page.total = 8;
    page.ownRank = 3;
    for (size_t i = 0; i < 4; ++i) put(page, 24, i, ranker(i));
    const auto member = [](size_t i) {
        TerritorySelfRanker one{};
        // The third member is the user, in agreement with ownRank, and the same entry is sent
        // again as the user's own row.
        one.user = i == 2 ? GetUserId() : i64(20000 + i);
        ("Marshal " + std::string(1, char('A' + i))).copy(one.name.data(), one.name.size() - 1);
        one.attack = u32(21 - 2 * i);
        one.points = u32(210 - 20 * i);
        one.head.avatar = u16(11 + 10 * i);
        one.alliance = HearthAndHome;
        return one;
    };
    for (size_t i = 0; i < 8; ++i) put(page, 232, i, member(i));
    page.own = member(2);
    war()->Server_RespTerritoryBattleFieldRank(&page);
    shots::play(0.5f);
}

static void rankAlliances() {
    rankMembers();
    // The page of alliances is sent after its tab has been chosen and had time to open.
    shots::tap(TerritoryRankNewFrame::m_pThis->GetControl("#TabList.BtnAlliance"));
    shots::play(1);
    MSG_RESP_TERRITORY_CONSORTIA_RANK page{};
    page.count = 4;
    for (size_t i = 0; i < 4; ++i) put(page, 24, i, ranker(i));
    war()->Server_RespTerritoryConsortiaRank(&page);
}

// Plays a battle at fort 6 until it has reached the given status or a later one.
static void watch(E_TerritoryBattleStatus until) {
    constexpr u8 Fort = 6;
    enter();
    MSG_RESP_TERRITORY_WATCHEX answer{};
    answer.fort = Fort;
    answer.count = answer.isFinal = 1;
    TerritoryBattleVideoEx& video = answer.video;
    video.attacker = Alliances[1];
    video.defender = Alliances[0];
    video.id = video.seed = 7;
    // The two names lie 32 bytes apart and take at most 31, so a zero is left after each.
    std::string_view("Marshal Oakes").copy(reinterpret_cast<char*>(video.bytes) + 16, 31);
    std::string_view("Wick").copy(reinterpret_cast<char*>(video.bytes) + 48, 31);
    video.attackersLeft = 1;
    video.defendersLeft = 3;
    video.attackerCount = video.defenderCount = 4;
    for (u8 i = 0; i < 8; ++i) {
        TerritoryHero hero{};
        hero.id = u8(i + 1);
        hero.baseId = u16(10 * (i + 1) + 7);
        hero.level = u8(i < 4 ? 60 : 54);
        hero.skillLevel = 3;
        hero.position = u8(2 * (i % 4) + 1);
        // The first four heroes attack and the last four defend, each side with its own list.
        // Within a side the positions are 1, 3, 5 and 7, so hero 5 of the eight is again at place
        // 0, position 1.
        put(video, i < 4 ? 92 : 476, i % 4, hero);
    }
    // The request goes first, so that the manager is expecting the answer given right after it.
    war()->MyRequestTerritoryWatch(Fort);
    war()->RespTerritoryWatch(&answer);
    shots::waitFor([=] { return TerritoryBattleWatchFrame::m_pThis->GetStatus() >= until; });
    shots::play(1);
}

static const Shot s_shots[] = {
    {"TerritoryFrame", enter},
    {"TerritoryFrame.menu",
     [] {
         enter();
         shots::tap(shots::need(TerritoryFrame::m_pThis->GetFort(6))->GetWidget());
         shots::play(1);
     }},
    {"TerritoryFrame.garrisons",
     [] {
         enter();
         MSG_RESP_TERRITORY_FORTINFO info{};
         info.count = 12;
         for (u8 i = 0; i < info.count; ++i)
             put(info, 18, i, FortInfo{u8(i + 2), u8(i == 4 || i == 9 ? 5 : 0), u8(3 + i)});
         war()->RespTerritoryFortInfo(&info);
         shots::play(0.3f);
     }},
    {"TerritoryFormationFrame",
     [] {
         std::map<Hero*, int> levels;
         for (Hero* hero : heroes()) {
             levels[hero] = hero->level;
             // This comes before enter, which sends the lineups, and the old levels are kept to be
             // put back at the end.
             hero->level = std::max<int>(hero->level, 100);  // others may not fight here
         }
         enter();
         war()->GotoTerritoryFormation();
         shots::play(1);
         const ArenaScene* scene = SceneManager::GetInstance()->GetTerritoryScene(16);
         const int cell = shots::need(war()->GetTerritoryLineup(0))->heroes[0].cell;
         // Cells in a lineup are counted from 1 and here from 0, so the first hero's cell 2
         // becomes 1.
         scene->touched(0, 0, scene->GetCellTypeInfoByCamp(0, cell - 1));  // chooses the hero who stands there
         shots::play(0.5f);
         // The heroes are the player's own objects, so their true levels must return for whatever
         // is shown next.
         for (auto [hero, level] : levels) hero->level = decltype(hero->level)(level);
     }},
    {"TerritoryItemInfoFrame",
     [] {
         enter();
         war()->GotoTerritoryFormation();
         shots::play(1);
         TerritoryItemInfoFrame::m_pThis->Show();
         shots::play(0.5f);
     }},
    {"TerritoryBattleWatchFrame", [] { watch(TerritoryBattle_Battle); }},
    {"TerritoryBattleWatchFrame.end",
     [] {
         // The battle is left at its preparation and moved straight to the end, so it needn't be
         // played through.
         watch(TerritoryBattle_Prepare);
         shots::need(TerritoryBattleWatchFrame::m_pThis->GetRoot());
         TerritoryBattleWatchFrame::m_pThis->ChangeStatus(TerritoryBattle_End);
         shots::play(1);
     }},
    {"TerritoryEnrollFrame",
     [] {
         // Enrolling needs the time but not the map, so enter isn't called.
         tellTime();
         TerritoryEnrollFrame::m_pThis->Show(nullptr);
         shots::play(0.5f);
     }},
    {"TerritoryHelpFrame", [] { TerritoryHelpFrame::m_pThis->Show(nullptr); }},
    {"TerritoryRankNewFrame", rankMembers},
    {"TerritoryRankNewFrame.alliances", rankAlliances},
    {"TerritoryRankRewardFrame", openOverMap<TerritoryRankRewardFrame>},
    {"TerritoryResultFrame",
     [] {
         enter();
         MSG_RESP_TERRITORY_RESULT result{};
         result.isThere = 1;
         result.count = 4;
         // The result uses the same four rows as the rankings, though its list starts at 20.
         for (size_t i = 0; i < 4; ++i) put(result, 20, i, ranker(i));
         war()->RespTerritoryResult(&result);
         shots::play(1.5f);
     }},
};
