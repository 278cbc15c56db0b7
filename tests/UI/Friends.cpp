// Friends, and what they give each other.
#include "sample/server/Friends.h"
#include "Classes/Net/NetCenter/FriendHandler.h"

#include <jni.h>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Friends/InvitationNotifysFrame.h"
#include "Classes/UI/Friends/InviteFriendFrame.h"
#include "engine/UserDefaults.h"
#include "localdata/LocalFileManager.h"
#include "sample/server/Chats.h"
#include "sample/server/Neighbours.h"
#include "tests/support/Friend.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_ProgressEx.h"

// On a phone Java calls these two. The tests call them directly and pass null for the environment
// and the class.
extern "C" void Java_com_InvokeHelper_PassVolume(JNIEnv*, jclass, jint level);
extern "C" void Java_com_InvokeHelper_PlayVoiceEndCallback(JNIEnv*, jclass);

namespace {

// The ids of two neighbours whom the server plays. Its records use the same numbers as text, as in
// player("9004").
constexpr i64 Moth = 9004, Fern = 9006;
constexpr const char* Hub = "InvitationNotifysFrame";

// What my<Player_Friends>() returns is the game's view, and game.player() is the server's record
// of the player. Most tests change one side, let the game run, and check the other.
struct Friends : testing::Test {
    void SetUp() override {
        game.player()["callers"] = 1e12;  // no neighbour asks for friendship by himself
        game.enterCity();
        game.run(0.5f);
    }
    // The neighbour needs a while to accept, so the game runs for eight seconds before the
    // friendship is checked.
    void befriend(i64 user) {
        my<Player_Friends>()->Addfriend(0, user);
        game.run(8);
        ASSERT_TRUE(my<Player_Friends>()->GetFriendChatUserInfo(user));
    }
    // Has the same name as the helper it calls, which is why that one is called with :: in front.
    // Without it this would call itself.
    void logInAgain() {
        ::logInAgain(game);
        game.run(1);
    }
    // Returns with the finger still on the button. The caller has to lift it, even if the
    // recording has ended for another reason.
    void beginToTalk(i64 user) {
        InvitationNotifysFrame::m_pThis->PrivateChat(user, "");
        game.run(0.5f);
        // The button for recording is hidden while the window is set to typing. Touching the
        // switch without looking would turn talking off when it is already on.
        if (!game.control(Hub, "#CanvasTop.CanvasRecord")->IsVisibleEx()) {  // the way of talking stays as it was
            ASSERT_NO_FATAL_FAILURE(game.tap(Hub, "#CanvasTop.CanvasTypeVoice", 0.2f));
        }
        game.press(Finger::middle(game.control(Hub, "#CanvasTop.CanvasRecord")));
        game.run(0.2f);
        ASSERT_TRUE(TalkButton::IsAnyRecording());
    }
    std::string user() { return game.server->player()->user; }
    Game game;
};

}  // namespace

TEST_F(Friends, AreMadeAndLost) {
    FriendFrame::m_pThis->ShowFriend();
    ASSERT_NO_FATAL_FAILURE(befriend(Moth));
    EXPECT_EQ(game.text("FriendFrame", "#Friend.ListBox[0].CanvasCell1.NameLabel"),
              game.server->player("9004")["name"].asString());
    // The application is written into the server's record, and the game gets to know it when the
    // tab is opened.
    game.player()["applicants"][std::to_string(Fern)] = 1;
    FriendFrame::m_pThis->GetControl("MainCanvas.CanvasMenuList.CanvasTab_3")->TriggerClick();
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(game.tap("FriendFrame", "#Invitation.InvitationListBox[0].CanvasCell1.YesCanvs"));
    game.run(0.5f);
    EXPECT_TRUE(my<Player_Friends>()->GetFriendChatUserInfo(Fern));
    // Keeping someone away also ends the friendship, so he must be in exactly one of the two
    // lists.
    my<Player_Friends>()->AddBlackList(Moth, true);
    game.run(0.5f);
    EXPECT_FALSE(my<Player_Friends>()->GetFriendChatUserInfo(Moth)) << "nobody is a friend and kept away";
    EXPECT_TRUE(my<Player_Friends>()->GetBlackUserInfo(Moth));
    // The list of those kept away has to come with the login itself, as no window is opened before
    // the next check.
    ASSERT_NO_FATAL_FAILURE(logInAgain());
    EXPECT_TRUE(my<Player_Friends>()->GetBlackUserInfo(Moth)) << "known before any screen asks";
}

