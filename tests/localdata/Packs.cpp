// Packages of resources and packs of pictures: downloads go on after a break, and no half package is ever used.
#include <sys/resource.h>

#include <csignal>
#include <filesystem>

#include "Classes/Logic/Game/Cm.h"
#include "engine/Director.h"
#include "localdata/AssetsManagerEx.h"
#include "localdata/DownloadRoleResources.h"
#include "localdata/PackDownloads.h"
#include "tests/support/ApplicationLayerDouble.h"
#include "tests/support/HttpServer.h"
#include "tests/support/Package.h"
#include "tests/support/Zip.h"

namespace fs = std::filesystem;

namespace {

// A server of files by their paths. A request may ask for the rest of a file.
struct Downloaded : testing::Test {
    // The lock guards the files and the recorded offsets, and a test that swaps files while the
    // server lives takes the same mutex. An unknown path is answered before any range is looked
    // at, so a 404 never adds an offset.
    std::string answer(const std::string& target, const std::string& headers) {
        const std::lock_guard lock(mutex);
        const auto file = files.find(target);
        if (file == files.end()) return "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone";
        const std::string mark = "Range: bytes=";
        const size_t wish = headers.find(mark);
        if (wish == headers.npos || !continues) return HttpServer::ok(file->second);
        // strtoull stops at the dash. For a file of 1000 bytes, "bytes=150-" gives 150, a length
        // of 850 and the range 150-999/1000. The offset must not exceed the size, since substr
        // throws beyond it.
        const size_t first = strtoull(&headers[wish + mark.size()], nullptr, 10), size = file->second.size();
        resumed.push_back(first);
        return "HTTP/1.1 206 Partial Content\r\nContent-Length: " + std::to_string(size - first) +
               "\r\nContent-Range: bytes " + std::to_string(first) + "-" + std::to_string(size - 1) + "/" +
               std::to_string(size) + "\r\n\r\n" + file->second.substr(first);
    }
    // Checksum and size come from the bytes passed in, not from what the server holds. That lets a
    // test announce one pack and serve another. Each call replaces the whole list.
    void list(const std::map<std::string, std::string>& packs) {
        std::string entries;
        for (const auto& [name, bytes] : packs)
            entries += "<p Path='" + name + "' MD5='" + CMD5::MDString(bytes) + "' Size='" +
                       std::to_string(bytes.size()) + "'/>";
        package.write("xml/ResMD5.xml", "<Packs>" + entries + "</Packs>");
    }

    engine::Ptr<PackDownloads> pictures(size_t atOnce = 2) {
        package.write("xml/SystemConfig.xml", R"(<Config DownloadRoleVersion0="1"/>)");
        package.write("service.json", R"({"contentServers":[")" + server.url() + R"("]})");
        // The settings are written just before the object is made because the server's address is
        // known only at run time. The caller still has to call Load, and SetOn where the test
        // needs transfers in general.
        return engine::Ptr<PackDownloads>::take(
            new PackDownloads({"xml/ResMD5.xml", "ResMD5.tp", "", "/Resources/", atOnce, 0}));
    }
    // Update runs before the condition in each round, so the condition sees the state that this
    // very round has produced. Nothing else in these tests drives the downloads forward.
    static bool update(PackDownloads& downloads, const std::function<bool()>& condition) {
        return deliverUntil([&] {
            downloads.Update();
            return condition();
        });
    }

    // The order of these members matters. The folder refers into the package, so the package must
    // be built first. The server comes last and is therefore destroyed first, while the mutex,
    // files and offsets that its handler uses still exist.
    Package package;
    const WritableFolder& folder = package.writable;
    std::mutex mutex;
    std::map<std::string, std::string> files;
    std::vector<size_t> resumed;
    bool continues = true;  // false: the server answers with the whole file
    HttpServer server{
        [this](const std::string& target, const std::string& headers) { return answer(target, headers); }};
};

// Counts the callbacks so that a test can wait for a certain number of them and then look at the
// last error code or the last percentage.
struct Listener : AssetsManagerExDelegateProtocol {
    void onError(AssetsManagerEx::ErrorCode code) override {
        ++errors;
        last = code;
    }
    void onProgress(int value) override { percents.push_back(value); }
    void onSuccess() override { ++successes; }
    void onUpdateStatus(AssetsManagerEx::UpdateStatus) override {}
    int errors = 0, successes = 0;
    AssetsManagerEx::ErrorCode last{};
    std::vector<int> percents;
};

// The package manager's tests wait here rather than with update(): each round moves the scheduler
// on by 0.1 seconds before the condition is checked.
bool runUntil(const std::function<bool()>& condition) {
    return deliverUntil([&] {
        engine::Director::instance()->scheduler().step(0.1f);
        return condition();
    });
}

}  // namespace

