#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class FormBase;
class Hero;
struct RoomPlayerHero;

// The place from which a battle with a partner was entered.
enum InterludeFrameType : int {
    Interlude_Usual,
    Interlude_FromInvitation,  // both players are ready
    Interlude_FromRoom,        // the server looks for a partner, so the player may leave
};

// The curtain over the scene while a battle, a replay or another world is prepared. The code that sends the request
// draws the curtain, and the answer's handler lifts it:
//   InterludeFrame::m_pThis->PlayStart(6, nullptr);                // after 6 seconds the player may turn back
//   if (InterludeFrame::m_pThis->CheckIsBack()) return;            // he did: the answer comes too late
//   InterludeFrame::m_pThis->PlayEnd(0.3f);
// After half a minute without an answer the curtain lifts by itself, and the player can attack again.
class InterludeFrame : public BaseFrame {
  public:
    static inline Single<InterludeFrame> m_pThis;
    InterludeFrame() : BaseFrame("NewInterlude.xml") {}
    void PlayStart(u32 backDelay, FormBase* returnTo);  // 0: no way back; returnTo: the screen before, or null
    void PlayStartForMultiPve(InterludeFrameType type, FormBase* returnTo);
    void PlayEnd(float fadeOut);  // call it once all animations are loaded
    bool CheckIsBack();
    void Update(float seconds);  // once a frame while the curtain is drawn
    void Close(bool animated) override;
    bool FallToBottom(BaseFrame*, BaseFrame*) override { return true; }

    // ---- heroes and spells of both players before a battle with a partner
    void UpdateMultiPveInfoButtom(const std::vector<RoomPlayerHero>& heroes);
    void UpdateMultiPveMagic(bool isOwn, int magic);
    void SetTimeDown(float seconds);  // at the end of this time the battle is asked for

  private:
    void _initUI() override;
    void _showMultiInfo();
    void _hideMultiInfo();
    void _fillHeroes(const char* list, std::vector<Hero*> heroes);
    void _leaveRoom();
    void _countDown(float seconds);
    void _initData() override;
    void _giveUp();
    void _returnToScreen();
    void _backBtnClick();
    void _leaveBattle();
    void _doPlayEnd();
    void _endSearch();
    void _found(int);
    void _playStopCallback();
    void _showPicture();

    static constexpr float FadeOut = 0.3f, LongestWait = 30;  // seconds
    float m_pictureTime = 0, m_dotsTime = 0;                  // time until the next picture or dot
    int m_picture = 0;
    float m_pictureY = 0;        // where the layout placed it
    engine::Point m_panelPlace;  // of both players' heroes, counted from where reading begins
    std::string m_text;
    bool m_back = false;  // the player has asked to turn back
    FormBase* m_returnTo = nullptr;
    InterludeFrameType m_type = Interlude_Usual;
    float m_timeDown = 0;
    bool m_hasLeft = false;
    float m_patience = 0;  // seconds until the curtain lifts by itself; 0: the awaited answer has come
    float m_backDelay = 0, m_elapsed = 0, m_fadeOut = FadeOut;
};