TEST_F(Friends, AreThoseWhoCanBeInvited) {
    constexpr const char *Picker = "InviteFriendFrame", *First = "CanvasMain.ListBoxFriend[0].CanvasCell1.LabelName";
    ASSERT_NO_FATAL_FAILURE(befriend(Moth));
    InviteFriendFrame::m_pThis->Show(true);
    game.run(0.5f);
    const std::string moth = game.text(Picker, First);
    // The picker stays open while the list changes under it. A new friend comes after the first,
    // and when Moth is kept away, Fern must move up into his row.
    ASSERT_NO_FATAL_FAILURE(befriend(Fern));
    EXPECT_EQ(game.text(Picker, First), moth);
    my<Player_Friends>()->AddBlackList(Moth, true);
    game.run(0.5f);
    EXPECT_EQ(game.text(Picker, First), game.server->player("9006")["name"].asString());
}

TEST_F(Friends, AreTheSameAfterAnotherLogin) {
    ASSERT_NO_FATAL_FAILURE(befriend(Moth));
    ASSERT_NO_FATAL_FAILURE(logInAgain());
    EXPECT_EQ(my<Player_Friends>()->GetFriends().size(), 1u);
}

TEST_F(Friends, WhoCameDuringADuelAreListedAfterIt) {
    FriendFrame::m_pThis->ShowFriend();
    game.run(0.5f);
    // The window has been shown once and is closed when the friend is added. Shown again, it must
    // list him and not the rows it had before.
    FriendFrame::m_pThis->Close(false);
    ASSERT_NO_FATAL_FAILURE(befriend(Moth));
    FriendFrame::m_pThis->ShowFrame();
    game.run(0.5f);
    EXPECT_EQ(game.text("FriendFrame", "#Friend.ListBox[0].CanvasCell1.NameLabel"),
              game.server->player("9004")["name"].asString());
}

TEST_F(Friends, SendEachOtherAHeartADay) {
    ASSERT_NO_FATAL_FAILURE(befriend(Moth));
    FriendFrame::m_pThis->ShowFriend();
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(game.tap("FriendFrame", "#Friend.ListBox[0].CanvasCell1.SendHeart"));
    // The server sends Moth's heart to the player, in the other direction from the touch before.
    // Giving and receiving are kept apart.
    sample::sendHeart(*game.server, std::to_string(Moth), user());
    game.run(0.5f);
    EXPECT_TRUE(game.server->player("9004")["received"].isMember(user()));
    EXPECT_EQ(Player_Frd::m_pThis->GetFrdSendLoveStatus(Moth), Heart_Sent);
    ASSERT_NO_FATAL_FAILURE(game.tap("FriendFrame", "#Friend.ListBox[0].CanvasCell1.ReceiveHeart"));
    game.run(0.5f);
    EXPECT_EQ(game.player()["hearts"].asInt(), 1);
    // Collecting a heart raises two numbers: the hearts on the server and the points that the game
    // shows at the dial. Nothing is left to collect afterwards.
    EXPECT_EQ(Player_Frd::m_pThis->GetDial().points, 1);
    EXPECT_EQ(Player_Frd::m_pThis->GetCanReceiveFrdLoveNum(), 0);
    sample::sendHeart(*game.server, std::to_string(Moth), user());
    EXPECT_EQ(game.player()["received"][std::to_string(Moth)], 1) << "if that was yesterday's, today's waits";
}

TEST_F(Friends, KeepAHeartThatIsRefused) {
    ASSERT_NO_FATAL_FAILURE(befriend(Moth));
    sample::sendHeart(*game.server, std::to_string(Moth), user());
    game.run(0.5f);
    // Only the server knows that the hearts are at their limit. The game therefore sends the
    // request, and after the refusal the heart must be waiting again and not be lost.
    game.player()["hearts"] = Player_Frd::m_pThis->GetFLMaxNum();  // the game hasn't heard of the last ones yet
    ASSERT_TRUE(Player_Frd::m_pThis->CollectHeart(Moth));
    game.run(1);
    EXPECT_EQ(Player_Frd::m_pThis->GetFrdReceiveLoveStatus(Moth), Heart_Waits);
}

