/*
 * Shows a small question window in two ways: a known question chosen by type, or a row of buttons
 * described by the opener. For known questions Show stores type, parameters and callback, and
 * _confirm runs the callback, then the type's own action. Custom buttons carry their own click
 * handlers and do not pass through _confirm. A Show while the window is open is ignored, so the
 * first question stays.
 */
#include "Classes/UI/Common/AlertPopFrame.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/PlaceMessage.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

constexpr const char *Check = "Main.Check", *Tick = "Main.Check.Btn.Chk", *Row = "Main.BtnCanvas";

void AlertPopFrame::_initUI() {
    m_root->SetEvtPriority(-3);  // takes touches before the screens below
    Click("Main.Close", [this] {
        PlayClickSound();  // even if the button itself is silent
        Close(false);
    });
    Click("Main.Btn_1", &AlertPopFrame::_confirm);
    Click("Main.Check.Btn", &AlertPopFrame::_toggle);
}

void AlertPopFrame::_setText() { TextId("Main.Btn_1.Label", 1); }

void AlertPopFrame::Close(bool) {
    if (!IsShow()) return;
    // Dropped so that a question closed without confirming leaves no callback for the next one.
    m_confirmed = {};
    BaseFrame::Close(false);
}

bool AlertPopFrame::FallToBottom(BaseFrame*, BaseFrame*) {
    FrameManager::m_pThis->PopFrame(this, false, true);
    return true;
}

void AlertPopFrame::_centerLabelContent() {
    const D_Control* check = Get(Check);
    PlaceMessage(Get<D_Label>("Main.Tip"), check && check->isVisible());
}

// ---- known questions

void AlertPopFrame::Show(E_AlertPopFrameType type, const std::vector<int>& parameters, BaseFrame* caller,
                         Callback confirmed) {
    if (IsShow()) return;
    // Without a caller the callback is not stored, so confirming then runs just the type's own
    // action.
    if (caller) {
        caller->SetPopFrame(this);
        m_confirmed = std::move(confirmed);
    }
    m_type = type;
    m_parameters = parameters;
    // Pads with zeros or cuts to two values, so both can be read by index later: {5} becomes {5,
    // 0}.
    m_parameters.resize(2);
    Show();
    // Type 2 and types outside the range get neither message nor button here.
    const bool known = type != 2 && type >= Pop_HelpFight && type <= Pop_SandTableBoss;
    Visible({{"Main.Btn_1", known}, {"Main.Btn_2", false}, {Row, false}, {Check, type == Pop_ForgeWarning}});
    if (known) {
        TextId("Main.Title", 68);
        Text("Main.Tip", _message());
    }
    if (type == Pop_ForgeWarning) {
        TextId("Main.Check.Tip", 36518);
        Visible(Tick, false);
        CentreRow(Get<D_Canvas>(Check), 0);
    }
    // Comes last because the place of the message depends on whether the check box is visible.
    _centerLabelContent();
}

std::string AlertPopFrame::_message() const {
    static const std::map<int, int> Warnings = {{1, 160363}, {2, 160364}, {3, 160429}};
    const auto [kind, number] = std::pair(m_parameters[0], m_parameters[1]);
    switch (m_type) {
        case Pop_HelpFight:
            return GetTextInfo(36266);
        case Pop_EquipmentSold:
            return GetTextInfo(160360);
        case Pop_ForgeWarning:
            // Kinds 1 to 3 have their own warnings; any other kind gets the general one.
            return GetTextInfo(Warnings.contains(kind) ? Warnings.at(kind) : 160497);
        case Pop_Strengthening:
            return kind == 1 ? FormatText(GetTextInfo(42081), {number}) : "";
        case Pop_SandTableBoss:
            return GetTextInfo(167012);
    }
    return "";
}

void AlertPopFrame::_toggle() {
    PlayClickSound();  // even if the box itself is silent
    if (D_Control* tick = Get(Tick)) tick->setVisible(!tick->isVisible());
}

void AlertPopFrame::_confirm() {
    PlayClickSound();  // even if the button itself is silent
    // Taken out before the call, so a second click cannot run it again.
    if (const Callback confirmed = std::exchange(m_confirmed, {})) confirmed();
    if (m_type == Pop_HelpFight)
        RequsetFlameInfoNew(Flame_Lend, Player_HolyFire::m_pThis->GetInfo().difficulty, m_parameters[0]);
    if (m_type == Pop_ForgeWarning) {
        // The second parameter is the item to select; the first is the kind of warning, which is
        // passed on only if the box was ticked.
        EquipForgeFrame::m_pThis->DoSelItem(m_parameters[1]);
        const D_Control* tick = Get(Tick);
        if (tick && tick->isVisible()) EquipForgeFrame::m_pThis->SetNoAlert(m_parameters[0], false);
    }
    // This question stays open after confirming, while the others close.
    if (m_type != Pop_SandTableBoss) Close(false);
}

