#include "desktop/Voices.h"

#include <SDL.h>

#include <cmath>
#include <numbers>

#include "Classes/UI/Chat/ChatFrame.h"
#include "engine/Director.h"
#include "engine/Files.h"

constexpr int Rate = 8000, Longest = 12;  // bytes a second; seconds
constexpr u8 Silence = 128;
constexpr i64 LargestFile = 200'000;

static engine::Scheduler& scheduler() { return engine::Director::instance()->scheduler(); }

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
    const SDL_AudioDeviceID device = SDL_OpenAudioDevice(nullptr, captures, &spec, nullptr, 0);
    if (device) SDL_PauseAudioDevice(device, 0);
    return device;
}

Voices::~Voices() {
    if (m_microphone) SDL_CloseAudioDevice(m_microphone);
    _stopPlaying();
}

// ---- recording

void Voices::record() {
    constexpr float Often = 0.1f;
    finish(true);
    m_sound.clear();
    m_isRecording = true;
    m_start = SDL_GetTicks();
    m_microphone = openDevice(true, format());
    scheduler().schedule(this, {this, &Voices::_listen}, Often);
}

static int loudness(std::string_view sound) {
    constexpr int Full = 100;
    int most = 0;
    for (char sample : sound) most = std::max(most, std::abs(int(u8(sample)) - Silence));
    return std::min(most * Full / Silence, Full);
}

void Voices::_listen(float) {
    std::array<char, Rate> heard;
    const u32 size = m_microphone ? SDL_DequeueAudio(m_microphone, heard.data(), heard.size()) : 0;
    if (m_sound.size() + size <= Rate * Longest) m_sound.append(heard.data(), size);
    ChatFrame::m_pThis->SetVoiceVolume(loudness({heard.data(), size}));
}

static std::string tone(int seconds) {
    constexpr double Pitch = 220, Volume = 10;
    std::string sound(size_t(Rate) * size_t(seconds), 0);
    for (size_t i = 0; i < sound.size(); ++i)
        sound[i] = char(Silence + std::lround(Volume * std::sin(2 * std::numbers::pi * Pitch * double(i) / Rate)));
    return sound;
}

static std::string waveFile(const std::string& sound) {
    std::string file = "RIFF....WAVEfmt ";
    const auto put = [&](auto value) { file.append(reinterpret_cast<const char*>(&value), sizeof value); };
    put(u32(16));
    put(u16(1));  // format: uncompressed samples
    put(u16(1));  // one channel
    put(u32(Rate));
    put(u32(Rate));
    put(u16(1));
    put(u16(8));
    file += "data";
    put(u32(sound.size()));
    file += sound;
    const u32 rest = u32(file.size() - 8);
    std::memcpy(&file[4], &rest, sizeof rest);
    return file;
}

void Voices::finish(bool cancels) {
    if (!std::exchange(m_isRecording, false)) return;
    const int seconds = int(SDL_GetTicks() - m_start + 500) / 1000;
    if (m_microphone) {
        _listen(0);
        SDL_CloseAudioDevice(std::exchange(m_microphone, 0));
    }
    scheduler().unschedule(this, {this, &Voices::_listen});
    if (cancels) return;
    m_recorded(waveFile(m_sound.empty() ? tone(std::min(seconds, Longest)) : m_sound), seconds);
}

// ---- playing. Clips come from other players, so they are checked.

bool Voices::isClip(const std::string& file) {
    const auto clip = engine::Files::instance()->read(file);
    return clip && clip->size() > 44 && clip->size() <= LargestFile && clip->starts_with("RIFF") &&
           clip->compare(8, 4, "WAVE") == 0;
}

void Voices::play(const std::string& file) {
    _stopPlaying();
    SDL_AudioSpec spec{};
    u8* sound = nullptr;
    u32 size = 0;
    float seconds = 0;
    if (isClip(file) && SDL_LoadWAV(file.c_str(), &spec, &sound, &size)) {
        const int each = spec.freq * spec.channels * SDL_AUDIO_BITSIZE(spec.format) / 8;
        if (each > 0) seconds = std::min(float(size) / float(each), float(Longest));
        m_speaker = openDevice(false, spec);
        if (m_speaker) SDL_QueueAudio(m_speaker, sound, size);
        SDL_FreeWAV(sound);
    }
    scheduler().schedule(this, {this, &Voices::_end}, 0, 0, seconds);
}

void Voices::_end(float) {
    _stopPlaying();
    ChatFrame::m_pThis->PlayVoiceEndCallback();
}

void Voices::_stopPlaying() {
    scheduler().unschedule(this, {this, &Voices::_end});
    if (m_speaker) SDL_CloseAudioDevice(std::exchange(m_speaker, 0));
}

// ---- called by the game

static Voices* s_voices;

static void startRecordVoice(JNIEnv*, jclass) { s_voices->record(); }
static void endRecordVoice(JNIEnv*, jclass, jint cancels) { s_voices->finish(cancels); }
static void playLocalVoiceFile(JNIEnv* java, jclass, jstring path) {
    const char* bytes = java->GetStringUTFChars(path, nullptr);
    s_voices->play(bytes);
    java->ReleaseStringUTFChars(path, bytes);
}

void Voices::serve(JNIEnv* java, jclass layer, Voices* voices) {
    s_voices = voices;
    char start[] = "StartRecordVoice", end[] = "EndRecordVoice", play[] = "PlayLocalVoiceFile";
    char nothing[] = "()V", number[] = "(I)V", text[] = "(Ljava/lang/String;)V";
    JNINativeMethod methods[] = {{start, nothing, reinterpret_cast<void*>(startRecordVoice)},
                                 {end, number, reinterpret_cast<void*>(endRecordVoice)},
                                 {play, text, reinterpret_cast<void*>(playLocalVoiceFile)}};
    java->RegisterNatives(layer, methods, std::size(methods));
}