TEST_F(Friends, GetAHeartEachDayAfterAnyLogin) {
    ASSERT_NO_FATAL_FAILURE(befriend(Moth));
    ASSERT_TRUE(Player_Frd::m_pThis->SendHeart(Moth));
    game.run(0.5f);
    ASSERT_EQ(Player_Frd::m_pThis->GetFrdSendLoveStatus(Moth), Heart_Sent);
    // The day is remembered in two places, on the server and on the device. Both are put back to
    // day 1, so that the login finds a new day.
    game.player()["heartsToday"]["day"] = 1;
    engine::UserDefaults::instance()->setInt("FriendLoveDay" + user(), 1);
    ASSERT_NO_FATAL_FAILURE(logInAgain());  // on another day
    // The second login is on the same day as the first. It must not bring back yesterday's mark
    // that the heart has been sent.
    ASSERT_NO_FATAL_FAILURE(logInAgain());
    EXPECT_EQ(Player_Frd::m_pThis->GetFrdSendLoveStatus(Moth), Heart_CanSend);
}

TEST_F(Friends, CanBeAcceptedLaterIfTheyHaveTooManyNow) {
    game.player()["applicants"][std::to_string(Fern)] = 1;
    Json::Value& others = game.server->player(std::to_string(Fern))["friends"];
    // A hundred friends are more than the ninety that a player may have, so Fern can't take
    // another. The application must stay in the list for a later try.
    for (int other = 0; other < 100; ++other) others[std::to_string(20000 + other)] = 1;
    FriendFrame::m_pThis->ShowFriend();
    FriendFrame::m_pThis->GetControl("MainCanvas.CanvasMenuList.CanvasTab_3")->TriggerClick();
    game.run(0.5f);
    ASSERT_NO_FATAL_FAILURE(game.tap("FriendFrame", "#Invitation.InvitationListBox[0].CanvasCell1.YesCanvs"));
    game.run(0.5f);
    EXPECT_EQ(my<Player_Friends>()->GetApplicants().size(), 1u);
}

TEST_F(Friends, AreRefusedRightAfterTheyWereAccepted) {
    game.player()["applicants"][std::to_string(Fern)] = 1;
    FriendFrame::m_pThis->ShowFriend();
    FriendFrame::m_pThis->GetControl("MainCanvas.CanvasMenuList.CanvasTab_3")->TriggerClick();
    game.run(0.5f);
    // The second button is touched without waiting for the outcome of the first, so the refusal
    // may find nobody left to refuse. The game must still stop waiting for both answers.
    for (const char* button : {"AgreeAll", "RefuseAll"})
        ASSERT_NO_FATAL_FAILURE(game.tap("FriendFrame", std::string("#Invitation.BottomCanvas.") + button));
    game.run(0.5f);
    EXPECT_FALSE(Awaited::IsAny()) << "a button would stay dead";
}

// Two players who ask each other become friends. A player who is blocked can't go on asking.
TEST_F(Friends, NoLongerApply) {
    for (i64 user : {Moth, Fern}) game.player()["applicants"][std::to_string(user)] = 1;
    RequestGetApplyFriendList();
    game.run(0.5f);
    ASSERT_EQ(my<Player_Friends>()->GetApplicants().size(), 2u);
    // The two leave the list in different ways: asking Moth back makes him a friend, and Fern is
    // kept away.
    my<Player_Friends>()->Addfriend(0, Moth);
    my<Player_Friends>()->AddBlackList(Fern, true);
    game.run(0.5f);
    EXPECT_TRUE(my<Player_Friends>()->GetFriendChatUserInfo(Moth));
    EXPECT_TRUE(my<Player_Friends>()->GetApplicants().empty());
}

TEST_F(Friends, CanAskOnceTheyAreKeptAwayNoLonger) {
    Friend mira(game, "Mira");
    // The same request is sent in both rounds. While Mira is kept away the list stays empty, and
    // once she no longer is, her application appears, so being empty must equal isKeptAway.
    const sample::Message asks = sample::Filled<MSG_REQUEST_ADDFRIEND>({.user = i64(std::stoll(user()))});
    for (bool isKeptAway : {true, false}) {
        my<Player_Friends>()->AddBlackList(std::stoll(mira.user()), isKeptAway);
        game.run(0.5f);
        mira.asks(asks);
        EXPECT_EQ(my<Player_Friends>()->GetApplicants().empty(), isKeptAway);
    }
}

