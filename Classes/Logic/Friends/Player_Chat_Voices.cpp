// Voice messages are sent in pieces and played from files, whose names are numbers that the game gives.
#include <deque>

#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Friends/InvitationNotifysFrame.h"
#include "engine/Files.h"

constexpr const char* VoicePath = "Voice/";
constexpr size_t Kept = 50;
constexpr int Shortest = 2, Longest = 10;  // seconds

// In order of arrival, so the front is the oldest; _firstVoiceTime() depends on this.
static std::vector<std::shared_ptr<UserVoiceChat>> s_voices;  // public voice messages
static std::deque<int> s_files;  // files of the newest voice messages; older ones can't be played any more

// To whom the player has talked last: a phone hands the clip over later, when other windows may be open.
static struct {
    E_VoiceChannel channel = Voice_Private;
    i64 partner = -1;
} s_listener;

// Index 12 gives the file Voice/12.3gp below the writable path.
static std::string fileOf(int index) { return GetWritablePath() + VoicePath + std::to_string(index) + ".3gp"; }

// Empty for a message whose pieces haven't all come, as well as for one whose file has been
// dropped: only keep() enters an index into s_files.
std::string UserVoiceChat::GetVoiceFile() const { return std::ranges::count(s_files, index) ? fileOf(index) : ""; }

static const AtLogin s_forgetVoices([] {
    s_voices.clear();
    s_files.clear();
    s_listener = {};
    Tool_RemoveDir(GetWritablePath() + VoicePath);
});

// In milliseconds, or 0 if there is none. _readAllianceOffline() takes it as the time from which
// it leaves out the history's voice lines.
i64 Player_Chat::_firstVoiceTime() { return s_voices.empty() ? 0 : s_voices.front()->time; }

// Private conversations are searched before the public messages. The cast holds because isVoice is
// set only on lines that are made as UserVoiceChat.
std::shared_ptr<UserVoiceChat> Player_Chat::GetVoiceChat(int index) {
    for (const auto& chat : GetUserChats())
        for (const UserChatLine& line : chat->lines)
            if (line->isVoice && line->index == index) return std::static_pointer_cast<UserVoiceChat>(line);
    const auto voice = std::ranges::find(s_voices, index, [](const auto& voice) { return voice->index; });
    return voice == s_voices.end() ? nullptr : *voice;
}

// Removes the line but not its file, which stays until newer ones push it out or the next login
// clears the folder. The search ends at the first conversation that held the index.
void Player_Chat::DelChat(int index) {
    const auto isMeant = [=](const auto& line) { return line->index == index; };
    std::erase_if(s_voices, isMeant);
    for (const auto& chat : GetUserChats())
        if (std::erase_if(chat->lines, isMeant)) return;
}

// ---- sending

// The first piece begins with the speaker's name and head.
static std::string withSpeaker(const std::vector<u8>& sound) {
    constexpr size_t NameSize = 32;
    std::string whole = GetMainPlayer()->GetName();
    // Pads a short name with zeros and cuts a long one, so that the head begins at byte 32. Name
    // and head together must be as long as Speaker in append(), or the sound would start at the
    // wrong byte.
    whole.resize(NameSize);
    const HeadInfo head = my<Player_Profile>()->GetHeadInfo();
    whole.append(reinterpret_cast<const char*>(&head), sizeof head);
    return whole.append(sound.begin(), sound.end());
}

template <class Record>
static std::vector<Record> cut(const std::string& whole, Record first) {
    std::vector<Record> pieces;
    // Rounds up: if Room were 100, 250 bytes would give (250 + 99) / 100 = 3 pieces of 100, 100
    // and 50 bytes.
    first.count = u8((whole.size() + Record::Room - 1) / Record::Room);
    for (size_t from = 0; from < whole.size(); from += Record::Room) {
        Record& piece = pieces.emplace_back(first);
        // The size is read after the new piece is in, so numbers start at 1. The receiving side
        // knows the beginning of a message by that number.
        piece.number = u8(pieces.size());
        piece.length = u16(whole.copy(reinterpret_cast<char*>(piece.bytes) + Record::Start, Record::Room, from));
    }
    return pieces;
}

