/*
 * Joins texts that the server sends in pieces and files them by kind, either as one text or as
 * three parts. The first piece opens the buffer, later ones are appended, and the last one hands
 * the result to store. There is one buffer for all kinds, so a new first piece discards an
 * unfinished text. The locked heroes take a way of their own: they go into the user's cached data
 * and onto the hero objects.
 */
#include "Classes/Logic/Hero/Player_LocalTeam.h"

#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "localdata/UserLocalData.h"
#include "localdata/UserSettings.h"

template Player_LocalTeam* my();

namespace {

struct T_LocalTeamData {
    std::string text;
    std::vector<std::string> parts;
};

}  // namespace

static struct {
    std::map<int, T_LocalTeamData> teams;  // by kind
    bool receiving = false;
    std::string buffer;  // the pieces received so far
} s_texts;

void Player_LocalTeam::_clearLocalTeams() { s_texts = {}; }

constexpr int kThreeParts[] = {ULD_TEAM_DEFEND,
                               ULD_BEST3,
                               ULD_SAND_TABLE_TEAM,
                               ULD_TEAM_DUNGEON,
                               ULD_WORLD_BOSS_ONE,
                               ULD_CAMP_DUNGEON_TEAM,
                               ULD_CAMP_DUNGEON_PLUS_TEAM,
                               ULD_NGB};
constexpr int kOneText[] = {ULD_RACING,          ULD_CLEAN_HERO,           ULD_BOSS_HERO,   ULD_WORLD_BOSS_HERO,
                            ULD_LEAGUE_HERO,     ULD_CAMP_BOSS_HERO,       ULD_HERO,        ULD_TD_HERO,
                            ULD_HERO_PREFERENCE, ULD_HOLY_FIRE_FIRST_TEAM, ULD_NEW_TD_HERO, ULD_EMS_BOSS_HERO};
constexpr int kLockedHeroes = 38;

static void store(int kind, int part, i64 user) {
    // The callee reads the ids from the shared buffer, so this must happen before the buffer is
    // cleared.
    if (kind == kLockedHeroes) return my<Player_LocalTeam>()->UpdateLockHeroFromServer(user);
    if (std::ranges::count(kOneText, kind)) {
        s_texts.teams[kind].text = s_texts.buffer;
        if (kind == ULD_HERO_PREFERENCE) UserLocalData::s_pInstance->ServerStrToHeroPrefer(s_texts.buffer);
    }
    if (std::ranges::count(kThreeParts, kind) && part >= 1 && part <= 3) {
        // Parts are numbered from 1, so part 3 goes to index 2. The other two keep their texts.
        s_texts.teams[kind].parts.resize(3);
        s_texts.teams[kind].parts[part - 1] = s_texts.buffer;
    }
}

void Player_LocalTeam::Server_RespLocalTeam(MSG_REQUEST_UPDATE_LOCAL_TEAM* message) {
    if (message->user != GetUserId()) return;
    // An empty text ends the reception but leaves what was stored earlier.
    if (!message->textLength) {
        s_texts.receiving = false;
        return;
    }
    if (message->piece == 1) {
        s_texts.receiving = true;
        s_texts.buffer.clear();
        // Makes the entry exist from the first piece on, so the getters may return empty texts for
        // a kind that is still arriving.
        s_texts.teams[message->kind].parts.resize(3);
    }
    // Drops pieces whose beginning wasn't received.
    if (!s_texts.receiving) return;
    s_texts.buffer += message->text();
    if (message->last != 1) return;
    store(message->kind, message->part, message->user);
    s_texts.receiving = false;
    s_texts.buffer.clear();
}

const std::string* Player_LocalTeam::GetStrTeamData(int kind) {
    const auto found = s_texts.teams.find(kind);
    return found == s_texts.teams.end() ? nullptr : &found->second.text;
}

std::vector<std::string> Player_LocalTeam::GetVecTeamData(int kind) {
    const auto found = s_texts.teams.find(kind);
    return found == s_texts.teams.end() ? std::vector<std::string>{} : found->second.parts;
}

void Player_LocalTeam::UpdateLockHeroFromServer(i64 user) {
    std::set<i32>& locked = g_mapUserCacheData[user].lockedHeroes;
    locked.clear();
    for (int id : SplitStdStringInt(s_texts.buffer, ";"))
        if (id > 0) locked.insert(id);
    // Sets the flag on each hero in both directions, so that a lock missing from the server's list
    // is also taken off here.
    for (auto [id, hero] : GetMainPlayer()->GetHeroList()) hero->locked = locked.contains(hero->id);
}

void Player_LocalTeam::SaveLockHeroToServer() {
    std::string text;
    // Ids 12 and 40 give "12;40;", in ascending order because they come from a set.
    for (i32 id : g_mapUserCacheData[GetUserId()].lockedHeroes) text += std::to_string(id) + ";";
    RequestUpdateLocalTeam(kLockedHeroes, 1, text.c_str());
}
