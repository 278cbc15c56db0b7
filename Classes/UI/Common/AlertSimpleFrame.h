#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"
#include "Classes/UI/Common/IgnoredAlerts.h"
#include "engine/Geometry.h"

struct T_ItemCustomData;

// Questions with a box "don't ask again". Each screen that has such questions gives them numbers of its own.
enum E_AlertSimpleType : int {};

// Asks the player something, with a text and up to two buttons:
//   AlertSimpleFrame::m_pThis->Show(68, 42790, [] { RequestBuy(); });
// Then the dialog on screen can be adjusted: SetButtonOKTextId(34156), SetButtonIconVisible(true) and so on.
class AlertSimpleFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<AlertSimpleFrame> m_pThis;
    explicit AlertSimpleFrame(std::string layout = "AlertSimpleFrame.xml") : AlertSimpleEmptyFrame(std::move(layout)) {}

    // The player's answer: true and 1 for OK, true and 2 for the second button; false and GetReturnValue() for the X,
    // false and 0 if the dialog goes away otherwise. A lambda without parameters is called for OK and the second button
    // alone.
    class Answer {
      public:
        Answer(std::nullptr_t = nullptr) {}
        template <class F>
        Answer(F answer) {
            if constexpr (std::is_invocable_v<F, bool, int>)
                m_answer = std::move(answer);
            else
                m_answer = [answer = std::move(answer)](bool confirmed, int) mutable {
                    if (confirmed) answer();
                };
        }
        explicit operator bool() const { return bool(m_answer); }
        void operator()(bool confirmed, int code) const {
            if (m_answer) m_answer(confirmed, code);
        }

      private:
        std::function<void(bool confirmed, int code)> m_answer;
    };

    using AlertSimpleEmptyFrame::Show;
    void Show(const AnyText& title, const AnyText& content, Answer answer = {}, bool animated = true);
    void Close(bool animated) override;
    void SetCallback(Answer answer) { m_answer = std::move(answer); }

    void SetContent(const AnyText& content) override;
    void SetContentTextColor(engine::Color color);
    void SetTipText(const AnyText& tip);  // a text in place of the OK button
    void SetTipTextId(int id) { SetTipText(id); }

    void SetButtonOKVisible(bool visible) { _showButton("ButtonOK", visible); }
    void SetButtonIconVisible(bool visible) { _showButton("ButtonIcon", visible); }
    void SetButtonOKEnabled(bool enabled) { Enable("CanvasBaseMain.CanvasButtons.ButtonOK", enabled); }
    void SetButtonIconEnabled(bool enabled) { Enable("CanvasBaseMain.CanvasButtons.ButtonIcon", enabled); }
    void SetButtonOKTextId(int id) { TextId("CanvasBaseMain.CanvasButtons.ButtonOK.Label", id); }
    void SetButtonOKImage(int kind) { _setButtonImage("ButtonOK", kind); }  // 1 green, 2 yellow, 3 red, others blue
    void SetButtonIconImage(int kind) { _setButtonImage("ButtonIcon", kind); }
    void SetButtonIconText(const AnyText& text, const T_ItemCustomData* item = nullptr);
    void SetButtonIconTextColor(engine::Color color);

    // ---- the box "don't ask again"
    bool IsIgnorCheck(E_AlertSimpleType type) const { return m_ignored.Has(type); }
    void UseIgnorCheckBox(bool use, E_AlertSimpleType type);  // for the dialog on screen
    // The next Show offers the box; if the player has ticked it before, that Show only answers OK.
    void WillUseIgnorCheckBox(E_AlertSimpleType type, bool use);

  protected:
    void _beginUI() override;
    void _beginData() override;
    void _onClickButtonClose() override;
    virtual void _onClickButtonOK();

  private:
    void _onClickButtonIcon();
    void _remember();
    void _finish(bool confirmed, int code);
    void _showButton(const char* name, bool visible);
    void _setButtonImage(const char* name, int kind);
    void _placeContent(float bottom, float height);
    void _fitContent(bool aboveCheckBox);

    IgnoredAlerts<E_AlertSimpleType> m_ignored;
    E_AlertSimpleType m_offered = {};  // the question whose box shows
    bool m_willUse = false;
    float m_contentBottom = 0, m_contentHeight = 0;  // place and height in the layout
    Answer m_answer;
};
