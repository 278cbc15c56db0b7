/*
 * Runs the downloads of game data and language packages against a local HTTP server and a
 * temporary folder. A test announces a version, size and checksum through globals, queues the
 * server's answers, starts the download and then delivers callbacks until the files appear or
 * nothing is left to do. What a run knows of earlier ones comes from the folder: the partial
 * archive, the unpacked files and the record in DataMD5.tp. A new DownloadResources therefore
 * stands for the next start of the game. The last test goes the whole way, from a published
 * package to the text shown.
 */
#include "localdata/DownloadResources.h"

#include <filesystem>
#include <fstream>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Language.h"
#include "Classes/Logic/Game/Cm.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "tests/support/Game.h"
#include "tests/support/HttpServer.h"
#include "tests/support/Package.h"
#include "tests/support/Zip.h"

namespace {

// The server comes last among the members, so it is built after the mutex, answers and ranges that
// its callback uses, and destroyed before them. The constructor's body can already ask for its
// address.
struct Downloads : testing::Test {
    Downloads() {
        package.write("xml/SystemConfig.xml", R"(<Config KqDataVersion="10" LanVersion="10"/>)");
        package.write("service.json", R"({"contentServers":[")" + server.url() + R"("]})");
    }
    void announce(const std::string& archive) {
        // The size and the checksum are those of the archive passed in. A test can send something
        // else to play a damaged transfer.
        g_bData_version = "12";
        g_bData_size = std::to_string(archive.size());
        g_bData_md5 = Tool_ToUpperCase(CMD5::MDString(archive));
    }
    // Each request takes the next answer. The last answer stays for all later requests.
    std::string answer(const std::string& headers) {
        // Requests may come from the server's own thread, so the log of ranges and the queue of
        // answers change under one lock.
        const std::lock_guard lock(mutex);
        // Keeps what follows "Range: ", 7 characters long, up to the line's end, for example
        // "bytes=100-". A request from the start is logged as an empty text, so the list also
        // shows how many requests came.
        ranges.push_back(
            headers.find("Range: bytes=") == std::string::npos
                ? ""
                : headers.substr(headers.find("Range: ") + 7,
                                 headers.find("\r\n", headers.find("Range: ")) - headers.find("Range: ") - 7));
        // Throws when a test has queued no answer.
        const std::string next = answers.at(0);
        if (answers.size() > 1) answers.erase(answers.begin());
        return next;
    }

    Package package;
    const WritableFolder& folder = package.writable;
    std::mutex mutex;
    std::vector<std::string> answers, ranges;
    HttpServer server{[this](const std::string&, const std::string& headers) { return answer(headers); }};
};

const std::string archive = zipOf({{"Building.xml", std::string(50000, 'b')}, {"map/Home.xml", "home"}});

}  // namespace

TEST_F(Downloads, UnpackWhatWasAnnouncedAndAreThenPreferred) {
    announce(archive);
    answers = {HttpServer::ok(archive)};
    DownloadResources* downloads = DownloadResources::m_pThis;
    downloads->ChkDownKqDataXML();
    // Home.xml is the archive's last entry, so the other file is expected to be there as well.
    EXPECT_TRUE(deliverUntil([&] { return !folder.read("kq_data/map/Home.xml").empty(); }));
    EXPECT_EQ(folder.read("kq_data/Building.xml"), std::string(50000, 'b'));
    EXPECT_TRUE(downloads->ChkDataVersionIsLoad());
    EXPECT_EQ(server.requests(), std::vector<std::string>{"/Data/12/kq_data.zip"});

    DownloadResources nextRun;  // the next start has nothing to download
    nextRun.ChkDownKqDataXML();
    EXPECT_EQ(server.requests().size(), 1u);
    // Without any announcement, as before a login, the downloaded data stays preferred.
    g_bData_version = g_bData_size = g_bData_md5 = "";
    EXPECT_TRUE(nextRun.ChkDataVersionIsLoad());
}

TEST_F(Downloads, GoOnAtTheRightByteInTheNextRun) {
    announce(archive);
    // The first 100 bytes are left from an earlier run, and no record speaks of another package,
    // so the download may go on at byte 100.
    folder.write("kq_data.zip", archive.substr(0, 100));
    answers = {"HTTP/1.1 206 Partial Content\r\nContent-Range: bytes 100-/*\r\nContent-Length: " +
               std::to_string(archive.size() - 100) + "\r\n\r\n" + archive.substr(100)};
    DownloadResources::m_pThis->ChkDownKqDataXML();
    EXPECT_TRUE(deliverUntil([&] { return !folder.read("kq_data/map/Home.xml").empty(); }));
    EXPECT_EQ(ranges, std::vector<std::string>{"bytes=100-"});
}

