/*
 * Plays up to three throws of two dice towards a result fixed by Show. Each click uses up a throw,
 * picks the faces and starts both effects; 2.6 seconds later _playShakeDiceEnd either offers the
 * next throw or closes the window and calls the callback.
 */
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame3.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

using namespace engine;

constexpr const char *Centre = "CanvasMain.CanvasCenter", *First = "CanvasMain.CanvasEffect1",
                     *Second = "CanvasMain.CanvasEffect2";

void MonopolyGridPopFrame3::_initUI() {
    Click("CanvasMain.CanvasCenter.ButtonBegin", &MonopolyGridPopFrame3::_onClickBegin);
}

void MonopolyGridPopFrame3::Show(int winningFace, std::function<void()> done) {
    constexpr int Throws = 3;
    Show(true);
    // A face above 6 counts as 0, so no double comes.
    m_winning = winningFace <= 6 ? winningFace : 0;
    m_done = std::move(done);
    m_left = Throws;
    _refresh(false);
}

void MonopolyGridPopFrame3::Close(bool animated) {
    if (!IsShow()) return;
    FormBase2::Close(animated);
    // Cancels the pending end of a throw, which would otherwise run in a closed window.
    Get(First)->stopAllActions();
    for (const char* die : {First, Second}) _stopUIEffect(die);
}

void MonopolyGridPopFrame3::_refresh(bool throws) {
    constexpr int ThrowsLeft = 1966;
    Visible({{Centre, !throws}, {First, throws}, {Second, throws}});
    TextId("CanvasMain.CanvasCenter.Label1", ThrowsLeft, m_left);
}

void MonopolyGridPopFrame3::_onClickBegin() {
    constexpr int FirstEffect = 593;
    constexpr float Later = 0.1f, Rolls = 2.5f;
    // Counted before the faces are picked, because _setDiceIndex takes 0 left as the last throw.
    --m_left;
    _refresh(true);
    _setDiceIndex();
    // Faces 1 to 6 use effects 593 to 598, so a 4 plays 596.
    _playUIEffect(FirstEffect + m_faces[1] - 1, Second);
    D_Control* die = Get(First);
    die->stopAllActions();
    die->runAction(
        act::sequence({act::delay(Later), act::call([this] { _playUIEffect(FirstEffect + m_faces[0] - 1, First); }),
                       act::delay(Rolls), act::call([this] { _playShakeDiceEnd(); })}));
}

// If a double is to come, it comes with the last throw at the latest.
void MonopolyGridPopFrame3::_setDiceIndex() {
    const bool wins = m_winning && (!m_left || randomBetweenInt(100, 0) % 2);
    m_faces = {m_winning, m_winning};
    if (wins) return;
    m_faces[0] = randomBetweenInt(7, 1);
    // Moves on from the first face, round the six: a 5 and a drawn 3 give (5 + 3 - 1) % 6 + 1 = 2.
    // Only a multiple of 6 would lead back to the same face.
    m_faces[1] = (m_faces[0] + randomBetweenInt(6, 1) - 1) % 6 + 1;
}

void MonopolyGridPopFrame3::_playShakeDiceEnd() {
    constexpr u32 Doubled = 192516;
    const bool isDouble = m_faces[0] == m_faces[1];
    if (!isDouble && m_left) return _refresh(false);
    if (isDouble) MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Doubled), {m_winning}));
    const auto done = std::exchange(m_done, {});
    Close(false);
    if (done) done();
}
