// The panel beside a touched plot: its kind, its owner, and the buttons for it.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/GuildWar/GVGAlertFrame.h"
#include "Classes/UI/GuildWar/GVGCityLevelUpFrame.h"
#include "Classes/UI/GuildWar/GVGCityTransferFrame.h"
#include "Classes/UI/GuildWar/GVGLookFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGTeamSelectFrame.h"
#include "Classes/UI/Reward/TipInfoPopFrame.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "localdata/UserLocalData.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

// Shows a panel over the touched plot, fills it with the plot's state and offers operations for
// it. PickUpMapCell opens the panel with what is already known and asks the server for the plot's
// data; UpdateLotInfo fills the open panel again whenever it is called. The touched plot is not
// stored in the frame, so the entry points take it from GVGPlayer anew and do nothing if there is
// none. _operationsOn decides what is offered, _updateOperateBtns lays the buttons out, and
// _operate carries one out and then hides the panel unless the operation returned early.
#define PANEL "CanvasOperate"

static GVGPlayer* world() { return GetGVGPlayer(); }
static Player_GVG* war() { return Player_GVG::m_pThis; }
static GVGLot* picked() { return world()->GetPickedLot(); }

// A hidden frame counts as a hidden panel, so callers need not ask IsShow as well.
bool GVGMainFrame::IsShowOperatorBtn() {
    const D_Control* panel = IsShow() ? GetControl(PANEL) : nullptr;
    return panel && panel->isVisible();
}

void GVGMainFrame::_hidePanel() {
    // PickUpMapCell has started this timer for the touched plot and starts it again with the next
    // one.
    m_poll.Clear();
    Visible({{PANEL, false}, {"#CanvasDefense", false}});
    if (auto* scene = world()->GetWorldScene()) scene->RefreshView();
}

// The panel stands at a point of the screen, so it would no longer be beside its plot once the map
// has moved.
void GVGMainFrame::MapMoveNotify() {
    if (IsShowOperatorBtn()) _hidePanel();
}

void GVGMainFrame::PickUpMapCell() {
    constexpr float Poll = 10;
    const GVGLot* lot = picked();
    if (!IsShow() || !lot) return;
    // The panel and an unfolded line-up exclude each other: the line-up is folded here, and
    // _unfold hides the panel in turn.
    m_unfolded = 0;
    UpdateTeamCanvas();
    // The troop count is hidden even if it is about to be shown again: _updateOperateTitle takes a
    // hidden count as the sign of a newly touched plot.
    Visible({{PANEL, true}, {"#CanvasDefense", false}});
    // Another plot can be touched while the panel is still growing, so the running action is
    // stopped before the scale starts again from 0.8.
    Get(PANEL)->stopAllActions();
    Get(PANEL)->setScale(0.8f);
    Get(PANEL)->runAction(engine::act::scaleTo(0.1f, 1));
    // This has to follow the call that shows the panel, as UpdateLotInfo returns at once while the
    // panel is hidden. The player sees the known data now and need not wait for the request below.
    UpdateLotInfo();
    m_poll.Startup(Poll);
    RequestGVGLotInfo(lot->GetId(), lot->GetStamp(), war()->GetGVGType());
    if (auto* scene = world()->GetWorldScene()) scene->RefreshView();
}

// Places the panel beside the plot, wholly on the screen, but not over the chat's handle, the goods, the menu or the
// line-ups, which stand at one side.
static void place(D_Control* panel, const D_Control* lineups, engine::Point at) {
    // The panel is centred on the point and then pushed into the free area. With a window 1136
    // wide, line-ups from 900 to 1136 and a panel 300 wide, left is 76 and right is 900, so x lies
    // between 76 and 600; a touch at 850 wants 700 and gets 600. The inner std::max keeps the
    // upper bound from falling below the lower one, which std::clamp does not allow, when the
    // panel is larger than the free area.
    constexpr float Handle = 76, Stocks = 62, Menu = 126;
    const engine::Size window = engine::Director::instance()->getWinSize(), size = panel->getContentSize();
    const float begin = lineups->getPositionX(), end = begin + float(lineups->_width());
    const float left = end < window.width / 2 ? std::max(end, Handle) : Handle;
    const float right = begin > window.width / 2 ? begin : window.width;
    panel->setPosition(std::clamp(at.x - size.width / 2, left, std::max(right - size.width, left)),
                       std::clamp(at.y - size.height / 2, Menu, std::max(window.height - size.height - Stocks, Menu)));
}

