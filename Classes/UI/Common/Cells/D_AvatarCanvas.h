#pragma once
#include "Classes/Logic/Player/Player_Profile.h"
#include "uitoolkit/D_Custom.h"

// A player's head in its frame. A tap opens the player's card.
class D_AvatarCanvas : public D_Custom {
  public:
    using D_Custom::D_Custom;
    void SetAvatar(const HeadInfo* head);  // null: the player's own head
    void SetAvatar(const HeadInfo& head) { SetAvatar(head.avatar, head.frame); }
    void SetAvatar(u16 avatar, u16 frame);
    void SetAvatarIcon(u16 avatar);  // 0: the default head, here and below
    void SetAvatarFrame(u16 frame);
    void SetAvatarIconEmpty();
    void SetUnknow();  // for a free rank in a ranking

    void SetTouchUserId(i64 user);
    void SetArgParam(const std::string& text) { m_report = text; }  // the text that a report of this player would quote

    using D_Control::PlayUIEffect;
    void PlayUIEffect(const std::vector<u16>& ids) override;  // sized like the cell
    void StopAvatarUIEffect();
    void SetGray(bool gray) override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;

  private:
    u16 m_frame = 0;
    i64 m_user = 0;
    std::string m_report;
};
