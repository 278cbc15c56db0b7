/*
 * Shows the boxes of the cornucopia, one to a tab, and lets the player buy, fill and open them. A
 * box goes from Box_Offered through Box_Filling to Box_Opened, and its state decides what the main
 * button says and does. The state belongs to ActivityExCornucopiaSubFrame: the window just sends
 * requests and redraws once the answer has changed it. Tabs and boxes share their numbers, so
 * m_tab serves as the id of the chosen box.
 */
#include "Classes/UI/Event/Cornucopia/CornucopiaFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Cornucopia/CornucopiaTaskFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

// A box's level and the lock are percentages, and Full is their upper end.
constexpr int Boxes = 3, Full = 100;

static u16 resourceOf(const CornucopiaBox& box) { return RewardTypeChangeResType(box.currency); }

void CornucopiaFrame::Show(const MSG_RESP_AC_TAG_CORNUCOPIA_INFO* info) {
    // Must be set before Show(), because _initData reads it at once.
    m_info = info;
    Show();
}

void CornucopiaFrame::_initUI() {
    Get<D_Canvas>("#Tabs")->ForEach(
        "T_%d", 1, Boxes, [this](D_Canvas& tab, int n) { tab.OnClick([this, n](D_Control*) { _selTab(n); }); });
    Click("Close", [this] { Close(false); });
    Click("#Buy", &CornucopiaFrame::_click);
    Click("#R2.Res", &CornucopiaFrame::_openEarly);
    Click("#R1.Plus", [this] {
        const CornucopiaBox* box = _box(m_tab);
        my<Player_GiftTask>()->DoRequestGiftTaskInfo(box && resourceOf(*box) == ResourceType::Diamonds ? 2 : 1);
    });
}

void CornucopiaFrame::_initData() {
    Text("Name", m_info->name());
    Listen(FramePassed, &CornucopiaFrame::_update);
    Listen(ResourceChanged, [this](E_PlayerResType changed) {
        // Redraws just for the currency of the chosen box, as no other amount is on display.
        const CornucopiaBox* box = _box(m_tab);
        if (box && changed == resourceOf(*box)) _draw();
    });
    Listen({DayBegun, SessionResumed},
           [this] { RequestAcTag(Events_Markets, m_info->activity, 0); });  // an answer may be lost
    Refresh();
}

void CornucopiaFrame::Refresh() {
    if (!IsShow()) return;
    // A state other than 0 closes the window, so a new info answer can end it too.
    if (m_info->state) return FrameManager::m_pThis->EndScreen(this);
    // Choosing the same tab again redraws the tabs and the box from the new state.
    _selTab(m_tab);
    _update(0);
}

void CornucopiaFrame::_update(float) {
    if (!IsShow()) return;
    const u32 seconds = ActivityExNewFrame::m_pThis->GetAcTime(m_info->activity);
    if (seconds) return Text("Time", FormatTimeLeft(seconds));
    ActivityExNewFrame::EndEvent(this);
}

const CornucopiaBox* CornucopiaFrame::_box(int id) const {
    // Looks at the filled entries alone, at most 3. An id that isn't among them, or a count of 0,
    // gives null, which the callers have to check.
    const auto end = m_info->boxes.begin() + std::min<int>(m_info->count, Boxes);
    const auto box = std::find_if(m_info->boxes.begin(), end, [=](const CornucopiaBox& box) { return box.id == id; });
    return box == end ? nullptr : &*box;
}

// ---- a box

void CornucopiaFrame::_selTab(int id) {
    constexpr TabPictures Look{"S", "ui/res/HeroExtract/btn_hero1.png", "ui/res/HeroExtract/btn_hero2.png"};
    m_tab = id;
    Get<D_Canvas>("#Tabs")->ForEach("T_%d", 1, Boxes, [&](D_Canvas& tab, int n) {
        const CornucopiaBox* box = _box(n);
        Look(&tab, n == id);
        tab.Visible("R", box && box->bonus);
        if (box) tab.Text("R.N", "%d%%", int(box->bonus));
    });
    _draw();
}

void CornucopiaFrame::_draw() {
    constexpr int Fill = 1860;
    const CornucopiaBox* box = IsShow() ? _box(m_tab) : nullptr;
    if (!box) return;
    const int stage = box->GetStage();
    const std::string icon = GetResIco(resourceOf(*box));
    auto& bar = *Get<D_Canvas>("#Pro");
    bar.Text("Num", "%d%%", int(box->level));
    bar.Get<D_ProgressEx>("P")->SetContentValue(box->level);
    bar.ForEach("A_%d", 0, 2, [&](D_Canvas& mark, int n) {
        mark.Image("Res", icon);
        if (mark.GetControl("Amount")) mark.Text("Amount", "%d", int(box->stages[size_t(n)].amount));
        // Lights the marks up to the stage: at stage 1, A_0 and A_1 are lit and A_2 isn't.
        mark.Visible("b", n <= stage);
    });
    _drawLock(*box);
    // Each box has three pictures in a row, one per stage: box 1 at stage 0 gives pig_1, and box 3
    // at stage 2 gives pig_9. A stage below 0 takes the picture of stage 0.
    Image("#Pig", "ui/res/Cornucopia/pig_%d.png", int(box->id) * 3 + std::max(stage, 0) - 2);
    Image("#R1.Res", icon);
    Text("#R1.Num", "%d", GetResNumByResType(resourceOf(*box), false));
    _drawReward(*box);
    // A box that is being filled has two labels: Fill below 100 percent, and Collect from there
    // on.
    TextId("#Buy.Label", box->state == Box_Offered  ? Phrase::BuyNow
                         : box->state == Box_Opened ? Phrase::Claimed
                         : box->level < Full        ? Fill
                                                    : Phrase::Collect);
    if (GetControl("#Buy.Image"))
        Image("#Buy.Image",
              box->state == Box_Filling && box->level < Full ? "ui/res/btn/btn_blue.png" : "ui/res/btn/btn_nor.png");
    Enable("#Buy", box->state != Box_Opened);
}

