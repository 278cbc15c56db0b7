#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "uitoolkit/D_Custom.h"

// A player's head in its frame. A tap opens the player's card.
class D_AvatarCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetAvatar(const HeadInfo* head);  // null: the user's own
    void SetAvatar(const HeadInfo& head) { SetAvatar(head.avatar, head.frame); }
    void SetAvatar(u16 avatar, u16 frame);
    void SetAvatarIcon(u16 avatar);  // 0, here and below: the default one
    void SetAvatarFrame(u16 frame);
    void SetAvatarIconEmpty();
    void SetUnknow();  // an empty place in a ranking

    void SetTouchUserId(i64 user);
    void SetArgParam(const std::string& text) { m_report = text; }  // what a report of the player would quote

    using D_Control::PlayUIEffect;
    void PlayUIEffect(const std::vector<u16>& ids) override;  // in the cell's size
    void StopAvatarUIEffect();
    void SetGray(bool gray) override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

  private:
    u16 m_frame = 0;
    i64 m_user = 0;
    std::string m_report;
};
