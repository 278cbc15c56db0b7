/*
 * Reads WorldKing.xml into one T_PvpKing: the settings from the root, then a session for each row,
 * with its rewards sorted by the TypeID of their group. Bags are the exception, as those of all
 * sessions go into one shared list.
 */
#include "Classes/DBC/StaticDB_PvpKing.h"

#include "Classes/DBC/Table.h"

static T_PvpKing s_settings;

static DataFile _loadPvpKing("kq_data/WorldKing.xml", [](XmlRow root) {
    s_settings = Read<T_PvpKing>(root);
    for (XmlRow row : root) {
        // The reference holds only until the next session is added, as the vector may then move
        // its elements.
        T_PvpKingSession& session = s_settings.sessions.emplace_back(Read<T_PvpKingSession>(row));
        for (XmlRow group : row)
            for (XmlRow reward : group) {
                if (!reward.has("Reward")) continue;
                if (int(group("TypeID")) == PvpReward_Bets)
                    s_settings.bags.push_back(Read<T_PvpKingQuizReward>(reward));
                else
                    session.rewards[group("TypeID")].push_back(Read<T_PvpKingReward>(reward));
            }
    }
});

const T_PvpKing& StaticDB::GetPvpKing() { return _loadPvpKing(s_settings); }
const T_PvpKingSession* StaticDB::GetPvpSession(int id) {
    return First(GetPvpKing().sessions, &T_PvpKingSession::PlayID, id);
}
