/*
 * Stores the line-ups of friends by user id, in two maps for the basic and the further part. Each
 * part arrives on its own, so one can be present while the other is still null.
 */
#include "Classes/Logic/PuzzlePlayer.h"

#include "Classes/Net/NetCenter/SandTableHandler.h"

template <class Record>
static const Record* find(const std::map<i64, std::shared_ptr<const Record>>& records, i64 user) {
    const auto found = records.find(user);
    return found == records.end() ? nullptr : found->second.get();
}

const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* PuzzlePlayer::GetFrdLine(i64 user) const {
    return find(m_friends, user);
}
const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* PuzzlePlayer::GetFrdLineEx(i64 user) const {
    return find(m_friendsMore, user);
}

void PuzzlePlayer::Server_RespBossFriendLineUp(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* message) {
    // Copies the message, so the entry doesn't depend on the network buffer. A newer one replaces
    // the old, and pointers from GetFrdLine may then dangle.
    m_friends[message->user] = std::make_shared<MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO>(*message);
}
void PuzzlePlayer::Server_RespBossFriendLineUpEx(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* message) {
    m_friendsMore[message->user] = std::make_shared<MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX>(*message);
}
