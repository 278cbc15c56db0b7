// Videos of battles: recorded, brought to the video service and back, and played.
#include <filesystem>
#include <fstream>

#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/scene/MagicPlayer.h"
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "battle/BattleShow.h"
#include "battle/BattleTotal.h"
#include "desktop/studio/StagedBattle.h"
#include "sample/server/Message.h"
#include "tests/Logic/BattleVideo.h"
#include "tests/Logic/Fight.h"

namespace fs = std::filesystem;

namespace {

constexpr u32 Report = 77;
constexpr u16 Spell = 200;  // all spells of the video have this id

// Follows a video on its way: record() hands it to the service, uploaded() is where the server
// stores it, and watch() fetches it into `down` and waits until it plays. Tests that need no
// server write their file straight into `down`.
struct BattleVideos : Fight {
    GameBattlePlayer* recorder = GameBattlePlayer::Instance();
    VideoFileManager* files = VideoFileManager::m_pThis;
    std::string down = GetWritablePath() + files->GetDownPath();

    // `spells` and `orders`, to the soldier: by the frame in which they are given.
    void record(int frames, const std::map<int, u16>& spells = {}, const std::map<int, u8>& orders = {}) {
        recorded = RecordVideo(Report, State_AttackCity, frames, spells, Spell, orders);
    }
    // The server keeps videos in a folder beside its own data file, here videos/77.gz. The upload
    // runs while the game does, so tests wait for this file before they read, change or request
    // it.
    std::string uploaded() const {
        return fs::path(game.server->file()).parent_path() / "videos" / (std::to_string(Report) + ".gz");
    }
    // Asks by trying to claim the task: a refusal means that the download still holds the name. A
    // claim that succeeds has to be given back at once, or the next question would find the name
    // taken by this one.
    bool isUnderWay() {
        const std::string name = std::to_string(Report);
        if (!files->TaskRequest(name)) return true;
        files->TaskCompleted(name);
        return false;
    }
    bool watch() {
        files->RequestDownload(Report, Video_Mail);
        // Both conditions count: the packed file must be gone from the download folder and the
        // game must have switched to playing. The result is false if that doesn't happen in the
        // time that runUntil allows.
        return game.runUntil(
            [&] { return !fs::exists(down + std::to_string(Report) + ".gz") && game.state() == State_BattleVideo; });
    }
    u16 recorded = 0;  // the soldier
};

}  // namespace

TEST_F(BattleVideos, OfABattleGoToTheServiceAndPlayFromThere) {
    record(400);
    ASSERT_TRUE(game.runUntil([&] { return fs::exists(uploaded()); }));
    ASSERT_TRUE(watch());
    EXPECT_TRUE(recorder->GetVideoPlaying());
    // The video plays at 30 frames a second, so 400 frames take about 13.3 seconds; one more
    // second lets it end.
    game.run(400 / 30.0f + 1);
    EXPECT_FALSE(recorder->GetVideoPlaying()) << "it is over";
}

TEST_F(BattleVideos, ShowEachSpellInItsTurn) {
    constexpr u16 Fireflies = 1, Other = 3;
    record(300, {{50, Fireflies}, {150, Other}});
    ASSERT_TRUE(game.runUntil([&] { return fs::exists(uploaded()); }));
    ASSERT_TRUE(watch());
    ASSERT_TRUE(game.runUntil([&] { return recorder->GetGameObjectINode(Spell); }));
    const engine::Ptr<INode> first = recorder->GetGameObjectINode(Spell);
    // The casts are 100 frames, about 3.3 seconds, apart, so five seconds lead past the second
    // one. Both have the same id, so the change shows only in the node that the id leads to.
    game.run(5);
    EXPECT_NE(recorder->GetGameObjectINode(Spell), first);
}

TEST_F(BattleVideos, ShowWhoeverRisesAgain) {
    // The soldier dies in frame 20 and is back in frame 40, about two thirds of a second later.
    record(300, {}, {{20, show::Command_Dead}, {40, show::Command_Revive}});
    ASSERT_TRUE(game.runUntil([&] { return fs::exists(uploaded()); }));
    ASSERT_TRUE(watch());
    // The node may be null before the soldier has been made, which counts as unseen.
    const auto isSeen = [&] {
        const INode* node = recorder->GetGameObjectINode(recorded);
        return node && node->isVisible();
    };
    // The order of the three waits is the test: seen, then gone, then seen again. Without the
    // middle one, the last would be met by the soldier who hasn't died yet.
    ASSERT_TRUE(game.runUntil(isSeen));
    ASSERT_TRUE(game.runUntil([&] { return !isSeen(); }));
    EXPECT_TRUE(game.runUntil(isSeen));
}