TEST_F(Downloads, UnpackAPackageThatWasLeftWholeOnce) {
    announce(archive);
    folder.write("kq_data.zip", archive);
    DownloadResources::m_pThis->ChkDownKqDataXML();
    // Nothing is delivered before this check: a whole archive has to be unpacked within the call
    // itself.
    EXPECT_EQ(folder.read("kq_data/map/Home.xml"), "home");
    // The changed text would be overwritten if the next run unpacked the archive again.
    folder.write("kq_data/map/Home.xml", "as it was left");
    DownloadResources nextRun;
    nextRun.ChkDownKqDataXML();
    EXPECT_EQ(folder.read("kq_data/map/Home.xml"), "as it was left");
    EXPECT_TRUE(server.requests().empty());
}

TEST_F(Downloads, StartAgainAfterABrokenTransfer) {
    announce(archive);
    // Cuts the response, headers included, to 200 bytes, so the connection ends before the
    // announced length. The second request has no range: it starts from zero.
    const std::string broken = HttpServer::ok(archive).substr(0, 200);
    answers = {broken, HttpServer::ok(archive)};
    DownloadResources::m_pThis->ChkDownKqDataXML();
    EXPECT_TRUE(deliverUntil([&] { return !folder.read("kq_data/map/Home.xml").empty(); }));
    EXPECT_EQ(ranges, (std::vector<std::string>{"", ""}));
}

TEST_F(Downloads, WaitForTheNextLoginAfterThreeFailures) {
    const std::string damaged = archive.substr(0, archive.size() - 30);
    const std::string outside = zipOf({{"../escaped.xml", "x"}});
    // The three ways to fail: the archive differs from the announcement, it matches but can't be
    // unpacked, or it is sound but holds an entry that leads out of its folder.
    for (const auto& [announced, sent] :
         {std::pair(archive, damaged), std::pair(damaged, damaged), std::pair(outside, outside)}) {
        // The server counts on through all three rounds, so each is measured from its own start.
        const size_t before = server.requests().size();
        announce(announced);
        answers = {HttpServer::ok(sent)};
        DownloadResources run;
        run.ChkDownKqDataXML();
        ASSERT_TRUE(deliverAll());
        EXPECT_EQ(server.requests().size(), before + 3);
        // A rejected archive must not stay, or the next run would go on from bad bytes.
        EXPECT_EQ(folder.read("kq_data.zip"), "");
    }
    // From inside kq_data, the entry's path would have led to this place.
    EXPECT_EQ(folder.read("escaped.xml"), "");
}

TEST_F(Downloads, ComeAlsoWhereTheirRecordWasDamaged) {
    announce(archive);
    // The record breaks off in the middle of the version and has to count as none, not stop the
    // download.
    folder.write("DataMD5.tp", R"({"KqDataVersion":"12)");
    answers = {HttpServer::ok(archive)};
    DownloadResources::m_pThis->ChkDownKqDataXML();
    EXPECT_TRUE(deliverUntil([&] { return !folder.read("kq_data/map/Home.xml").empty(); }));
}

// The game ships version 10.
TEST_F(Downloads, NeverHideNewerFilesOfTheGame) {
    // Each case holds the announced version, the recorded one and whether the download wins. It
    // must be newer than the game's 10 and, if there is an announcement, not newer than that: with
    // 12 announced, 11 still serves, while with 11 announced, 12 is passed over.
    const std::tuple<const char*, const char*, bool> cases[] = {
        {"", "10", false},  {"", "11", true},   {"9", "10", false},
        {"12", "8", false},  // the game was updated since, and the newest package isn't here yet
        {"12", "11", true}, {"12", "12", true}, {"11", "12", false},  // the last package was taken back
    };
    for (const auto& [announced, recorded, isPreferred] : cases) {
        SCOPED_TRACE(std::string(recorded) + " was downloaded, '" + announced + "' is announced");
        g_bData_version = announced;
        folder.write("DataMD5.tp", R"({"KqDataVersion":")" + std::string(recorded) + "\"}");
        folder.write("kq_data/Building.xml", "as downloaded");
        DownloadResources run;
        // Files may be passed over either by the answer or by being removed, so both are asked.
        EXPECT_EQ(run.ChkDataVersionIsLoad() && folder.read("kq_data/Building.xml") != "", isPreferred);
    }
}

