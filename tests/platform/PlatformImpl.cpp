/*
 * Checks what PlatformImpl asks of the phone. ApplicationLayerDouble takes the place of the Java
 * side: it notes calls as text in calls and replies with what a test has put into answers.
 * callsOf() clears the notes, runs an action and returns what it has caused, so that whole
 * sequences can be compared. Purchases also go through an HttpServer, whose replies come in while
 * deliverUntil() runs. Much is decided by globals such as g_GameID and by the singletons of the
 * player and the sign-in, which have to be set before the call. The last two tests run a whole
 * Game instead.
 */
#include "platform/PlatformImpl.h"

#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "tests/support/ApplicationLayerDouble.h"
#include "tests/support/Game.h"
#include "tests/support/HttpServer.h"
#include "tests/support/Package.h"

using Calls = std::vector<std::string>;

namespace {

struct Platform : testing::Test {
    Package package;
    ApplicationLayerDouble layer;
    PlatformImpl* platform = PlatformImpl::getInstance();

    Calls callsOf(const std::function<void()>& action) {
        layer.calls.clear();
        action();
        return layer.calls;
    }
};

TEST_F(Platform, TrackingReachesTheServicesOfItsType) {
    // The index is the type: 1 reaches one service, 3 the other two and 2 all three in this order,
    // while 0 and 4 reach none.
    const Calls byType[] = {{},
                            {"trackingECEvent(a, b)"},
                            {"trackingAFEvent(a, b)", "trackingFBCPEEvent(a, b)", "trackingECEvent(a, b)"},
                            {"trackingAFEvent(a, b)", "trackingFBCPEEvent(a, b)"},
                            {}};
    for (int type = 0; type < int(std::size(byType)); ++type)
        EXPECT_EQ(callsOf([&] { platform->trackingEvent("a", "b", type); }), byType[type]) << type;
}

TEST_F(Platform, TheGuestIdIsAskedForUntilThereIsOne) {
    // An empty answer is not kept, so two calls ask twice. A real one is kept: two calls ask once,
    // and the third returns it.
    layer.answers["getMacAddressEx"] = std::string();
    EXPECT_EQ(callsOf([&] { platform->GetMacAddressEx(), platform->GetMacAddressEx(); }).size(), 2u);
    layer.answers["getMacAddressEx"] = std::string("id");
    EXPECT_EQ(callsOf([&] { platform->GetMacAddressEx(), platform->GetMacAddressEx(); }).size(), 1u);
    EXPECT_EQ(platform->GetMacAddressEx(), "id");
}

TEST_F(Platform, TheSystemsLanguageCountsInSomeEditions) {
    // -1 means that there is no number. It comes for codes that are not known and for all of these
    // codes while g_bIsMultidexLanguage is false. Java has long used "in" for Indonesian, and that
    // form has a number here, unlike "id".
    for (auto& [code, number] : std::map<std::string, int>{{"en", 2}, {"in", 11}, {"id", -1}, {"zh", -1}, {"", -1}}) {
        layer.answers["getSysLanguage"] = code;
        g_bIsMultidexLanguage = true;
        EXPECT_EQ(platform->getSysLanguage(), number) << code;
        g_bIsMultidexLanguage = false;
        EXPECT_EQ(platform->getSysLanguage(), -1) << code;
    }
}

TEST_F(Platform, PurchasesGoTheEditionsWay) {
    // Product 1 is refused with an error, product 2 gets data without an address, and others get
    // the address "page". The & in the search keeps pc_id=1 from matching 10 or 1001.
    HttpServer service{[](const std::string& target, const std::string&) {
        return HttpServer::ok(target.find("pc_id=1&") != target.npos   ? R"({"error": 1, "data": {"url": "no"}})"
                              : target.find("pc_id=2&") != target.npos ? R"({"error": 0, "data": []})"
                                                                       : R"({"error": 0, "data": {"url": "page"}})");
    }};
    package.write("service.json",
                  R"({"storeEditions": [5], "webOrderEditions": [6], "paymentService": ")" + service.url() + "\"}");
    AuthManager::m_pThis->SetAccessKey("key", false);
    // Nothing goes out before the player has a user id, even though there is a key.
    EXPECT_EQ(callsOf([&] { platform->BuyItemEx(1001); }), Calls{});
    GetMainPlayer()->SetUserId(77);
    auto buy = [&](int edition, bool throughStore) {
        g_GameID = edition;
        layer.answers["getCheckGoodsState"] = throughStore;
        return callsOf([&] { platform->BuyItemEx(1001); }).back();
    };
    // Edition 4 is in neither list, so the answer to getCheckGoodsState decides between the two
    // ways. Edition 5 is in storeEditions and takes the way of the store although the answer is
    // false.
    EXPECT_EQ(buy(4, false), "buyItemThird(key)");
    EXPECT_EQ(buy(4, true), "buyItem(1001, 77)");
    EXPECT_EQ(buy(5, false), "buyItem(1001, 77)");

