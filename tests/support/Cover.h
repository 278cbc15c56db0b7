#pragma once
#include "Classes/UI/Shop/ShopFrame.h"
#include "tests/support/Game.h"

// A full screen covers the shown ones, and closes again.
inline void coverForAMoment(Game& game) {
    ShopFrame::m_pThis->Show();
    game.run(0.5f);
    ShopFrame::m_pThis->Close(false);
    game.run(0.5f);
}
