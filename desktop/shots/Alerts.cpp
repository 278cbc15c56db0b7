/*
 * Sets up the pictures of the game's alert windows, each as a name with a function that shows the
 * window. The functions run only when their picture is opened, so the windows needn't exist yet
 * while these objects are made. The windows share the same sample texts and items, which makes
 * their layouts easy to compare.
 */
#include "Classes/UI/Common/Alert1Frame.h"
#include "Classes/UI/Common/AlertBigDescFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertPopFrame.h"
#include "Classes/UI/Common/AlertSimpNumUseForm.h"
#include "Classes/UI/Common/AlertSimpleBuyTipFrame.h"
#include "Classes/UI/Common/AlertSimpleChipExchangeFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/AlertSimpleDescTipFrame.h"
#include "Classes/UI/Common/AlertSimpleItemChooseFrame.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "Classes/UI/Common/ExitFrame.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Common/PreferAlertFrame.h"
#include "desktop/Shots.h"

// LongText fills windows that take their text as a number, and Question those that take a string.
// Mind the order: AlertBigDescFrame gets LongText before Notice, the others Notice first.
constexpr int Notice = 68, LongText = 36555;
static const char* const Question = "Your bag has no room for this. Go on all the same?";

// Built at the first call and not at the program's start, so it doesn't depend on the order in
// which static objects are made. The reference stays valid afterwards.
static const ItemCells& items() {
    static const ItemCells items = {{.id = 1, .count = 5000, .kind = ItemCell_Res},
                                    {.id = 3, .count = 20, .kind = ItemCell_Res}};
    return items;
}

// This window is given a kind of alert instead of texts.
static const Shot s_typed("AlertFrame", [] { AlertFrame::m_pThis->Show(Alert_Disconnected, true); });
static const Shot s_question("AlertSimpleFrame", [] { AlertSimpleFrame::m_pThis->Show(Notice, Question); });
static const Shot s_text("AlertSimpleDescFrame", [] { AlertSimpleDescFrame::m_pThis->Show(Notice, LongText); });
static const Shot s_small("AlertSimpleDescTipFrame", [] { AlertSimpleDescTipFrame::m_pThis->Show(Notice, LongText); });
static const Shot s_large("AlertBigDescFrame", [] { AlertBigDescFrame::m_pThis->Show(LongText, Notice, false); });
static const Shot s_one("Alert1Frame", [] { Alert1Frame::m_pThis->Show(Notice, "", Question, {}, true); });
static const Shot s_exit("ExitFrame", [] { ExitFrame::m_pThis->Show(Exit_Game, {}, nullptr); });
static const Shot s_lineUp("FormationAlertFrame", [] { FormationAlertFrame::m_pThis->Show(Formation_HeroTeam); });
static const Shot s_name("PreferAlertFrame", [] { PreferAlertFrame::m_pThis->Show(Prefer_Name); });
static const Shot s_number("AlertSimpNumUseForm", [] { AlertSimpNumUseForm::m_pThis->Show(20, {}); });
// Two buttons with different styles and costs, so that one picture shows both.
static const Shot s_buttons("AlertPopFrame", [] {
    AlertPopFrame::m_pThis->Show(Notice, Question,
                                 {{.style = 1, .cost = {0, 0, 1}}, {.style = 2, .cost = {1, 0, 500}}});
});
static const Shot s_buy("AlertSimpleBuyTipFrame",
                        [] { AlertSimpleBuyTipFrame::m_pThis->Show(Notice, Question, "Once a day", {}, false); });
static const Shot s_items("AlertSimpleItemFrame", [] {
    AlertSimpleItemFrame::m_pThis->Show(Notice, Question);
    // The items aren't part of Show; they are handed to the window once it has its texts. s_choice
    // works the same way.
    AlertSimpleItemFrame::m_pThis->SetItems(items());
});
static const Shot s_choice("AlertSimpleItemChooseFrame", [] {
    AlertSimpleItemChooseFrame::m_pThis->Show(Notice, Question);
    AlertSimpleItemChooseFrame::m_pThis->SetItems(items());
});
