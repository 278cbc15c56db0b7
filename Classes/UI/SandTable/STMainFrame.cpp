/*
 * Drives the main screen of the map: it refreshes level, stamina, essences and timed events, and
 * turns the picked plot into a row of buttons. Table changes reach _update, which redraws the
 * figures and then, if the table accepts messages, the buttons. The route to the plot and the
 * plot's state decide what _buttonsFor offers; _placeButtons lays it out, and a tap goes to _act,
 * which fetches the picked plot again. m_steps links the two halves: it is measured when the
 * buttons are shown and compared with the stamina when Move is tapped.
 */
#include "Classes/UI/SandTable/STMainFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/NormalHelpFrame.h"
#include "Classes/UI/Common/TabPictures.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/SandTable/STAlertFrame.h"
#include "Classes/UI/SandTable/STL_EventInfoFrame.h"
#include "Classes/UI/SandTable/STMainInfoFrame.h"
#include "Classes/UI/SandTable/ST_BossFrame.h"
#include "Classes/UI/SandTable/ST_EventShopFrame.h"
#include "Classes/UI/SandTable/ST_StreasureChestFrame.h"
#include "Classes/UI/SandTable/ST_UpFrame.h"
#include "Classes/UI/SandTable/SandTableMonsterFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr const char *Bar = "ButtomCanvas", *Level = "AttrCanvs.SpExpCanvs.", *Stamina = "AttrCanvs.SpPropsCanvs.";
constexpr std::array Essences{"AttrCanvs.BlueCrystalCanvs", "AttrCanvs.RedCrystalCanvs"};
// The level shortcut is offered up to and including level 29 and disappears at 30.
constexpr int LastLevelForSale = 29, StaminaVideo = 10;

// Clicks are wired, and buttons hidden, by walking this map, and _placeButtons looks paths up with
// at(), which throws on a missing key. A new button that _buttonsFor can return therefore needs an
// entry here.
static const std::map<STMainFrame::E_Button, const char*> s_buttons{
    {STMainFrame::Button_Info, "ButtomCanvas.InfoBtn"},
    {STMainFrame::Button_Move, "ButtomCanvas.MoveBtn"},
    {STMainFrame::Button_Collect, "ButtomCanvas.CollectBtn"},
    {STMainFrame::Button_Attack, "ButtomCanvas.AttackBtn"},
    {STMainFrame::Button_Upgrade, "ButtomCanvas.UpgradeBtn"},
    {STMainFrame::Button_Function, "ButtomCanvas.FunctionBtn"}};

static PuzzlePlayer* table() { return GetPuzzlePlayer(); }

static void goHome() {
    if (table()->CanMsgExcute()) table()->ReturnHome();
}

void STMainFrame::_initUI() {
    for (auto [picture, resource] : {std::pair("AttrCanvs.BlueCrystalCanvs.Image", 7),
                                     {"AttrCanvs.RedCrystalCanvs.Image", 8},
                                     {"AttrCanvs.SpExpCanvs.BtnImg", 23}}) {
        // The tag carries the resource number, so one handler can serve all three pictures.
        Get(picture)->setTag(resource);
        Click(picture, [this](D_Control* icon) { _IconClick(icon); });
    }
    for (const char* essence : Essences) Get(essence + std::string(".Image"))->SetTouchEnable(true);
    for (const char* button : {"BtnImg", "ImageAdd"}) Click(Stamina + std::string(button), [] { table()->BuySp(); });
    TouchOutside(Stamina + std::string("ImageAdd"));  // it may stand out of its bar
    Click("HelpCanvas", [] { NormalHelpFrame::m_pThis->Show(nullptr, NormalHelp_SandTable); });
    Click("HomeBtn", [] { goHome(); });
    Click("UpCanvs", [] { ST_UpFrame::m_pThis->Show(true); });
    Click("TeamSetCanvas.TeamCanvas", [] {
        if (table()->CanMsgExcute()) CHeroTeamMgr::m_pThis->GotoTeamSetting(Team_SandTableHome, nullptr);
    });
    ForEach("TeamSetCanvas.CanvasNum%d", 1, 3,
            [this](D_Canvas& cell, int n) { cell.OnClick([this, n](D_Control*) { _chooseTeam(n); }); });
    // The icon is only as fresh as the last _updateEvents, so the boss is checked again at the
    // tap; the shop below does the same.
    Click("CanvasBoss", [] {
        if (table()->HasBoss()) OpenSandTableBoss();
    });
    Click("CanvasShop", [] {
        if (table()->HasSandTableShopEvent()) ST_EventShopFrame::m_pThis->Show(true);
    });
    Click("CanvasBattleBuff",
          [] { STAlertFrame::m_pThis->ShowAdvancedEventTrigger(MSG_RESP_SANDTABLEADVANCEDEVENT_TRIGGER::Buff); });
    for (const auto& [button, path] : s_buttons) Click(path, [this, kind = button] { _act(kind); });
    m_row.Bind(Get<D_Canvas>(Bar), nullptr, GetRoot()->GetWidth());
    // The layout's height is kept once, before an animation has moved the label, as the start for
    // each later rise.
    m_gainY = Get("AttrCanvs.SpExpCanvs.LabelAddExp")->getPositionY();
    HideLeftovers(
        {"ButtomCanvas.BuildBtn", "ButtomCanvas.HeroInBtn", "ButtomCanvas.ExchangeBtn", "ShadeBg", "CanvasTip"});
}