void CornucopiaFrame::_drawReward(const CornucopiaBox& box) {
    constexpr int Unknown = 182035;
    constexpr u16 FullOfCredit = 717, FullOfOthers = 720;
    const bool isBought = box.state != Box_Offered;
    // Ends the glow that a purchase started, so that it doesn't stay when another tab is chosen.
    _stopUIEffect("#R2");
    const u16 light = resourceOf(box) == ResourceType::Credit ? FullOfCredit : FullOfOthers;
    // The light is for a full box that still waits to be opened; an opened one has none, whatever
    // its level.
    const bool isFull = box.state == Box_Filling && box.level >= Full;
    Get("#R2")->ResetEffectTags(isFull ? std::vector{light} : std::vector<u16>());
    Visible({{"#R2.Lock", !isBought}, {"#R2.Res", isBought}, {"#R3", !isBought}});
    // A tap on the reward opens the box early, which makes sense only while it fills.
    Get("#R2.Res")->SetTouchEnable(box.state == Box_Filling);
    for (const char* picture : {"#R2.Res", "#R3.Res"}) Image(picture, GetResIco(resourceOf(box)));
    if (isBought)
        Text("#R2.Num", "%d", int(box.stages[size_t(box.GetStage())].amount));
    else
        TextId("#R2.Num", Unknown);
    Price("#R3.Num", box.price, GetResNumByResType(resourceOf(box), false));
}

void CornucopiaFrame::_drawLock(const CornucopiaBox& box) {
    // The lock mark shows for a lock of 1 to 99, and goes once the box is full.
    const bool isShown = m_info->lock >= 1 && m_info->lock < Full && box.level < Full;
    D_Control *lock = GetControl("#Pro.CanvasLock"), *bar = GetControl("#Pro.P");
    if (!lock || !bar) return;
    lock->setVisible(isShown);
    const float share = float(m_info->lock) / Full;
    // The longer side tells which way the bar runs. Half the mark's own size is taken off to
    // centre it on its spot: on a bar 200 wide with a lock of 60, a mark 20 wide sits at 120 - 10
    // = 110 from the bar's position.
    if (bar->_height() > bar->_width())
        lock->setPositionY(bar->getPositionY() + float(bar->_height()) * share - float(lock->_height()) / 2);
    else
        lock->setPositionX(bar->getPositionX() + float(bar->_width()) * share - float(lock->_width()) / 2);
}

// ---- buying and opening

void CornucopiaFrame::_click() {
    constexpr int MarkReached = 1863;
    const CornucopiaBox* box = _box(m_tab);
    if (!box || box->state == Box_Opened) return;
    if (box->state == Box_Filling) {
        // A full box opens without a question, since nothing is given up by it.
        if (box->level >= Full) return _open();
        // Doesn't stop the click: with a lock of 60 and a level of 65 the message appears and the
        // tasks open as well.
        if (m_info->lock >= 1 && m_info->lock < Full && box->level >= m_info->lock) ShowMsg(MarkReached);
        return CornucopiaTaskFrame::m_pThis->Show(box);
    }
    const u16 resource = resourceOf(*box);
    // Nothing is requested yet. The payment carries these three values along, and s_payments below
    // sends the request from them.
    if (IsPlayerResEnough(resource, box->price))
        return PayAlertFrame::m_pThis->DoPay(Pay_Resource, int(box->price), PayAlert_BuyCornucopia,
                                             {resource, m_info->activity, box->id}, this);
    if (resource == ResourceType::Diamonds) AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    if (resource == ResourceType::Credit) AlertFrame::m_pThis->Show(Alert_NoCredit, true);
}

void CornucopiaFrame::_open() { RequestCornucopiaBuy(m_info->activity, BoxAction_Open, u8(m_tab)); }

void CornucopiaFrame::_openEarly() {
    constexpr int Question = 1859;
    const CornucopiaBox* box = _box(m_tab);
    if (!box || box->state != Box_Filling) return;
    // Early opening asks first, but a box that is already full goes the same way as with the main
    // button.
    if (box->level >= Full) return _open();
    AlertFrame* question = AlertFrame::m_pThis;
    question->setAlertType(Alert_Own);
    // The answer comes later through this callback, and a refusal changes nothing.
    question->setAlertBoolCallBack([this](bool confirmed) {
        if (confirmed) _open();
    });
    question->SetTipsInfo(Phrase::Notice, Question, Phrase::Ok, true);
}

// Reads the order as _click filled it: order[0] is the resource, order[1] the activity and
// order[2] the box. A change there has to be made here too, along with the count of parameters.
static const PayTypes s_payments({{PayAlert_BuyCornucopia, {.parameters = 3, .pay = [](auto& order) {
                                                                RequestCornucopiaBuy(order[1], BoxAction_Buy,
                                                                                     u8(order[2]));
                                                            }}}});

void CornucopiaFrame::Server_RespCornucopiaBuy(const MSG_RESP_CORNUCOPIA_BUY* message) {
    constexpr int Glow = 718, BesideTheLight = 1;
    // The answer may come after the player has closed the window.
    if (!IsShow()) return;
    // Has to run before the glow starts, because drawing the reward stops the effect on #R2.
    Refresh();
    // Glows just for a purchase, and only if the bought box is still the chosen one.
    if (message->action == BoxAction_Buy && message->box == m_tab) _playUIEffect(Glow, "#R2", BesideTheLight);
}