// Also moves the panel, since the picked point can differ from that of the last call. Safe to call
// at any time for its effect: with a closed panel or no picked plot nothing changes.
void GVGMainFrame::UpdateLotInfo() {
    const GVGLot* lot = picked();
    if (!IsShowOperatorBtn() || !lot) return;
    place(Get(PANEL), Get("RightCanvas"), world()->GetPickedPoint());
    _updateOperateTitle(*lot);
    _updateOperateInfo(*lot);
    _updateOperateBtns(*lot);
    const std::string* label = world()->GetGVGLabelByLot(lot->GetId());
    // The pointer serves as the condition: a plot without a mark yields null, and the label is
    // hidden.
    Visible(PANEL ".CanvasLabel", label);
    if (label) Text(PANEL ".CanvasLabel.Label", *label);
}

void GVGMainFrame::_updateOperateTitle(const GVGLot& lot) {
#define TITLE PANEL ".CanvasTitle."
    const MsgGVGLotInfo info = lot.GetLotInfo();
    const BattlePalacesMapCity& city = lot.GetCity();
    const bool isCity = !lot.IsGuildCamp(), isGate = lot.IsCityType(City_Gate, City_Gate2);
    if (D_Control* ground = GetControl(TITLE "bkg1")) ground->setOpacity(200);
    Text(TITLE "Name", lot.GetName());
    Visible(TITLE "ContinentName");
    Text(TITLE "ContinentName", war()->IsGVGThorns() ? lot.GetNationName() : lot.GetContinentName());
    for (const char* label : {TITLE "Name", TITLE "ContinentName", PANEL ".CanvasInfo.Guide"})
        Get<D_Label>(label)->SetColor({255, 255, 255});
    Text(TITLE "Pos", "(%d,%d)", lot.GetXY().x, lot.GetXY().y);
    // A guild's camp has no durability to show. The hourly recovery appears only from 1 upwards,
    // so that no "+0/h" is seen.
    Visible({{TITLE "IconDurability", isCity},
             {TITLE "ProDurability", isCity},
             {TITLE "LabelDurability", isCity},
             {TITLE "LabelAdd", isCity && city.CityRec >= 1}});
    Get<D_ProgressEx>(TITLE "ProDurability")->SetMaximum(city.CityHp);
    Get<D_ProgressEx>(TITLE "ProDurability")->SetContentValue(info.hp);
    Text(TITLE "LabelDurability", "%d/%d", info.hp, city.CityHp);
    Text(TITLE "LabelAdd", "+%d/h", city.CityRec);

    // Troops are shown in four cases: a held city of the types below, the player's own alliance
    // camp, a capital held by the player's side, and a friendly gate. For other plots the count
    // stays hidden.
    const bool isOwnCamp = lot.GetCityType() == City_Camp && info.owner == world()->GetSelfGuildID();
    const bool isHeld = lot.GetOccupiedType() == Occupied_Own || lot.GetOccupiedType() == Occupied_Foreign;
    const bool showsTroops =
        (isHeld && lot.IsCityType(City_Imperial, City_Capital)) || isOwnCamp ||
        (lot.IsCityType(City_Kingdom, City_Duchy) && GVGPlayer::IsSameCamp(info.holder, world()->GetOwnCamp().home)) ||
        (isGate && lot.IsFriendFlot(false));
    const bool tellsMore = showsTroops && isGate;
    // On the first fill after a touch #CanvasDefense is still hidden, so a gate's details open by
    // themselves. On later fills it is visible and the details keep the state they have. The test
    // must therefore come before the line that shows #CanvasDefense.
    if (!tellsMore || !Get("#CanvasDefense")->isVisible())  // later the player decides
        Visible("#CanvasDefenseInfo", tellsMore);
    Visible("#CanvasDefense", showsTroops);
    // Only a gate has details beyond the count, so only there does the count take touches.
    Get("#CanvasDefense")->SetTouchEnable(isGate);
    Text("#CanvasDefenseInfo.Num1", "%d", info.troops);
    Text("#CanvasDefenseInfo.Num2", "%d/%d", info.allTroops, city.DefNum);
    const int troops = isGate ? info.allTroops : info.troops;
    // With a limit, the count and the limit are two labels: 12 troops of at most 50 appear as "12"
    // and "/50". Without one, the single label Num shows "12". Both count labels are filled, and
    // only one of them is visible.
    const bool isLimited = war()->IsGVGThorns() && city.DefNum >= 1;
    Visible({{"#CanvasDefense.Num", !isLimited},
             {"#CanvasDefense.NewNum", isLimited},
             {"#CanvasDefense.Limit", isLimited}});
    for (const char* count : {"#CanvasDefense.Num", "#CanvasDefense.NewNum"}) Text(count, "%d", troops);
    Text("#CanvasDefense.Limit", "/%d", city.DefNum);
}