TEST_F(Downloaded, APackageGoesOnWhereItWasBrokenOff) {
    const std::string archive = zipOf({{"a.txt", std::string(300000, 'a')}, {"b/c.txt", "c"}});
    files["/1.zip"] = archive;
    // The first 150 bytes already lie where the manager keeps its package, as if an earlier run
    // had been cut off.
    folder.write("res/kq-res-package.zip", archive.substr(0, 150));
    Listener listener;
    const auto manager = engine::Ptr<AssetsManagerEx>::take(new AssetsManagerEx(folder.path() + "res/"));
    manager->setDelegate(&listener);
    manager->SetPackage(server.url() + "/missing.zip", "1");
    manager->update();
    // The missing file comes first on purpose. Its 404 has a body of 4 bytes, and if they were
    // appended to the kept part, the next request would start at 154 instead of 150.
    ASSERT_TRUE(runUntil([&] { return listener.errors == 1; }));
    manager->SetPackage(server.url() + "/1.zip", "1");
    manager->update();
    ASSERT_TRUE(runUntil([&] { return listener.successes == 1; }));
    EXPECT_EQ(resumed, std::vector<size_t>{150}) << "an error's page is no part of the package";
    EXPECT_EQ(folder.read("res/b/c.txt"), "c");
    EXPECT_EQ(AssetsManagerEx::getVersion(), "1");
    EXPECT_EQ(listener.percents.back(), 100);
}

TEST_F(Downloaded, APackageDoesntGoOnWithAPartOfAnother) {
    files["/2.zip"] = zipOf({{"a.txt", "second"}});
    // These 26 bytes belong to no archive. Continuing from them would put the wrong beginning
    // before the rest of the second package, and it could not be unpacked.
    folder.write("res/kq-res-package.zip", "the beginning of the first");
    Listener listener;
    const auto manager = engine::Ptr<AssetsManagerEx>::take(new AssetsManagerEx(folder.path() + "res/"));
    manager->setDelegate(&listener);
    manager->SetPackage(server.url() + "/1.zip", "1");
    manager->update();
    // Nothing is served at /1.zip, so the first update fails and leaves the manager to switch to
    // another version while old bytes may still lie there.
    ASSERT_TRUE(runUntil([&] { return listener.errors == 1; }));
    manager->SetPackage(server.url() + "/2.zip", "2");
    manager->update();
    // One error has been counted already, so the sum reaches 2 with either outcome. A second
    // failure then ends the wait at once and shows up in the content check.
    ASSERT_TRUE(runUntil([&] { return listener.successes + listener.errors == 2; }));
    EXPECT_EQ(folder.read("res/a.txt"), "second");
}

