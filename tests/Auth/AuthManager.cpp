/*
 * Runs the account manager against a local HTTP server that plays the account service. A test puts
 * raw replies into the fixture's map under the endpoint's name, calls the manager, waits until the
 * replies have been delivered, and then checks the requests received, the manager's fields and the
 * alert shown. The clock is replaced by a variable that tests move by hand, and log lines are
 * gathered in a string. The last test needs none of this and checks the escaping of URLs alone.
 */
#include "Classes/Auth/AuthManager.h"

#include <filesystem>
#include <fstream>

#include "Classes/Auth/AccountService.h"
#include "Classes/Auth/KvoUms.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "tests/support/ApplicationLayerDouble.h"
#include "tests/support/HttpServer.h"
#include "tests/support/Package.h"

using namespace engine;

namespace {

// Contains & and =, which would split a query if the key went into one unescaped.
constexpr const char* Key = "k3y&secret=1";

// Stands still unless a test moves it, so time limits measured by this clock cannot run out on
// their own.
engine::TimeStamp s_now = {1700000000, 0};
std::string s_log;

// The account service, with one answer for each endpoint. An endpoint without an answer counts as broken.
struct Account : testing::Test, engine::Ref {
    // Whole HTTP replies by endpoint, looked up anew for each request, so a test may swap them
    // between two requests.
    std::map<std::string, std::string> answers;
    // Declared after the answers it reads, so it is destroyed before them.
    HttpServer server{[this](const std::string& target, const std::string&) {
        // The endpoint lies between the last slash and the question mark: "/public/connect?x=1"
        // gives "connect".
        const size_t start = target.rfind('/') + 1;
        auto answer = answers.find(target.substr(start, target.find('?') - start));
        return answer == answers.end() ? "" : answer->second;
    }};
    ApplicationLayerDouble layer;
    Package package;
    AuthManager* auth = AuthManager::m_pThis;
    int logins = 0;

    // The same server stands in the list four times, so a retry at the next address arrives here
    // as well. Game 5 has no signing key of its own, so "default" applies.
    Account() {
        const std::string url = '"' + server.url() + '"';
        package.write("service.json", R"({"accountServices": [)" + url + "," + url + "," + url + "," + url +
                                          R"(], "signingKeys": {"default": "abc", "9": "nine"}, "bindKey": "bind",
                                          "vkService": )" +
                                          url + R"(, "vkIdTokenEdition": "7"})");
        Director::instance()->setClock([] { return s_now; });
        captureLog([](const char* line) { s_log += line; });
        g_GameID = 5;
    }
    void onLogin() { ++logins; }
    void logIn() { auth->RequestKVOIDByGuest({this, &Account::onLogin}); }
    // Puts an account in place without any request: the player and the manager share the id, and
    // the key is "old".
    void hold(i64 id) {
        GetMainPlayer()->SetUserId(id);
        auth->m_accountId = id;
        auth->SetAccessKey("old", false);
    }
    // A successful login. With id 0 it is well formed but names no account, which the tests use as
    // a failure.
    static std::string reply(i64 id, const std::string& more = "") {
        return HttpServer::ok(R"({"errCode": 0, "result": {"0": {"kvoid": ")" + std::to_string(id) +
                              R"(", "access_key": ")" + Key + R"(", "hasbind": "1")" + more + "}}}");
    }
    // A refusal by the service itself: the HTTP part succeeds and only errCode tells of it.
    static std::string error(int code) { return HttpServer::ok(R"({"errCode": )" + std::to_string(code) + "}"); }
};

