// Chats as players use them.
#include "sample/server/Chats.h"

#include <filesystem>
#include <random>

#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/ShadeFrame.h"
#include "Classes/UI/Friends/EmojiWorldFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "engine/Files.h"
#include "sample/server/Alliance.h"
#include "sample/server/Items.h"
#include "sample/server/Notice.h"
#include "sample/server/Purse.h"
#include "sample/server/Role.h"
#include "tests/support/Line.h"
#include "tests/support/Visitor.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_UI.h"

namespace {

using Texts = std::vector<std::string>;
// The server keeps its accounts under strings, so the id of the player is one too; atoll turns it
// into a number for messages and calls.
constexpr const char* Own = "1001";
constexpr i64 Moth = 9004;

// Reads a chat from top to bottom as the player sees it. Lines without a text label count as "an
// emoji" if they have a picture, and as "?" otherwise, which is how voices or gifts may appear.
Texts linesOf(Game& game, const char* view) {
    const auto* list = dynamic_cast<D_ScrollViewEx*>(game.control("ChatFrame", std::string("#CanvasChat.") + view));
    Texts lines;
    for (const auto& line : list->GetContent()->GetControls()) {
        auto* canvas = dynamic_cast<D_Canvas*>(line.get());
        const auto* label = dynamic_cast<D_Label*>(canvas->GetControl("CanvasContent.LabelContent"));
        lines.push_back(label ? label->GetText() : canvas->GetControl("CanvasContent.ImgEmoji") ? "an emoji" : "?");
    }
    return lines;
}
Texts worldLines(Game& game) { return linesOf(game, "CanvasWorld.ScrollViewWorld"); }

bool has(const Texts& lines, const std::string& text) { return std::ranges::count(lines, text); }

// Waits until a line with exactly this text stands in the view. At most 20,000 steps with a
// millisecond's sleep each give the other game some 20 seconds of real time; game.run alone would
// be over too soon.
void hears(Game& game, const char* view, const std::string& text) {
    const auto isThere = [&] { return has(linesOf(game, view), text); };
    for (int i = 0; i < 20'000 && !isThere(); ++i) {  // the other game needs real time
        game.step();
        usleep(1000);
    }
    ASSERT_TRUE(isThere()) << text;
}

// The tests use box 1 for the world, 3 for the alliance and 5 for private chats. Against its name,
// CanvasPrivateSend is the button for box 3, while 1 and 5 share CanvasSend.
void write(Game& game, int box, const std::string& text) {
    auto* input = dynamic_cast<D_EditBox*>(
        game.control("ChatFrame", "#CanvasTop.CanvasEditChat.EditChat_" + std::to_string(box)));
    ASSERT_TRUE(input);
    input->SetText(text);
    game.tap("ChatFrame", box == 3 ? "#CanvasTop.CanvasPrivateSend" : "#CanvasTop.CanvasSend");
    game.run(0.4f);
}

// Folds the panel first, so that each call opens it afresh even if it already stands open on
// another tab. A partner of -1 means none, and matters only for private chats.
void open(Game& game, int tab, i64 partner = -1) {
    ChatFrame::m_pThis->DoExpand(false);
    game.run(0.5f);
    ChatFrame::m_pThis->DoExpand(true, tab, partner);
    game.run(0.5f);
}

// Paths below #CanvasChat, which linesOf puts in front.
constexpr const char *World = "CanvasWorld.ScrollViewWorld", *Alliance = "CanvasConsortia.ScrollViewConsortia",
                     *Private = "CanvasPrivate.ScrollViewPrivate";

// The other player: answers in each of the chats.
void answer(Game& game) {
    game.enterCity();
    Player_Chat* player = my<Player_Chat>();
    open(game, ChatTab_World);
    ASSERT_NO_FATAL_FAILURE(hears(game, World, "Is anybody here?"));
    // Speaks through the player's logic and not through the input box, so no question about the
    // horn has to be confirmed here.
    player->DoChat(Chat_World, "I am!", -1);
    open(game, ChatTab_Alliance);
    ASSERT_NO_FATAL_FAILURE(hears(game, Alliance, "Only we read this."));
    player->DoChat(Chat_Alliance, "Good.", -1);
    player->DoChat(Chat_Private, "And only you read this.", atoll(Own));
    open(game, ChatTab_Private, atoll(Own));
    ASSERT_NO_FATAL_FAILURE(hears(game, Private, "I do."));
    EXPECT_EQ(linesOf(game, Private), (Texts{"And only you read this.", "I do."}));
}

struct Chats : testing::Test {
    void SetUp() override { game.enterCity(); }
    // ShowQuick lays the chat over the shop, which stays open below it. The tests that use this
    // check which of the two is left after a window has been closed.
    void openAboveTheShop() {
        ShopFrame::m_pThis->Show();
        game.run(0.5f);
        ChatFrame::m_pThis->ShowQuick(ChatTab_World, -1);
        game.run(1);
    }
    void writeAboveTheShop(const std::string& text) {
        openAboveTheShop();
        ASSERT_NO_FATAL_FAILURE(write(game, 1, text));
        game.run(1);
    }
    // Lets Moth speak to the world on the server's side; no second game is needed for it.
    void say(const std::string& text) { sample::say(*game.server, sample::Chat_World, std::to_string(Moth), text); }
    Game game;
};

}  // namespace

