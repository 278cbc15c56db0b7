#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Director.h"

// Plays music and sound effects by number. A number may name several files; one of them is picked each time.
class AudioManager {
  public:
    static inline Single<AudioManager> m_pThis;
    static constexpr u32 NotPlayed = UINT32_MAX;

    bool Init();  // reads the audio table

    u32 PlayEffect(u16 id, bool loop = false);  // the effect's handle; 0 when the same effect has just been played
    void PlayEffect(const std::string& path, bool loop);
    void StopEffect(u32 handle);
    void StopAllEffectAudio();

    void PlayBackground(u16 id, bool loop);
    void PlayBackground(const std::string& path, bool loop);
    void PlaySceneSkinBackground();
    void StopBackground();
    void StopAllBackgroundAudio();
    // For voices. Silenced music comes back unless other music has begun or all was stopped meanwhile.
    void SilenceBackground();
    void RestoreBackground();

    // The player's switches for music and effects.
    void SetPlayBackgroundAudio(bool on, bool save);
    void SetPlayEffectAudion(bool on, bool save);
    bool IsMusicOn() const { return m_musicOn; }
    bool IsEffectOn() const { return m_effectOn; }
    bool IsMusicPlaying() const { return m_musicPlaying; }

    bool screenEffect = false;  // true while a screen opens or closes: clicks make no sound

  private:
    struct Sound {
        bool longGap;
        std::vector<std::string> paths;
        engine::TimeStamp lastPlayed;
    };
    Sound* _getAudioInfo(u16 id);

    std::map<u16, Sound> m_sounds;
    u16 m_background = 0;  // the music that was asked for last, even while music is off
    bool m_musicOn = true, m_effectOn = true, m_musicPlaying = false, m_loops = false, m_isSilenced = false;
};