TEST_F(BattleVideos, OutliveTheServersRestart) {
    record(100);
    ASSERT_TRUE(game.runUntil([&] { return fs::exists(uploaded()); }));
    const int port = game.server->port();
    // The old server has to be gone before the new one is made, since both use the same port. A
    // plain assignment would build the new one first. The folder is the same too, so the new
    // server finds the stored video.
    game.server.reset();
    game.server = std::make_unique<sample::Server>(game.folder() + "/server", port);
    EXPECT_TRUE(watch());
}

// Videos that are cut short, changed, of another version or game, or that claim to hold more than they do.
TEST_F(BattleVideos, ThatAreDamagedOrForeignAreRefused) {
    record(100);
    ASSERT_TRUE(game.runUntil([&] { return fs::exists(uploaded()); }));
    std::string sound;
    {
        // The block closes the file before the loop below writes to the same path.
        std::ifstream file(uploaded(), std::ios::binary);
        sound.assign(std::istreambuf_iterator<char>(file), {});
    }
    // Gives a copy of the sound video with `size` bytes overwritten at `at`. The copied bytes are
    // the first ones of `value` in memory, which on a little-endian machine are its low ones, so
    // 10225 fits into two bytes.
    const auto with = [&](size_t at, u32 value, size_t size) {
        std::string bytes = sound;
        std::memcpy(&bytes[at], &value, size);
        return bytes;
    };
    const std::string broken[] = {"",
                                  sound.substr(0, 11),
                                  sound.substr(0, sound.size() / 2),
                                  with(0, 1, 2),
                                  with(6, 10225, 2),
                                  with(6, 10235, 2),
                                  with(12, 0xffffffff, 4),
                                  with(20, 0x55555555, 4)};
    for (const std::string& bytes : broken) {
        // The distance from the array's start is the index of the case, which a failure then
        // reports.
        SCOPED_TRACE(&bytes - broken);
        // The temporary stream is closed at the end of this statement, so the whole file is on
        // disk before it is requested.
        std::ofstream(uploaded(), std::ios::binary) << bytes;
        files->RequestDownload(Report, Video_Mail);
        // A refused video changes no state that could be awaited, so the end of the download task
        // is the sign that it has been dealt with.
        ASSERT_TRUE(game.runUntil([&] { return !isUnderWay(); }));
        EXPECT_EQ(Game::state(), State_HomeCity);
        EXPECT_FALSE(fs::exists(down + std::to_string(Report))) << "nothing of it is kept";
        EXPECT_FALSE(recorder->GetVideoPlaying());
    }
    // The same two bytes decide here: 10226 is accepted, while 10225 and 10235 were refused above.
    std::ofstream(uploaded(), std::ios::binary) << with(6, 10226, 2);
    EXPECT_TRUE(watch()) << "an older one that is still understood";
}

// This one orders thousands of ways to a place that has none, each of which would be looked for on the whole map.
TEST_F(BattleVideos, CannotKeepTheGameBusy) {
    // Trees at every second cell with a distance of 4 close a square around the goal: 16 of them,
    // from (56, 56) to (64, 64).
    constexpr int Orders = 3900, LargeMap = 45, Tree = 101, Goal = 60, Ring = 4;
    my<Player>()->_setCurReportId(Report);
    recorder->Reset();
    recorder->GameVideoBegin(State_AttackCity);
    recorder->GameVideoMapID(LargeMap);
    const auto add = [this](E_GameObjectType type, u16 baseId, int x, int y) {
        MSG_BATTLE_INIT_SINGLE entry{};
        entry.type = u8(type * 10);
        entry.baseId = baseId;
        entry.level = 1;
        entry.x = u16(x);
        entry.y = u16(y);
        entry.hp = 60;
        recorder->AddGameObjectData(&entry);
        // The recorder gives the id while it adds the entry, so it can be read only after that
        // call.
        return entry.id;
    };
    for (int x = -Ring; x <= Ring; x += 2)
        for (int y = -Ring; y <= Ring; y += 2)
            if (std::max(std::abs(x), std::abs(y)) == Ring) add(Object_Building, Tree, Goal + x, Goal + y);
    CBaseSoldier soldier;
    soldier.primaryID = add(Object_Soldier, 1, 20, 20);
    recorder->SetStartREC();
    // All orders fall into one frame and one package, so playing has to deal with them at once
    // rather than spread over time.
    recorder->SetCurrFPS(1);
    for (int i = 0; i < Orders; ++i) {
        MSG_BATTLE_COMMAND_SINGLE& order = *recorder->AddGameObjectCommand(&soldier);
        order.kind = show::Command_Place;
        order.a = order.b = 20;
        order.c = order.d = Goal;
    }
    recorder->PackageBattleMsg(-1);
    ASSERT_TRUE(game.runUntil([&] { return fs::exists(uploaded()); }));
    // Recording and upload are left out of the measured time; download, start and the first second
    // of playing are in it.
    const auto start = std::chrono::steady_clock::now();
    ASSERT_TRUE(watch());
    game.run(1);
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(30)) << "on a busy machine";
}