void STMainFrame::_setText() {
    for (auto [name, text] :
         {std::pair("InfoBtn", 51), {"MoveBtn", 34360}, {"CollectBtn", 54}, {"AttackBtn", 16}, {"UpgradeBtn", 52}})
        TextId(FormatText("ButtomCanvas.%s.NameLabel", {name}), text);
}

void STMainFrame::Show() {
    BaseFrame::Show();
    StepManager::m_pThis->checkStep(true);
}

void STMainFrame::_initData() {
    // With -1 the first _updateInfo has nothing to compare with, so experience gained while the
    // screen was closed isn't announced as a new gain. This must come before _update.
    m_shownExp = -1;
    Visible("AttrCanvs.SpExpCanvs.LabelAddExp", false);  // leaving the map ends its time, and the picture's growth
    Get("AttrCanvs.SpExpCanvs.BtnImg")->setScale(1);
    _hideTipBtn(false);
    RefreshHeroTeamNum();
    VideoLoadingFrame::Offer(StaminaVideo);
    ShowEssences(false);
    Listen({SandTableChanged, SandTableBossChanged}, &STMainFrame::_update);
    _update();
}

// The argument is ignored: this screen closes without animation, and its buttons are put away
// first.
void STMainFrame::Close(bool) {
    if (!IsShow()) return;
    _hideTipBtn(false);
    BaseFrame::Close(false);
}

// ---- the player's level and resources

void STMainFrame::_update() {
    _updateInfo();
    _updateEvents();
    // While the table can't take messages the buttons stay as they are, though the figures above
    // are still refreshed.
    if (table()->CanMsgExcute()) RefreshTipBtn(false);
}

void STMainFrame::_updateInfo() {
    constexpr int Highest = 34148;
    if (!IsShow()) return;
    const int level = table()->GetLevel(), exp = int(table()->GetExp());
    // The maximum is kept at 1 or more, so an empty range can't give a bar of length zero, and the
    // value is capped at the top of the range.
    const auto bar = [this](const std::string& path, i64 most, i64 value) {
        Get<D_ProgressEx>(path)->SetMaximum(int(std::max<i64>(most, 1)));
        Get<D_ProgressEx>(path)->SetContentValue(int(std::min(value, most)));
    };
    Text("AttrCanvs.SpExpCanvs.Label", "%d", level);
    Visible("UpCanvs", table()->CanQuickUp() && level <= LastLevelForSale);
    if (level < StaticDB_ST::GetTopLevel()) {
        // Experience is a running total, so the bar shows the part within this level. With 100
        // needed for this level, 250 for the next and 160 gained, the label reads 60/150.
        const int from = StaticDB_ST::GetSTLExpByLvl(u8(level)), to = StaticDB_ST::GetSTLExpByLvl(u8(level + 1));
        Text("AttrCanvs.SpExpCanvs.MaxTip", "%d/%d", exp - from, to - from);
        bar(Level + std::string("Pro"), to - from, exp - from);
    } else {
        TextId("AttrCanvs.SpExpCanvs.MaxTip", Highest);
        bar(Level + std::string("Pro"), 1, 1);
    }
    // The old total is swapped out even when no gain is shown, so the next refresh compares with
    // the latest number. Going from 160 to 185 shows +25 once; a refresh with no change shows
    // nothing.
    const int before = std::exchange(m_shownExp, exp);
    if (before >= 0 && exp > before && level < StaticDB_ST::GetTopLevel()) {
        constexpr int Rise = 20;
        auto* gain = Get<D_Label>("AttrCanvs.SpExpCanvs.LabelAddExp");
        Text("AttrCanvs.SpExpCanvs.LabelAddExp", "+%d", exp - before);
        using namespace engine::act;
        // A second gain may come while the first still rises. Stopping it and restoring the height
        // and, below, the picture's scale keeps the offsets from adding up. The label rises for
        // 0.6 seconds, rests for 0.4 and is then hidden.
        gain->stopAllActions();
        gain->setVisible(true);
        gain->setPositionY(m_gainY);
        gain->runAction(sequence({moveBy(0.6f, {0, GetFixedSize(Rise)}), delay(0.4f), hide()}));
        gain->FadeOut(1);
        D_Control* picture = Get("AttrCanvs.SpExpCanvs.BtnImg");
        picture->stopAllActions();
        picture->setScale(1);
        picture->runAction(sequence({scaleTo(0.2f, 1.3f), scaleTo(0.2f, 1)}));
    }
    // A level without static data leaves the stamina display untouched. Stamina may exceed its
    // maximum: 45 of 40 reads 45/40 with a full bar, and the plus sign and the countdown are
    // hidden because nothing is growing back.
    if (const T_STL_LevelExp* info = StaticDB_ST::GetSTLvlInfo(u8(level))) {
        Text("AttrCanvs.SpPropsCanvs.Label", "%d/%d", table()->GetSP(), int(info->MaxSP));
        bar(Stamina + std::string("Pro"), info->MaxSP, table()->GetSP());
        const bool grows = table()->GetSP() < info->MaxSP;
        Visible({{"AttrCanvs.SpPropsCanvs.ImageAdd", grows}, {"AttrCanvs.SpPropsCanvs.LabelTime", grows}});
        Text("AttrCanvs.SpPropsCanvs.LabelTime", FormateTimeTrim(int(TimeLeft(table()->GetStaminaTime())), 2));
    }
}

