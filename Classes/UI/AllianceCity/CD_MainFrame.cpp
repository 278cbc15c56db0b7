/*
 * Runs the main screen of the alliance's Domain: wealth, banner, buffs and buttons over the map.
 * The controls and listeners are bound in _initUI, while _initData resets the values that the
 * screen remembers between two openings. After that, listeners redraw single figures as they
 * change, and Update keeps the timers running. The screen also looks after its neighbours: it
 * keeps the chat just above itself on the stack, and hides the map while it is itself covered.
 */
#include "Classes/UI/AllianceCity/CD_MainFrame.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Alliance/ConsortiaResearchFrame.h"
#include "Classes/UI/AllianceCity/CD_BuildingShopFrame.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *OwnWealth = "AttrCanvs.SelfWealthCanvs.Label", *OwnIcon = "AttrCanvs.SelfWealthCanvs.Image";

static MSG_RESP_CONSORTIAMYSELF* alliance() { return GetConsortiaPlayer()->GetConsortiaMySelf(); }
// Takes 64 bits, so that large sums of wealth and power fit.
static std::string number(i64 value) { return FormatThousandsSeparator(value); }

void CD_MainFrame::_initUI() {
    Click("HomeBtn", [] { GetConsortiaPlayer()->ReturnHome(); });
    Click("CanvasShop.ShopCanvs", [] { CD_BuildingShopFrame::m_pThis->Show(true); });
    Click("RoomCanvas", [] {
        ChatFrame::m_pThis->DoExpand(false, false, -1);
        FriendFrame::m_pThis->Show(true);
    });
    // the resources that a touch explains
    constexpr std::pair<const char*, int> Panels[] = {
        {"ConsortiaCanvs", 16}, {"AttrCanvs.WealthCanvs", 18}, {"AttrCanvs.SelfWealthCanvs", 19}};
    for (const auto& [panel, resource] : Panels) {
        // One handler serves all three panels and is given only the panel, so the tag has to say
        // which resource it stands for.
        Get(panel)->setTag(resource);
        Click(panel, [this](D_Control* panel) { _IconClick(panel); });
    }
    // The picture and its background each get the handler, so a tap on either part of a buff opens
    // the research.
    ForEach("MagicCanvs.MagicCanvs%d", 1, 2, [](D_Canvas& buff, int) {
        for (const char* part : {"ImageMagic", "BkImg1"})
            buff.Click(part, [] { ConsortiaResearchFrame::m_pThis->Show(true); });
    });
    _bindButtons();
    NC::AddListener(AllianceWealthChanged, this, &CD_MainFrame::UpdateConSelfWealth);
    NC::AddListener({FriendsChanged, RoomInvitationsChanged, DefenceInvitationsChanged, FriendRequestsChanged,
                     FriendTalksChanged, BattleInvitationsChanged},
                    this, &CD_MainFrame::OnCMD_ReflashTipRoom);
}

void CD_MainFrame::_initData() {
    // No banner is remembered, so the next line sets the flag again. Close stops the flag's effect
    // but keeps m_banner; without this reset, the same banner would come back without its effect.
    m_banner = -1;
    Refresh();
    // A count still running from before would overwrite the figure set here. The screen opens at
    // the true value and counts only later changes.
    m_wealth.Stop();
    m_shownWealth = my<Player_Wealth>()->GetConsortiaWealth();
    Text(OwnWealth, number(m_shownWealth));
    OnCMD_ReflashTipRoom();
    _updateDomainBuffSurplusTime();
    RefreshTipBtn(false);
}

// ---- on the stack of screens: the chat lies just over this one

void CD_MainFrame::Show() {
    BaseFrame::Show();
    FrameManager* screens = FrameManager::m_pThis;
    ChatFrame* chat = ChatFrame::m_pThis;
    const int place = screens->GetFrameIndex(chat);
    // Places on the stack count from the top, so with the chat at 0 and this screen at 1 the order
    // is already right and the chat is left alone.
    if (chat->IsShow() && screens->GetFrameIndex(this) == place + 1) return;
    // Taken off and shown again, the chat lands on top of this screen, which BaseFrame::Show has
    // already put on the stack.
    screens->PopFrame(chat, false, false);
    chat->Show();
    RefreshTipBtn(false);  // the chat has hidden them
}

void CD_MainFrame::Close(bool) {
    if (!IsShow()) return;
    // Otherwise the count would go on writing into a screen that is closed.
    m_wealth.Stop();
    if (auto* chat = ChatFrame::m_pThis.Shown()) chat->Close(true);
    _hideTipBtn(false);
    _stopUIEffect("ConsortiaCanvs.FlagImage");
    BaseFrame::Close(false);
    // Only after the base class has closed this screen does the top of the stack tell what lies
    // beneath. If that is the game's main screen, the chat is opened again over it.
    if (FrameManager::m_pThis->GetTopFrame() == GameFrame::m_pThis.existing()) ChatFrame::m_pThis->Show();
}

// Null: the Domain isn't loaded yet, or has been left.
static ConsortiaScene* scene() {
    return GetConsortiaPlayer()->IsLoaded() ? SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map)
                                            : nullptr;
}