    g_GameID = 6;
    const Calls calls = callsOf([&] {
        // The products are numbered like the requests: once the server has seen as many as the
        // number, this purchase has gone out. Taps that come too early are ignored, and as product
        // 4 directly follows another purchase each time, it never reaches the server. That is why
        // there are three requests in the end.
        for (u32 product : {1, 2, 3})  // the player taps until it is asked for
            deliverUntil([&] {
                if (service.requests().size() == product) return true;
                platform->BuyItemEx(product);
                platform->BuyItemEx(4);  // always too early, whatever its price
                return false;
            });
        deliverUntil([&] { return !layer.calls.empty(); });
        // Gives a surplus call the chance to appear before the notes are compared.
        deliverUntil([] { return false; }, 0);
    });
    // Of the three replies only the one to product 3 has an address to open.
    EXPECT_EQ(calls, Calls{"buyItem(page, -1)"});
    EXPECT_EQ(service.requests().size(), 3u);

    // The request goes out for player 77, but its reply comes in when the id is 78 and must be
    // dropped.
    platform->BuyItemEx(3);
    GetMainPlayer()->SetUserId(78);
    EXPECT_EQ(callsOf([&] { deliverUntil([] { return false; }, 1); }), Calls{}) << "another player has signed in";
}

TEST_F(Platform, PagesAreToldWhoThePlayerIs) {
    package.write("service.json", R"({"hostsKnowingPlayers": ["events"],
                                      "newsPage": "https://news", "accountPage": "https://accounts"})");
    GetMainPlayer()->SetUserId(7);
    GetMainPlayer()->SetName("A&B");
    AuthManager::m_pThis->SetAccessKey("key=", false);
    g_strDeviceInfo = "Phone 5";
    g_strUrlPara = "k=%s&u=%s&n=%s&v=%s&d=%s&s=%s&d2=%s&v2=%s&l=%s";
    g_strUrlPara2 = "sso=%s";
    g_Lang = 18;
    // The values are escaped one by one: = becomes %3D, & becomes %26 and a space becomes +.
    // Language 18 gives the code fr.
    const std::string parameters = "k=key%3D&u=7&n=A%26B&v=1.0.0&d=Phone+5&s=&d2=Phone+5&v2=1.0.0&l=fr";
    // The separator depends on the address: ? if it has no query yet, & if it has one. An address
    // that ends in & is left as it is.
    EXPECT_EQ(platform->UrlAddParam("http://a"), "http://a?" + parameters);
    EXPECT_EQ(platform->UrlAddParam("http://a?b=1"), "http://a?b=1&" + parameters);
    EXPECT_EQ(platform->UrlAddParam("http://a?b=1&"), "http://a?b=1&");
    // With a token, g_strUrlPara2 takes the place of the long list. %2F is an escape already and
    // stays, while the &, the = and the lone % at the end are escaped.
    AuthManager::m_pThis->SetSSOToken("4%2F0Ab&c=%");
    EXPECT_EQ(platform->UrlAddParam("http://a"), "http://a?sso=4%2F0Ab%26c%3D%25") << "escapes stay, no pair is added";
    AuthManager::m_pThis->SetSSOToken("token");

    g_strSubmitBugUrl = "https://bugs";
    // The star leads to the page in g_strSubmitBugUrl if the second argument is true. Otherwise it
    // is passed on as it stands.
    EXPECT_EQ(callsOf([&] { platform->BrowserToJump("*", true); }).back(), "browserToJump(https://bugs?sso=token)");
    EXPECT_EQ(callsOf([&] { platform->BrowserToJump("*", false); }).back(), "browserToJump(*)");
    // The host decides, not the whole address: bugs comes from g_strSubmitBugUrl and events from
    // hostsKnowingPlayers.
    for (const char* page : {"https://bugs/other", "https://events"})
        EXPECT_EQ(callsOf([&] { platform->BrowserToJump(page, true); }).back(),
                  FormatText("browserToJump(%s?sso=token)", {page}));
    // The host must match as a whole and the scheme must be https. bugs.a merely begins alike, and
    // in bugs@a the host is a. The news and account pages stand in service.json, but their hosts
    // are not in hostsKnowingPlayers.
    for (const char* page :
         {"https://a", "https://bugs.a/", "https://bugs@a/", "http://bugs", "bugs", "https://news", "https://accounts"})
        EXPECT_EQ(callsOf([&] { platform->BrowserToJump(page, true); }).back(), FormatText("browserToJump(%s)", {page}))
            << "others get no key";
}

