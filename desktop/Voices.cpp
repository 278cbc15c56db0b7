/*
 * Records voice clips from the microphone and plays them on the speaker, both through SDL's audio
 * queues rather than callbacks. Java's three native methods reach one Voices object through
 * s_voices, which serve sets before it binds them. A recording lasts from record to finish, and
 * beforeFrame empties the microphone's queue in between. play sets m_left to the length of the
 * clip, and beforeFrame counts it down, then closes the speaker and tells the game that the voice
 * is over.
 */
#include "desktop/Voices.h"

#include <SDL.h>

#include <cmath>
#include <numbers>

#include "desktop/TextFile.h"
#include "desktop/VirtualMachine.h"
#include "platform/NativeEntries.h"

constexpr int Rate = 8000, Longest = 12;  // bytes a second; seconds
constexpr u8 Silence = 128;
constexpr size_t LargestFile = 200'000;

// With one channel of one byte a sample, Rate counts samples as well as bytes. 512 samples are 64
// ms of sound.
static SDL_AudioSpec format() {
    SDL_AudioSpec spec{};
    spec.freq = Rate;
    spec.format = AUDIO_U8;
    spec.channels = 1;
    spec.samples = 512;
    return spec;
}

static SDL_AudioDeviceID openDevice(bool captures, const SDL_AudioSpec& spec) {
    SDL_InitSubSystem(SDL_INIT_AUDIO);
    // No changes to the format are allowed, so SDL converts by itself if the device works in
    // another one.
    const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, captures, &spec, nullptr, 0);
    // SDL opens a device paused; without this call it would neither capture nor play.
    if (device) SDL_PauseAudioDevice(device, 0);
    return device;
}

Voices::~Voices() {
    if (m_microphone) SDL_CloseAudioDevice(m_microphone);
    _stopPlaying();
}

// ---- recording

void Voices::record() {
    // Drops a recording that is still running and closes its microphone before another is opened.
    finish(true);
    m_sound.clear();
    m_isRecording = true;
    m_start = SDL_GetTicks();
    m_microphone = openDevice(true, format());
}

static int loudness(std::string_view sound) {
    constexpr int Full = 100;
    int most = 0;
    // The samples are unsigned with silence in the middle, so the distance from 128 counts. A
    // loudest sample of 192 is 64 away and gives 64 * 100 / 128 = 50.
    for (char sample : sound) most = std::max(most, std::abs(int(u8(sample)) - Silence));
    return std::min(most * Full / Silence, Full);
}

void Voices::_listen() {
    // Room for one second; whatever is beyond that stays in the queue for the next call.
    std::array<char, Rate> heard;
    const u32 size = m_microphone ? SDL_DequeueAudio(m_microphone, heard.data(), heard.size()) : 0;
    if (!size) return;
    // A piece that would take the clip past 12 s, or 96,000 bytes, is left out whole, but its
    // loudness is still reported.
    if (m_sound.size() + size <= Rate * Longest) m_sound.append(heard.data(), size);
    helper::PassVolume(loudness({heard.data(), size}));
}

static std::string tone(int seconds) {
    constexpr double Pitch = 220, Volume = 10;
    std::string sound(size_t(Rate) * size_t(seconds), 0);
    for (size_t i = 0; i < sound.size(); ++i)
        sound[i] = char(Silence + std::lround(Volume * std::sin(2 * std::numbers::pi * Pitch * double(i) / Rate)));
    return sound;
}

static std::string waveFile(const std::string& sound) {
    // The dots keep the place of the file's size, which is known only at the end.
    std::string file = "RIFF....WAVEfmt ";
    const auto put = [&](auto value) { file.append(reinterpret_cast<const char*>(&value), sizeof value); };
    put(u32(16));
    put(u16(1));  // format: uncompressed samples
    put(u16(1));  // one channel
    put(u32(Rate));
    // Bytes a second, the same number as the samples; the 1 after it is the bytes of one sample.
    put(u32(Rate));
    put(u16(1));
    put(u16(8));
    file += "data";
    put(u32(sound.size()));
    file += sound;
    // The size leaves out the first 8 bytes. With 8,000 bytes of sound the file has 8,044, and
    // 8,036 is written.
    const u32 rest = u32(file.size() - 8);
    std::memcpy(&file[4], &rest, sizeof rest);
    return file;
}

void Voices::finish(bool cancels) {
    // Without a running recording this does nothing, so a second call cannot send the clip again.
    if (!std::exchange(m_isRecording, false)) return;
    // Rounds to the nearest second: 2,600 ms give 3, and 2,400 ms give 2.
    const int seconds = int(SDL_GetTicks() - m_start + 500) / 1000;
    if (m_microphone) {
        // Fetches what was heard since the last frame, which closing the device would throw away.
        _listen();
        SDL_CloseAudioDevice(std::exchange(m_microphone, 0));
    }
    if (cancels) return;
    m_recorded(waveFile(m_sound.empty() ? tone(std::min(seconds, Longest)) : m_sound), seconds);
}

// ---- playing. Clips come from other players, so they are checked.

bool Voices::isClip(const std::string& file) {
    const std::string clip = readFile(file);
    // The header that waveFile writes has 44 bytes, so a clip needs at least one byte of sound
    // behind it.
    return clip.size() > 44 && clip.size() <= LargestFile && clip.starts_with("RIFF") &&
           clip.compare(8, 4, "WAVE") == 0;
}

void Voices::play(const std::string& file) {
    _stopPlaying();
    SDL_AudioSpec spec{};
    u8* sound = nullptr;
    u32 size = 0;
    // Zero and not empty: if the clip can't be played, the next beforeFrame still reports the end
    // to the game.
    m_left = 0;
    if (isClip(file) && SDL_LoadWAV(file.c_str(), &spec, &sound, &size)) {
        const int each = spec.freq * spec.channels * SDL_AUDIO_BITSIZE(spec.format) / 8;
        // The length in seconds: 16,000 bytes at 8,000 a second give 2. Longer clips are cut off
        // after 12 s.
        if (each > 0) m_left = std::min(float(size) / float(each), float(Longest));
        m_speaker = openDevice(false, spec);
        if (m_speaker) SDL_QueueAudio(m_speaker, sound, size);
        SDL_FreeWAV(sound);
    }
}

void Voices::beforeFrame(float seconds) {
    if (m_isRecording) _listen();
    if (!m_left || (*m_left -= seconds) > 0) return;
    // Empties m_left before the game is told, so the end is reported once, and a clip started by
    // the callback is kept.
    _stopPlaying();
    helper::PlayVoiceEndCallback();
}

void Voices::_stopPlaying() {
    m_left.reset();
    if (m_speaker) SDL_CloseAudioDevice(std::exchange(m_speaker, 0));
}

// ---- called by the game

static Voices* s_voices;

static void startRecordVoice(JNIEnv*, jclass) { s_voices->record(); }
static void endRecordVoice(JNIEnv*, jclass, jint cancels) { s_voices->finish(cancels); }
static void playLocalVoiceFile(JNIEnv* java, jclass, jstring path) { s_voices->play(fromJava(java, path)); }

void Voices::serve(JNIEnv* java, jclass layer, Voices* voices) {
    s_voices = voices;
    answer(java, layer, "StartRecordVoice", "()V", reinterpret_cast<void*>(startRecordVoice));
    answer(java, layer, "EndRecordVoice", "(I)V", reinterpret_cast<void*>(endRecordVoice));
    answer(java, layer, "PlayLocalVoiceFile", "(Ljava/lang/String;)V", reinterpret_cast<void*>(playLocalVoiceFile));
}
