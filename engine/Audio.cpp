/*
 * Plays one piece of music and short effects through SDL_mixer. What depends on the sound device
 * lives in Impl, so resetting m_impl stops and frees it all and closes the device, and open() gets
 * it back when a sound is next wanted. The name, loop flag and position of the music stay outside,
 * so that resume() can start it again.
 */
#include "engine/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/Files.h"
#include "engine/Log.h"

namespace engine {

struct Audio::Impl {
    static constexpr int Channels = 32;
    Mix_Music* music = nullptr;
    std::string musicName;
    std::unordered_map<std::string, Mix_Chunk*> effects;
    std::array<u32, Channels> handles{};  // the effect on each channel

    ~Impl() {
        Mix_HaltChannel(-1);
        if (music) Mix_FreeMusic(music);
        for (auto& [name, chunk] : effects)
            if (chunk) Mix_FreeChunk(chunk);
        Mix_CloseAudio();
    }
};

Audio* Audio::instance() {
    static auto* audio = new Audio;
    return audio;
}

// Without a sound device the game runs in silence.
bool Audio::open() {
    if (m_suspended) return false;
    // m_silent remembers a failed attempt, so that not every effect tries again and logs;
    // playMusic() and resume() clear it.
    if (m_impl || m_silent) return m_impl != nullptr;
    if (Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0) {
        log("no sound: %s", Mix_GetError());
        m_silent = true;
        return false;
    }
    Mix_AllocateChannels(Impl::Channels);
    m_impl = std::make_shared<Impl>();
    return true;
}

void Audio::playMusic(const std::string& name, bool loop) {
    // Noted before the device is needed: a call during a suspension returns below, and resume()
    // plays the music later.
    m_music = name;
    m_loops = loop;
    m_position = 0;
    m_silent = false;  // another program may have let go of the device
    if (!open()) return;
    if (m_impl->musicName != name) {
        if (m_impl->music) Mix_FreeMusic(m_impl->music);
        m_impl->music = Mix_LoadMUS(Files::instance()->fullPath(name).c_str());
        m_impl->musicName = name;
        if (!m_impl->music) log("no music: %s", name.c_str());
    }
    if (m_impl->music) Mix_PlayMusic(m_impl->music, loop ? -1 : 0);
}

void Audio::stopMusic() {
    m_music.clear();
    if (m_impl) Mix_HaltMusic();
}

bool Audio::isMusicPlaying() const { return m_impl && Mix_PlayingMusic(); }

void Audio::suspend() {
    if (std::exchange(m_suspended, true)) return;
    if (isMusicPlaying())
        m_position = Mix_GetMusicPosition(m_impl->music);
    else if (m_impl)  // it has ended; without a device it is still to begin
        m_music.clear();
    m_impl.reset();
}

void Audio::resume() {
    m_suspended = m_silent = false;  // a call that had the device may be over
    if (m_music.empty()) return;
    // A copy, because playMusic() sets m_position back to 0.
    const double position = m_position;
    playMusic(m_music, m_loops);
    if (position > 0 && isMusicPlaying()) Mix_SetMusicPosition(position);
}

u32 Audio::playEffect(const std::string& name, bool loop) {
    if (!open()) return 0;
    auto [effect, isNew] = m_impl->effects.try_emplace(name);
    if (isNew) effect->second = Mix_LoadWAV(Files::instance()->fullPath(name).c_str());
    // A failed load stays in the map as null, so it is tried and logged once until forgetEffects()
    // drops it.
    if (!effect->second) {
        if (isNew) log("no sound effect: %s", name.c_str());
        return 0;
    }
    int channel = Mix_PlayChannel(-1, effect->second, loop ? -1 : 0);
    // With all 32 channels busy there is no channel and the result is 0. A new handle replaces the
    // channel's old one, so stopEffect() with an old handle can't stop a later sound.
    return channel < 0 ? 0 : m_impl->handles[channel] = ++m_lastHandle;
}

void Audio::stopEffect(u32 handle) {
    if (!m_impl || !handle) return;
    auto& handles = m_impl->handles;
    auto channel = std::find(handles.begin(), handles.end(), handle);
    if (channel != handles.end()) Mix_HaltChannel(int(channel - handles.begin()));
}

void Audio::stopAllEffects() {
    if (m_impl) Mix_HaltChannel(-1);
}

void Audio::forgetEffects() {
    if (!m_impl) return;
    // Freeing a chunk would cut off the channels that play it, so those still heard are kept.
    std::set<Mix_Chunk*> heard;
    for (int channel = 0; channel < Impl::Channels; ++channel)
        if (Mix_Playing(channel)) heard.insert(Mix_GetChunk(channel));
    std::erase_if(m_impl->effects, [&](const auto& effect) {
        if (heard.contains(effect.second)) return false;
        if (effect.second) Mix_FreeChunk(effect.second);
        return true;
    });
}

void Audio::end() { m_impl.reset(); }

}  // namespace engine
