// Voice clips: recording and playing.
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Chat/ChatTabs.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "engine/Action.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

void ChatFrame::_bindRecording() {
    m_talk.Bind(this, "#CanvasTop.CanvasRecord", "#CanvasVoiceTip", [this] { return _beginTalking(); });
}

bool ChatFrame::_beginTalking() {
    // In the private tab a negative m_partner means that there is nobody to address.
    if (!_checkPrivateOnline() || (m_tab == ChatTab_Private && m_partner < 0)) return false;
    PlatformImpl::checkVoicePermission();
    // This choice holds for tabs other than private and alliance, which replace it below.
    E_VoiceChannel channel = TeamDefendFrame::m_pThis.Shown() ? Voice_TeamDefend : Voice_TeamDungeon;
    if (m_tab == ChatTab_Private) channel = Voice_Private;
    if (m_tab == ChatTab_Alliance) channel = Voice_Alliance;
    my<Player_Chat>()->AddressVoice(channel, m_partner);
    return true;
}

void ChatFrame::SetVoiceErr(int error) {
    if (GetRoot()) m_talk.ShowError(error);
}
void ChatFrame::SetVoiceVolume(int volume) { m_talk.SetVolume(volume); }

// ---- listening

void ChatFrame::_voiceBtnPlay(D_Canvas& line) {
    constexpr int Lost = 38070;
    // The previous clip's sign is put to rest first, even if the new clip turns out to be lost.
    _setVoicePlayBtn(nullptr, 0);
    const auto* said = line.GetData<ChatLine>();
    if (!said || Refuse(said->voice == ChatLine::LostVoice, Lost)) return;
    const auto voice = my<Player_Chat>()->GetVoiceChat(said->voice);
    const std::string file = voice ? voice->GetVoiceFile() : "";
    // A missing voice gives an empty file name, so the check stops there and doesn't touch the
    // null pointer.
    if (Refuse(file.empty() || !voice->seconds, Lost)) return;
    SilenceForVoice();
    PlatformImpl::Play_VoiceFile(file);
    _setVoicePlayBtn(&line, voice->seconds);
}

// The sign beside the clip moves while the clip plays.
void ChatFrame::_setVoicePlayBtn(D_Canvas* line, int seconds) {
    constexpr float FrameSeconds = 0.3f;
    constexpr const char *Sign = "CanvasContent.CanvasVoice.ImgVoice", *Frame = "ui/res/chatnew/play_%d.png";
    // m_playing is the line whose sign was last set moving. Its sign goes back to picture 3, which
    // is also the last picture of a round, so an animation that runs out needs no reset.
    if (m_playing) {
        m_playing->Get(Sign)->stopAllActions();
        m_playing->Image(Sign, "ui/res/chatnew/play_3.png");
    }
    m_playing = line;
    if (!line || seconds <= 0) return;
    std::vector<IntervalAction*> frames;
    for (int frame = 1; frame <= 3; ++frame) {
        frames.push_back(act::call([line, file = FormatText(Frame, {frame})] { line->Image(Sign, file); }));
        frames.push_back(act::delay(FrameSeconds));
    }
    // A round takes 0.9 seconds and the number of rounds is cut to a whole one: 5 seconds give
    // 5.55 + 1, so 6 rounds or 5.4 seconds. The sign thus doesn't stop before the clip's stated
    // length is over.
    line->Get(Sign)->runAction(act::repeat(act::sequence(frames), int(float(seconds) / (3 * FrameSeconds) + 1)));
}