// Neither the package nor its files find room at first. Nothing is fetched twice.
TEST_F(Downloaded, APackageWaitsForRoomOnTheDevice) {
    // The limits are chosen around the archive: 200 bytes stop the download itself, while 10,000
    // hold the whole archive but not the 300,000 bytes of the file inside it. The two assertions
    // below keep this true if the zip helper changes.
    constexpr rlim_t OfPackage = 200, OfFiles = 10'000;
    const std::string archive = zipOf({{"a.txt", std::string(300'000, 'a')}});
    ASSERT_GT(archive.size(), OfPackage);
    ASSERT_LT(archive.size(), OfFiles);
    files["/1.zip"] = archive;
    // By default this signal ends the process when a write passes the size limit. Ignored, it lets
    // the write fail with an error that the manager can report.
    signal(SIGXFSZ, SIG_IGN);
    Listener listener;
    fs::create_directory(folder.path() + "res");
    const auto manager = engine::Ptr<AssetsManagerEx>::take(new AssetsManagerEx(folder.path() + "res/"));
    manager->setDelegate(&listener);
    manager->SetPackage(server.url() + "/1.zip", "1");
    const auto tryWith = [&](rlim_t room) {
        // Errors of earlier tries stay counted, so only a rise above this number ends the wait.
        const int before = listener.errors;
        // Only the soft limit goes down. The hard one stays unlimited, because an ordinary process
        // may not raise it again once it is lowered.
        const rlimit limit{room, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &limit);
        manager->update();
        const bool hasEnded = runUntil([&] { return listener.errors > before || listener.successes; });
        const rlimit open{RLIM_INFINITY, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &open);  // what the test says goes into a file, too
        EXPECT_TRUE(hasEnded);
    };
    for (rlim_t room : {OfPackage, OfFiles}) {
        tryWith(room);
        EXPECT_EQ(listener.last, AssetsManagerEx::Error_Full) << room;
    }
    tryWith(RLIM_INFINITY);
    EXPECT_EQ(folder.read("res/a.txt").size(), 300'000u);
    // The second try asks for the bytes from 200 on. The third needs no request at all, as the
    // complete package is still there and only has to be unpacked, which makes two requests in
    // total.
    EXPECT_EQ(resumed, std::vector<size_t>{OfPackage});
    EXPECT_EQ(server.requests().size(), 2u);
}

TEST_F(Downloaded, PicturesComeWholeTheWantedOnesFirst) {
    std::map<std::string, std::string> packs;
    for (const char* name : {"a", "b", "c", "d"}) {
        packs["icon/" + std::string(name) + ".zip"] = zipOf({{"1.png", name}, {"2.png", std::string(5000, 'x')}});
        files["/Resources/1.0.0/icon/" + std::string(name) + ".zip"] = packs["icon/" + std::string(name) + ".zip"];
    }
    list(packs);
    // Flipping one bit of the last byte keeps the size as announced, so only the checksum can tell
    // that the pack is wrong.
    files["/Resources/1.0.0/icon/b.zip"].back() ^= 1;  // the file isn't the announced one

    std::vector<std::string> arrived;
    const auto load = [&](size_t atOnce) {
        auto downloads = pictures(atOnce);
        downloads->arrived = [&](const std::string& pack) { arrived.push_back(pack); };
        downloads->Load("1.0.0");
        downloads->SetOn(true);
        return downloads;
    };
    {
        // With one transfer at a time the order of the requests can be checked. The pack d is last
        // in the list, yet it must be the first request after Hurry.
        const auto downloads = load(1);
        downloads->Hurry("icon/d.zip");
        // Three of the four can arrive: a, c and d. The damaged b is never reported.
        ASSERT_TRUE(update(*downloads, [&] { return arrived.size() == 3; }));
        EXPECT_EQ(folder.read("icon/d/1.png"), "d");
        EXPECT_TRUE(downloads->IsMissing("icon/b.zip"));
        EXPECT_EQ(folder.read("icon/b/1.png"), "") << "nothing of a damaged pack is used";
        EXPECT_EQ(server.requests().front(), "/Resources/1.0.0/icon/d.zip");
    }
    // The next start downloads what is missing, and what has changed.
    const std::string newer = zipOf({{"1.png", "newer"}});
    packs["icon/c.zip"] = newer;
    list(packs);
    {
        // The server is still running and reads this map under the same lock. The entry for b is
        // repaired here as well.
        const std::lock_guard lock(mutex);
        for (const auto& [name, bytes] : packs) files["/Resources/1.0.0/" + name] = bytes;
    }
    arrived.clear();
    const auto downloads = load(2);
    // Only b, which was missing, and c, whose checksum has changed, are expected. If a or d were
    // fetched again, more than these two would arrive.
    ASSERT_TRUE(update(*downloads, [&] { return arrived.size() == 2; }));
    EXPECT_EQ(folder.read("icon/b/1.png"), "b");
    EXPECT_EQ(folder.read("icon/c/1.png"), "newer");
    EXPECT_EQ(downloads->GetBytesLeft(), 0);
}

TEST_F(Downloaded, APackThatTheServerLacksHoldsNoOtherUp) {
    std::map<std::string, std::string> packs;
    for (const char* name : {"a", "b", "c", "d"})
        packs["icon/" + std::string(name) + ".zip"] = zipOf({{"1.png", name}});
    list(packs);
    for (const auto& [name, bytes] : packs)
        if (name != "icon/a.zip") files["/Resources/1.0.0/" + name] = bytes;
    // One transfer at a time is the hard case: a pack that was retried at once would keep the only
    // place occupied and the others would never come.
    const auto downloads = pictures(1);
    downloads->Load("1.0.0");
    downloads->SetOn(true);
    ASSERT_TRUE(update(*downloads, [&] { return folder.read("icon/d/1.png") == "d"; }));
    const auto tries = [&] { return std::ranges::count(server.requests(), "/Resources/1.0.0/icon/a.zip"); };
    // The fourth request is for d, so each of the four packs was asked for once before the missing
    // one got a second try.
    EXPECT_EQ(server.requests().at(3), "/Resources/1.0.0/icon/d.zip") << "the others come first";
    // The condition is never true, so the loop goes on until its time is up and gives further
    // tries a chance to happen.
    deliverUntil([&] { return downloads->Update(), false; }, 2);
    EXPECT_LE(tries(), 5) << "it has to wait";
    EXPECT_TRUE(downloads->IsOn());
}

TEST_F(Downloaded, APackThatIsntTheAnnouncedOneIsFetchedAFewTimesOnly) {
    list({{"icon/a.zip", zipOf({{"1.png", "a"}})}});
    // The served pack is a valid archive with another picture in it, so it can be refused only by
    // comparing it with the list.
    files["/Resources/1.0.0/icon/a.zip"] = zipOf({{"1.png", "b"}});
    const auto downloads = pictures();
    downloads->Load("1.0.0");
    const auto haveTried = [&] {
        downloads->SetOn(true);  // ends the pause between two tries
        downloads->Update();
        return server.requests().size() == 5;
    };
    ASSERT_TRUE(deliverUntil(haveTried));
    // Reaching five requests doesn't prove that they end there. The loop goes on ending the pauses
    // for a while, and a sixth request would make the last check fail.
    deliverUntil([&] { return haveTried(), false; }, 1);
    EXPECT_EQ(server.requests().size(), 5u);
}

TEST_F(Downloaded, APackThatLiesThereWholeIsUnpackedWithoutTransfers) {
    const std::string pack = zipOf({{"1.png", "a"}});
    list({{"icon/a.zip", pack}});
    // The complete archive is there but was never unpacked. SetOn isn't called, so unpacking must
    // work while transfers are off.
    folder.write("icon/a.zip", pack);
    const auto downloads = pictures();
    downloads->Load("1.0.0");
    EXPECT_TRUE(update(*downloads, [&] { return folder.read("icon/a/1.png") == "a"; }));
    EXPECT_EQ(server.requests().size(), 0u);
}

TEST_F(Downloaded, APackComesAlsoWhereItCantBeContinued) {
    const std::string pack = zipOf({{"1.png", "a"}});
    list({{"icon/a.zip", pack}});
    // The 20 bytes invite a request for the rest, but with continues set to false the server sends
    // the whole file with status 200. Appending that to the kept part would spoil the pack.
    folder.write("icon/a.zip", pack.substr(0, 20));
    files["/Resources/1.0.0/icon/a.zip"] = pack;
    continues = false;
    const auto downloads = pictures();
    downloads->Load("1.0.0");
    EXPECT_TRUE(update(*downloads, [&] {
        downloads->SetOn(true);  // ends the pause between two tries
        return folder.read("icon/a/1.png") == "a";
    }));
    // One request beside the successful one is accepted, but no more.
    EXPECT_EQ(server.requests().size(), 2u);
}

TEST_F(Downloaded, OfPacksThatRestOnlyThoseOnTheScreenCome) {
    std::map<std::string, std::string> packs;
    for (const char* name : {"a", "b"}) packs["icon/" + std::string(name) + ".zip"] = zipOf({{"1.png", name}});
    list(packs);
    for (const auto& [name, bytes] : packs) files["/Resources/1.0.0/" + name] = bytes;
    const auto downloads = pictures();
    downloads->Load("1.0.0");
    // Downloads are never switched on here. Want alone has to bring this one pack, and the extra
    // rounds below give a request for the other pack time to appear if there were one.
    downloads->Want("icon/b.zip");
    EXPECT_TRUE(update(*downloads, [&] { return folder.read("icon/b/1.png") == "b"; }));
    deliverUntil([&] { return downloads->Update(), false; }, 1);
    EXPECT_EQ(server.requests(), std::vector<std::string>{"/Resources/1.0.0/icon/b.zip"});
}

TEST_F(Downloaded, HeroesWaitForThePlayersChoiceAndAFreeNetwork) {
    ApplicationLayerDouble phone;
    package.write("xml/SystemConfig.xml", R"(<Config DownloadRoleSwitch="1"/>)");
    DownloadRoleResources* heroes = DownloadRoleResources::m_pThis;
    // Each call sets the network, runs one Update and reads the switch. The expectations build on
    // one another, so their order can't be changed.
    const auto comeWith = [&](bool isFree) {
        phone.answers["getWIFIState"] = isFree;
        heroes->Update();
        return heroes->IsDownSwitch();
    };
    EXPECT_FALSE(comeWith(true)) << "the game began without a free network";
    // Here the choice is made while the last network seen was a free one. It therefore doesn't
    // cover a paid network, and the next call finds the switch off until the free one returns.
    heroes->onDownSwitch();
    EXPECT_FALSE(comeWith(false)) << "he would pay for it";
    EXPECT_TRUE(comeWith(true));
    heroes->onDownSwitch();
    EXPECT_FALSE(comeWith(false));
    EXPECT_FALSE(comeWith(true)) << "he has switched it off";
    // The result doesn't matter. The call only makes the paid network the last one seen, so that
    // the following press counts as a choice to pay for it.
    comeWith(false);
    heroes->onDownSwitch();
    EXPECT_TRUE(comeWith(false)) << "he has chosen to pay";
}

TEST_F(Downloaded, AFullDeviceEndsTransfers) {
    const std::string pack = zipOf({{"1.png", "a"}});
    list({{"icon/a.zip", pack}});
    files["/Resources/1.0.0/icon/a.zip"] = pack;
    const fs::path archive = folder.path() + "icon/a.zip";
    fs::create_directories(archive.parent_path());
    // On Linux each write to this device fails as if the disk were full. The link stands where the
    // archive is to be written, so the first bytes of the transfer meet the error.
    fs::create_symlink("/dev/full", archive);
    const auto downloads = pictures();
    downloads->Load("1.0.0");
    downloads->SetOn(true);
    // The test never switches the downloads off, so this waits for them to stop on their own. The
    // single request below shows that a full disk isn't met with further tries.
    EXPECT_TRUE(update(*downloads, [&] { return !downloads->IsOn(); }));
    EXPECT_TRUE(downloads->IsFull());
    EXPECT_FALSE(fs::is_symlink(archive)) << "nothing of it stays";
    EXPECT_EQ(server.requests().size(), 1u);
}

TEST_F(Downloaded, APackNeverStandsForAFolderAboveItsOwn) {
    // A pack's folder is its name without the last four characters, as icon/a.zip goes to icon/a.
    // The names here would give an empty name, ".", "..", "icon/.." and a path that begins above
    // the root, so only the last entry may be listed.
    list({{".zip", ""}, {"..zip", ""}, {"...zip", ""}, {"icon/...zip", ""}, {"../icon/a.zip", ""}, {"icon/a.zip", ""}});
    const auto downloads = pictures();
    downloads->Load("1.0.0");
    for (const char* pack : {".zip", "..zip", "...zip", "icon/...zip", "../icon/a.zip"})
        EXPECT_FALSE(downloads->IsListed(pack)) << pack;
    EXPECT_TRUE(downloads->IsListed("icon/a.zip"));
}
