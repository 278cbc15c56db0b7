/*
 * Drives the shared Audio instance through SDL's dummy driver, which needs no sound hardware, with
 * a wave built in memory. Both tests use the same instance, so each closes it with end(), and the
 * next one can name another driver before it plays. An effect that can't start returns 0, and
 * music that can't start is not reported as playing.
 */
#include "engine/Audio.h"

#include "tests/support/Package.h"

using namespace engine;

namespace {

// A tenth of a second of silence.
std::string wave() {
    // Eleven words make a header of 44 bytes; 36 + bytes counts all that follows the first two.
    const u32 bytes = 4410, header[] = {0x46464952, 36 + bytes, 0x45564157, 0x20746D66, 16,   0x00010001,
                                        22050,      44100,      0x00100002, 0x61746164, bytes};
    return std::string(reinterpret_cast<const char*>(header), sizeof header) + std::string(bytes, '\0');
}

TEST(Audio, PlaysAndStops) {
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Package package;
    package.write("a.wav", wave());
    Audio* audio = Audio::instance();
    const u32 first = audio->playEffect("a.wav", true), second = audio->playEffect("a.wav", false);
    EXPECT_TRUE(first && second && first != second);
    EXPECT_EQ(audio->playEffect("missing.wav", false), 0u);
    audio->forgetEffects();
    EXPECT_TRUE(audio->playEffect("a.wav", false)) << "it is read again";
    audio->stopEffect(first);
    audio->stopEffect(first);
    audio->playMusic("a.wav", true);
    EXPECT_TRUE(audio->isMusicPlaying());
    audio->stopMusic();
    EXPECT_FALSE(audio->isMusicPlaying());

    audio->suspend();
    EXPECT_EQ(audio->playEffect("a.wav", false), 0u);
    // Music asked for while suspended is remembered and starts at resume, whereas an effect is
    // dropped.
    audio->playMusic("a.wav", true);
    EXPECT_FALSE(audio->isMusicPlaying());
    audio->resume();
    EXPECT_TRUE(audio->isMusicPlaying());
    audio->end();
    audio->end();
}

TEST(Audio, IsSilentUntilThereIsADevice) {
    setenv("SDL_AUDIODRIVER", "none such", 1);
    Audio* audio = Audio::instance();
    EXPECT_EQ(audio->playEffect("a.wav", false), 0u);
    audio->playMusic("a.wav", true);
    audio->stopAllEffects();
    EXPECT_FALSE(audio->isMusicPlaying());

    setenv("SDL_AUDIODRIVER", "dummy", 1);
    Package package;
    package.write("a.wav", wave());
    // The attempts that failed without a device must not prevent this one.
    audio->playMusic("a.wav", true);
    EXPECT_TRUE(audio->isMusicPlaying());
    audio->end();
}

}  // namespace
