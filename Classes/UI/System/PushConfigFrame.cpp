/*
 * Lists the offered kinds of notice, one row each with a button for on or off. PushConfig holds
 * the choices: a row is painted from it when filled, and a tap writes the opposite value back and
 * repaints that one button, so the list needn't be bound again.
 */
#include "Classes/UI/System/PushConfigFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "localdata/PushConfig.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

void PushConfigFrame::_initUI() {
    Click("CloseCanvas", [this] { Close(true); });
    m_kinds.Bind(this, "PushListBox", &PushConfigFrame::_fill);
}

void PushConfigFrame::_setText() { SetTitle(GetTextInfo(1732)); }

void PushConfigFrame::_initData() { m_kinds.BindItemDatas(PushConfig::GetOffered()); }

static void showState(D_Canvas& button, bool isOn) {
    constexpr int On = 36155, Off = 1707;
    button.Image("BtnBg", isOn ? "ui/res/button/btn_196_77.png" : "ui/res/button/btn_196_77_b.png");
    button.TextId("BtnLab", isOn ? On : Off);
    button.Get<D_Label>("BtnLab")->SetColor(isOn ? engine::Color{255, 255, 255} : engine::Color{180, 180, 180});
}

void PushConfigFrame::_fill(D_Canvas& cell, const PushConfigInfo& kind) {
    cell.Get("ItemBg")->setOpacity(77);
    cell.TextId("ItemLab", int(kind.nType));
    auto* button = cell.Get<D_Canvas>("ItemBtn");
    showState(*button, kind.bOpen);
    button->OnClick([button, type = E_PushConfigType(kind.nType)](D_Control*) {
        // Asks PushConfig again on each tap, because the value that the row was filled with is out
        // of date after the first one.
        const bool isOn = !PushConfig::GetPushConfigInfo(type)->bOpen;
        PushConfig::UpdatePushConfigOpen(type, isOn);
        showState(*button, isOn);
    });
}