// Brings both essence labels up to date, at once or by counting. The label's tag is the starting
// point of a count, so show writes the text and the tag together.
void STMainFrame::ShowEssences(bool run) {
    static constexpr int Most = PuzzlePlayer::MostEssence;
    for (size_t n = 0; n < m_essences.size(); ++n) {
        const std::string canvas = Essences[n];
        // This is a function and not a number, so whoever calls it during a count gets the current
        // wealth. Like show, it captures by value and stays usable after this pass of the loop.
        const auto amount = [n] {
            return int(n ? my<Player_Wealth>()->GetRedEssence() : my<Player_Wealth>()->GetBlueEssence());
        };
        const auto show = [this, canvas](int value) {
            Text(canvas + ".Label", FormatThousandsSeparator(value));
            Get(canvas + ".Label")->setTag(value);
            if (auto* bar = dynamic_cast<D_ProgressEx*>(GetControl(canvas + ".Pro"))) {
                bar->SetMaximum(Most);
                bar->SetContentValue(std::min(value, Most));
            }
            if (GetControl(canvas + ".MaxLabel")) Text(canvas + ".MaxLabel", "Max:%d", Most);
        };
        const int shown = Get(canvas + ".Label")->getTag();
        if (run && shown < amount()) m_essences[n].Run(shown, {amount, show, Get(canvas + ".Image")});
        // With run set, a label at or below the amount is left to its count. Otherwise the count
        // is stopped and the amount shown at once. From 500, an amount of 800 is counted up to,
        // while 300 appears immediately, so spending isn't animated.
        if (run && shown <= amount()) continue;
        m_essences[n].Stop();
        show(amount());
    }
}

void STMainFrame::_updateEvents() {
    if (!IsShow()) return;
    const auto left = [](i64 end) { return FormateTime(u32(TimeLeft(end)), Time_Seconds, true); };
    const T_ST_BattleBuff* buff = StaticDB_ST::GetSTBattleBuffInfo(u32(table()->GetBattleBuff()));
    // The buff leads to a magic entry for its icon. If either lookup finds nothing, the buff's
    // canvas is hidden.
    const T_MagicInfo* magic = buff ? StaticDB::GetMagicInfo(u16(buff->BuffType)) : nullptr;
    Visible({{"CanvasBoss", table()->HasBoss()},
             {"CanvasShop", table()->HasSandTableShopEvent()},
             {"CanvasBattleBuff", magic}});
    Text("CanvasBoss.LabelNum", left(table()->GetBoss().end));
    Text("CanvasShop.LabelNum", left(table()->GetShopEnd()));
    Visible({{"CanvasBoss.a1", !IsNewBoss()}, {"CanvasBoss.a2", IsNewBoss()}});
    if (magic) Image("CanvasBattleBuff.Img", magic->ImageIcon);
    // An offer to buy from the event shop makes no sense once the shop has left, so its alert is
    // closed with it.
    if (!table()->HasSandTableShopEvent() && PayAlertFrame::m_pThis->IsShown(PayAlert_BuyOnSandTable))
        PayAlertFrame::m_pThis->Close(false);
}

