/*
 * Shows two independent things over all screens: a short message that fades by itself, and a line
 * that runs across in passes. Both are driven by chains of actions whose callbacks start the next
 * step, so stopping the actions ends the chain. When a line has used up its passes, the player's
 * next notice is picked, and this goes on until none is left. Each half works only if _initUI has
 * found its parts in the layout.
 */
#include "Classes/UI/Common/MsgInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Friends/MsgNoticeInfo.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Player/Player_Notices.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/UnsaidMessage.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

using namespace engine;

constexpr int Depth = 9999;  // over all screens
constexpr float UntilNextFrame = 1e-6f, HoldSeconds = 1, FadeSeconds = 1, PassSeconds = 20;

void MsgInfoFrame::_initUI() {
    GetRoot()->ZOrder(Depth);
    HideLeftovers({"MsgInfoCanvas"});  // lines that no message uses any more

    auto* toast = Get<D_Canvas>("MsgInfoCanvas2");
    if (!toast) return;
    toast->setVisible(false);
    m_text = toast->Get<D_Label>("Label");
    m_line = toast->Get<D_Label>("LineHeight");
    m_ground = toast->Get("bgImg");
    if (!m_text || !m_line || !m_ground) return;
    m_ground->setAnchor({0.5f, 0.5f});
    m_ground->SetRecursiveCascadeOpacityEnabled(true);
    // Set only after its parts are found, so a non-null m_toast vouches for m_text, m_line and
    // m_ground. m_bulletin does the same for m_box and m_running.
    m_toast = toast;

    auto* bulletin = Get<D_Canvas>("BulletinCanvas");
    if (!bulletin) return;
    bulletin->setVisible(false);
    auto* box = bulletin->Get<D_ListBox>("InfoListBox");
    D_Canvas* row = box ? box->Append() : nullptr;
    m_running = row ? row->Get<D_Label>("LabelBulletin") : nullptr;
    if (!m_running) return;
    if (g_Lang == Lang_English && !m_running->IsBmpFont()) m_running->SetBmpFont("font_2.fnt", false, false);
    m_box = box;
    m_bulletin = bulletin;
}

void MsgInfoFrame::_setText() {
    // This label is only a measure: ShowMsg compares the height of a message with it to tell one
    // line from several.
    if (m_line) m_line->SetTextId(1);
    if (m_running) m_running->SetHorizontalAlignment(IsArial() ? Text_Right : Text_Left);
}

void MsgInfoFrame::_initData() { m_notice.reset(); }

void MsgInfoFrame::Close(bool) {
    // A screen that isn't shown is left alone, and a shown one closes without animation, whatever
    // the caller asks for.
    if (!IsShow()) return;
    _stopBulletin();
    BaseFrame::Close(false);
}

// ---- short messages

void MsgInfoFrame::ShowMsgWithTextID(u32 textId) { ShowMsg(GetTextInfo(textId)); }

// While this is set, ShowMsg writes its text here and shows nothing.
static std::string* s_unsaid = nullptr;

// Runs act and returns the last message it tried to show, or "" if there was none. The outer
// target is put back afterwards, so calls may be nested: each gets only its own messages.
std::string UnsaidMessage(const std::function<void()>& act) {
    std::string text;
    std::string* outer = std::exchange(s_unsaid, &text);
    act();
    s_unsaid = outer;
    return text;
}

void MsgInfoFrame::ShowMsg(const std::string& text) {
    if (s_unsaid) return void(*s_unsaid = text);
    if (!IsShow()) Show();
    if (!m_toast) return;
    // Ends the old message's timers and fade, which would otherwise hide the new one too early.
    _hideToast();
    if (text.empty()) return;

    m_toast->setVisible(true);
    m_text->SetText(text, true);
    const float height = m_text->getFontContentSize().height;
    const bool isOneLine = height <= m_line->getFontContentSize().height + 0.1f;
    const D_TextAlignmentH alignment = isOneLine ? Text_Center : IsArial() ? Text_Right : Text_Left;
    if (m_text->GetHorizontalAlignment() != alignment) {
        m_text->SetHorizontalAlignment(alignment);
        m_text->ReflashFont();
    }
    const int ground = m_ground->_height();
    const float margin = 20 * D_UI::m_pThis->GetFixedScale();
    // The ground only ever grows: at a fixed scale of 1, a text 100 high on a ground 60 high gives
    // (100 + 20) / 60 = 2.
    m_ground->setScaleY(height > ground ? (height + margin) / ground : 1);
    // The next frame brings the time that making this one takes. If that was long, the message would go as it comes.
    const auto hold = [this] {
        m_ground->runAction(act::sequence({act::delay(HoldSeconds), act::call(this, &MsgInfoFrame::_fadeToast)}));
    };
    m_ground->runAction(act::sequence({act::delay(UntilNextFrame), act::call(hold)}));
}