TEST_F(Account, ANewPlayerGetsOneByTheGuestLogin) {
    // The space, the comma and the ampersand must arrive as +, %2C and %26.
    layer.answers["getMacAddressEx"] = std::string("id 1,id&2");
    answers["guest_user_login_kvo"] = reply(77);
    logIn();
    ASSERT_TRUE(deliverUntil([&] { return logins == 1; }));
    // The signature is the MD5 of the unescaped device ids, the signing key "abc" and the time,
    // joined without separators. Signing the escaped form would give another value.
    EXPECT_EQ(server.requests(),
              std::vector<std::string>{"/public/guest_user_login_kvo?m_guest=id+1%2Cid%262"
                                       "&m_key=1700000000&m_data=" +
                                       CMD5::MDString("id 1,id&2abc1700000000") + "&m_game_id=5&keep_time=2592000"});
    EXPECT_EQ(auth->m_accountId, 77);
    EXPECT_EQ(auth->m_accessKey, Key);
    EXPECT_EQ(auth->m_accessKeyTime, 1700000000);
    EXPECT_TRUE(auth->m_bound);
    // The application layer must answer with the new key too, not only the manager.
    EXPECT_EQ(std::get<std::string>(layer.answers["getKey"]), Key);

    logIn();  // the account exists already
    EXPECT_EQ(logins, 1);
}

// The callback has to come before anything is delivered; the server is asked only about the
// binding, and its answer may come later.
TEST_F(Account, AReturningPlayerUsesTheStoredKeyAtOnce) {
    answers["CheckHasBind"] = HttpServer::ok(R"({"errCode": 0, "result": {"0": {"return": "0"}}})");
    GetMainPlayer()->SetUserId(12);
    auth->SetAccessKey("old", true);
    // Set to the opposite of what the server will say, so that the wait below can see the answer
    // take effect.
    auth->m_bound = true;
    logIn();
    EXPECT_EQ(logins, 1);
    ASSERT_TRUE(deliverUntil([&] { return !auth->m_bound; }));
    EXPECT_EQ(server.requests(), std::vector<std::string>{"/public/CheckHasBind?m_id=12&m_game_id=5"});
}

TEST_F(Account, WhatIsToldOfTheFormerOneChangesNothing) {
    answers["CheckHasBind"] = HttpServer::ok(R"({"errCode": 0, "result": {"0": {"return": "0"}}})");
    hold(5);
    // The request goes out for account 5, but its answer is delivered only after hold(6). It would
    // clear m_bound if it were applied to the new account.
    auth->CheckBind(false);
    hold(6);
    auth->m_bound = true;
    auth->m_mail = "new@mail";
    ASSERT_TRUE(deliverAll());
    EXPECT_TRUE(auth->m_bound);
    EXPECT_EQ(auth->m_mail, "new@mail");
}

// The bodies range from a refusal and account 0 through text that is no JSON to JSON with wrong
// types at each level. The last nests 100000 arrays, which must not bring the parser down.
TEST_F(Account, AfterAUselessAnswerThePlayerCanTryAgain) {
    for (const std::string& body :
         {error(3), reply(0), HttpServer::ok(""), HttpServer::ok("<html>"), HttpServer::ok("[]"), HttpServer::ok("{}"),
          HttpServer::ok(R"({"errCode": "0", "result": [1]})"), HttpServer::ok(R"({"errCode": 0, "result": {"0": 5}})"),
          HttpServer::ok(std::string(100000, '['))}) {
        answers["guest_user_login_kvo"] = body;
        // Takes away the alert of the round before, which would otherwise end the wait at once.
        AlertFrame::m_pThis->setAlertType(Alert_Own);
        logIn();
        EXPECT_TRUE(deliverUntil([] { return AlertFrame::m_pThis->GetType() == Alert_NoAccount; }));
        // The cut keeps the 100000 brackets out of a failure message.
        EXPECT_EQ(auth->m_accountId, 0) << body.substr(0, 200);
    }
    EXPECT_EQ(logins, 0);
}

// No answer is set, so each of the four configured addresses fails once. The index is back at 0
// afterwards, so the next attempt starts with the first address.
TEST_F(Account, EachAddressIsTriedOnceThenThePlayerIsTold) {
    logIn();
    ASSERT_TRUE(deliverUntil([&] { return AlertFrame::m_pThis->GetType() == Alert_NoAccount; }));
    EXPECT_EQ(server.requests().size(), 4u);
    EXPECT_EQ(g_KvoUms.m_index, 0);
    EXPECT_EQ(logins, 0);
}