TEST_F(Platform, PagesThatTheGameCannotShowGoToTheBrowser) {
    // openBrowserSkip is tried first, and the browser follows unless the answer is true. With no
    // answer set the result is the same as with false.
    const Calls both = {"openBrowserSkip(http://a)", "browserToJump(http://a)"};
    EXPECT_EQ(callsOf([&] { platform->OpenGrowserSkip("http://a", false); }), both);
    layer.answers["openBrowserSkip"] = false;
    EXPECT_EQ(callsOf([&] { platform->OpenGrowserSkip("http://a", false); }), both);
    layer.answers["openBrowserSkip"] = true;
    EXPECT_EQ(callsOf([&] { platform->OpenGrowserSkip("http://a", false); }), Calls{both[0]});
}

TEST_F(Platform, TranslationsNameTheLanguageByItsCode) {
    // The key is only passed through and appears as the number 5. Language 2 is en, as for the
    // system's language, and numbers without a code send nothing.
    const void* key = reinterpret_cast<void*>(5);
    EXPECT_EQ(callsOf([&] { platform->translateMessage("hi", 2, key); }), Calls{"translateMessage(5, hi, en)"});
    for (int unknown : {0, 20, -1})
        EXPECT_EQ(callsOf([&] { platform->translateMessage("hi", unknown, key); }), Calls{});
}

TEST(Videos, GrantWhatTheirPlacementIsFor) {
    Game game;
    game.enterCity();
    const std::map<int, u16> requests = {{6, 6332},  {7, 2534},  {9, 1905},  {10, 2167}, {13, 1072}, {14, 1072},
                                         {15, 1072}, {17, 1072}, {18, 4345}, {19, 4345}, {20, 6571}};
    for (auto& [placement, request] : requests) {
        game.run(1);
        // Takes out what was sent up to now. Several placements lead to the same request 1072, so
        // one from an earlier round must not count.
        game.sent();
        PlatformImpl::getInstance()->onRewardedVideoAdShowFinished(placement);
        EXPECT_TRUE(game.runUntil([&, id = request] { return std::ranges::count(game.sent(), id) > 0; })) << placement;
    }
    // Placements without a grant are passed over; here it is enough that the calls return.
    for (int nothing : {-1, 0, 27}) PlatformImpl::getInstance()->onRewardedVideoAdShowFinished(nothing);
}

// Without a browser the player reads the address himself, and somebody may look over his shoulder.
TEST(Addresses, ShowNoKeys) {
    constexpr int NoBrowser = 990422;
    Game game;
    game.enterCity();
    // The + in the key is escaped in the address as a%2Bkey, and the key has to be hidden in that
    // form too. The order number is no key and stays readable.
    AuthManager::m_pThis->SetAccessKey("a+key", false);
    AuthManager::m_pThis->SetSSOToken("token");
    PlatformImpl::getInstance()->onShowClientMsg(NoBrowser, "\nhttps://pay?order=3&k=a%2Bkey&sso=token");
    EXPECT_EQ(game.text("MsgInfoFrame", "MsgInfoCanvas2.Label"),
              std::string(GetTextInfo(NoBrowser)) + "\nhttps://pay?order=3&k=...&sso=...");
}

}  // namespace