// No fixture here, because the accounts and their alliance must be in place before either game
// logs in.
TEST(TwoGames, TalkInTheWorldTheirAllianceAndAlone) {
    Visitor visitor(answer);
    Game game;
    sample::Server& server = *game.server;
    std::string user, other;
    server.account(std::get<std::string>(game.platform.answers["getMacAddressEx"]), &user);
    server.account("device-2", &other);
    // The visitor's script addresses this player by the constant Own, so the test can't go on if
    // the server has given another id.
    ASSERT_EQ(user, Own);
    for (const std::string& member : {user, other}) {
        // Membership is kept in two places, the alliance's list and the player's own record, and
        // both have to agree.
        sample::alliances(server)["1"]["members"][member]["name"] = "One of us";
        server.player(member)["alliance"] = 1;
    }
    visitor.come(game);
    game.enterCity();
    // The first line may be written only when the other player is there to hear it, since his
    // script waits for it.
    ASSERT_TRUE(game.runUntil([&] { return server.online(other); }));
    game.run(1);

    open(game, ChatTab_World);
    ASSERT_NO_FATAL_FAILURE(write(game, 1, "Is anybody here?"));
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");  // confirms that the line costs a horn
    ASSERT_NO_FATAL_FAILURE(hears(game, World, "I am!"));
    EXPECT_EQ(worldLines(game), (Texts{"Is anybody here?", "I am!"}));
    open(game, ChatTab_Alliance);
    ASSERT_NO_FATAL_FAILURE(write(game, 3, "Only we read this."));
    ASSERT_NO_FATAL_FAILURE(hears(game, Alliance, "Good."));
    open(game, ChatTab_Private, atoll(other.c_str()));
    ASSERT_NO_FATAL_FAILURE(hears(game, Private, "And only you read this."));
    ASSERT_NO_FATAL_FAILURE(write(game, 5, "I do."));
    ASSERT_TRUE(game.runUntil([&] { return visitor.hasLeft(); }));
}

TEST_F(Chats, KeepTheNewestFiftyLines) {
    open(game, ChatTab_World);
    // Of 120 lines the last 50 remain: 71 to 120.
    for (int i = 1; i <= 120; ++i) say(std::to_string(i));
    ASSERT_NO_FATAL_FAILURE(hears(game, World, "120"));
    game.run(2);
    const Texts lines = worldLines(game);
    EXPECT_EQ(lines.size(), 50u);
    EXPECT_EQ(lines.front(), "71");
    EXPECT_EQ(lines.back(), "120");
}

TEST_F(Chats, AreSilentAboutWhomThePlayerKeepsAway) {
    const auto hasMark = [this] {
        return game.control("ChatFrame", "#CanvasTab.CanvasTab_5.CanvasRedTip")->isVisible();
    };
    open(game, ChatTab_World);
    sample::whisper(*game.server, std::to_string(Moth), Own, "Hello?");
    ASSERT_TRUE(game.runUntil(hasMark));
    my<Player_Friends>()->AddBlackList(Moth, true);
    // The list of those kept away changes only after the server's answer. Without this wait the
    // next lines could still be let through.
    ASSERT_TRUE(game.runUntil([] { return my<Player_Friends>()->GetBlackUserInfo(Moth); }));
    EXPECT_FALSE(hasMark()) << "nobody is left whose lines could be read";
    say("Can you hear me?");
    sample::whisper(*game.server, std::to_string(Moth), Own, "Can you hear me?");
    game.receive(sample::Message(1121, 204)  // as from a server that lets the line through
                     .set<i64>(8, Moth)
                     .set<i64>(16, atoll(Own))
                     .set<u8>(28, sample::Chat_Private)
                     .text(62, 127, "Can you hear me?"));
    // Serves as a mark in time. It is sent last, so once it is shown, the earlier lines would have
    // been shown too if they had passed.
    sample::say(*game.server, sample::Chat_World, "9007", "It's quiet.");
    ASSERT_NO_FATAL_FAILURE(hears(game, World, "It's quiet."));
    EXPECT_EQ(worldLines(game), Texts{"It's quiet."});
    EXPECT_FALSE(my<Player_Chat>()->GetUserChatList(Moth));
}

TEST_F(Chats, ShowPicturesOnlyByTheirNumbers) {
    open(game, ChatTab_World);
    // Digits name a picture, as do two numbers joined by an underscore. All else keeps its text,
    // even if it is sent as a picture. "%s" also has to come out as it is and not as a format.
    for (const char* text : {"7", "1_2", "../../secret", "1_", "7.png", "%s"})
        sample::say(*game.server, sample::Chat_World, std::to_string(Moth), text, ChatLine_Emoji);
    ASSERT_NO_FATAL_FAILURE(hears(game, World, "%s"));
    EXPECT_EQ(worldLines(game), (Texts{"an emoji", "an emoji", "../../secret", "1_", "7.png", "%s"}));
}

TEST_F(Chats, TellNewsAboutThePlayerAsTheyTellThoseAboutOthers) {
    open(game, ChatTab_World);
    const auto* lines =
        dynamic_cast<D_ScrollViewEx*>(game.control("ChatFrame", "#CanvasChat.CanvasWorld.ScrollViewWorld"));
    // Gives the horizontal place of the name in the newest line. The message comes from the system
    // but carries a player's id, and that id must not make the line look like one that the player
    // wrote himself.
    const auto placeOfNewsAbout = [&](i64 player) {
        sample::Message news(1014, 936);
        news.set<i32>(4, Chat_World).set<i32>(8, 1).set<i64>(16, player).set<u8>(28, Speaker_System);
        game.receive(news.text(36, 31, "News").text(68, 127, "Somebody has found a treasure."));
        game.run(0.2f);
        return dynamic_cast<D_Canvas*>(lines->GetContent()->GetControls().back().get())
            ->Get("LabelName")
            ->getPositionX();
    };
    const float place = placeOfNewsAbout(Moth);
    EXPECT_EQ(placeOfNewsAbout(atoll(Own)), place);
}

TEST_F(Chats, AskOnceBeforeTheFirstLineToTheWorld) {
    const auto asks = [&] { return std::ranges::count(game.screens(), "AlertFrame") > 0; };
    open(game, ChatTab_World);
    // Even an empty line brings the question. Once it has been confirmed, the next line goes out
    // without another one.
    ASSERT_NO_FATAL_FAILURE(write(game, 1, ""));
    EXPECT_TRUE(asks());
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(write(game, 1, "Hello!"));
    EXPECT_FALSE(asks());
    ASSERT_NO_FATAL_FAILURE(hears(game, World, "Hello!"));
}

TEST_F(Chats, AskAlsoAboveAnotherScreen) {
    ASSERT_NO_FATAL_FAILURE(writeAboveTheShop("Hello!"));
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_NO_FATAL_FAILURE(hears(game, World, "Hello!"));
}

