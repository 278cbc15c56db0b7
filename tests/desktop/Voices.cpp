/*
 * Records two clips through Voices and checks that only the one that is not cancelled reaches the
 * callback. That clip is then written to a file, where isClip must accept it as it is, but refuse
 * it once it is too long, and refuse a script.
 */
#include "desktop/Voices.h"

#include <thread>

#include "engine/Files.h"
#include "tests/support/Package.h"

// The game plays what it has recorded itself. Other data of a voice message never reaches the sound card.
TEST(Voices, AreWaveFilesOfBoundedSize) {
    Package package;
    std::string clip;
    int length = 0;
    Voices voices([&](const std::string& recorded, int seconds) {
        clip = recorded;
        length = seconds;
    });
    voices.record();
    voices.finish(true);
    EXPECT_EQ(clip, "") << "he has changed his mind";
    voices.record();
    // Just over a second, so that the length is at least 1.
    std::this_thread::sleep_for(std::chrono::milliseconds(1100));
    voices.finish(false);
    EXPECT_GE(length, 1);
    engine::Files* files = engine::Files::instance();
    const std::string file = files->getWritablePath() + "clip";
    const auto isPlayed = [&](const std::string& content) {
        files->write(file, content);
        return Voices::isClip(file);
    };
    EXPECT_TRUE(isPlayed(clip));
    EXPECT_FALSE(isPlayed(clip + std::string(300'000, 0)));
    EXPECT_FALSE(isPlayed("#!/bin/sh" + std::string(100, '\n')));
}