// Everybody is hurt in each frame, and every digit of the numbers that fly up is an effect of its own.
TEST_F(BattleVideos, ThousandsOfBlowsAreShownByAFewNumbers) {
    // Ten heroes share 3900 blows a frame, 390 each. Over ten frames that makes 39,000 blows of
    // six digits, or 234,000 effects if each digit were shown.
    constexpr int Heroes = 10, Blows = 3900, Frames = 10;
    my<Player>()->_setCurReportId(Report);
    recorder->Reset();
    recorder->GameVideoBegin(State_AttackCity);
    std::array<CBaseSoldier, Heroes> heroes;
    for (CBaseSoldier& hero : heroes) {
        MSG_BATTLE_INIT_SINGLE entry{};
        entry.type = Object_Soldier * 10 + 1;
        entry.baseId = entry.level = 1;
        entry.x = entry.y = 20;
        // Enough to outlive it all: a hero takes 3900 blows of 123,456, about 481 million. The
        // value also still fits into a signed 32-bit number.
        entry.hp = 2'000'000'000;
        recorder->AddGameObjectData(&entry);
        hero.primaryID = entry.id;
    }
    recorder->SetStartREC();
    for (int frame = 1; frame <= Frames; ++frame) {
        recorder->SetCurrFPS(u16(frame));
        for (int i = 0; i < Blows; ++i) recorder->AddGameObjectSection(&heroes[size_t(i % Heroes)])->damage = 123'456;
    }
    recorder->PackageBattleMsg(-1);
    ASSERT_TRUE(game.runUntil([&] { return fs::exists(uploaded()); }));
    ASSERT_TRUE(watch());
    // This counts processor time, not time on the clock, so other programs on the machine hardly
    // matter.
    const std::clock_t start = std::clock();
    game.run(1);
    EXPECT_LT(double(std::clock() - start) / CLOCKS_PER_SEC, 5);
}

TEST_F(BattleVideos, OfAnAlliancesDefenceAreNoLongerThanABattle) {
    // Builds the plain file of a defence: messages one after another, with eight waves each in
    // consecutive frames. Message 2 has the frames 16 to 23; even 2000 messages end at 15,999,
    // within a u16.
    const auto fileOf = [](int messages) {
        std::string all;
        for (int i = 0; i < messages; ++i) {
            sample::Filled<MSG_RESP_GUILD_DEFEND_MONSTER_SOLDIER> told;
            for (int n = 0; n < 8; ++n) {
                GuildDefendWave<GuildDefendMonsterSoldier> wave{.frame = u16(8 * i + n)};
                wave.groups({.id = 1, .level = 1, .count = 1});
                told->waves(wave);
            }
            all += sample::Message(told).bytes();
        }
        return all;
    };
    // 20 messages give 160 rushes. The file that is too long is refused as a whole, so none remain
    // instead of the first few.
    for (const auto& [messages, isRead] : {std::pair(20, true), {2000, false}}) {
        // Without this, the rushes of the first file would still be there when the second is
        // refused.
        GetConsortiaPlayer()->ClearGuildDefendBattle();
        std::ofstream(down + std::to_string(Report), std::ios::binary) << fileOf(messages);
        // The file lies in the download folder already, and its rushes are counted without letting
        // the game run, so it must have been read when this call returns.
        files->RequestDownload(Report, Video_GuildDefence);
        EXPECT_EQ(GetConsortiaPlayer()->GetMonsterRushes().size(), isRead ? 8u * 20 : 0u);
    }
}