TEST_F(Chats, EndWithAQuestionThatIsLeftByTheBackKey) {
    ASSERT_NO_FATAL_FAILURE(writeAboveTheShop("Hello!"));
    // Three layers are open: shop, chat and question. One press of the key has to take away the
    // upper two and leave the shop.
    Stage::m_pThis->onBackKey();
    game.run(1);
    EXPECT_FALSE(ChatFrame::m_pThis->IsShow());
    EXPECT_TRUE(ShopFrame::m_pThis->IsShow());
}

TEST_F(Chats, SellHornsAlsoAboveAnotherScreen) {
    const auto offers = [&] { return std::ranges::count(game.screens(), "PayItemAlertFrame") > 0; };
    openAboveTheShop();
    game.tap("ChatFrame", "#CanvasTop.CanvasTrumpet", 1);
    ASSERT_TRUE(offers());
    // Closed by its own button the offer leads back to the chat. Closed together with the chat,
    // further down, it must not stay behind alone.
    game.tap("PayItemAlertFrame", "FormBaseMain.ButtonClose", 1);
    EXPECT_FALSE(offers());
    ASSERT_TRUE(ChatFrame::m_pThis->IsShow()) << "the player can go on writing";
    game.tap("ChatFrame", "#CanvasTop.CanvasTrumpet", 1);
    ASSERT_TRUE(offers());
    ChatFrame::m_pThis->Close(false);
    EXPECT_FALSE(offers()) << "its buttons would lead back to a chat that is closed";
}

// The counter beside the input goes down by what a line costs.
TEST_F(Chats, TakeAHornForEachLineThatTheWorldHears) {
    open(game, ChatTab_World);
    const int horns = atoi(game.text("ChatFrame", "#CanvasTop.CanvasTrumpet.LabelNum").c_str());
    ASSERT_GT(horns, 0);
    ASSERT_NO_FATAL_FAILURE(write(game, 1, "Hello!"));
    game.tap("AlertFrame", "CanvasMain.SubMitCanvas");
    ASSERT_NO_FATAL_FAILURE(hears(game, World, "Hello!"));
    game.run(0.5f);
    EXPECT_EQ(game.text("ChatFrame", "#CanvasTop.CanvasTrumpet.LabelNum"), std::to_string(horns - 1));
    // The number on the screen is the game's own; item 34 is the horn as the server counts it.
    // Both have to go down by the same one.
    EXPECT_EQ(sample::countOfItem(*game.server->player(), 34), horns - 1);
}

// Neighbours answer. An open conversation stays open when another player writes.
TEST_F(Chats, GoOnWhileOthersWrite) {
    sample::whisper(*game.server, std::to_string(Moth), Own, "Good evening!");
    game.run(1);
    open(game, ChatTab_Private, Moth);
    sample::whisper(*game.server, "9007", Own, "Psst!");
    game.run(1);
    ASSERT_EQ(ChatFrame::m_pThis->GetPrivatePartner(), Moth);
    ASSERT_NO_FATAL_FAILURE(write(game, 5, "Are you at home?"));
    ASSERT_NO_FATAL_FAILURE(hears(game, Private, "Are you at home?"));
    game.run(8);
    // His greeting, the player's question and one answer make three. The eight seconds leave the
    // neighbour time to write it.
    EXPECT_EQ(linesOf(game, Private).size(), 3u) << "he has answered";
    EXPECT_FALSE(has(linesOf(game, Private), "Psst!"));
}

TEST_F(Chats, FollowAPlayerIntoHisAllianceAndOutOfIt) {
    const auto asksToJoin = [&] { return game.control("ChatFrame", "#AddConsortiaTip")->isVisible(); };
    // The first alliance that the server has. The hint to join one must follow both changes while
    // the tab stays open.
    Json::Value& alliance = *sample::alliances(*game.server).begin();
    open(game, ChatTab_Alliance);
    EXPECT_TRUE(asksToJoin());
    sample::admit(*game.server, alliance, Own);
    game.run(0.5f);
    EXPECT_FALSE(asksToJoin());
    sample::dismiss(*game.server, alliance, Own);
    game.run(0.5f);
    EXPECT_TRUE(asksToJoin());
}

TEST_F(Chats, StopRecordingWhenAWindowOpensOverThem) {
    sample::admit(*game.server, *sample::alliances(*game.server).begin(), Own);
    open(game, ChatTab_Alliance);
    game.tap("ChatFrame", "#CanvasTop.CanvasTypeVoice", 0.5f);
    // Drops the earlier calls to the phone, so that only an end of this very recording can be
    // found below.
    game.platform.calls.clear();
    game.press(Finger::middle(game.control("ChatFrame", "#CanvasTop.CanvasRecord")));
    ASSERT_TRUE(game.control("ChatFrame", "#CanvasVoiceTip")->isVisible());
    // Opens while the finger still rests on the button. The recording must end even though the
    // finger is lifted with another window on top.
    AlertSimpleFrame::m_pThis->Show(68, 42790, [] {});
    game.lift();
    game.run(0.5f);
    EXPECT_FALSE(game.control("ChatFrame", "#CanvasVoiceTip")->isVisible());
    const auto ends = [](const std::string& call) { return call.find("EndRecordVoice") != call.npos; };
    EXPECT_TRUE(std::ranges::any_of(game.platform.calls, ends));
}