TEST_F(Account, ASilentServerIsGivenUpAfterThreeSeconds) {
    answers["guest_user_login_kvo"] = HttpServer::never();
    logIn();
    // The reply may be swapped only once the first request has arrived, or that one would be
    // answered too and no retry would happen.
    ASSERT_TRUE(deliverUntil([&] { return !server.requests().empty(); }));
    answers["guest_user_login_kvo"] = reply(77);
    EXPECT_TRUE(deliverUntil([&] { return logins == 1; }, 20));  // with what a busy machine adds
    // The second address has answered and stays the chosen one.
    EXPECT_EQ(g_KvoUms.m_index, 1);
}

// Only the endpoint of the way under test has an answer, so a change that asks elsewhere cannot
// succeed.
TEST_F(Account, ChangesToAnotherOne) {
    struct {
        const char* endpoint;
        std::function<void()> change;
    } ways[] = {
        {"guest_user_login_kvo", [&] { auth->ChangeAccountByGuest(false); }},
        {"google_plus_login_kvo", [&] { auth->ChangeAccountByGMail("me@mail", "t&m_guest=x"); }},
        {"apple_game_center_login_kvo",
         [&] {
             auth->m_gameCenterId = "centre";
             auth->ChangeGameCenterAccount(false);
         }},
        {"connect", [&] { auth->LoginVK("7", "pk", "pi"); }},
        {"prepared", [&] { auth->SwitchAccount(server.url() + "/prepared?x=1"); }},
        {"kvo_login", [&] { auth->LoginByKVOID("me", "p&ss"); }},
    };
    i64 id = 100;
    for (auto& way : ways) {
        // Each way starts from an id of its own: the first holds 101 and must end at 1101, so a
        // result left by an earlier way cannot pass.
        hold(++id);
        auth->m_deviceGuestId = "device-1";
        // Reset by hand, so that each way starts from the same state whatever the one before left.
        auth->m_operation = Account_Idle;
        answers = {{way.endpoint, reply(id + 1000)}};
        way.change();
        ASSERT_TRUE(deliverUntil([&] { return auth->m_accountId == id + 1000; })) << way.endpoint;
        EXPECT_EQ(GetMainPlayer()->GetUserId(), id + 1000) << way.endpoint;
        EXPECT_EQ(auth->m_accessKey, Key) << way.endpoint;
    }
}

TEST_F(Account, AFailedChangeKeepsTheHeldOne) {
    hold(5);
    auth->m_mail = "held@mail";
    for (const std::string& answer : {reply(0), error(4), HttpServer::ok("no"), std::string()}) {
        // The guest login would succeed with account 6, so falling back to it by mistake would
        // show in the id.
        answers = {{"google_plus_login_kvo", answer}, {"connect", answer}, {"guest_user_login_kvo", reply(6)}};
        auth->m_operation = Account_Idle;
        const size_t before = server.requests().size();
        auth->ChangeAccountByGMail("me@mail", "token");
        auth->LoginVK("5", "pk", "pi");
        ASSERT_TRUE(deliverAll());
        // One request for each of the two changes: neither is repeated at another address.
        EXPECT_EQ(server.requests().size(), before + 2);
        EXPECT_EQ(auth->m_accountId, 5);
        EXPECT_EQ(auth->m_accessKey, "old");
        EXPECT_EQ(auth->m_mail, "held@mail");
    }
}

// The clock stands still here, so the answer itself must end the operation and not the time limit.
TEST_F(Account, AnUnusableAnswerEndsTheWait) {
    hold(5);
    answers["google_plus_login_kvo"] = HttpServer::ok("no");
    auth->ChangeAccountByGMail("me@mail", "token");
    EXPECT_EQ(auth->m_operation, Account_Changing);
    EXPECT_TRUE(deliverUntil([&] { return !auth->m_operation; }));
}

