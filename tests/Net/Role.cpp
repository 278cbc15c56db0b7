// The player's role, which the server tells at the login and nowhere else.
#include "sample/server/Role.h"

#include <filesystem>
#include <regex>

#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Alliance/Player_Welfare.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/Player_Ads.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Folders.h"
#include "tests/support/ContentOf.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_ListBox.h"

using sample::Message;

namespace {

// A byte at a place in the role's record, the value the test writes there, and a function that
// tells what the client made of it. The functions capture nothing, so plain pointers do.
struct Told {
    size_t offset;
    u8 value;
    int (*known)();
};

// Neighbouring places get different values, as 7 at 771 and 6 at 772. A field read one byte off
// then shows up as a wrong number.
const Told s_told[] = {
    {105, 2, [] { return int(GetMainPlayer()->GetBuildingQueueExtra()); }},
    {508, 5, [] { return Player_Camp::m_pThis->GetAttackCampDungeonId(CampTower_Plain); }},
    {620, 30, [] { return my<Player_Consortia>()->GetTodayDonation(); }},
    {679, 1, [] { return my<Player_Building>()->GetSpeedUpVideoNum(); }},
    {695, 9, [] { return my<Player_Ads>()->GetAdsNum(Ads_Credit); }},
    {704, 3, [] { return Player_Camp::m_pThis->GetAttackCampDungeonId(CampTower_Forbidden); }},
    {709, 8, [] { return my<Player_Ads>()->GetAdsNum(Ads_Energy); }},
    {769, 2, [] { return int(Player_Welfare::m_pThis->GetBox(2)); }},
    {771, 7, [] { return my<Player_Ads>()->GetAdsNum(11); }},
    {772, 6, [] { return my<Player_Ads>()->GetAdsNum(12); }},
};

// Runs `tell` after all features have written their fields: they are called in the order of their names.
void tellLast(sample::RoleTeller tell) { sample::roleTellers()["~"] = tell; }

// Collects the names of the fields that a source file reads from the role.
void collectRead(const std::string& source, std::set<std::string>& read) {
    // The search looks for the bare text, so "Role()." is also found within a longer name that
    // ends in it.
    for (std::string_view record : {"role.", "Role().", "role()."})
        for (size_t at = source.find(record); at != source.npos; at = source.find(record, at)) {
            at += record.size();
            // A name ends at the first character that is neither letter nor digit: "role.level =
            // 3" yields "level". The search goes on behind the prefix, so each place is found
            // once.
            const auto end = std::find_if_not(source.begin() + i64(at), source.end(), [](u8 c) { return isalnum(c); });
            read.emplace(source.begin() + i64(at), end);
        }
}

}  // namespace

TEST(Role, IsKnownAfterALogin) {
    // Has to be set before the login, when the role is told. The key "~" sorts behind all letters,
    // so these bytes overwrite what the features wrote. A later call replaces this teller, as it
    // uses the same key.
    tellLast([](sample::Client&, MSG_DBSERVER_ROLEINFO& role) {
        for (const Told& told : s_told) role.bytes[told.offset] = told.value;
    });
    Game game;
    game.enterCity();
    g_bAdmobFlag = true;
    for (const Told& told : s_told) EXPECT_EQ(told.known(), told.value) << "at " << told.offset;
}

// A field that no code reads was forgotten. The fields below wait for modes that are still to come: a mode removes its
// own from the list.
TEST(Role, HasNoFieldThatNobodyReads) {
    const std::set<std::string> toCome{"at160",        "at202",      "at204",      "at647",
                                       "at675",        "at676",      "battleHall", "heroBattleRefresh",
                                       "leaguePoints", "pandoraFlag"};
    const std::string header = contentOf(SOURCE_DIR "/Classes/Net/NetCenter/RoleHandler.h");
    // Cuts out the union up to the first closing brace at the start of a line, so fields of other
    // records in the header are not counted.
    const size_t begin = header.find("union MSG_DBSERVER_ROLEINFO"), end = header.find("\n};", begin);
    std::set<std::string> read;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(SOURCE_DIR "/Classes"))
        if (entry.path().extension() == ".cpp") collectRead(contentOf(entry.path()), read);

    const std::string record = header.substr(begin, end - begin);
    // Captures the name of a field: "AT(160, u8 at160)" yields "at160", and a list declared with a
    // length field behind its name yields the list's name.
    const std::regex field(
        R"((?:AT\(\d+, .*?|TEXT\(\d+, \d+, |(?:LIST|ROWS)\(\d+, \w+, \d+, )(\w+)(?:\[\d+\])?(?:;|\)|, \w+\)))");
    int count = 0;
    for (std::sregex_iterator found(record.begin(), record.end(), field), none; found != none; ++found, ++count) {
        const std::string name = (*found)[1];
        // A name that closes a declaration, as the length of a list does, counts as read even if
        // no source file mentions it.
        const bool isCount = record.find(", " + name + ");") != std::string::npos;
        const bool isRead = isCount || read.contains(name);
        // Works both ways: an unread field that isn't listed fails, and so does a listed one that
        // is read by now.
        EXPECT_EQ(isRead, !toCome.contains(name)) << name;
    }
    // If the pattern stopped matching the header, the loop would check nothing and pass. This
    // catches it.
    EXPECT_GT(count, 100);
}

TEST(Role, EventsBeginInTheTimeOfTheZone) {
    // Being static, it can be used in the teller below without a capture.
    static constexpr i32 Ahead = 3600;
    constexpr u8 Begun = 1, Later = 3;
    tellLast([](sample::Client&, MSG_DBSERVER_ROLEINFO& role) { std::memcpy(role.bytes + 736, &Ahead, 4); });
    Game game;
    game.enterCity();
    game.server->answer(6050, [&game](sample::Client& client, const Message&) {
        const u32 now = u32(game.server->now());
        // Holds two outlines 80 bytes apart, each with a state, a kind and a start time.
        Message outlines(6052, 180);
        outlines.set<u8>(16, 2).set<u8>(17, 1);
        // Starts half an hour from the server's now. The zone is an hour ahead, so on its clock
        // the event began half an hour ago. Without the shift it would still be to come.
        outlines.set<u8>(84, Begun).set<u8>(85, 70).set<u32>(88, now + Ahead / 2);
        // Starts two hours from now, which is an hour away even on the zone's clock, so it must
        // not be listed.
        outlines.set<u8>(164, Later).set<u8>(165, 102).set<u32>(168, now + Ahead * 2);
        client.send(Message(6051, 184));
        client.send(outlines);
    });
    ActivityExNewFrame::m_pThis->Show(0, 0, false);
    game.run(0.5f);
    auto* types = dynamic_cast<D_ListBox*>(game.control("ActivityExNewFrame", "ListBoxTypes"));
    ASSERT_TRUE(types);
    EXPECT_EQ(types->Count(), 2) << "the one that has begun, and the lotteries that are always there";
}