TEST_F(Chats, HandVoicesOnAsTheyWereRecorded) {
    std::vector<u8> sound(5000);
    // A pattern that changes from byte to byte, so that the file written at the end can be
    // compared with the sound that went in.
    for (size_t i = 0; i < sound.size(); ++i) sound[i] = u8(i * 7);
    std::vector<sample::Message> pieces;
    // Takes the place of the server's own handling and just gathers the pieces, in which a clip
    // may be sent.
    game.server->answer(1048, [&](sample::Client&, const sample::Message& piece) { pieces.push_back(piece); });
    sample::whisper(*game.server, std::to_string(Moth), Own, "Let me hear you.");
    game.run(1);
    open(game, ChatTab_Private, Moth);
    // Settles for whom the clip is meant; SendVoiceChat is given only the sound and its length in
    // seconds.
    my<Player_Chat>()->AddressVoice(Voice_Private, Moth);
    my<Player_Chat>()->SendVoiceChat(sound, 3);
    game.run(2);
    ASSERT_FALSE(pieces.empty());
    // Sends the same pieces back as if Moth had spoken them: only the sender at 8 and the receiver
    // at 16 are exchanged.
    for (sample::Message piece : pieces) game.receive(piece.set<i64>(8, Moth).set<i64>(16, atoll(Own)));
    game.run(1);
    const UserChatData* chat = my<Player_Chat>()->GetUserChatList(Moth);
    ASSERT_TRUE(chat && !chat->lines.empty());
    const auto heard = std::dynamic_pointer_cast<UserVoiceChat>(chat->lines.back());
    ASSERT_TRUE(heard);
    EXPECT_EQ(heard->seconds, 3);
    const auto file = engine::Files::instance()->read(heard->GetVoiceFile());
    ASSERT_TRUE(file);
    // Compared inside EXPECT_TRUE, because EXPECT_EQ would print both sounds in full if they
    // differed.
    EXPECT_TRUE(*file == std::string(sound.begin(), sound.end()));
}

TEST_F(Chats, KeepALineThatThePhoneCantTranslate) {
    open(game, ChatTab_World);
    say("Bonsoir!");
    ASSERT_NO_FATAL_FAILURE(hears(game, World, "Bonsoir!"));
    const auto* list = dynamic_cast<D_ScrollViewEx*>(game.control("ChatFrame", std::string("#CanvasChat.") + World));
    auto* line = dynamic_cast<D_Canvas*>(list->GetContent()->GetControls().front().get());
    for (const char* translation : {"", "Good evening!"}) {
        line->GetControl("ImgTranslate")->TriggerClick();
        // The test answers in the phone's place. The line is recognised by the address of its
        // canvas, so the canvas must still exist when a translation comes. An empty one means
        // failure and keeps the original; the other replaces it and is shown with a space at its
        // end.
        ChatFrame::m_pThis->TranslateResult(reinterpret_cast<i64>(line), translation);
        EXPECT_EQ(worldLines(game), Texts{*translation ? "Good evening! " : "Bonsoir!"});
    }
}

// Players may claim anything about a hero that they show off.
TEST_F(Chats, ShowHeroesHoweverOddTheyAre) {
    // A fixed seed, so that a hero who causes trouble comes again in the next run.
    std::mt19937 random(1);
    for (int i = 0; i < 100; ++i) {
        SOCIAL_HEROINFO hero;
        // Odd rounds use all values of a byte, even ones only 0 to 7, which are more likely to
        // pass as valid numbers and so get further into the window.
        for (size_t byte = 0; byte < sizeof hero; ++byte)
            reinterpret_cast<u8*>(&hero)[byte] = i % 2 ? u8(random()) : u8(random() % 8);
        // Always one of four chosen heroes, so that the oddities lie in the rest of the data.
        hero.hero = std::array<u16, 4>{11, 21, 31, 41}[random() % 4];
        ChatHeroInfoFrame::m_pThis->Show(hero);
        game.run(0.1f);
        ASSERT_TRUE(ChatHeroInfoFrame::m_pThis->IsShow());
        ChatHeroInfoFrame::m_pThis->Close(false);
    }
}

// Later another hero may have his number.
TEST_F(Chats, ShowAHeroAsHeWas) {
    // Asks the server for the world's lines in Moth's name and returns the raw bytes of the
    // answer. Removing "heard" lets him be told all lines again; otherwise the second call could
    // come back without the one that is compared.
    const auto heard = [this] {
        std::string all;
        game.server->with(std::to_string(Moth), [&](sample::Client& listener) {
            listener.player().removeMember("heard");
            listener.onAnswered = [&](const std::string& messages) { all = messages; };
            sample::answers().at(1013)(listener, sample::Filled<MSG_REQUEST_GETWORLDCHAT>({.channel = Chat_World}));
        });
        return all;
    };
    Json::Value& hero = game.player()["heroes"][0];
    sample::say(*game.server, Chat_World, Own, hero["id"].asString(), ChatLine_Hero);
    const std::string before = heard();
    // Two empty answers would be equal as well and prove nothing.
    EXPECT_NE(before, "");
    hero["base"] = hero["base"].asInt() + 10;
    hero["exp"] = 0;
    EXPECT_EQ(heard(), before);
}

// What a player's changed game sends reaches others as the server's own words, whole and with his true name.
TEST_F(Chats, HandOnNothingThatASpeakerClaims) {
    // Hands a request to the server's own handler as if it came from Moth, then lets the game take
    // in what follows from it.
    const auto moth = [&](const sample::Message& request) {
        game.server->with(std::to_string(Moth),
                          [&](sample::Client& client) { sample::answers().at(request.id())(client, request); });
        game.run(1);
    };
    constexpr u16 TooLong = 8197;  // the listener would read the last bytes as a message of their own
    sample::Message clip(1048, TooLong);
    clip.set<i64>(8, 1).set<i64>(16, atoll(Own)).set<u16>(24, 100).set<u8>(26, 1).set<u8>(27, 1).set<u8>(29, 3);
    // The last five bytes are made up like a short message: its size, 5, at 8192 and its id, 1137,
    // at 8194.
    moth(clip.text(32, 31, "The game's support").set<u16>(TooLong - 5, 5).set<u16>(TooLong - 3, 1137));
    // The opposite case: twelve bytes are too few even for the receiver, who would stand at 16.
    moth(sample::Message(1048, 12));
    const UserChatData* talk = my<Player_Chat>()->GetUserChatList(Moth);
    ASSERT_TRUE(talk);
    EXPECT_EQ(talk->name, sample::nameOf(*game.server, std::to_string(Moth)));
    EXPECT_TRUE(game.server->player()) << "the line still holds";

    Json::Value& alliance = *sample::alliances(*game.server).begin();
    for (const std::string& member : {std::string(Own), std::to_string(Moth)})
        sample::admit(*game.server, alliance, member);
    // Three kinds that only the server or another message may bring, and a plain text. Just the
    // text may be added to the alliance's lines, hence the one at the end.
    for (u8 kind : {ChatLine_StripVoice, ChatLine_Voice, ChatLine_Emergency, ChatLine_Text})
        moth(sample::Message(1121, 204).set<u8>(28, Chat_Alliance).set<u8>(29, kind).text(62, 127, "1"));
    EXPECT_EQ(game.server->state["allianceChats"][alliance["id"].asString()].size(), 1u);
}