static void showError(int error) {
    auto* hub = InvitationNotifysFrame::m_pThis.Shown();
    // The error goes to the window in which the user is recording: the friends' window if it is
    // shown and sending a voice, else the chat.
    hub && hub->IsSendVoice() ? hub->SetVoiceErr(error) : ChatFrame::m_pThis->SetVoiceErr(error);
}

void Player_Chat::AddressVoice(E_VoiceChannel channel, i64 partner) { s_listener = {channel, partner}; }

void Player_Chat::SendVoiceChat(const std::vector<u8>& sound, int seconds) {
    // Count and number of a piece are single bytes, so 255 is the limit. One piece is left out of
    // the reckoning below to make room for the name and head.
    constexpr size_t MostPieces = 255;
    if (sound.empty()) return;
    const bool isTooLong = seconds > Longest || sound.size() > (MostPieces - 1) * MSG_RESP_VOICECHATEX::Room;
    // A clip of 1 second gives -1 and one of 11 seconds gives -2. A clip that is short in time but
    // too big in bytes also counts as too long.
    if (seconds < Shortest || isTooLong) return showError(isTooLong ? -2 : -1);
    _sendVoice(sound, seconds);
}

void Player_Chat::_sendVoice(const std::vector<u8>& sound, int seconds) {
    // Copies the address, so a later AddressVoice() can't redirect pieces of this message halfway.
    const auto [channel, partner] = s_listener;
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    if (channel == Voice_Alliance && !alliance->IsIn()) return;
    const std::string whole = withSpeaker(sound);
    if (channel == Voice_TeamDungeon || channel == Voice_TeamDefend) {
        MSG_RESP_VOICECHATEX first{};
        first.sender = GetUserId();
        first.channel = channel;
        first.seconds = u8(seconds);
        for (MSG_RESP_VOICECHATEX& piece : cut(whole, first)) {
            send<1052>(piece, unanswered);
            // The user's own pieces pass through the receiving code like those of others, and that
            // is how his message gets into the lists. They must go in order, since continueVoice()
            // takes only the next number.
            Server_RespVoiceChatEx(&piece);
        }
        return;
    }
    MSG_REQUEST_VOICECHAT first{};
    first.sender = GetUserId();
    first.target = channel == Voice_Alliance ? alliance->consortiaId : partner;
    first.channel = channel;
    first.seconds = u8(seconds);
    // A negative partner means that nobody has been addressed yet.
    if (channel == Voice_Private && first.target < 0) return;
    for (MSG_REQUEST_VOICECHAT& piece : cut(whole, first)) {
        Server_RespVoiceChat(&piece);
        send(piece, unanswered);
    }
}

// ---- receiving

void Player_Chat::Server_RespVoiceChatEx(MSG_RESP_VOICECHATEX* piece) {
    MSG_REQUEST_VOICECHAT other{};
    other.sender = piece->sender;
    other.target = piece->target;
    other.length = piece->length;
    other.count = piece->count;
    other.number = piece->number;
    other.channel = piece->channel;
    other.seconds = piece->seconds;
    // The whole Room is copied whatever the length, so the other record's Room must be at least as
    // large. Each record has its own Start, hence the two offsets.
    std::copy_n(piece->bytes + piece->Start, piece->Room, other.bytes + other.Start);
    Server_RespVoiceChat(&other);
}

static void keep(UserVoiceChat& voice) {
    constexpr size_t MostFiles = 200;
    CreateFolder(VoicePath);
    // Only a file that was really written is entered, so a failed write leaves the message in the
    // list without a path to play.
    if (engine::Files::instance()->write(fileOf(voice.index), voice.sound)) s_files.push_back(voice.index);
    voice.sound = {};
    // The 201st file pushes out the oldest, on disk and in the list together.
    if (s_files.size() <= MostFiles) return;
    DelFile(fileOf(s_files.front()));
    s_files.pop_front();
}