void GVGMainFrame::_updateOperateInfo(const GVGLot& lot) {
#define INFO PANEL ".CanvasInfo."
    constexpr int Nobodys = 133068, Kingdom = 133280, Duchies = 133279, Defenders = 133014;
    const MsgGVGLotInfo info = lot.GetLotInfo();
    const BattlePalacesMapCity& city = lot.GetCity();
    // The side matters only if no guild owns the plot: in the War of Nations 1 gives the kingdom's
    // text, another side the duchies', and 0 leaves the line empty.
    const int side = GVGPlayer::ConvertToCamp(info.holder);
    if (const GVGGuild* owner = world()->GetGuildByID(info.owner))
        Text(INFO "Guide", owner->name);
    else if (war()->IsGVGThorns())
        Text(INFO "Guide", side ? GetTextInfo(u32(side == 1 ? Kingdom : Duchies)) : "");
    else
        TextId(INFO "Guide", Nobodys);
    Visible(INFO "Defenders", !lot.IsGuildCamp());
    Text(INFO "Defenders", "%s Lv.%d", GetTextInfo(Defenders), city.NpcPower);

    // The goods come first and the area last. With two goods and a CityMax of 5, the third entry
    // reads "+5"; it has no "/h", being an amount and not a yield.
    std::vector<std::pair<GVG_RES_TYPE, int>> made;
    for (const auto& [type, amount] : city.ResType) made.emplace_back(GVG_RES_TYPE(type), amount);
    if (city.CityMax > 0) made.emplace_back(GVGRes_Area, city.CityMax);
    // The layout has four pairs of icon and number. Pairs without an entry are hidden, as they may
    // still show the goods of the plot touched before; entries after the fourth are not shown.
    for (size_t i = 0; i < 4; ++i) {
        const std::string number = std::to_string(i + 1), icon = INFO "Icon" + number, amount = INFO "Num" + number;
        const bool isMade = i < made.size();
        Visible(icon, isMade);
        Visible(amount, isMade);
        if (!isMade) continue;
        Image(icon, StaticDB_GVG::GetResTypeIcon(made[i].first));
        Text(amount, "+%d%s", made[i].second, made[i].first == GVGRes_Area ? "" : "/h");
    }
    _updateAvoidWarTime();
}

