/*
 * Keeps the value, the maximum and the pictures of a bar whose drawn share follows from value and
 * maximum. The maximum belongs before the value, since a value is capped by the maximum in force
 * when it is set. The shield has a value of its own, measured against the same maximum.
 */
#pragma once
#include "uitoolkit/BarPicture.h"
#include "uitoolkit/D_Control.h"

// A bar that shows a share of its picture, with an optional shield laid over it.
class D_ProgressEx : public D_Control {
  public:
    D_ProgressEx(int width, int height) : D_Control(Kind_ProgressEx, width, height) {}
    D_Control* Clone() override;

    void SetContentImage(D_CtrlImgType type, const std::string& name);
    virtual void SetProBackground(D_CtrlImgType type, const std::string& name);
    const std::string& GetContentImage() const { return m_content.file; }
    const std::string& GetProBackground() const { return m_proBackgroundFile; }
    engine::Sprite* GetContentSprite() const { return m_content.sprite; }
    void SetContentColor(engine::Color color);
    void SetDirection(D_ProgressDir direction);
    D_ProgressDir GetDirection() const { return m_direction; }
    void ResetSize(int width, int height);

    // Neither caps m_value again nor redraws: a value of 80 stays 80 under a new maximum of 50
    // until the next SetContentValue.
    void SetMaximum(int maximum) { m_maximum = maximum; }
    int GetMaximum() const { return m_maximum; }
    void SetContentValue(int value);
    void ModifyContentValue(int delta) { SetContentValue(m_value + delta); }
    int GetCurrentValue() const { return m_value; }
    void SetPlanValue(float fraction);  // only changes the look
    // GetCurrentValue counts along with the animation and gives the target only at its end.
    void RunContentToValue(int target);

    void ActivateShield();
    void SetShield(int value);
    void ModifyShield(int delta);
    void EliminateShield();
    int GetShieldValue() const { return m_shieldValue; }

  private:
    int m_maximum = 100, m_value = 0, m_shieldValue = 0;
    D_ProgressDir m_direction = Progress_FromLeft;
    BarPicture m_content, m_shield;
    // Kept because Clone builds its copy by calling the setters again.
    D_CtrlImgType m_contentType = Img_None, m_proBackgroundType = Img_None;
    std::string m_proBackgroundFile;
    engine::Sprite* m_proBackground = nullptr;
};