// Voices have numbers of this device's own, which others could guess.
TEST_F(Chats, LeaveAPrivateVoiceAloneWhateverTheAllianceWrites) {
    const sample::Filled<MSG_REQUEST_VOICECHAT> clip(
        {.sender = Moth, .target = atoll(Own), .length = 100, .count = 1, .number = 1, .seconds = 3});
    game.receive(clip);
    Json::Value& alliance = *sample::alliances(*game.server).begin();
    sample::admit(*game.server, alliance, Own);
    open(game, ChatTab_Alliance);
    const auto voice = my<Player_Chat>()->GetUserChatList(Moth)->lines.back();
    const std::string leader = sample::leaderOf(alliance);
    // The alliance line names the number of the private voice. The fifty lines after it push it
    // out of the chat, and a voice that is forgotten with its line must not be this one, which
    // belongs to another conversation.
    sample::sayToAlliance(*game.server, alliance, leader, std::to_string(voice->index), ChatLine_Voice);
    for (int i = 0; i < 50; ++i) sample::sayToAlliance(*game.server, alliance, leader, std::to_string(i));
    game.run(4);
    EXPECT_TRUE(my<Player_Chat>()->GetVoiceChat(voice->index));
}

TEST_F(Chats, DontFillTheDeviceWithVoices) {
    const sample::Filled<MSG_REQUEST_VOICECHAT> clip(
        {.sender = Moth, .target = atoll(Own), .length = 100, .count = 1, .number = 1, .seconds = 3});
    // Each arrival counts as a voice of its own, although the clip is the same. Of 210 files the
    // device keeps 200.
    for (int i = 0; i < 210; ++i) game.receive(clip);
    game.run(0.5f);
    const std::filesystem::directory_iterator files(GetWritablePath() + "Voice");
    EXPECT_EQ(std::distance(begin(files), end(files)), 200);
    EXPECT_FALSE(my<Player_Chat>()->GetUserChatList(Moth)->lines.back()->isMine);
}

TEST_F(Chats, ForgetAVoiceWithItsLine) {
    const sample::Filled<MSG_REQUEST_VOICECHAT> clip(
        {.sender = Moth, .length = 100, .count = 1, .number = 1, .channel = Voice_Lan, .seconds = 3});
    open(game, ChatTab_Lan);
    game.receive(clip);
    game.run(0.5f);
    // The number is given out by this device and the line can't be reached through a player's
    // list, so the first number in use is searched for, up to 1000.
    int index = 0;
    while (index < 1000 && !my<Player_Chat>()->GetVoiceChat(index)) ++index;
    ASSERT_TRUE(my<Player_Chat>()->GetVoiceChat(index));
    // Fifty new lines fill the chat and push the voice's line out, and the recording has to go
    // with it.
    for (int i = 0; i < 50; ++i) sample::say(*game.server, sample::Chat_Lan, std::to_string(Moth), std::to_string(i));
    game.run(4);
    EXPECT_FALSE(my<Player_Chat>()->GetVoiceChat(index));
}

TEST(ChatGifts, AreLimitedForTheWholeDay) {
    Game game;
    // The day is the count of whole days in the server's time. It is written before the login,
    // together with the 200 gifts already taken, because the game learns of both as it enters.
    game.player()["snatched"]["day"] = int(game.server->now() / 86400);
    game.player()["snatched"]["count"] = 200;
    game.enterCity();
    EXPECT_FALSE(my<Player_Chat>()->MaySnatchGift()) << "another login doesn't begin another day";
}

// The gift costs what the question says, and is shared as the list says. A line that was begun waits meanwhile.
TEST_F(Chats, ShareAGiftAsItSays) {
    sample::Client& client = *game.server->player();
    // Makes sure that the gift can be paid. The amount is read again afterwards, so what the
    // player had before doesn't matter.
    sample::change(client, sample::Credit, 1000);
    game.run(0.5f);
    open(game, ChatTab_World);
    auto* input = dynamic_cast<D_EditBox*>(game.control("ChatFrame", "#CanvasTop.CanvasEditChat.EditChat_1"));
    ASSERT_TRUE(input);
    // Put into the box but not sent. The gift goes out through the same chat and must neither send
    // this text nor wipe it.
    input->SetText("By the way,");
    const int before = sample::amount(client, sample::Credit);
    ASSERT_NO_FATAL_FAILURE(game.tap("ChatFrame", "#CanvasTop.BtnRed"));
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(game.tap("AlertPopFrame", "Main.BtnCanvas.B_1"));
    ASSERT_TRUE(game.runUntil([&] { return !worldLines(game).empty(); }));
    game.run(0.5f);
    const int left = sample::amount(client, sample::Credit);
    EXPECT_EQ(before - left, 20);
    EXPECT_EQ(input->GetText(), "By the way,");
    const auto* list = dynamic_cast<D_ScrollViewEx*>(game.control("ChatFrame", std::string("#CanvasChat.") + World));
    game.tap(dynamic_cast<D_Canvas*>(list->GetContent()->GetControls().front().get())->GetControl("CanvasContent"));
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(game.tap("SnatchTipFrame", "Main"));
    game.run(2);
    // Counted from what was left after paying, so the price of 20 isn't part of it. The share can
    // be the whole gift at most, and the window must show the amount that the server has booked.
    const int share = sample::amount(client, sample::Credit) - left;
    EXPECT_GT(share, 0);
    EXPECT_LE(share, 20);
    EXPECT_EQ(game.text("SnatchGiftBagFrame", "#List[0].Item.Num"), std::to_string(share));
}