void GVGMainFrame::_updateAvoidWarTime() {
    const GVGLot* lot = picked();
    if (!IsShowOperatorBtn() || !lot) return;
    // The plot's own protected state goes first, and GetProtection is asked only if that has run
    // out or does not apply. Rounding up keeps the last fraction visible: 0.4 seconds still count
    // as 1, and the line disappears at 0.
    const bool isProtected = lot->GetState() == LotState_Protected && lot->GetTimeLeft() > 0;
    const int left = int(isProtected ? lot->GetTimeLeft() : std::ceil(world()->GetProtection(*lot)));
    Visible(INFO "CanvasProtect", left > 0);
    if (left > 0) Text(INFO "CanvasProtect.Time", FormateTime(u32(left), Time_Seconds, true));
}

// ---- buttons

std::vector<GVGMainFrame::E_GVG_OPERATE_TYPE> GVGMainFrame::_operationsOn(const GVGLot& lot) const {
    // The order of the pushes is the order on the screen, as _updateOperateBtns takes the index in
    // this list for the button's place. An own town in the War of Nations, with open gates and the
    // right to transfer, gives Fight, Look, LevelUp, Entrust, MakeOver, at places 0 to 4.
    const MsgGVGLotInfo info = lot.GetLotInfo(), home = world()->GetOwnCamp();
    const bool isNations = war()->IsGVGThorns(), areGatesClosed = world()->GetSurplusGateTime() > 0;
    const bool isCapital = lot.IsCityType(City_Kingdom, City_Duchy), isGate = lot.IsCityType(City_Gate, City_Gate2);
    const bool isOwners = info.owner == world()->GetSelfGuildID();
    const bool isOwn = lot.IsSelfFlot(false);
    // Plots of another alliance of the same nation count as an ally's only while the gates are
    // open; with closed gates they can be fought for.
    const bool isAllys =
        !areGatesClosed && info.owner && !isOwners && info.nation == home.nation && !isCapital && !isGate;
    std::vector<E_GVG_OPERATE_TYPE> offered;
    // Both exceptions hold in the War of Nations only. Own plots keep the button too; it then has
    // the picture for stationing.
    if (!isNations || !((areGatesClosed && isCapital) || isAllys)) offered.push_back(Operate_Fight);
    offered.push_back(Operate_Look);
    if (lot.GetOccupiedType() == Occupied_Own && lot.GetCityType() == City_Field) offered.push_back(Operate_GiveUp);
    const bool isOurGate = isGate && !areGatesClosed && GVGPlayer::IsSameCamp(info.holder, home.home);
    const auto nationAt = [](i32 id) { return StaticDB_Thorns::m_pThis->GetMapEdit_NationValue(id); };
    // A capital counts as ours only while its home side still holds it and it lies in the same
    // nation as the alliance's own plot, so a conquered capital cannot be levelled up.
    const bool isOurCapital = isCapital && info.home == info.holder && info.home == home.home &&
                              nationAt(lot.GetId()) == nationAt(world()->GetSelfGuildLotID());
    const bool isOurCity = isOwn && (lot.GetCityType() == City_Camp || lot.IsCityType(City_Town, City_Capital));
    if (isOurGate || isOurCapital || isOurCity) offered.push_back(Operate_LevelUp);
    if (isOwners && lot.GetCityType() != City_Field && !isCapital && !isGate) offered.push_back(Operate_Entrust);
    if (isNations && !areGatesClosed && isOwn && world()->HaveOptAuthority(GVGOpt_Transfer) &&
        lot.IsCityType(City_Town, City_Capital))
        offered.push_back(Operate_MakeOver);
    return offered;
}

// Each of the two kinds of war has a list of its own, so a place remembered in one is not a
// favourite in the other.
static bool isFavourite(i32 lot) {
    const UserLocalData* data = UserLocalData::s_pInstance;
    const auto& list = war()->IsGVGThorns() ? data->thornsPositions : data->guildWarPositions;
    return std::ranges::count(list.entries, lot, &GVGPosInfo::Entry::position);
}