// The cases run on one account. The first leaves it bound, so the later ones also show that a
// failed attempt clears the flag and the mail.
TEST_F(Account, BindsAndTellsWhyNot) {
    hold(5);
    struct {
        std::string answer;
        bool bound;
        int alert;
    } cases[] = {
        {HttpServer::ok(R"({"errCode": 0, "result": {"0": {"return": "1"}}})"), true, Alert_Bound},
        {HttpServer::ok(R"({"errCode": 0, "result": {"0": {"return": "2"}}})"), false, Alert_BindFailed},
        {error(5), false, Alert_BindFailed},
        {error(10019), false, Alert_Binding},  // only a short message follows
        {"", false, Alert_BindFailed},
    };
    for (auto& [answer, bound, alert] : cases) {
        answers["GuestBind3rdByKey"] = answer;
        auth->BindGMailAccount("me@mail", "tok en");
        EXPECT_EQ(auth->m_operation, Account_Binding);
        // Comes while the first binding still runs and must be dropped: the mail stays that of the
        // first call, and the server counts one request a case.
        auth->BindGMailAccount("second@mail", "ignored");
        ASSERT_TRUE(deliverUntil([&] { return !auth->m_operation; }));
        EXPECT_EQ(auth->m_bound, bound) << answer;
        EXPECT_EQ(auth->m_mail, bound ? "me@mail" : "") << answer;
        EXPECT_EQ(AlertFrame::m_pThis->GetType(), alert) << answer;
    }
    EXPECT_EQ(server.requests().size(), std::size(cases));
    // The held key names the account and the token's space becomes +. The mail is not sent.
    EXPECT_EQ(server.requests()[0],
              "/public/GuestBind3rdByKey?access_key=old&3rd_access_key=tok+en&s_type=googleplus&m_game_id=5");
}

TEST_F(Account, AnOperationEndsAfterThirtySeconds) {
    hold(5);
    answers["google_plus_login_kvo"] = HttpServer::never();
    auth->m_gameCenterId = "centre";
    auth->ChangeAccountByGMail("me@mail", "token");
    // Exactly 30 seconds is still within the limit; the further 1000 microseconds pass it. The
    // clock decides, not the 0.1 handed to the heartbeat.
    s_now.seconds += 30;
    auth->HearbeatBindAccount(0.1f);
    EXPECT_EQ(auth->m_operation, Account_Changing);
    s_now.microseconds += 1000;
    auth->HearbeatBindAccount(0.1f);
    EXPECT_EQ(auth->m_operation, Account_Idle);
    EXPECT_EQ(AlertFrame::m_pThis->GetType(), Alert_ChangeFailed);
    // The id kept for the change is dropped with it, while the account held before stays.
    EXPECT_EQ(auth->m_gameCenterId, "");
    EXPECT_EQ(auth->m_accountId, 5);
}

// A user without stored states starts with 0 for each kind. Bind_Current reads as 1 and Bind_Other
// as 2 below.
TEST_F(Account, RemembersWhatEachUserIsBoundTo) {
    hold(1);
    auth->loadThirdAccountBindStateByLocalInfo();
    EXPECT_EQ(g_UserThirdBindAllState[1], (BindStates{{Bind_Passport, 0}, {Bind_Google, 0}, {Bind_GameCenter, 0}}));
    auth->setThirdAccountBindState(Bind_Passport, Bind_Other);
    auth->saveThirdAccountBindState(Bind_Google, Bind_Current);
    // Only one kind can be current: saving Game Center as current turns Google from 1 into 2.
    auth->saveThirdAccountBindState(Bind_GameCenter, Bind_Current);
    EXPECT_EQ(g_UserThirdBindAllState[1], (BindStates{{Bind_Passport, 2}, {Bind_Google, 2}, {Bind_GameCenter, 1}}));

    // The states go by the player's id, so changing that is enough to meet a user with none.
    GetMainPlayer()->SetUserId(2);
    auth->loadThirdAccountBindStateByLocalInfo();
    EXPECT_FALSE(auth->getAllThirdAccountBindState());
    auth->saveThirdAccountBindState(Bind_Google, Bind_Current);
    // Touches the other users only: user 1 loses the current Game Center, while user 2 keeps
    // Google.
    auth->clearOtherUseIdThirdAccountLoginState();
    EXPECT_EQ(g_UserThirdBindAllState[1][Bind_GameCenter], Bind_Other);
    EXPECT_EQ(auth->getThirdAccountBindStateByType(Bind_Google), Bind_Current);
}

