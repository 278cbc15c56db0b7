#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class FormBase;
class Hero;
struct RoomPlayerHero;

// Where a battle with a partner was entered.
enum InterludeFrameType : int {
    Interlude_Usual,
    Interlude_FromInvitation,  // both are ready
    Interlude_FromRoom,        // the server looks for a partner: the user may leave
};

// The curtain over the scene while a battle, a replay or another world is prepared. Whoever sends the request for it
// draws the curtain, and the answer's handler lifts it:
//   InterludeFrame::m_pThis->PlayStart(6, nullptr);                // after 6 seconds the user may turn back
//   if (InterludeFrame::m_pThis->CheckIsBack()) return;            // he did: the answer comes too late
//   InterludeFrame::m_pThis->PlayEnd(0.3f);
// After half a minute without an answer it gives up by itself, and frees the next attack.
class InterludeFrame : public BaseFrame {
  public:
    static inline Single<InterludeFrame> m_pThis;
    InterludeFrame() : BaseFrame("NewInterlude.xml") {}
    void PlayStart(u32 backDelay, FormBase* returnTo);  // 0: no way back; returnTo: the screen that led here, or null
    void PlayStartForMultiPve(InterludeFrameType type, FormBase* returnTo);
    void PlayEnd(float fadeOut);  // once all animations are loaded
    bool CheckIsBack();
    void Update(float seconds);  // each frame while it plays
    void Close(bool animated) override;
    bool KeyBackClick() override;  // only where its button would lead back, too
    bool FallToBottom(BaseFrame*, BaseFrame*) override { return true; }

    // ---- what both bring into a battle with a partner
    void UpdateMultiPveInfoButtom(const std::vector<RoomPlayerHero>& heroes);
    void UpdateMultiPveMagic(bool isOwn, int magic);
    void SetTimeDown(float seconds);  // then the battle is asked for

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
    void _playStopCallback();
    void _showPicture();

    static constexpr float FadeOut = 0.3f, LongestWait = 30;  // seconds
    float m_pictureTime = 0, m_dotsTime = 0;                  // to the next one
    int m_picture = 0;
    std::string m_text;
    bool m_back = false;  // the user asked to turn back
    FormBase* m_returnTo = nullptr;
    InterludeFrameType m_type = Interlude_Usual;
    float m_timeDown = 0;
    bool m_hasLeft = false;
    float m_patience = 0;  // until it gives up; 0: what it waited for is there
    float m_backDelay = 0, m_elapsed = 0, m_fadeOut = FadeOut;
};
