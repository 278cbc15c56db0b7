// Profiles and rankings. Their data are invented here, so that no picture waits for the server.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/Net/NetCenter/ProfileHandler.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/UI/Arena/BattleChooseFrame.h"
#include "Classes/UI/Battle/BattleReportFrame.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Profile/PlayerAvatarFrame.h"
#include "Classes/UI/Profile/PlayerBackAlertFrame.h"
#include "Classes/UI/Profile/PlayerSearchFrame.h"
#include "Classes/UI/Profile/PlayerSummaryFrame.h"
#include "Classes/UI/Profile/PowerRankFrame.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "desktop/studio/Shots.h"

// Names and Heads belong together by index: entry 1 is Old Harrow with head 31. Keep both the same
// length, and adapt the loops below, which count to 3 or take the remainder by 3.
constexpr const char* Names[] = {"Wenna", "Old Harrow", "Pim the Quick"};
constexpr u16 Heads[] = {21, 31, 41};

// Puts text into a message's raw bytes without a closing zero. The messages here start out zeroed,
// so a text ends properly as long as it is shorter than its field.
template <class Message>
static void write(Message& message, size_t offset, std::string_view text) {
    text.copy(reinterpret_cast<char*>(message.bytes) + offset, text.size());
}

static void showCard() {
    MSG_RESP_PLAYER_CARD card{};
    card.user = 9001;
    card.avatar = {Heads[0], 2};
    card.power = 12'400;
    card.hasAlliance = card.flag = 1;
    card.heroesOwned = 17;
    card.skins = 2;
    write(card, 40, Names[0]);
    write(card, 72, "Night Market");
    for (u16 hero : {13, 23, 32, 41}) {
        const u8 level = 40;
        // Heroes lie 68 bytes apart from byte 108, with the id first and the level two bytes on;
        // the second one starts at 176. The count is raised only in the next statement, so both
        // writes hit the same record.
        memcpy(card.bytes + 108 + 68 * card.heroCount, &hero, sizeof hero);
        card.bytes[108 + 68 * card.heroCount++ + 2] = level;
    }
    PlayerSummaryFrame::m_pThis->Show(&card);
}

static void showCelebrities() {
    // The frame is up and has played briefly before the data come, so that it is there to take
    // them.
    RankEntranceFrame::m_pThis->Show(Rank_Power);
    shots::play(0.1f);
    MSG_RESP_CELEBRITY_INFO hall{};
    // The message's own count drives the loop, so it ends up right at 3. Values fall from 22,000
    // to 20,700 and 19,400, in line with places 1 to 3.
    for (; hall.count < 3; ++hall.count) {
        Celebrity one{};
        one.user = 9001 + hall.count;
        one.value = 22'000 - 1'300 * hall.count;
        one.place = u8(hall.count + 1);
        one.head = {Heads[hall.count], 1};
        strncpy(one.name, Names[hall.count], sizeof one.name - 1);
        memcpy(hall.bytes + 16 + sizeof one * hall.count, &one, sizeof one);
    }
    Player_Rank::m_pThis->Server_RespCelebrityInfo(&hall);
    shots::play(1);
}

static void showRanking() {
    PowerRankFrame::m_pThis->Show(false);
    MSG_RESP_RANKINFO page{};
    // The total is larger than the five entries sent, as on one page of a longer ranking.
    page.totalCount = 23;
    for (; page.entryCount < 5; ++page.entryCount) {
        MSG_RANKUSERINFO entry{};
        entry.userId = 9001 + page.entryCount;
        entry.value = 22'000 - 1'300 * page.entryCount;
        entry.secondValue = 90 - 4 * page.entryCount;
        // Five entries share three people, so the fourth and fifth repeat the first two, though
        // with user ids of their own.
        entry.head = {Heads[page.entryCount % 3], 1};
        std::string_view(Names[page.entryCount % 3]).copy(entry.name.data(), entry.name.size());
        memcpy(page.bytes + 24 + sizeof entry * page.entryCount, &entry, sizeof entry);
    }
    // Sent as a notice instead of a direct call, so the frame must already be shown to hear it.
    NC::Notify(RankingArrived, page);
}

static void showFound() {
    PlayerSearchFrame::m_pThis->Show(false);
    MSG_RESP_SEARCHUSER found{};
    found.power = 12'400;
    found.avatar = {Heads[0], 2};
    write(found, 24, Names[0]);
    PlayerSearchFrame::m_pThis->RespSearchUser(&found);
}

// A letter tells of an attack on the city.
static void showRaid() {
    const BattleMail raid{.id = 1, .money = 640, .crystal = 310, .kind = Mailed_Raid, .result = 0x80 | 64};
    MSG_RESP_EMAILINFO mails{};
    mails.count = 1;
    mails.total = 1;
    memcpy(mails.bytes + 8, &raid, sizeof raid);
    // The mail itself is delivered first, because the letter below refers to it by id.
    Player_Email::m_pThis->Server_RespEmailInfo(&mails);
    MSG_RESP_READEMAIL letter{};
    // Must equal the id of the mail above, or the letter would belong to no known mail.
    letter.mail = raid.id;
    letter.info("1,12#2,9;1,7#3,2;1,1#2,1;");
    BattleReportFrame::m_pThis->Show(&letter);
    shots::play(1);
}

static void welcomeBack() {
    MSG_RESP_PUSHUSER_REWARD message{};
    constexpr int Title = 914400, Comment = 914401;
    // The title starts at byte 16 and the comment at 144, so a title has 128 bytes before it would
    // reach the comment. The comment in turn has 256 bytes before the rewards at 400.
    write(message, 16, GetTextInfo(Title));
    write(message, 144, GetTextInfo(Comment));
    for (const PushReward& reward : {PushReward{100, 0, 10, {}}, {10, 21, 5, {}}, {5, 112, 5, {}}})
        memcpy(message.bytes + 400 + sizeof reward * message.count++, &reward, sizeof reward);
    // The answer has to be taken in before CheckToShow, which decides on showing the frame.
    PlayerBackAlertFrame::m_pThis->Server_RespPushReward(&message);
    PlayerBackAlertFrame::m_pThis->CheckToShow();
}

// Two names share showCelebrities, because one screen holds both the entrance and its power
// ranking.
static const Shot s_shots[] = {
    {"EmailFrame.battles", [] { EmailFrame::m_pThis->ShowBattles(); }},
    {"BattleReportFrame.letter", showRaid},
    {"PlayerAvatarFrame.frames", [] { PlayerAvatarFrame::m_pThis->Show(Avatar_Frames, false); }},
    {"PlayerSummaryFrame", showCard},
    {"PlayerSummaryFrame.own", [] { PlayerSummaryFrame::m_pThis->ShowSelf(); }},
    {"BattleChooseFrame", [] { BattleChooseFrame::m_pThis->Show(i64{9001}); }},
    {"RankEntranceFrame", showCelebrities},
    {"PowerRankSubFrame", showCelebrities},
    {"PowerRankFrame", showRanking},
    {"PlayerSearchFrame", showFound},
    {"PlayerBackAlertFrame", welcomeBack},
};