void GVGMainFrame::_updateOperateBtns(const GVGLot& lot) {
#define BUTTONS PANEL ".CanvasButton"
    // Red stands for a button that takes something back: a mark, a favourite, or a plot's being
    // given up.
    const auto color = [](bool undoes) { return undoes ? "ui/res/btn/btn_red.png" : "ui/res/btn/btn_blue.png"; };
    Image(BUTTONS ".Sign.BkImg", color(world()->GetGVGLabelByLot(lot.GetId())));
    Image(BUTTONS ".Favorite.BkImg", color(isFavourite(lot.GetId())));
    Image(BUTTONS ".GiveUp.BkImg", color(lot.GetState() == LotState_GivenUp));
    const bool isOurs = lot.IsSelfFlot(false) || lot.IsFriendFlot(false);
    Image(BUTTONS ".Fight.Img", isOurs ? "ui/res/gvgnew/stationed.png" : "ui/res/gvgnew/attack.png");

    const std::vector<E_GVG_OPERATE_TYPE> offered = _operationsOn(lot);
    for (const auto& button : Get<D_Canvas>(BUTTONS)->GetControls()) {
        const auto place = std::ranges::find(offered, button->getTag());
        const int type = button->getTag();
        // The canvas also holds controls that are no buttons; their tags lie outside the
        // operations, and they must keep their visibility.
        if (type < Operate_Fight || type > Operate_MakeOver) continue;  // part of the panel's look
        // Buttons of the first row stay where the layout has them and never occur in the offered
        // list. The others are shown only if offered and move up without gaps: if only Fight and
        // Look are offered, they take places 0 and 1.
        const bool isFirstRow = type == Operate_Favorite || type == Operate_Share ||
                                (type == Operate_Sign && world()->HaveOptAuthority(GVGOpt_Labels));
        button->setVisible(isFirstRow || place != offered.end());
        const size_t index = size_t(place - offered.begin());
        if (place != offered.end() && index < m_places.size()) button->setPosition(m_places[index]);
    }
}

// Line-ups march from plot to plot, so an attacked plot must lie beside one that the alliance holds.
void GVGMainFrame::_fight(GVGLot& lot) {
    constexpr int IsSafe = 133170, TooFar = 133065;
    const float safe = world()->GetProtection(lot);
    // A gate is refused only from a full second of protection, other plots at any remainder: with
    // 0.5 left, a field is refused and a gate is not.
    if (Refuse(lot.IsCityType(City_Gate, City_Gate2) ? safe >= 1 : safe > 0, IsSafe)) return;
    const bool areGatesClosed = war()->IsGVGThorns() && world()->GetSurplusGateTime() > 0;
    const int range = lot.GetCityType() == City_Field ? 1 : 2;  // large plots cover those around them
    // While the gates are closed, a friendly capital does not serve as a starting point; a
    // friendly plot of another type still does.
    const auto opens = [&](const GVGLot* near) {
        return near->IsSelfFlot(true) ||
               (near->IsFriendFlot(true) && !(areGatesClosed && near->IsCityType(City_Kingdom, City_Duchy)));
    };
    // The alliance's own plot needs no neighbour, since line-ups are only stationed there. The
    // panel closes only on this path; a plot too far away leaves it open.
    if (lot.IsSelfFlot(true) || std::ranges::any_of(world()->GetNeighbourLot(lot.GetId(), range), opens)) {
        GVGTeamSelectFrame::m_pThis->Show();
        return _hidePanel();
    }
    if (auto* scene = world()->GetWorldScene()) scene->PlaySurroundingEffect(lot.GetId());
    ShowMsg(TooFar);
}