void MsgInfoFrame::_fadeToast() {
    m_ground->runAction(act::sequence({act::fadeOut(FadeSeconds), act::call(this, &MsgInfoFrame::_hideToast)}));
    m_text->runAction(act::fadeOut(FadeSeconds));
}

void MsgInfoFrame::_hideToast() {
    // The actions stop before the opacity is reset, or a running fade would go on and make the
    // next message pale.
    for (Node* part : {m_ground, static_cast<D_Control*>(m_text)}) {
        part->stopAllActions();
        part->setOpacity(255);
    }
    m_toast->setVisible(false);
}

// ---- the running line

void MsgInfoFrame::ShowBulletin(const std::string& text, int passes, int pause) {
    if (!IsShow()) Show();
    // Also resets m_passes and m_playing, so it must come before they are set below.
    _stopBulletin();
    if (!m_bulletin || text.empty() || !passes) return;
    m_playing = true;
    m_passes = passes;
    m_pause = pause;
    m_running->SetText(text);
    _bulletinPlay();
}

void MsgInfoFrame::_stopBulletin() {
    // Callbacks of the chain check this flag and do nothing once it is false.
    m_playing = false;
    m_passes = 0;
    if (!m_bulletin) return;
    GetRoot()->GetRoot()->stopAllActions();  // a pause between two passes
    m_running->stopAllActions();
    m_bulletin->setVisible(false);
}

void MsgInfoFrame::_bulletinPlay() {
    if (!m_playing) return;
    // Passes are counted down at their start, so 0 here means that the last one has ended, with
    // its pause.
    if (m_passes <= 0) return _playNextNotice();
    --m_passes;
    m_bulletin->setVisible(true);
    // The way covers box and text, so the line starts and ends out of sight: in a box of 600, a
    // text of 200 goes from 600 to -200. Since each pass takes the same time, longer texts run
    // faster.
    const float box = m_box->_width(), way = box + m_running->getFontContentSize().width;
    const bool toTheRight = IsArial();
    m_running->setPositionX(toTheRight ? -m_running->_width() : box);
    m_running->runAction(act::sequence({act::moveBy(PassSeconds, {toTheRight ? way : -way, 0}),
                                        act::call(this, &MsgInfoFrame::_bulletinPlayCompleted)}));
}

void MsgInfoFrame::_bulletinPlayCompleted() {
    if (!m_playing) return;
    m_bulletin->setVisible(false);
    if (m_pause < 1) return _bulletinPlay();
    // The pause runs on this node because _stopBulletin stops the actions there; on another it
    // would survive a stop.
    GetRoot()->GetRoot()->runAction(
        act::sequence({act::delay(float(m_pause)), act::call(this, &MsgInfoFrame::_bulletinPlay)}));
}

void MsgInfoFrame::_playNextNotice() {
    _stopBulletin();
    if (m_notice) my<Player_Notices>()->NoticeInfoPlayEnd(*m_notice);
    // Without this, a notice that is picked again would look as if it still ran, and
    // ReFlashBulletin would not start it.
    m_notice.reset();
    ReFlashBulletin();
}

void MsgInfoFrame::ReFlashBulletin() {
    const MsgNoticeInfo* next = my<Player_Notices>()->PickNoticeInfo();
    const std::optional<i32> id = next ? std::optional(next->id) : std::nullopt;
    // The running notice is left to finish instead of starting over; nothing happens either if
    // there was none and still is none.
    if (id == m_notice) return;
    ShowBulletin(next ? next->text() : "", 1, 0);
    // Set last, as ShowBulletin may open the screen first and _initData clears m_notice.
    m_notice = id;
}