// ---- buttons of the opener's own

void AlertPopFrame::Show(const AnyText& title, const AnyText& text, const std::vector<T_AlertBtn>& buttons) {
    if (IsShow()) return;
    Show();
    Text("Main.Title", title.text.empty() ? GetTextInfo(68) : title.text);
    Text("Main.Tip", text.text);
    Visible({{"Main.Btn_1", false}, {"Main.Btn_2", false}, {Check, false}, {Row, true}});
    // Buttons of an earlier question are hidden, not removed, because _makeButton uses them again.
    if (auto* row = Get<D_Canvas>(Row))
        for (D_Control* old : row->GetControls()) old->setVisible(false);
    int number = 0;
    for (const T_AlertBtn& button : buttons) _makeButton(button, ++number);
    _layoutButtons(number);
    _centerLabelContent();
}

// Buttons are made once, as copies of the layout's two buttons, and found again by their kinds and numbers.
void AlertPopFrame::_makeButton(const T_AlertBtn& record, int number) {
    constexpr const char* Colours[] = {"blue", "nor", "red"};
    auto* row = Get<D_Canvas>(Row);
    auto* prototype = Get<D_Canvas>(record.cost.kind ? "Main.Btn_2" : "Main.Btn_1");
    if (!row || !prototype) return;
    // The prefix keeps the two layouts apart: the third button is "B_3" with a cost and "A_3"
    // without, so a button with a price is never reused as a plain one.
    const std::string name = (record.cost.kind ? "B_" : "A_") + std::to_string(number);
    auto* button = static_cast<D_Canvas*>(row->GetControl(name));
    if (!button) {
        button = static_cast<D_Canvas*>(prototype->Clone());
        row->Append(button, name);
    }
    // A reused button still has its former state, so place, visibility and handler are set each
    // time.
    button->setPositionY(0);
    button->setVisible(true);
    button->OnClick(record.click, Audio_None);
    // Styles count from 1, so 2 gives "nor". Other values leave the picture as it is.
    if (record.style >= 1 && record.style <= std::size(Colours))
        button->Image("Bkg", "ui/res/btn/btn_%s.png", Colours[record.style - 1]);
    // Without a kind of resource there is no price, and the amount is the id of the caption's text
    // instead.
    if (record.cost.kind)
        _showCost(*button, record.cost);
    else
        button->TextId("Label", record.cost.amount);
    // Holding exactly the price is enough. Otherwise the button is grey and takes no touches.
    const bool affordable = !record.cost.kind || GetResNum(record.cost.kind, 0) >= record.cost.amount;
    button->SetTouchEnable(affordable);
    button->Grey("Bkg", !affordable);
}

void AlertPopFrame::_showCost(D_Canvas& button, const TypeResInfoBig& cost) {
    const i64 held = GetResNum(cost.kind, 0);
    auto *has = button.Get<D_Label>("L_1"), *needs = button.Get<D_Label>("L_2");
    if (!has || !needs) return;
    has->SetText(std::to_string(held));
    ShowLacking(*has, held < cost.amount);
    needs->SetText("/" + std::to_string(cost.amount));
    // The price follows directly after the held amount, as in "30/50", so the held text must be
    // set before its width is read.
    needs->setPositionX(has->getPositionX() + has->getFontContentSize().width);
    if (auto* picture = button.Get<D_ResImage>("ImgRes")) picture->SetResID(RewardTypeChangeResType(cost.kind));
}

void AlertPopFrame::_layoutButtons(int count) {
    auto* row = Get<D_Canvas>(Row);
    if (!row) return;
    const float height = row->getContentSize().height;
    // Starts from the parent's full width, as a former question with two buttons may have left the
    // row narrower.
    row->setContentSize({row->GetCanvas()->getContentSize().width, height});
    // Two buttons get a row as wide as the layout call returns, so that they stand close together;
    // other counts keep the full width.
    if (count == 2) row->setContentSize({float(int(Tool_forceDoLayout(row, 70))), height});
    PlaceRow(row, count > 2 ? Gaps_Around : Gaps_Between);
    // Centring needs the final width, so it comes last.
    row->Center();
}