// These two answer whether the panel closes. A plot that is being given up can be kept by the same button.
static bool giveUp(const GVGLot& lot) {
    constexpr int NoRight = 133099, IsSafe = 133113, IsAttacked = 133114;
    // Right, protection and battle are asked before the state, so they also bar taking a surrender
    // back.
    if (Refuse(!world()->HaveOptAuthority(GVGOpt_GiveUp), NoRight) ||
        Refuse(lot.GetState() == LotState_Protected, IsSafe) || Refuse(lot.IsInBattle(), IsAttacked))
        return false;
    if (lot.GetState() == LotState_GivenUp)
        RequestGVGGiveUpLot(lot.GetId(), 1, war()->GetGVGType());
    else
        GVGAlertFrame::m_pThis->Show(GVGAlert_GiveUp, lot.GetId());
    return true;
}

static bool mark(const GVGLot& lot) {
    constexpr int TooMany = 133194, NoRight = 133195;
    // The limit applies to new marks only. With GuildMark at 10 and ten marks set, an eleventh is
    // refused and the panel stays open, but one of the ten can still be removed.
    const size_t most = size_t(war()->GetDB(GVG_Present)->GetCitySettings().GuildMark);
    if (Refuse(!world()->HaveOptAuthority(GVGOpt_Labels), NoRight)) return true;
    const bool isMarked = world()->GetGVGLabelByLot(lot.GetId());
    if (!isMarked && Refuse(world()->GetLabels().size() >= most, TooMany)) return false;
    GVGAlertFrame::m_pThis->Show(isMarked ? GVGAlert_Unmark : GVGAlert_Mark, lot.GetId());
    return true;
}

// The server tells the defenders only of plots of the player's alliance, and of its side in the War of Nations.
static void look(const GVGLot& lot) {
    const MsgGVGLotInfo info = lot.GetLotInfo();
    const bool isAlliances = info.owner && info.owner == world()->GetSelfGuildID() && lot.GetCityType() != City_Field;
    const bool isSides = war()->IsGVGThorns() && lot.IsCityType(City_Kingdom, City_Gate2) &&
                         world()->GetSurplusGateTime() <= 0 &&
                         GVGPlayer::IsSameCamp(info.holder, world()->GetOwnCamp().home);
    // The argument tells the frame whether the defenders may be shown. An owned plot from
    // City_Imperial upwards opens the frame even if it is foreign, then with false; what remains
    // gets only its description.
    if (isAlliances || isSides || (info.owner && lot.GetCityType() >= City_Imperial))
        return GVGLookFrame::m_pThis->Look(isAlliances || isSides);
    TipInfoPopFrame::m_pThis->ShowContent(GetTextInfo(u32(lot.GetCity().CityDes)));
}

// A case that breaks goes on to hide the panel, and one that returns skips that. So mark and
// giveUp can keep the panel open by answering false, and _fight hides it by itself.
void GVGMainFrame::_operate(E_GVG_OPERATE_TYPE operation) {
    GVGLot* lot = picked();
    if (!lot) return;
    const i32 id = lot->GetId();
    switch (operation) {
        case Operate_Fight:
            // Fighting and entrusting open the same selection and differ only in this flag. It
            // stays on the plot, so it has to be cleared here after an earlier Operate_Entrust,
            // and in both cases set before the frame is shown.
            lot->entrusts = false;
            return _fight(*lot);
        case Operate_Favorite:
            GVGAlertFrame::m_pThis->Show(isFavourite(id) ? GVGAlert_Forget : GVGAlert_Remember, id);
            break;
        case Operate_Info:
        case Operate_Look:
            look(*lot);
            break;
        case Operate_Share:
            GVGAlertFrame::m_pThis->Show(GVGAlert_Share, id);
            break;
        case Operate_Sign:
            if (!mark(*lot)) return;
            break;
        case Operate_GiveUp:
            if (!giveUp(*lot)) return;
            break;
        case Operate_LevelUp:
            GVGCityLevelUpFrame::m_pThis->Show(*lot);
            break;
        case Operate_Entrust:
            lot->entrusts = true;
            GVGTeamSelectFrame::m_pThis->Show();
            break;
        case Operate_MakeOver:
            GVGCityTransferFrame::m_pThis->Show(id);
            break;
    }
    _hidePanel();
}