TEST_F(Friends, AreNinetyAtMost) {
    Json::Value& friends = game.player()["friends"];
    // With 89 friends there is room for one more. Two are asked, and the result must be 90
    // whichever of them answers first.
    for (int other = 0; other < 89; ++other) friends[std::to_string(20000 + other)] = 1;
    for (i64 user : {Moth, Fern}) my<Player_Friends>()->Addfriend(0, user);
    game.run(8);
    EXPECT_EQ(friends.size(), Player_Friends::MostFriends);
}

// Who has just answered can be spoken to.
TEST_F(Friends, AreHereWhenTheyAnswer) {
    const std::vector<std::string> neighbours = sample::neighbours(*game.server);
    const auto away =
        std::ranges::find_if(neighbours, [&](const std::string& user) { return !sample::isHere(*game.server, user); });
    ASSERT_NE(away, neighbours.end());
    my<Player_Chat>()->DoChat(Chat_Private, "Good evening!", std::stoll(*away));
    // First the line must be noted as unanswered, and only then can its vanishing mean that an
    // answer came. The second wait alone could succeed before the line had even arrived.
    ASSERT_TRUE(game.runUntil([&] { return game.player()["unanswered"].isMember(*away); }));
    ASSERT_TRUE(game.runUntil([&] { return !game.player()["unanswered"].isMember(*away); }));
    EXPECT_TRUE(sample::isHere(*game.server, *away));
}

TEST_F(Friends, WhoPlayAreHereNow) {
    ASSERT_NO_FATAL_FAILURE(befriend(Fern));  // the neighbour must be online at this hour
    FriendFrame::m_pThis->ShowFriend();
    game.run(5);
    EXPECT_EQ(game.text("FriendFrame", "#Friend.ListBox[0].CanvasCell1.DateLabel"), GetTextInfo(38069));
}

// The pointer stops at the prize that comes into the bag, and a turn costs the hearts that the button names.
TEST_F(Friends, TurnTheDialForWhatItShows) {
    // Written on the server, so the game has to ask for the dial's data before it knows of the
    // twelve hearts.
    game.player()["hearts"] = 12;
    RequestFrdLoveDialInfo(0);
    FrdLoveDialFrame::m_pThis->Show();
    game.run(3);
    const int price = atoi(game.text("FrdLoveDialFrame", "CanvasDial.StartBtn.NumLabel").c_str());
    ASSERT_GT(price, 0);
    std::map<int, int> before;
    // The bag before the turn, by item. There must be eight different items: if two slots shared
    // one, the bag couldn't tell which of them was won.
    for (DialSlot slot : Player_Frd::m_pThis->GetDial().slots())
        before[slot.id] = CItemMgr::m_pThis->GetItemNumByID(slot.id);
    ASSERT_EQ(before.size(), 8u);
    ASSERT_NO_FATAL_FAILURE(game.tap("FrdLoveDialFrame", "CanvasDial.StartBtn"));
    game.run(9);
    const int won = Player_Frd::m_pThis->GetLastTurn().slot;
    // Slots count from 0 and the controls from 1, so slot 3 is Reward4.
    const std::string prize = "CanvasDial.CanvasPan.CanvasReward.Reward" + std::to_string(won + 1);
    const DialSlot slot = Player_Frd::m_pThis->GetDial().slots()[won];
    EXPECT_EQ(game.text("FrdLoveDialFrame", prize + ".Txt"), "x" + std::to_string(slot.count));
    EXPECT_EQ(CItemMgr::m_pThis->GetItemNumByID(slot.id), before[slot.id] + slot.count);
    EXPECT_EQ(game.player()["hearts"].asInt(), 12 - price);
    const D_Control *wheel = game.control("FrdLoveDialFrame", "CanvasDial.CanvasPan.CanvasReward"),
                    *pointer = game.control("FrdLoveDialFrame", "CanvasDial.CanvasPan.PointImg");
    // The pointer makes several full turns, and the remainder brings the difference into the range
    // from -180 to 180 degrees. With the pointer at 770, the wheel at 0 and the prize at 45, 725
    // is left, which becomes 5.
    const float off = std::remainder(
        pointer->getRotation() - wheel->getRotation() - game.control("FrdLoveDialFrame", prize)->getRotation(), 360.f);
    // Eight prizes spread evenly lie 45 degrees apart, so 22 is just under half the way to the
    // next one.
    EXPECT_NEAR(off, 0, 22) << "it points elsewhere";
}

