/*
 * Sizes both shades to the cut-out's width and lets two buttons move the screen offset to the left
 * or the right side. Each click then shows the shade of that side and hides the other.
 */
#include "Classes/UI/Developer/TestUI.h"

#include "Classes/Logic/Game/Configuration.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_UI.h"

void TestUI::_initUI() {
    constexpr int First = -10, OverAll = 999;
    const auto width = float(g_biPoneSreenOffset);
    for (const char* path : {"#LeftImg", "#RightImg"}) {
        D_Control* shade = Get(path);
        shade->setContentSize({width, shade->getContentSize().height});
    }
    // On a screen 1000 wide with an offset of 80, the right shade is put at x = 920.
    Get("#RightImg")->setPositionX(D_UI::GetScreenSize().width - width);
    Click("#LeftScreen", [this] {
        PlatformImpl::getInstance()->SetScreenOffset(g_biPoneSreenOffset, 0);
        _refreshShadeMesk(true);
    });
    Click("#RightScreen", [this] {
        PlatformImpl::getInstance()->SetScreenOffset(0, g_biPoneSreenOffset);
        _refreshShadeMesk(false);
    });
    for (const char* path : {"#LeftScreen", "#RightScreen"}) Get(path)->SetEvtPriority(First);
    // Only the shade is set here; the platform's offset stays as it is until a button is clicked.
    _refreshShadeMesk(true);
    GetRoot()->ZOrder(OverAll);
}

void TestUI::_refreshShadeMesk(bool left) { Visible({{"#LeftImg", left}, {"#RightImg", !left}}); }