// The Domain isn't drawn while a full screen hides it.
static void showMap(bool visible) {
    if (auto* map = scene() ? scene()->GetMapLayer() : nullptr) map->setVisible(visible);
}

bool CD_MainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // The old state has to be read before the base call, which may change it. The map is then
    // touched only on a real change from hidden to shown, and the base's answer is passed on
    // unchanged.
    const bool wasShown = IsShow(), rises = BaseFrame::RiseToTop(above, popped);
    if (!wasShown && IsShow()) showMap(true);
    return rises;
}

bool CD_MainFrame::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    // The counterpart of RiseToTop: the map is hidden only if this push has really covered the
    // screen. A screen that was already hidden leaves it alone.
    const bool wasShown = IsShow(), falls = BaseFrame::FallToBottom(above, pushed);
    if (wasShown && !IsShow()) showMap(false);
    return falls;
}

// ---- the alliance

void CD_MainFrame::Update(float) {
    if (!IsShow()) return;
    _updateDomainBuffSurplusTime();
    _updateBuildingSpeedTime();
}

void CD_MainFrame::Refresh() {
    if (!IsShow()) return;
    _updateConsortiaInfo();
    // Checked at each refresh, so the shop button follows a member's rights when they change while
    // the screen is open.
    Visible("CanvasShop.ShopCanvs", my<Player_Domain>()->HaveConsortiaAuthority(Alliance_Build));
}

void CD_MainFrame::_updateConsortiaInfo() {
    auto& panel = *Get<D_Canvas>("ConsortiaCanvs");
    // Refreshes are frequent, and an unchanged banner is skipped so that its effect doesn't start
    // over each time.
    if (const int id = alliance()->bannerId; m_banner != id) {
        _stopUIEffect("ConsortiaCanvs.FlagImage");
        if (const T_CorpsBannerInfo* banner = StaticDB::GetCorpsBannerInfo(id)) {
            // Remembered only when the table knows the banner; an unknown id is therefore tried
            // again at the next refresh.
            m_banner = id;
            panel.Image("FlagImage", banner->ImageIcon);
            if (banner->Cash > 0) _playUIEffect("ConsortiaCanvs.FlagImage", {22, 23});
        }
    }
    panel.Text("NameLabel", PlainText(alliance()->name()));
    panel.Text("PowerLabel", number(alliance()->power));
    Text("AttrCanvs.WealthCanvs.Label", number(alliance()->wealth));
}

void CD_MainFrame::UpdateConSelfWealth(int) {
    if (!IsShow()) return;
    // The count starts from the figure on display, which "show" records at every step. If wealth
    // rises from 100 to 200 and a further change arrives when 150 is shown, the new count goes on
    // from 150 without a jump back.
    m_wealth.Run(m_shownWealth, {.target = [] { return my<Player_Wealth>()->GetConsortiaWealth(); },
                                 .show =
                                     [this](int wealth) {
                                         m_shownWealth = wealth;
                                         Text(OwnWealth, number(wealth));
                                     },
                                 .icon = Get(OwnIcon)});
}

void CD_MainFrame::OnCMD_ReflashTipRoom() {
    if (!IsShow()) return;
    const int waiting = FriendFrame::m_pThis->GetApplicationCount();  // applicants, to whom the button leads
    Visible("RoomCanvas.NumCanvas", waiting > 0);
    Text("RoomCanvas.NumCanvas.NameLabel", "%d", waiting);
}

void CD_MainFrame::SetShopNum(int kinds) {
    // Tests for the control and not for IsShow, so the number can also be set while the screen is
    // built but hidden.
    if (!GetControl("CanvasShop.ShopCanvs")) return;
    Visible("CanvasShop.ShopCanvs.NumCanvas", kinds > 0);
    Text("CanvasShop.ShopCanvs.NumCanvas.Label", "%d", kinds);
}

void CD_MainFrame::_updateDomainBuffSurplusTime() {
    constexpr int Places = 2;
    // Both cells are emptied first, so a buff that has ended disappears without being tracked.
    ForEach("MagicCanvs.MagicCanvs%d", 1, Places, [](D_Canvas& cell, int) {
        cell.Visible("ImageMagic", false);
        cell.Text("Label", "00:00:00");
    });
    const auto& buffs = my<Player_Domain>()->GetDomainBuffs();
    int place = 0;
    for (const auto& [id, seconds] : buffs) {
        // The cap keeps the path on a cell that exists. Three buffs get the places 1, 2 and 2, so
        // the last of them is the one seen in the second cell.
        place = std::min(place + 1, Places);
        auto& cell = *Get<D_Canvas>(FormatText("MagicCanvs.MagicCanvs%d", {place}));
        const T_BuffInfo* buff = StaticDB::GetBuffInfo(id);
        // With no time left the zeros from the reset stay. An id missing from the table still
        // shows its time, but no picture.
        if (seconds > 0) cell.Text("Label", FormateDateTime(int(seconds), false));
        cell.Visible("ImageMagic", buff);
        if (buff) cell.Image("ImageMagic", buff->ImageIcon);
    }
}