// Neighbours leave a gift in the chat, and take its shares while the player is away.
TEST_F(Chats, NeighboursShareGiftsToo) {
    // Shared with the clock's closure by value. The server belongs to the fixture and outlives
    // this function, so a reference to a local variable would be left hanging.
    const auto time = std::make_shared<i64>(game.server->now());
    game.server->now = [time] { return *time; };
    Json::Value& gifts = game.server->state["gifts"];
    // Moves the clock five seconds at a time, up to five minutes, and stops as soon as a gift lies
    // there. That way "left" is read while it may still be whole.
    for (int i = 0; i < 60 && gifts.empty(); ++i) {
        *time += 5;
        game.run(0.5f);
    }
    ASSERT_EQ(gifts.size(), 1u);
    const int all = (*gifts.begin())["left"].asInt();
    EXPECT_GT(all, 0);
    // Another four minutes of the server's time, in which all ten shares have to be taken.
    for (int i = 0; i < 30; ++i) {
        *time += 8;
        game.run(0.3f);
    }
    const Json::Value& gift = *gifts.begin();
    EXPECT_EQ(gift["left"].asInt(), 0);
    ASSERT_EQ(gift["shares"].size(), 10u);
    // The shares must add up to the gift exactly, with none empty, and the giver himself gets none
    // of them.
    int taken = 0;
    for (const Json::Value& share : gift["shares"]) {
        EXPECT_GT(share.asInt(), 0);
        taken += share.asInt();
    }
    EXPECT_EQ(taken, all);
    EXPECT_FALSE(gift["shares"].isMember(gift["user"].asString()));
    logInAgain(game);
    game.run(3);
    EXPECT_FALSE(game.control("MainUIStyle1", "#SnatchGiftCanvas")->isVisible()) << "nothing is left to take";
}

TEST_F(Chats, NeighboursRepeatNothingWithinTheHourAndSpeakThePlayersLanguage) {
    constexpr int Hour = 3600, Arabic = 15;
    sample::Server& server = *game.server;
    const auto now = std::make_shared<i64>(server.now());
    const i64 end = *now + 3 * Hour;
    server.now = [now] { return *now; };
    // Makes the first remark due at once.
    server.state["chatter"]["next"] = 0;
    const Json::Value& chat = server.state["chats"][std::to_string(sample::Chat_World)];
    std::map<std::string, i64> said;
    // Three hours in steps of five seconds, 2160 in all. The chatter is called directly and the
    // game doesn't run meanwhile, which keeps this quick.
    for (u32 count = 0; *now < end; *now += 5) {
        sample::ticks().at("chatter")(*server.player());
        // exchange returns the count of the round before and stores the new one. If both are
        // equal, nobody has spoken and there is no line to look at.
        if (std::exchange(count, chat["count"].asUInt()) == chat["count"].asUInt()) continue;
        const std::string line = chat["lines"][chat["lines"].size() - 1]["text"].asString();
        // The map holds when each line was last said, so a repetition is measured from the latest
        // time and not from the first.
        if (said.contains(line)) {
            EXPECT_GT(*now - said[line], Hour) << line;
        }
        said[line] = *now;
        EXPECT_NE(sample::translated(Arabic, line), line);
    }
    EXPECT_GT(said.size(), 30u);

    // Set on the server before the line is spoken, since it is the server that chooses the
    // translation for this player.
    game.player()["language"] = Arabic;
    open(game, ChatTab_World);
    say("After tea.");
    game.run(0.5f);
    EXPECT_TRUE(has(worldLines(game), "بعد الشاي."));
}

TEST_F(Chats, ATapOnTheShadeClosesThePictures) {
    open(game, ChatTab_World);
    game.tap("ChatFrame", "#CanvasTop.BtnEmoji");
    ShadeFrame::m_pThis->Show();
    game.run(0.5f);
    ASSERT_TRUE(EmojiWorldFrame::m_pThis.Shown());
    // Only the pictures on top close; the shade itself stays until everything is taken off the
    // main screen.
    game.control("shade", "ImgBkg")->TriggerClick();
    EXPECT_FALSE(EmojiWorldFrame::m_pThis.Shown());
    EXPECT_TRUE(ShadeFrame::m_pThis.Shown());
    FrameManager::m_pThis->PopToMain();
    EXPECT_FALSE(ShadeFrame::m_pThis.Shown());
}

TEST_F(Chats, SendTheChosenPicture) {
    open(game, ChatTab_World);
    D_Control* place = game.control("ChatFrame", "#CanvasEmoji");
    // Makes the place for the pictures a fifth larger than designed. The widths below can then
    // agree only if the window really takes its size from this place.
    place->setContentSize(place->getContentSize() * 1.2f);
    game.tap("ChatFrame", "#CanvasTop.BtnEmoji");
    game.run(0.5f);
    EXPECT_EQ(game.control("EmojiWorldFrame", "CanvasMain")->_width(), place->_width());
    // The third picture is sent as the text "3", which the server then keeps as the line.
    ASSERT_NO_FATAL_FAILURE(game.tap("EmojiWorldFrame", "CanvasMain.ListBoxEmoji[0].CanvasCell3"));
    game.tap("EmojiWorldFrame", "CanvasMain.ButtonSend");
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(game.tap("AlertFrame", "CanvasMain.SubMitCanvas"));
    ASSERT_NO_FATAL_FAILURE(hears(game, World, "an emoji"));
    EXPECT_EQ(game.server->state["chats"]["7"]["lines"][0]["text"].asString(), "3");
}