void STMainFrame::RefreshHeroTeamNum() {
    if (!IsShow()) return;
    const int chosen = CHeroTeamMgr::m_pThis->GetEnableTeamId(Team_SandTableHome);
    ForEach("TeamSetCanvas.CanvasNum%d", 1, 3, [=](D_Canvas& cell, int n) { MarkLineUp(&cell, n == chosen); });
}

// A missing team is ignored, while an empty one is refused with a message. The mark isn't moved
// here: RefreshHeroTeamNum draws it from the team that is really enabled.
void STMainFrame::_chooseTeam(int number) {
    const CHeroTeamMgr::Team* team = CHeroTeamMgr::m_pThis->GetSandTableHomeTeam(number);
    if (!team || Refuse(CHeroTeamMgr::m_pThis->IsTeamEmpty(*team), Phrase::LineUpEmpty)) return;
    CHeroTeamMgr::m_pThis->RequestActiveHeroTeam(number, UpdateTeam_Toast);
}

// ---- the buttons for a plot

void STMainFrame::RefreshTipBtn(bool animated) {
    // The buttons give way to a pop-up as well as to an empty choice. Closing a pop-up doesn't
    // bring them back by itself; that takes another call of this method.
    if (!IsShow()) return;
    SandTableField* field = table()->GetPicked();
    if (field && !FrameManager::m_pThis->IsShowPop())
        _showFieldTipBtn(*field, animated);
    else
        _hideTipBtn(true);
}

void STMainFrame::_hideTipBtn(bool animated) {
    m_row.Hide(animated, [this] { Visible(Bar, false); });
}

// The order of the calls to add is the order in the row. For a built plot of the player's own that
// can still grow, with the hero elsewhere, the result is Info, Move, Upgrade, Collect.
std::vector<STMainFrame::E_Button> STMainFrame::_buttonsFor(const SandTableField& field, bool isHere) {
    std::vector<E_Button> buttons;
    const auto add = [&](E_Button button, bool isOffered) {
        if (isOffered) buttons.push_back(button);
    };
    const bool isBuilt = field.IsRes() && field.GetLevel();
    add(Button_Info, isBuilt);
    add(Button_Move, !isHere);
    // Fighting needs the hero on the plot and the plot active, with either monsters or a player's
    // field that isn't one's own.
    add(Button_Attack,
        isHere && field.IsActive() && (field.GetMonsterHeamId() || (field.GetPvpField() && !field.IsOwer())));
    add(Button_Upgrade, isBuilt && field.IsOwer() && field.GetNextLevel());
    add(Button_Collect, isBuilt && (field.IsOwer() || field.IsWorthCollecting()));
    // An ordinary event counts only while active, an advanced one regardless of that. _look must
    // be able to handle whatever is let through here.
    add(Button_Function, isHere && ((field.GetEvent() && field.IsActive()) || field.GetAdvancedEvent()));
    return buttons;
}

void STMainFrame::_showFieldTipBtn(SandTableField& field, bool animated) {
    constexpr int Open = 36155, WhatIsIt = 34430;
    // A plot that is being upgraded offers nothing, not even its title.
    if (field.GetUpgradeLeft()) return _hideTipBtn(false);
    std::vector<int> path;
    const PuzzlePlayer::E_Route route = table()->MeasureMovePath(&field, path);
    const bool isHere = route == PuzzlePlayer::Route_Here, isTooFar = route == PuzzlePlayer::Route_TooFar;
    // Without a route there are no buttons, though the title of a building may still be shown. A
    // plot that is too far keeps Move, so the player can see the cost.
    const std::vector<E_Button> buttons =
        route == PuzzlePlayer::Route_None ? std::vector<E_Button>{} : _buttonsFor(field, isHere);
    m_steps = int(path.size());
    // The last argument is the amount held, as with the upgrade cost below. Passing 0 for a plot
    // that is too far makes the price count as unaffordable: 12 steps are compared with 0 and not
    // with 12.
    Price("ButtomCanvas.MoveBtn.NumLabel", m_steps, isTooFar ? 0 : m_steps);
    if (const T_STL_BuildLvlInfo* next = field.GetNextLevel())
        Price("ButtomCanvas.UpgradeBtn.UpgradeCanvas.NumLabel", next->cost, my<Player_Wealth>()->GetRedEssence());
    // An active ordinary event takes precedence over the unknown one, in the same order as in
    // _look, so picture and label match what the tap will do.
    const bool isUnknown = field.GetAdvancedEvent() == field.FixedEvent && !(field.GetEvent() && field.IsActive());
    Image("ButtomCanvas.FunctionBtn.BtnImage", isUnknown ? "ui/res/smain/unknown.png" : "ui/res/bag/box.png");
    TextId("ButtomCanvas.FunctionBtn.NameLabel", isUnknown ? WhatIsIt : Open);
    _placeButtons(buttons, animated);

    const T_STL_BuildInfo* building = field.GetBuilding();
    const bool isNamed = building && field.GetLevel();
    Visible("ButtomCanvas.ButtomTitleLabel", isNamed);
    if (isNamed)
        Text("ButtomCanvas.ButtomTitleLabel", "%sLV%d", GetTextInfo(building->NameId), field.GetLevel()->level);
    Visible(Bar, isNamed || !buttons.empty());
}