// A swarm stays at the last place that the video tells of the spell.
TEST_F(BattleVideos, ASwarmRestsWhereItWasLed) {
    constexpr int Fireflies = 1;
    game.run(0);  // until the greeting has been read, which takes as many frames as it has messages
    staged::begin();
    staged::start();
    MagicPlayer* magics = MagicPlayer::GetInstance();
    INode* swarm = magics->AddMagicNodeForReplay(Fireflies, 1, 600, 500);
    ASSERT_TRUE(swarm);
    magics->MoveMagicNode(swarm, 0.2f, 700, 540);
    // Half of the 0.2 seconds: the swarm must still be on its way, not have jumped to the goal.
    game.run(0.1f);
    EXPECT_LT(swarm->getPositionX(), 700);
    game.run(1);
    EXPECT_NEAR(swarm->getPositionX(), 700, 0.1f);
    EXPECT_NEAR(swarm->getPositionY(), 540, 0.1f);
    staged::end();
}

// A video may come from anywhere, so its file may hold any records.
TEST_F(BattleVideos, PlainFilesWithWrongRecordsAreRefused) {
    // The head is sound in all cases, so what decides is the records behind it.
    const _VIDEO_HEAD_ head{_VIDEO_HEAD_::Magic, 1, 1, 200, _VIDEO_HEAD_::Version, 0};
    const auto bytesOf = [](const auto& record) {
        return std::string(reinterpret_cast<const char*>(&record), sizeof record);
    };
    const auto foot = [&](u16 messages) {
        return std::string(1, char(0xf0)) + bytesOf(_VIDEO_FOOT_{.messages = messages});
    };
    // The lengths are given because a literal with zero bytes would otherwise end at the first of
    // them.
    const std::string tooLong = std::string("\x51\xff\xff", 3) + std::string(70000, 'x');
    const std::string partOfKind = std::string("\x51\x08\x00", 3) + std::string(8, '\0');
    const std::string unknown = std::string("\x71\x02\x00", 3) + "ab", unknownWithoutLength = "\x70";
    // The foot tells the true number of messages, so the large crowd is refused for its size and
    // not for a wrong count.
    const auto crowd = [&](u16 messages) {
        std::string all;
        for (int i = 0; i < messages; ++i) all += '\x10' + bytesOf(MSG_BATTLE_INIT_{.count = MSG_BATTLE_INIT_::Most});
        return all + foot(messages);
    };
    // The foot's count has to match the messages that are understood. An unknown record that tells
    // its length is skipped and not counted, hence foot(0) behind it, while foot(1) with nothing
    // before it is refused.
    const std::pair<std::string, bool> cases[] = {{foot(0), true},
                                                  {partOfKind + foot(1), true},
                                                  {unknown + foot(0), true},
                                                  {foot(1), false},
                                                  {tooLong + foot(1), false},
                                                  {unknownWithoutLength + foot(0), false},
                                                  {crowd(20), true},
                                                  {crowd(200), false},
                                                  {"", false},
                                                  {foot(0).substr(0, 5), false}};
    for (const auto& [records, isSound] : cases) {
        std::ofstream(down + std::to_string(Report), std::ios::binary) << bytesOf(head) << records;
        files->RequestDownload(Report, Video_Mail);
        game.step();
        EXPECT_EQ(Game::state() == State_BattleVideo, isSound) << testing::PrintToString(records.substr(0, 8));
        // Back to the city after each case, or a refused file would seem to play because the one
        // before it did.
        GameLogic::m_pThis->SetGameState(State_HomeCity);
    }
}

TEST_F(BattleVideos, MakeRoomForNewerOnes) {
    constexpr int Kept = 300;
    const fs::path folder = fs::path(uploaded()).parent_path();
    // A name of 32 characters instead of a report's number. It is stored first, yet must neither
    // be removed nor take a video's place.
    const std::string layout = std::string(32, '7') + ".gz";
    const auto keep = [&](const std::string& name) { ASSERT_TRUE(game.server->keepVideo(name, "film")); };
    keep(layout);
    keep("1.gz");
    // Files written in quick succession may have the same time, so this one is clearly made the
    // oldest.
    fs::last_write_time(folder / "1.gz", fs::file_time_type::clock::now() - std::chrono::hours(1));
    // With 1.gz these are 301 videos, one too many, so just the oldest goes. If the layout counted
    // as well, a second file would have to go.
    for (int id = 2; id <= Kept + 1; ++id) keep(std::to_string(id) + ".gz");
    EXPECT_FALSE(fs::exists(folder / "1.gz"));
    EXPECT_TRUE(fs::exists(folder / "2.gz"));
    EXPECT_TRUE(fs::exists(folder / layout));
}