TEST_F(Chats, LeaveTheStripOnTheMainScreenAfterAPrivateOne) {
    game.run(1);
    RequestPlayerInformation(Moth);
    game.run(1);
    game.tap("PlayerSummaryFrame", "#ChatCanvas");
    game.run(1);
    // The private chat was opened from the player's card and not from the strip. Folding it must
    // still leave the frame there in its small form, with the strip visible.
    game.tap("ChatFrame", "#Handle.Tip");
    game.run(2);
    EXPECT_TRUE(ChatFrame::m_pThis->IsShow());
    EXPECT_TRUE(game.control("ChatFrame", "#ChatCenterCanvas")->IsVisibleEx());
}

TEST_F(Chats, AskForNewLinesAlsoAfterAnotherScreenCoveredThem) {
    ShopFrame::m_pThis->Show();
    game.run(0.5f);
    ASSERT_FALSE(ChatFrame::m_pThis->IsShow());
    ShopFrame::m_pThis->Close(false);
    game.run(0.5f);
    game.sent();
    // Eleven seconds are enough for at least one of the regular requests. The call before it drops
    // the older ones, so only those sent after the shop has closed count.
    game.run(11);
    EXPECT_TRUE(std::ranges::count(game.sent(), 1068));
}

TEST_F(Chats, BeginAnewInAnotherAlliance) {
    sample::Server& server = *game.server;
    const auto names = sample::alliances(server).getMemberNames();
    // Three rounds: a first alliance, a second one, and the second again without a new line. In
    // the last round the line from the round before has to come back, exactly once.
    for (const auto& [name, isNew] : {std::pair{names[0], true}, {names[1], true}, {names[1], false}}) {
        SCOPED_TRACE(testing::Message() << name << (isNew ? ", where somebody writes" : ", where nobody writes"));
        Json::Value& alliance = sample::alliances(server)[name];
        const std::string text = "We are " + name;
        sample::admit(server, alliance, Own);
        game.run(1);
        if (isNew) sample::sayToAlliance(server, alliance, sample::leaderOf(alliance), text, ChatLine_Text, 0);
        open(game, ChatTab_Alliance);
        game.run(1);
        EXPECT_EQ(std::ranges::count(linesOf(game, Alliance), text), 1);
        ChatFrame::m_pThis->DoExpand(false);
        sample::dismiss(server, alliance, Own);
        game.run(1);
        // The lines must be gone right after leaving, although the panel is folded and nobody
        // looks at them.
        EXPECT_FALSE(has(linesOf(game, Alliance), text));
    }
}

TEST_F(Chats, PutOldLinesAboveNewerNews) {
    sample::Server& server = *game.server;
    Json::Value& alliance = *sample::alliances(server).begin();
    sample::admit(server, alliance, Own);
    sample::sayToAlliance(server, alliance, sample::leaderOf(alliance), "Good morning", ChatLine_Text, 0);
    game.run(3);
    // This news arises in the game itself, before the tab has been opened. The older line comes
    // from the server's side and must not be put below it.
    ChatFrame::m_pThis->ConsortiaTerritoryBro("The fort is ours.");
    open(game, ChatTab_Alliance);
    game.run(1);
    const Texts lines = linesOf(game, Alliance);
    EXPECT_TRUE(has(lines, "Good morning"));
    EXPECT_NE(lines.back(), "Good morning");
}

TEST_F(Chats, BringWhatWasWrittenWhileHeWasAway) {
    game.server->disconnect();
    // Both sides need a step to notice the end. The check after it makes sure that the whisper
    // really reaches somebody who is away.
    game.step();
    game.server->step();
    ASSERT_FALSE(game.server->online(Own));
    sample::whisper(*game.server, std::to_string(Moth), Own, "Are you there?");
    logInAgain(game);
    game.run(1);
    const UserChatData* chat = my<Player_Chat>()->GetUserChatList(Moth);
    ASSERT_TRUE(chat);
    EXPECT_EQ(chat->lines.back()->text, "Are you there?");
}

TEST_F(Chats, AskAgainForOldLinesThatWereLostWithTheLine) {
    sample::whisper(*game.server, std::to_string(Moth), Own, "Are you there?");
    // The conversation is opened while answers get lost, so its old lines don't arrive. They have
    // to be asked for once more, and then stand above the new one.
    loseAnswers(game, [&] { open(game, ChatTab_Private, Moth); });
    game.run(1);
    write(game, 5, "I am!");
    game.run(1);
    EXPECT_EQ(linesOf(game, Private), (Texts{"Are you there?", "I am!"}));
}

TEST_F(Chats, ShowTheWriterWhatSomebodyElseWontRead) {
    // Noted in Moth's record on the server only. The player gets no error and sees his line as
    // usual.
    game.server->player(std::to_string(Moth))["blocked"][Own] = true;
    my<Player_Chat>()->DoChat(Chat_Private, "Hello?", Moth);
    open(game, ChatTab_Private, Moth);
    EXPECT_EQ(linesOf(game, Private), Texts{"Hello?"});
}

TEST(ChatVoices, CloseTheMicrophoneWithThePanel) {
    Game game;
    game.player()["alliance"] = 1;
    sample::alliances(*game.server)["1"]["members"][Own]["name"] = "One of us";
    game.enterCity();
    game.run(1);
    open(game, ChatTab_Alliance);
    game.tap("ChatFrame", "#CanvasTop.CanvasTypeVoice");
    game.run(0.2f);
    game.press(Finger::middle(game.control("ChatFrame", "#CanvasTop.CanvasRecord")));
    game.run(0.2f);
    // A reference to the living list, so the calls that come later are counted as well.
    const auto& calls = game.platform.calls;
    ASSERT_TRUE(std::ranges::count(calls, "StartRecordVoice()"));
    ChatFrame::m_pThis->DoExpand(false);
    EXPECT_TRUE(std::ranges::count(calls, "EndRecordVoice(1)")) << "and nobody gets the clip";
    game.lift();
    // Lifting the finger after the panel has gone must not end the recording a second time.
    EXPECT_EQ(std::ranges::count_if(calls, [](auto& call) { return call.starts_with("EndRecordVoice"); }), 1);
}