// The first change fails and must leave the passport's state alone; only the second, which brings
// account 6, may turn it into Bind_Other. Nothing is reset in between, so the failure must not
// block the next attempt.
TEST_F(Account, IsLeftOnlyOnceTheGuestsIsThere) {
    hold(5);
    auth->m_deviceGuestId = "device-1";
    auth->saveThirdAccountBindState(Bind_Passport, Bind_Current);
    auth->ChangeAccountByGuest(false);
    ASSERT_TRUE(deliverUntil([] { return AlertFrame::m_pThis->GetType() == Alert_NoServerConfig; }));
    EXPECT_EQ(g_UserThirdBindAllState[5][Bind_Passport], Bind_Current);

    answers["guest_user_login_kvo"] = reply(6);
    auth->ChangeAccountByGuest(false);
    ASSERT_TRUE(deliverUntil([&] { return auth->m_accountId == 6; }));
    EXPECT_EQ(g_UserThirdBindAllState[5][Bind_Passport], Bind_Other);
}

TEST_F(Account, DeviceKeysThatAreNotBoundYet) {
    // Empty entries count for nothing, neither between two commas here nor before the leading
    // comma below. Without "a", "b" and "c" remain in their order.
    layer.answers["getMacAddressEx"] = std::string("a,b,,c");
    auth->m_boundDeviceKeys = ",a";
    auth->CheckBindToKvoByKey();
    EXPECT_EQ(auth->m_unboundDeviceKeys, (std::vector<std::string>{"b", "c"}));
}

TEST_F(Account, KeysStandInNoLogAndNoFile) {
    answers["guest_user_login_kvo"] = reply(77);
    logIn();
    ASSERT_TRUE(deliverUntil([&] { return logins == 1; }));
    // From here on requests fail, so what is logged on failure is searched as well.
    answers.clear();
    // The reply's hasbind has set this; the binding is to start from an unbound account.
    auth->m_bound = false;
    auth->SetSSOToken("single-sign-on");
    auth->BindKVOAccount("me", "passw0rd");
    auth->LoginByKVOID("me", "passw0rd");
    ASSERT_TRUE(deliverAll());
    // Shows that the binding and the login with the password were really sent; otherwise finding
    // nothing below would prove nothing.
    EXPECT_EQ(server.requests().size(), 3u);
    std::string written = s_log;
    for (auto& file : std::filesystem::recursive_directory_iterator(Files::instance()->getWritablePath()))
        if (std::ifstream in(file.path()); in) written.append(std::istreambuf_iterator<char>(in), {});
    // "k3y" also finds the key in escaped form, where & and = look different.
    for (const char* secret : {Key, "k3y", "single-sign-on", "passw0rd"}) EXPECT_EQ(written.find(secret), written.npos);
}

TEST(AccountService, EscapesEveryOtherCharacter) {
    // Letters and - . _ ~ stay, a space becomes +, and a character of two UTF-8 bytes becomes two
    // escapes.
    EXPECT_EQ(UrlEncode("a b,~x-y.z_*\xC3\xA9"), "a+b%2C~x-y.z_%2A%C3%A9");
    // The length is given because a plain literal would end at its zero byte.
    EXPECT_EQ(UrlEncode(std::string_view("\0&", 2)), "%00%26");
}

}  // namespace