// The first piece holds the speaker before the sound.
static void append(UserVoiceChat& voice, const MSG_REQUEST_VOICECHAT& piece) {
    constexpr int Speaker = 36;
    const int skipped = piece.number == 1 ? Speaker : 0;
    // The length comes from the message and is held to Room, so that nothing is read past the
    // record. A first piece with a length of 100 adds 64 bytes of sound, if Room allows it.
    const int length = std::min<int>(piece.length, piece.Room) - skipped;
    if (length > 0) voice.sound.append(reinterpret_cast<const char*>(piece.bytes) + piece.Start + skipped, length);
    ++voice.received;
    // A message of one piece is complete here at once. With a count of 0 this is never true, and
    // no file is written.
    if (voice.received == voice.pieces) keep(voice);
}

// A piece belongs to the speaker's newest voice message, and only directly after the piece before it.
template <class Lines>
static void continueVoice(const Lines& lines, const MSG_REQUEST_VOICECHAT& piece) {
    // Goes from the newest line back and stops at the speaker's first voice message, whether the
    // piece fits or not. After pieces 1 and 2, piece 4 is dropped because 3 is due.
    for (size_t i = lines.size(); i-- > 0;) {
        auto* voice = dynamic_cast<UserVoiceChat*>(lines[i].get());
        if (!voice || voice->user != piece.sender) continue;
        if (voice->received < voice->pieces && piece.number == voice->received + 1) append(*voice, piece);
        return;
    }
}

void Player_Chat::Server_RespVoiceChat(MSG_REQUEST_VOICECHAT* piece) {
    if (ChatFrame::m_pThis->IsDisableUser(piece->sender)) return;
    const bool isMine = piece->sender == GetUserId(), isPrivate = piece->channel == Voice_Private;
    // For the user's own message the partner is the one it goes to, else the one who speaks.
    const i64 partner = isMine ? piece->target : piece->sender;
    // Only piece 1 creates a message. Later ones are added to it, and they are dropped if the
    // private conversation has been deleted meanwhile.
    if (piece->number != 1) {
        const UserChatData* chat = isPrivate ? GetUserChatList(partner) : nullptr;
        if (chat) continueVoice(chat->lines, *piece);
        if (!isPrivate) continueVoice(s_voices, *piece);
        return;
    }
    const std::string name = PlainText(piece->name());
    const HeadInfo head = piece->avatar;
    auto voice = std::make_shared<UserVoiceChat>();
    voice->isVoice = true;
    voice->isMine = isMine;
    voice->time = EventNow() * 1000;
    voice->head = isMine ? my<Player_Profile>()->GetHeadInfo() : head;
    voice->user = piece->sender;
    voice->seconds = std::min<u8>(piece->seconds, Longest);
    voice->pieces = piece->count;
    // Comes before the message enters a list, so that a message of one piece already has its file
    // when the windows hear of it.
    append(*voice, *piece);

    MAIN_CHAT_ITEM item{.value = voice->seconds, .kind = ChatLine_StripVoice, .name = name, .text = "", .gift = {}};
    if (isPrivate) {
        // In the user's own piece the name and head are his, so they aren't passed on as the
        // partner's.
        _append(_openChat(partner, isMine ? "" : name, isMine ? nullptr : &head), voice, true);
        item.channel = Chat_Private;
        if (!isMine) _tellStrip(item);
        return;
    }
    s_voices.push_back(voice);
    if (s_voices.size() > Kept) s_voices.erase(s_voices.begin());
    if (piece->channel != Voice_Alliance) return ChatFrame::m_pThis->Server_RespVoiceChat(*voice, *piece);
    MSG_RESP_CONSORTIA_CHATINFO line{};
    line.sender = piece->sender;
    line.alliance = i32(piece->target);
    line.channel = item.channel = Chat_Alliance;
    line.kind = ChatLine_Voice;
    line.avatar = voice->head;
    line.time = voice->time;
    line.SetName(name);
    // The text is the index of the clip, by which GetVoiceChat() can find the message again.
    line.SetText(std::to_string(voice->index));
    // May hold the line back until the alliance's history is there, while the strip below is told
    // at once.
    _toAlliance(line);
    _tellStrip(item);
    if (isMine) return;
    ChatFrame::m_pThis->RespConsortiaChatInfo(nullptr);
    ChatFrame::m_pThis->HearNewLine(ChatTab_Alliance);
}
