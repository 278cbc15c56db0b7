// The line falls silent before a screen's questions are answered, and the server doesn't repeat what was lost. Once the
// line is taken up again, the screen shows as much as when it is opened anew.
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/ConnectionHandler.h"
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/Net/NetCenter/RankHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "desktop/studio/Shots.h"
#include "tests/chance/Veteran.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

namespace {

// Gathers the texts that can be seen. A hidden node hides all that is below it, so its children
// are not visited. The set keeps duplicates, so a list with two equal rows differs from one with
// three.
void collect(engine::Node* node, std::multiset<std::string>& texts) {
    if (!node->isVisible()) return;
    if (auto* label = dynamic_cast<D_Label*>(node)) {
        std::string text = label->GetText();
        // A label such as "Ends in 12:05" becomes "Ends in :", and one of digits alone is dropped.
        // Screens that differ only in numbers therefore count as equal. The cast is needed because
        // isdigit must not be given a negative value.
        std::erase_if(text, [](char letter) { return isdigit(u8(letter)); });  // clocks go on
        if (!text.empty()) texts.insert(text);
    }
    for (engine::Node* child : node->getChildren()) collect(child, texts);
}

std::multiset<std::string> textsOf(const std::string& picture) {
    std::multiset<std::string> texts;
    // The part behind a dot selects a state of the screen and is not in its name:
    // "GVGInfoPopFrame.members" gives "GVGInfoPopFrame". Without a dot the whole text is taken.
    const BaseFrame* screen = Screens::Existing(picture.substr(0, picture.find('.')));
    // A screen that doesn't exist or isn't shown yields an empty set instead of a failure.
    if (screen && screen->IsShow()) collect(screen->GetRoot()->GetRoot(), texts);
    return texts;
}

}  // namespace

TEST(LostQuestions, AreAskedAgain) {
    Game game;
    chance::Dice dice(4);
    chance::makeVeteran(game, dice);
    game.enterCity();
    chance::joinAlliance(game, true);
    game.run(1);
    for (const char* screen : {"ConsortiaLogFrame",
                               "ConsortiaNewDiscountMlistFrame",
                               "ConsortiaNewMemberFrame",
                               "ConsortiaNewRecruitFrame",
                               "ConsortiaPetListFrame",
                               "ConsortiaRankFrame",
                               "ConsortiaWelfareRankFrame",
                               "AllianceWelfareRankFrame",
                               "DefensiveBattleRankFrame",
                               "GVGInfoPopFrame.members",
                               "GiftBagFrame",
                               "HeroChampionshipFrame",
                               "HolyFireThirdAtkOptFrame",
                               "InfinityRealmAllTeamFrame",
                               "NGBBattlefieldFrame",
                               "NGBCityDefenseFrame",
                               "NGBReportFrame",
                               "NGBTeamInfoFrame",
                               "PW_RankFrame",
                               "PowerRankFrame",
                               "RacingRankSubFrame",
                               "TerritoryRankNewFrame",
                               "TopRankSubFrame",
                               "WorldBossRankNewFrame"}) {
        std::multiset<std::string> before;
        // The screen is opened inside, so its questions go out while their answers get lost. What
        // it shows by then is kept for the last comparison.
        loseAnswers(game, [&] {
            EXPECT_TRUE(shots::open(screen)) << screen;
            game.run(0.5f);
            before = textsOf(screen);
        });
        game.run(1);
        const auto resumed = textsOf(screen);
        shots::close(screen);
        // Opened anew on a working line, the screen asks everything again and serves as the
        // measure for what was resumed.
        shots::open(screen);
        game.run(1);
        EXPECT_EQ(resumed, textsOf(screen)) << screen;
        // A screen that shows the same with or without answers would pass the check above and
        // prove nothing. This one demands that the answers added something.
        EXPECT_NE(resumed, before) << screen << " doesn't ask";
        shots::close(screen);
    }
}

// A bet costs its stake each time, who enters a world is there, and lines that come meanwhile aren't read.
TEST(LostQuestions, DeedsWithAQuestionsNumberAreSentOnce) {
    Game game;
    game.enterCity();
    const std::pair<u16, void (*)()> deeds[] = {
        {4375, [] { RequestPvpGroupInfo(PvpGroup_Bet, 1, 1, 1, 1); }},
        {4300, [] { RequestSeasonInfo(1, {}, 0); }},
        {1146, [] { RequestSocialChatOffline(Chat_Private, 1, true); }},
    };
    for (const auto& [id, request] : deeds) {
        // Fetching the ids of the sent messages also empties the record, so the count below begins
        // at zero.
        game.sent();
        loseAnswers(game, [&] {
            request();
            game.run(0.5f);
        });
        game.run(1);
        // Asking again after the break would make it two.
        EXPECT_EQ(std::ranges::count(game.sent(), id), 1) << id;
    }
}

// He waits for a page, and chooses another while the line is silent. An answer may not tell its page.
TEST(LostQuestions, TheLastQuestionIsAnsweredLast) {
    constexpr u16 Ranking = 1010;
    Game game;
    game.enterCity();
    std::vector<u32> asked;
    // Notes the chosen page and sends no answer, so the first question is still open when the line
    // breaks.
    game.server->answer(
        Ranking, [&](sample::Client&, const sample::Message& request) { asked.push_back(request.get<u32>(24)); });
    const auto choose = [](u32 selector) { RequestPlayerRank(0, 1, selector, 0); };
    choose(1);
    game.run(0.5f);
    // Breaks the connection at once, without waiting for the silence to be noticed. The second
    // choice is thus made while there is no line.
    RespConnectClose(nullptr);
    choose(2);
    ASSERT_TRUE(game.runUntil([] { return g_GameSrvConnetState == GameSrv_Connected; }));
    game.run(1);
    EXPECT_EQ(std::ranges::count(asked, 1u), 2);
    // Page 1 is asked before the break and once more after it, but page 2 has to come last. The
    // answer that arrives last decides what is shown, and it may not say which page it belongs to.
    EXPECT_EQ(asked.back(), 2u);
}

// Old lines come in pages. The line falls silent after the first one.
TEST(LostQuestions, AnswersInPagesAreThereWithTheLast) {
    constexpr u16 OldLines = 1146;
    Game game;
    game.enterCity();
    // After a page that isn't the last, the question must be repeated, which makes two requests.
    // After the last page one is enough.
    for (const auto& [isLast, asked] : {std::pair(false, 2), {true, 1}}) {
        // The value is copied into the handler, which is called after this statement and must not
        // refer to the loop's variable.
        game.server->answer(OldLines, [isLast = isLast](sample::Client& client, const sample::Message&) {
            client.send(sample::Filled<MSG_RESP_SOCIAL_CHAT_OFFLINE>({.isLast = isLast, .isPrivate = 1}));
        });
        game.sent();
        RequestSocialChatOffline(Chat_Private, 1, false);
        game.run(0.5f);
        takeUpLine(game);
        game.run(1);
        EXPECT_EQ(std::ranges::count(game.sent(), OldLines), asked) << isLast;
    }
}