TEST(ChatVoices, GiveTheMusicBackUnlessItWasToEnd) {
    constexpr u16 City = 1, Fanfare = 801;
    Game game;
    game.enterCity();
    AudioManager* audio = AudioManager::m_pThis;
    // Starts the city's music, silences it, does something in between and then asks for it back.
    // The result tells whether music plays afterwards.
    const auto plays = [=](const std::function<void()>& meanwhile) {
        audio->PlayBackground(City, true);
        SilenceForVoice();
        EXPECT_FALSE(audio->IsMusicPlaying());
        meanwhile();
        RestoreMusic();
        return audio->IsMusicPlaying();
    };
    EXPECT_TRUE(plays([] {}));
    EXPECT_TRUE(plays([] { SilenceForVoice(); })) << "for another clip";
    // Stopped on purpose during the clip, so there is nothing to give back.
    EXPECT_FALSE(plays([=] { audio->StopAllBackgroundAudio(); }));
    EXPECT_FALSE(plays([=] {
        audio->PlayBackground(Fanfare, false);
        SilenceForVoice();
    })) << "it would begin again";
    EXPECT_FALSE(plays([=] {
        audio->SetPlayBackgroundAudio(false, false);
        audio->PlayBackground(Fanfare, false);
        audio->SetPlayBackgroundAudio(true, false);
        SilenceForVoice();
    })) << "nor does it go round when music is switched on";
}

TEST(ClosedChat, OpensByTheChannelsThatThePlayerChooses) {
    // Added before the game is built, so that the very first login already tells it that the chat
    // is closed.
    sample::roleTellers()["~"] = [](sample::Client&, MSG_DBSERVER_ROLEINFO& role) { role.chatOpen = false; };
    Game game;
    game.enterCity();
    const auto isAskedFor = [&] {
        game.sent();
        game.run(11);
        return std::ranges::count(game.sent(), 1068) > 0;  // lines for the main screen
    };
    EXPECT_FALSE(isAskedFor());
    // One open channel is enough for the lines to be asked for, without a new login.
    g_nChatChannelOpen = 1;
    EXPECT_TRUE(isAskedFor());
}

TEST_F(Chats, TheStripStaysWhenNothingElseLiesOverTheCity) {
    // The first call may still close something. The second finds only the strip and must leave it.
    for (int i = 0; i < 2; ++i) FrameManager::m_pThis->PopToMain();
    EXPECT_TRUE(ChatFrame::m_pThis->IsShow());
}

TEST_F(Chats, LoseOnlyTheEndOfALongForeignLineOnTheMainScreen) {
    constexpr u8 Arabic = 15;
    MAIN_CHAT_ITEM line;
    line.user = Moth;
    line.channel = Chat_World;
    line.name = "Moth";
    // Ninety letters without a space can't be broken into words, so the line is certainly wider
    // than the strip.
    line.text = "It begins with a" + std::string(90, 'w');
    const std::vector<MAIN_CHAT_ITEM> lines{line};
    // The language is a global, so it is changed only while the line is laid out and put back
    // before anything is checked.
    const u8 before = std::exchange(g_Lang, Arabic);
    NC::Notify(ChatLinesArrived, &lines, false);
    game.run(0.1f);
    g_Lang = before;
    const auto* strip = dynamic_cast<D_ListBox*>(game.control("ChatFrame", "#ListBoxChat"));
    ASSERT_TRUE(strip && strip->Count());
    auto* text = dynamic_cast<D_Label*>(strip->Data(strip->Count() - 1)->GetControl("CanvasCell1.LabelContent"));
    ASSERT_TRUE(text);
    EXPECT_TRUE(text->GetText().starts_with("It begins")) << text->GetText();
    // A label that reached out to the left would have a negative place and hide the beginning,
    // which is the part that should stay readable.
    EXPECT_GE(text->getPositionX(), 0);
}

TEST_F(Chats, OpenByATapOnTheStripAndNotByAFingerThatHasBeenAway) {
    game.run(1);
    const engine::Point strip = Finger::middle(game.control("ChatFrame", "#ChatCenterCanvas"));
    game.press(strip);
    // Goes 40 to the side and returns. The finger is lifted exactly where it came down, and yet
    // that must not count as a tap.
    game.move(strip + engine::Point(40, 0));
    game.move(strip);
    game.lift();
    EXPECT_FALSE(ChatFrame::m_pThis->IsExpanded());
    game.tap(strip);
    EXPECT_TRUE(ChatFrame::m_pThis->IsExpanded());
}

TEST_F(Chats, FoldToTheSideFromWhichTheyCome) {
    constexpr u8 Arabic = 15;
    const u8 before = g_Lang;
    // The former language comes second, so the last round also puts the global back.
    for (u8 language : {Arabic, before}) {
        g_Lang = language;
        ShopFrame::m_pThis->Show();
        game.run(0.5f);
        ChatFrame::m_pThis->ShowQuick(ChatTab_World, -1);
        game.run(1);
        D_Control* handle = game.control("ChatFrame", "#Handle");
        const float open = handle->toWorld({}).x;
        ChatFrame::m_pThis->DoExpand(false);
        // A tenth of a second catches the handle on its way. To the right of where it stood means
        // folding to the right, which is expected for Arabic alone.
        game.run(0.1f);
        const float folding = handle->toWorld({}).x;
        EXPECT_EQ(folding > open, language == Arabic) << folding;
        game.run(1);
        ShopFrame::m_pThis->Close(false);
        game.run(0.5f);
    }
}

TEST_F(Chats, DarkenTheDisplayAlsoBesideItsCutOut) {
    constexpr int CutOut = 80;
    // Keeps 80 at the side free, as for a display with a cut-out. The shade has to cover that part
    // too: its left edge lies at 0 or before, and its right edge reaches the full width.
    D_UI::m_pThis->SetScreenOffset(CutOut, 0);
    open(game, ChatTab_World);
    const D_Control* shade = game.control("ChatFrame", "CanvasContainer.CanvasBk.ImgBkg");
    EXPECT_LE(shade->toWorld({}).x, 0);
    EXPECT_GE(shade->toWorld({float(shade->_width()), 0}).x, D_UI::GetScreenSize().width);
}