TEST_F(Downloads, LeaveWhatWorkedUntilTheNewIsWhole) {
    g_sLanVersion = "13";
    g_sLanSize = std::to_string(archive.size());
    g_sLanMD5 = Tool_ToUpperCase(CMD5::MDString(archive));
    folder.write("DataMD5.tp", R"({"LanVersion":"12","LanSize":"5","LanMD5":"0","LanUnzip":"2"})");
    folder.write("lan/Text_EN.xml", "as downloaded");
    // The answer is a success by its status, and just its content shows that it isn't the package.
    answers = {HttpServer::ok("a hotel's page")};
    DownloadResources::m_pThis->DownloadLanguageXML();
    ASSERT_TRUE(deliverAll());
    EXPECT_EQ(server.requests().size(), 3u);
    EXPECT_EQ(folder.read("lan/Text_EN.xml"), "as downloaded");
}

TEST_F(Downloads, AreNotReplacedByOlderOnes) {
    announce(archive);
    folder.write("DataMD5.tp", R"({"KqDataVersion":"13","KqDataSize":"9","KqDataMD5":"0","KqDataUnzip":"2"})");
    // An answer is ready so that an unwanted request would be seen and served. Version 13 on the
    // device is newer than the announced 12, so none may come.
    answers = {HttpServer::ok(archive)};
    DownloadResources run;
    run.ChkDownKqDataXML();
    EXPECT_FALSE(deliverUntil([&] { return !server.requests().empty(); }, 1));
}

// The last package's archive isn't the beginning of the new one.
TEST_F(Downloads, FetchALargerPackageOnce) {
    announce(archive);
    folder.write("DataMD5.tp", R"({"KqDataVersion":"11","KqDataSize":"9","KqDataMD5":"0","KqDataUnzip":"2"})");
    // Nine bytes, just the recorded size of version 11. Taken for a partial download, they would
    // lead to a request from byte 9 and a mixed archive.
    folder.write("kq_data.zip", "version11");
    answers = {HttpServer::ok(archive)};
    DownloadResources::m_pThis->ChkDownKqDataXML();
    EXPECT_TRUE(deliverUntil([&] { return !folder.read("kq_data/map/Home.xml").empty(); }));
    EXPECT_EQ(ranges, std::vector<std::string>{""});
}

TEST_F(Downloads, WaitForTheNextLoginOnAFullDevice) {
    announce(archive);
    answers = {HttpServer::ok(archive)};
    // Every write to /dev/full fails for lack of space. Trying again can't help, so a single
    // request is expected, unlike the three after damaged data.
    std::filesystem::create_symlink("/dev/full", folder.path() + "kq_data.zip");
    DownloadResources::m_pThis->ChkDownKqDataXML();
    ASSERT_TRUE(deliverAll());
    EXPECT_EQ(server.requests().size(), 1u);
}

TEST(NewTexts, AreOfferedInTheCity) {
    Game game;
    const std::string texts = zipOf({{"Text_EN.xml", R"(<t><g><t Id="1" Txt="Newer"/></g></t>)"}});
    const std::string operators = game.folder() + "/server/";
    std::filesystem::create_directories(operators + "published/Language/2");
    // The temporary stream closes at the end of the statement, so the package is complete before
    // the game asks for it.
    std::ofstream(operators + "published/Language/2/lan.zip", std::ios::binary) << texts;
    std::ofstream(operators + "published.xml")
        << "<Config><Update><lan_version>2</lan_version><lan_size>" << texts.size() << "</lan_size><lan_md5>"
        << Tool_ToUpperCase(CMD5::MDString(texts)) << "</lan_md5></Update></Config>";
    game.enterCity();
    EXPECT_TRUE(game.runUntil([] { return AlertFrame::m_pThis->IsShown(Alert_RestartForData); }));
    EXPECT_TRUE(StaticDB::LoadTextInfo());  // as the next start does
    EXPECT_STREQ(GetTextInfo(1), "Newer");
}
