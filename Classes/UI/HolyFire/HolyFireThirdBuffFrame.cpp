/*
 * Lists the bonus levels from the data table, marks the one that the present flames have reached
 * and scrolls to it. _initData builds the rows anew from the flames that Player_HolyFire holds at
 * that moment, and the list doesn't follow later changes. A tap on ImgBkg closes the window.
 */
#include "Classes/UI/HolyFire/HolyFireThirdBuffFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HolyFire.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

void HolyFireThirdBuffFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screen below
    Click("ImgBkg", [this] { Close(false); });
}

void HolyFireThirdBuffFrame::_setText() {
    WriteTexts(*this, {{"MainCanvas.Title", 36277}, {"MainCanvas.Label", 36272}, {"TipLabel", Phrase::TapBeside}});
    if (IsArial()) return;  // there the layout says where they stand
    PlaceAfter(Get("MainCanvas.Label"), Get("MainCanvas.Fire"), 4);
    PlaceAfter(Get("MainCanvas.Fire"), Get("MainCanvas.Num"), 8);
}

void HolyFireThirdBuffFrame::_initData() {
    constexpr int Gains = 36278;
    constexpr engine::Color Reached{255, 255, 255}, Other{145, 93, 35};
    const u32 flames = Player_HolyFire::m_pThis->GetInfo().flames;
    Text("MainCanvas.Num", "%d", flames);
    const auto& buffs = StaticDB::GetHolyFireBuffs();
    // Starts at 1, so level 1 is marked even with too few flames for it. If levels 1 to 3 need 0,
    // 100 and 300 flames, 150 flames give level 2.
    int reached = 1;
    for (const T_HolyFireBuffInfo& buff : buffs)
        if (buff.FlameNum <= flames) reached = std::max<int>(reached, buff.BuffLevel);
    auto* list = Get<D_ListBox>("MainCanvas.List");
    list->RemoveAll();
    for (const T_HolyFireBuffInfo& buff : buffs) {
        const bool isReached = buff.BuffLevel == reached;
        D_Canvas* row = list->Append();
        row->Text("Num", "%d", buff.FlameNum);
        row->TextId("Label", Gains, int(buff.RobPercent), int(buff.NumShow[0]), int(buff.NumShow[1]));
        row->Get<D_Label>("Label")->SetColor(isReached ? Reached : Other);
        row->Image("bg1", "ui/res/HolyFire/buf_b%d.png", isReached ? 2 : 1);
        row->Image("bg2", "ui/res/HolyFire/buf_a%d.png", isReached ? 2 : 1);
    }
    list->CallOnFrame();
    // Rows follow the table's order, so level minus one is the right index only while the table
    // lists the levels from 1 upward without gaps.
    list->AdjustViewAtIndex(reached - 1);
}