TEST_F(Friends, SeeTheDialsNewPrizesWhenADayBegins) {
    const auto shown = [] {
        std::vector<int> items;
        // Item and amount in one number, such as 703 for three pieces of item 7. A change of
        // either is noticed.
        for (DialSlot slot : Player_Frd::m_pThis->GetDial().slots()) items.push_back(slot.id * 100 + slot.count);
        return items;
    };
    const std::vector<int> before = shown();
    // The new time, 86,400 seconds or one day later, is worked out once, before the old clock is
    // replaced. Asking now() inside the lambda would make it call itself.
    game.server->now = [next = game.server->now() + 86'400] { return next; };
    EXPECT_TRUE(game.runUntil([&] { return shown() != before; }));
}

TEST_F(Friends, TurnTheDialAgainAfterALostAnswer) {
    constexpr u16 Turn = 1238;
    game.player()["hearts"] = 12;
    RequestFrdLoveDialInfo(0);
    FrdLoveDialFrame::m_pThis->Show();
    game.run(3);
    // The server carries out the turn, but its answer gets lost. The button was locked for the
    // turn and has to come free without that answer.
    loseFirstAnswer(game, Turn);
    ASSERT_NO_FATAL_FAILURE(game.tap("FrdLoveDialFrame", "CanvasDial.StartBtn"));
    outlastSilence(game);
    game.run(5);
    EXPECT_TRUE(game.control("FrdLoveDialFrame", "CanvasDial.StartBtn")->IsTouchEnable());
}

TEST_F(Friends, WaitForTheDialsNextVideoAlsoAfterAnotherLogin) {
    constexpr const char *Dial = "FrdLoveDialFrame", *Rest = "CanvasDial.AdsBtn.AdsTimeLab";
    const std::string ready = GetTextInfo(133);
    g_bAdmobFlag = true;
    FrdLoveDialFrame::m_pThis->Show();
    EXPECT_EQ(game.text(Dial, Rest), ready);
    // Stands for a video that was watched to its end. From here on the button shows a waiting
    // time, which must survive the login.
    FrdLoveDialFrame::m_pThis->OnEnterShowAdsRewardStatus();
    ASSERT_NO_FATAL_FAILURE(logInAgain());
    FrdLoveDialFrame::m_pThis->Show();
    EXPECT_NE(game.text(Dial, Rest), ready);

    // The device's clock was set back by some hours.
    constexpr int Placement = 2, Hours = 7200;
    // The key under which the waiting time is stored on the device: game, user and placement added
    // up. It has to match the game's own sum, or the line below would write to another entry.
    const i64 lock = i64(g_GameID) + GetUserId() + Placement;
    // A saved time two hours ahead, which a clock that was set back leaves behind. The button must
    // be ready then and not wait those hours as well.
    LocalFileManager::s_pInstance->UpdateAdsRewardSaveTimeFime(lock, i32(time(nullptr)) + Hours);
    FrdLoveDialFrame::m_pThis->OnRefreshAdsBtnState();
    EXPECT_EQ(game.text(Dial, Rest), ready);
}

TEST_F(Friends, SeeHowLoudTheyTalkToEachOther) {
    ASSERT_NO_FATAL_FAILURE(befriend(Fern));
    ASSERT_NO_FATAL_FAILURE(beginToTalk(Fern));
    Java_com_InvokeHelper_PassVolume(nullptr, nullptr, 60);
    auto* volume = dynamic_cast<D_ProgressEx*>(game.control(Hub, "CanvasVoiceTip.CanvasTip_2.ProgressVolume"));
    ASSERT_TRUE(volume);
    EXPECT_EQ(volume->GetCurrentValue(), 60);
    // The end of a voice message would normally let the music play again, but while the player is
    // recording it has to stay silent until he lifts his finger.
    Java_com_InvokeHelper_PlayVoiceEndCallback(nullptr, nullptr);
    EXPECT_FALSE(AudioManager::m_pThis->IsMusicPlaying()) << "the friend would hear it";
    game.lift();
    EXPECT_TRUE(AudioManager::m_pThis->IsMusicPlaying());
}

TEST_F(Friends, ArentTalkedToOnceTheyLeaveOrAnotherTabIsShown) {
    ASSERT_NO_FATAL_FAILURE(befriend(Fern));
    const auto choosesTab = [this] { game.control(Hub, "CanvasTab_2")->TriggerClick(); };
    // The server reports the friend as offline, just as if he had left the game.
    const auto leaves = [this] {
        sample::Filled<MSG_RESP_FRIENDSTATUS> page;
        page->friends({.user = Fern, .online = MSG_RESP_FRIENDSTATUS_TEMP::Offline});
        game.receive(page);
    };
    // Each way of ending is tried with a recording of its own. The finger stays down until after
    // the check, so it isn't the lifting that stops the recording.
    for (const auto& end : std::vector<std::function<void()>>{choosesTab, leaves}) {
        ASSERT_NO_FATAL_FAILURE(beginToTalk(Fern));
        end();
        game.run(0.2f);
        EXPECT_FALSE(TalkButton::IsAnyRecording());
        game.lift();
        InvitationNotifysFrame::m_pThis->Close(false);
    }
}

// A phone hands the clip over some time after it was spoken.
TEST_F(Friends, HearWhatWasSaidToThemBeforeTheWindowClosed) {
    ASSERT_NO_FATAL_FAILURE(befriend(Fern));
    ASSERT_NO_FATAL_FAILURE(beginToTalk(Fern));
    game.lift();
    InvitationNotifysFrame::m_pThis->Close(false);
    // The clip arrives when the window is already closed. Whom it is for must have been remembered
    // from the recording, so it has to appear in the talk with Fern.
    my<Player_Chat>()->SendVoiceChat(std::vector<u8>(100), 3);
    const UserChatData* chat = my<Player_Chat>()->GetUserChatList(Fern);
    ASSERT_TRUE(chat && !chat->lines.empty());
    EXPECT_TRUE(chat->lines.back()->isVoice);
}

TEST_F(Friends, AreAllInOneWindow) {
    ASSERT_NO_FATAL_FAILURE(befriend(Fern));  // the neighbour must be online at this hour
    auto* hub = InvitationNotifysFrame::m_pThis.operator->();
    hub->PrivateChat(Fern, "Fern");
    game.run(0.5f);
    auto* input = dynamic_cast<D_EditBox*>(game.control("InvitationNotifysFrame", "#CanvasTop.EditChat"));
    ASSERT_TRUE(input);
    input->SetText("Are you there?");
    game.tap("InvitationNotifysFrame", "#CanvasTop.CanvasSend");
    // Time enough for the neighbour to write back. The list then has two lines, and a third one
    // comes with the whisper below.
    game.run(8);
    constexpr const char* Line = "CanvasChat_1.ListBoxChat[0].CanvasCell1.LabelContent";
    EXPECT_EQ(game.text("InvitationNotifysFrame", Line), "Are you there?");
    EXPECT_TRUE(game.control("InvitationNotifysFrame", "CanvasChat_1.ListBoxChat[1].CanvasCell1")) << "he answers";
    hub->ShowFriend();
    game.run(0.5f);
    sample::whisper(*game.server, std::to_string(Fern), user(), "Hello?");
    game.run(0.5f);
    // The list of friends covers the conversation, so the line counts as new although the talk
    // with Fern is still the chosen one.
    EXPECT_EQ(hub->GetNewChatNum(), 1);
    EXPECT_TRUE(game.control("InvitationNotifysFrame", "CanvasChat_1.ListBoxChat[2].CanvasCell1"))
        << "the conversation goes on behind the list of friends";
    game.tap("InvitationNotifysFrame", "CanvasFriend.ListBox[0].CanvasCell1.OptCanvs");
    game.run(0.5f);
    // The entry of the menu that keeps the friend away. His unread line must stop counting too, or
    // the window would announce something that can no longer be read.
    game.tap("InvitationNotifysFrame", "CanvasMenu.Canvas_5");
    game.run(0.5f);
    EXPECT_TRUE(my<Player_Friends>()->GetBlackUserInfo(Fern));
    EXPECT_EQ(hub->GetNewChatNum(), 0) << "who is kept away has no lines";
}
