/*
 * Plays effects and background music by the ids of a sound table, which Init has to load first. An
 * id leads through _getAudioInfo to one or more files, of which one is picked at random. For music
 * the class remembers the last id, whether it loops, and whether it plays or is only silenced, so
 * that it can come back after an interruption or when the player switches music on again.
 */
#include "Classes/Logic/Game/AudioManager.h"

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "engine/Audio.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/Report.h"
#include "xml/Tinyxml_loader.h"
#include "xml/XmlRow.h"

using engine::Audio;

static constexpr const char* Table = "sound/sound.xml";

// Needs at least one path, as a remainder by 0 is undefined; _getAudioInfo gives out no sound
// without paths.
static const std::string& anyOf(const std::vector<std::string>& paths) { return paths[rand() % paths.size()]; }

bool AudioManager::Init() {
    const auto document = Tinyxml_loader::LoadTiXmlCodument(Table);
    if (!document) return false;
    // A path like "a;b" gives two files to choose from. If an ID occurs twice, try_emplace keeps
    // the first.
    for (XmlRow group : XmlRow(*document))
        for (XmlRow row : group)
            m_sounds.try_emplace(row("ID"),
                                 Sound{row("TimeGap"), SplitStdStringChar(std::string(row("Path")), ';'), {}});
    return true;
}

AudioManager::Sound* AudioManager::_getAudioInfo(u16 id) {
    const auto sound = m_sounds.find(id);
    if (sound != m_sounds.end() && !sound->second.paths.empty()) return &sound->second;
    // With an empty table nothing is reported, or every sound would be, just because the table
    // wasn't loaded.
    if (!m_sounds.empty()) ReportMissing(Table, id);
    return nullptr;
}

u32 AudioManager::PlayEffect(u16 id, bool loop) {
    constexpr const char* DeviceWithBrokenEffects = "GT-I9100";
    Sound* sound = _getAudioInfo(id);
    if (g_bLowConfig || g_strDeviceInfo == DeviceWithBrokenEffects || !m_effectOn || !sound) return NotPlayed;
    const engine::TimeStamp now = engine::Director::instance()->now();
    const double since = now - sound->lastPlayed;  // below 0: the device's clock was set back
    // Keeps the same sound from piling up: played at 1000, it is skipped up to 1200, or up to 1700
    // with the longer gap. The 0 tells this apart from NotPlayed.
    if (since >= 0 && since <= (sound->longGap ? 700 : 200)) return 0;
    sound->lastPlayed = now;
    return Audio::instance()->playEffect(anyOf(sound->paths), loop);
}

// Plays the file directly, without the switch and the gap that go with an id.
void AudioManager::PlayEffect(const std::string& path, bool loop) { Audio::instance()->playEffect(path, loop); }
void AudioManager::StopEffect(u32 handle) { Audio::instance()->stopEffect(handle); }
void AudioManager::StopAllEffectAudio() { Audio::instance()->stopAllEffects(); }

void AudioManager::PlayBackground(u16 id, bool loop) {
    // The same music starts again if it was stopped meanwhile, as when a login interrupts another.
    if (id == std::exchange(m_background, id) && m_musicPlaying) return;
    if (const Sound* music = _getAudioInfo(id)) PlayBackground(anyOf(music->paths), loop);
}

void AudioManager::PlayBackground(const std::string& path, bool loop) {
    // Stored even while music is off, so that switching it on later knows whether to loop.
    m_loops = loop;
    if (!m_musicOn) return;
    Audio::instance()->playMusic(path, loop);
    m_musicPlaying = true;
    m_isSilenced = false;
}

void AudioManager::PlaySceneSkinBackground() {
    const T_SceneSkinData* skin = ShopFrame::m_pThis->GetSceneSkinData(GetMainPlayer()->GetSceneSkinId());
    PlayBackground(static_cast<u16>(skin ? skin->SkinMusicPos : 1), true);
}

void AudioManager::StopBackground() {
    Audio::instance()->stopMusic();
    // The id in m_background stays, so the music can be started again.
    m_musicPlaying = m_isSilenced = false;
}

void AudioManager::StopAllBackgroundAudio() {
    // Silenced music counts too; otherwise RestoreBackground would bring it back after the stop.
    if (m_musicPlaying || m_isSilenced) StopBackground();
}

void AudioManager::SilenceBackground() {
    if (!m_musicPlaying) return;
    StopBackground();
    // Must follow StopBackground, which resets this flag.
    m_isSilenced = m_loops;  // a fanfare isn't blown twice
}

void AudioManager::RestoreBackground() {
    // The exchange leaves 0 behind, so PlayBackground doesn't take the id for music that is
    // already on, and then stores it again.
    if (m_isSilenced) PlayBackground(std::exchange(m_background, 0), true);
}

void AudioManager::SetPlayBackgroundAudio(bool on, bool save) {
    // Set first, because PlayBackground does nothing but remember the music while this is false.
    m_musicOn = on;
    if (on)
        PlayBackground(std::exchange(m_background, 0), m_loops);
    else if (m_background)
        StopBackground();
    if (save) SaveLocalFile();
}

void AudioManager::SetPlayEffectAudion(bool on, bool save) {
    m_effectOn = on;
    if (!on) StopAllEffectAudio();
    if (save) SaveLocalFile();
}
