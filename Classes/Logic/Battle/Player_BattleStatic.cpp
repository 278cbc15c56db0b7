/*
 * Joins the server's parallel arrays of ids and entries into one list for each side; a new message
 * replaces both lists.
 */
#include "Classes/Logic/Battle/Player_BattleStatic.h"

using Record = MSG_REQUEST_BATTLE_STATIC;

static std::vector<HeroInBattle> heroesOf(const Record::Side side, const Record::BaseIds ids, size_t count) {
    std::vector<HeroInBattle> heroes;
    // The count comes from the message, so Room caps it before it indexes the arrays.
    for (size_t i = 0; i < std::min(count, Record::Room); ++i) heroes.push_back({ids[i], side.entries[i]});
    return heroes;
}

void Player_BattleStatic::Server_RespBattleStatic(const MSG_RESP_BATTLE_STATIC* message) {
    m_own = heroesOf(message->own, message->ownIds, message->ownCount);
    m_others = heroesOf(message->others, message->otherIds, message->otherCount);
}

void Player_BattleStatic::Clear() {
    m_own.clear();
    m_others.clear();
}