// The bar is refreshed each second: buttons that stay aren't touched, as the player may be pressing one.
void STMainFrame::_placeButtons(const std::vector<E_Button>& shown, bool animated) {
    std::vector<D_Canvas*> row;
    for (E_Button button : shown) row.push_back(Get<D_Canvas>(s_buttons.at(button)));
    // The comparison covers order as well as content, as both decide where a button stands. An
    // animated call goes on even for an equal row, so that the entrance is played.
    if (!animated && row == m_row.GetButtons()) return;
    // The old row must go first: buttons missing from the new one would otherwise stay visible.
    m_row.Hide(false, [this] {
        for (const auto& [button, path] : s_buttons) Visible(path, false);
    });
    m_row.Show(row, animated, [animated] {
        // The step check is tied to the animated case, so the quiet refreshes don't trigger it
        // again and again.
        if (animated) StepManager::m_pThis->checkStep(true);
    });
}

// The picked plot may have changed or vanished since the row was built, so it is fetched again.
// Function has no case of its own and falls to _look.
void STMainFrame::_act(E_Button button) {
    SandTableField* field = table()->GetPicked();
    if (!field) return;
    switch (button) {
        case Button_Info:
            // The owner's details are requested before the window opens, as the window reads them
            // from what the table has stored.
            if (field->GetKind() == field->PvpField) RequestSandTableOwnerInfo(field->GetId());
            return STMainInfoFrame::m_pThis->ShowField(field->GetId(), false);
        case Button_Upgrade:
            return STMainInfoFrame::m_pThis->ShowField(field->GetId(), true);
        case Button_Move:
            _hideTipBtn(false);
            // The steps are the price in stamina: 12 steps with 8 left lead to buying stamina
            // instead of a move.
            if (m_steps > table()->GetSP()) return table()->BuySp();
            return table()->MoveTo(field->GetId());
        case Button_Collect:
            return void(table()->GainResource(field, false));
        case Button_Attack:
            return _attack(*field);
        default:
            return _look(*field);
    }
}

// Monsters come before a player's field. Their window opens only if no attack is pending, but the
// buttons are put away either way.
void STMainFrame::_attack(SandTableField& field) {
    if (field.GetMonsterHeamId()) {
        if (my<Player_Attack>()->GetAttackMode() == Pending_None)
            SandTableMonsterFrame::m_pThis->ShowTeam(field.GetMonsterHeamId());
        return _hideTipBtn(false);
    }
    // The test for a field comes first, so the message about a missing team appears only where
    // there is someone to attack.
    if (!field.GetPvpField() || Refuse(!CHeroTeamMgr::m_pThis->GetEnableHeroTeamId(), CHeroTeamMgr::NobodyFights))
        return;
    my<Player_ModeBattles>()->AttackSandTablePlayer(field.GetPvpField()->id, 0);
    _hideTipBtn(false);
}

// The order matters on a plot with both kinds of event: the active ordinary one is opened first,
// then a chest, and what remains is triggered by a request.
void STMainFrame::_look(SandTableField& field) {
    if (field.GetEvent() && field.IsActive()) return STL_EventInfoFrame::m_pThis->Show(field.GetId());
    if (field.GetAdvancedEvent() == field.Chest) return ST_StreasureChestFrame::m_pThis->Show(true);
    if (field.GetAdvancedEvent()) RequestAdvancedEventTrigger(Trigger_Fixed, field.GetId());
}
