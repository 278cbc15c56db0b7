/*
 * Declares the wishing well's page, which redraws on the theme answer and opens the well's own
 * screen from its button.
 */
#pragma once
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

union MSG_RESP_WISHING_WELL_THEME;

class ActivityExWishingWellSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExWishingWellSubFrame> m_pThis;
    void Refresh(bool isLoaded) override;
    void Server_RespWishingWellTheme(const MSG_RESP_WISHING_WELL_THEME* message);

  private:
    void _onClickButtonGo() override;
};
