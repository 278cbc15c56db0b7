#include "Classes/Logic/SandTable/PuzzlePlayer.h"

#include "Classes/DBC/Table.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"

const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* PuzzlePlayer::GetFrdLine(i64 user) const {
    return ValueOf(m_friends, user).get();
}
const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* PuzzlePlayer::GetFrdLineEx(i64 user) const {
    return ValueOf(m_friendsMore, user).get();
}

void PuzzlePlayer::Server_RespBossFriendLineUp(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* message) {
    m_friends[message->user] = std::make_shared<MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO>(*message);
}
void PuzzlePlayer::Server_RespBossFriendLineUpEx(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* message) {
    m_friendsMore[message->user] = std::make_shared<MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX>(*message);
}
